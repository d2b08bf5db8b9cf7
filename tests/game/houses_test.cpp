// Every restaurant of every country: nearly empty, and with a full house. With PICTURES=<folder> one can look
// at them.
#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "game/fixture.h"
#include "restaurant/crew/gift_box.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/collections.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/upgrade_manager.h"
#include "restaurant/stations/machines.h"
#include "restaurant/world.h"
#include "save/map_save.h"
#include "save/tutorial_save.h"
#include "save/upgrades_save.h"
#include "tables/database_manager.h"

namespace {
// Opens one restaurant per test parameter and measures on the canvas whether its stations, its
// tables and the aisle where staff wait can be seen. The measuring is done in the nearly empty
// house. Finish comes after it, and just for the pictures, so a full house is looked at by eye and
// not checked by number.
class Houses : public GameTest, public testing::WithParamInterface<MapPlace> {
  protected:
    // The place is saved before Open, so that the game starts in that restaurant. Windows that
    // come up at the start would cover the house, so they are closed one after another until none
    // is open.
    static void Enter(MapPlace map) {
        KnowAllLessons();
        Records().Map.Zone = map.Zone;
        Records().Map.Level = map.Level;
        Records().Map.Save();
        Open();
        Driver::Pass(1);
        while (!MainGameScene::S()->Open().empty()) {
            Touch::Back();
            Driver::Pass(0.3);
        }
    }
    // Stations are unlocked first and then raised until they report their highest level. An
    // upgrade takes two calls: Buy enters it in the records, and Upgrade is what tells the running
    // house.
    static void Finish() {
        for (auto& station : Registry::Machines) {
            station.Value->Unlock(false);
            while (!station.Value->IsMaxLevel()) station.Value->Upgrade(false);
        }
        auto& upgrades = DataManager::Base->ZoneB.Level().Upgrade;
        for (size_t i = 0; i < upgrades.size(); i++) {
            Records().Upgrade->Buy(static_cast<int>(i));
            UpgradeManager::S()->Upgrade(static_cast<int>(i), false);
        }
        for (Object* root : Scenes::Roots())
            for (GiftBox* box : root->AllBelow<GiftBox>(false)) box->Open();
    }
    // All of it is on the canvas, and above the buttons at its foot.
    static void ExpectInSight(const Object& object, Rect around) {
        // The rectangle is relative to the object's place and grows with the zoom. At zoom 1 a
        // station's {-96, -267, 192, 267} reaches 96 to either side and 267 up, so its place must
        // lie at x 88 or more and at y between 387 and 1752.
        Vec2 at = CanvasPlace(object);
        float zoom = Camera::Zoom();
        constexpr float edge = 8, purses = 120, buttons = 1752;
        EXPECT_GE(at.x + around.x * zoom, -edge) << object.Name;
        EXPECT_LE(at.x + (around.x + around.w) * zoom, CanvasSize.x + edge) << object.Name;
        EXPECT_GE(at.y + around.y * zoom, purses) << object.Name;
        EXPECT_LE(at.y + (around.y + around.h) * zoom, buttons) << object.Name;
    }
};
}  // namespace

TEST_P(Houses, AreSeenAtAGlance) {
    const std::string name = NameOf(GetParam());
    Enter(GetParam());
    for (auto& station : Registry::Machines) ExpectInSight(station.Value->Host(), {-96, -267, 192, 267});
    for (PositionDinner* table : Registry::Dinners) ExpectInSight(table->Host(), {-104, -240, 208, 240});
    // Whoever waits before the worktops hides no level.
    constexpr float tall = 1.85f, level = 0.45f;
    // World heights grow upwards: the head of somebody at the aisle's upper edge is 1.85 above it
    // and may reach 0.45 above the station's place, so that edge must lie at least 1.4 below the
    // station.
    const Rect& aisle = HumanManager::S()->DicSpawn.Find(HumanType::Staff)->Walk;
    for (auto& station : Registry::Machines)
        EXPECT_LE(aisle.y + aisle.h + tall, station.Value->Host().Position().y + level) << station.Key;
    // Nor does the screen's edge, with its buttons, hide who waits.
    Driver::Pass(1);               // until the buttons have their places
    constexpr float half = 0.45f;  // of a figure
    // The aisle is widened by half a figure on both sides, since somebody may stand at its very
    // end. A button 100 wide at 60 spans 10 to 110, so it passes on the left if the aisle begins
    // beyond 110.
    const float left = Camera::ToCanvas({aisle.x - half, 0}).x,
                right = Camera::ToCanvas({aisle.x + aisle.w + half, 0}).x;
    for (UIButton* button : UIMainGame::S()->objSides->AllBelow<UIButton>(false)) {
        const float at = CanvasPlace(button->Host()).x, wide = button->Host().Size.x / 2;
        EXPECT_TRUE(at + wide < left || at - wide > right) << button->Host().Name;
    }

    if (!std::getenv("PICTURES")) return;
    Driver::Pass(12, 1.0 / 20);
    Picture("house_" + name + "_new");
    Finish();
    Driver::Pass(45, 1.0 / 20);
    Picture("house_" + name + "_full");
    Display::OpenHidden(405, 720);
    Picture("house_" + name + "_small");
}

INSTANTIATE_TEST_SUITE_P(All, Houses, testing::ValuesIn(AllRestaurants()),
                         [](const auto& house) { return NameOf(house.param); });
