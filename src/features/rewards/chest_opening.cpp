/*
 * Fills chests with cards and works out the chances that such a chest offers. Draw takes one card
 * after another by weights, then replaces cards where the save's counters grant a sure one.
 * ChancesOf goes through the same steps as probabilities, without drawing. Both rest on WeightsOf,
 * NextCard and DecreaseRate, so a change to these moves the draw and the chances together.
 * OpenChest is the way in for a real opening: it asks the save, notes the deeds, gives out the
 * cards and saves the counters last.
 */
#include "features/rewards/chest_opening.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <numeric>

#include "core/math_extension.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "platform/random.h"
#include "save/datasave_manager.h"
#include "save/deeds.h"
#include "save/purse/granting.h"
#include "save/shop/chests_save.h"
#include "save/staff/collection_save.h"
#include "save/staff/special_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// The chances with which the next chest begins; they change with each card that is drawn.
ChestWeights WeightsOf(ChestType type) {
    const DatabaseManager& tables = *DataManager::Base;
    ChestsSave& chests = DataManager::Save->Chest;
    const ChestEntity& row = ChestOfMode(type);
    ChestWeights weights{type == ChestType::Wooden
                             ? tables.Chest.List[static_cast<size_t>(chests.Level)].Wooden
                             : row.Equipment,
                         {},
                         {}};
    // Special staff comes only to who knows what it is for.
    if (!Tutorials::S().IsComplete(Lesson::Recruit)) return weights;
    // Before the lesson the list for special staff stays empty, so NextCard yields only equipment
    // and an empty place for the season.
    weights.Special = row.Special;
    if (type != ChestType::Season) return weights;
    // The season's own staff takes its part of the chances of all.
    weights.Season = chests.GetSeason();
    const float sum = std::accumulate(row.Special.begin(), row.Special.end(), 0.f);
    // Makes room for the season's rate within the old total: weights of 4 and 6 with a rate of 2
    // become 3.2 and 4.8, and with the 2 the sum is 10 again. A sum of 0 would divide by zero, so
    // it gives 0.
    for (float& weight : weights.Special) weight *= sum > 0 ? (sum - weights.Season.Rate) / sum : 0;
    return weights;
}

// Once special staff came, more of it comes less often in this chest.
void DecreaseRate(ChestType type, ChestWeights& weights) {
    const GameConfig& config = DataManager::Live->GameConfig;
    // Outside the normal mode only the season's chest lowers its weights.
    if (type != ChestType::Season && DataManager::Save->Mode != GameMode::Normal) return;
    const float part = type == ChestType::Season ? config.DecreaseRateSeason : config.DecreaseRateSpecial;
    float taken = 0;
    for (float& weight : weights.Special) {
        taken += weight * part;
        weight -= weight * part;
    }
    // What special staff loses is spread evenly over equipment, so the total stays the same.
    // Weights of 10 and 20 with a part of 0.5 lose 15, and each of five rarities gains 3. The
    // season's own rate is left alone.
    for (float& weight : weights.Equipment) weight += taken / static_cast<float>(weights.Equipment.size());
}

// Pieces of equipment in a chest, by rarity.
using Pieces = std::array<int, EnumCount<Rarity>>;

// -1 stands for no limit.
int MostPieces(size_t rarity) {
    return DataManager::Base->Rarity.Dictionary.Find(static_cast<Rarity>(rarity))->MaxEquipment;
}

// How likely the next card is to be of each kind: equipment, special staff, and the season's own. A rarity of
// which the chest holds enough does not come again.
std::vector<float> NextCard(const ChestWeights& weights, const Pieces& drawn) {
    // The order is fixed: equipment by rarity, special staff by rarity, the season's own last.
    // DrawOne and ChancesOf read the kind from the position. The last place is there even without
    // a season, as 0, so the list is never empty.
    std::vector<float> kinds = weights.Equipment;
    for (size_t i = 0; i < kinds.size(); i++)
        if (const int most = MostPieces(i); most != -1 && drawn[i] >= most) kinds[i] = 0;
    kinds.insert(kinds.end(), weights.Special.begin(), weights.Special.end());
    kinds.push_back(weights.Season.Id == -1 ? 0 : weights.Season.Rate);
    return kinds;
}

