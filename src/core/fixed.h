/*
 * Adds linear lookup to vectors; Has and Get of the map both go through Find.
 */
#pragma once
// Small fixed lists and maps that keep their order.
#include <algorithm>
#include <utility>
#include <vector>

template <class T>
class FixedList : public std::vector<T> {
  public:
    using std::vector<T>::vector;
    bool Has(const T& item) const { return std::find(this->begin(), this->end(), item) != this->end(); }
};

template <class K, class V>
class FixedMap : public std::vector<std::pair<K, V>> {
  public:
    using std::vector<std::pair<K, V>>::vector;
    // Of duplicate keys the first wins. The pointer leads into the vector, so it holds only until
    // the vector grows or loses items.
    const V* Find(const K& key) const {
        for (const auto& [known, value] : *this)
            if (known == key) return &value;
        return nullptr;
    }
    bool Has(const K& key) const { return Find(key); }
    V Get(const K& key, V otherwise = {}) const {
        const V* value = Find(key);
        return value ? *value : otherwise;
    }
};
