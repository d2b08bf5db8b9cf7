#include "platform/world/templates.h"

#include <map>

#include "platform/names.h"

namespace {
std::map<std::string, Template::Builder>& Builders() {
    static std::map<std::string, Template::Builder> builders;
    return builders;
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
    return from ? from->Create(parent) : nullptr;
}

void Pool::Despawn(Object* object, float delay) {
    if (!object) return;
    delay > 0 ? object->DestroyAfter(delay) : object->Destroy();
}
