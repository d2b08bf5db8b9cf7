#pragma once
// What the player can be given. Tables, records, shop and server all speak of rewards in this form; granting
// and showing them is the business of others. As text: "Currency;Diamond;50", "Key;Golden;1", "Special;5;2".
#include <concepts>
#include <string>
#include <variant>
#include <vector>

#include "core/enums.h"
#include "core/fields.h"

struct CurrencyData {
    CurrencyType Type = CurrencyType::Coin;
    double Value = 0;
};
struct ChestData {
    ChestType Type = ChestType::Wooden;
    double Value = 0;
};
struct KeyData {
    KeyType Type = KeyType::Silver;
    double Value = 0;
};
// Essence of a flavour, for the merge board.
struct PotionData {
    DishCreativeType Type = DishCreativeType::Bitter;
    double Value = 0;
};
// Cards of one thing, or, with Id -1, of any thing of that rarity, which is drawn when the cards are granted.
template <LootType>
struct CardData {
    int Id = 0;
    double Value = 0;
    ::Rarity Rarity = ::Rarity::Common;
};
using SpecialRwData = CardData<LootType::Special>;
using EquipmentData = CardData<LootType::Equipment>;
using DishCrData = CardData<LootType::Dish>;

MEMBERS(CurrencyData, Type, Value)
MEMBERS(ChestData, Type, Value)
MEMBERS(KeyData, Type, Value)
MEMBERS(PotionData, Type, Value)
MEMBERS(SpecialRwData, Id, Value, Rarity)
MEMBERS(EquipmentData, Id, Value, Rarity)
MEMBERS(DishCrData, Id, Value, Rarity)

// The order is that of LootType.
using AnyLootData =
    std::variant<SpecialRwData, EquipmentData, ChestData, KeyData, CurrencyData, DishCrData, PotionData>;
template <class T>
concept ILootData = std::convertible_to<T, AnyLootData>;

struct LootData {
    LootType Type = LootType::Special;  // the kind of Data
    AnyLootData Data;

    LootData() = default;
    template <ILootData T>
    LootData(T data) : Data(std::move(data)) {
        Type = static_cast<LootType>(Data.index());
    }
    // Throws std::invalid_argument for a text that is no reward.
    explicit LootData(std::string_view text, UnknownNames names = UnknownNames::CountAsZero);

    std::string Text() const;
    // Null when the reward is of another kind.
    template <ILootData T>
    T* As() {
        return std::get_if<T>(&Data);
    }
    template <ILootData T>
    const T* As() const {
        return std::get_if<T>(&Data);
    }
    double GetValue() const;
    // Both are of one thing, whatever the amounts.
    bool Same(const LootData& other) const;
    void Add(const LootData& other);
    void Multiple(int factor);
};
MEMBERS(LootData, Type, Data)

namespace Utils {
// Rewards of the same thing added up, in the order in which each first comes.
std::vector<LootData> Merge(const std::vector<LootData>& rewards);
std::vector<LootData> Multiple(std::vector<LootData> rewards, int factor);
// The order of display, as indices: special staff and equipment from the rarest down, keys from the best
// down, currencies, then all others.
std::vector<size_t> SortRarityLootDatas(const std::vector<LootData>& rewards);
}  // namespace Utils
