#include "features/events/holidays/holidays.h"

#include <algorithm>
#include <cmath>

#include "app/screens/main_game_scene.h"
#include "core/observer.h"
#include "features/events/badges.h"
#include "features/events/holidays/point_shop.h"
#include "features/events/holidays/spend_gems.h"
#include "features/events/holidays/thanksgiving.h"
#include "features/events/holidays/ui_infor_event.h"
#include "features/events/ui_icon_event.h"
#include "save/datasave_manager.h"
#include "save/events/spend_gem_save.h"
#include "save/purse/user_save.h"

namespace {
void OnSpend(const SpendResourceEvent& spent) {
    if (spent.CurrencyType == CurrencyType::Diamond)
        DataManager::Save->SpendGem1.SentGem(static_cast<int>(std::lrint(std::clamp(spent.Value, 0., 2e9))));
}
using UINotiRewardSpentGem1 = UINotiEvent<EventType::SpendGem1, &SpendGems::GiftWaits>;
}  // namespace

void OfferHolidays() {
    using UIIconEventSpendGem1 = UIIconEventOf<UIEventSpendGem1>;
    using UIIconEventThanksGiving = UIIconEventOf<UIEventThanksGiving>;
    OfferEvent<UIIconEventPoint<UIEventNoel>>(EventType::Noel);
    OfferEvent<UIIconEventPoint<UIEventJerwelry>>(EventType::Jerwelry);
    OfferEvent<UIIconEventSpendGem1, UINotiRewardSpentGem1>(EventType::SpendGem1, &SpendGems::End);
    OfferEvent<UIIconEventThanksGiving>(EventType::ThanksGiving);
    MainGameScene::OfferPart(
        [](MainGameScene& scene) {
            RegisterListener<EventID::SpendResource>(Callback<const SpendResourceEvent&>(&scene, &OnSpend));
        },
        true);
    MainGameScene::Offer<UIEventNoel, UIEventJerwelry, UIEventSpendGem1, UIEventThanksGiving,
                         UIInforEventNoel, UIInforEventJerwelry, UIInfoThanksGiving>();
}
