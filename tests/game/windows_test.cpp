// Every window lets go of a player who has nothing but a finger.
#include "app/boot/main_game_manager.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/accounts.h"
#include "app/screens/requests/board.h"
#include "app/screens/requests/boosts.h"
#include "app/screens/requests/events.h"
#include "app/screens/requests/progress.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "app/screens/requests/specials.h"
#include "features/board/recipe_book.h"
#include "features/rookie/ui_rewards_ads.h"
#include "features/settings/ui_language.h"
#include "features/settings/ui_setting.h"
#include "features/specials/collection/ui_collection_special.h"
#include "game/event_test.h"
#include "platform/screen/widgets.h"
#include "progress/renovation/ui_map.h"
#include "restaurant/floor/registries.h"
#include "restaurant/stations/machines.h"
#include "save/machines_save.h"

namespace {
// Fixture for opening windows one at a time through a request and then getting out of them by
// touch alone. Leave does the whole round trip and forces shut whatever remains, so successive
// calls in a test don't inherit each other's windows.
class Windows : public GameTest {
  protected:
    template <class View>
    static void Leave(const Request<View>& request = {}) {
        MainGameScene::S()->Show<View>(request);
        Driver::Pass(3);
        // The type name serves only to label failures, since one helper covers many windows; its
        // spelling depends on the compiler, so nothing should compare it.
        const std::string name = typeid(Request<View>).name();
        EXPECT_FALSE(MainGameScene::S()->Open().empty()) << name;
        // The open list is read afresh each round because a tap may uncover or raise another
        // window. Six taps is the cap, so a window that never closes fails the test instead of
        // hanging it.
        for (int taps = 0; taps < 6 && !MainGameScene::S()->Open().empty(); taps++) {
            Button* way = nullptr;
            // Takes the first button found unless one ranked Close turns up, and a later Close
            // replaces an earlier one. With plain A, Close B, plain C, A is picked first, B
            // replaces it and C is passed over.
            for (Button* button : MainGameScene::S()->Open().back()->Host().AllBelow<Button>(false))
                if (!way || button->Rank() == ButtonRank::Close) way = button;
            // A window without buttons has to yield to a touch at a fixed point on the screen.
            way ? Touch(way->Host()) : Touch(Vec2{40, 300});
            Driver::Pass(1);
        }
        // The streamed part runs only on failure, so Picture is called just then; the comma drops
        // its result and prints the name. EXPECT, unlike ASSERT, lets the clean-up below still
        // run.
        EXPECT_TRUE(MainGameScene::S()->Open().empty()) << (Picture(name), name);
        while (!MainGameScene::S()->Open().empty()) MainGameScene::S()->Open().back()->Hide();
    }
};
}  // namespace

TEST_F(Windows, CanAllBeLeftByTouch) {
    KnowFirstSteps();
    Driver::Pass(2);
    Leave<UISetting>();
    Leave<UILanguage>();
    Leave<UIGiftCode>();
    Leave<UIUpgrades>();
    Leave<UICollection>();
    Leave<UIInforEquipment>({.Id = 6});
    Leave<UICollectionSpecial>();
    Leave<UIIntroduceSpecial>({.Id = 6, .MilestoneStar = 0, .Star = 2});
    Leave<UIInfoHelper>({{1, 0, 2, 5}, {}});
    Leave<UICollectionDish>();
    Leave<UIInforDish>({1});
    Leave<UILoot>({{LootData("Currency;Diamond;5")}});
    Leave<UIInforChest>({ChestType::Golden});
    Leave<UIRewardsAds>();
    Leave<UIOperation>();
    Leave<UITotalBoostProfit>();
    Leave<UIMap>();
    Leave<UIShop>({ShopStatus::Gem});
    Leave<UIPackageItem>({PackageType::Daily});
    Leave<UIGrowthPack>({0});
}

