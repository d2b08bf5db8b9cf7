/*
 * Sorts out goods that are of use only in an event, and remembers those whose event runs in
 * neither slot. KeepLate goes through rewards about to be given, renames currency to suit the slot
 * it is for, and notes late goods in the shop's Late list without saving it. GiveLate pays them
 * out from there once a fitting event begins, and saves the shop.
 */
#include "save/shop/event_goods.h"

#include "core/constant.h"
#include "core/date_time.h"
#include "save/datasave_manager.h"
#include "save/events/event_slot.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/user_save.h"
#include "save/shop/shop_save.h"
#include "tables/config.h"

namespace {
// The event without which a currency is worth nothing; None: any journey.
std::optional<EventType> EventOf(CurrencyType currency, ::Point points) {
    switch (currency) {
        case CurrencyType::Ticket:
            return EventType::Lotto;
        case CurrencyType::Sock:
            return EventType::Noel_New;
        case CurrencyType::Shovel_Easter:
            return EventType::Easter;
        case CurrencyType::Shovel_HelloSummer:
            return EventType::HelloSummer;
        case CurrencyType::TicketMachine:
        case CurrencyType::TicketMachine_UniverseSpecial:
            return EventType::None;
        case CurrencyType::Point:
        case CurrencyType::Point2:
            // Points of no known event are treated like ordinary currency and given at once.
            if (points == Point::None) return std::nullopt;
            // The two enums are matched by name, so their entries must be spelled alike.
            return EnumParse<EventType>(EnumName(points));
        default:
            return std::nullopt;
    }
}
bool IsMeant(EventType event, EventType now) {
    return event == EventType::None ? Constant::Event2Universe.Has(now) : event == now;
}
// It runs there, or is still to open.
bool RunsIn(bool special, EventType event) {
    const EventLoopSave& slot = UniverseSlot::Of(special).Event;
    return IsMeant(event, slot.CurrentEventType()) && slot.Ends() > DateTimeStatic::UtcNow();
}
}  // namespace

CurrencyType EventGoods::InSlot(CurrencyType currency, bool special) {
    switch (currency) {
        case CurrencyType::TicketMachine:
        case CurrencyType::TicketMachine_UniverseSpecial:
            return UniverseSlot::Of(special).Ticket;
        case CurrencyType::Point:
        case CurrencyType::Point2:
            return EventSlot::Of(special).Points;
        default:
            return currency;
    }
}

std::vector<LootData> EventGoods::KeepLate(std::vector<LootData> rewards, ::Point points) {
    // What is in time goes into the slot in which its event runs.
    const auto isLate = [&](LootData& reward) {
        auto* goods = reward.As<CurrencyData>();
        const auto event = goods ? EventOf(goods->Type, points) : std::nullopt;
        if (!event) return false;
        // The slot whose name the goods already bear is tried first. A currency with one name for
        // both, such as Sock, counts as the second slot's.
        const bool second = goods->Type == InSlot(goods->Type, true);
        for (bool special : {second, !second})
            if (RunsIn(special, *event)) {
                goods->Type = InSlot(goods->Type, special);
                return false;
            }
        DataManager::Save->Shop.Late.push_back({*event, *goods});
        // All others lie in the purse until their event begins anew. Points would become those of another
        // one.
        return goods->Type == CurrencyType::Point || goods->Type == CurrencyType::Point2;
    };
    std::vector<LootData> now;
    // The test also renames the reward in place, so it has to run before the move.
    for (LootData& reward : rewards)
        if (!isLate(reward)) now.push_back(std::move(reward));
    return now;
}

void EventGoods::GiveLate(EventType begun, bool special) {
    UserSave& user = DataManager::Save->User;
    ShopSave& shop = DataManager::Save->Shop;
    for (const LateReward& late : shop.Late) {
        if (!IsMeant(late.Event, begun)) continue;
        const CurrencyType type = InSlot(late.Goods.Type, special);
        // A balance of -1 is replaced by the base amount first, so that the increase doesn't start
        // from below zero: with a base of 5, three late ones are to make 8.
        if (user.Currency[type] == -1) user.Currency[type] = Config().BaseCurrencyShovel;
        user.IncreaseCurrency(type, late.Goods.Value);
    }
    // Must be the same test as in the loop, so that just what was paid leaves the list and is not
    // paid again.
    if (std::erase_if(shop.Late, [&](const LateReward& late) { return IsMeant(late.Event, begun); }))
        shop.Save();
}
