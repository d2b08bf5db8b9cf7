#pragma once
// The race of flying dishes: what invites to it, how it stands, and what it pays.
#include "app/blocks/countdown.h"
#include "app/blocks/ui_item.h"
#include "app/screens/requests/universes.h"
#include "app/screens/ui_view.h"
#include "core/game_event.h"

struct LeaderBoardEntity;
struct LevelUniverseEntity;

namespace SpaceRace {
bool CanBegin();            // no race yet today, and time for one
void InitRaceEvent();       // once a day
bool Offered();             // a race can begin, and the player knows what it takes
void CheckTaskAmplifier();  // opens the window that invites to a race, if one is offered
bool Runs();
bool IsDue();                         // the race is over, and the player took part
bool CheckEndLeaderBoardRaceEvent();  // shows how the race has ended; false: no end is due
const LeaderBoardEntity* PrizeOf(const LevelUniverseEntity& level, int place);
const LeaderBoardEntity* Prize(int place);  // on the level that the player is on
inline GameEvent<> evtStartRaceEvent;
}  // namespace SpaceRace

// Tells about the race; whoever closes it takes part.
class UITaskSpaceShipRace : public UIView {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtHint, txtBonus)
    SHOWS(Button, btnStart)
    TAPS(Start)

  protected:
    void Fill() override;
    void OnHide() override;
};

class UIWelcomeRaceEvent : public UIView {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtHint)
    SHOWS(Button, btnRace)
    TAPS(OpenRateEvent)

  protected:
    void Fill() override;
    void OnHide() override;
};

// A ship on its way from one place to another, with the tag of who flies it.
struct UIShipRaceItem {
    float From, To;
    void Draw(Painter& painter, size_t ship, float seconds) const;
};

// The road with its six ships.
class UIGamePlayRaceEvent : public Widget {
  public:
    void Draw(Painter& painter) override;
    std::string Says() const override;
    void SetShipRace();  // ships glide to where they are now

  private:
    void DrawSpace(Painter& painter) const;
    std::array<UIShipRaceItem, 6> ships{{{0, 0}, {1, 1}, {2, 2}, {3, 3}, {4, 4}, {5, 5}}};
    double since = -9;
};

// The prizes, on steps of rock at the end of the road.
class UIShipRaceRewards : public Widget {
  public:
    void Draw(Painter& painter) override;
};

class UISpaceShipRace : public UIView {
  public:
    SHOWS(UIGamePlayRaceEvent, scene)
    SHOWS(UIShipRaceRewards, steps)
    SHOWS(UICountdown, txtTime)
    Request<UISpaceShipRace> Asked;

  protected:
    void Init() override;
    void Fill() override;
    void OnShow() override;
    void OnHide() override;

  private:
    Routine Race();
    RoutineHandle racing;
};

// The player's ship on the step that it has won.
class UIPodium : public Widget {
  public:
    UIPodium() { As = ::Sort::Bar; }
    void Set(int newPlace) { place = newPlace; }
    Vec2 Wanted(float width) override { return {width, 500}; }
    void Draw(Painter& painter) override;

  private:
    int place = 0;  // from 0
};

class UIEndSpaceShip : public UIView {
  public:
    SHOWS(UIPodium, podium)
    SHOWS(Text, txtRank)
    SHOWS(RewardStrip, rewards)
    SHOWS(Button, btnClaim)
    TAPS(Claim)

  protected:
    void Fill() override;
    void OnHide() override;
};
