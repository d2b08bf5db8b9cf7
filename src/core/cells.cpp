/*
 * Reads table cells by splitting them into fields: the first names a type, the next gives its
 * value.
 */
#include "core/cells.h"

OwnData::OwnData(std::string_view text) {
    // An empty cell keeps the defaults, so Price stays unset.
    if (text.empty()) return;
    Fields fields(text);
    Type = fields.Enum<OwnType>(0);
    // A currency needs both further fields; "Ads" alone is allowed and leaves Seconds at 0.
    if (Type == OwnType::Currency)
        Price = CurrencyData{fields.Enum<CurrencyType>(1), fields.Number(2)};
    else if (Type == OwnType::Ads && fields.Count() > 1)
        Seconds = fields.Int(1);
}

SkillData::SkillData(std::string_view text) {
    Fields fields(text);
    Skill = fields.Enum<::Skill>(0);
    Value = static_cast<float>(fields.Number(1));
}

TaskData::TaskData(std::string_view text) {
    if (text.empty()) return;
    Fields fields(text);
    Type = fields.Enum<TaskType>(0);
    if (fields.Count() > 1) Dish = fields.Enum<DishType>(1);
}

UpgradeMachineData::UpgradeMachineData(std::string_view text) {
    Fields fields(text);
    Type = fields.Enum<UpgradeMachineType>(0);
    Value = static_cast<float>(fields.Number(1));
}
