#pragma once
// Registries in which the objects of a map find each other: an object adds itself when it is set up and
// removes itself when it goes. They outlive the map, so the manager that fills one clears it when it goes
// itself. Loops in which entries may come or go walk over Values().
#include <algorithm>
#include <vector>

#include "platform/dictionary.h"
#include "platform/log.h"

template <class K, class V>
class SODictionary {
  public:
    virtual ~SODictionary() = default;
    virtual void Clear() { data.Clear(); }

    int Count() const { return static_cast<int>(data.Count()); }
    std::vector<K> Keys() const { return data.Keys(); }
    std::vector<V> Values() const {
        std::vector<V> values;
        for (auto& entry : data) values.push_back(entry.Value);
        return values;
    }
    void Add(const K& key, V value) {
        if (!data.Add(key, std::move(value)))
            Log::Error(Log::NameOf(typeid(*this)) + " has this key already");
    }
    void Remove(const K& key) { data.Remove(key); }
    bool ContainKey(const K& key) const { return data.Has(key); }
    // A default one when there is none.
    V Get(const K& key) const {
        const V* value = data.Find(key);
        return value ? *value : V{};
    }
    V GetIndex(int index) const {
        for (auto& entry : data)
            if (index-- == 0) return entry.Value;
        return V{};
    }
    auto begin() const { return data.begin(); }
    auto end() const { return data.end(); }

  protected:
    Dictionary<K, V> data;
};

// The same for things without a key, each at most once.
template <class T>
class SOCollection {
  public:
    virtual ~SOCollection() = default;
    virtual void Clear() { data.clear(); }

    int Count() const { return static_cast<int>(data.size()); }
    void Add(T item) {
        if (std::ranges::find(data, item) == data.end()) data.push_back(std::move(item));
    }
    void Remove(const T& item) { std::erase(data, item); }
    const T& operator[](int index) const { return data[static_cast<size_t>(index)]; }
    auto begin() const { return data.begin(); }
    auto end() const { return data.end(); }

  protected:
    std::vector<T> data;
};
