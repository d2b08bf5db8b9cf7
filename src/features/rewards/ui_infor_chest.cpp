#include "features/rewards/ui_infor_chest.h"

#include <algorithm>
#include <numeric>

#include "core/constant.h"
#include "core/lessons.h"
#include "core/tutorials.h"
#include "platform/drawing/hex.h"
#include "platform/screen/terms.h"
#include "save/chests_save.h"
#include "save/datasave_manager.h"
#include "tables/database_manager.h"

void UIInforChestItem::Set(const ChestRow& row) {
    txtTitle->Set(row.Title);
    SetRate(row.Chances);
}

void UIInforChestItem::SetRate(const std::vector<float>& chances) {
    std::string rates;
    for (size_t i = 0; i < chances.size(); i++) {
        if (chances[i] <= 0) continue;
        auto rarity = static_cast<Rarity>(i);
        if (!rates.empty()) rates += "   ";
        rates += Format("<color={0}>{1} {2:0.##}%</color>",
                        {ToHex(Constant::Rarity2Color2.Get(rarity)),
                         Terms::Translate(std::string(EnumName(rarity)) + " chance"), chances[i] * 100});
    }
    txtRate->Set(rates);
}

void UIInforChest::Fill() {
    txtName->SetTerm("Name_Chest/" + std::string(EnumName(Asked.Type)));
    const ChestEntity& row = *DataManager::Base->Chest.Dictionary.Find(Asked.Type);
    std::vector<ChestRow> rows{{Terms::Translate("Equipment"), row.Equipment}};
    if (Tutorials::S().IsComplete(Lesson::Recruit))
        rows.push_back({Terms::Translate("Special staff"), row.Special});
    // What can't come yet leaves its part to the others.
    float all = 0;
    for (const ChestRow& part : rows) all = std::accumulate(part.Chances.begin(), part.Chances.end(), all);
    for (ChestRow& part : rows)
        for (float& chance : part.Chances) chance /= std::max(all, 0.001f);
    infors->Set(std::move(rows));
}

// --- Wooden ones.

void UIInforChestWoodenItem::Set(const ChestRow& row) {
    UIInforChestItem::Set(row);
    objSelect->SetActive(getIndex() == DataManager::Save->Chest.Level);
}

void UIInforChestWooden::Fill() {
    txtName->SetTerm("Name_Chest/Wooden");
    const ChestsSave& chests = DataManager::Save->Chest;
    txtNext->Run(chests.LastOpenTime);
    std::vector<ChestRow> rows;
    for (const GachaEntity& row : DataManager::Base->Chest.List)
        rows.push_back({Terms::Translate("Level") + " " + std::to_string(rows.size() + 1), row.Wooden});
    infors->Set(std::move(rows));
    infors->ScrollToItem(chests.Level, true);
}
