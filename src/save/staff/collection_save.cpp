/*
 * Keeps the cards and levels of the pieces of equipment. Cards come in through ReciveReward and
 * are spent by LevelUp; both save first and then tell the deeds. A level runs from -1, not found
 * yet, up to one less than the number of prices of its rarity. LevelUp does not ask CanLevelUp
 * itself, so the caller must, or Count can fall below 0.
 */
#include "save/staff/collection_save.h"

#include "core/channels.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/record.h"
#include "save/datasave_manager.h"
#include "save/deeds.h"
#include "tables/database_manager.h"

RECORD(CollectionNormalSave)
RECORD(CollectionUniverseSave)
RECORD(CollectionUniverseSpecialSave)

namespace {
// Two such counts make 2,000,000,000, which a 32-bit int still holds, so IncreaseCount can add
// first and cut afterwards.
constexpr int MostCards = 1'000'000'000;
}

void EquipmentSave::IncreaseCount(int value) {
    // The first cards lift a piece from -1 to 0, which is how it counts as found.
    Level = std::max(Level, 0);
    Count = std::min(Count + value, MostCards);
}

void EquipmentSave::LevelUp(int card) {
    Count -= card;
    PostEvent<EventID::UnEquipStat>(Id);  // while its old bonus is known
    Level++;
    PostEvent<EventID::EquipStat>(Id);
}

void CollectionSave::Fix() {
    // The tables know only the pieces of the mode that runs, and on the merge board those of another one.
    const DatasaveManager& records = *DataManager::Save;
    if (records.Collection != this || records.Mode == GameMode::MiniGame) return;
    const auto& rows = DataManager::Base->ZoneUniverse.LevelMode().Equipment;
    for (int id : rows.Keys()) {
        EquipmentSave& piece = Equipment[id];
        piece.Id = id;
        piece.Count = std::clamp(piece.Count, 0, MostCards);
        // With 5 prices the level stays between -1 and 4, the same top at which IsMax says yes,
        // since 4 + 1 >= 5.
        piece.Level = std::clamp(piece.Level, -1, static_cast<int>(RarityOf(id)->PriceEquipment.size()) - 1);
    }
    KeepKnown(Rewards, rows);
}

void CollectionSave::Clear() {
    Equipment.Clear();
    Rewards.Clear();
    NewEquipment = false;
}

const RarityEntity* CollectionSave::RarityOf(int id) {
    const EquipmentEntity* row = DataManager::Base->ZoneUniverse.LevelMode().Equipment.Find(id);
    return row ? DataManager::Base->Rarity.Dictionary.Find(row->Rarity) : nullptr;
}

bool CollectionSave::IsMax(int id) const {
    const EquipmentSave* piece = Equipment.Find(id);
    const RarityEntity* rarity = RarityOf(id);
    return piece && rarity && piece->Level + 1 >= static_cast<int>(rarity->PriceEquipment.size());
}

bool CollectionSave::CanLevelUp(int id) const {
    const EquipmentSave* piece = Equipment.Find(id);
    return piece && piece->Level >= 0 && RarityOf(id) && !IsMax(id) && piece->Count >= Cards(id);
}

int CollectionSave::Cards(int id) const {
    // A level past the end of the table costs as many cards as the last entry: with 3 entries,
    // level 5 reads index 2. The piece and its rarity must exist.
    auto level = static_cast<size_t>(std::max(Equipment.Find(id)->Level, 0));
    const std::vector<int>& cards = RarityOf(id)->CardEquipment;
    return cards[std::min(level, cards.size() - 1)];
}

bool CollectionSave::ReciveReward(const EquipmentData& reward) {
    EquipmentSave* piece = Equipment.Find(reward.Id);
    if (!piece) throw std::invalid_argument("There is no equipment " + std::to_string(reward.Id));
    if (IsMax(reward.Id)) return false;
    // Must be read before IncreaseCount, which raises the level from -1 and would hide that the
    // piece is new.
    bool first = piece->Level == -1;
    piece->IncreaseCount(static_cast<int>(MathExtension::Clamp(reward.Value, 0, MostCards)));
    NewEquipment |= first;
    Save();
    const Rarity rarity = RarityOf(reward.Id)->Rarity;
    if (rarity == Rarity::Rare) DataManager::Save->Happened(Deed::FindRareEquipment);
    if (rarity == Rarity::Epic) DataManager::Save->Happened(Deed::FindEpicEquipment);
    if (rarity >= Rarity::Rare) evtRareEquipment.Raise();
    // Later cards change only Count and not the level, so the bonus is put on once, when the piece
    // is found.
    if (first) {
        PostEvent<EventID::EquipStat>(reward.Id);
        PostEvent<EventID::ReciveEquipment>(reward.Id);
    }
    return true;
}

void CollectionSave::ReciveReward(int id, const RewardEquipmentSave& data) {
    AddReward(Rewards, id, data);
    Save();
}

int CollectionSave::GetReward() {
    return NextReward(Rewards);
}

void CollectionSave::LevelUp(int id) {
    Equipment[id].LevelUp(Cards(id));
    Save();
    DataManager::Save->Happened(Deed::ImproveEquipment, Equipment[id].Level);
    if (RarityOf(id)->Rarity >= Rarity::Rare) evtRareEquipment.Raise();
}

void CollectionSave::SetNew(bool value) {
    NewEquipment = value;
    Save();
}

void CollectionSave::OldDish(int id) {
    Equipment[id].New = true;
    Save();
}
