/*
 * Reads the Type and Desc cells of an upgrade into a typed target and builds the Key from both.
 * The type decides how Desc is read, and the alternative then held decides how it is spelled in
 * the Key.
 */
#include "tables/upgrade_rows.h"

namespace {
UpgradeTarget::Target ReadTarget(UpgradeType type, const Row& row) {
    switch (type) {
        case UpgradeType::Profit:
        case UpgradeType::CookingTime:
            return row.Get<DishType>("Desc");
        case UpgradeType::Human:
            return row.Get<std::string>("Desc");
        case UpgradeType::AllProfit:
            // Desc is not read here, so the Key ends in "-0".
            return 0;
        case UpgradeType::Recruit:
            return row.Get<HumanType>("Desc");
        case UpgradeType::Open:
            return row.Get<OpenType>("Desc");
    }
    throw std::invalid_argument("column Type: there is no such upgrade");
}

std::string Name(int number) {
    return std::to_string(number);
}
std::string Name(const std::string& text) {
    return text;
}
template <DescribedEnum E>
std::string Name(E value) {
    std::string_view name = EnumName(value);
    // A value without a name is spelled as its number.
    return name.empty() ? Name(static_cast<int>(value)) : std::string(name);
}
}  // namespace

// Type is declared before Desc, so it is already set when ReadTarget uses it.
UpgradeTarget::UpgradeTarget(const Row& row)
    : Type(row.Get<UpgradeType>("Type")), Desc(ReadTarget(Type, row)) {
    Key = Name(Type) + "-" + std::visit([](const auto& target) { return Name(target); }, Desc);
}

UpgradeEntity::UpgradeEntity(const Row& row) : UpgradeTarget(row) {
    row.Fill(*this);
}
