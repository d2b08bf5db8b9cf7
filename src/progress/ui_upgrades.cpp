/*
 * Sells the map's upgrades from a list, for the map's currency, for diamonds or for an ad. Init
 * turns the unbought table entries into rows that hold an index into MapUpgrades; price, picture
 * and purchase are looked up by it. Payment by Deal and by ad both end in BuySuccess, which
 * records and applies the upgrade, feeds the piggy bank and starts Leave. Until Leave drops the
 * row, data still holds the bought upgrade, so IsBought is asked again in several places. Closing
 * the window can lead to an offer of the piggy bank.
 */
#include "progress/ui_upgrades.h"

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/shop.h"
#include "app/services/ads_manager.h"
#include "app/services/audio_manager.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "platform/drawing/particles.h"
#include "platform/random.h"
#include "platform/screen/terms.h"
#include "platform/world/tween.h"
#include "progress/paying.h"
#include "progress/renovation/ui_map.h"
#include "progress/task_guide.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/upgrade_manager.h"
#include "save/datasave_manager.h"
#include "save/deeds.h"
#include "save/events/remote_config_save.h"
#include "save/general_save.h"
#include "save/journeys/universe_slot.h"
#include "save/map_save.h"
#include "save/purse/currency_utils.h"
#include "save/purse/deal.h"
#include "save/purse/user_save.h"
#include "save/shop/package.h"
#include "save/shop/shop_save.h"
#include "save/upgrades_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
const std::vector<UpgradeEntity>& MapUpgrades() {
    return DataManager::Base->ZoneB.Level().Upgrade;
}
// The saved list may be shorter than the table; an index past its end counts as not bought.
bool IsBought(int upgrade) {
    const auto& bought = DataManager::Save->Upgrade->Bought;
    return static_cast<size_t>(upgrade) < bought.size() && bought[static_cast<size_t>(upgrade)];
}
// Staff and guests of some worlds have names of their own.
std::string KeyOf(const UpgradeEntity& entity) {
    if (entity.Type == UpgradeType::AllProfit) return "AllProfit";
    if (entity.Type != UpgradeType::Human || !UniverseSlot::IsAway()) return entity.Key;
    const std::string named = entity.Key + "_" + std::string(EnumName(UniverseSlot::Played().Theme()));
    // Uses the world's own name if a description exists for it, and otherwise the common key, so a
    // world need not name everybody.
    return Terms::Has("Desc_Upgrade/" + named) ? named : entity.Key;
}
}  // namespace

// --- A row.

void UIUpgradeItem::Set(const UpgradeData& row) {
    // Sets the index that the price below is looked up by, so it has to come first.
    Describe(row);
    type = Utils::SetCurrency();
    price = MapUpgrades()[static_cast<size_t>(upgrade)].Price;
    btnAd->SetActive(false);
    SetState(CellState::Normal);
    SetPrice();
}

void UIUpgradeItem::Describe(const UpgradeData& row) {
    upgrade = row.Upgrade;
    const UpgradeEntity& entity = MapUpgrades()[static_cast<size_t>(upgrade)];
    saves = entity.Type == UpgradeType::CookingTime;
    // Takes what follows the first hyphen: "Open-Grill" gives "Grill". Without a hyphen, find
    // returns npos, adding 1 wraps to 0, and the whole key is kept.
    std::string key = KeyOf(entity), about = key.substr(key.find('-') + 1);
    imgIcon->Set("Upgrade", entity.Type == UpgradeType::Open ? key : about);
    txtTitle->SetTerm("Upgrade/" + key + "-" + std::to_string(row.Title));
    // The number in a Recruit text is one higher than the table's value: 1 is told as 2.
    txtDesc->Set(Terms::Translate("Desc_Upgrade/" + key,
                                  {entity.Value + (entity.Type == UpgradeType::Recruit ? 1 : 0)}));
}

void UIUpgradeItem::DrawOver(Painter& painter) {
    Cell::DrawOver(painter);
    if (saves) painter.Glyph("⏱️", CanvasPlace(imgIcon->Host()) - CanvasPlace(Host()) + Vec2{38, 34}, 48);
}

void UIUpgradeItem::SetGem(const UpgradeData& row, double diamonds) {
    Describe(row);
    type = CurrencyType::Diamond;
    price = diamonds;
    // The ad replaces the diamond price just for upgrades that are cheap against the income: with
    // an income of 100 and a rate of 5, those below 500. The other conditions are the remote test
    // group, the player's reward setting and an ad that is ready.
    bool ad = DataManager::Save->RemoteConfig.EventTier3() == "b" && DataManager::Save->General.Reward &&
              AdsManager::S().IsRewardedAdReady() &&
              MapUpgrades()[static_cast<size_t>(upgrade)].Price <
                  Registry::Machines.AllCurrency() * DataManager::Live->GameConfig.RateUpgradesWithAd;
    btnBuy->SetActive(!ad);
    btnAd->SetActive(ad);
    SetPrice();
}

