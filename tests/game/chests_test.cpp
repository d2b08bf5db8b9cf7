// Chests and equipment as the player meets them, from the arrival in the third restaurant on.
#include "app/blocks/ui_item.h"
#include "app/hud/ui_noti.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "core/date_time.h"
#include "core/tutorials.h"
#include "game/fixture.h"
#include "restaurant/floor/registries.h"
#include "restaurant/stations/machines.h"
#include "save/map_save.h"
#include "save/purse/user_save.h"
#include "save/shop/chests_save.h"
#include "save/staff/collection_save.h"
#include "save/staff/special_save.h"
#include "save/tutorial_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// SetUp saves a player who has just moved on from level 1 and owns no diamonds, but does not open
// the game. A test either opens it itself to live through the arrival, or calls StayAWhile to skip
// that.
class ChestsInPlay : public GameTest {
  protected:
    void SetUp() override {
        GameTest::SetUp();
        Records().Map.Level = 1;
        Records().Map.NextLevel();
        Records().Map.Save();
        Records().User.Currency[CurrencyType::Diamond] = 0;
        Records().User.Save();
    }
    // The player knows chests, the collection and the shop.
    static void StayAWhile() {
        for (int lesson : {Lesson::Chest, Lesson::Collection, Lesson::Shop}) Learn(lesson);
        // Chests still due from the arrival would otherwise ask to be opened first.
        Records().Map.Due.clear();
        Records().Map.FirtsMap = false;
        Records().Map.OldLevel = 2;
        Records().Map.Save();
        Open();
    }
    // Taken from the table, so the expected numbers follow a change of the chest's content.
    static int CardsOf(ChestType type) { return DataManager::Base->Chest.Dictionary.Find(type)->Amount; }
    static int Cards() {
        int cards = 0;
        // Copies are summed, not kinds, so a second card of a known piece counts too.
        for (auto& [id, piece] : Records().Collection->Equipment) cards += piece.Count;
        return cards;
    }
    // All of a chest, card by card.
    static void Watch(const std::string& name = {}) {
        // The limit of 20 taps ends the loop if the button to collect does not appear.
        for (int taps = 0; !Driver::Sees("btnCollect") && taps < 20; taps++) {
            if (!name.empty()) Picture(name + std::to_string(taps));
            Driver::Tap("btnOpenChest");
            // With a name, each card is pictured before the tap and again 1.1 s after it; without
            // one only the 1.5 s below pass.
            if (!name.empty()) Driver::Pass(1.1), Picture(name + std::to_string(taps) + "b");
            Driver::Pass(1.5);
            ExpectApart();
        }
    }
    // No card lies over another.
    static void ExpectApart() {
        std::vector<Rect> seen;
        for (const Object* card : Driver::Find("UIChest/stage").Children()) {
            if (card->Name != "card") continue;
            const Rect area = Rect::Around(card->Place, card->Size);
            for (const Rect& other : seen) {
                const Vec2 away = area.Centre() - other.Centre();
                // Two cards are apart if their centres differ by at least half the summed sizes on
                // one axis. Cards 100 wide at the same height pass with centres 100 apart, where
                // they touch, and fail at 99.
                EXPECT_TRUE(std::abs(away.x) >= (area.w + other.w) / 2 ||
                            std::abs(away.y) >= (area.h + other.h) / 2)
                    << seen.size();
            }
            seen.push_back(area);
        }
        // Without any object named "card" the loop would compare nothing and pass unnoticed.
        EXPECT_FALSE(seen.empty());
    }
};
}  // namespace

