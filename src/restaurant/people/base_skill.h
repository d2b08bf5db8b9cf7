#pragma once
// The skill of a special staff member, as workers know it.
#include <functional>
#include <memory>

#include "platform/owner.h"

class Worker;

class BaseSkill : public Owner {
  public:
    float RatioValue = 1;
    bool Playing = false;

    virtual bool CanPlay() const = 0;
    virtual void Play() = 0;
    virtual void Remove() = 0;
    virtual void ApplyStar() = 0;
    // Lets the worker, or those around him, speak of it.
    virtual void ShowChat(bool myself, const std::vector<class Human*>& humans) = 0;
};

// Who knows all skills fills these in; until then specials have none.
namespace Skills {
inline std::function<std::unique_ptr<BaseSkill>(int special, Worker& worker)> Create;
// Presents one to the player, then plays it.
inline std::function<void(int special, Callback<> play)> Present;
}  // namespace Skills
