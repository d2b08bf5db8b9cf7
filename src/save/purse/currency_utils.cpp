/*
 * Turns coins, points, tickets and cards in general into those that fit the running mode and
 * events. Most of it asks GetGameMode anew on each call, so a name or a converted reward holds
 * only as long as the mode does. The conversions that take a reference change the reward in place
 * and return it for chaining, while Extract builds a new list and draws at random.
 */
#include "save/purse/currency_utils.h"

#include <cmath>

#include "core/constant.h"
#include "platform/resource_manager.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "tables/database_manager.h"
#include "tables/player_view.h"

GameMode Utils::GetGameMode() {
    const DatasaveManager& records = *DataManager::Save;
    return records.Mode == GameMode::MiniGame ? records.LastMode : records.Mode;
}

CurrencyType Utils::SetCurrency() {
    switch (GetGameMode()) {
        case GameMode::Universe:
            return CurrencyType::Universe;
        case GameMode::UniverseSpecial:
            return CurrencyType::UniverseSpecial;
        default:
            return CurrencyType::Coin;
    }
}

std::string Utils::GetUniverseCurrency(Universe universe) {
    // Halloween goes by the name of Magic, so the two share what is looked up by it.
    return std::string(EnumName(universe == Universe::Halloween ? Universe::Magic : universe));
}

namespace {
// The order of the tests matters. Points are named by their event and other currencies by
// themselves, whatever the universe. Among coins the type no longer counts: a given universe
// decides first, then the mode, where all but Normal and Universe take the special one.
std::string NameOf(CurrencyType type, Universe universe, Universe normal, Universe special) {
    const RemoteConfigSave& remote = DataManager::Save->RemoteConfig;
    if (type == CurrencyType::Point) return std::string(EnumName(remote.Point()));
    if (type == CurrencyType::Point2) return std::string(EnumName(remote.PointSpecial()));
    if (!Constant::CurrencyCoin.Has(type)) return std::string(EnumName(type));
    GameMode mode = Utils::GetGameMode();
    if (universe != Universe::None) return Utils::GetUniverseCurrency(universe);
    if (mode == GameMode::Normal) return "Coin";
    return Utils::GetUniverseCurrency(mode == GameMode::Universe ? normal : special);
}
}  // namespace

std::string Utils::GetCurrency(CurrencyType type, Universe universe) {
    return NameOf(type, universe, Player().Universe(GameModeUniverse::Event1).Universe,
                  Player().Universe(GameModeUniverse::Event2).Universe);
}
std::string Utils::GetOldCurrency(CurrencyType type, Universe universe) {
    const RemoteConfigSave& remote = DataManager::Save->RemoteConfig;
    // Only the two universes differ from GetCurrency; points take the same path in both.
    return NameOf(type, universe, remote.OldUniverse, remote.OldUniverseSpecial);
}

std::string Utils::OfMode(const std::string& name) {
    return GetGameMode() == GameMode::Normal ? name : name + "_" + GetCurrency(CurrencyType::Coin);
}

const Sprite* Utils::SkillIcon(int id) {
    std::string name = std::to_string(id);
    // Unlike OfMode, this adds the currency's name in Normal mode too.
    if (Constant::SkillUniverse.Has(id)) name += "_" + GetCurrency(CurrencyType::Coin);
    return ResourceManager::LoadSprite("SkillSpecial", name);
}

int Utils::BoostRow(CurrencyType token) {
    return token == CurrencyType::BoosterX2 ? 1 : token == CurrencyType::BoosterX5 ? 2 : 0;
}

CurrencyType Utils::GetPointType(Point point) {
    // None is ruled out first: it would otherwise match a special slot whose own point is None,
    // and become Point2.
    return point != Point::None && point == DataManager::Save->RemoteConfig.PointSpecial()
               ? CurrencyType::Point2
               : CurrencyType::Point;
}

LootData Utils::GetCoinToUniverse(const LootData& reward) {
    const auto* currency = reward.As<CurrencyData>();
    return currency ? CurrencyData{SetCurrency(), currency->Value} : reward;
}

LootData& Utils::ConvertCurrencyPoint(LootData& reward, Point point) {
    auto* currency = reward.As<CurrencyData>();
    if (currency && (currency->Type == CurrencyType::Point || currency->Type == CurrencyType::Point2))
        currency->Type = GetPointType(point);
    return reward;
}

LootData& Utils::ConvertCurrencyUniverse(LootData& reward) {
    using enum CurrencyType;
    auto* currency = reward.As<CurrencyData>();
    if (!currency) return reward;
    // Every mode but Universe takes the special kind, Normal included. In Universe mode a
    // TicketMachine_UniverseSpecial becomes a TicketMachine.
    bool special = GetGameMode() != GameMode::Universe;
    for (auto [ofNormal, ofSpecial] : {std::pair{TicketMachine, TicketMachine_UniverseSpecial},
                                       std::pair{LeafClover, LeafClover_UniverseSpecial}})
        if (currency->Type == ofNormal || currency->Type == ofSpecial)
            currency->Type = special ? ofSpecial : ofNormal;
    return reward;
}

std::vector<LootData> Utils::ConvertListCurrencyUniverse(std::vector<LootData> rewards) {
    for (LootData& reward : rewards) ConvertCurrencyUniverse(reward);
    return rewards;
}

namespace {
// A card for each of an entry that is named by its rarity only. False: it is another entry.
template <class Card, class Table>
bool Draw(const LootData& reward, const Table& from, std::vector<LootData>& drawn) {
    const auto* cards = reward.As<Card>();
    if (!cards || cards->Id != -1) return false;
    // A value of 3 makes three draws of one card each, which may have different ids. With a value
    // of 0 nothing is drawn, and the entry vanishes.
    for (double count = 0; count < cards->Value; count++) {
        auto id = from.GetRandom(cards->Rarity);
        // Another draw from the same table would fail as well, so the rest of the entry is given
        // up; cards drawn before stay.
        if (!id) {
            Log::Error("Nothing can be drawn for the reward " + reward.Text());
            break;
        }
        drawn.push_back(Card{*id, 1, cards->Rarity});
    }
    // True even if nothing was drawn, or Extract would keep the entry with its id of -1.
    return true;
}
}  // namespace

std::vector<LootData> Utils::Extract(const std::vector<LootData>& rewards) {
    const DatabaseManager& tables = *DataManager::Base;
    std::vector<LootData> extracted;
    for (const LootData& reward : rewards)
        if (!Draw<EquipmentData>(reward, tables.ZoneUniverse.LevelMode(), extracted) &&
            !Draw<SpecialRwData>(reward, tables.Special, extracted) &&
            !Draw<DishCrData>(reward, tables.Dish, extracted))
            extracted.push_back(reward);
    // Draws may hit the same card twice, hence the merge at the end. Another call draws other
    // cards, so whoever checks or shows the result has to keep this list and give the same one.
    return Merge(extracted);
}
