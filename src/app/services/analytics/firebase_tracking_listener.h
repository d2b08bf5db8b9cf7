#pragma once
// Tells analytics what the game's events say: important currencies and cards that come and go, and lessons.
#include "platform/world/object.h"

struct EarnResourceEvent;
struct EarnSpecialResourceEvent;
struct SpendResourceEvent;

class FirebaseTrackingListener : public Component {
  protected:
    void OnCreate() override;

  private:
    void OnEarn(const EarnResourceEvent& earned);
    void OnSpend(const SpendResourceEvent& spent);
    void OnLootSpecial(const EarnSpecialResourceEvent& cards);
    void OnStartTutorial(int tut);
    void OnCompleteTutorial(int tut);
};

// Analytics and attribution. Once, when the program starts.
void OfferAnalytics();
