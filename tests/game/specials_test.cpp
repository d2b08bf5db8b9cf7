// Special staff at work: cards, skills and their games.
#include "app/screens/requests/specials.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/shop.h"
#include "core/tutorials.h"
#include "game/fixture.h"
#include "platform/world/time.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/worker.h"
#include "restaurant/world.h"
#include "save/humans_save.h"
#include "save/map_save.h"
#include "save/special_save.h"
#include "save/tutorial_save.h"
#include "save/user_save.h"

namespace {
class Specials : public GameTest {
  protected:
    // In a full restaurant of somebody who knows it all.
    void SetUp() override {
        GameTest::SetUp();
        for (int lesson = 1; lesson < 300; lesson++) Records().Tutorial.Complete.push_back(lesson);
        Records().Tutorial.Save();
        Records().Map.Level = 4;
        Records().Map.OldLevel = 4;
        Records().Map.FirtsMap = false;
        Records().Map.Save();
        for (int id = 0; id < 24; id++) Records().Special->ReciveReward({id, 1, Rarity::Common}, "", "");
        Open();
        BuyAllUpgrades();
        FinishStations();
        OpenBoxes();
        Driver::Pass(40, 0.05);
    }
    static Worker& Employ(int id) {
        HumanManager::S()->UseSpecial(id);
        return *Registry::Workers.GetEvolution(id);
    }
};
}  // namespace

TEST_F(Specials, PlayTheirSkills) {
    for (int id = 0; id < 24; id++) {
        Worker& star = Employ(id);
        Driver::Pass(2);
        star.Playable()->Play();
        for (int i = 0; i < 4; i++) {
            Driver::Pass(i == 0 ? 1.2 : 1.6);
            Picture("skill" + std::to_string(id) + "_" + std::to_string(i));
        }
        star.UnEvolution();
        for (const Ref<UIView>& view : std::vector(MainGameScene::S()->Open())) view->Hide();
        for (const Ref<UIView>& view : std::vector(MainGameScene::S()->Open())) view->Hide();
        Driver::Pass(1);
    }
}

TEST_F(Specials, AreLookedAt) {
    auto* scene = MainGameScene::S();
    Records().Special->Dictionary[3].Level = -1;
    Records().Special->Dictionary[9].Star = 3;
    Employ(9);
    Records().Special->Rend[0] = 9;
    Records().Special->Rend[2] = 4;
    scene->Show<UIShop>({ShopStatus::RecruitmentSeason});
    Driver::Pass(1);
    Picture("shop");
    scene->HideView();
    scene->Show<UICollectionSpecial>();
    Driver::Pass(1);
    Picture("collection");
    scene->Show<UIIntroduceSpecial>({9, 1, 2});
    Driver::Pass(1);
    Picture("introduce");
    scene->HideView();
    scene->Show<UIOpenSpecialNew>({{20, true}});
    Driver::Pass(1.5);
    Picture("open_new");
    Driver::Tap("UIOpenSpecialNew/btnContinue");
    Driver::Pass(1);
    Picture("open_card");
    scene->HideView();
    scene->Show<UIOpenSpecialOld>({{9, false}});
    Driver::Pass(1.5);
    Picture("open_old");
}

TEST_F(Specials, GuestsOfHonourComeAndHelpersOffer) {
    Driver::Pass(90, 0.05);
    Picture("guests0");
    Driver::Pass(30, 0.05);
    Picture("guests1");
    for (int i = 0; i < 30 && !Driver::Sees("btnHelper"); i++) Driver::Pass(5, 0.05);
    Driver::Pass(3);
    Picture("helper0");
    Driver::Tap("btnHelper");
    Driver::Pass(1);
    Picture("helper1");
    Driver::Tap("UIHelper/items/cell0");
    Driver::Pass(1);
    Picture("helper2");
    Driver::Tap("UIIntroduceSpecial/btnInvite");
    Driver::Pass(3);
    Picture("helper3");
    Driver::Pass(180, 0.05);
    Picture("helper4");
}
