#pragma once
// Guests and passers-by, what they say, and how many texts there are for what.
#include "tables/item_rows.h"

// When a VIP guest comes. Times are seconds.
struct VipEntity {
    TypeVip Type = TypeVip::Rexmond;
    int64_t Spawn = 0;     // until he comes
    int64_t SpawnOld = 0;  // the same for who has bought that there are no more ads
    int64_t Destroy = 0;   // that he stays
    CurrencyType Currency = CurrencyType::Coin;
    int Zone = 0, Level = 0;  // the first map on which he comes
};
MEMBERS(VipEntity, Type, Spawn, SpawnOld, Destroy, Currency, Zone, Level)
using VipTable = KeyedTable<TypeVip, VipEntity>;

struct ChatEntity {
    ChatType Type = ChatType::StartTakeOrder;
    RateArray Ratio;  // of each line
};
MEMBERS(ChatEntity, Type, Ratio)
using ChatTable = KeyedTable<ChatType, ChatEntity>;

struct OutSideEntity {
    OutSideType Type = OutSideType::Taxi;
    float Speed = 0;  // units a second
};
MEMBERS(OutSideEntity, Type, Speed)
using OutSideTable = KeyedTable<OutSideType, OutSideEntity>;

// One of the helpers that offer themselves.
struct HelperEntity {
    RateArray Star;  // which milestone he has reached
};
MEMBERS(HelperEntity, Star)
using HelperTable = ListTable<HelperEntity>;

struct TitleNotificationEntity {
    NotificationType Type = NotificationType::Default;
    int Desc = 0;  // the EventType that it speaks of; 0 for Default and Rookie
    int Max = 0;   // number of texts

    explicit TitleNotificationEntity(const Row& row);
    static int KeyOf(NotificationType type, int desc) { return static_cast<int>(type) * 100 + desc; }
    int Key() const { return KeyOf(Type, Desc); }
};
using NotificationTable = KeyedTable<int, TitleNotificationEntity>;  // by KeyOf
