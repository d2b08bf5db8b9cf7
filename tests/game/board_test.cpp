// The merge board and the recipe book, as somebody meets them who has just come to the second country.
#include <cmath>

#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/board.h"
#include "core/date_time.h"
#include "core/tutorials.h"
#include "game/fixture.h"
#include "restaurant/floor/registries.h"
#include "save/creative_save.h"
#include "save/map_save.h"
#include "save/staff/collection_save.h"
#include "tables/datalive_manager.h"

namespace {
// Begins each case in the restaurant of the second country. The board is a place of its own: Enter
// leads there, and LeaveByForce drops the running game and starts it again, so a pair of them
// shows what had really been stored.
class Board : public GameTest {
  protected:
    void SetUp() override {
        GameTest::SetUp();
        LiveIn(1, 0);
        Open();
        Driver::Pass(1);
    }
    static CreativeSave& Creative() { return Records().Creative; }
    static bool OnBoard() { return Driver::Sees("UISpawnDishCreative") || Driver::Sees("spawnSour"); }
    static double& Water() { return Records().User.Currency[CurrencyType::Water]; }
    // Of all pieces that are stored.
    static std::vector<int> Levels() {
        std::vector<int> levels;
        for (auto& flavour : Creative().Dictionary)
            for (auto& piece : flavour.Value) levels.push_back(piece.Value.Level);
        std::ranges::sort(levels);
        return levels;
    }
    // Opens the game again after the lessons are known, so that it starts without any of them.
    static void LearnToMerge() {
        KnowAllLessons();
        Open();
        Driver::Pass(1);
    }
    // Killed on the board, the game begins in the restaurant.
    static void LeaveByForce() {
        // The time is read before the reset and set again after it, so that the restart itself
        // takes none and brings no water.
        const DateTime now = DateTimeStatic::UtcNow();
        Engine::Reset();
        Driver::SetClock(now);
        Zestoria::Start();
        ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnTap2Play"); }, 10));
        Records().Shop.ShowOffer = true;  // no offer covers what is tested
        Driver::Tap("btnTap2Play");
        Driver::Pass(1);
    }
    static void Drag(Vec2 from, Vec2 to) {  // rows and columns
        // Cells lie 145 apart and x is the row, so the two coordinates change places: cell {6, 0}
        // becomes the point {105, 1335}. Fractions aim beside the middle of a cell.
        auto at = [](Vec2 cell) { return Vec2{105 + cell.y * 145, 465 + cell.x * 145}; };
        Touch::Press(at(from));
        Driver::Pass(0.1);
        Touch::Move(at(to));
        Driver::Pass(0.1);
        Touch::Release(at(to));
        Driver::Pass(0.5);
    }
    static void Enter() {
        // Hiding a view changes the list of open ones, so the loop walks over a copy.
        for (const Ref<UIView>& view : std::vector(MainGameScene::S()->Open())) view->Hide();
        Driver::Pass(0.5);
        Driver::Tap("btnCreative");
        Driver::Pass(0.5);
        EXPECT_ANY_THROW(Driver::Tap("btnSetting"));  // what the way covers
        ASSERT_TRUE(Driver::PassUntil(&OnBoard, 10));
        Driver::Pass(0.5);
    }
};
}  // namespace

