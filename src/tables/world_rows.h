#pragma once
// Guests and passers-by, what they say, and how many texts there are for what.
#include "tables/item_rows.h"

// When a VIP guest comes. Times are seconds.
struct VipEntity {
    TypeVip Type = TypeVip::Rexmond;
    int64_t Spawn = 0;     // until the guest comes
    int64_t SpawnOld = 0;  // the same for who has bought that there are no more ads
    int64_t Destroy = 0;   // how long the guest stays
    CurrencyType Currency = CurrencyType::Coin;
    int Zone = 0, Level = 0;  // the first map on which the guest comes
};
MEMBERS(VipEntity, Type, Spawn, SpawnOld, Destroy, Currency, Zone, Level)
using DB_Vip = RowsOf<"Vip">;
using VipTable = KeyedTable<DB_Vip, VipEntity, &VipEntity::Type>;

struct ChatEntity {
    ChatType Type = ChatType::StartTakeOrder;
    RateArray Ratio;  // of each line
};
MEMBERS(ChatEntity, Type, Ratio)
using DB_Chat = RowsOf<"Chat">;
using ChatTable = KeyedTable<DB_Chat, ChatEntity, &ChatEntity::Type>;

struct OutSideEntity {
    OutSideType Type = OutSideType::Taxi;
    float Speed = 0;  // units a second
};
MEMBERS(OutSideEntity, Type, Speed)
using DB_OutSide = RowsOf<"OutSide">;
using OutSideTable = KeyedTable<DB_OutSide, OutSideEntity, &OutSideEntity::Type>;

// One of the helpers that offer themselves.
struct HelperEntity {
    RateArray Star;  // the milestone that the helper has reached
};
MEMBERS(HelperEntity, Star)
using DB_Helper = RowsOf<"Helper">;
using HelperTable = ListTable<DB_Helper, HelperEntity>;

struct TitleNotificationEntity {
    NotificationType Type = NotificationType::Default;
    int Desc = 0;  // the EventType that it speaks of; 0 for Default and Rookie
    int Max = 0;   // number of texts

    explicit TitleNotificationEntity(const Row& row);
    static int KeyOf(NotificationType type, int desc) { return static_cast<int>(type) * 100 + desc; }
    int Key() const { return KeyOf(Type, Desc); }
};
using DB_Notification = RowsOf<"Notification">;
using NotificationTable = KeyedTable<DB_Notification, TitleNotificationEntity, &TitleNotificationEntity::Key>;
