#pragma once
// Who takes part in a step of every frame. May change while it is walked: who leaves is skipped, who comes
// waits for the next time.
#include <algorithm>
#include <vector>

template <class T>
class Roster {
  public:
    void Add(T* one) { all.push_back(one); }
    void Remove(T* one) {
        if (auto found = std::find(all.begin(), all.end(), one); found != all.end()) *found = nullptr;
    }
    template <class Visit>
    void Each(Visit visit) {
        std::erase(all, nullptr);
        for (size_t i = 0, count = all.size(); i < count; i++)
            if (all[i]) visit(*all[i]);
    }

  private:
    std::vector<T*> all;
};
