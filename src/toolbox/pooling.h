#pragma once
// The rows of a list screen: a refresh releases them all and takes one per row again, so that none is made
// twice. A List (platform/screen/scroll.h) does so by itself; this is for rows that stand outside of one.
#include <algorithm>
#include <functional>
#include <string>
#include <vector>

#include "platform/log.h"
#include "platform/world/object.h"

template <std::derived_from<Component> T>
class Pooling {
  public:
    using Template = std::function<T*(Object* parent)>;  // makes a row

    bool IsValid() const { return static_cast<bool>(make); }
    int Count() const { return static_cast<int>(inUse.size()); }
    void Set(Template newTemplate, Object* newParent = nullptr) {
        make = std::move(newTemplate);
        if (newParent) parent = newParent;
    }

    T* Get() {
        while (!unUse.empty()) {
            Ref<T> row = unUse.front();
            unUse.erase(unUse.begin());
            if (!row) continue;
            inUse.push_back(row);
            row->Host().SetActive(true);
            return row;
        }
        if (!IsValid()) return Missing("");
        return inUse.emplace_back(make(parent));
    }
    // The row in use at a place; from that place on (-1: never) another one.
    T* Get(int idx, int from) {
        if ((from == -1 || idx < from) && idx < Count()) return inUse[static_cast<size_t>(idx)];
        return from == -1 ? Missing(": " + std::to_string(idx)) : Get();
    }
    void Release(T* row) {
        auto place = std::ranges::find(inUse, row, &Ref<T>::Get);
        if (!row || place == inUse.end()) return;
        inUse.erase(place);
        unUse.push_back(row);
        row->Host().SetActive(false);
    }
    // All rows from a place on; the last one is the first to be used again.
    void Release(int from) {
        if (Count() <= from) return;
        std::vector<Ref<T>> released(inUse.begin() + from, inUse.end());
        inUse.resize(static_cast<size_t>(from));
        unUse.insert(unUse.begin(), released.rbegin(), released.rend());
        for (auto& row : released)
            if (row) row->Host().SetActive(false);
    }
    void Clear() {
        for (auto* rows : {&unUse, &inUse})
            for (auto& row : std::exchange(*rows, {}))
                if (row) row->Host().Destroy();
    }

  private:
    T* Missing(const std::string& detail) {
        Log::Error("Pooling Object: Prefab NULL" + detail);
        return nullptr;
    }
    std::vector<Ref<T>> unUse, inUse;
    Template make;
    Ref<Object> parent;
};
