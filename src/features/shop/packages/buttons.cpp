/*
 * Chooses which paid offers the main screen puts forward, and when. UIButtonPackage::Now() builds
 * the list of offers that can be bought and wait for nothing. The rotating button picks its
 * picture from it, and its condition, its news mark and ShowPackageAfterAd() ask it again each
 * time, so no copy can grow stale. The other popups come from game events or from CheckPackage(),
 * and go to the scene at once or once it is clear. Flags in ShopSave that limit how often
 * something appears are saved before the offer is shown.
 */
#include "features/shop/packages/buttons.h"

#include <algorithm>

#include "app/boot/game_manager.h"
#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/services/purchases/purchase_product_key.h"
#include "app/services/purchases/purchase_reward.h"
#include "core/channels.h"
#include "core/constant.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/specials.h"
#include "core/tutorials.h"
#include "features/shop/packages/packages.h"
#include "platform/world/routine.h"
#include "platform/world/time.h"
#include "restaurant/floor/registries.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/universe_slot.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/shop/package.h"
#include "save/shop/shop_save.h"
#include "tables/datalive_manager.h"

namespace {
using enum PackageType;

ShopSave& Saved() {
    return DataManager::Save->Shop;
}
// Newcomers are spared what costs more. In the fourth restaurant they have to be on their way.
bool FarEnoughFor(PackageType type) {
    const MapSave& map = DataManager::Save->Map;
    // Level counts from zero, so 3 is the fourth restaurant. Zone 0 with level 2 is too early, and
    // level 4 or any later zone is far enough; only zone 0 with level 3 goes on to look at the
    // stations.
    if (map.Zone > 0 || map.Level != 3) return map.Zone > 0 || map.Level > 3;
    const MachinesSave& stations = *DataManager::Save->Machine;
    const auto [place, level] = DataManager::Live->GameConfig.X2ProfitConditionShow;
    // Double profit needs one configured station at its level, every other type at least two open
    // stations.
    return type == X2Profit ? stations.LevelOf(place) >= level : stations.CountOpen() > 1;
}

// Null where the current theme has no box, so callers have to test it.
const OfferType* BoxHere() {
    return Constant::Universe2Offer.Find(Slot().Theme());
}

RewardIcon IconOf(const OnOffer& offer) {
    // Staff offers all share one package name, so their icon goes by the number of the special:
    // Special 12 gives "IconSpecial" and "12".
    if (const auto* staff = std::get_if<StaffOffer>(&offer))
        return {"IconSpecial", std::to_string(staff->Special)};
    return {"IconPackage", PackageOffer::Of(offer).Name};
}

// One of the offers that take turns on the button, as long as they can be bought.
struct NavigationData {
    OnOffer Offer;
    // True keeps the offer out of Now(), even if it could be bought.
    bool Waits = false;  // for something else
};
// The condition is read in the constructor, so it is as fresh as the list that Now() builds. This
// type and its siblings add no fields, and lose nothing when they are stored as plain
// NavigationData.
struct UIButtonX2 : NavigationData {
    UIButtonX2() : NavigationData{X2Profit, !FarEnoughFor(X2Profit)} {}
};
struct UIButtonNoAds : NavigationData {
    UIButtonNoAds() : NavigationData{RemoveAllAds, !FarEnoughFor(RemoveAllAds)} {}
};
struct UIButtonBlackFriday : NavigationData {
    UIButtonBlackFriday() : NavigationData{SmallBlackFriday} {}
};
// Held back until the small Black Friday package is bought.
struct UIButtonThanksGivingBundle : NavigationData {
    UIButtonThanksGivingBundle()
        : NavigationData{ThanksGiving, !Saved().Packages[SmallBlackFriday].BuySuccess} {}
};
// The face of Halloween, for as long as it lasts.
struct UIButtonCharacterPack : NavigationData {
    UIButtonCharacterPack()
        : NavigationData{StaffOffer{SpecialStaff::Pumpling, IdOf(PurchaseProductKey::Character_pack)},
                         !DataManager::Save->RemoteConfig.CheckEnableEvent(EventType::Halloween) ||
                             !Tutorials::S().IsComplete(Lesson::Events)} {}
};
// The piggy bank of the world that the player is in.
struct UIButtonPiggyBank : NavigationData {
    // Below half the bank waits; at exactly 0.5 it takes its turn.
    explicit UIButtonPiggyBank(PackageType pot = Package::PotHere())
        : NavigationData{pot, PackageOffer::Of(pot).Full < 0.5f} {}
};
struct UIButtonPiggyBankNormal : UIButtonPiggyBank {
    UIButtonPiggyBankNormal() : UIButtonPiggyBank(PiggyBank) {}
};
}  // namespace

