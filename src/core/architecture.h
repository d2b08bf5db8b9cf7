#pragma once
// The services of the game: created and started in order while the title shows, then found by interface from
// everywhere:
//
//     class Game : public Architecture<Game> {
//         void InstallServices() override { Install<IAdService, AdService>(); ... }
//     };
//     Game::Instance();                              // before the first scene
//     if (auto* ads = GetService<IAdService>()) ...  // null when there is none
#include <string>
#include <tuple>
#include <vector>

#include "core/mono_singleton.h"
#include "platform/world/routine.h"

class IArchitecture;

class IService {
  public:
    virtual ~IService() = default;
    virtual int Priority() const { return 0; }  // lower ones start earlier; equal ones as installed
};

// What a service can take part in. Its interface says so, not its class.
struct IInitializable {
    // The next service starts when this one's start has ended. One that fails stays uninitialized and holds
    // up nobody.
    virtual Routine OnInitialize(IArchitecture&) { co_return; }
    bool Initialized = false;
};
struct IUpdatable {
    virtual void OnUpdate() = 0;
};
struct IFixedUpdatable {
    virtual void OnFixedUpdate() = 0;
};
struct ILateUpdatable {
    virtual void OnLateUpdate() = 0;
};
struct ISceneLoad {
    virtual void OnSceneLoad(const std::string& sceneName) = 0;
    virtual void OnSceneUnload() = 0;
};
struct IPausable {
    virtual void OnAppPause(bool pause) = 0;
};
struct IFocusable {
    virtual void OnAppFocus(bool focus) = 0;
};
struct IQuitable {
    virtual void OnAppQuit() = 0;
};
struct IDestructible {
    virtual void OnWillDestroy() = 0;
};

// The container, as services see it.
class IArchitecture : public Component {
  public:
    static IArchitecture* Running();  // null before the game has one

    bool IsInitialized() const { return initialized; }
    // The one registered under exactly this interface, whether it has started or not.
    template <class TService>
    TService* GetService() const {
        const Service* service = Find(typeid(TService));
        return service ? static_cast<TService*>(service->Object) : nullptr;
    }
    template <class TService>
    bool HasService() const {
        return Find(typeid(TService));
    }
    // Starts it as well, and waits for nothing.
    template <std::derived_from<IService> TService>
    void RegisterService(TService* service) {
        if (Add(service)) Start(services.back());
    }
    template <class TService>
    void UnregisterService() {
        Remove(typeid(TService));
    }

  protected:
    virtual void OnPreInitialize() {}
    virtual void InstallServices() = 0;
    virtual void OnPostInitialize() {}

    // Creates one as a component of its own.
    template <std::derived_from<IService> TService, std::derived_from<TService> T>
    void Install() {
        Add<TService>(Object::New(Log::NameOf(typeid(T)), &Host())->Add<T>());
    }

    void OnCreate() override;
    void OnFrame() override;
    void OnDestroy() override;

  private:
    struct Service {
        const std::type_info* Type;  // its interface
        void* Object;
        IService* Base;
        std::tuple<IInitializable*, IUpdatable*, IFixedUpdatable*, ILateUpdatable*, ISceneLoad*, IPausable*,
                   IFocusable*, IQuitable*, IDestructible*>
            Roles;  // null where it takes no part
    };
    template <class Role, class TService>
    static void SetRole(Role*& role, TService* service) {
        if constexpr (std::derived_from<TService, Role>) role = service;
    }
    template <class TService>
    bool Add(TService* object) {
        Service service{&typeid(TService), object, object, {}};
        std::apply([&](auto*&... roles) { (SetRole(roles, object), ...); }, service.Roles);
        return Add(service);
    }
    bool Add(const Service& service);
    void Remove(const std::type_info& type);
    const Service* Find(const std::type_info& type) const;
    template <class Role, class... Args>
    void Tell(void (Role::*member)(Args...), std::type_identity_t<Args>... args);

    Routine Initialize();
    RoutineHandle Start(const Service& service);
    Routine Await(IInitializable* service);
    Routine Forward(Segment segment);
    void OnSceneLoad(const std::string& sceneName);
    void OnSceneUnload();
    void OnAppPause(bool pause);
    void OnAppFocus(bool focus);
    void OnQuitRequest();
    void OnAppQuit();

    std::vector<Service> services;
    bool initialized = false;
};

template <class T>
class Architecture : public MonoSingleton<T, IArchitecture> {
  public:
    // Created, and its start begun, by the first call.
    static T* Instance() { return MonoSingleton<T, IArchitecture>::S(); }
};

template <class TService>
TService* GetService() {
    auto* architecture = IArchitecture::Running();
    return architecture ? architecture->GetService<TService>() : nullptr;
}
