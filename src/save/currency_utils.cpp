/*
 * Tells which currency and which currency name belong to the mode being played, and rewrites
 * rewards so that they fit it. Nothing is cached: each answer is read from the records behind
 * DataManager::Save, so these must exist before the first call. The conversions look inside a
 * LootData and leave a reward of another kind as it is.
 */
#include "save/currency_utils.h"

#include <cmath>

#include "core/constant.h"
#include "save/datasave_manager.h"
#include "tables/database_manager.h"

GameMode Utils::GetGameMode() {
    const DatasaveManager& records = *DataManager::Save;
    // On the merge board Mode is MiniGame, which has no currency of its own here, so the mode from
    // which the player entered it counts.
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
    // Halloween has no currency name of its own; it shares that of Magic.
    return std::string(EnumName(universe == Universe::Halloween ? Universe::Magic : universe));
}

namespace {
std::string NameOf(CurrencyType type, Universe universe, Universe normal, Universe special) {
    const RemoteConfigSave& remote = DataManager::Save->RemoteConfig;
    // The two points go first, because their names come from the remote configuration and not from
    // their own type.
    if (type == CurrencyType::Point) return std::string(EnumName(remote.Point()));
    if (type == CurrencyType::Point2) return std::string(EnumName(remote.PointSpecial()));
    if (!Constant::CurrencyCoin.Has(type)) return std::string(EnumName(type));
    GameMode mode = Utils::GetGameMode();
    // A universe that the caller names wins over the mode, so its currency can be named from the
    // normal restaurant too.
    if (universe != Universe::None) return Utils::GetUniverseCurrency(universe);
    if (mode == GameMode::Normal) return "Coin";
    return Utils::GetUniverseCurrency(mode == GameMode::Universe ? normal : special);
}
}  // namespace

std::string Utils::GetCurrency(CurrencyType type, Universe universe) {
    const RemoteConfigSave& remote = DataManager::Save->RemoteConfig;
    return NameOf(type, universe, remote.Universe(), remote.UniverseSpecial());
}
std::string Utils::GetOldCurrency(CurrencyType type, Universe universe) {
    const RemoteConfigSave& remote = DataManager::Save->RemoteConfig;
    return NameOf(type, universe, remote.OldUniverse, remote.OldUniverseSpecial);
}

CurrencyType Utils::GetPointType(Point point) {
    // Without the test for None, a point of None would pass for Point2 whenever PointSpecial() is
    // None as well.
    return point != Point::None && point == DataManager::Save->RemoteConfig.PointSpecial()
               ? CurrencyType::Point2
               : CurrencyType::Point;
}

LootData Utils::GetCoinToUniverse(const LootData& reward) {
    const auto* currency = reward.As<CurrencyData>();
    // Only the amount is carried over: 50 of whatever currency become 50 of the one that
    // SetCurrency returns.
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
    bool special = GetGameMode() != GameMode::Universe;
    // Works in both directions: in Universe mode TicketMachine_UniverseSpecial turns into
    // TicketMachine, and a type that already fits stays.
    for (auto [ofNormal, ofSpecial] : {std::pair{TicketMachine, TicketMachine_UniverseSpecial},
                                       std::pair{LeafClover, LeafClover_UniverseSpecial}})
        if (currency->Type == ofNormal || currency->Type == ofSpecial)
            currency->Type = special ? ofSpecial : ofNormal;
    return reward;
}

// The list is taken by value, so the caller's own rewards keep their types.
std::vector<LootData> Utils::ConvertListCurrencyUniverse(std::vector<LootData> rewards) {
    for (LootData& reward : rewards) ConvertCurrencyUniverse(reward);
    return rewards;
}

std::vector<LootData> Utils::Extract(const std::vector<LootData>& rewards) {
    std::vector<LootData> extracted;
    for (const LootData& reward : rewards) {
        const auto* equipment = reward.As<EquipmentData>();
        // An equipment with Id -1 is a promise of random cards of its rarity; everything else
        // passes through unchanged.
        if (!equipment || equipment->Id != -1) {
            extracted.push_back(reward);
            continue;
        }
        // Value is the number of draws: 3 gives up to three single cards, 0 gives none. A draw
        // that finds no card adds nothing.
        for (double drawn = 0; drawn < equipment->Value; drawn++)
            if (auto id = DataManager::Base->ZoneUniverse.LevelMode().GetRandom(equipment->Rarity))
                extracted.push_back(EquipmentData{*id, 1, equipment->Rarity});
    }
    return Merge(extracted);
}
