#pragma once
// Cards that the player has got, but has not been shown yet: by the id of whose they are, or under -1 those
// of anything of that rarity, which is drawn when they are shown.
#include <functional>
#include <optional>

#include "core/enums.h"
#include "platform/dictionary.h"

struct RewardCardSave {
    ::Rarity Type = ::Rarity::Common;
    int Value = 0;
};
MEMBERS(RewardCardSave, Type, Value)

using CardRewards = Dictionary<int, RewardCardSave>;
// Forgets those that no row is about: a damaged record may name anybody.
template <class Row>
void KeepKnown(CardRewards& waiting, const Dictionary<int, Row>& rows) {
    for (int id : waiting.Keys())
        if (id != -1 && !rows.Has(id)) waiting.Remove(id);
}
void AddReward(CardRewards& waiting, int id, const RewardCardSave& data);
// Whose card to show next; -1: none is left.
int NextReward(CardRewards& waiting, const std::function<std::optional<int>(Rarity)>& draw);
