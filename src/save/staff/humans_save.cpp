/*
 * Holds the staff by kind and identity, and answers whether another one fits. Fix gives each kind
 * its members and counters, and the other methods build on these entries. Synchronized spreads the
 * special staff that hold a slot over the ordinary members.
 */
#include "save/staff/humans_save.h"

#include <algorithm>
#include "core/record.h"

#include "platform/random.h"
#include "save/staff/special_save.h"

RECORD(HumansNormalSave)
RECORD(HumansUniverseSave)
RECORD(HumansUniverseSpecialSave)

void HumanSave::SetHelper(int special, int milestone, int star) {
    Helper = true;
    Special = special;
    MilestoneStar = milestone;
    Star = star;
}

void HumansSave::Fix() {
    ClearHuman();
    for (HumanType type : {HumanType::Waiter, HumanType::Chef, HumanType::Staff}) {
        Dictionary.Add(type, {});
        // Add leaves an entry that is already there as it is, so stored counts survive and gaps
        // become 0.
        for (auto* counts : {&Slot, &Level, &GiftBox}) counts->Add(type, 0);
        for (int* count : {&Slot[type], &GiftBox[type]}) *count = std::clamp(*count, 0, 99);
    }
}

void HumansSave::Clear() {
    for (auto& members : Dictionary) members.Value.Clear();
    for (auto* counts : {&Slot, &Level, &GiftBox})
        for (auto& count : *counts) count.Value = 0;
}

void HumansSave::ClearHuman() {
    // Goes by the keys, not the entries, because entries are removed on the way.
    for (auto& members : Dictionary)
        for (const std::string& identity : members.Value.Keys())
            if (members.Value[identity].Helper) members.Value.Remove(identity);
}

HumanSave& HumansSave::GetHuman(HumanType type, const std::string& identity) {
    auto& members = Dictionary[type];
    if (HumanSave* known = members.Find(identity)) return *known;
    HumanSave& made = members[identity];
    made.Identity = identity;
    // The default of -1 stands for a card not owned; a member starts at 0.
    made.Level = 0;
    return made;
}

void HumansSave::DestroyHuman(HumanType type, const std::string& identity) {
    Dictionary[type].Remove(identity);
}

int HumansSave::CountHuman(HumanType type) const {
    const int* boxes = GiftBox.Find(type);
    int count = boxes ? *boxes : 0;
    // Two boxes and three members, one of them a helper, make 2 + 2 = 4.
    if (const auto* members = Dictionary.Find(type))
        for (const auto& member : *members) count += !member.Value.Helper;
    return count;
}

bool HumansSave::CheckFull(HumanType type) const {
    const int* room = Slot.Find(type);
    // A kind without a slot entry has room for nobody and counts as full.
    return CountHuman(type) >= (room ? *room : 0);
}

bool HumansSave::HasRoom() const {
    return !CheckFull(HumanType::Staff) || !CheckFull(HumanType::Chef) || !CheckFull(HumanType::Waiter);
}

bool HumansSave::CheckMerge(HumanType type, int level) {
    // The first merge of a kind is stored by Add itself and answers true at whatever level. After
    // that the level must beat the stored one: with 3 stored, 4 is true and 3 is false.
    return Merge.Add(type, level) || Merge[type] < level;
}

void HumansSave::Synchronized(const SpecialSave& special) {
    std::vector<int> wanted;
    for (const auto& slot : special.Rend)
        if (slot.Value != -1) wanted.push_back(slot.Value);
    std::vector<HumanSave*> free;
    for (auto& members : Dictionary)
        for (auto& [identity, member] : members.Value) {
            // With 5 and 8 in the slots, a member who already works as 5 stays so, and 8 goes to
            // one of the others. A match is struck off the list, so a second member with the same
            // special is freed.
            auto kept = std::ranges::find(wanted, member.Special);
            if (kept != wanted.end()) {
                wanted.erase(kept);
            } else {
                member.RemoveSpecial();
                free.push_back(&member);
            }
        }
    Random::Shuffle(free);
    // When there are fewer free members than special staff, the rest of them get nobody.
    for (size_t i = 0; i < std::min(wanted.size(), free.size()); i++) free[i]->ApplySpecial(wanted[i]);
    Save();
}
