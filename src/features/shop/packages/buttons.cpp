#include "features/shop/packages/buttons.h"

#include <algorithm>

#include "app/screens/main_game_scene.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "features/shop/packages/packages.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "save/shop_save.h"
#include "tables/datalive_manager.h"

namespace {
ShopSave& Saved() {
    return DataManager::Save->Shop;
}
// Newcomers are spared what costs more.
bool FarEnough() {
    const MapSave& map = DataManager::Save->Map;
    return map.Zone > 0 || map.Level >= 3;
}
}  // namespace

std::vector<PackageType> UIButtonPackage::Now() {
    using enum PackageType;
    std::vector<PackageType> now{PackageOffer::OfStart(), Daily};
    if (now.front() == Daily) now.pop_back();
    if (FarEnough()) now.insert(now.end(), {X2Profit, RemoveAllAds});
    if (PackageOffer::Of(PiggyBank).Full >= 0.5f) now.push_back(PiggyBank);
    now.insert(now.end(), {Lotto, ThanksGiving});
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
                .Side = HudSide::Right,
                .Rank = 5,
                .Paint = Theme::Plum,
                .Modes = {GameMode::Normal},
                .Lesson = Lesson::StarterPack,
                .Condition = [] { return !Now().empty(); },
                .Looks = {EventID::PurchaseRewardSuccess},
                .Open = [] { OpenOffer(Shown()); }}) {}

void UIButtonPackage::Look() {
    UIButton::Look();
    SetIcon("IconPackage", EnumName(Shown()));
    const DateTime end = PackageOffer::Of(Shown()).End;
    SetLabel(end.Set() ? MathExtension::ShowLess(end - DateTimeStatic::UtcNow()) : "");
}

UINotiPackage::UINotiPackage()
    : UINoti(
          [] {
              return std::ranges::any_of(UIButtonPackage::Now(),
                                         [](PackageType type) { return Saved().Packages.Find(type)->Noti; });
          },
          {EventID::StartGameSuccess, EventID::PurchaseRewardSuccess}) {}

void ShowPackageAtStart(MainGameScene&) {
    static bool shown = false;  // since the program was started
    if (std::exchange(shown, true) || !Saved().CheckNoti_X2Profit ||
        DataManager::Save->Mode != GameMode::Normal || !Tutorials::S().IsComplete(Lesson::StarterPack))
        return;
    Saved().CheckNoti_X2Profit = false;
    Saved().Save();
    const PackageType type = PackageOffer::OfStart();
    if (type != PackageType::Daily) return OpenOffer(type);
    if (!Saved().CanBuy(type)) return;
    OpenOffer(Saved().CountAllProfit == 0 && FarEnough() ? PackageType::X2Profit : type);
}
