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
    std::string rates;
    for (size_t i = 0; i < row.Chances.size(); i++) {
        if (row.Chances[i] <= 0) continue;
        auto rarity = static_cast<Rarity>(i);
        if (!rates.empty()) rates += "   ";
        rates += Format("<color={0}>{1} {2:0.##}%</color>",
                        {ToHex(Constant::Rarity2Color2.Get(rarity)),
                         Terms::Translate(std::string(EnumName(rarity)) + " chance"), row.Chances[i] * 100});
    }
    txtTitle->Set(row.Title);
    txtRate->Set(rates);
    objSelect->SetActive(row.Current);
}

void UIInforChest::Fill() {
    const ChestType type = Asked.Type;
    const ChestTable& tables = DataManager::Base->Chest;
    const ChestsSave& chests = DataManager::Save->Chest;
    const bool wooden = type == ChestType::Wooden;
    txtName->SetTerm("Name_Chest/" + std::string(EnumName(type)));
    std::vector<ChestRow> rows;
    if (wooden) {
        for (const GachaEntity& row : tables.List) {
            int at = static_cast<int>(rows.size());
            rows.push_back(
                {Terms::Translate("Level") + " " + std::to_string(at + 1), row.Wooden, at == chests.Level});
        }
        txtNext->Run(chests.LastOpenTime);
    } else {
        const ChestEntity& row = *tables.Dictionary.Find(type);
        rows.push_back({Terms::Translate("Equipment"), row.Equipment});
        if (Tutorials::S().IsComplete(Lesson::Recruit))
            rows.push_back({Terms::Translate("Special staff"), row.Special});
        // What can't come yet leaves its part to the others.
        float all = 0;
        for (const ChestRow& part : rows)
            all = std::accumulate(part.Chances.begin(), part.Chances.end(), all);
        for (ChestRow& part : rows)
            for (float& chance : part.Chances) chance /= std::max(all, 0.001f);
    }
    txtNext->SetActive(wooden && !txtNext->Over());
    infors->Set(std::move(rows));
    if (wooden) infors->ScrollToItem(chests.Level, true);
}
