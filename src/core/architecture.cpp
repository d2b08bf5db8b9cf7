/*
 * Runs the services of the game: installs them, starts them one after the other by priority, then
 * passes frames, scene changes and application events on to those that take part. OnCreate hooks
 * up the events and begins Initialize as a routine; frame updates flow only once that has
 * finished, while the other events go out at any time. Everything works on one list of services,
 * and Tell is the path by which their callbacks are reached.
 */
#include "core/architecture.h"

#include <algorithm>

#include "platform/world/engine.h"
#include "platform/world/time.h"

namespace {
constexpr double Patience = 10;  // seconds that the title waits for all services together
Ref<IArchitecture> running;
}  // namespace

IArchitecture* IArchitecture::Running() {
    return running;
}

void IArchitecture::OnCreate() {
    // Set before anything is installed, so that services can already be found through Running()
    // while others are being created.
    running = this;
    Host().Name = "[Architecture] " + Host().Name;
    Scenes::OnLoaded().push_back({this, &IArchitecture::OnSceneLoad});
    Scenes::OnUnloaded().push_back({this, &IArchitecture::OnSceneUnload});
    Engine::App().Paused.push_back({this, &IArchitecture::OnAppPause});
    Engine::App().Focus.push_back({this, &IArchitecture::OnAppFocus});
    Engine::App().QuitRequested.push_back({this, &IArchitecture::OnQuitRequest});
    Engine::App().Quit.push_back({this, &IArchitecture::OnAppQuit});
    Routines::StartFor(this, Initialize(), Segment::Real);
}

Routine IArchitecture::Initialize() {
    Log::Guard(typeid(*this), [this] { OnPreInitialize(); });
    Log::Guard(typeid(*this), [this] { InstallServices(); });
    // A copy, since the list may change while this routine waits. A service registered meanwhile
    // is started by RegisterService instead.
    auto order = services;
    std::ranges::stable_sort(order, {}, [](const Service& service) { return service.Base->Priority(); });
    // One deadline for all: if the first service takes 8 seconds, 2 are left for the rest. After
    // it, the remaining ones are still started, but no longer waited for.
    double end = Time::Real() + Patience;
    for (const Service& service : order) {
        RoutineHandle start = Start(service);
        co_await Until{[start, end] { return !start.Alive() || Time::Real() >= end; }};
        if (start.Alive()) Log::Error(Log::NameOf(*service.Type) + " is still starting; the game goes on");
    }
    Log::Guard(typeid(*this), [this] { OnPostInitialize(); });
    initialized = true;
    Routines::StartFor(this, Forward(Segment::Fixed), Segment::Fixed);
    Routines::StartFor(this, Forward(Segment::Late), Segment::Late);
}

RoutineHandle IArchitecture::Start(const Service& service) {
    // A service without this role gets an empty handle, which leaves nothing to wait for.
    auto* starting = std::get<IInitializable*>(service.Roles);
    return starting ? Routines::StartFor(this, Await(starting)) : RoutineHandle();
}

// Whatever the service made of its flag meanwhile: those that wait for it go on.
Routine IArchitecture::Await(IInitializable* service) {
    RoutineHandle start = Routines::StartFor(this, service->OnInitialize(*this));
    co_await start;
    service->Initialized = !start.Failed();
}

bool IArchitecture::Add(const Service& service) {
    // One service per interface: the earlier one stays. New ones must go to the end, because
    // RegisterService starts services.back().
    bool isNew = !Find(*service.Type);
    if (isNew)
        services.push_back(service);
    else
        Log::Error(Log::NameOf(*service.Type) + " is registered already");
    return isNew;
}

void IArchitecture::Remove(const std::type_info& type) {
    if (!std::erase_if(services, [&](const Service& service) { return *service.Type == type; }))
        Log::Error("[" + Log::NameOf(typeid(*this)) + "] Object '" + Log::NameOf(type) +
                   "' is not a valid service");
}

// The pointer leads into the vector, so it holds only until a service is added or removed.
const IArchitecture::Service* IArchitecture::Find(const std::type_info& type) const {
    for (const Service& service : services)
        if (*service.Type == type) return &service;
    return nullptr;
}

template <class Role, class... Args>
void IArchitecture::Tell(void (Role::*member)(Args...), std::type_identity_t<Args>... args) {
    // Goes through a copy, so a service may register or unregister others from its callback. Each
    // call has its own guard, to keep one failure from the rest.
    for (const Service& service : std::vector(services))
        if (auto* role = std::get<Role*>(service.Roles))
            Log::Guard(*service.Type, [&] { (role->*member)(args...); });
}

void IArchitecture::OnFrame() {
    if (initialized) Tell(&IUpdatable::OnUpdate);
}

Routine IArchitecture::Forward(Segment segment) {
    for (;;) {
        // Waits first, so the first call comes with the next step of its segment.
        co_yield NextFrame();
        segment == Segment::Fixed ? Tell(&IFixedUpdatable::OnFixedUpdate)
                                  : Tell(&ILateUpdatable::OnLateUpdate);
    }
}

void IArchitecture::OnSceneLoad(const std::string& sceneName) {
    Tell(&ISceneLoad::OnSceneLoad, sceneName);
}
void IArchitecture::OnSceneUnload() {
    Tell(&ISceneLoad::OnSceneUnload);
}
void IArchitecture::OnAppPause(bool pause) {
    Tell(&IPausable::OnAppPause, pause);
}
void IArchitecture::OnAppFocus(bool focus) {
    Tell(&IFocusable::OnAppFocus, focus);
}
void IArchitecture::OnAppQuit() {
    Tell(&IQuitable::OnAppQuit);
}
void IArchitecture::OnQuitRequest() {
    for (const Service& service : services)
        if (auto* role = std::get<IInitializable*>(service.Roles)) role->Initialized = false;
}
void IArchitecture::OnDestroy() {
    // Must come before the list is emptied, or nobody would hear it. Clearing drops only pointers;
    // it deletes no service.
    Tell(&IDestructible::OnWillDestroy);
    services.clear();
}