TEST_F(Board, TeachesToMergeAndInventsADishThatRaisesAllProfits) {
    // Kept from before the first dish, to be multiplied by the dish's profit at the end.
    const float before = Registry::Stats[Stat::FoodProfit];
    Learn(Lesson::UseRecruit);
    Driver::Pass(1);
    Driver::Tap("btnCreative");  // only a note on when the board opens
    EXPECT_TRUE(Driver::Sees("toast"));
    Tutorials::S().Init(Lesson::MergeBoard);
    Driver::Pass(1);
    Picture("button");
    Enter();
    Driver::Pass(1);
    for (int plant = 0; plant < 2; plant++) {
        Driver::Tap("spawnSour");
        Driver::Pass(3);
        Picture("board" + std::to_string(plant));
    }
    EXPECT_EQ(Water(), 32);  // a lesson costs nothing
    Driver::Press("piece");
    // 290 is two cells of 145. The piece is moved twice without letting go, four cells in all, so
    // that the picture catches it in the air.
    Touch::Move(Touch::Where() + Vec2{290, 0});
    Driver::Pass(0.3);
    Picture("dragged");
    Touch::Move(Touch::Where() + Vec2{290, 0});
    Driver::Release();
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("UITutorial/hand"); }, 20));
    // Two pieces of level 0 have become one of level 1.
    EXPECT_EQ(Levels(), std::vector{1});
    Picture("pot");
    Driver::Tap("btnCreative");
    Driver::Pass(0.5);
    Picture("brewing");
    EXPECT_GT(Records().CollectionDish.Profit(), 1);  // it counts before it is shown
    Driver::Pass(2.5);
    Picture("dish");
    // On the board the dish's factor stands alone; back in the restaurant it multiplies the profit
    // that was there before.
    EXPECT_EQ(Registry::Stats[Stat::FoodProfit], Records().CollectionDish.Profit());
    Driver::Tap("UIOpenDish/btnContinue");
    EXPECT_TRUE(Records().CollectionDish.NewDish);
    Driver::Tap("btnCollectionDish");
    Driver::Pass(0.5);
    EXPECT_FALSE(Records().CollectionDish.NewDish);
    Picture("book");
    // In spite of its name, New counts dishes that have been looked at: 0 while only the book is
    // open, 1 after the first cell is tapped.
    const auto looked = [] {
        int dishes = 0;
        for (const auto& [id, dish] : Records().CollectionDish.Dish) dishes += dish.New;
        return dishes;
    };
    EXPECT_EQ(looked(), 0);
    Driver::Tap("UICollectionDish/items/cell0");
    EXPECT_EQ(looked(), 1);
    MainGameScene::S()->HideView();
    MainGameScene::S()->HideView();
    Driver::Tap("btnBack");
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnCollection"); }, 10));
    EXPECT_FLOAT_EQ(Registry::Stats[Stat::FoodProfit], before * Records().CollectionDish.Profit());

    // A dish that comes later calls the player to the book.
    Driver::Pass(1);
    EXPECT_FALSE(Driver::Sees("btnRecipes/objNoti"));
    // Comes from outside the board, so the mark on btnRecipes has to appear at once and go when
    // the book is opened.
    Records().CollectionDish.ReciveReward(7);
    EXPECT_TRUE(Driver::Sees("btnRecipes/objNoti"));
    Driver::Tap("btnRecipes");
    MainGameScene::S()->HideView();
    Driver::Pass(0.5);
    EXPECT_FALSE(Driver::Sees("btnRecipes/objNoti"));
}

