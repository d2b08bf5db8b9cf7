#pragma once
// The window of a journey: where it goes, what can be won, and the way there and home. When it is over, or a
// level is renovated, it pays.
#include "app/blocks/ui_event.h"
#include "app/blocks/ui_item.h"
#include "app/screens/requests/universes.h"
#include "core/game_event.h"
#include "features/universe/badges.h"
#include "progress/renovation/restaurant_parts.h"
#include "save/journeys/universe_slot.h"

class UIEventUniverse : public UIEvent {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(HousePrint, banner)
    SHOWS(Text, txtRank)  // the player's place, once the journey is over
    SHOWS(Text, txtRewards)
    SHOWS(RewardStrip, rewards)
    SHOWS(Text, txtPrize)
    SHOWS(RewardStrip, prize)  // for the player's place as it is now
    SHOWS(Button, btnLeaderBoard, btnEnter, btnHome, btnClaim)
    TAPS(OpenLeaderBoard, Enter, Exit, Claim)
    Request<UIEventUniverse> Asked;

    void Show() override;
    void Hide() override;

  protected:
    void Fill() override;

  private:
    const UniverseSlot& Slot() const { return UniverseSlot::Of(Asked.Special); }
    bool EndEvent() const { return Asked.State == JourneyState::End; }
    void SetBannerAndTitle();
    void SetRewardsLeaderBoard();
};
class UIEventUniverseNormal : public Named<UIEventUniverse, false> {
    SHOWS_WITH(UINotiRankUniverse, btnLeaderBoard)
};
class UIEventUniverseSpecial : public Named<UIEventUniverse, true> {
    SHOWS_WITH(UINotiRankUniverseSpecial, btnLeaderBoard)
};

inline GameEvent<> evtClaimLeaderBoard;  // the level is paid: the player may move on
