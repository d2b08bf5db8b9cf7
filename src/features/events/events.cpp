#include "features/events/events.h"

#include "app/hud/ui_main_game.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "core/tutorials.h"
#include "features/events/event_loop.h"
#include "features/events/holidays/holidays.h"
#include "features/events/lotto/lotto.h"
#include "features/events/season.h"
#include "features/events/ui_digging.h"
#include "features/events/ui_event_daily.h"
#include "features/events/ui_event_pack.h"
#include "features/events/ui_event_shop.h"
#include "features/events/ui_icon_event.h"

void OfferEvents() {
    for (EventType type : {EventType::Valentine, EventType::Easter, EventType::HelloSummer})
        LiveEvents()[type] = {.Open = [type] { MainGameScene::S()->Show<UIEventPack>({type}); },
                              .Waits =
                                  [type] {
                                      const Season& season = Season::Of(type);
                                      return season.Waits() ||
                                             (!season.Table().Dailies.empty() && season.Saved().Waits());
                                  }};
    OfferHolidays();
    OfferLotto();
    MainGameScene::OfferPart([](MainGameScene& scene) {
        EventLoop::Init();
        for (int lesson : {Lesson::Events, Lesson::EventsSpecial})
            Tutorials::S().RegisterComplete(lesson, Callback<>(&scene, &EventLoop::Init));
    });
    MainGameScene::OfferStart(MainGameScene::Start::SeasonEnd, [](MainGameScene& scene) {
        if (const std::vector<Given> late = Season::TakeLate(); !late.empty())
            scene.Show<UILoot>({Loot::Bought(late)});
    });
    UIMainGame::Offer<UIIconEventOf<false>, UINotiEventOf<false>>("btnEvent");
    UIMainGame::Offer<UIIconEventOf<true>, UINotiEventOf<true>>("btnEventSpecial");
    UIMainGame::Offer<UIButtonDigging>("btnDigging");
    UIMainGame::Offer<UIButtonHollyJolly, UINotiHollyJolly>("btnHollyJolly");
    MainGameScene::Offer<UIWaitEvent, UIEventPack, UIEventShop, UIEventDaily, UIEventInfo, UIDigging,
                         UIFoundIt>();
}