std::vector<OnOffer> UIButtonPackage::Now() {
    // The order here is the order of the turns, and the first offer that remains is the one
    // OpenFirst() shows.
    std::vector<NavigationData> all;
    if (UniverseSlot::IsAway())
        all = {UIButtonPiggyBank()};
    else
        all = {{PackageOffer::OfStart()}, UIButtonX2(),
               UIButtonNoAds(),           {Lotto},
               UIButtonBlackFriday(),     UIButtonThanksGivingBundle(),
               UIButtonCharacterPack(),   UIButtonPiggyBankNormal()};
    std::vector<OnOffer> now;
    // Waits is tested first, so the full offer is built only for candidates that wait for nothing.
    // Stands() then drops what is sold, has ended or is switched off.
    for (const auto& [offer, waits] : all)
        if (!waits && PackageOffer::Of(offer).Stands()) now.push_back(offer);
    return now;
}

bool UIButtonPackage::IsNew(const OnOffer& offer) {
    // Boxes and staff offers are never new, as the shop is asked for a mark by PackageType only.
    const auto* package = std::get_if<PackageType>(&offer);
    return package && Saved().NotiOf(*package);
}

// The offer whose turn it is; the button only asks while there is one.
OnOffer UIButtonPackage::Next() {
    const std::vector<OnOffer> now = Now();
    // The turn comes from the clock, not from a counter. With 5 seconds for each offer, second 23
    // is turn 4, and with three offers that is index 1.
    const auto turn = static_cast<size_t>(Time::Real() / DataManager::Live->GameConfig.TimeScrollIcon);
    // The remainder keeps the index valid when the list shrinks. Daily stands in for an empty
    // list, which would otherwise mean a division by zero.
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
                .News = [] { return std::ranges::any_of(Now(), &IsNew); },
                .NewsAt = {EventID::StartGameSuccess, EventID::PurchaseRewardSuccess, EventID::NextDay},
                .Calls = [this] { return full; },
                .Sells = [](PackageType type) { return std::ranges::count(Now(), OnOffer(type)) > 0; },
                .Open =
                    [this] {
                        // Opens what Look() last put on the button, not what Next() would say now,
                        // so a click at the change of turns still gets the offer that was visible.
                        MainGameScene::S()->Show<UIPackageItem>({shown, true});
                    }}) {}

void UIButtonPackage::OnCreate() {
    UIButton::OnCreate();
    Tutorials::S().RegisterComplete(Lesson::StarterPack, {this, &UIButtonPackage::OpenFirst});
}

// A new button is explained by opening its offer once.
void UIButtonPackage::OpenFirst() {
    // The list is read inside the callback, as it may have changed by the time that runs. If it is
    // empty by then, nothing opens.
    MainGameScene::S()->WhenClear(Callback<>(this, [] {
        const std::vector<OnOffer> now = Now();
        if (!now.empty()) MainGameScene::S()->Show<UIPackageItem>({now.front(), true});
    }));
}

void UIButtonPackage::Look() {
    UIButton::Look();
    shown = Next();
    const RewardIcon icon = IconOf(shown);
    SetIcon(icon.Atlas, icon.Name);
    const PackageOffer offer = PackageOffer::Of(shown);
    // Offers that are no piggy bank have Full = 1 as well, so the button may call for attention
    // only when the offer is the bank of this world.
    const bool pot = shown == OnOffer(Package::PotHere());
    full = pot && offer.Full >= 1;
    // An end goes before everything else: the label counts down to it. Without one a piggy bank
    // shows its contents, and other offers leave the label empty.
    SetLabel(offer.End.Set() ? MathExtension::ShowLess(offer.End - DateTimeStatic::UtcNow())
             : pot           ? offer.Savings()
                             : "");
}

void UIButtonPackage::FlyThere(const OnOffer& offer) {
    const auto* package = std::get_if<PackageType>(&offer);
    const auto* main = UIMainGame::S();
    const Object* place = package && main ? main->GetPosIconPackage(*package) : nullptr;
    // SetShowFirst() stands last, so it is reached only with a package and a visible place to fly
    // to. The tests before it also guard the two pointers.
    if (!place || !place->ActiveInScene() || !Saved().Packages[*package].SetShowFirst()) return;
    Saved().Save();
    const RewardIcon icon = IconOf(offer);
    UIMainGame::ShowTrainIconFx(icon.Atlas + "/" + icon.Name, *place);
}

UIButtonOffer::UIButtonOffer()
    : UIButton({.Icon = "📦",
                .Side = HudSide::Right,
                .Rank = 4,
                .Paint = Theme::Pink,
                .Modes = {GameMode::Universe, GameMode::UniverseSpecial},
                .Lesson = Slot().Lessons.Offer,
                .Condition =
                    [] {
                        const OfferType* box = BoxHere();
                        return box && PackageOffer::Of(*box).Stands();
                    },
                .Left = [] { return Slot().Event.CurrentEventRemainingTime(); },
                .Looks = {evtBuyOfferSuccess},
                .Open =
                    [] {
                        // Looks the box up again at the click, as the theme may have none by then.
                        if (const OfferType* box = BoxHere()) MainGameScene::S()->Show<UIPackageItem>({*box});
                    }}) {}

