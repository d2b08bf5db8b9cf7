/*
 * Connects the merge board to the rest of the game. OfferBoard gives the restaurant two buttons, a
 * conditional layer and a set of views; FindBoard builds the scene to which the first button
 * leads. A tap on that button looks at the lesson MergeBoard: once it is complete the tap enters
 * "Creative" in MiniGame mode, and before that it shows a toast with the condition. The button and
 * FindBoard must use the same scene name, because FindBoard returns null for any other.
 */
#include "features/board/board.h"

#include "app/boot/main_game_manager.h"
#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "art/layers.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "features/board/recipe_book.h"
#include "features/board/ui_spawn_dish_creative.h"
#include "features/board/ui_water_supply_station.h"
#include "platform/screen/terms.h"
#include "progress/renovation/restaurant_parts.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/stat_manager.h"
#include "save/creative_save.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "tables/datalive_manager.h"

namespace {
// Begins the visit once everybody listens.
class ModeGameManager : public Component {
  protected:
    int StartOrder() const override { return 1; }
    void OnStart() override {
        // StartGame goes out before StartGameSuccess, and listeners may count on that order. The
        // recipe button below looks for news at the second one.
        PostEvent<EventID::StartGame>();
        PostEvent<EventID::StartGameSuccess>();
    }
};

class UIButtonCreative : public UIButton {
  public:
    UIButtonCreative()
        : UIButton({.Icon = "🧁",
                    .Side = HudSide::Right,
                    .Rank = 4,
                    .Paint = Theme::Plum,
                    .Modes = {GameMode::Normal},
                    .Lesson = Lesson::UseRecruit,
                    .Hands = {Lesson::MergeBoard},
                    .Says = "Invent dishes of your own on the merge board!",
                    .Teach = [] { return Registry::Machines.CheckTutCreative(); },
                    .Open =
                        [] {
                            // The cast to void gives both branches of the conditional the same
                            // type.
                            Open() ? void(MainGameManager::S()->Enter(GameMode::MiniGame, "Creative"))
                                   : MainGameScene::S()->Toast->Show(WhenItOpens());
                        }}) {}
    void Look() override {
        SetPaint(Locked() ? Theme::Grey : Theme::Plum);
        UIButton::Look();
    }
    void Draw(Painter& painter) override {
        UIButton::Draw(painter);
        // Drawn after the button itself, so that the lock lies on top.
        if (Locked()) painter.Glyph("🔒", {36, 34}, 50);
    }

  private:
    // While the lesson MergeBoard is the current one the button already looks unlocked, although
    // Open stays false until the lesson is complete.
    static bool Locked() { return !Open() && Tutorials::S().Current() != Lesson::MergeBoard; }
    static bool Open() { return Tutorials::S().IsComplete(Lesson::MergeBoard); }
    // Its lesson comes in the first restaurant of the second country, with a station of some level.
    static std::string WhenItOpens() {
        // In zone 0 the goal is the next country, ZoneName(1); in later zones the text names the
        // value of TutCreative instead.
        return DataManager::Save->Map.Zone == 0
                   ? Terms::Translate("Opens in {0}", {ZoneName(1)})
                   : Terms::Translate("Condition Unlock Leaderboard",
                                      {DataManager::Live->GameConfig.TutCreative});
    }
};

// Serves the recipe button as both News and Calls. OpenRecipeBook clears the flag, so one look
// into the book answers both.
bool HasNewRecipe() {
    return DataManager::Save->CollectionDish.NewDish;
}
}  // namespace

std::unique_ptr<Scenes::Source> FindBoard(const std::string& name) {
    if (name != "Creative") return nullptr;
    return std::make_unique<Scenes::Source>(
        Scenes::Source{{}, [](Object& root) {
                           Object::New("stats", &root)->Add<StatManager>();
                           Object* game = Object::New("game", &root);
                           game->Add<MainGameManager>();
                           game->Add<ModeGameManager>();
                       }});
}

void OfferBoard() {
    UIMainGame::Offer<UIButtonCreative>("btnCreative");
    // The recipe book, from the restaurant: events bring dishes, too.
    UIMainGame::Offer("btnRecipes", {.Icon = "🍽️",
                                     .Label = "Recipes",
                                     .Side = HudSide::Below,
                                     .Rank = 1,
                                     .Paint = Theme::Cream,
                                     .Modes = {GameMode::Normal},
                                     .Lesson = Lesson::CreateDish,
                                     .News = &HasNewRecipe,
                                     .NewsAt = {EventID::ReciveDishCreative, EventID::StartGameSuccess},
                                     .Calls = &HasNewRecipe,
                                     .Open = &OpenRecipeBook});
    MainGameScene::OfferPart(
        [](MainGameScene& scene) {
            // The mode is read when this lambda runs, not when the part is offered, so a visit in
            // another mode gets no such layer.
            if (DataManager::Save->Mode == GameMode::MiniGame)
                scene.NewLayer("board", Layer::Around)->Add<UISpawnDishCreative>();
        },
        true);
    MainGameScene::Offer<UIRoad, UIWaterSupplyStation, UICollectionDish, UIInforDish, UIOpenDish>();
}
