/*
 * Keeps the pieces, essences and waiting times of the merge board, and the cards of the recipe
 * book. Pieces are found by type and then identity, cards by the id of their dish. Changing a
 * piece or an essence does not save, and neither does GetReward; winning a card does.
 */
#include "save/creative_save.h"

#include <algorithm>

#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/record.h"
#include "save/datasave_manager.h"
#include "save/waits.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

RECORD(CreativeSave)
RECORD(CollectionDishSave)

void CreativeSave::Fix() {
    for (auto type : EnumValues<DishCreativeType>()) {
        Dictionary.Add(type, {});
        Currency.Add(type, 0);
    }
    for (auto& [type, essences] : Currency) essences = std::max(MathExtension::AddCapped(0, essences), 0.);
    // Without a stored time the first water is due at once.
    if (!TimeAddWater.Set()) TimeAddWater = DateTimeStatic::UtcNow();
}

void CreativeSave::FixClock(DateTime) {
    const GameConfig& config = DataManager::Live->GameConfig;
    const DateTime now = DateTimeStatic::UtcNow();
    // Neither wait may be longer than its full length from now, which ends what a wrong clock put
    // far ahead.
    TimeAddWater = std::min(TimeAddWater, now.AddSeconds(config.TimeAddWater));
    LastOpenTime = std::min(LastOpenTime, now.AddSeconds(static_cast<double>(config.TimeResetAds)));
}

void CreativeSave::Clear() {
    // Only the pieces go; the types keep their entries, and the essences stay.
    for (auto& pieces : Dictionary) pieces.Value.Clear();
}

TimeSpan CreativeSave::TimeOut() const {
    // Zero while the water is still to come; 10 seconds after it was due, 10 seconds.
    return std::max(DateTimeStatic::UtcNow() - TimeAddWater, TimeSpan{});
}

DishSave& CreativeSave::GetDish(DishCreativeType type, const std::string& identity) {
    // Asking creates the piece, so this is no way to test whether one exists.
    DishSave& piece = Dictionary[type][identity];
    piece.Type = type;
    piece.Identity = identity;
    return piece;
}

void CreativeSave::DestroyDish(DishCreativeType type, const std::string& identity) {
    Dictionary[type].Remove(identity);
}

void CreativeSave::IncreaseCurrency(DishCreativeType type, double value) {
    Currency[type] += value;
    PostEvent<EventID::ChangeCurrencyCreative>(type);
}
void CreativeSave::DecreaseCurrency(DishCreativeType type, double value) {
    // Taking 5 from 3 leaves 0, not a debt.
    Currency[type] = std::max(Currency[type] - value, 0.);
    PostEvent<EventID::ChangeCurrencyCreative>(type);
}

void CreativeSave::SetLastTime(double seconds) {
    TimeAddWater = In(seconds);
}
void CreativeSave::SetLastOpenTime(int64_t seconds) {
    LastOpenTime = In(static_cast<double>(seconds));
    Save();
}

// --- The recipe book.

void CollectionDishSave::Fix() {
    const auto& rows = DataManager::Base->Dish.Dictionary;
    // Gives each dish of the table a card, not owned by default.
    for (int id : rows.Keys()) Dish[id].Id = id;
    KeepKnown(Rewards, rows);
}

float CollectionDishSave::Profit() const {
    float profit = 1;
    // The shares add up: owned dishes of 0.1 and 0.25 give 1.35. Cards without a row in the table
    // add nothing.
    for (const auto& [id, row] : DataManager::Base->Dish.Dictionary)
        if (const DishsSave* card = Dish.Find(id); card && card->Level != -1) profit += row.Profit;
    return profit;
}

bool CollectionDishSave::ReciveReward(int id) {
    DishsSave& card = Dish[id];
    // Read before OpenDish, which changes the level from -1 to 0.
    const bool first = card.Level == -1;
    card.Id = id;
    card.OpenDish();
    NewDish = true;
    Save();
    PostEvent<EventID::ReciveDishCreative>();
    return first;
}

void CollectionDishSave::ReciveReward(int id, const RewardDishSave& data) {
    AddReward(Rewards, id, data);
    Save();
}

std::pair<int, bool> CollectionDishSave::GetReward() {
    for (auto& [id, cards] : Rewards) {
        if (cards.Value <= 0) continue;
        // Copied before Remove may take the entry away. Clearing the mark lets only the first of
        // several cards count as new: three cards give true, false, false.
        const std::pair shown(id, std::exchange(cards.New, false));
        if (--cards.Value == 0) Rewards.Remove(shown.first);
        return shown;
    }
    return {-1, false};
}

void CollectionDishSave::OldDish(int id) {
    // Only the first look changes the mark, so later ones do not save.
    if (!std::exchange(Dish[id].New, true)) Save();
}