TEST_F(ChestsInPlay, TheFirstOnesTeachWhereEquipmentComesFromAndWhatItDoes) {
    Open();
    OpenDoors();
    Picture("unlock");
    Open();  // killed before it was opened
    Driver::Pass(0.5);
    // With a key in hand, the missing button for another chest further down cannot be put down to
    // the lack of one.
    Records().User.Keys[KeyType::Wooden] = 1;
    Driver::Tap("UIUnlockChest/Unlock");
    // The cards are in the save right after the tap, before the player has seen any of them.
    EXPECT_EQ(Cards(), CardsOf(ChestType::Wooden));
    Driver::Pass(1);
    Watch("chest");
    Driver::Pass(0.5);
    Picture("chest_end");
    EXPECT_FALSE(Driver::Sees("UIChest/buttonKey"));  // it would hold the same
    Driver::Tap("btnCollect");
    Driver::Pass(8);
    EXPECT_FALSE(Driver::Sees("btnFreeChest"));  // first the kitchen opens
    OpenFirstStation();
    ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnFreeChest"); }, 60));
    EXPECT_GT(Records().Map.Guests, 0);
    Driver::Pass(1);
    Picture("free_chest");
    Driver::Tap("btnFreeChest");
    EXPECT_EQ(Cards(), 2 * CardsOf(ChestType::Wooden));
    EXPECT_TRUE(Tutorials::S().IsComplete(Lesson::Chest));
    Driver::Pass(1);
    Driver::Tap("btnSkip");
    Driver::Pass(0.3);
    Picture("skip");
    Driver::Pass(2);
    Picture("skip_end");
    Driver::Tap("btnCollect");
    Driver::Pass(1);
    Picture("collection_lesson");
    const UINoti& calls = *Driver::Find("btnCollection").Get<UINoti>();
    Driver::Tap("btnCollection");
    Driver::Pass(1);
    Picture("collection");
    EXPECT_FALSE(calls.IsNoti);  // nothing is new any more, and there are no diamonds for a level
    // Mind the sense of New: it is false while the card is still marked and turns true once the
    // piece has been looked at.
    EXPECT_FALSE(Records().Collection->Equipment[6].New);
    Driver::Tap("equipments/cell0");
    Driver::Pass(0.5);
    Picture("equipment");
    EXPECT_TRUE(Records().Collection->Equipment[6].New);  // its card is marked no more

    float before = Registry::Stats[Stat::CookingTime];
    EXPECT_GT(before, 1);
    Driver::Tap("btnLevelUp");  // for nothing, this once
    Driver::Pass(0.5);
    Picture("equipment_up");
    EXPECT_GT(Registry::Stats[Stat::CookingTime], before);
    // There are no diamonds for a second level, so the level stays at 1 and a toast says why
    // nothing happened.
    Driver::Tap("btnLevelUp");
    EXPECT_EQ(Records().Collection->Equipment[6].Level, 1);
    EXPECT_TRUE(Driver::Sees("toast"));
    Records().Collection->Equipment[6].Count = 1000;
    Records().User.AddCurrency(CurrencyType::Diamond, 1000, "Test", "");
    EXPECT_TRUE(calls.IsNoti);
    Driver::Pass(0.5);
    // Two taps with no time between count as one, from level 1 to 2; the tap after a pause is
    // accepted. The two levels cost 1 and 2 diamonds, which leaves 997 of 1000.
    for (int taps = 0; taps < 2; taps++) Driver::Find("btnLevelUp").Get<Button>()->Tap();
    EXPECT_EQ(Records().Collection->Equipment[6].Level, 2);
    Driver::Pass(1);
    Driver::Find("btnLevelUp").Get<Button>()->Tap();
    EXPECT_EQ(Diamonds(), 1000 - 1 - 2);  // each level costs more
    before = Registry::Stats[Stat::CookingTime];
    Open();
    // The bonus has to be rebuilt from the save to exactly the same value, neither lost nor
    // applied twice.
    EXPECT_EQ(Registry::Stats[Stat::CookingTime], before);

    // Special staff raise all profits, and so do their stars.
    for (double cards : {1, 1000}) {
        const float food = Registry::Stats[Stat::FoodProfit];
        // The first round brings the staff with a single card, the second enough cards for stars,
        // and each must raise the profit further.
        Records().Special->ReciveReward({5, cards, {}}, "", "");
        EXPECT_GT(Registry::Stats[Stat::FoodProfit], food);
    }
    const float more = Registry::Stats[Stat::FoodProfit];
    Open();
    EXPECT_FLOAT_EQ(Registry::Stats[Stat::FoodProfit], more);
}

// Each flies to where it is used.
TEST_F(ChestsInPlay, WhatHasNoPurseFliesToItsButton) {
    StayAWhile();
    Driver::Pass(1);
    for (const char* reward : {"Currency;BoosterX2;1", "Currency;Water;5", "Key;Golden;1"}) {
        MainGameScene::S()->Show<UILoot>({{LootData(reward)}});
        Driver::Pass(0.5);
        EXPECT_FALSE(Driver::Sees("won"));
        Driver::Tap("UILoot/Collect");
        // Looked at after 0.1 s, while the reward is still flying; the 3 s below let it land,
        // since the next round expects nothing in the air.
        Driver::Pass(0.1);
        EXPECT_TRUE(Driver::Sees("won")) << reward;
        Driver::Pass(3);
    }
}