// One object serves one chest: Cards moves its result out, and the weights have changed by then.
class Draw {
  public:
    explicit Draw(ChestType type) : type(type), row(ChestOfMode(type)), weights(WeightsOf(type)) {}

    std::vector<LootData> Cards() {
        // DrawOne may return true without adding a card, when a kind has turned out to be empty;
        // the loop then tries again with the kinds that are left. The chest can end up with fewer
        // cards than Amount.
        while (static_cast<int>(cards.size()) < row.Amount && DrawOne()) {
        }
        if (type == ChestType::Golden && normal) HelpGolden();
        if (type == ChestType::Season) HelpSeason();
        // Comes after the sure cards, so that none of them can replace the lesson's staff. Teach
        // marks the lesson and is therefore asked last. For a chest without cards, size() - 1
        // wraps round to a huge number, which Put ignores.
        if (Tutorials::S().IsComplete(Lesson::Recruit) && Teach())
            Put(cards.size() - 1, Staff(config.IdTutorialSpecial));
        return std::move(cards);
    }

  private:
    static LootData Piece(int id) { return EquipmentData{id, 1, {}}; }
    static LootData Staff(int id) { return SpecialRwData{id, 1, {}}; }
    static Rarity RarityAt(size_t at) { return static_cast<Rarity>(at); }

    // Whether this chest is the one of the lesson on special staff.
    static bool Teach() {
        if (Tutorials::S().IsComplete(Lesson::RecruitChest)) return false;
        Tutorials::S().Mark(Lesson::RecruitChest);
        // Asks again instead of returning true, so the staff is given only if the mark has really
        // been set.
        return Tutorials::S().IsComplete(Lesson::RecruitChest);
    }

    // Draws one card. False: there is none left that may come.
    bool DrawOne() {
        const std::vector<float> all = NextCard(weights, drawn);
        if (std::ranges::max(all) <= 0) return false;

        auto at = static_cast<size_t>(MathExtension::RandomIndexRate(all));
        // The position tells the kind. With five rarities of equipment and four of staff, 3 is
        // equipment, 6 is staff of rarity 1 after taking off 5, and 9 is the season's own.
        if (at < equipment.size()) {
            auto id = type == ChestType::Wooden && !Tutorials::S().IsComplete(Lesson::Collection)
                          ? config.IdTutorialChest
                          : pieces.GetRandom(RarityAt(at));
            // The count feeds NextCard, which stops a rarity at its limit.
            if (id) cards.push_back(Piece(*id)), drawn[at]++;
            if (!id) equipment[at] = 0;  // there is none such
        } else if (at -= equipment.size(); at < special.size()) {
            auto id = tables.Special.GetRandomChest(type, RarityAt(at), config.RandomSeason);
            // The comma sets the weight to 0 and returns true, so the loop goes on without this
            // rarity.
            if (!id) return special[at] = 0, true;
            cards.push_back(Staff(*id));
            hasSpecial = hasReward = true;
            hasSeason |= id == season.Id;
            // Changes the weights in place, so the next card already sees less special staff.
            DecreaseRate(type, weights);
        } else {
            cards.push_back(Staff(season.Id));
            hasReward = true;
            DecreaseRate(type, weights);
        }
        return true;
    }

    // --- What comes for sure after so many chests.

    void HelpGolden() {
        // The place of the sure piece, whether drawn or put in, so that the sure staff below does
        // not replace it.
        std::optional<size_t> taken;
        if (chests.OpenEquipmentGoldren()) {
            auto found = std::ranges::find_if(cards, [this](const LootData& card) {
                const auto* piece = card.As<EquipmentData>();
                return piece && pieces.Equipment.Find(piece->Id)->Rarity == config.RarityGolden;
            });
            // A piece of the right rarity that was drawn anyway fulfils the promise; otherwise a
            // random card gives way.
            taken = found == cards.end() ? Other({}) : static_cast<size_t>(found - cards.begin());
            if (auto id = pieces.GetRandom(config.RarityGolden); id && found == cards.end())
                Put(*taken, Piece(*id));
        }
        if (!Tutorials::S().IsComplete(Lesson::Recruit)) return;
        // The counter is asked first, so the call is made even when the draw has brought staff.
        if (chests.OpenSpecialGoldren() && FindStaff() == cards.end())
            if (auto id = tables.Special.GetRandom(Rarity::Common)) Put(Other(taken), Staff(*id));
        if (hasSpecial) chests.ResetSpecialGoldren();
    }

