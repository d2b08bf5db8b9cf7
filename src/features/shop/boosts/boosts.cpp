/*
 * Fills and sells the boost items, and offers the boost windows to the game. Set() is the centre:
 * it works out the amount or duration, whether the boost is running and what it costs, then hands
 * the deal to the buy button. A purchase, an ended countdown or a change in food profit leads back
 * to Set(), so the item follows the current state.
 */
#include "features/shop/boosts/boosts.h"

#include <cmath>

#include "app/blocks/burst.h"
#include "app/hud/ui_fix_main.h"
#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/services/audio_manager.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "features/shop/boosts/ui_operation.h"
#include "features/shop/boosts/ui_rewards_booster.h"
#include "features/shop/boosts/ui_total_boost_profit.h"
#include "restaurant/floor/registries.h"
#include "save/datasave_manager.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "save/shop/shop_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
constexpr CurrencyType Coins = CurrencyType::Coin, JackPot = CurrencyType::JackPot;

// The same row number leads into this table and, in Running(), into the saved boosts.
const BoostEntity& RowOf(CurrencyType type) {
    return DataManager::Base->Boost.List[static_cast<size_t>(Utils::BoostRow(type))];
}
BoostSave& Running(CurrencyType type) {
    return DataManager::Save->Shop.Boosts[Utils::BoostRow(type)];
}

double CoinsOf(CurrencyType type) {
    const GameConfig& config = DataManager::Live->GameConfig;
    const double income = Registry::Machines.AllCurrency();
    if (type == Coins) return config.BaseBoostCurcency + income * RowOf(Coins).Value;
    const LevelEntity& level = DataManager::Base->ZoneB.Level();
    return level.BaseOffline + income * level.IncreOffline * std::floor(config.SumTimeOfflineRw);
}
}  // namespace

void UIBoostItem::OnCreate() {
    RegisterListener<EventID::ChangeStat>({this, &UIBoostItem::OnChangeStat});
}

// Coins are worth what the restaurant earns now.
void UIBoostItem::OnChangeStat(Stat stat) {
    if (stat == Stat::FoodProfit && Host().ActiveInScene()) Set(type);
}

void UIBoostItem::Set(const CurrencyType& newType) {
    type = newType;
    const std::string name(EnumName(type));
    const bool lasts = type != Coins && type != JackPot;
    imgIcon->Set("Currency", Utils::GetCurrency(type));
    txtTitle->SetTerm(type == Coins ? "Desc_GiftInformation/Currency_Coin" : "Desc_Operation/" + name);
    coins = lasts ? 0 : CoinsOf(type);
    // A Time of 600 is shown as 10M.
    txtDesc->Set(lasts ? Terms::Translate("{0}M", {RowOf(type).Time / 60})
                       : "+" + MathExtension::Show(coins));
    const bool runs = lasts && Running(type).TimeBoost() > TimeSpan{};
    txtDesc->SetActive(!runs);
    // The countdown gets an empty time when nothing runs. When a running boost ends, Set() brings
    // the description back.
    txtTimeBoost->Run(runs ? Running(type).LastTime : DateTime{}, Callback<>(this, [this] { Set(type); }));

    // An owned boost is used up before diamonds are asked for: the price becomes one of its own
    // kind and the button says "Use". Coins are left out, being the goods themselves.
    const bool pays = type != Coins && DataManager::Save->User.Currency[type] >= 1;
    const double diamonds =
        type == JackPot ? DataManager::Live->GameConfig.DiamondJackPot : RowOf(type).Price;
    Deal deal{.Price = pays ? CurrencyData{type, 1} : CurrencyData{CurrencyType::Diamond, diamonds},
              .Location = "OperationHat",
              .LocationId = name};
    if (!pays) Book(deal);
    btnBuy->SetLabel(pays ? Words::Term("Use") : Words{});
    if (lasts)
        return btnBuy->Sell(deal, {this, &UIBoostItem::BuySuccessBoost}, [type = type] {
            // The type is captured by value, so the boost that was sold is started even if the
            // item shows another by then.
            Running(type).Buy(RowOf(type).Time);
            DataManager::Save->Shop.Save();
        });
    // Unlike a lasting boost, coins are handed over as a reward of the deal.
    deal.Rewards = {CurrencyData{Utils::SetCurrency(), coins}};
    btnBuy->Sell(deal, {this, &UIBoostItem::BuySuccessJackPot});
}

void UIBoostItem::Book(Deal& deal) const {
    deal.Location = "Boost";
    deal.LocationId = std::to_string(Utils::BoostRow(type));
}

CurrencyData UIBoostItem::PileOfCoins() {
    return {Utils::SetCurrency(), CoinsOf(Coins)};
}

void UIBoostItem::BuySuccessBoost() {
    evtBuyBoost.Raise(type);
    ShowEffect();
}

void UIBoostItem::BuySuccessJackPot() {
    // Flies before ShowEffect(), whose Set() works out the amount anew.
    MainGameScene::S()->Fix->Fly({Utils::SetCurrency(), coins}, {.Start = &imgIcon->Host()});
    ShowEffect();
}

void UIBoostItem::ShowEffect() {
    AudioManager::Play("Expense_Coin");
    Burst(imgIcon->Host());
    Set(type);
}

void UIBoostItem::OnClick() {
    MainGameScene::S()->Show<UIGiftInfomation>({CurrencyData{type, 1}});
}

void OfferBoosts() {
    UIMainGame::Offer<UIButtonHat, UINotiOperation>("btnHat");
    MainGameScene::Offer<UIOperation, UINotificationBoost, UITotalBoostProfit, UIRewardsBooster>();
    MainGameScene::OfferStart(MainGameScene::Start::Booster, &UIRewardsBooster::CheckRewardsBooster);
}
