/*
 * Groups ticks by type and delay, with one routine for each group. A tick's turn number is both
 * its mark of being registered and its place in the group, so turns only grow and the lists stay
 * sorted.
 */
#include "core/timer.h"

#include <algorithm>

namespace {
constexpr Segment SegmentOf[] = {Segment::Update, Segment::Fixed, Segment::Late, Segment::Real,
                                 Segment::Slow};
}

void TickData::RegisterTick() {
    if (auto* timer = TimerManager::S()) timer->RegisterTick(*this);
}

void TickData::RemoveTick() {
    if (!IsRuning()) return;
    if (auto* timer = TimerManager::S()) timer->RemoveTick(*this);
}

void TimerManager::RegisterTick(TickData& data) {
    RemoveTick(data);
    // Kept apart from Type and Delay, so that RemoveTick finds the right group even if those
    // change later.
    data.group = {data.Type, data.Delay};
    data.turn = ++turns;
    auto [group, isNew] = groups.try_emplace(data.group);
    group->second.Data.push_back(&data);
    if (isNew)
        group->second.Handle =
            Routines::StartFor(this, RunTick(data.group), SegmentOf[static_cast<int>(data.Type)]);
    // Comes last, since the action may remove the tick and its whole group.
    data.Action.Try();
}

void TimerManager::RemoveTick(TickData& data) {
    if (!std::exchange(data.turn, 0)) return;
    auto group = groups.find(data.group);
    std::erase(group->second.Data, &data);
    if (!group->second.Data.empty()) return;
    group->second.Handle.Kill();
    groups.erase(group);
}

void TimerManager::OnDestroy() {
    MonoSingleton::OnDestroy();
    // Ticks may outlive the manager; with turn 0 their destructors have nothing left to remove.
    for (auto& [key, group] : std::exchange(groups, {}))
        for (TickData* data : group.Data) data->turn = 0;
}

Routine TimerManager::RunTick(TimerKey key) {
    for (;;) {
        co_yield key.second == 0 ? NextFrame() : Seconds(key.second);
        // A tick may remove others, itself or the whole group. Whoever registers during the pass waits for
        // the next one.
        uint64_t last = turns, turn = 0;
        // Searches afresh after each action. With turns 1, 2 and 3, if the first removes 2 and
        // registers 4, then 3 runs next and 4 waits, being above last.
        for (TickData* next; (next = Next(key, turn)) && next->turn <= last;) {
            turn = next->turn;
            next->Action.Try();
        }
    }
}

TickData* TimerManager::Next(TimerKey key, uint64_t after) const {
    auto group = groups.find(key);
    if (group == groups.end()) return nullptr;
    auto& data = group->second.Data;
    auto next = std::ranges::upper_bound(data, after, {}, &TickData::turn);
    return next == data.end() ? nullptr : *next;
}
