#pragma once
// A dictionary that keeps its order: entries stand in slots, a removed entry leaves its slot free, and the
// next new entry takes the slot freed last. Registries, table rows and stored records all rely on this order.
// A value stays where it is until its entry is removed, so others may keep a pointer to it.
#include <deque>
#include <optional>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

template <class K, class V>
class Dictionary {
  public:
    struct Entry {
        K Key;
        V Value;
    };

    size_t Count() const { return index.size(); }
    bool Empty() const { return index.empty(); }
    bool Has(const K& key) const { return index.contains(key); }
    V* Find(const K& key) {
        auto found = index.find(key);
        return found == index.end() ? nullptr : &slots[found->second]->Value;
    }
    const V* Find(const K& key) const { return const_cast<Dictionary*>(this)->Find(key); }
    // The entry's value, made anew when there is none.
    V& operator[](const K& key) {
        if (V* value = Find(key)) return *value;
        return Insert(key, V{});
    }
    // Replaces the value of an equal key in its place.
    void Set(const K& key, V value) {
        if (V* old = Find(key))
            *old = std::move(value);
        else
            Insert(key, std::move(value));
    }
    // False, and nothing changes, when the key is already there.
    bool Add(const K& key, V value) {
        if (Has(key)) return false;
        Insert(key, std::move(value));
        return true;
    }
    bool Remove(const K& key) {
        auto found = index.find(key);
        if (found == index.end()) return false;
        slots[found->second].reset();
        free.push_back(found->second);
        index.erase(found);
        return true;
    }
    void Clear() {
        slots.clear();
        free.clear();
        index.clear();
    }
    Entry* First() { return Empty() ? nullptr : &*begin(); }
    const Entry* First() const { return const_cast<Dictionary*>(this)->First(); }
    std::vector<K> Keys() const {
        std::vector<K> keys;
        for (const Entry& entry : *this) keys.push_back(entry.Key);
        return keys;
    }

    template <class Slots, class Item>
    class Iterator {
      public:
        Iterator(Slots* slots, size_t at) : slots(slots), at(at) { Skip(); }
        Item& operator*() const { return *(*slots)[at]; }
        Item* operator->() const { return &**this; }
        Iterator& operator++() {
            ++at;
            Skip();
            return *this;
        }
        bool operator==(const Iterator& other) const { return at == other.at; }

      private:
        void Skip() {
            while (at < slots->size() && !(*slots)[at]) ++at;
        }
        Slots* slots;
        size_t at;
    };
    using Slots = std::deque<std::optional<Entry>>;
    auto begin() { return Iterator<Slots, Entry>(&slots, 0); }
    auto end() { return Iterator<Slots, Entry>(&slots, slots.size()); }
    auto begin() const { return Iterator<const Slots, const Entry>(&slots, 0); }
    auto end() const { return Iterator<const Slots, const Entry>(&slots, slots.size()); }

  private:
    V& Insert(const K& key, V value) {
        size_t slot = slots.size();
        if (free.empty()) {
            slots.emplace_back();
        } else {
            slot = free.back();
            free.pop_back();
        }
        slots[slot].emplace(Entry{key, std::move(value)});
        index.emplace(key, slot);
        return slots[slot]->Value;
    }

    Slots slots;
    std::vector<size_t> free;
    std::unordered_map<K, size_t> index;
};
