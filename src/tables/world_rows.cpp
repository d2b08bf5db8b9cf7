/*
 * Reads a notification row; Desc is read only for types above Rookie and otherwise stays 0, making
 * Key Type * 100.
 */
#include "tables/world_rows.h"

TitleNotificationEntity::TitleNotificationEntity(const Row& row)
    : Type(row.Get<NotificationType>("Type")), Max(row.Get<int>("Max")) {
    if (EnumName(Type).empty()) throw std::invalid_argument("column Type: there is no such notification");
    if (Type > NotificationType::Rookie) Desc = static_cast<int>(row.Get<EventType>("Desc"));
}
