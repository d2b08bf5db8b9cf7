/*
 * Gathers, destroys and looks up objects and components in the object tree. The gathering
 * functions walk down recursively into a flat list, and the destroying ones go through
 * Object::Destroy. Lists hold plain pointers, so they are of use only while the objects live.
 */
#pragma once
// Shortcuts for whoever works through a tree of objects.
#include <vector>

#include "platform/drawing/visual.h"
#include "platform/world/scenes.h"

namespace foundation {
// Those that are switched on, each before its children.
inline std::vector<Object*> GetAllChildrenAndSelf(Object& object) {
    std::vector<Object*> all{&object};
    for (Object* child : object.Children()) {
        // A child that is switched off takes its whole branch with it; the object passed in is
        // listed whatever its own state.
        if (!child->ActiveSelf()) continue;
        const std::vector<Object*> below = GetAllChildrenAndSelf(*child);
        all.insert(all.end(), below.begin(), below.end());
    }
    return all;
}
inline std::vector<Object*> GetAllChildren(Object& object) {
    std::vector<Object*> all = GetAllChildrenAndSelf(object);
    all.erase(all.begin());
    return all;
}
inline void DestroyAllChildren(Object& object) {
    // Copied first, so that destroying children cannot disturb the list being walked.
    const std::vector<Object*> children = object.Children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) (*child)->Destroy();
}
inline void SafeDestroy(Object* object) {
    if (object) object->Destroy();
}
inline void SafeDestroyComponent(Component* component) {
    // The whole object goes, with its other components.
    if (component) SafeDestroy(&component->Host());
}
// Anywhere in the scene.
inline Object* FindChildrenByName(std::string_view name) {
    return Scenes::FindObject(name);
}
template <class T>
T* GetOrAddComponent(Object& object) {
    T* found = object.Get<T>();
    return found ? found : object.Add<T>();
}
template <class T>
T* GetComponentInParentIgnoreSelf(Object& object) {
    return object.Parent() ? object.Parent()->GetAbove<T>() : nullptr;
}
}  // namespace foundation
