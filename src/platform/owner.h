#pragma once
// Game objects die while others still know them. So nobody keeps a bare pointer to what belongs to others: a
// Ref reads as null once its object is gone, and a Callback then does nothing.
#include <array>
#include <cstddef>
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

#include "platform/log.h"

// Base of everything that others may refer to. Copying an owner copies its contents, never its identity.
class Owner {
  public:
    Owner() = default;
    Owner(const Owner&) {}
    Owner& operator=(const Owner&) { return *this; }
    virtual ~Owner() {
        if (life) *life = false;
    }

    // From now on all references read as empty and all callbacks do nothing.
    void Expire() {
        static const auto gone = std::make_shared<bool>(false);
        if (life)
            *life = false;
        else
            life = gone;
    }
    bool Alive() const { return !life || *life; }
    // True as long as this owner lives; outlives it.
    const std::shared_ptr<bool>& Mark() const {
        if (!life) life = std::make_shared<bool>(true);
        return life;
    }

  private:
    mutable std::shared_ptr<bool> life;
};

// Also refers to an interface that is no Owner itself, as long as the object behind it is one.
template <class T>
class Ref {
  public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : pointer(target) {
        if (target) life = OwnerOf(target)->Mark();
    }
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}

    T* Get() const { return life && *life ? pointer : nullptr; }
    operator T*() const { return Get(); }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }

  private:
    static const Owner* OwnerOf(const T* target) {
        if constexpr (std::is_convertible_v<const T*, const Owner*>)
            return target;
        else
            return &dynamic_cast<const Owner&>(*target);
    }
    T* pointer = nullptr;
    std::shared_ptr<bool> life;
};

// A member function of an owner, or a lambda that dies with an owner. Two callbacks to the same member of the
// same owner are equal, so either removes the other from a list; a lambda equals only copies of the same
// callback, so keep one to remove it. Members may take fewer arguments than the callback brings. Whatever a
// lambda captures is a Ref or a value.
template <class... Args>
class Callback {
  public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <class T, class Class, class R, class... P>
    Callback(T* owner, R (Class::*member)(P...)) {
        Bind(static_cast<Class*>(owner), member, owner);
    }
    template <class T, class Class, class R, class... P>
    Callback(const T* owner, R (Class::*member)(P...) const) {
        Bind(static_cast<const Class*>(owner), member, owner);
    }
    template <class F>
    requires(!std::is_member_function_pointer_v<F>) Callback(const Owner* owner, F function) {
        life = owner->Mark();
        type = &typeid(F);
        auto shared = std::make_shared<F>(std::move(function));
        object = shared.get();
        lambda = shared;
        call = [](const Callback& self, Args... args) {
            auto keep = self.lambda;  // the call may drop the last other copy
            Invoke(*static_cast<F*>(keep.get()), std::forward<Args>(args)...);
        };
    }

    void operator()(Args... args) const {
        if (*this) {
            Callback self = *this;  // the call may destroy what this callback stands in
            self.call(self, std::forward<Args>(args)...);
        }
    }
    // Like a call, but what it throws is logged with its name and stops nobody.
    void Try(Args... args) const {
        if (*this) Log::Guard(*type, [&] { (*this)(std::forward<Args>(args)...); });
    }
    // Set, and its owner lives.
    explicit operator bool() const { return call && *life; }
    // Set once, but its owner is gone: lists may forget it.
    bool Expired() const { return call && !*life; }
    bool operator==(const Callback& other) const {
        return call == other.call && object == other.object && member == other.member && life == other.life;
    }

  private:
    using Call = void (*)(const Callback&, Args...);

    template <class F>
    static void Invoke(F& function, Args... args) {
        if constexpr (std::is_invocable_v<F&, Args...>)
            function(std::forward<Args>(args)...);
        else
            function();
    }
    template <class Object, class Member, class T>
    void Bind(Object* target, Member method, const T* owner) {
        static_assert(sizeof(method) <= sizeof(member));
        if constexpr (std::is_convertible_v<const T*, const Owner*>)
            life = static_cast<const Owner*>(owner)->Mark();
        else
            life = dynamic_cast<const Owner&>(*owner).Mark();
        type = &typeid(Member);
        object = const_cast<std::remove_const_t<Object>*>(target);
        std::memcpy(member.data(), &method, sizeof(method));
        call = [](const Callback& self, Args... args) {
            Member method;
            std::memcpy(&method, self.member.data(), sizeof(method));
            Object* target = static_cast<Object*>(self.object);
            auto bound = [&]<class... A>(A && ... a) requires std::is_invocable_v<Member, Object*, A...> {
                (target->*method)(std::forward<A>(a)...);
            };
            Invoke(bound, std::forward<Args>(args)...);
        };
    }

    Call call = nullptr;
    void* object = nullptr;
    std::array<std::byte, 16> member{};
    std::shared_ptr<void> lambda;
    std::shared_ptr<bool> life;
    const std::type_info* type = nullptr;
};

// Tells all that stand in the list now; those that come meanwhile wait for the next time. Forgets the dead.
template <class... Args>
void Tell(std::vector<Callback<Args...>>& listeners, std::type_identity_t<Args>... args) {
    std::erase_if(listeners, [](const auto& listener) { return listener.Expired(); });
    for (auto& listener : std::vector(listeners)) listener.Try(args...);
}