TEST_F(Board, MergesUpToAnEssenceWhateverHappens) {
    LearnToMerge();
    Enter();
    Creative().Currency.Clear();
    Creative().Fix();
    // All is as it was stored, also what a damaged text put outside or on another piece.
    for (auto [name, level, x, y] :
         {std::tuple{"a", 3, 0, 0}, {"e", 3, 6, 0}, {"b", 4, 0, 1}, {"c", 2, 0, 1}, {"d", 2, 9, -4}}) {
        // Here b and c share a cell, and d lies outside the board of seven by seven. All five
        // pieces have to survive the restart, each on a cell of its own.
        DishSave& piece = Creative().GetDish(DishCreativeType::Sweet, name);
        piece.SetLevel(level);
        piece.SetNode(x, y);
    }
    Creative().Save();
    LeaveByForce();
    Enter();
    EXPECT_EQ(Levels(), (std::vector{2, 2, 3, 3, 4}));
    Picture("stored");
    // Two sweet pieces of level 3 become one of level 4, which leaves 2, 2, 4, 4.
    Drag({6, 0}, {0, 0});
    Drag({0, 2}, {0, 0});  // onto one of another level, and back
    Drag({0, 0}, {0, 2});
    EXPECT_EQ(Levels(), (std::vector{2, 2, 4, 4}));
    // Level 4 is the highest, so the two turn into one essence instead of a fifth level. The game
    // is killed right afterwards, so the essence must have been stored without delay.
    Drag({0, 0}, {0, 1});  // two at the top
    LeaveByForce();
    Enter();
    EXPECT_EQ(Creative().Currency[DishCreativeType::Sweet], 1);
    EXPECT_EQ(Levels(), (std::vector{2, 2}));
    Driver::Pass(0.5);
    Picture("essence");
    Driver::Tap("spawnBitter");
    Driver::Pass(1);
    // Each new piece costs one water: 32 - 1.
    EXPECT_EQ(Water(), 31);
    EXPECT_EQ(Creative().Dictionary[DishCreativeType::Bitter].Count(), 1u);
    Drag({0, 0}, {0, 2});  // they change places
    Drag({0, 0}, {6, 6});  // and one moves away
    LeaveByForce();
    Enter();
    Drag({6, 6}, {0, 4});
    Drag({0, 4}, {0, 3.6f});  // still on its own cell
    EXPECT_EQ(Levels(), (std::vector{0, 2, 2}));
    Drag({0, 4}, {0, 2.4f});  // a little beside its twin
    EXPECT_EQ(Levels(), (std::vector{0, 3}));
    // More taps than water: the 31 left bring 31 pieces, which makes 33 with the two already
    // there. The other taps do nothing.
    for (int taps = 0; taps < 60; taps++) Driver::Tap("spawnSalty");
    Driver::Pass(1);
    Picture("full");
    EXPECT_EQ(Water(), 0);
    EXPECT_EQ(Levels().size(), 33u);
    Water() = 20;
    // Only 16 of the 49 cells are free, so 16 of the 20 taps bring a piece, and 20 - 16 = 4 water
    // stay.
    for (int taps = 0; taps < 20; taps++) Driver::Tap("spawnSalty");
    EXPECT_EQ(Levels().size(), 49u);
    EXPECT_EQ(Water(), 4);  // a full board takes none
    Drag({0, 2}, {0, 1});   // bitter and salty do not mix
    EXPECT_EQ(Levels().size(), 49u);
}

TEST_F(Board, WaterComesBackWhileThePlayerIsAway) {
    LearnToMerge();
    struct Case {
        double Before, Minutes, After;
    };
    // Water grows with the time away but stops at 32: 25 and ten hours give 32. What is already
    // above, such as 40, is neither raised nor cut, and a clock turned back takes nothing away.
    for (auto [before, minutes, after] :
         {Case{10, 2.5, 12}, {10, 0.5, 10}, {25, 600, 32}, {40, 600, 40}, {10, -600, 10}}) {
        SCOPED_TRACE(std::to_string(before) + " and " + std::to_string(minutes) + " minutes");
        Records().User.Currency[CurrencyType::Water] = before;
        Creative().SetLastTime(0);
        Records().User.Save();
        Creative().Save();
        Driver::SetClock(DateTimeStatic::UtcNow().AddSeconds(minutes * 60));
        Records().FixClock();
        Enter();
        EXPECT_EQ(Water(), after);
        // With the board open the next unit has to arrive by itself within 61 seconds. The cases
        // that end at 32 or more are left out, because nothing is added there.
        if (before < 32 && after < 32)
            EXPECT_TRUE(Driver::PassUntil([&] { return Water() == after + 1; }, 61));
        LeaveByForce();
    }
    Enter();
    // Brings the water down to 10, whatever the cases above have left.
    Records().User.SubtractCurrency(CurrencyType::Water, Water() - 10, "Test", "");
    Driver::SetClock(DateTimeStatic::UtcNow().AddSeconds(310));  // the computer slept, the board stood open
    Driver::Pass(1);
    EXPECT_EQ(Water(), 14);
    Driver::Tap("water");
    Driver::Pass(0.5);
    Picture("station");
    const double water = Water();
    Driver::Tap("UIWaterSupplyStation/btnAsk");
    Driver::Pass(1);
    // The gift of 32 is added in full and may go beyond the limit that holds for waiting.
    EXPECT_EQ(Water(), water + 32);
    Driver::Tap("water");
    Driver::Pass(0.5);
    Driver::Tap("UIWaterSupplyStation/btnAsk");  // not twice
    Driver::Pass(1);
    EXPECT_EQ(Water(), water + 32);
    const GameConfig& config = DataManager::Live->GameConfig;
    // Asking works again only after TimeResetAds has passed. The refused tap left the station
    // open, so btnAsk can be tapped directly.
    Driver::SetClock(DateTimeStatic::UtcNow().AddSeconds(static_cast<double>(config.TimeResetAds)));
    Driver::Pass(1);
    Driver::Tap("UIWaterSupplyStation/btnAsk");
    Driver::Pass(1);
    EXPECT_EQ(Water(), water + 64);
    // Exactly the price of one filling: the first purchase leaves 0 diamonds, and the second has
    // to fail without changing the water.
    Diamonds() = config.BuyCurrencyWater;
    Driver::Tap("water");
    Driver::Pass(0.5);
    Driver::Tap("UIWaterSupplyStation/btnTake");
    Driver::Pass(1);
    EXPECT_EQ(Water(), water + 96);
    EXPECT_EQ(Diamonds(), 0);
    Driver::Tap("water");
    Driver::Pass(0.5);
    Driver::Tap("UIWaterSupplyStation/btnTake");
    Driver::Pass(0.5);
    EXPECT_EQ(Water(), water + 96);
    EXPECT_FALSE(Driver::Sees("UIPopupGem1"));  // the board has no shop to lead to
}

