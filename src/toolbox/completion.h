#pragma once
// How far something has come: a count up to its end, and what a cell of a table asks of a restaurant.
#include "core/enums.h"
#include "core/fields.h"

struct CountData {
    int Current = 0, Max = 0;
    bool IsFull() const { return Current >= Max; }
};

ENUM(EventCompleteType, Unlock, Upgrade, AllUpgrade)

// "Unlock;Sushi", "Upgrade;Sushi;5", "AllUpgrade;12".
struct CompleteEventData {
    EventCompleteType Type = EventCompleteType::Unlock;
    DishType Dish = DishType::Pizza;
    int Level = 0;

    explicit CompleteEventData(std::string_view text) {
        if (text.empty()) return;
        const Fields fields(text);
        Type = fields.Enum<EventCompleteType>(0);
        if (fields.Count() < 2) return;
        const bool all = Type == EventCompleteType::AllUpgrade;
        if (!all) Dish = fields.Enum<DishType>(1);
        if (all || fields.Count() > 2) Level = fields.Int(fields.Count() > 2 ? 2 : 1);
    }
};
