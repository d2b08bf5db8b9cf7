#pragma once
// What object.cpp and scenes.cpp share: the objects at the top, and who waits for which callback.
#include <deque>
#include <map>

#include "platform/world/object.h"
#include "platform/world/roster.h"

class SceneTree {
  public:
    static SceneTree& Get();

    Object* Scene();  // the running scene's root; an empty one before the first scene
    Object* NewScene(const std::string& name);
    void Start();
    void Frame();
    void FreeDead();

    void AwaitStart(Component* component);
    Roster<Component> Frames;  // those with a frame callback

    std::vector<Object*> Kept;  // they survive scene changes
    std::vector<Object*> Dead;  // disabled and expired; freed at the end of the frame
    std::vector<std::unique_ptr<Component>> Removed;

  private:
    void Farewell(Object& object);
    static void Farewell(Component& component);
    void Free(Object* object);
    void Forget(Component& component);

    Object* scene = nullptr;
    std::map<int, std::deque<Component*>> starts;
};
