// A whole year of events: somebody comes by every few days, and plays with whatever has a badge.
#include "app/hud/ui_main_game.h"
#include "app/hud/ui_noti.h"
#include "game/player.h"
#include "platform/screen/scroll.h"
#include "save/map_save.h"

namespace {
class Visits : public PlayerTest {
  protected:
    void SetUp() override {
        if (!std::getenv("ZESTORIA_HOURS")) GTEST_SKIP() << "takes hours of play";
        PlayerTest::SetUp();
        for (int lesson = 1; lesson < 400; lesson++) Records().Tutorial.Complete.push_back(lesson);
        Records().Tutorial.Save();
        holds = 1.5;
        Records().Map.Zone = 1;
        Records().Map.Level = 2;
        Records().Map.NextLevel();
        Records().NextMap();
    }
    void TearDown() override {
        if (!IsSkipped()) PlayerTest::TearDown();
    }

    static bool Calls(const UIButton& button) {
        const auto all = button.Host().AllBelow<UINoti>(true);
        return std::ranges::any_of(all, [](const UINoti* badge) { return badge->IsNoti; });
    }
    // Not every window lets him go before he has answered it.
    static void Leave() {
        for (int i = 0; i < 60 && (!MainGameScene::S() || !MainGameScene::S()->Open().empty()); i++) {
            if (i % 5 == 4)
                Answer();
            else
                Touch::Back();
            Driver::Pass(0.3, Frame);
        }
    }
    // Touches whatever is there but the prices in money, here and there; then he leaves.
    static void LookThrough() {
        for (int i = 0; i < 160; i++) {
            auto* scene = MainGameScene::S();
            if (!scene || scene->Open().empty()) return;
            if (Driver::Sees("UITutorial/hand")) {
                Hold(Driver::Find("UITutorial/hand"));
                continue;
            }
            std::vector<Object*> things;
            for (const Touchable* thing : scene->Open().back()->Host().AllBelow<Touchable>(false)) {
                const auto* button = thing->Host().Get<Button>();
                if (!button || (button->Interactable() && button->Rank() != ButtonRank::Close &&
                                !button->Says().starts_with("$")))
                    things.push_back(&thing->Host());
            }
            if (things.empty()) break;
            const Ref<Object> thing =
                things[static_cast<size_t>(Random::Uniform() * static_cast<double>(things.size()))];
            if (auto* list = thing->GetAbove<ScrollView>(); list && &list->Host() != thing)
                list->SetOffset(list->Offset() + CanvasPlace(*thing).y - CanvasSize.y / 2);
            Driver::Pass(0.1, Frame);
            if (!thing) continue;
            const auto anywhere = [] { return static_cast<float>(Random::Uniform() - 0.5) * 0.9f; };
            Touch(CanvasPlace(*thing) + Vec2{thing->Size.x * anywhere(), thing->Size.y * anywhere()});
            Driver::Pass(0.3, Frame);
        }
        Leave();
    }
};
}  // namespace

TEST_F(Visits, OfAYearAlwaysFindAWayBack) {
    std::set<std::string> seen;
    for (int day = 0; day < 364; day += 3) {
        Open(DateTime::Utc(2026, 12, 14, 12).AddDays(day));
        Driver::Pass(4, Frame);
        Leave();
        std::vector<std::string> names;
        for (const UIButton* button : UIMainGame::S()->Host().AllBelow<UIButton>(false))
            if (Calls(*button)) names.push_back(button->Host().Name);
        for (const std::string& name : names) {
            if (!Driver::Sees(name)) continue;
            seen.insert(name);
            Touch(Driver::Find(name));
            Driver::Pass(0.5, Frame);
            LookThrough();
            ASSERT_TRUE(MainGameScene::S() && MainGameScene::S()->Open().empty())
                << (Picture("stuck"), name) << " on day " << day;
        }
    }
    EXPECT_GT(seen.size(), 6u);
}
