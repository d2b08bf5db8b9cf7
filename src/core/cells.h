#pragma once
// Small structured cells of the configuration tables. A text that can't be read throws std::invalid_argument.
#include <optional>

#include "core/rewards.h"

// How a thing is obtained: "Currency;Diamond;50", or "Ads;3600": one ad, then a wait in seconds.
struct OwnData {
    OwnType Type = OwnType::Currency;
    std::optional<CurrencyData> Price;  // none for an empty cell
    int Seconds = 0;

    OwnData() = default;
    explicit OwnData(std::string_view text);
};

// What a star does for a skill: "TipChance;0.05".
struct SkillData {
    ::Skill Skill = ::Skill::None;
    float Value = 0;

    SkillData() = default;
    explicit SkillData(std::string_view text);
};

// What a task asks for: "Unlock;Soda", "Customer".
struct TaskData {
    TaskType Type = TaskType::Unlock;
    DishType Dish = DishType::Pizza;

    TaskData() = default;
    explicit TaskData(std::string_view text);
};

// What a station gives at a milestone: "Profit;2".
struct UpgradeMachineData {
    UpgradeMachineType Type = UpgradeMachineType::Profit;
    float Value = 0;  // a factor for Profit and CookingTime, a number of machines or diamonds else

    explicit UpgradeMachineData(std::string_view text);
};

// One of several rewards, drawn by weight.
struct RateCurrencyData {
    float Rate = 0;
    CurrencyData Currency;
};
MEMBERS(RateCurrencyData, Rate, Currency)
