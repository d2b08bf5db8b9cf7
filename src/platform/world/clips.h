#pragma once
// Figures play named clips. Game rules wait for their ends and events, so these come by name and in exact
// order; what is seen follows from a few rules. Clips are data, content/clips/*.yaml, a file for each kind of
// figure and Any.yaml for all:
//
//     Idle: {seconds: 1.6, breathe: 3}
//     Move: {seconds: 0.56, hop: 12, tilt: 4, times: 2}
//     Open: {seconds: 1.4, squash: 12, events: {light: 0.9}}
//     skins: [Upgrade, Ads]         # without this line it has every skin
//     Atk*: {seconds: 0.5, tilt: 6} # for all names that begin so
#include <string>
#include <vector>

#include "platform/world/object.h"

struct Animation;
struct ClipRule;

// How far a figure is moved out of its place just now.
struct ClipPose {
    Vec2 Offset;  // pixels, downwards
    Vec2 Scale{1, 1};
    float Turn = 0;
    float Alpha = 1;
};

// What is drawn with its object moves as the clip says, by itself.
class ClipPlayer final : public Component {
  public:
    // "Customer/3" plays the clips of Customer.yaml.
    explicit ClipPlayer(std::string figure = {}) { SetFigure(std::move(figure)); }
    void SetFigure(std::string newFigure);
    const std::string& Figure() const { return figure; }

    void Play(const std::string& name, bool loop = false);  // at once, and forgets what is queued
    // Plays the clip so long after the one before it began; 0: when that one ends.
    void Queue(const std::string& name, bool loop = false, float delay = 0);
    void Clear();  // plays nothing, and stays as it is
    void SetSpeed(float newSpeed) { speed = newSpeed; }
    void SetRealTime(bool on) { realTime = on; }  // also while the game stands still

    const std::string& Current() const { return playing.Name; }  // empty: none
    float Length(const std::string& name) const;                 // seconds

    bool HasSkin(const std::string& name) const;
    void SetSkin(std::string name) { skin = std::move(name); }
    const std::string& Skin() const { return skin; }

    const ClipPose& Pose() const { return pose; }

    std::vector<Callback<const std::string&>> OnEnd;    // the clip's name; a loop tells every round
    std::vector<Callback<const std::string&>> OnEvent;  // the event's name

    // Throws one clear sentence when one can't be read.
    static void Load(const std::string& folder);
    // Called by the frame loop alone.
    static void Frame();

  protected:
    void OnEnable() override;
    void OnDisable() override;

  private:
    struct Entry {
        std::string Name;
        bool Loop = false;
        float Delay = 0;
        const ClipRule* Clip = nullptr;
    };
    void Begin(Entry next);
    void Advance(float seconds);
    void Show();

    std::string figure, skin;
    Animation* animation = nullptr;
    Entry playing;
    std::vector<Entry> queue;
    float at = 0, since = 0;  // seconds into the clip; since it began, all rounds
    size_t nextEvent = 0;
    int changes = 0;  // counts clips begun: a callback may begin another
    float speed = 1;
    bool realTime = false;
    ClipPose pose;
};
