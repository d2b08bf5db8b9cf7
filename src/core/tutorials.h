#pragma once
// What everyone may ask of the tutorials: world objects, buttons and screens register callbacks for "their"
// tutorial ids, ask to start one when its moment may have come, and report what the player did as steps. The
// engine in tutorial/ answers; until it exists nothing ever starts.
#include <initializer_list>
#include <string>
#include <vector>

#include "core/enums.h"
#include "core/lessons.h"
#include "platform/world/object.h"

// The pointing hand, the lock under it and the short texts. Objects that the player must touch are lifted
// above the lock; hiding the hand puts them back and ends the lock.
class TutorialOverlay {
  public:
    // Points at something on a screen or in the world.
    struct Hand {
        HandType Type = HandType::Click;
        LockType Lock = LockType::Black;
        Object* Parent = nullptr;
        Vec2 Offset{};                            // of its finger from there, in pixels to the right and down
        std::vector<Object*> Lift{};              // none: the parent, unless it travels
        Object *Start = nullptr, *End = nullptr;  // it travels between them and repeats
        bool Skip = false;                        // a button takes it away; the lesson stays where it is
    };
    virtual ~TutorialOverlay() = default;
    virtual void ShowHand(const Hand& /*hand*/) {}
    virtual void HideHand() {}
    virtual void ShowLock(LockType /*type*/) {}
    // Shows the text near the parent, else near what the hand points at; never over it.
    virtual void ShowText(const std::string& /*content*/, Object* /*parent*/ = nullptr) {}
    virtual void HideText() {}
    // What somebody says, in a bubble over the speaker.
    virtual void ShowBoxChat(const std::string& /*message*/, Object* /*parent*/) {}
    virtual void HideBoxChat() {}
    virtual void ShowTap2Continue() {}            // a button that takes the hand and the chat away
    virtual void RayCast(Object* /*lifted*/) {}   // until the hand is hidden
    virtual void AddLayer(Object* /*raised*/) {}  // above what is lifted
};

class Tutorials {
  public:
    virtual ~Tutorials() = default;
    // Ignored for a completed tutorial, and when an equal callback is there already.
    virtual void RegisterInit(int /*tut*/, Callback<> /*started*/) {}
    virtual void RegisterNext(int /*tut*/, int /*step*/, Callback<> /*reached*/) {}
    virtual void RegisterComplete(int /*tut*/, Callback<> /*completed*/) {}
    // Takes tutorials that teach nothing, but mark that something can be used from now on.
    virtual void Mark(int /*tut*/) {}
    // True: it started now. At once: it does not wait for a good moment, say since the player asks for it.
    virtual bool Init(int /*tut*/, bool /*atOnce*/ = false) { return false; }
    virtual void Next(int /*tut*/, std::initializer_list<int> /*steps*/) {}
    virtual bool Check(int /*tut*/, int /*step*/, Callback<> /*current*/ = {}) { return false; }
    // The reaction to a step, also to close a tutorial whose object goes away.
    virtual bool Handler(int /*tut*/, int /*step*/) { return false; }
    virtual void RemoveActive(int /*tut*/) {}
    virtual void Clear() {}  // a restaurant closes: all callbacks go
    virtual bool IsComplete(int /*tut*/) const { return false; }
    virtual int Current() const { return 0; }
    virtual TutorialOverlay& UI();

    static Tutorials& S();
    static void Set(Tutorials* engine);  // null: none
};
