#pragma once
// A scene is a tree of objects with components. An object owns its components, a parent its children; all
// else is a Ref. A component hears, in this order: created, enabled, started, every frame, disabled,
// destroyed.
//
// - All objects of a scene are created and enabled before any is started. What is stored inactive is created
//   when it is first switched on. A component added to a running object is created and enabled inside the
//   call, and started before its first frame.
// - Destroying disables the whole subtree inside the call, while references still work; then they read as
//   empty, and the destroy callbacks and freeing follow at the end of the frame. So a bare pointer holds till
//   then.
// - What a callback throws is logged, and its neighbours go on.
#include <concepts>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/geometry.h"
#include "platform/owner.h"

class Object;

class Component : public Owner {
  public:
    ::Object& Host() const { return *host; }
    // Its own switch; it works while this is on and its object is active in the scene.
    bool Enabled() const { return enabled; }
    void SetEnabled(bool on);
    bool Working() const { return working; }

    // The lowest of all that wait for their start goes first; equal ones in the order they were enabled in.
    virtual int StartOrder() const { return 0; }

  protected:
    virtual void OnCreate() {}
    virtual void OnEnable() {}
    virtual void OnStart() {}
    virtual void OnFrame() {}  // before all routines of the frame
    virtual void OnDisable() {}
    virtual void OnDestroy() {}

  private:
    friend class Object;
    friend class SceneTree;
    friend class Touchable;
    void Sync();
    // The platform's own callbacks, so that no class has to call the callbacks of its base.
    virtual void Creating() {}  // before OnCreate
    virtual void Enabling() {}  // before OnEnable
    virtual void Disabled() {}  // after OnDisable
    ::Object* host = nullptr;
    bool enabled = true, working = false, created = false, started = false, hasFrame = false;
    bool awaitsStart = false;
};

class Object final : public Owner {
  public:
    // A new object under the parent, else at the top of the running scene. A component builds its subtree in
    // OnCreate, or a template does (see templates.h).
    static Object* New(std::string name, Object* parent = nullptr, bool active = true);
    ~Object() override;

    std::string Name, Tag;
    // Relative to the parent. All that stands in a canvas is measured in pixels downwards, from centre to
    // centre; all else in units upwards.
    Vec2 Place;
    Vec2 Scale{1, 1};
    float Turn = 0;   // degrees, clockwise
    float Alpha = 1;  // of the whole subtree
    Vec2 Size;        // in pixels; of what has an extent: widgets, touch areas
    // A canvas at the top of a scene is a screen, around the picture's centre whatever the camera does; below
    // an object of the world it stands there and moves with it.
    bool Canvas = false;
    bool Clips = false;  // its children are seen and touched only inside its size
    // Drawn and touched as one group at this place of the common order, whatever its parent's; without it,
    // with its parent, after the parent's earlier children. Groups of one order stand by height, the lower in
    // front; screens by the tree. What has no order at all is drawn first of order 0.
    std::optional<int> Order;

    Vec2 Position() const;  // in the world
    void SetPosition(Vec2 world);

    Object* Parent() const { return parent; }
    const std::vector<Object*>& Children() const { return children; }  // in drawing order, inactive ones too
    void SetParent(Object* newParent, bool keepPosition = false);
    void SetSiblingIndex(int index);
    void SetFirst() { SetSiblingIndex(0); }
    void SetLast() { SetSiblingIndex(static_cast<int>(1e9)); }
    Object* Child(std::string_view name) const;  // direct, by name; null when missing
    Object* Find(std::string_view name);         // anywhere below

    bool ActiveSelf() const { return active; }
    bool ActiveInScene() const { return activeInScene; }
    void SetActive(bool on);
    void Destroy();
    // It survives scene changes, with its subtree.
    void KeepAlive();

    template <std::derived_from<Component> T, class... Args>
    T* Add(Args&&... args) {
        auto component = std::make_unique<T>(std::forward<Args>(args)...);
        T* added = component.get();
        // The frame callback costs nothing where it is not overridden; an override may be protected.
        constexpr bool without = requires {
            requires std::same_as<decltype(&T::OnFrame), void (Component::*)()>;
        };
        Attach(std::move(component), !without);
        return added;
    }
    void Remove(Component* component);
    // The first component that is a T: of this object, of its subtree (itself first), or upwards from here.
    template <class T>
    T* Get() const {
        for (auto& component : components)
            if (T* found = dynamic_cast<T*>(component.get())) return found;
        return nullptr;
    }
    template <class T>
    T* GetBelow(bool inactiveToo = true) const {
        if (!inactiveToo && !activeInScene) return nullptr;
        if (T* found = Get<T>()) return found;
        for (Object* child : children)
            if (T* found = child->GetBelow<T>(inactiveToo)) return found;
        return nullptr;
    }
    template <class T>
    T* GetAbove() const {
        for (const Object* at = this; at; at = at->parent)
            if (T* found = at->Get<T>()) return found;
        return nullptr;
    }
    template <class T>
    std::vector<T*> AllBelow(bool inactiveToo = true) const {
        std::vector<T*> found;
        CollectBelow(found, inactiveToo);
        return found;
    }
    template <class T>
    void CollectBelow(std::vector<T*>& found, bool inactiveToo) const {
        if (!inactiveToo && !activeInScene) return;
        for (auto& component : components)
            if (T* match = dynamic_cast<T*>(component.get())) found.push_back(match);
        for (Object* child : children) child->CollectBelow(found, inactiveToo);
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }

  private:
    friend class Component;
    friend class SceneTree;
    Object() = default;
    void Attach(std::unique_ptr<Component> component, bool hasFrame);
    void Refresh(bool always = false);  // makes the subtree as active as it should be
    void Detach();
    void ExpireAll();

    Object* parent = nullptr;
    std::vector<Object*> children;
    std::vector<std::unique_ptr<Component>> components;
    bool active = true, activeInScene = false, destroyed = false;
};
