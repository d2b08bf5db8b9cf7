/*
 * Keeps the object tree, each object's activeInScene and the callbacks of its components in step.
 * Switching an object or giving it another parent ends in Refresh, which works out activeInScene
 * from the parent downwards and, where it changed, has the components Sync themselves to it.
 * Destroyed objects and removed components are handed to SceneTree's lists instead of being freed
 * here, so callbacks still running on them stay valid.
 */
#include "platform/world/object.h"

#include "platform/world/scene_tree.h"

void Component::SetEnabled(bool on) {
    enabled = on;
    Sync();
}

// Every callback may switch this or anything else on or off, so each step looks again.
void Component::Sync() {
    // Creation below doesn't ask for enabled: a component that is switched off is still created
    // once its object is active, and only enabling waits for the switch.
    auto should = [this] { return enabled && host->activeInScene && Alive(); };
    if (!created && host->activeInScene && Alive()) {
        // Set before the callback, as working is below, so that a Sync from inside it doesn't
        // create a second time.
        created = true;
        Creating();
        Log::Guard(typeid(*this), [this] { OnCreate(); });
    }
    if (created && !working && should()) {
        working = true;
        if (hasFrame) SceneTree::Get().Frames.Add(this);
        Enabling();
        Log::Guard(typeid(*this), [this] { OnEnable(); });
        // OnEnable may have switched the component off again; then it must not queue for its
        // start.
        if (working && !started) SceneTree::Get().AwaitStart(this);
    } else if (working && !should()) {
        working = false;
        if (hasFrame) SceneTree::Get().Frames.Remove(this);
        Log::Guard(typeid(*this), [this] { OnDisable(); });
        Disabled();
    }
}

Object* Object::New(std::string name, Object* parent, bool active) {
    auto* object = new Object;
    object->Name = std::move(name);
    object->active = active;
    object->parent = parent ? parent : SceneTree::Get().Scene();
    object->parent->children.push_back(object);
    object->Refresh();
    return object;
}

Object::~Object() = default;

void Object::Refresh(bool always) {
    bool should = active && !destroyed && (!parent || parent->activeInScene);
    if (should == activeInScene && !always) return;
    activeInScene = should;
    // Nothing is freed before the end of the frame, so these hold whatever the callbacks do.
    std::vector<Component*> own;
    for (auto& component : components) own.push_back(component.get());
    for (Component* component : own) component->Sync();
    // Walks a copy, since callbacks may add, move or destroy children.
    for (Object* child : std::vector(children)) child->Refresh(always);
}

void Object::SetActive(bool on) {
    active = on;
    Refresh();
}

void Object::Detach() {
    // Leaves the object in no list at all; the caller must put it into one.
    std::erase(parent ? parent->children : SceneTree::Get().Kept, this);
    parent = nullptr;
}

void Object::SetParent(Object* newParent, bool keepPosition) {
    if (destroyed) return;
    if (!newParent) newParent = SceneTree::Get().Scene();
    // Starts at the new parent itself, so an object is also refused as its own parent.
    for (Object* above = newParent; above; above = above->parent)
        if (above == this) return Log::Error(Name + " can't stand below itself");
    Vec2 position = keepPosition ? Position() : Vec2{};
    Detach();
    parent = newParent;
    parent->children.push_back(this);
    if (keepPosition) SetPosition(position);
    Refresh();
}

void Object::KeepAlive() {
    if (destroyed || !parent) return;
    Vec2 position = Position();
    Detach();
    SceneTree::Get().Kept.push_back(this);
    SetPosition(position);
    Refresh();
}

void Object::SetSiblingIndex(int index) {
    auto& siblings = parent ? parent->children : SceneTree::Get().Kept;
    if (std::erase(siblings, this) == 0) return;
    // Clamped after the removal: of three siblings two are left, so SetLast's huge index becomes
    // 2, the end.
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
}

Object* Object::Child(std::string_view name) const {
    for (Object* child : children)
        if (child->Name == name) return child;
    return nullptr;
}

Object* Object::Find(std::string_view name) {
    for (Object* child : children) {
        if (child->Name == name) return child;
        // Goes deep first: a match below the first child wins over the second child itself.
        if (Object* found = child->Find(name)) return found;
    }
    return nullptr;
}

void Object::Attach(std::unique_ptr<Component> component, bool hasFrame) {
    Component* added = component.get();
    added->host = this;
    added->hasFrame = hasFrame;
    components.push_back(std::move(component));
    added->Sync();
}

void Object::Remove(Component* component) {
    auto found = std::find_if(components.begin(), components.end(),
                              [&](const auto& own) { return own.get() == component; });
    if (found == components.end()) return;
    SceneTree::Get().Removed.push_back(std::move(*found));
    components.erase(found);
    // Disabled before it expires, as Sync and OnDisable still need it alive.
    component->SetEnabled(false);
    component->Expire();
}

void Object::ExpireAll() {
    destroyed = true;
    Expire();
    for (auto& component : components) component->Expire();
    for (Object* child : children) child->ExpireAll();
}

void Object::Destroy() {
    if (destroyed) return;
    destroyed = true;
    // Forced, because a callback may destroy an object that is just being switched off:
    // activeInScene is already false then, but later components still work and must be disabled
    // before they expire.
    Refresh(true);
    Detach();
    ExpireAll();
    SceneTree::Get().Dead.push_back(this);
}
