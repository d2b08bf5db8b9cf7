#include "features/shop/boosts/boosts.h"

#include <cmath>

#include "app/blocks/burst.h"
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
#include "save/currency_utils.h"
#include "save/datasave_manager.h"
#include "save/shop_save.h"
#include "save/user_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
using enum BoostGood;

// Its row in the boost table, and the token that pays for it.
struct Line {
    int Row;
    CurrencyType Token;
};
Line LineOf(BoostGood good) {
    switch (good) {
        case BoosterX2:
            return {1, CurrencyType::BoosterX2};
        case BoosterX5:
            return {2, CurrencyType::BoosterX5};
        case JackPot:
            return {-1, CurrencyType::JackPot};
        default:
            return {0, CurrencyType::Coin};
    }
}
bool Lasts(BoostGood good) {
    return good == BoosterX2 || good == BoosterX5;
}
const BoostEntity& RowOf(BoostGood good) {
    return DataManager::Base->Boost.List[static_cast<size_t>(LineOf(good).Row)];
}
BoostSave& Running(BoostGood good) {
    return DataManager::Save->Shop.Boosts[LineOf(good).Row];
}

double CoinsOf(BoostGood good) {
    const GameConfig& config = DataManager::Live->GameConfig;
    const double income = Registry::Machines.AllCurrency();
    if (good == Coins) return config.BaseBoostCurcency + income * RowOf(Coins).Value;
    const LevelEntity& level = DataManager::Base->ZoneB.Level();
    return level.BaseOffline + income * level.IncreOffline * std::floor(config.SumTimeOfflineRw);
}
}  // namespace

void UIBoostItem::OnCreate() {
    RegisterListener<EventID::ChangeStat>({this, &UIBoostItem::OnChangeStat});
}

// Coins are worth what the restaurant earns now.
void UIBoostItem::OnChangeStat(Stat stat) {
    if (stat == Stat::FoodProfit && Host().ActiveInScene()) Set(offer);
}

void UIBoostItem::Set(const BoostOffer& newOffer) {
    offer = newOffer;
    const BoostGood good = offer.Good;
    const std::string name(EnumName(good));
    const CurrencyType token = LineOf(good).Token;
    imgIcon->Set("Currency", good == Coins ? Utils::GetCurrency(token) : name);
    txtTitle->SetTerm(good == Coins ? "Desc_GiftInformation/Currency_Coin" : "Desc_Operation/" + name);
    coins = Lasts(good) ? 0 : CoinsOf(good);
    txtDesc->Set(Lasts(good) ? MathExtension::ShowTime(TimeSpan::FromSeconds(RowOf(good).Time))
                             : "+" + MathExtension::Show(coins));
    const bool runs = Lasts(good) && Running(good).TimeBoost() > TimeSpan{};
    txtDesc->SetActive(!runs);
    txtTimeBoost->SetActive(runs);
    if (runs) txtTimeBoost->Run(Running(good).LastTime, Callback<>(this, [this] { Set(offer); }));

    const bool pays = good != Coins && DataManager::Save->User.Currency[token] >= 1;
    const double diamonds =
        good == JackPot ? DataManager::Live->GameConfig.DiamondJackPot : RowOf(good).Price;
    Deal deal{.Price = pays ? CurrencyData{token, 1} : CurrencyData{CurrencyType::Diamond, diamonds},
              .Location = "OperationHat",
              .LocationId = name};
    if (offer.InShop && !pays) {
        deal.Location = "Boost";
        deal.LocationId = std::to_string(LineOf(good).Row);
    }
    if (!Lasts(good)) deal.Rewards = {CurrencyData{Utils::SetCurrency(), coins}};
    btnBuy->SetLabel(Words::Term(pays ? "Use" : "Buy"));
    btnBuy->Sell(deal, {this, &UIBoostItem::Bought}, [this] { Buy(); });
}

CurrencyData UIBoostItem::PileOfCoins() {
    return {Utils::SetCurrency(), CoinsOf(Coins)};
}

void UIBoostItem::Buy() {
    if (!Lasts(offer.Good)) return;
    Running(offer.Good).Buy(RowOf(offer.Good).Time);
    DataManager::Save->Shop.Save();
}

void UIBoostItem::Bought() {
    AudioManager::Play("Expense_Coin");
    Burst(imgIcon->Host());
    if (Lasts(offer.Good))
        evtBuyBoost.Raise(offer.Good);
    else
        MainGameScene::S()->Fix->Fly({Utils::SetCurrency(), coins}, {.Start = &imgIcon->Host()});
    Set(offer);
}

void UIBoostItem::OnClick() {
    MainGameScene::S()->Show<UIGiftInfomation>({CurrencyData{LineOf(offer.Good).Token, 1}});
}

void OfferBoosts() {
    UIMainGame::Offer<UIButtonHat, UINotiOperation>("btnHat");
    MainGameScene::Offer<UIOperation, UINotificationBoost, UITotalBoostProfit, UIRewardsBooster>();
    MainGameScene::OfferStart(MainGameScene::Start::Booster, &UIRewardsBooster::CheckRewardsBooster);
}
