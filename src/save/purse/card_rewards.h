#pragma once
// Cards that the player has got, but has not been shown yet, by the id of whose they are.
#include "core/enums.h"
#include "platform/dictionary.h"

struct RewardCardSave {
    ::Rarity Type = ::Rarity::Common;
    int Value = 0;
    bool New = false;  // the first of them was the first of its kind
};
MEMBERS(RewardCardSave, Type, Value, New)

using CardRewards = Dictionary<int, RewardCardSave>;
// Forgets those that no row is about: a damaged record may name anybody.
template <class Row>
void KeepKnown(CardRewards& waiting, const Dictionary<int, Row>& rows) {
    for (int id : waiting.Keys())
        if (!rows.Has(id)) waiting.Remove(id);
}
void AddReward(CardRewards& waiting, int id, const RewardCardSave& data);
// Whose cards to show next, all at once; -1: none are left.
int NextReward(CardRewards& waiting);
