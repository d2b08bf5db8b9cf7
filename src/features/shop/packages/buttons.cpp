#include "features/shop/packages/buttons.h"

#include <algorithm>

#include "app/screens/main_game_scene.h"
#include "core/date_time.h"
#include "core/tutorials.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/map_save.h"
#include "save/remote_config_save.h"
#include "save/shop_save.h"
#include "save/user_save.h"
#include "tables/datalive_manager.h"

namespace {
ShopSave& Saved() {
    return DataManager::Save->Shop;
}
// Later than the third restaurant; there, only once there is more than one station.
bool FarEnough() {
    const MapSave& map = DataManager::Save->Map;
    return map.Zone > 0 || map.Level >= 3;
}
void Open(PackageType type) {
    if (type == PackageType::StarterPackBig)
        MainGameScene::S()->Show<UIStarterPack2>();
    else
        MainGameScene::S()->Show<UIPackageItem>({type});
}
double& Piggy() {
    return DataManager::Save->User.Currency[CurrencyType::Piggy];
}
}  // namespace

std::vector<PackageType> UIButtonPackage::Now() {
    std::vector<PackageType> now{PackageOffer::OfStart()};
    if (now.front() != PackageType::Daily && Saved().CanBuy(PackageType::Daily))
        now.push_back(PackageType::Daily);
    std::erase_if(now, [](PackageType type) { return !PackageOffer::Of(type).Stands(); });
    return now;
}

PackageType UIButtonPackage::Shown() {
    const std::vector<PackageType> now = Now();
    const auto turn = static_cast<size_t>(Time::Real() / DataManager::Live->GameConfig.TimeScrollIcon);
    return now.empty() ? PackageType::Daily : now[turn % now.size()];
}

UIButtonPackage::UIButtonPackage()
    : UIButton({.Icon = "IconPackage/Daily",
                .Side = HudSide::Left,
                .Rank = 5,
                .Paint = Theme::Plum,
                .Modes = {GameMode::Normal},
                .Lesson = Lesson::StarterPack,
                .Condition = [] { return !Now().empty(); },
                .Left = [] { return PackageOffer::Of(Shown()).End - DateTimeStatic::UtcNow(); },
                .Looks = {EventID::PurchaseRewardSuccess},
                .Open = [] { ::Open(Shown()); }}) {}

void UIButtonPackage::Look() {
    UIButton::Look();
    SetIcon("IconPackage", EnumName(Shown()));
}

UINotiPackage::UINotiPackage()
    : UINoti(
          [] {
              const PackageType start = PackageOffer::OfStart();
              return Saved().Packages.Find(start)->Noti || Saved().Packages.Find(PackageType::Daily)->Noti;
          },
          {EventID::StartGameSuccess, EventID::PurchaseRewardSuccess}) {}

UIButtonNoAds::UIButtonNoAds()
    : UIButton({.Icon = "📺",
                .Side = HudSide::Left,
                .Rank = 7,
                .Paint = Theme::Blue,
                .Modes = {GameMode::Normal},
                .Lesson = Lesson::StarterPack,
                .Condition = [] { return DataManager::Save->General.Reward && FarEnough(); },
                .Looks = {EventID::PurchaseRewardSuccess},
                .Open = [] { ::Open(PackageType::RemoveAllAds); }}) {}

UIButtonX2::UIButtonX2()
    : UIButton({.Icon = "💰",
                .Side = HudSide::Left,
                .Rank = 6,
                .Paint = Theme::Green,
                .Modes = {GameMode::Normal},
                .Lesson = Lesson::StarterPack,
                .Condition = [] { return Saved().CountAllProfit == 0 && FarEnough(); },
                .Looks = {EventID::PurchaseRewardSuccess},
                .Open = [] { ::Open(PackageType::X2Profit); }}) {}

UIButtonPiggyBankNormal::UIButtonPiggyBankNormal()
    : UIButton({.Icon = "🐷",
                .Side = HudSide::Left,
                .Rank = 8,
                .Paint = Theme::Pink,
                .Modes = {GameMode::Normal},
                .Lesson = Lesson::StarterPack,
                .Condition = [] { return Piggy() >= DataManager::Live->GameConfig.MaxPiggyBank * 0.5; },
                .Looks = {EventID::ChangeCurrency},
                .Open = [] { ::Open(PackageType::PiggyBank); }}) {}

void UIButtonPiggyBankNormal::Look() {
    UIButton::Look();
    SetBadge(Piggy() >= DataManager::Live->GameConfig.MaxPiggyBank ? "!" : "");
}

void ShowPackageAtStart(MainGameScene&) {
    static bool shown = false;
    if (std::exchange(shown, true) || DataManager::Save->Mode != GameMode::Normal ||
        !Tutorials::S().IsComplete(Lesson::StarterPack))
        return;
    const PackageType type = PackageOffer::OfStart();
    if (type != PackageType::Daily) return Open(type);
    if (!Saved().CanBuy(type)) return;
    Open(Saved().CountAllProfit == 0 && FarEnough() ? PackageType::X2Profit : type);
}
