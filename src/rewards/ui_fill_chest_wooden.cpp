/*
 * Shows how far the wooden chest is towards its next level, and a popup with the chances at each
 * level. The popup makes one row for each level in the chest table, and a row fills itself from
 * its index.
 */
#include "rewards/ui_fill_chest_wooden.h"

#include "app/views/main_game_scene.h"
#include "core/constant.h"
#include "core/foundation/texts.h"
#include "platform/terms.h"
#include "save/datasave_manager.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

void UIFillChestWooden::Set() {
    const ChestsSave& chests = DataManager::Save->Chest;
    const int needed = DataManager::Live->GameConfig.MilestoneChestWooden;
    // Level counts from zero: with 5 levels in the table, Level 4 is the last and shows the "Max"
    // text.
    bool max = chests.Level >= static_cast<int>(DataManager::Base->Chest.List.size()) - 1;
    fill->SetText(max ? Terms::Translate("Max")
                      : Format("Lv.{0}    {1}/{2}", {chests.Level + 1, chests.Count, needed}));
    // Both are cast because whole numbers would divide to 0: 3 of 10 has to give 0.3.
    fill->Set(max ? 1 : static_cast<float>(chests.Count) / static_cast<float>(needed));
}

void UIFillChestWooden::ShowPopupInfor() {
    MainGameScene::S()->Show<UIInforChestWooden>();
}

void UIInforChestWoodenItem::onUpdateItem(int index) {
    const std::vector<float>& weights = DataManager::Base->Chest.List[static_cast<size_t>(index)].Wooden;
    levelTxt->Set(Terms::Translate("Level") + " " + std::to_string(index + 1));
    std::string rates;
    for (size_t i = 0; i < weights.size(); i++) {
        // The position in the list is the rarity. One without a chance is left out; a weight of
        // 0.125 reads 12.5%.
        if (weights[i] <= 0) continue;
        auto rarity = static_cast<Rarity>(i);
        std::string name = Terms::Translate(std::string(EnumName(rarity)) + " chance");
        rates += Format("<color={0}>{1} {2:0.##}%</color>   ",
                        {foundation::ToHex(Constant::Rarity2Color2.Get(rarity)), name, weights[i] * 100});
    }
    rateTxt->Set(rates);
    objSelect->SetActive(index == DataManager::Save->Chest.Level);
}

void UIInforChestWooden::Show(std::any obj) {
    UIView::Show(std::move(obj));
    // The rows have to exist before the list can scroll to one.
    dsc->SetCount(static_cast<int>(DataManager::Base->Chest.List.size()));
    dsc->ScrollToItem(DataManager::Save->Chest.Level, true);
}
