#pragma once
// Members that are filled in from outside, by their type:
//
//     struct Shop {
//         Inject<IAdService> Ads;
//     };
//     MEMBERS(Shop, Ads)
//     injector.Resolve(shop);
//
// One that nobody has filled in reads as the game's service of that type.
#include <map>
#include <stdexcept>
#include <typeindex>
#include <vector>

#include "core/architecture.h"
#include "platform/describe.h"

// Takes each type once.
class DependencyContainer {
  public:
    bool Contains(std::type_index type) const { return dependencies.contains(type); }
    void* Get(std::type_index type) const {
        auto found = dependencies.find(type);
        if (found == dependencies.end())
            throw std::invalid_argument(std::string("Type is not a dependency: ") + type.name());
        return found->second;
    }
    template <class T>
    void Register(T* dependency) {
        if constexpr (!std::derived_from<T, IArchitecture>) dependencies.emplace(typeid(T), dependency);
    }
    void Remove(std::type_index type) { dependencies.erase(type); }
    void Clear() { dependencies.clear(); }

  private:
    std::map<std::type_index, void*> dependencies;
};

template <class T>
class Inject {
  public:
    T* Get() const { return given ? given : GetService<T>(); }
    T* operator->() const { return Get(); }
    explicit operator bool() const { return Get(); }
    void Take(const DependencyContainer& from) { given = static_cast<T*>(from.Get(typeid(T))); }
    static std::type_index Type() { return typeid(T); }

  private:
    T* given = nullptr;
};

class Injector {
  public:
    void AddContainer(const DependencyContainer* container) {
        if (std::ranges::find(containers, container) == containers.end()) containers.push_back(container);
    }
    // Fills each member from the first container that has what it asks for.
    template <Described T>
    void Resolve(T& target) const {
        ForEachMember<T>([&](std::string_view, auto member) {
            if constexpr (requires { (target.*member).Take(*containers[0]); })
                for (const DependencyContainer* container : containers)
                    if (container->Contains((target.*member).Type()))
                        return (target.*member).Take(*container);
        });
    }

  private:
    std::vector<const DependencyContainer*> containers;
};
