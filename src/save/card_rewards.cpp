#include "save/card_rewards.h"

void AddReward(CardRewards& waiting, int id, const RewardCardSave& data) {
    if (RewardCardSave* known = waiting.Find(id))
        known->Value += data.Value;
    else
        waiting.Add(id, data);
}

int NextReward(CardRewards& waiting, const std::function<std::optional<int>(Rarity)>& draw) {
    for (int id : waiting.Keys()) {
        RewardCardSave& next = waiting[id];
        if (next.Value <= 0) continue;
        // Whoever is named has all his cards already; of the others each is drawn when it is shown.
        std::optional<int> shown = id;
        if (id == -1) shown = draw(next.Type);
        if (id != -1 || !shown || --next.Value == 0) waiting.Remove(id);
        if (shown) return *shown;
    }
    return -1;
}
