/*
 * Loads a skill's sprite by its id; ids in SkillUniverse also get "_" and the text that
 * GetCurrency returns for coins.
 */
#include "app/services/skill_icon.h"

#include "core/constant.h"
#include "platform/drawing/sprites.h"
#include "platform/resource_manager.h"
#include "save/purse/currency_utils.h"

const Sprite* SkillIcon(int id) {
    std::string name = std::to_string(id);
    if (Constant::SkillUniverse.Has(id)) name += "_" + Utils::GetCurrency(CurrencyType::Coin);
    return ResourceManager::LoadSprite("SkillSpecial", name);
}
