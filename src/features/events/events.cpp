/*
 * Registers what the live events add to the game: icons and buttons with their badges, windows,
 * purchase rewards and the calendar. OfferEvents mostly hands over types and callbacks, and the
 * work follows when a scene runs them. The calendar is then read at once, again when one of its
 * two lessons is completed, and every 10 seconds by FollowCalendar while no window is open.
 * ShowLate presents gifts left from ended events, both at the start of the scene and in that loop.
 */
#include "features/events/events.h"

#include "app/hud/ui_main_game.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "core/tutorials.h"
#include "features/events/badges.h"
#include "features/events/event_loop.h"
#include "features/events/holidays/holidays.h"
#include "features/events/lotto/lotto.h"
#include "features/events/season.h"
#include "features/events/summer_balloon.h"
#include "features/events/ui_digging.h"
#include "features/events/ui_event_daily.h"
#include "features/events/ui_event_pack.h"
#include "features/events/ui_event_shop.h"
#include "features/events/ui_icon_event.h"
#include "save/datasave_manager.h"

namespace {
// Waits until the player is home again: what came with the gifts lies in the records there.
void ShowLate(MainGameScene& scene) {
    if (DataManager::Save->Mode != GameMode::Normal) return;
    if (const std::vector<Given> late = Season::TakeLate(); !late.empty())
        scene.Show<UILoot>({.Rewards = Loot::Bought(late), .Why = "The event is over"});
}

// An event that is over gives way as soon as no window shows it.
Routine FollowCalendar(Ref<MainGameScene> scene) {
    // Waits first, because the calendar has just been read when this routine is started. With a
    // window open the round is skipped and tried again 10 seconds later. Init comes before
    // ShowLate, so gifts left by an event that it ends can be shown in the same round.
    while (true) {
        co_yield Seconds(10);
        if (!scene->Open().empty()) continue;
        EventLoop::Init();
        ShowLate(*scene);
    }
}
}  // namespace

void OfferEvents() {
    OfferEvent<UIIconEventValentine, UINotiValentine>(EventType::Valentine);
    OfferEvent<UIIconEventEaster, UINotiEaster, UINotiDailyEaster>(EventType::Easter);
    OfferEvent<UIIconEventHelloSummer, UINotiHelloSummer, UINotiDailyHelloSummer>(EventType::HelloSummer);
    OfferHolidays();
    OfferLotto();
    MainGameScene::OfferPart([](MainGameScene& scene) {
        EventLoop::Init();
        Routines::StartFor(&scene, FollowCalendar(&scene), Segment::Real);
        // Init does nothing before the first lesson and skips special events before the second.
        // Completing either one therefore reads the calendar again, without waiting for
        // FollowCalendar.
        for (int lesson : {Lesson::Events, Lesson::EventsSpecial})
            Tutorials::S().RegisterComplete(lesson, Callback<>(&scene, &EventLoop::Init));
    });
    MainGameScene::OfferStart(MainGameScene::Start::SeasonEnd, &ShowLate);
    UIMainGame::Offer<UIIconEventNormal>("btnEvent");
    UIMainGame::Offer<UIIconEventSpecial>("btnEventSpecial");
    UIMainGame::Offer<UIButtonEasterMiniGame, UINotiCurrencyShovel<EventType::Easter>>("btnDigging");
    UIMainGame::Offer<UIButtonHelloSummerMiniGame, UINotiCurrencyShovel<EventType::HelloSummer>>(
        "btnDiggingSummer");
    UIMainGame::Offer<UIButtonHollyJolly, UINotiHollyJolly>("btnHollyJolly");
    // The braced list needs one pointer type, so the four Of functions must share a signature.
    for (auto* sells : {&ValentinePurchaseReward::Of, &HollyJollyPurchaseReward::Of,
                        &EasterPurchaseReward::Of, &HelloSummerPurchaseReward::Of})
        PurchaseRewardFactory::Offer(sells);
    MainGameScene::OfferPart([](MainGameScene& scene) { scene.Host().Add<UICollectionBallon>(); });
    MainGameScene::Offer<UIValentinePack, UIHollyJollyPack, UIEasterPack, UIHelloSummerPack>();
    MainGameScene::Offer<UIValentineShop, UIHollyJollyShop, UIEasterShopCarrot,
                         UIHelloSummerShopWatermelon>();
    MainGameScene::Offer<UIValentineInfo, UIHollyJollyInfo, UIEasterInfo, UIHelloSummerInfo>();
    MainGameScene::Offer<UIEasterDaily, UIHelloSummerDaily>();
    MainGameScene::Offer<UIMiniGameEaster, UIMiniGameEasterShop, UIMiniGameEasterInfo>();
    MainGameScene::Offer<UIMiniGameHelloSummer, UIMiniGameHelloSummerShop, UIMiniGameHelloSummerInfo>();
    MainGameScene::Offer<UIWaitEvent, UIFoundItSummer, UIPopupMilestoneHelloSummer, UIPopupBallonSummer>();
}
