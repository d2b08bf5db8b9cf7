/*
 * Hands the screen parts of the specials to the two places that take them: buttons go to the main
 * HUD under a string key, windows and popups go to the game scene by type alone. The calls pass
 * types, not objects, and OfferSkills runs before the rest.
 */
#include "features/specials/specials.h"

#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "features/specials/collection/ui_collection_special.h"
#include "features/specials/collection/ui_introduce_special.h"
#include "features/specials/collection/ui_open_special.h"
#include "features/specials/games/ui_card_flip.h"
#include "features/specials/games/ui_mini_game.h"
#include "features/specials/games/ui_mini_game_easter_egg.h"
#include "features/specials/games/ui_open_chest_skill.h"
#include "features/specials/games/ui_popups.h"
#include "features/specials/helpers/helpers.h"
#include "features/specials/helpers/ui_helper.h"
#include "features/specials/skills/skills.h"
#include "features/specials/skills/ui_choose.h"

void OfferSpecials() {
    OfferSkills();
    // The keys are plain strings, so the compiler does not notice one that is misspelt here.
    UIMainGame::Offer<UIButtonSpecial>("btnSpecial");
    UIMainGame::Offer<UIButtonHelper>("btnHelper");
    UIMainGame::Offer<UIChoosed>("choosed");
    MainGameScene::Offer<UICollectionSpecial, UIIntroduceSpecial, UIOpenSpecialNew, UIOpenSpecialOld>();
    MainGameScene::Offer<UIPopupMarenka, UIPopupSkill, UIPopupSpider, UIOpenChestSkill, UICardFlip,
                         UIMiniGame, UIMiniGameReward, UIMiniGameEasterEgg, UIChoose, UIApply>();
    MainGameScene::Offer<UIHelper, UIInfoHelper>();
}