    void HelpSeason() {
        if (!Tutorials::S().IsComplete(Lesson::Recruit)) return;
        std::optional<size_t> taken;
        // Any special staff among the cards is enough here; only without it does one of the set
        // rarity replace a card.
        if (chests.OpenRewardSeason()) {
            auto found = FindStaff();
            taken = found == cards.end() ? Other({}) : static_cast<size_t>(found - cards.begin());
            auto id =
                tables.Special.GetRandomChest(type, config.RaritySpecialRewardSeason, config.RandomSeason);
            if (id && found == cards.end()) Put(*taken, Staff(*id));
        }
        // The second promise is for the season's own staff alone. It spares the card of the first
        // promise if the chest has more than one.
        if (chests.OpenSpecialSeason() && season.Id != -1 &&
            std::ranges::none_of(cards, [&](const LootData& card) { return card.Same(Staff(season.Id)); })) {
            Put(Other(taken), Staff(season.Id));
            hasReward = true;
        }
        if (hasReward) chests.ResetRewardSeason();
        if (hasSeason) chests.ResetSpecialSeason();
    }

    std::vector<LootData>::iterator FindStaff() {
        return std::ranges::find(cards, LootType::Special, &LootData::Type);
    }
    // Any card but the one that is taken, if there is another.
    size_t Other(std::optional<size_t> taken) const {
        int count = static_cast<int>(cards.size());
        if (!taken || count < 2) return static_cast<size_t>(Random::IntBelow(0, count));
        // Draws from one place fewer and steps over the taken one. With five cards and place 2
        // taken, 0 and 1 stay, while 2 and 3 become 3 and 4.
        auto at = static_cast<size_t>(Random::IntBelow(0, count - 1));
        return at + (at >= *taken);
    }
    void Put(size_t at, LootData card) {
        // A place outside the list is ignored, which covers an empty chest.
        if (at < cards.size()) cards[at] = std::move(card);
    }

    const DatabaseManager& tables = *DataManager::Base;
    const GameConfig& config = DataManager::Live->GameConfig;
    const LevelUniverseEntity& pieces = tables.ZoneUniverse.LevelMode();
    ChestsSave& chests = DataManager::Save->Chest;
    const bool normal = DataManager::Save->Mode == GameMode::Normal;
    // Members are set in the order in which they stand here: the references below need weights to
    // exist before them.
    const ChestType type;
    const ChestEntity& row;

    ChestWeights weights;  // as they are now
    // Other names for parts of weights, so they show what DecreaseRate does. In a copy of a Draw
    // they would still refer to the weights of the first one.
    std::vector<float>&equipment = weights.Equipment, &special = weights.Special;
    const SeasonData& season = weights.Season;
    std::vector<LootData> cards;
    Pieces drawn{};
    bool hasSpecial = false, hasReward = false, hasSeason = false;
};
}  // namespace

// The same chest has a row in either table, and the mode decides which one counts. The row must
// exist, as the result of Find is used at once.
const ChestEntity& ChestOfMode(ChestType type) {
    const DatabaseManager& tables = *DataManager::Base;
    return DataManager::Save->Mode == GameMode::Normal ? *tables.Chest.Dictionary.Find(type)
                                                       : *tables.Chest_Resource.Dictionary.Find(type);
}

