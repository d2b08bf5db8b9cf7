#pragma once
// Decides which guests of honour may come to this restaurant, and when; takes their reward to the player.
#include <map>

#include "app/screens/requests/guests.h"
#include "core/game_event.h"
#include "core/timer.h"
#include "features/guests/vip.h"

// A diamond that the miner has found at a new station. It vanishes after a while.
class DimondBonusVip : public Visual {
  public:
    void Draw(Painter& painter) override;

  protected:
    void OnCreate() override;

  private:
    void OnClick();
    Routine Fade();
    double ends = 0;
};

inline GameEvent<double> evtDiamondTimeOut;  // a diamond has vanished; what all others are worth

class VipManager : public Component {
  public:
    VipManager() { running = this; }
    static VipManager* S() { return running; }  // of the running map
    // The guest who comes for this event.
    static std::optional<TypeVip> KindOf(EventType event);

    Vip* Present(TypeVip type) const;
    static std::string Placement(TypeVip type);  // of the video that the guest asks for
    static bool Free();                          // in the lessons about guests they pay without a video
    void OnVipClick(const VipData& offer);       // shows the video, then pays
    void TakeSuccess(const VipData& offer);
    static std::optional<CurrencyData> Bonus();  // what an event adds to every payment
    void Left(const VipData& offer);             // the guest has gone
    void ShowInterAd();                          // whoever watches the ad gets coins
    // The miner's diamonds on the floor. They outlast the visit.
    void OfferDiamonds();
    void RemoveDiamod(DimondBonusVip* diamond);
    void OnDiamondRemove();

  protected:
    void OnCreate() override;

  private:
    void CheckSpawn();
    void TakeBonus(const std::string& guest, Object* from);
    bool AsksAgain();
    void PayForInterAd();
    bool Allowed(TypeVip type) const;
    std::vector<TypeVip> OfEvents() const;
    void CheckSpawnVipEvent();
    void FollowEvents();
    void OnOpenDish(int dish);
    void OnDiamondAppear(int dish);
    void Spawn(TypeVip type);
    Routine ISpawn(TypeVip type);

    inline static Ref<VipManager> running;
    std::map<TypeVip, Ref<Vip>> here;
    std::map<TypeVip, RoutineHandle> schedule;
    std::vector<Ref<DimondBonusVip>> listDiamond;
    int rexmonds = 0;  // since the last Rexmond who asked again
    // Events begin and end during the game, too.
    TickData events{TimerType::RealtimeUpdate, 1, {this, &VipManager::FollowEvents}};
    int newest = -1;  // the dish whose station has opened last
};