void UIUpgradeItem::SetPrice() {
    btnBuy->SetPrice("Currency", Utils::GetCurrency(type), MathExtension::Show(price));
    // Grey comes first, so a price out of reach is grey in either currency. The button can still
    // be tapped; Buy then tells what is lacking.
    btnBuy->SetPaint(Paying::Has(type) < price       ? Theme::Grey
                     : type == CurrencyType::Diamond ? Theme::Plum
                                                     : Theme::Green);
}

void UIUpgradeItem::Buy() {
    auto* list = Above<UIUpgrades>();
    // Ignores a tap right after a purchase, when another upgrade may have moved under the finger,
    // and a row that is bought but has not left yet.
    if (list->Latest.Just() || IsBought(upgrade)) return;
    // The row shows another upgrade as soon as this one is bought.
    Deal deal{.Price = CurrencyData{type, price},
              .Location = "GemUpgrades",
              .LocationId = Paying::LocationId("Upgrade", upgrade)};
    if (!deal.Close([list, bought = upgrade] { list->BuySuccess(bought); })) Toast(deal.Lacks());
}

void UIUpgradeItem::UpgradeWithAd() {
    auto* list = Above<UIUpgrades>();
    // The index is copied now, since the row may show another upgrade by the time the ad ends.
    AdsManager::S().ShowRewardedAd({list, [list, wanted = upgrade] { list->BuySuccess(wanted); }},
                                   "R_UpgradePopupWatchAd");
}

// The lesson gives what its first upgrade costs.
void UIUpgradeItem::ShowHand() {
    // Adds the full price, not the difference, so the balance suffices even from 0.
    if (Paying::Has(type) < price)
        DataManager::Save->User.AddCurrency(type, price, "Tutorial",
                                            Paying::LocationId("GemUpgrades", upgrade));
    Tutorials::S().UI().ShowHand({.Parent = &btnBuy->Host(), .Offset = {50, 0}, .Lift = {&Host()}});
}

// --- The list.

void UIUpgrades::Init() {
    const auto& upgrades = MapUpgrades();
    for (size_t i = 0; i < upgrades.size(); i++) {
        if (IsBought(static_cast<int>(i))) continue;
        const auto* titles = DataManager::Base->TitleUpgrade.Dictionary.Find(upgrades[i].Key);
        // The title is drawn once here and kept in the row, so refilling the list does not change
        // it. Keys without an entry use title 0.
        data.push_back({static_cast<int>(i), titles ? Random::IntBelow(0, titles->Max) : 0});
    }
    LookAgain({EventID::ChangeCurrency}, {this, &UIUpgrades::OnChangeCurrency});
}

void UIUpgrades::Show() {
    // Takes back the least height that Leave may have set, so the list can fit its rows again.
    listUpgrades->Least = 0;
    DropBought();
    UIView::Show();
    PostEvent<EventID::HideLeanUI>();
    listUpgrades->SetOffset(0);
    if (!data.empty()) Tutorials::S().Check(Lesson::BuyUpgrade, 2, {this, &UIUpgrades::Teach});
}

void UIUpgrades::DropBought() {
    // Removes rows alone; the indices they hold point into the map's table and stay valid.
    std::erase_if(data, [](const UpgradeData& row) { return IsBought(row.Upgrade); });
}

void UIUpgrades::Fill() {
    piggy->SetActive(Tutorials::S().IsComplete(Lesson::Shop));
    piggy->Look();
    listUpgrades->Set(data);
    txtNone->SetActive(data.empty());
    // An empty list has two meanings: all is done, or stations must be raised first. The text and
    // the button below follow this.
    const bool complete = Registry::Machines.CheckAllLevelMax();
    txtNone->SetTerm(complete ? "All upgrades are bought" : "Upgrade all stations to level max");
    RaiseStationButton->SetActive(data.empty() && !complete);
    UpdateGem();
    OpenMapButton->SetActive(DataManager::Save->Mode == GameMode::Normal);
}

// Only later maps sell upgrades for diamonds.
void UIUpgradeGem::Show(const UpgradeData& next) {
    const GameConfig& config = DataManager::Live->GameConfig;
    const MapSave& map = DataManager::Save->Map;
    // Pairs compare the zone first, then the level: with a condition of 2 and 3, zone 2 level 2 is
    // early, while zone 3 level 1 is not.
    bool early = std::pair(map.Zone, map.Level) <
                 std::pair(config.ConditionBuyGemUpgrade.x, config.ConditionBuyGemUpgrade.y);
    double coins = MapUpgrades()[static_cast<size_t>(next.Upgrade)].Price;
    // Prices the upgrade by the income it stands for: 6000 coins at an income of 100 and a rate of
    // 25 make 2.4 diamonds. With no income the division gives infinity, which fails the upper
    // limit below.
    double diamonds = coins / (Registry::Machines.AllCurrency() * config.RateBuyGemUpgrade);
    // Offered just while the player cannot pay the normal price. The limits are checked on the
    // unrounded value.
    bool offered = !early && Paying::Has(Utils::SetCurrency()) < coins &&
                   diamonds >= config.LimitBuyGemUpgrade.x && diamonds <= config.LimitBuyGemUpgrade.y;
    // The row is changed in place: a finger may lie on it while coins come in.
    if (offered) {
        // Rounded up to whole diamonds, so 2.4 costs 3.
        SetGem(next, std::ceil(diamonds));
        SetState(CellState::Special);
    }
    SetActive(offered);
}

