#pragma once
// Single instances without the farewell rules of MonoSingleton: one that was destroyed is made again.
#include <memory>

#include "platform/log.h"
#include "platform/world/scenes.h"
#include "tables/settings.h"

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

// Read from the settings file of its name; null when there is none.
template <Described T>
struct AssetSingleton {
    static const T* Instance() {
        static const std::unique_ptr<const T> instance = Load();
        return instance.get();
    }

  private:
    static std::unique_ptr<const T> Load() {
        std::unique_ptr<const T> loaded;
        Log::Guard(typeid(T), [&] { loaded = std::make_unique<T>(::Settings::Load<T>(TypeName<T>())); });
        return loaded;
    }
};

// A value of the running game that everybody who knows its holder shares.
struct IDataLive {
    virtual void Clear() = 0;
};
template <class T>
struct DataLive : IDataLive {
    T Value{};
    void Clear() override { Value = T{}; }
};
}  // namespace foundation
