#pragma once
// Single instances without the farewell rules of MonoSingleton: one that was destroyed is made again.
#include "platform/log.h"
#include "platform/world/scenes.h"

namespace foundation {
template <class T>
struct Singleton {
    Singleton() = delete;
    static T& Instance() {
        static T instance;
        return instance;
    }
};

template <class T, bool persistent>
class ComponentSingleton : public Component {
  public:
    static bool IsCreated() { return instance; }
    static T* Instance() {
        if (!instance) instance = Scenes::Find<T>(true);
        if (!instance) {
            Object* object = Object::New(Log::NameOf(typeid(T)));
            if (persistent) object->KeepAlive();
            instance = object->Add<T>();
        }
        return instance;
    }

  private:
    inline static Ref<T> instance;
};
template <class T>
using TransientComponentSingleton = ComponentSingleton<T, false>;
template <class T>
using PersistentComponentSingleton = ComponentSingleton<T, true>;
}  // namespace foundation
