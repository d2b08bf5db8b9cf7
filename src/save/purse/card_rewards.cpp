/*
 * Gathers waiting cards by id and gives the ids out one by one.
 */
#include "save/purse/card_rewards.h"

void AddReward(CardRewards& waiting, int id, const RewardCardSave& data) {
    if (RewardCardSave* known = waiting.Find(id))
        known->Value += data.Value, known->New |= data.New;
    else
        waiting.Add(id, data);
}

int NextReward(CardRewards& waiting) {
    for (const auto& [id, cards] : waiting) {
        if (cards.Value <= 0) continue;
        // Copied first, since Remove ends the entry that the id refers to.
        const int shown = id;
        waiting.Remove(shown);
        return shown;
    }
    return -1;
}
