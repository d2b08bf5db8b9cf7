#pragma once
// Scenes by name. Loading while another scene runs only reads its files and makes its images; its objects are
// created on activation, after the old scene is gone.
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "platform/owner.h"
#include "platform/world/object.h"

class SceneLoad : public Owner {
  public:
    float Progress = 0;           // 0.9 when all is ready but activation is held back, then 1
    bool AllowActivation = true;  // taken at the next frame's start
    bool Done = false, Failed = false;
};

class Scenes {
  public:
    struct Source {
        std::function<bool()> Prepare;       // may be empty; false: it can't be loaded
        std::function<void(Object&)> Build;  // makes the scene's objects below the given root
    };
    // Tells how a scene is made; null when there is none of that name.
    static void SetSource(std::function<std::unique_ptr<Source>(const std::string& name)> source);

    static const std::string& Active();
    // Loads at the start of the next frame; the scene that runs stays when loading fails. One load at a time:
    // a second one fails.
    static std::shared_ptr<SceneLoad> Load(const std::string& name, bool allowActivation = true);
    static std::vector<Object*> Roots();  // kept ones first

    // The first component of a type in the scene, kept objects included.
    template <class T>
    static T* Find(bool inactiveToo = false) {
        for (Object* root : Roots())
            if (T* found = root->GetBelow<T>(inactiveToo)) return found;
        return nullptr;
    }
    static Object* FindObject(std::string_view name);

    static std::vector<Callback<const std::string&>>& OnLoaded();
    static std::vector<Callback<const std::string&>>& OnUnloaded();

    // Called by the frame loop alone.
    static bool Change();    // activates what is ready; true: another scene has begun
    static void Start();     // starts what has been enabled since
    static void Frame();     // frame callbacks
    static void EndFrame();  // destroy callbacks and freeing
    static void Clear();     // destroys everything: end of the program or of a test
};
