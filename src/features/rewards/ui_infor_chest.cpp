#include "features/rewards/ui_infor_chest.h"

#include "core/constant.h"
#include "core/lessons.h"
#include "core/texts.h"
#include "core/tutorials.h"
#include "platform/screen/terms.h"
#include "save/chests_save.h"
#include "save/datasave_manager.h"
#include "tables/database_manager.h"

void UIInforChestItem::onUpdateItem(int index) {
    const UIInforChest::Row& row = Above<UIInforChest>()->At(index);
    std::string rates;
    for (size_t i = 0; i < row.Weights.size(); i++) {
        if (row.Weights[i] <= 0) continue;
        auto rarity = static_cast<Rarity>(i);
        rates += Format("<color={0}>{1} {2:0.##}%</color>   ",
                        {foundation::ToHex(Constant::Rarity2Color2.Get(rarity)),
                         Terms::Translate(std::string(EnumName(rarity)) + " chance"), row.Weights[i] * 100});
    }
    txtTitle->Set(row.Title);
    txtRate->Set(rates);
    objSelect->SetActive(row.Current);
}

void UIInforChest::Fill() {
    const ChestType type = Asked.Type;
    const ChestTable& chests = DataManager::Base->Chest;
    const int level = DataManager::Save->Chest.Level;
    txtName->SetTerm("Name_Chest/" + std::string(EnumName(type)));
    rows.clear();
    if (type == ChestType::Wooden) {
        for (const GachaEntity& row : chests.List) {
            int at = static_cast<int>(rows.size());
            rows.push_back(
                {Terms::Translate("Level") + " " + std::to_string(at + 1), row.Wooden, at == level});
        }
    } else {
        const ChestEntity& row = *chests.Dictionary.Find(type);
        rows.push_back({Terms::Translate("Equipment"), row.Equipment});
        if (Tutorials::S().IsComplete(Lesson::Recruit))
            rows.push_back({Terms::Translate("Special staff"), row.Special});
    }
    infors->SetCount(static_cast<int>(rows.size()));
    if (type == ChestType::Wooden) infors->ScrollToItem(level, true);
}