// Follows the possible contents of a chest card by card, with their probabilities, and returns the
// average share of each kind in one card, in the form of weights.
ChestWeights ChancesOf(ChestType type) {
    const GameConfig& config = DataManager::Live->GameConfig;
    const int cards = ChestOfMode(type).Amount;
    std::vector<ChestWeights> weights{WeightsOf(type)};  // by how many special staff have come
    const size_t pieces = weights[0].Equipment.size();
    std::vector<float> chances(NextCard(weights[0], {}).size());
    // How likely a chest is to hold so many special staff and these of the pieces that have a limit.
    std::map<std::pair<size_t, Pieces>, float> chests{{{}, 1.f}};
    for (int card = 0; card < cards; card++) {
        std::map<std::pair<size_t, Pieces>, float> next;
        for (const auto& [held, likely] : chests) {
            // As many entries of weights exist as cards drawn so far plus one, so the number of
            // staff held is a valid index.
            const std::vector<float> kinds = NextCard(weights[held.first], held.second);
            const float all = std::accumulate(kinds.begin(), kinds.end(), 0.f);
            for (size_t i = 0; i < kinds.size(); i++) {
                // Also keeps the division below from a total of 0. Contents after which nothing
                // can come are dropped, just as the draw stops there.
                if (kinds[i] <= 0) continue;
                // Contents with a likelihood of 0.5 and weights of 3 and 1 pass on 0.375 and
                // 0.125.
                const float part = likely * kinds[i] / all;
                chances[i] += part / static_cast<float>(cards);
                auto then = held;
                // Only what changes later weights is remembered: staff, the season's own included,
                // and pieces with a limit. Pieces without one are left out, so that more contents
                // fall together and the map stays small.
                if (i >= pieces)
                    then.first++;
                else if (MostPieces(i) != -1)
                    then.second[i]++;
                next[then] += part;
            }
        }
        chests = std::move(next);
        // Adds the weights for one more special staff, made from the last entry.
        DecreaseRate(type, weights.emplace_back(weights.back()));
    }
    // One chest in so many has such a card for sure; where none was drawn, it replaces another.
    const auto ensure = [&](size_t kind, int every) {
        // The chance that no card is of this kind, spread over the cards of that many chests. With
        // a chance of 0.1, four cards and one chest in 10, 0.9 to the fourth is 0.6561, and
        // divided by 40 about 0.016.
        const float others = 1 - chances[kind],
                    more = std::pow(others, static_cast<float>(cards)) / static_cast<float>(cards * every);
        // Shrinks the others by what the kind gains, so the sum stays the same. The kind itself is
        // scaled too, but the next line sets it anew from the old value, here to about 0.116.
        for (float& chance : chances) chance *= 1 - more / others;
        chances[kind] = 1 - others + more;
    };
    // A rarity's number is also its place in chances, since equipment comes first.
    if (type == ChestType::Golden && DataManager::Save->Mode == GameMode::Normal)
        ensure(static_cast<size_t>(config.RarityGolden), config.EquipmentGolden);
    if (weights[0].Season.Id != -1) ensure(chances.size() - 1, config.SpecialSeason);
    const auto staff = chances.begin() + static_cast<std::ptrdiff_t>(pieces);
    return {{chances.begin(), staff}, {staff, chances.end() - 1}, {weights[0].Season.Id, chances.back()}};
}

// Empty for a chest that has no price of its own.
std::optional<CurrencyData> PriceOfAnother(ChestType type) {
    const ChestEntity& row = ChestOfMode(type);
    std::optional<CurrencyData> price = row.Own.Price;
    if (!price) return price;
    if (DataManager::Save->Mode != GameMode::Normal)
        price->Value = DataManager::Base->Resource.List[type == ChestType::Golden ? 4 : 3].Quantity;
    // The sale is in percent, and the result is rounded to a whole number: 99 with a sale of 15
    // gives 84.15 and so 84.
    price->Value = std::round(price->Value * (100 - row.Sale) / 100);
    return price;
}

// Not fit for a preview: though it gives nothing to the player, the draw can reset counters in the
// save and mark a lesson. ChancesOf does neither.
std::vector<LootData> CardsFromChest(ChestType type) {
    return Draw(type).Cards();
}

std::vector<Given> OpenChest(ChestType type) {
    Store::Batch all;
    ChestsSave& chests = DataManager::Save->Chest;
    // If the save refuses the opening, no deed is noted and no card drawn.
    if (!chests.OpenReward(type)) return {};
    if (type == ChestType::Golden) DataManager::Save->Happened(Deed::OpenGoldenChest);
    if (type == ChestType::Season) DataManager::Save->Happened(Deed::OpenSeasonChest);
    DataManager::Save->Happened(Deed::OpenChest);
    std::vector<Given> given = Granting::Give(CardsFromChest(type), "Chest", std::string(EnumName(type)));
    // Stands after the draw, which changes the counters of sure cards as well.
    chests.Save();
    return given;
}
