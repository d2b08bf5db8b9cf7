#pragma once
// Somebody in the fourth restaurant who knows all lessons, and a calendar that a test may change.
#include "app/screens/main_game_scene.h"
#include "game/fixture.h"
#include "save/events/remote_config_save.h"
#include "save/map_save.h"
#include "save/remote_values.h"

class EventTest : public GameTest {
  protected:
    void SetUp() override {
        GameTest::SetUp();
        calendar = RemoteValues::Get("EventLoop");
        LiveIn(0, 3);
        KnowAllLessons();
    }
    void TearDown() override {
        RemoteValues::Set("EventLoop", calendar);
        GameTest::TearDown();
    }
    // The time between was real: the clock is believed at once.
    static void Open(int hour = 9) { Open(DateTime::Utc(2026, 5, 4, hour)); }
    static void Open(DateTime moment) {
        ForgetClock();
        GameTest::Open(moment);
    }
    // One that runs gives way, whatever the calendar said of its end.
    static void EndEvents() {
        for (EventLoopSave* slot :
             std::initializer_list<EventLoopSave*>{&Records().EventLoop, &Records().EventLoopSpecial}) {
            slot->CurrentEventLastTime = 0;
            slot->Save();
        }
    }
    // On the fourth of May, with both events since the first.
    static void OpenDuring(EventType normal, EventType special = EventType::None) {
        const auto row = [](EventType event, const char* rest) {
            return R"({"Name":")" + std::string(EnumName(event)) + R"(",)" + rest + "}";
        };
        const bool two = special != EventType::None;
        RemoteValues::Keep(
            "EventLoop",
            R"({"StartDate":"01-05-2026 00:00:00","Events":[)" +
                row(normal, two ? R"("Duration":60)" : R"("Duration":30)") + R"(],"Specials":[)" +
                (two ? row(special, R"("BeginDate":"01-05-2026 00:00:00","Duration":30)") : "") + "]}");
        EndEvents();
        Open();
    }
    // Whatever opened by itself.
    static void CloseAll() {
        for (int i = 0; i < 5; i++) {
            for (const Ref<UIView>& view : std::vector(MainGameScene::S()->Open()))
                if (view) view->Hide();
            Driver::Pass(0.3);
        }
    }

    std::string calendar;  // the game's own
};
