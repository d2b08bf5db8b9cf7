#include "features/shop/packages/buttons.h"

#include <algorithm>

#include "app/art/layers.h"
#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "features/shop/packages/packages.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "save/remote_config_save.h"
#include "save/shop_save.h"
#include "save/universe_slot.h"
#include "tables/datalive_manager.h"

namespace {
using enum PackageType;

ShopSave& Saved() {
    return DataManager::Save->Shop;
}
// Newcomers are spared what costs more.
bool FarEnough() {
    const MapSave& map = DataManager::Save->Map;
    return map.Zone > 0 || map.Level >= 3;
}
// The face of Halloween, for as long as it lasts.
const StaffOffer Pumpling{18, "com.tavrin.zestoria.character_pack"};

RewardIcon IconOf(const OnOffer& offer) {
    if (const auto* staff = std::get_if<StaffOffer>(&offer))
        return {"IconSpecial", std::to_string(staff->Special)};
    return {"IconPackage", PackageOffer::Of(offer).Name};
}
}  // namespace

std::vector<OnOffer> UIButtonPackage::Now() {
    std::vector<OnOffer> now;
    if (!UniverseSlot::IsAway()) {
        now.push_back(PackageOffer::OfStart());
        if (now.front() != OnOffer(Daily)) now.push_back(Daily);
        if (FarEnough()) now.insert(now.end(), {X2Profit, RemoveAllAds});
        now.insert(now.end(), {Lotto, SmallBlackFriday});
        if (Saved().Packages[SmallBlackFriday].BuySuccess) now.push_back(ThanksGiving);
        if (DataManager::Save->RemoteConfig.CheckEnableEvent(EventType::Halloween) &&
            Tutorials::S().IsComplete(Lesson::Events))
            now.push_back(Pumpling);
    }
    const PackageType pot = ShopSave::PotHere();
    if (PackageOffer::Of(pot).Full >= 0.5f) now.push_back(pot);
    std::erase_if(now, [](const OnOffer& offer) { return !PackageOffer::Of(offer).Stands(); });
    return now;
}

bool UIButtonPackage::IsNew(const OnOffer& offer) {
    const auto* package = std::get_if<PackageType>(&offer);
    return package && Saved().Packages[*package].Noti;
}

// Only asked while there is one.
OnOffer UIButtonPackage::Shown() {
    const std::vector<OnOffer> now = Now();
    const auto turn = static_cast<size_t>(Time::Real() / DataManager::Live->GameConfig.TimeScrollIcon);
    return now.empty() ? Daily : now[turn % now.size()];
}

UIButtonPackage::UIButtonPackage()
    : UIButton({.Icon = "IconPackage/Daily",
                .Side = HudSide::Right,
                .Rank = 5,
                .Paint = Theme::Plum,
                .Modes = {GameMode::Normal, GameMode::Universe, GameMode::UniverseSpecial},
                .Lesson = Lesson::StarterPack,
                .Condition = [] { return !Now().empty(); },
                .Looks = {EventID::PurchaseRewardSuccess},
                .Open =
                    [] {
                        MainGameScene::S()->Show<UIPackageItem>({Shown(), true});
                    }}) {}

void UIButtonPackage::Look() {
    UIButton::Look();
    const RewardIcon icon = IconOf(Shown());
    SetIcon(icon.Atlas, icon.Name);
    const DateTime end = PackageOffer::Of(Shown()).End;
    SetLabel(end.Set() ? MathExtension::ShowLess(end - DateTimeStatic::UtcNow()) : "");
}

void UIButtonPackage::FlyThere(const OnOffer& offer) {
    const auto* package = std::get_if<PackageType>(&offer);
    const auto* main = UIMainGame::S();
    UIButton* button = main ? main->Find("btnPackage") : nullptr;
    if (!package || !button || !button->Host().ActiveInScene() || Saved().Packages[*package].ShowFirst ||
        !std::ranges::count(Now(), offer))
        return;
    Saved().Packages[*package].ShowFirst = true;
    Saved().Save();
    Object* sky = MainGameScene::S()->NewLayer("offer", Layer::Flying);
    Object* icon = Object::New("icon", sky);
    icon->Size = {240, 240};
    const RewardIcon look = IconOf(offer);
    icon->Add<Image>()->Set(look.Atlas, look.Name);
    Tweens::Scale(icon, {0.4f, 0.4f}, 0.9f).Delay(0.3f).RealTime();
    Tweens::Move(icon, CanvasPlace(button->Pos()), 0.9f)
        .Ease(Ease::InBack)
        .Delay(0.3f)
        .RealTime()
        .OnComplete({sky, &Object::Destroy});
}

UINotiPackage::UINotiPackage()
    : UINoti([] { return std::ranges::any_of(UIButtonPackage::Now(), &UIButtonPackage::IsNew); },
             {EventID::StartGameSuccess, EventID::PurchaseRewardSuccess}) {}

void ShowPackageAtStart(MainGameScene& scene) {
    static bool shown = false;  // since the program was started
    if (std::exchange(shown, true) || !Saved().CheckNoti_X2Profit ||
        DataManager::Save->Mode != GameMode::Normal || !Tutorials::S().IsComplete(Lesson::StarterPack))
        return;
    Saved().CheckNoti_X2Profit = false;
    Saved().Save();
    PackageType type = PackageOffer::OfStart();
    if (PackageOffer::Of(SmallBlackFriday).Stands()) type = SmallBlackFriday;
    if (type == Daily && !Saved().CanBuy(Daily)) return;
    if (type == Daily && Saved().CountAllProfit == 0 && FarEnough()) type = X2Profit;
    scene.Show<UIPackageItem>({type});
}
