#pragma once
// What the game makes again and again, under a path like "Prefabs/Machine/0": a function that puts components
// and children on a new object.
#include <functional>
#include <string>

#include "platform/world/object.h"
#include "platform/world/time.h"

class Template {
  public:
    // A path that ends in * serves all that begin so; the rest is what follows.
    using Builder = std::function<void(Object& made, const std::string& rest)>;
    static void Offer(const std::string& path, Builder build);

    Template(std::string path, const Builder& build, std::string rest)
        : path(std::move(path)), build(build), rest(std::move(rest)) {}
    // Nothing in it is created before all of it is built.
    Object* Create(Object* parent = nullptr, bool active = true) const;

  private:
    std::string path;
    const Builder& build;
    std::string rest;
};

// People, cars, icons. Each is a new one, so that a reference to who has left reads as empty.
namespace PoolManager {
Object* Spawn(const Template* from, Object* parent = nullptr);
template <class T>
T* Spawn(const Template* from, Object* parent = nullptr) {
    Object* object = Spawn(from, parent);
    return object ? object->Get<T>() : nullptr;
}
// The delay is in seconds.
void Despawn(Object* object, float delay = 0);
}  // namespace PoolManager

// Takes its object away after some seconds of game time.
class LeanDestroyPool : public Component {
  public:
    explicit LeanDestroyPool(float seconds) : end(Time::Now() + seconds) {}

  protected:
    void OnFrame() override;

  private:
    double end;
};