// Nothing is closed between the two stations: the second touch lands while the first station's
// window is still up, and that single tap must change the title from Soda to Pizza.
TEST_F(Windows, OfAStationGiveWayToTheNextWithOneTap) {
    KnowFirstSteps();
    for (Machines* station : Registry::Machines.Values())
        if (!station->Save()->IsOpen) station->Unlock(false);
    Driver::Pass(5);
    for (auto [station, dish] : {std::pair{1, "Soda"}, {0, "Pizza"}}) {
        Touch(Registry::Machines.Get(station)->UpgradeButton());
        Driver::Pass(1);
        // Stops here if the title isn't showing, before the next line tries to read it.
        ASSERT_TRUE(Driver::Sees("UIUpgrade/txtName"));
        EXPECT_EQ(Driver::Read("UIUpgrade/txtName"), dish);
    }
}

namespace {
class Ways : public EventTest {
  protected:
    struct Way {
        std::vector<std::string> Taps;
        std::string To;
    };
    // Each route starts with everything closed, so routes don't depend on their order. Only the
    // topmost window after the last tap is compared; windows passed on the way are not checked by
    // name.
    static void Follow(const std::vector<Way>& ways) {
        for (const auto& [taps, to] : ways) {
            CloseAll();
            for (const std::string& button : taps) {
                Driver::Pass(2, 0.1);  // some greet the player first
                Driver::Tap(button);
            }
            // Must be fatal, because back() on an empty list is undefined. It returns from Follow,
            // so the remaining routes are skipped, whereas a wrong name below lets them go on.
            ASSERT_FALSE(MainGameScene::S()->Open().empty()) << to;
            EXPECT_EQ(MainGameScene::S()->Open().back()->Host().Name, to);
        }
    }
};
}  // namespace

TEST_F(Ways, LeadFromTheMainScreenToWhatTheButtonsSay) {
    OpenDuring(EventType::Easter, EventType::Lotto);
    OpenFirstStation();
    Driver::Pass(2);
    Follow({{{"btnGrowthPack"}, "UIAreaPack"},
            {{"btnSeason"}, "UIShop"},
            {{"btnSpecial"}, "UICollectionSpecial"},
            {{"btnRecipes"}, "UICollectionDish"},
            {{"btnUpgrades", "UIUpgrades/OpenMap"}, "UIMap"},
            {{"btnHat", "operationItems/cell0/btnBuy", "UIPopupGem1/GotoShop"}, "UIShop"},
            {{"btnEvent", "UIEasterPack/btnInfo"}, "UIEasterInfo"},
            {{"btnEventSpecial", "UIEventLotto/btnInfor"}, "UIInforEventLotto"}});
}

TEST_F(Ways, OfAJourneyLeadToWhatTheButtonsSay) {
    OpenDuring(EventType::Moon);
    CloseAll();
    for (int lesson : {Lesson::OpenSlots, Lesson::UniverseTasks, Lesson::SlotMachine, Lesson::LeafClover})
        Learn(lesson);
    // A true result isn't taken as arrival; the next line lets time pass until the records show
    // Universe mode, and the buttons are tapped only after that.
    ASSERT_TRUE(MainGameManager::S()->LoadUniverse(false));
    ASSERT_TRUE(Driver::PassUntil([] { return Records().Mode == GameMode::Universe; }, 20));
    Driver::Pass(2);
    CloseAll();
    OpenFirstStation();
    Driver::Pass(2);
    // Five routes share btnSlotMachine as their first tap, which works because Follow closes the
    // machine's window before each one.
    Follow({{{"btnRank", "UIRewardsEvent/ShowInfor"}, "UIInfoRewardUniverse"},
            {{"btnTask", "UITasksUniverse/btnGo"}, "UIUpgrade"},
            {{"btnSlotMachine", "UISlotMachine/btnTip"}, "UIRewardsTip"},
            {{"btnSlotMachine", "UISlotMachine/btnTasks"}, "UITasksUniverse"},
            {{"btnSlotMachine", "UISlotMachine/btnLadder"}, "UIFrenzyMilestone"},
            {{"btnSlotMachine", "UISlotMachine/btnGift"}, "UIGiftInfomation"},
            {{"btnSlotMachine", "UISlotMachine/btnInfo"}, "UIInforCoinFrenzy"}});
}