TEST_F(ChestsInPlay, TellTheChancesOfAllThatMayCome) {
    for (bool staff : {false, true}) {
        // Knowing this lesson lets staff come out of chests, so the chances are told anew and must
        // still add up to 100.
        if (staff) Learn(Lesson::Recruit);
        ShowInfoEntityReward(ChestData{ChestType::Golden, 1});
        Driver::Pass(0.3);
        std::string told = Driver::Read("infors");
        double sum = 0;
        // From each percent sign the search goes back over digits and points to the start of the
        // number: "a 12.5%" gives 12.5. If the number opens the text, npos + 1 wraps to 0, which
        // is its start. The tolerance below allows for rounded figures.
        for (size_t at = told.find('%'); at != told.npos; at = told.find('%', at + 1))
            sum += std::stod(told.substr(told.find_last_not_of("0123456789.", at - 1) + 1));
        EXPECT_NEAR(sum, 100, 0.5) << told;
    }
    Picture("chances");
    // LastOpenTime lies in the future here: it is the end of the wait, so the countdown starts
    // with "01:" and is gone after 91 s.
    Records().Chest.LastOpenTime = DateTimeStatic::UtcNow().AddSeconds(90);
    Records().Chest.Level = 2;
    Records().Chest.Save();
    MainGameScene::S()->Show<UIInforChest>({ChestType::Wooden});
    Driver::Pass(0.5);
    Picture("chances_wooden");
    for (int level : {0, 1, 2, 3})
        EXPECT_EQ(Driver::Sees("infors/cell" + std::to_string(level) + "/objSelect"), level == 2) << level;
    EXPECT_TRUE(Driver::Read("txtNext").starts_with("01:")) << Driver::Read("txtNext");
    Driver::Pass(91, 0.1);
    EXPECT_FALSE(Driver::Sees("txtNext"));
}

// The player looked for a piece, was led to the chests, and comes back with it.
TEST_F(ChestsInPlay, WhatCameOutOfThemIsInTheCollectionBelow) {
    StayAWhile();
    Driver::Pass(1);
    const int piece = Records().Collection->Equipment.Keys().back();
    MainGameScene::S()->Show<UICollection>();
    MainGameScene::S()->Show<UIInforEquipment>({piece});
    Driver::Pass(0.5);
    const std::string found = Driver::Read("UICollection/txtCards");
    EXPECT_FALSE(Driver::Sees("UIInforEquipment/btnLevelUp"));
    // The piece is given directly, so the result does not depend on what the chest holds. The
    // chest then opens above both windows, and these must show the new piece once it is collected.
    Records().Collection->ReciveReward(EquipmentData{piece, 1, {}});
    Records().Chest.ReciveReward({ChestType::Wooden, 1});
    MainGameScene::S()->Show<UIChest>({ChestType::Wooden});
    Driver::Pass(1);
    Driver::Tap("UIChest/btnSkip");
    Driver::Pass(2);
    Driver::Tap("btnCollect");
    Driver::Pass(0.5);
    EXPECT_TRUE(Driver::Sees("UIInforEquipment/btnLevelUp"));
    MainGameScene::S()->Hide<UIInforEquipment>();
    EXPECT_NE(Driver::Read("UICollection/txtCards"), found);
}

TEST_F(ChestsInPlay, ACookbookTellsHowMuchCheaperItMakesLevels) {
    StayAWhile();
    constexpr int cookbook = 4;
    Records().Collection->Equipment.Find(cookbook)->Level = 9;
    const MachineData& station = Registry::Machines.begin()->Value->Data;
    // Measured before Equip, since the same station gives the lower price afterwards. A fall from
    // 1000 to 900 makes less 0.1, and the window must then show " +10%".
    const double before = station.GetUpgrade();
    Registry::Stats.Equip(cookbook);
    const double less = 1 - station.GetUpgrade() / before;
    MainGameScene::S()->Show<UIInforEquipment>({cookbook});
    Driver::Pass(0.5);
    EXPECT_NE(Driver::Read("txtValueBonus").find(Format(" +{0:0.##}%", {less * 100})), std::string::npos)
        << Driver::Read("txtValueBonus");
}

