#include "platform/world/templates.h"

#include <map>

#include "platform/names.h"
#include "platform/world/routine.h"
#include "platform/world/scenes.h"

namespace {
std::map<std::string, Template::Builder>& Builders() {
    static std::map<std::string, Template::Builder> builders;
    return builders;
}

// On every object that came from a pool. The idle ones wait at the top of the scene, switched off.
struct Pooled : Component {
    explicit Pooled(const Template* from) : From(from) {}
    const Template* From;
    Vec2 Place, Scale;
    float Turn = 0;
    bool Idle = false;
    RoutineHandle Leaving;
};

std::map<const Template*, std::vector<Ref<Pooled>>> idle;

Routine GiveBackLater(Ref<Pooled> pooled, float delay) {
    co_yield Seconds(delay);
    if (pooled) Pool::Despawn(&pooled->Host());
}
}  // namespace

void Template::Offer(const std::string& path, Builder build) {
    Builders()[path] = std::move(build);
}

const Template* Template::Find(const std::string& path) {
    static std::map<std::string, Template> known;
    if (auto found = known.find(path); found != known.end()) return &found->second;
    auto builder = FindByName(Builders(), path);
    if (builder == Builders().end()) return nullptr;
    Template& made = known[path];
    made.Path = path;
    made.build = &builder->second;
    if (builder->first.ends_with('*')) made.rest = path.substr(builder->first.size() - 1);
    return &made;
}

Object* Template::Create(Object* parent, bool active) const {
    Object* object = Object::New(Path.substr(Path.rfind('/') + 1), parent, false);
    (*build)(*object, rest);
    object->SetActive(active);
    return object;
}

Object* Pool::Spawn(const Template* from, Object* parent) {
    if (!from) return nullptr;
    auto& waiting = idle[from];
    while (!waiting.empty()) {
        Ref<Pooled> pooled = waiting.back();
        waiting.pop_back();
        if (!pooled) continue;
        Object& object = pooled->Host();
        pooled->Idle = false;
        object.SetParent(parent);
        object.Place = pooled->Place;
        object.Scale = pooled->Scale;
        object.Turn = pooled->Turn;
        object.SetActive(true);
        return &object;
    }
    Object* object = from->Create(parent, false);
    auto* pooled = object->Add<Pooled>(from);
    pooled->Place = object->Place;
    pooled->Scale = object->Scale;
    pooled->Turn = object->Turn;
    object->SetActive(true);
    return object;
}

void Pool::Despawn(Object* object, float delay) {
    if (!object) return;
    auto* pooled = object->Get<Pooled>();
    if (!pooled) return delay > 0 ? object->DestroyAfter(delay) : object->Destroy();
    if (pooled->Idle) return;
    pooled->Leaving.Kill();
    if (delay > 0) {
        pooled->Leaving = Routines::StartFor(pooled, GiveBackLater(pooled, delay));
        return;
    }
    pooled->Idle = true;
    object->SetActive(false);
    object->SetParent(nullptr);
    idle[pooled->From].push_back(pooled);
}
