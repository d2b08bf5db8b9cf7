/*
 * Registers four short events, each with an icon, and the windows that belong to them. Three icons
 * also get a badge, whose condition comes from the point shops or from SpendGems.
 */
#include "features/events/holidays/holidays.h"

#include "app/screens/main_game_scene.h"
#include "features/events/badges.h"
#include "features/events/holidays/point_shop.h"
#include "features/events/holidays/spend_gems.h"
#include "features/events/holidays/thanksgiving.h"
#include "features/events/holidays/ui_infor_event.h"
#include "features/events/ui_icon_event.h"

namespace {
using UINotiRewardSpentGem1 = UINotiEvent<EventType::SpendGem1, &SpendGems::GiftWaits>;
// The plus turns the lambda into a plain function pointer. Ask deduces its answer type from such a
// pointer and couldn't do so from the lambda itself.
template <EventType event>
using UINotiPresent = UINotiEvent<event, +[] { return PresentWaits(event); }>;
}  // namespace

void OfferHolidays() {
    using UIIconEventSpendGem1 = UIIconEventOf<UIEventSpendGem1>;
    using UIIconEventThanksGiving = UIIconEventOf<UIEventThanksGiving>;
    OfferEvent<UIIconEventPoint<UIEventNoel>, UINotiPresent<EventType::Noel>>(EventType::Noel);
    OfferEvent<UIIconEventPoint<UIEventJerwelry>, UINotiPresent<EventType::Jerwelry>>(EventType::Jerwelry);
    // Of the four, this event alone also hands over a function for its end.
    OfferEvent<UIIconEventSpendGem1, UINotiRewardSpentGem1>(EventType::SpendGem1, &SpendGems::End);
    OfferEvent<UIIconEventThanksGiving>(EventType::ThanksGiving);
    MainGameScene::Offer<UIEventNoel, UIEventJerwelry, UIEventSpendGem1, UIEventThanksGiving,
                         UIInforEventNoel, UIInforEventJerwelry, UIInfoThanksGiving>();
}
