#pragma once
// What the game makes again and again, under a path like "Prefabs/Machine/0": a function that puts components
// and children on a new object.
#include <functional>
#include <string>

#include "platform/world/object.h"

class Template {
  public:
    // A path that ends in * serves all that begin so; the rest is what follows.
    using Builder = std::function<void(Object& made, const std::string& rest)>;
    static void Offer(const std::string& path, Builder build);
    // Null when there is none.
    static const Template* Find(const std::string& path);

    std::string Path;
    // Nothing in it is created before all of it is built.
    Object* Create(Object* parent = nullptr, bool active = true) const;

  private:
    const Builder* build = nullptr;
    std::string rest;
};

// People, cars, icons. Each is a new one, so that a reference to who has left reads as empty.
namespace Pool {
Object* Spawn(const Template* from, Object* parent = nullptr);
template <class T>
T* Spawn(const Template* from, Object* parent = nullptr) {
    Object* object = Spawn(from, parent);
    return object ? object->Get<T>() : nullptr;
}
// Destroys it, after a delay of game time.
void Despawn(Object* object, float delay = 0);
}  // namespace Pool
