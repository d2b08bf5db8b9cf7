/*
 * Reads rewards from texts of three fields, writes them back, and combines and orders lists of
 * them. The first field names the kind, whose number picks the alternative of Data; from then on
 * std::visit leads to the right entry type. Merge builds on Same and Add, which decide what counts
 * as one reward and sum it up.
 */
#include "core/rewards.h"

#include <algorithm>
#include <charconv>
#include <limits>
#include <numeric>
#include <stdexcept>
#include <tuple>

namespace {
// Entries with an Id are told apart by Id or rarity, the others by their Type.
template <class T>
concept Card = requires(T entry) {
    entry.Id;
};

// The most that a text from outside may give at once. Each chest is opened by hand.
template <class T>
constexpr double Most = std::is_same_v<T, ChestData> ? 100
                        : Card<T>                    ? 10'000
                                                     : std::numeric_limits<double>::infinity();

template <class T>
T ReadEntry(const Fields& fields) {
    T entry;
    if constexpr (Card<T>) {
        // A whole number names one particular card. A rarity instead leaves the Id at -1, which
        // means that the card is still open.
        if (fields.IsInt(1))
            entry.Id = fields.Int(1);
        else
            entry.Id = -1, entry.Rarity = fields.Enum<::Rarity>(1);
    } else {
        entry.Type = fields.Enum<decltype(entry.Type)>(1);
    }
    entry.Value = fields.Number(2);
    // Both bounds are exclusive, so a strict text may give 99 chests but not 100. The negated form
    // also turns away NaN, and an infinite amount fails even where the limit is infinity.
    if (fields.Strict() && !(entry.Value > 0 && entry.Value < Most<T>))
        throw std::invalid_argument("nobody is given " + std::string(fields.Text(2)) + " of a thing");
    return entry;
}

template <size_t... Kinds>
AnyLootData ReadData(size_t kind, const Fields& fields, std::index_sequence<Kinds...>) {
    AnyLootData entry;
    // Tries the alternatives in turn and stops at the one whose index equals `kind`. LootType must
    // therefore number its kinds in the order of AnyLootData.
    bool known = ((kind == Kinds &&
                   (entry = ReadEntry<std::variant_alternative_t<Kinds, AnyLootData>>(fields), true)) ||
                  ...);
    if (!known) throw std::invalid_argument("no reward is of kind '" + std::string(fields.Text(0)) + "'");
    return entry;
}

std::string NumberText(double value) {
    char text[32];
    // Gives the shortest text that reads back as the same double, which fits in 32 characters.
    return {text, std::to_chars(text, text + sizeof(text), value).ptr};
}
}  // namespace

LootData::LootData(std::string_view text, UnknownNames names) {
    Fields fields(text, names);
    Type = fields.Enum<LootType>(0);
    Data = ReadData(static_cast<size_t>(Type), fields,
                    std::make_index_sequence<std::variant_size_v<AnyLootData>>());
}

// The reverse of the constructor: kind, then Id or rarity or type, then amount, parted by
// semicolons.
std::string LootData::Text() const {
    std::string of = std::visit(
        [](const auto& entry) {
            if constexpr (Card<decltype(entry)>)
                return entry.Id < 0 ? std::string(EnumName(entry.Rarity)) : std::to_string(entry.Id);
            else
                return std::string(EnumName(entry.Type));
        },
        Data);
    return std::string(EnumName(Type)) + ";" + of + ";" + NumberText(GetValue());
}

double LootData::GetValue() const {
    return std::visit([](const auto& entry) { return entry.Value; }, Data);
}

bool LootData::Same(const LootData& other) const {
    if (Data.index() != other.Data.index()) return false;
    return std::visit(
        [&](const auto& entry) {
            const auto& second = std::get<std::remove_cvref_t<decltype(entry)>>(other.Data);
            // Two cards with the same real Id are the same whatever their rarity. At -1 the rarity
            // decides, so two open cards of different rarity stay apart.
            if constexpr (Card<decltype(entry)>)
                return entry.Id == second.Id && (entry.Id != -1 || entry.Rarity == second.Rarity);
            else
                return entry.Type == second.Type;
        },
        Data);
}

void LootData::Add(const LootData& other) {
    // Takes over the amount without looking at the kind; Merge asks Same first.
    std::visit([&](auto& entry) { entry.Value += other.GetValue(); }, Data);
}

void LootData::Multiple(int factor) {
    std::visit([&](auto& entry) { entry.Value *= factor; }, Data);
}

std::vector<LootData> Utils::Merge(const std::vector<LootData>& rewards) {
    std::vector<LootData> merged;
    for (const LootData& reward : rewards) {
        // Sums land at the first appearance, so the order stays: 5 of one currency, 1 key and 3 of
        // that currency become 8 and 1.
        auto same = std::ranges::find_if(merged, [&](const LootData& known) { return known.Same(reward); });
        if (same == merged.end())
            merged.push_back(reward);
        else
            same->Add(reward);
    }
    return merged;
}

// Works on its own copy, so the caller's list keeps its amounts.
std::vector<LootData> Utils::Multiple(std::vector<LootData> rewards, int factor) {
    for (LootData& reward : rewards) reward.Multiple(factor);
    return rewards;
}

// Returns positions in `rewards`, not the rewards themselves.
std::vector<size_t> Utils::SortRarityLootDatas(const std::vector<LootData>& rewards) {
    auto rank = [&](size_t at) -> std::tuple<int, int, size_t> {
        const LootData& reward = rewards[at];
        // Ranks compare group first, then the negated rarity, which puts higher values in front.
        // The position comes last because the sort is not stable; with it, equals keep their
        // order.
        if (auto* card = reward.As<SpecialRwData>()) return {0, -static_cast<int>(card->Rarity), at};
        if (auto* card = reward.As<EquipmentData>()) return {1, -static_cast<int>(card->Rarity), at};
        if (auto* key = reward.As<KeyData>()) return {2, -static_cast<int>(key->Type), at};
        // Not negated, so currencies run upwards by the number of their type.
        if (auto* currency = reward.As<CurrencyData>()) return {3, static_cast<int>(currency->Type), at};
        return {4, 0, at};
    };
    std::vector<size_t> order(rewards.size());
    std::iota(order.begin(), order.end(), 0);
    std::ranges::sort(order, {}, rank);
    return order;
}
