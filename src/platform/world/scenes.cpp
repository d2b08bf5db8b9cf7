/*
 * Holds the object tree of the running scene and swaps it for that of another. Scenes::Load only
 * notes a request in `loading`; Scenes::Change carries it out, preparing the source first, then
 * taking the old tree down and building the new one. Components wait in `starts` until Start runs
 * them, and only started ones get frame callbacks. What is destroyed gathers in Dead and Removed
 * until FreeDead calls OnDestroy and frees it.
 */
#include "platform/world/scenes.h"

#include "platform/world/routine.h"
#include "platform/world/scene_tree.h"

SceneTree& SceneTree::Get() {
    static SceneTree tree;
    return tree;
}

Object* SceneTree::Scene() {
    return scene ? scene : NewScene("");
}

Object* SceneTree::NewScene(const std::string& name) {
    scene = new Object;
    scene->Name = name;
    // A named scene stays inactive while its source builds it, until Scenes::Change activates the
    // root. An unnamed one has nothing to wait for.
    scene->active = name.empty();
    scene->Refresh();
    return scene;
}

void SceneTree::AwaitStart(Component* component) {
    if (component->awaitsStart) return;
    component->awaitsStart = true;
    starts[component->StartOrder()].push_back(component);
}

// One that comes up while others start takes its place among them.
void SceneTree::Start() {
    while (!starts.empty()) {
        // The first entry is looked up anew each round because OnStart may queue more components,
        // also ahead of those still waiting.
        auto first = starts.begin();
        Component* component = first->second.front();
        first->second.pop_front();
        if (first->second.empty()) starts.erase(first);
        component->awaitsStart = false;
        // One that was disabled while it waited is dropped. Its flag is already cleared, so
        // AwaitStart can queue it again.
        if (!component->working) continue;
        component->started = true;
        Log::Guard(typeid(*component), [&] { component->OnStart(); });
    }
}

void SceneTree::Frame() {
    Frames.Each([](Component& component) {
        if (component.started) Log::Guard(typeid(component), [&] { component.OnFrame(); });
    });
}

void SceneTree::Farewell(Component& component) {
    if (!component.created) return;
    // Cleared before the callback, so OnDestroy runs once even if the component is met both in
    // Removed and below a dead object.
    component.created = false;
    Log::Guard(typeid(component), [&] { component.OnDestroy(); });
}

void SceneTree::Farewell(Object& object) {
    // Walked by index with the size read each round, as OnDestroy may add to these lists.
    for (size_t i = 0; i < object.components.size(); i++) Farewell(*object.components[i]);
    for (size_t i = 0; i < object.children.size(); i++) Farewell(*object.children[i]);
}

void SceneTree::Forget(Component& component) {
    if (!component.awaitsStart) return;
    for (auto& [order, waiting] : starts) std::erase(waiting, &component);
    // Start takes the front of the first queue without checking it, so no empty queue may stay
    // behind.
    std::erase_if(starts, [](const auto& entry) { return entry.second.empty(); });
}

void SceneTree::Free(Object* object) {
    for (Object* child : object->children) Free(child);
    // A component still waiting to start would otherwise leave a dangling pointer in `starts`.
    for (auto& component : object->components) Forget(*component);
    if (object == scene) scene = nullptr;
    delete object;
}

void SceneTree::FreeDead() {
    // OnDestroy may destroy more. That lands in the emptied lists, and another round deals with
    // it.
    while (!Dead.empty() || !Removed.empty()) {
        auto objects = std::exchange(Dead, {});
        auto components = std::exchange(Removed, {});
        Routines::DropDead();  // their frames may still look at what is freed here
        for (auto& component : components) Farewell(*component);
        // Every farewell of this batch comes before the freeing, so OnDestroy can still look at
        // others that go with it.
        for (Object* object : objects) Farewell(*object);
        for (auto& component : components) Forget(*component);
        components.clear();
        for (Object* object : objects) Free(object);
    }
}

namespace {
struct Loading {
    std::string Name;
    std::shared_ptr<SceneLoad> Load;
    std::unique_ptr<Scenes::Source> Source;
};

std::function<std::unique_ptr<Scenes::Source>(const std::string&)> findSource;
std::string active;
std::optional<Loading> loading;
std::vector<Callback<const std::string&>> loaded, unloaded;

bool Prepare(Loading& next) {
    try {
        next.Source = findSource ? findSource(next.Name) : nullptr;
        // No source counts as failure, and so does an exception. A source without a Prepare
        // function is ready at once.
        return next.Source && (!next.Source->Prepare || next.Source->Prepare());
    } catch (...) {
        Log::Caught("Scene " + next.Name);
        return false;
    }
}
}  // namespace

void Scenes::SetSource(std::function<std::unique_ptr<Source>(const std::string&)> source) {
    findSource = std::move(source);
}

const std::string& Scenes::Active() {
    return active;
}

std::shared_ptr<SceneLoad> Scenes::Load(const std::string& name, bool allowActivation) {
    auto load = std::make_shared<SceneLoad>();
    load->AllowActivation = allowActivation;
    if (loading) {
        Log::Error("Scene " + name + " can't be loaded while " + loading->Name + " is");
        load->Done = load->Failed = true;
    } else {
        loading = Loading{name, load, nullptr};
    }
    return load;
}

bool Scenes::Change() {
    if (!loading) return false;
    // Keeps the load at hand for reporting after `loading` is reset.
    auto load = loading->Load;
    // With activation held back this is reached each frame; a source already there means the
    // preparing is done.
    if (!loading->Source) {
        if (!Prepare(*loading)) {
            Log::Error("There is no scene " + loading->Name);
            loading.reset();
            load->Done = load->Failed = true;
            return false;
        }
        load->Progress = 0.9f;
    }
    if (!load->AllowActivation) return false;

    SceneTree& tree = SceneTree::Get();
    // The old scene gets its destroy callbacks and is freed before anyone hears of the unloading
    // and before the new root exists.
    tree.Scene()->Destroy();
    tree.FreeDead();
    Tell(unloaded, active);

    active = loading->Name;
    auto source = std::move(loading->Source);
    loading.reset();  // the new scene may load another
    Object* root = tree.NewScene(active);
    try {
        source->Build(*root);
    } catch (...) {
        Log::Caught("Scene " + active);
    }
    root->SetActive(true);
    load->Progress = 1;
    load->Done = true;
    Tell(loaded, active);
    return true;
}

std::vector<Object*> Scenes::Roots() {
    std::vector<Object*> roots = SceneTree::Get().Kept;
    roots.push_back(SceneTree::Get().Scene());
    return roots;
}

Object* Scenes::FindObject(std::string_view name) {
    for (Object* root : Roots()) {
        if (root->Name == name) return root;
        if (Object* found = root->Find(name)) return found;
    }
    return nullptr;
}

std::vector<Callback<const std::string&>>& Scenes::OnLoaded() {
    return loaded;
}
std::vector<Callback<const std::string&>>& Scenes::OnUnloaded() {
    return unloaded;
}

void Scenes::Start() {
    SceneTree::Get().Start();
}
void Scenes::Frame() {
    SceneTree::Get().Frame();
}
void Scenes::EndFrame() {
    SceneTree::Get().FreeDead();
}

void Scenes::Clear() {
    SceneTree& tree = SceneTree::Get();
    loading.reset();
    tree.Scene()->Destroy();
    // Walks a copy, since destroying an object may change Kept.
    for (Object* object : std::vector(tree.Kept)) object->Destroy();
    tree.FreeDead();
    tree.NewScene("");
    active.clear();
    loaded.clear();
    unloaded.clear();
}
