/*
 * Reads the tuning texts and wipes what an event kept when it begins again. ResetEvent first
 * clears what depends on the kind of event, its points and universe, then the records of that one
 * event, and finally prepares the shop and the slot. Most records go through BeginAnew, while the
 * purse, shop and tutorial are shared with the rest of the game and lose only their part.
 */
#include "save/events/remote_config_save.h"

#include <algorithm>

#include "core/constant.h"
#include "core/record.h"
#include "platform/devices/store.h"
#include "platform/texts.h"
#include "save/datasave_manager.h"
#include "save/events/daily_save.h"
#include "save/events/event_dig_save.h"
#include "save/events/event_save.h"
#include "save/events/lotto_save.h"
#include "save/events/spend_gem_save.h"
#include "save/events/thanksgiving_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/user_save.h"
#include "save/shop/event_goods.h"
#include "save/shop/shop_save.h"
#include "save/tutorial_save.h"

RECORD(RemoteConfigSave)

std::string RemoteConfigSave::Value(const std::string& name) {
    return RemoteValues::Get(name);
}
std::string RemoteConfigSave::Lower(const std::string& name) {
    // The leading colons are needed: without them the method would call itself without end.
    return ::Lower(Value(name));
}

namespace {
// Clear can leave a record without its entries, such as the steps of a ladder; Fix lays them out
// again from the tables before the record is stored.
void BeginAnew(BaseDataSave& record) {
    record.Clear();
    record.Fix();
    record.Save();
}
}  // namespace

bool RemoteConfigSave::CheckEnableEvent(EventType type) const {
    // An event that is merely announced or already over does not count.
    return std::ranges::any_of(EventSlot::Both(),
                               [&](const EventSlot& slot) { return slot.IsOpen() && slot.Type() == type; });
}

bool RemoteConfigSave::CheckGameModeEventUniverse(::Universe universe) const {
    return UniverseSlot::IsAway() && UniverseSlot::Played().Theme() == universe;
}

void RemoteConfigSave::ResetEvent(EventType type, bool special) {
    DatasaveManager& records = *DataManager::Save;
    // Lives until the method returns, so all the saves below fall within it.
    Store::Batch batch;
    if (Constant::Event2Point.Has(type)) ClearPoint(special);
    if (Constant::Event2Universe.Has(type)) {
        // Both slots share the one HollyJolly record. It is kept if the other slot's event has the
        // universe Noel_New, even when that event is not open.
        const bool christmas = EventSlot::Of(!special).Universe() == ::Universe::Noel_New;
        special ? records.ClearUniverseSpecial() : records.ClearUniverse();
        if (!christmas) BeginAnew(records.HollyJolly);
    }
    if (type == EventType::Valentine) BeginAnew(records.Valentine);
    if (type == EventType::SpendGem1) BeginAnew(records.SpendGem1);
    if (type == EventType::ThanksGiving) BeginAnew(records.ThanksGiving);
    if (type == EventType::Lotto) {
        // What is cleared in User here and in the branches below is covered by the User.Save near
        // the end.
        records.User.ClearLotto();
        records.Shop.ClearLotto();
        BeginAnew(records.AchievementLotto);
        BeginAnew(records.MerchantLotto);
        BeginAnew(records.SpinLotto);
        BeginAnew(records.DailyLotto);
    } else if (type == EventType::Easter) {
        records.User.ClearEaster();
        BeginAnew(records.Easter);
        BeginAnew(records.MiniGameEaster);
    } else if (type == EventType::HelloSummer) {
        records.User.ClearHelloSummer();
        BeginAnew(records.HelloSummer);
        BeginAnew(records.MiniGameHelloSummer);
    }
    if (type == EventType::Easter || type == EventType::HelloSummer) {
        // The lessons of digging are kept per slot, not per event, hence the slot is passed on.
        records.Tutorial.ClearTutMiniGamePoint(special);
        records.Tutorial.Save();
    }
    records.Shop.BeginEvent(type);
    records.Shop.Save();
    // Has to follow the clears, or they would wipe what it puts into those records, and to precede
    // User.Save, so that the purse is stored in its final state.
    EventGoods::GiveLate(type, special);
    records.User.Save();
    // This is a reference into RemoteConfig, so the Save below stores it.
    EventSlot::Of(special).ClickedIcon = false;
    Save();
}

void RemoteConfigSave::ClearPoint(bool special) {
    UserSave& user = DataManager::Save->User;
    user.ClearPoint(special);
    user.Fix();
    // Saves by itself, as it can also be called outside ResetEvent.
    user.Save();
}
