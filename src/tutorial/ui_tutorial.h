#pragma once
// What the player sees of a tutorial: a lock over the whole screen, on it what may be touched, then the hand
// and a short text. It lives as long as its scene.
#include <list>

#include "core/tutorials.h"
#include "platform/drawing/visual.h"

class Pane;
class UIBoxChat;
class UIHand;
class UISuggest;

class UITutorial : public Component, public TutorialOverlay {
  public:
    static UITutorial* New();

    void ShowHand(const Hand& hand) override;
    void HideHand() override;
    void ShowLock(LockType type) override;
    void ShowText(const std::string& content, Object* parent) override;
    void HideText() override;
    void ShowBoxChat(const std::string& message, Object* parent) override;
    void HideBoxChat() override;
    void ShowTap2Continue() override;
    void RayCast(Object* lifted) override;
    void AddLayer(Object* raised) override;

    LockType Lock() const;
    double Dark() const { return dark; }  // real time when the restaurant was dark last
    Callback<> OnLost;                    // what the hand pointed at has gone; nobody could go on

  protected:
    void OnCreate() override;
    void OnFrame() override;

  private:
    void RaiseBelow(Object& object, int by);
    void Cover();
    void Follow();
    void PlaceText();
    Ref<Object> Exit(const char* name, const char* term, float height);  // out of it, for the player
    void Skip();

    Ref<Object> lockBlack, lockTransparent, ring;
    Ref<Object> glass;  // over the purse, which stays bright
    std::unique_ptr<Lift> purse;
    Ref<Pane> pane;
    Ref<UIHand> hand;
    Ref<UISuggest> suggest;
    Ref<UIBoxChat> boxChat;
    Ref<Object> objSkip, objTap2Continue;
    std::list<Lift> lifts;
    std::vector<Ref<Object>> lifted;

    Ref<Object> parent, start, end;  // of the hand
    Vec2 offset;
    bool travels = false;
    Ref<Object> spot;   // of the text
    double since = 0;   // real time when the hand came
    float missing = 0;  // seconds that what it points at has been gone
    double dark = -1e9;
    Vec2 before;       // where the hand was in the last frame
    double moved = 0;  // when it was elsewhere
};