TEST_F(Board, PiecesCanBeCaughtOnTheirWay) {
    LearnToMerge();
    Enter();
    Driver::Tap("spawnSour");
    const Object& piece = Driver::Find("piece");
    // No time has passed since the tap, so the piece is still flying when it is caught. The target
    // {830, 1190} is the middle of cell {5, 5}: 105 + 5 * 145 and 465 + 5 * 145.
    Touch::Press(CanvasPlace(piece));
    Touch::Move({830, 1190});
    Touch::Release({830, 1190});
    Driver::Pass(1);
    EXPECT_LT((CanvasPlace(piece) - Vec2{830, 1190}).Length(), 20);
}

// The pot was shown, and the game killed before anybody touched it.
TEST_F(Board, WhoFindsThePotAloneIsNotLockedInItsLesson) {
    for (int lesson : {Lesson::MergeBoard, Lesson::MergeDishes}) Learn(lesson);
    // One essence of each flavour is what a dish takes, and the check below wants all of them used
    // up.
    for (auto flavour : EnumValues<DishCreativeType>()) Creative().IncreaseCurrency(flavour, 1);
    Enter();
    ASSERT_EQ(Tutorials::S().Current(), Lesson::CreateDish);
    Driver::Tap("btnCreative");
    Driver::Pass(4);
    Driver::Tap("UIOpenDish/btnContinue");
    Driver::Pass(1);
    for (const auto& [flavour, essences] : Creative().Currency) EXPECT_EQ(essences, 0) << EnumName(flavour);
    // The way back has to be open, so the lesson no longer holds the player.
    Touch(Driver::Find("btnBack"));
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnCollection"); }, 10));
}

TEST_F(Board, DamagedRecordsAreMended) {
    // Stored before the game is opened again, so that loading has to cope with entry 999 in both
    // collections.
    Records().CollectionDish.Rewards.Add(999, {Rarity::Common, 1});
    Records().CollectionDish.Save();
    Records().Collection->Rewards.Add(999, {Rarity::Common, 1});
    Records().Collection->Save();
    // Every ordered comparison with NaN is false, so a plain check for amounts below zero would
    // let it through.
    for (auto flavour : EnumValues<DishCreativeType>()) Creative().Currency[flavour] = std::nan("");
    Creative().Save();
    LearnToMerge();
    Loot::ShowNextDish();
    EXPECT_EQ(Records().Collection->GetReward(), -1);
    Enter();
    // Gives one flavour a real amount. If NaN were left in the others and passed for enough, the
    // tap below would make a dish and the profit would rise above its neutral 1.
    Creative().IncreaseCurrency(DishCreativeType::Sour, 1);
    Creative().Save();
    Driver::Tap("btnCreative");
    EXPECT_EQ(Records().CollectionDish.Profit(), 1);  // no dish without an essence of each flavour
}
