#include "features/events/holidays/holidays.h"

#include <algorithm>
#include <cmath>

#include "app/screens/main_game_scene.h"
#include "core/observer.h"
#include "features/events/holidays/point_shop.h"
#include "features/events/holidays/spend_gems.h"
#include "features/events/holidays/thanksgiving.h"
#include "features/events/holidays/ui_infor_event.h"
#include "save/datasave_manager.h"
#include "save/spend_gem_save.h"
#include "save/user_save.h"

namespace {
void OnSpend(const SpendResourceEvent& spent) {
    if (spent.CurrencyType == CurrencyType::Diamond)
        DataManager::Save->SpendGem1.SentGem(static_cast<int>(std::lrint(std::clamp(spent.Value, 0., 2e9))));
}
}  // namespace

void OfferHolidays() {
    LiveEvents()[EventType::Noel] = {.Open = [](bool) { MainGameScene::S()->Show<UIEventNoel>(); }};
    LiveEvents()[EventType::Jerwelry] = {.Open = [](bool) { MainGameScene::S()->Show<UIEventJerwelry>(); }};
    LiveEvents()[EventType::SpendGem1] = {.Open = [](bool) { MainGameScene::S()->Show<UIEventSpendGem1>(); },
                                          .Waits = [](bool) { return SpendGems::GiftWaits(); },
                                          .End = &SpendGems::End};
    LiveEvents()[EventType::ThanksGiving] = {
        .Open = [](bool) { MainGameScene::S()->Show<UIEventThanksGiving>(); }};
    MainGameScene::OfferPart(
        [](MainGameScene& scene) {
            RegisterListener<EventID::SpendResource>(Callback<const SpendResourceEvent&>(&scene, &OnSpend));
        },
        true);
    MainGameScene::Offer<UIEventNoel, UIEventJerwelry, UIEventSpendGem1, UIEventThanksGiving,
                         UIInforEventNoel, UIInforEventJerwelry, UIInfoThanksGiving>();
}
