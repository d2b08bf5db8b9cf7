#pragma once
// A station of the restaurant: makes one dish, has a level and one cooking spot or more.
#include "core/cells.h"
#include "core/game_event.h"
#include "restaurant/floor/places.h"

class ClipPlayer;
class MachineSave;

class Machines : public Component {
  public:
    MachineData Data;                  // its dish is set by the scene
    std::vector<PositionCook*> Cooks;  // in the order in which they open
    double Opened = -1;                // when the player bought it; -1: earlier
    float Width = 0;                   // of its worktop, which its cooks share; 0: each cook has a place

    // The day begins: takes its row and what was stored.
    void Set();
    virtual void Unlock(bool force);  // force: as it was stored, without any show
    void Upgrade(bool force);
    bool IsMaxLevel() const;
    static std::vector<CurrencyData> EventPoints();           // may come with the diamonds of a milestone
    bool EnableOpen() const { return unlock->ActiveSelf(); }  // the player may buy it
    void OnClick();
    void AnimationBounce(int dish);  // if it is its own
    MachineSave* Save() const { return save; }

    // What a popup beside it points at.
    Object& UnlockButton() const { return *unlock; }
    Object& UpgradeButton() const { return *upgrade; }
    Object& FirstCookPosition() const { return Cooks.front()->Host(); }

  protected:
    void OnCreate() override;
    virtual void Share(size_t cooks);
    MachineSave* save = nullptr;

  private:
    void Build();
    Object* Button(const std::string& name);
    void OnOpenDish(int dish);
    void InitSave();  // as it was stored
    void OpenSpot(bool force);
    void UnLockMachine(bool force);  // one more cooking spot, if it has one
    void Reward(const UpgradeMachineData& reward, bool force);
    void Tip(CurrencyType type, double value);
    void TipPoint(CurrencyType type, double value);  // of an event, when luck has it
    void TipDiamond(double value);                   // with what events add to it
    void TipCurrencyEventNoel_New();
    void ShowUpgrade();
    void ShowUnlock();
    void Offer();        // it can be bought as soon as the station before it is open
    int Before() const;  // dish of the station before it; of the first one its own
    void TeachUnlock();
    void TeachUpgrade();

    Object *unlock = nullptr, *upgrade = nullptr;
    ClipPlayer* player = nullptr;
};

// Its cooking spots wander about a pasture.
class MachinesF : public Machines {
  public:
    Vec2 Pasture;             // its middle, from here
    Vec2 Limit{0.9f, 0.15f};  // how far from there, to either side
    Vec2 GetRandomPosition() const;

  protected:
    void Share(size_t) override {}  // each cook works beside an animal
};

// What the screens beside a station have to show.
inline GameEvent<Machines&> evtShowUnlock, evtShowUpgrade;  // it was tapped
inline GameEvent<const UpgradeMachineData&> evtShowBonus;   // a milestone has brought this
inline GameEvent<> evtUpdateStar;                           // a milestone is reached
