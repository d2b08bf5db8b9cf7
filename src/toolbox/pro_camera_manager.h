#pragma once
// Leads the camera as a story needs it: after one thing or several, and trembling.
#include <map>
#include <string>
#include <vector>

#include "platform/world/object.h"
#include "platform/world/routine.h"

class ProCameraManager : public Component {
  public:
    struct Target {
        Ref<::Object> Object;
        Vec2 Influence{1, 1}, Offset{};
        float Weight = 1;  // 0 to 1, on its way in or out
        float Change = 0;  // of it, a second
    };
    struct Tremor {
        float Seconds, Strength;  // units
    };

    static ProCameraManager* S() { return running; }
    ProCameraManager() { running = running ? running : Ref<ProCameraManager>(this); }

    std::map<std::string, Tremor> Shakes;  // by name

    void AddFollowTarget(::Object* target, float influenceH = 1, float influenceV = 1, float duration = 0,
                         float offsetX = 0, float offsetY = 0);
    void RemoveFollowTarget(::Object* target, float duration = 0);
    // One alone for a while, then those that were followed before.
    void FollowTime(::Object* target, float timeGo, float timeBack, float timeStay);
    void Shake(const std::string& name);

  protected:
    void OnFrame() override;

  private:
    Routine Visit(Ref<::Object> target, float timeGo, float timeBack, float timeStay);
    inline static Ref<ProCameraManager> running;
    std::vector<Target> targets;
    Vec2 rest;       // where it stood before it followed anybody
    Vec2 trembling;  // how far it is shaken off its place just now
};