void UIUpgrades::UpdateGem() {
    // A row just bought stays in data until Leave drops it, so the first row that is still for
    // sale is searched for.
    auto next = std::ranges::find_if(data, [](const UpgradeData& row) { return !IsBought(row.Upgrade); });
    next == data.end() ? itemGem->SetActive(false) : itemGem->Show(*next);
}

void UIUpgrades::OnChangeCurrency() {
    // Prices are repainted in the existing cells rather than refilling the list, which runs on
    // each change of balance.
    for (Panel* cell : listUpgrades->Cells()) static_cast<UIUpgradeItem*>(cell)->SetPrice();
    UpdateGem();
}

bool UIUpgrades::BuySuccess(int upgrade) {
    auto& records = *DataManager::Save;
    // The same upgrade may be asked for twice, such as by an ad that ends after it was bought; the
    // second call changes nothing.
    if (IsBought(upgrade)) return false;
    Store::Batch all;  // the upgrade, and what it puts into the piggy bank
    // Starts the short time in which Buy ignores taps.
    Latest.Now();
    AudioManager::Play("Upgrade_B");
    records.Upgrade->Buy(upgrade);
    records.Upgrade->Save();
    UpgradeManager::S()->Upgrade(upgrade, false);
    const UpgradeEntity& entity = MapUpgrades()[static_cast<size_t>(upgrade)];
    piggy->Put(entity.Piggy);
    records.Happened(Deed::BuyUpgrade);
    // The diamond row moves on to the next upgrade at once, while the list waits for Leave.
    UpdateGem();
    Routines::StartFor(this, Leave(upgrade), Segment::Real);
    Tutorials::S().Next(Lesson::BuyUpgrade, {2});
    evtUpgradeItemSuccess.Raise();
    return true;
}

void UIUpgrades::RaiseStation() {
    Hide();
    // Follows Hide, so the player sees the station and not this window.
    TaskGuide::LeadToUnfinished();
}

void UIUpgrades::OpenMap() {
    MainGameScene::S()->Show<UIMap>();
}

// The row says that it is done before it makes room; the window and all others stay where they are.
Routine UIUpgrades::Leave(int upgrade) {
    for (Panel* cell : listUpgrades->Cells())
        if (auto* item = static_cast<UIUpgradeItem*>(cell); item->Sells(upgrade)) {
            item->SetState(CellState::Done);
            ::Object* sparkles = ::Object::New("sparkles", &item->Host());
            ParticleRule rule = ParticleRule::Sparkles();
            rule.Area = item->Host().Size;
            rule.RealTime = true;
            sparkles->Add<Particles>(rule);
            // The sparkles fade in real time like the particles themselves, and the object
            // destroys itself at the end.
            Tweens::Fade(sparkles, 0, 0.6f).RealTime().OnComplete({sparkles, &::Object::Destroy});
        }
    // Keeps the finished row in view for a moment; its data is dropped after this wait.
    co_yield Seconds(0.35);
    // Holds the list at its present height before a row goes, so the window does not shrink. Show
    // sets it back to 0.
    listUpgrades->Least = listUpgrades->Host().Size.y;
    DropBought();
    Fill();
}

void UIUpgrades::OnHide() {
    evtCloseUpgrades.Raise();
    // A lesson that waits for the same moment comes first.
    MainGameScene::S()->WhenClear(Callback<>(this, [this] {
        MainGameScene::S()->WhenClear({this, &UIUpgrades::OfferPiggyBank});
    }));
}

// Offers the piggy bank once a day, as soon as it can be broken.
void UIUpgrades::OfferPiggyBank() {
    ShopSave& shop = DataManager::Save->Shop;
    // The bank must be at least half full, no lesson may be running, and the player must be in the
    // home world. If a condition fails, the flag is left alone and the next closing tries again.
    if (UniverseSlot::IsAway() || shop.ShowPiggyBank || Package::FullnessOf(CurrencyType::Piggy) < 0.5f ||
        Tutorials::S().Current() != 0 || !Tutorials::S().IsComplete(Lesson::StarterPack))
        return;
    // Set before the window opens, so closing the upgrades again does not repeat the offer.
    shop.SetShowPiggyBank(true);
    MainGameScene::S()->Show<UIPackageItem>({PackageType::PiggyBank});
}

void UIUpgrades::Teach() {
    // The list may have no first cell, in which case no hand is shown.
    if (auto* first = static_cast<UIUpgradeItem*>(listUpgrades->CellAt(0))) first->ShowHand();
}
