// Somebody who has never seen the game: he does what the hand points at, and otherwise buys the cheapest
// thing that he can afford, all by touching the screen.
#include "app/blocks/gift_pass.h"
#include "app/boot/ui_loading.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/newcomers.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "game/fixture.h"
#include "platform/world/time.h"
#include "restaurant/crew/gift_box.h"
#include "restaurant/floor/registries.h"
#include "restaurant/stations/machines.h"
#include "save/collection_save.h"
#include "save/helper_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/rookie_save.h"
#include "save/special_save.h"
#include "save/upgrades_save.h"
#include "tables/database_manager.h"

namespace {
class FirstHour : public GameTest {
  protected:
    // Whatever opened by itself is taken, else closed.
    static bool Answer() {
        auto* scene = MainGameScene::S();
        if (!scene || scene->Open().empty()) return false;
        if (scene->IsShow<UILoading>()) {  // on the way to the next restaurant
            Driver::Pass(0.5, Frame);
            return true;
        }
        UIView& view = *scene->Open().back();
        for (Button* button : view.Host().AllBelow<Button>(false))
            if (button->Interactable() && button->Rank() != ButtonRank::Close &&
                button->Rank() != ButtonRank::Ad && !button->Says().starts_with("$") &&
                button->Says() != "Beside") {  // its middle lies below the window
                Touch(button->Host());
                Driver::Pass(0.5, Frame);
                break;
            }
        if (view.Host().Name == "UICardFlip")  // nobody leaves it without a card
            Touch(Driver::Find("UICardFlip/items"));
        if (auto& open = scene->Open(); !open.empty() && open.back() == &view) Touch::Back();
        Driver::Pass(0.2, Frame);
        return true;
    }

    static void BuyCheapest() {
        double cheapest = Coins();
        std::function<void()> buy;
        auto offer = [&](double price, std::function<void()> how) {
            if (price > cheapest) return;
            cheapest = price;
            buy = std::move(how);
        };
        for (Machines* station : Registry::Machines.Values()) {
            if (station->EnableOpen())
                offer(station->Data.Entity->Unlock, [station] {
                    Touch(station->UnlockButton());
                    if (Driver::Sees("UIUnlock/btnUnlock")) Touch(Driver::Find("UIUnlock/btnUnlock"));
                });
            else if (station->Save()->IsOpen && !station->IsMaxLevel())
                offer(station->Data.GetUpgrade(), [station] {
                    Touch(station->UpgradeButton());
                    if (Driver::Sees("UIUpgrade/btnUpgrade")) Touch(Driver::Find("UIUpgrade/btnUpgrade"));
                });
        }
        auto& upgrades = DataManager::Base->ZoneB.Level().Upgrade;
        for (size_t i = 0; i < upgrades.size(); i++)
            if (!Records().Upgrade->Bought[i] && Driver::Sees("btnUpgrades"))
                offer(upgrades[i].Price, [] {
                    Touch(Driver::Find("btnUpgrades"));
                    Driver::Pass(0.2, Frame);
                    if (Driver::Sees("listUpgrades"))
                        Touch(Driver::Find("listUpgrades").GetBelow<Button>()->Host());
                });
        if (!buy) return;
        buy();
        // What opened by itself meanwhile may not let him go yet; then he answers it.
        for (int i = 0; i < 9 && !Driver::Sees("UITutorial/hand") && MainGameScene::S() &&
                        !MainGameScene::S()->Open().empty();
             i++)
            Touch::Back();
    }

    // On the merge board he learns to merge, makes a dish, and goes back to work.
    static void Merge() {
        std::vector<Object*> pieces;
        for (Object* child : Driver::Find("tray").Children())
            if (child->Name == "piece") pieces.push_back(child);
        if (Driver::Sees("UITutorial/hand") && Driver::Read("UITutorial").find("Drag") != std::string::npos) {
            const Vec2 from = CanvasPlace(*pieces.front()), to = CanvasPlace(*pieces.back());
            Touch::Press(from);
            Driver::Pass(0.1);
            Touch::Move(to);
            Driver::Pass(0.1);
            Touch::Release(to);
        } else if (Driver::Sees("UITutorial/hand")) {
            Touch(Driver::Find("UITutorial/hand"));
        } else if (!Answer() && Tutorials::S().IsComplete(Lesson::CreateDish)) {
            Touch(Driver::Find("btnBack"));
        }
        Driver::Pass(0.5, Frame);
    }

    static void Act() {
        if (!MainGameScene::S()) return Driver::Pass(0.5, Frame);  // on the way to the next restaurant
        if (Driver::Sees("spawnSour") && !MainGameScene::S()->IsShow<UILoading>()) return Merge();
        if (Driver::Sees("UITutorial/hand")) return Touch(Driver::Find("UITutorial/hand"));
        if (Answer()) return;
        // What glows or lies about invites a touch.
        if (auto* box = Scenes::Find<GiftBox>()) return Touch(box->Host());
        if (Driver::Sees("taskMain") && Driver::Read("taskMain").find("Claim") != std::string::npos)
            return Touch(Driver::Find("taskMain"));
        if (Driver::Sees("btnMap") && Coins() >= DataManager::Base->ZoneB.Level().Renovate &&
            Registry::Machines.CheckAllLevelMax())
            return Touch(Driver::Find("btnMap"));
        BuyCheapest();
        Driver::Pass(1, Frame);
    }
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
    static bool ActUntil(const std::function<bool()>& happened, double minutes) {
        for (double end = Time::Real() + minutes * 60; Time::Real() < end; Act())
            if (happened()) return true;
        return happened();
    }

    static constexpr double Frame = 1.0 / 30;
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
