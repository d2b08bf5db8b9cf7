/*
 * Keeps builders by path and makes objects from them. LoadGameObject finds the builder for a path
 * and remembers the Template, whose Create runs it on a new object.
 */
#include "platform/world/templates.h"

#include <map>

#include "platform/names.h"
#include "platform/resource_manager.h"

namespace {
std::map<std::string, Template::Builder, std::less<>>& Builders() {
    static std::map<std::string, Template::Builder, std::less<>> builders;
    return builders;
}
}  // namespace

void Template::Offer(const std::string& path, Builder build) {
    Builders()[path] = std::move(build);
}

const Template* ResourceManager::LoadGameObject(const std::string& path) {
    static std::map<std::string, Template> known;
    if (auto found = known.find(path); found != known.end()) return &found->second;
    auto builder = FindByName(Builders(), path);
    if (builder == Builders().end()) return nullptr;
    const auto& [offered, build] = *builder;
    std::string rest = offered.ends_with('*') ? path.substr(offered.size() - 1) : "";
    // The template keeps a reference to the builder, which holds because map entries don't move.
    return &known.try_emplace(path, path, build, rest).first->second;
}

Object* Template::Create(Object* parent, bool active) const {
    // Named after the last part of the path; without a slash, rfind's npos plus 1 is 0 and the
    // whole path is taken.
    Object* object = Object::New(path.substr(path.rfind('/') + 1), parent, false);
    build(*object, rest);
    object->SetActive(active);
    return object;
}

Object* PoolManager::Spawn(const Template* from, Object* parent) {
    return from ? from->Create(parent) : nullptr;
}

void PoolManager::Despawn(Object* object, float delay) {
    if (!object) return;
    if (delay > 0)
        object->Add<LeanDestroyPool>(delay);
    else
        object->Destroy();
}

void LeanDestroyPool::OnFrame() {
    if (Time::Now() >= end) PoolManager::Despawn(&Host());
}