namespace {
// The player has just got something, and looks at it.
bool RewardComes(const MainGameScene& scene) {
    return scene.IsShow<UIChest>() || scene.IsShow<UILootOpen>() || scene.IsShow<UILoot>() ||
           std::ranges::count(scene.Host().Children(), "won", &::Object::Name) > 0;
}
// `type` is taken by value because the routine goes on after its caller has returned. The scene is
// a reference, which holds as the routine is started for that very scene.
Routine OfferOnceItLands(MainGameScene& scene, PackageType type) {
    // Waits for both: no reward on the screen and no tutorial running.
    co_await Until{[&scene] { return !RewardComes(scene) && Tutorials::S().Current() == 0; }};
    scene.WhenClear({&scene, [&scene, type] { scene.Show<UIPackageItem>({type}); }});
}
// Shows an offer, but never over what was just paid for a break or an ad.
void ShowOffer(MainGameScene& scene, PackageType type) {
    if (RewardComes(scene))
        Routines::StartFor(&scene, OfferOnceItLands(scene, type));
    else
        scene.Show<UIPackageItem>({type});
}
}  // namespace

// Whoever comes back sees one offer at most: that of the day goes before this one.
bool ShowPackageAfterAd() {
    // IsShowPackage is cleared by CheckPackage(), so while it is set and ShowOffer is not, the
    // offer of the day is still to come.
    const bool another = GameManager::S()->IsShowPackage && !Saved().ShowOffer;
    // Now() also applies the progress rule. In another world it holds only the piggy bank, so the
    // answer there is false.
    if (another || std::ranges::count(UIButtonPackage::Now(), OnOffer(RemoveAllAds)) == 0) return false;
    ShowOffer(*MainGameScene::S(), RemoveAllAds);
    return true;
}

void OfferOnTheWay::OnCreate() {
    evtUpgradeMachine.AddListener({this, &OfferOnTheWay::OnUpgrade});
    evtOpenDish.AddListener({this, &OfferOnTheWay::OnOpen});
}

void OfferOnTheWay::OnUpgrade(const MachineData&) {
    const auto [place, level] = DataManager::Live->GameConfig.X2ProfitConditionShow;
    const MapSave& map = DataManager::Save->Map;
    // The level has to match exactly, so only the upgrade that reaches it counts, not later ones.
    // std::exchange stands last: profitShown is set only once all other conditions hold.
    if (map.Zone != 0 || map.Level != 3 || Saved().CountAllProfit > 0 ||
        DataManager::Save->Machine->LevelOf(place) != level || std::exchange(profitShown, true))
        return;
    MainGameScene::S()->WhenClear({this, [] { MainGameScene::S()->Show<UIX2Profit>(); }});
}

void OfferOnTheWay::OnOpen(int) {
    const auto [place, level] = DataManager::Live->GameConfig.NoAdsConditionShow;
    const MapSave& map = DataManager::Save->Map;
    if (DataManager::Save->Mode != GameMode::Normal || map.Zone != 0 || map.Level != 3 ||
        Saved().OpenNoAdsWhenUnlock || !Saved().CanBuy(RemoveAllAds) ||
        DataManager::Save->Machine->CountOpen() < 2 || DataManager::Save->Machine->LevelOf(place) != level)
        return;
    // Saved before the routine starts, so the offer counts as made even if the game is closed
    // during the wait.
    Saved().OpenNoAdsWhenUnlock = true;
    Saved().Save();
    Routines::StartFor(this, OfferNoAds(), Segment::Real);
}

// Waits until the new station has had its confetti.
Routine OfferOnTheWay::OfferNoAds() {
    co_yield Seconds(3);
    MainGameScene::S()->WhenClear({this, [] { MainGameScene::S()->Show<UIRemoveAllAdsPackage>(); }});
}

void CheckPackage(MainGameScene& scene) {
    // The exchange comes first and clears the flag on every call, also when one of the other
    // conditions then ends it.
    if (!std::exchange(GameManager::S()->IsShowPackage, false) || Saved().ShowOffer ||
        DataManager::Save->Mode != GameMode::Normal)
        return;
    // The offer counts as shown from here on, even if the chosen one turns out not to stand.
    Saved().ShowOffer = true;
    Saved().Save();
    // The starter pack or the daily package is the default, and Black Friday replaces either. Only
    // Daily gives way to double profit: a player in the fifth restaurant who never bought it gets
    // X2Profit, while one with a starter pack still gets that.
    PackageType type = PackageOffer::OfStart();
    if (PackageOffer::Of(SmallBlackFriday).Stands()) type = SmallBlackFriday;
    if (!PackageOffer::Of(type).Stands()) return;
    if (type == Daily && Saved().CountAllProfit == 0 && FarEnoughFor(X2Profit) &&
        PackageOffer::Of(X2Profit).Stands())
        type = X2Profit;
    ShowOffer(scene, type);
}
