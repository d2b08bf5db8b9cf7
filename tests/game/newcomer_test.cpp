// Somebody who has never seen the game.
#include "app/blocks/gift_pass.h"
#include "app/screens/requests/newcomers.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "game/player.h"
#include "save/collection_save.h"
#include "save/helper_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/rookie_save.h"
#include "save/special_save.h"

namespace {
class FirstHour : public PlayerTest {
  protected:
    // Looks at the list, and does what it asks for besides playing: chests, equipment.
    static void DoMissions() {
        while (Answer()) {
        }
        if (Driver::Sees("UITutorial/hand") || !Driver::Sees("btnRookie")) return;
        auto tap = [](const std::string& name) {
            if (!Driver::Sees(name)) return false;
            Object& object = Driver::Find(name);
            auto* button = object.Get<Button>();
            if (button && button->Says().empty()) return false;
            Touch(object);
            Driver::Pass(0.5, Frame);
            return true;
        };
        auto close = [] {
            for (int i = 0; i < 60 && MainGameScene::S() && !MainGameScene::S()->Open().empty(); i++) {
                if (Driver::Sees("btnOpenChest") && !Driver::Sees("btnCollect")) {
                    Driver::Pass(1, Frame);
                    if (Driver::Sees("btnSkip")) Touch(Driver::Find("btnSkip"));
                    Driver::Pass(3, Frame);
                } else {
                    Touch::Back();
                    Driver::Pass(0.3, Frame);
                    if (Driver::Sees("btnCollect")) Touch(Driver::Find("btnCollect"));
                }
            }
        };
        auto& user = Records().User;
        // The shop: keys first, then what diamonds are for.
        if (Driver::Sees("btnShop") && Tutorials::S().IsComplete(Lesson::Shop)) {
            for (const char* key : {"season/buttonKey", "items/cell1/buttonKey", "items/cell0/buttonKey"}) {
                MainGameScene::S()->Show<UIShop>({ShopStatus::Chest});
                Driver::Pass(0.5, Frame);
                tap("UIShop/" + std::string(key));
                close();
            }
            if (user.Currency[CurrencyType::Diamond] >= 60) {
                MainGameScene::S()->Show<UIShop>({ShopStatus::Chest});
                Driver::Pass(0.5, Frame);
                tap("UIShop/items/cell0/btnBuy");
                close();
            }
        }
        for (int id : Records().Collection->Equipment.Keys())
            if (Tutorials::S().IsComplete(Lesson::Collection) && Records().Collection->CanLevelUp(id)) {
                MainGameScene::S()->Show<UIInforEquipment>({id});
                Driver::Pass(0.5, Frame);
                tap("UIInforEquipment/btnLevelUp");
                close();
            }
        MainGameScene::S()->Show<UIRookie>();
        for (int day = 0; day <= std::min(Records().Rookie.Day, 6); day++) {
            const Object& days = Driver::Find("UIRookie/tabs");
            Touch(CanvasPlace(days) + Vec2{days.Size.x * ((static_cast<float>(day) + 0.5f) / 7 - 0.5f), 0});
            while (tap("UIRookie/dsv/cell0/btnClaim")) {
            }
        }
        for (int gift = 0; gift < 8; gift++) {
            if (!MainGameScene::S()->IsShow<UIRookie>()) MainGameScene::S()->Show<UIRookie>();
            Driver::Pass(0.3, Frame);
            Object& pass = Driver::Find("UIRookie/rewards");
            Touch(CanvasPlace(pass) + pass.Get<UIGiftPass>()->PlaceOf(gift));
            Driver::Pass(0.3, Frame);
            if (MainGameScene::S()->Open().size() > 1) close();
        }
        close();
    }
};
}  // namespace

TEST_F(FirstHour, LeadsFromAnEmptyStoreIntoTheSecondRestaurant) {
    double begin = 0;
    std::string road;
    auto reach = [&](const std::string& what, double minutes, const std::function<bool()>& happened) {
        bool reached = ActUntil(happened, minutes);
        if (begin == 0) begin = Time::Real();
        road += what + " " + MathExtension::Show(TimeSpan::FromSeconds(Time::Real() - begin)) + "\n";
        return reached;
    };
    auto open = [](int dish) { return [dish] { return Records().Machine->Get(dish).IsOpen; }; };
    EXPECT_TRUE(reach("Pizza", 1, open(0)));
    EXPECT_TRUE(reach("Soda", 3, open(1))) << road;
    EXPECT_TRUE(reach("Lasagne", 6, open(2))) << road;
    EXPECT_TRUE(reach("Coffee", 10, open(4))) << road;
    EXPECT_TRUE(reach("renovated", 30, [] { return Records().Map.Level == 1; })) << road;
    EXPECT_TRUE(reach("Spaghetti", 3, open(3))) << road;
    double before = Coins();
    EXPECT_TRUE(Driver::PassUntil([&] { return Coins() > before; }, 60)) << "nobody pays";

    // And on through two countries, where there is time for it. Without equipment the next one takes days.
    for (int map = 2; map < 15 && std::getenv("ZESTORIA_HOURS"); map++) {
        ASSERT_TRUE(reach(std::to_string(map / 7) + "." + std::to_string(map % 7), 600,
                          [map] { return Records().Map.Zone == map / 7 && Records().Map.Level == map % 7; }))
            << (Picture("stuck"), road) << Driver::ReadAll();
        // His first special joined him on 0.3, his first helper on 0.4.
        if (map == 4) EXPECT_NE(Records().Special->Rend[0], -1);
        if (map == 5) EXPECT_TRUE(Records().Helper.Helper);
    }
    std::cout << road;
    Picture("newcomer");
}

// An hour a day, without an ad.
TEST_F(FirstHour, OfSevenDaysBringsAllGiftsForNewPlayers) {
    if (!std::getenv("ZESTORIA_HOURS")) GTEST_SKIP() << "takes hours of play";
    const RookieSave& rookie = Records().Rookie;
    std::string road;
    for (int day = 0; day < 9 && rookie.Rewarded.size() < 8; day++) {
        for (int part = 0; part < 12; part++) {
            ActUntil([] { return false; }, 5);
            if (rookie.Enable()) DoMissions();
        }
        road += Format("day {0}: map {1}.{2}, {3} points, {4} gifts, {5} diamonds\n",
                       {day + 1, Records().Map.Zone, Records().Map.Level, rookie.Point,
                        rookie.Rewarded.size(), Records().User.Currency[CurrencyType::Diamond]});
        const DateTime tomorrow = DateTimeStatic::UtcNow().AddSeconds(23 * 3600);
        Engine::Reset();
        Driver::SetClock(tomorrow);
        Zestoria::Start();
        ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnTap2Play"); }, 10));
        Driver::Tap("btnTap2Play");
        Driver::Pass(1);
    }
    std::cout << road;
    EXPECT_EQ(rookie.Rewarded.size(), 8u);
}
