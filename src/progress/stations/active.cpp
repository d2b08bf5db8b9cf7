/*
 * Decides whether a disc hops above a station, and whether it stands for coins or an ad. Changes
 * of currency and pauses end in UpdateUI, which compares the player's coins with the next price
 * and asks OffersAd when they fall short. A tap goes on to the station itself. The lesson on
 * raising a station also starts here: the camera moves, then the disc joins what can be tapped.
 */
#include "progress/stations/active.h"

#include "app/services/ads_manager.h"
#include "app/services/config_camera.h"
#include "art/figures.h"
#include "art/layers.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/world/time.h"
#include "progress/paying.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/tap.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/general_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/purse/currency_utils.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
class Disc : public Visual {
  public:
    bool Ad = false;
    void Draw(Painter& painter) override {
        // The part runs from 0 to 1 in 0.9 seconds, so the sine lifts the disc by up to 14, at
        // 0.45 seconds, and sets it down again.
        auto part = static_cast<float>(std::fmod(Time::Now(), 0.9) / 0.9);
        Painter::Scope hop(painter, {0, -14 * std::sin(part * Pi)});
        if (!Ad) return DrawUpgradeArrow(painter);
        painter.Fill({0, 4}, Theme::SmallShadow(Shape::Ellipse({82, 82}, Theme::Blue.Lip)));
        painter.Fill({}, Shape::Ellipse({82, 82}, Theme::Blue.Top).WithBorder(4, Theme::White));
        painter.Glyph("🎬", {}, 46);
    }
    std::string Says() const override { return Ad ? "Ads" : "Upgrade"; }
};

double Coins() {
    return Paying::Has(Utils::SetCurrency());
}

// Maps on which ads don't do this yet.
bool TooEarly(Vec2 first) {
    const MapSave& map = DataManager::Save->Map;
    // x is a zone and y the first level allowed in it: {0, 3} holds back levels 0 to 2 of zone 0,
    // while other zones aren't held back.
    return map.Zone == static_cast<int>(first.x) && map.Level < static_cast<int>(first.y);
}
}  // namespace

void Active::Set(Machines* newMachine) {
    machine = newMachine;
    if (!content) {
        content = Object::New("icon", &Host(), false);
        content->Order = Layer::Over;
        content->Size = {96, 96};
        content->Add<Disc>();
        Tap::On(*content, {this, &Active::OnClick});
    }
    // Hidden beforehand, because UpdateUI returns without touching the disc when the station can't
    // be opened yet.
    Show(false);
    UpdateUI();
    RegisterListener<EventID::ChangeCurrency>({this, &Active::OnChangeCurrency});
}

void Active::Pause(bool on) {
    paused = on;
    // While paused UpdateUI does nothing, so the disc has to be hidden here.
    Show(false);
    UpdateUI();
}

void Active::Show(bool value) {
    if (content) content->SetActive(value);
}

void Active::OnChangeCurrency(CurrencyType type) {
    if (type == Utils::SetCurrency()) UpdateUI();
}

void Active::UpdateUI() {
    if (paused || !machine) return;
    bool open = machine->Save()->IsOpen;
    if (!open && !machine->EnableOpen()) return;
    // The level cap matters for an open station; a closed one has just its Unlock price.
    bool affordable = open ? !machine->IsMaxLevel() && Coins() >= machine->Data.GetUpgrade()
                           : Coins() >= machine->Data.Entity->Unlock;
    bool ad = !affordable && OffersAd(*machine);
    content->Get<Disc>()->Ad = ad;
    // Cooks stand behind an open station: there the icon hops beside the level.
    content->Place = open ? Vec2{0.8f, 1.05f} : Vec2{0, 1.95f};
    content->Scale = open ? Vec2{0.61f, 0.61f} : Vec2{0.8f, 0.8f};
    Show(affordable || ad);
    // The player sees the first guest pay before a lesson darkens the room again.
    if (open && affordable && DataManager::Save->Map.Guests > 0) {
        Tutorials::S().RegisterInit(Lesson::RaiseStation, {this, &Active::LiftForLesson});
        Tutorials::S().Init(Lesson::RaiseStation);
    }
}

bool Active::OffersAd(const Machines& machine) {
    const DatasaveManager& records = *DataManager::Save;
    const GameConfig& config = DataManager::Live->GameConfig;
    const MachineSave& save = *machine.Save();
    if (records.RemoteConfig.EventTier3() != "b" || !records.General.Reward || machine.IsMaxLevel())
        return false;
    if (!Registry::Machines.CheckIfMachineNull() || !AdsManager::S().IsRewardedAdReady()) return false;
    // With a needed gap of 5 and a LevelWithAd of 10, no ad comes before level 15.
    if (save.IsOpen)
        return !TooEarly(config.LevelMapUngradeWithAds) && Coins() < machine.Data.GetUpgrade() &&
               save.Level >= config.LevelBeginToUpgradeWithAd &&
               save.Level - save.LevelWithAd >= config.LevelNeedToUpgradeToShowAd;
    double price = machine.Data.Entity->Unlock;
    // With an AllCurrency of 100 and a multiplier of 3, a price of 299 can get an ad and 300
    // can't.
    return !TooEarly(config.LevelMapUnlockWithAds) && Coins() < price &&
           price < Registry::Machines.AllCurrency() * config.MultipleCoinForUnlock;
}

// The camera goes to the station first, then the icon joins what can be tapped.
void Active::LiftForLesson() {
    ConfigCamera::S()->MoveY(-2, {this, &Active::RayCast});
}

void Active::RayCast() {
    if (paused) return;  // the player was quicker
    Show(true);
    Tutorials::S().UI().RayCast(content);
    Tutorials::S().UI().AddLayer(content);
}

void Active::OnClick() {
    if (machine) machine->OnClick();
}
