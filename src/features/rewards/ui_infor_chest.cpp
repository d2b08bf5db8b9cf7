/*
 * Lists the chances of a chest as rows of a title and a chance by rarity, which the cells turn
 * into coloured text. An ordinary chest gets a row for each kind of content, a wooden one a row
 * for each of its levels with the player's own marked.
 */
#include "features/rewards/ui_infor_chest.h"

#include <algorithm>

#include "app/blocks/figure.h"
#include "features/rewards/chest_opening.h"
#include "platform/drawing/hex.h"
#include "platform/screen/terms.h"
#include "save/datasave_manager.h"
#include "save/shop/chests_save.h"
#include "tables/database_manager.h"

void UIInforChestItem::Set(const ChestRow& row) {
    txtTitle->Set(row.Title);
    SetRate(row.Chances);
}

void UIInforChestItem::SetRate(const std::vector<float>& chances) {
    std::string rates;
    for (size_t i = 0; i < chances.size(); i++) {
        // The index is the rarity, so a chance of 0 is passed over here and not removed from the
        // vector.
        if (chances[i] <= 0) continue;
        auto rarity = static_cast<Rarity>(i);
        // Lines break between two chances only, and each begins at the left.
        if (!rates.empty()) rates += "\u00a0\u00a0 ";
        // A chance of 0.125 is written as 12.5%. The hard space keeps the number beside its name.
        rates += Format("<color={0}>{1}\u00a0{2:0.#}%</color>",
                        {ToHex(PaintOf(rarity).Lip),
                         Terms::Translate(std::string(EnumName(rarity)) + " chance"), chances[i] * 100});
    }
    txtRate->Set(rates);
}

void UIInforChest::Fill() {
    txtName->SetTerm("Name_Chest/" + std::string(EnumName(Asked.Type)));
    const ChestWeights chances = ChancesOf(Asked.Type);
    std::vector<ChestRow> rows{{Terms::Translate("Equipment"), chances.Equipment}};
    if (std::ranges::any_of(chances.Special, [](float chance) { return chance > 0; }))
        rows.push_back({Terms::Translate("Special staff"), chances.Special});
    // An id of -1 stands for no season piece. Another id must be in the Special table, as the row
    // found is used unchecked.
    if (chances.Season.Id != -1) {
        // One slot for each rarity, all 0 but the piece's own, so SetRate writes a single chance.
        ChestRow season{NameOfSpecial(chances.Season.Id), std::vector<float>(EnumCount<Rarity>)};
        const auto rarity = DataManager::Base->Special.Dictionary.Find(chances.Season.Id)->Rarity;
        season.Chances[static_cast<size_t>(rarity)] = chances.Season.Rate;
        rows.push_back(season);
    }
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
    // The count of rows so far gives the number: the first row is "Level 1" and matches a saved
    // level of 0.
    for (const GachaEntity& row : DataManager::Base->Chest.List)
        rows.push_back({Terms::Translate("Level") + " " + std::to_string(rows.size() + 1), row.Wooden});
    infors->Set(std::move(rows));
    infors->ScrollToItem(chests.Level, true);
}
