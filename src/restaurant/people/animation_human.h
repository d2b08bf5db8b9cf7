#pragma once
// How somebody looks and moves: a figure by its path ("Customer/3", "Chef", "Special/7", "Vehicle/Car"), a
// skin made of parts, and the clip that is played.
#include <string>

#include "art/figures.h"
#include "art/sketch.h"
#include "platform/drawing/visual.h"

class ClipPlayer;
struct Sprite;

// The look of a figure in a skin.
PersonLook PersonLookOf(const std::string& figure, int body, int face, int hat);

class PersonVisual : public Visual {
  public:
    PersonLook Look;
    ::Pose Pose;
    bool Sits = false;  // when idle
    bool Sleeps = false, Fast = false;
    bool Performs = false;                           // swings the tool
    int Copies = 0;                                  // that follow the figure while it runs
    float Closeness = 1;                             // smaller where many stand side by side
    float Offset = 0;                                // seconds: nobody moves in step
    const Sprite* Vehicle = nullptr;                 // that is seen in place of the figure
    const std::vector<Sketch>* Startling = nullptr;  // what moves in the house, and may make the figure hop
    inline static Ref<Object> Party;                 // as long as it is there everybody dances
    inline static Hat CrewHat = nullptr;             // all who work here wear it

    void Draw(Painter& painter) override;
};

class AnimationHuman {
  public:
    std::string Name;  // the figure's path

    void Init(Object& content);
    void Set(const std::string& path);
    void LevelSkin(int level) { SetSkin(level + 1, level + 1, level + 1); }
    void SetSkin(int body, int face, int hat);
    void SetSkin(const std::string& skin);
    void RandomSkin(int max);  // parts from 1 to below it
    // Cached: LoadCache shows it again when the figure has changed.
    void SetAnim(const std::string& newAnim, bool newLoop, bool isCache);
    void LoadCache();
    void Play(bool on);
    void Scale(bool fast);
    PersonVisual& Person() const { return *person; }

  private:
    PersonVisual* person = nullptr;
    ClipPlayer* player = nullptr;
    float timeScale = 1;
    int number = -1;  // of staff
    std::string anim;
    bool loop = true;
};
