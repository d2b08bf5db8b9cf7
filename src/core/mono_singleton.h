#pragma once
// Managers of which one instance is wanted, reached from anywhere:
//
//     class TimerManager : public MonoSingleton<TimerManager> { ... };
//     if (auto* timer = TimerManager::S()) ...
#include <string>

#include "platform/log.h"
#include "platform/world/engine.h"
#include "platform/world/scenes.h"

template <class T, class Base = Component>
class MonoSingleton : public Base {
  public:
    // The instance that stands in a scene, else one made on first use that outlives all scenes. Null once an
    // instance was destroyed, and while all objects are: what says farewell finds nothing and makes nothing
    // new.
    static T* S() {
        if (run == Engine::Resets()) return instance;
        T* found = Scenes::Find<T>();
        if (!found && Engine::Ending()) return nullptr;
        if (!found) {
            Object* object = Object::New(Log::NameOf(typeid(T)));
            object->KeepAlive();
            found = object->Add<T>();
        }
        instance = found;
        run = Engine::Resets();
        return found;
    }

  protected:
    // Overriding ones call this first.
    void OnDestroy() override {
        Base::OnDestroy();
        instance = nullptr;
        run = Engine::Resets();
    }

  private:
    inline static Ref<T> instance;
    inline static int run = -1;  // the run in which there was an instance
};
