/*
 * Keeps a card for each special staff in the table and the three slots they work in. Fix makes
 * missing cards and repairs slots; ReciveReward relies on those cards, turns incoming ones into
 * stars and tells the rest of the game about it. Cards still to be shown wait in Rewards, apart
 * from the granting itself.
 */
#include "save/staff/special_save.h"

#include <algorithm>
#include <stdexcept>
#include "core/record.h"

#include "core/math_extension.h"
#include "core/observer.h"
#include "save/datasave_manager.h"
#include "save/purse/user_save.h"
#include "tables/database_manager.h"

RECORD(SpecialNormalSave)
RECORD(SpecialUniverseSave)
RECORD(SpecialUniverseSpecialSave)

void SpecialSave::Fix() {
    const SpecialTable& table = DataManager::Base->Special;
    for (const auto& row : table.Dictionary) {
        bool known = Dictionary.Has(row.Key);
        HumanSave& card = Dictionary[row.Key];
        if (!known) card.Identity = "Special_" + std::to_string(row.Key);
        card.Special = row.Key;
        card.Level = std::max(card.Level, -1);
        card.MilestoneStar = std::clamp(card.MilestoneStar, 0, TopMilestone);
        // The star's limit depends on the milestone, so that one has to be in range by now.
        card.Star = std::clamp(card.Star, 0, table.GetStarTier(row.Key, card.MilestoneStar));
        card.Count = std::clamp(card.Count, 0, 1'000'000'000);
    }
    KeepKnown(Rewards, table.Dictionary);
    // Rend is emptied and refilled slot by slot, so Works sees just the slots accepted so far. If
    // 7 is known and stands in slots 0 and 1, slot 0 keeps it and slot 1 becomes -1.
    const ::Dictionary<int, int> places = std::exchange(Rend, {});
    for (int slot : {0, 1, 2}) {
        const int* id = places.Find(slot);
        Rend.Add(slot, id && table.Dictionary.Has(*id) && !Works(*id) ? *id : -1);
    }
}

// Leaves neither cards nor slots. Until Fix puts them back, ReciveReward finds no card and throws.
void SpecialSave::Clear() {
    Dictionary.Clear();
    Rend.Clear();
    Rewards.Clear();
    NewSpecial = false;
}

bool SpecialSave::IsMax(const HumanSave& card) {
    return card.MilestoneStar == TopMilestone &&
           card.Star >= DataManager::Base->Special.GetStarTier(card.Special, TopMilestone);
}

bool SpecialSave::HasSpare(const HumanSave& card) {
    return IsMax(card) && card.Count > 0;
}

int SpecialSave::CardsForStar(const HumanSave& card) {
    // The card's special and its rarity must both be in the tables; the price goes by milestone,
    // not by star.
    const Rarity rarity = DataManager::Base->Special.Dictionary.Find(card.Special)->Rarity;
    return DataManager::Base->Rarity.Dictionary.Find(rarity)
        ->CardSpecial[static_cast<size_t>(card.MilestoneStar)];
}

void SpecialSave::ReciveReward(const SpecialRwData& reward, const std::string& location,
                               const std::string& locationId) {
    const SpecialTable& table = DataManager::Base->Special;
    const SpecialEntity* row = table.Dictionary.Find(reward.Id);
    HumanSave* card = Dictionary.Find(reward.Id);
    // Thrown before anything has changed.
    if (!row || !card) throw std::invalid_argument("There is no special staff " + std::to_string(reward.Id));
    // Fractions are cut off and negative values become 0, which then grants nothing.
    auto cards = static_cast<int>(MathExtension::Clamp(reward.Value, 0, 1e9));
    if (cards == 0) return;
    card->IncreaseCount(cards);
    bool first = card->Level == -1;
    if (first) {
        card->SetLevel(0);
        // The first card is spent on owning the staff: three cards for a new one give level 0 and
        // leave two.
        card->DecreaseCount(1);
    }

    // Who works here hears of the cards in the record of this kind of game alone.
    const bool played = this == DataManager::Save->Special;
    const int tiers =
        static_cast<int>(DataManager::Base->Rarity.Dictionary.Find(row->Rarity)->CardSpecial.size());
    // The milestone is tested first, which keeps the index in CardsForStar inside CardSpecial.
    while (card->MilestoneStar < tiers - 1 && !IsMax(reward.Id) && card->Count >= CardsForStar(*card)) {
        // Paid before the star rises, because a new milestone may have another price.
        card->DecreaseCount(CardsForStar(*card));
        card->UpStar();
        // If a milestone has 5 stars, the sixth becomes star 1 of the next.
        if (card->Star > table.GetStarTier(reward.Id, card->MilestoneStar)) {
            card->DecreaseStar();
            card->UpMilestoneStar();
        }
        if (played) PostEvent<EventID::UpStarSpecial>(reward.Id);  // a star may change the skill
    }
    // False means not looked at yet, so a card seen before counts as unseen again.
    card->SetNewSpecial(false);
    NewSpecial = true;
    Save();

    if (!played) return;
    if (first) PostEvent<EventID::ReciveSpecial>(reward.Id);
    // Carries the full number granted, with the card spent on owning the staff and those spent on
    // stars.
    PostEvent<EventID::LootSpecial>(EarnSpecialResourceEvent{reward.Id, cards, location, locationId});
}

void SpecialSave::ReciveReward(int id, const RewardSpecialSave& data) {
    AddReward(Rewards, id, data);
    Save();
}

int SpecialSave::GetReward() {
    return NextReward(Rewards);
}

bool SpecialSave::Works(int id) const {
    // Asked for -1, it answers true while a slot is free.
    for (const auto& slot : Rend)
        if (slot.Value == id) return true;
    return false;
}

int SpecialSave::FindBlank() const {
    for (const auto& slot : Rend)
        if (slot.Value == -1) return slot.Key;
    return -1;
}