TEST_F(ChestsInPlay, AFreeOneComesByTimeKeyOrAd) {
    StayAWhile();
    double& keys = Records().User.Keys[KeyType::Wooden];
    auto open = [] {
        int before = Cards();
        Driver::Pass(1);
        // The button is held by reference, so the second tap reaches it even if the first has
        // already hidden it; only one chest may be opened.
        Object& button = Driver::Find("btnFreeChest");
        Driver::Tap("btnFreeChest");
        button.Get<Button>()->Tap();  // twice
        Driver::Pass(0.5);
        EXPECT_EQ(Cards(), before + CardsOf(ChestType::Wooden));
        Driver::Pass(1);
        // Back must be ignored here, or the button to skip would be gone on the next line; the
        // second Back closes the window.
        Touch::Back();  // not before its content was shown
        Driver::Tap("UIChest/btnSkip");
        Driver::Pass(2);
        Touch::Back();
        Driver::Pass(0.5);
    };
    // The order of payment: the first chest is free by time and leaves the key, the second takes
    // the key, the third shows an ad.
    keys = 1;
    open();
    EXPECT_EQ(keys, 1);
    open();
    EXPECT_EQ(keys, 0);
    EXPECT_TRUE(ads->Shown.empty());
    open();
    EXPECT_EQ(ads->Shown.size(), 1u);
    Driver::Pass(1);
    EXPECT_FALSE(Driver::Sees("btnFreeChest"));
    Driver::Pass(DataManager::Live->GameConfig.SecondsAdsOpenCountDown, 1);
    EXPECT_TRUE(Driver::Sees("btnFreeChest"));
    EXPECT_EQ(Records().Chest.Ads, DataManager::Live->GameConfig.TimeAdsOpen - 1);
    Records().Chest.Ads = 1;  // the last one of the day
    open();
    EXPECT_EQ(Records().Chest.Count, 4);  // each brings better ones nearer
    // The same wait brought the button back before; with no ads left for the day it must stay
    // away.
    Driver::Pass(DataManager::Live->GameConfig.SecondsAdsOpenCountDown, 1);
    EXPECT_FALSE(Driver::Sees("btnFreeChest"));
}

TEST_F(ChestsInPlay, AnotherOneIsPaidOnceHoweverOftenItIsTapped) {
    Records().Map.Due = {ChestData{ChestType::Season, 1}, ChestData{ChestType::Silver, 3},
                         ChestData{ChestType::Golden, 1}};
    Records().Map.Save();
    Open();
    OpenDoors();
    Driver::Tap("UIUnlockChest/Unlock");
    // Whoever hurries through the cards must not run into the next purchase.
    const Vec2 another{540, 1762};
    double& diamonds = Records().User.Currency[CurrencyType::Diamond] = 200;
    for (bool over = false; !over; Driver::Pass(0.15)) {
        // Read before the tap, so one last tap still falls on the finished screen, where a
        // purchase would be possible.
        over = Driver::Sees("btnCollect");
        Touch::Press(another);
        Touch::Release(another);
    }
    // Checks that nothing was spent and empties the purse for the next step at once.
    EXPECT_EQ(std::exchange(diamonds, 0), 200);
    EXPECT_EQ(Cards(), 8);
    Driver::Pass(0.5);
    EXPECT_EQ(CanvasPlace(Driver::Find("UIChest/buttonCurrency")), another);
    Touch(another);  // too poor
    EXPECT_EQ(Cards(), 8);
    Records().User.AddCurrency(CurrencyType::Diamond, 200, "Test", "");
    Touch(another);
    Touch(another);
    EXPECT_EQ(Records().User.Currency[CurrencyType::Diamond], 200 - 64);  // 80, and a fifth off
    EXPECT_EQ(Cards(), 16);
    Driver::Pass(1);
    Records().User.Keys[KeyType::Golden] = 1;
    Watch("golden");
    Records().User.AddCurrency(CurrencyType::Coin, 1, "Test", "");  // the restaurant earns on
    Records().User.Save();
    EXPECT_EQ(Driver::Read("UIChest/buttonKey"), "Another one 1");
    Picture("another");
    // The other chests that were won follow, that of the season last.
    for (ChestType next : {ChestType::Silver, ChestType::Silver, ChestType::Silver, ChestType::Season}) {
        Driver::Tap("btnCollect");
        Driver::Pass(1);
        // The number of cards gained tells whether the expected chest was opened. Due lists the
        // season's first and the golden one last, yet they are opened the other way round.
        const int before = Cards();
        Driver::Tap("UIUnlockChest/Unlock");
        EXPECT_EQ(Cards(), before + CardsOf(next));
        Driver::Pass(1);
        Driver::Tap("UIChest/btnSkip");
        Driver::Pass(3);
    }
    Driver::Tap("btnCollect");
    Driver::Pass(1);
    EXPECT_FALSE(Driver::Sees("UIUnlockChest/Unlock"));
    EXPECT_FALSE(Records().Chest.GetReward());
}
