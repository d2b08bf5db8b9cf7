#pragma once
// Runs numbered tutorials one at a time, step by step. It knows nothing of the game: whoever takes part
// registers callbacks, asks to start a tutorial and reports steps, see core/tutorials.h. The game's rules
// stand in TutorialManager.
#include <map>

#include "core/mono_singleton.h"
#include "core/tutorials.h"
#include "platform/world/time.h"

class TutorialManager;
class UITutorial;

namespace Orvel::Tutorial {

class Manager : public MonoSingleton<TutorialManager>, public Tutorials {
  public:
    using MonoSingleton<TutorialManager>::S;

    void RegisterInit(int tut, Callback<> started) override;
    void RegisterNext(int tut, int step, Callback<> reached) override;
    void RegisterComplete(int tut, Callback<> completed) override;
    void Mark(int tut) override;
    // Asked for while another one runs, it waits in the queue; asked for again, it takes over.
    bool Init(int tut, bool atOnce = false) override;
    void Next(int tut, std::initializer_list<int> steps) override;
    bool Check(int tut, int step, Callback<> current) override;
    void RemoveActive(int tut) override;
    void Clear() override;
    bool IsComplete(int tut) const override;
    int Current() const override;
    TutorialOverlay& UI() override;

    std::vector<int> QueueTut;

  protected:
    void OnCreate() override;
    void OnDestroy() override;
    void OnFrame() override;

    virtual bool iConditionInit(int /*tut*/) { return false; }
    void Complete(int tut);
    // No lesson tears a window away in which the player is busy. After one in the dark the restaurant is
    // bright for a while, so that its effect is seen.
    bool Resting() const;

  private:
    using Registry = std::map<int, std::vector<Callback<>>>;
    void Register(Registry& registry, int tut, int key, Callback<> callback);
    static void Run(Registry& registry, int key);
    // Without anybody to show how it begins, a lesson would hold the player for good.
    bool Taught(int tut) const;
    bool ConditionInit(int tut, bool atOnce = false);
    void Begin(int tut);
    void BeginNext();
    void OnLost();
    void OnTouch() { touched = Time::Real(); }

    Registry inits, nexts, completes;  // nexts: by tutorial times 100 and step
    std::vector<int> active;           // started since the restaurant opened
    Ref<UITutorial> ui;
    double touched = -1e9;  // real time of the player's latest tap
};

}  // namespace Orvel::Tutorial
