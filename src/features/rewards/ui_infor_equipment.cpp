#include "features/rewards/ui_infor_equipment.h"

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/shop.h"
#include "app/services/audio_manager.h"
#include "core/constant.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "platform/screen/terms.h"
#include "platform/world/tween.h"
#include "save/collection_save.h"
#include "save/currency_utils.h"
#include "save/datasave_manager.h"
#include "save/deal.h"
#include "save/special_save.h"
#include "save/user_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// "+3%" of a bonus at a level.
std::string Bonus(const EquipmentEntity& row, int level) {
    float value = row.Config[std::min(static_cast<size_t>(level), row.Config.size() - 1)];
    return Format("+{0:0.##}%", {(Constant::MulStat.Has(row.Stat) ? value - 1 : value) * 100});
}
}  // namespace

double UIInforEquipment::Price(int id) {
    if (DataManager::Save->Mode != GameMode::Normal)
        return DataManager::Live->GameConfig.GemUpgradeEquipment_B;
    auto level = static_cast<size_t>(DataManager::Save->Collection->Equipment.Find(id)->Level);
    return CollectionSave::RarityOf(id)->PriceEquipment[level];
}

bool UIInforEquipment::CanLevelUp(int id) {
    return DataManager::Save->Collection->CanLevelUp(id) &&
           MathExtension::Compare(DataManager::Save->User.Currency[CurrencyType::Diamond], Price(id));
}

void UIInforEquipment::Show() {
    free = Tutorials::S().Check(Lesson::Collection, 2);
    UIView::Show();
    CollectionSave& collection = *DataManager::Save->Collection;
    const EquipmentSave& piece = *collection.Equipment.Find(Asked.Id);
    if (piece.Level != -1 && !piece.New && !Asked.IsLoot) collection.Seen(Asked.Id);
    Tutorials::S().Next(Lesson::Collection, {2});
}

void UIInforEquipment::Fill() {
    const EquipmentSave& piece = *DataManager::Save->Collection->Equipment.Find(Asked.Id);
    CardLook look = CardLook::OfEquipment(Asked.Id, piece.Level == -1 && !Asked.Preview);
    txtName->Set(look.Name);
    card->Set(look);
    txtDesc->SetTerm(Utils::OfMode("Desc_Equipment/" + std::to_string(Asked.Id)));
    SetLevel();
}

void UIInforEquipment::SetLevel() {
    const CollectionSave& collection = *DataManager::Save->Collection;
    const EquipmentSave& piece = *collection.Equipment.Find(Asked.Id);
    const EquipmentEntity& row = *DataManager::Base->ZoneUniverse.LevelMode().Equipment.Find(Asked.Id);
    const bool owned = piece.Level != -1, max = collection.IsMax(Asked.Id),
               look = Asked.IsLoot || Asked.Preview, grows = owned && !max && !look;
    const int level = std::max(piece.Level, 0);

    std::string bonus = Terms::Translate("Stat/" + std::string(EnumName(row.Stat))) + " " + Bonus(row, level);
    if (grows)
        bonus +=
            "   <color=#2F7D1E>" + Terms::Translate("next level") + " " + Bonus(row, level + 1) + "</color>";
    txtValueBonus->Set(bonus);
    const int needed = collection.Cards(Asked.Id);
    imgProgress->SetActive(!max && !look);
    imgProgress->SetLabel(Terms::Translate("Level") + " " + std::to_string(level + (owned ? 1 : 0)));
    imgProgress->SetText(Format("{0}/{1}", {piece.Count, needed}));
    imgProgress->Set(std::min(1.f, static_cast<float>(piece.Count) / static_cast<float>(needed)));

    // Cards of a piece at its best were paid in diamonds.
    txtHint->SetActive(!Asked.Preview && (max || !owned));
    txtHint->Set(!owned          ? Terms::Translate("You need to collect this item!")
                 : !Asked.IsLoot ? Terms::Translate("Maximum upgrade")
                                 : Format("+{0} 💎", {CollectionSave::RarityOf(Asked.Id)->DiamondEquipment}));
    btnReceived->SetActive(look);
    btnAll->SetActive(Asked.Skip);
    btnLevelUp->SetActive(grows);
    if (!grows) return;
    btnLevelUp->SetPrice("Currency", "Diamond", free ? "0" : MathExtension::Show(Price(Asked.Id)));
    btnLevelUp->SetPaint(free || CanLevelUp(Asked.Id) ? Theme::Green : Theme::Grey);
}

void UIInforEquipment::LevelUp() {
    if (took.Just()) return;
    CollectionSave& collection = *DataManager::Save->Collection;
    if (!collection.CanLevelUp(Asked.Id)) {
        Toast("You need to collect more of this item!");
        if (Tutorials::S().IsComplete(Lesson::Shop)) MainGameScene::S()->Show<UIShop>({ShopStatus::Chest});
        return;
    }
    Deal deal{.Price = CurrencyData{CurrencyType::Diamond, free ? 0 : Price(Asked.Id)},
              .Location = "Equipment",
              .LocationId = "Upgrade"};
    if (!deal.Close([&] { collection.LevelUp(Asked.Id); })) return Toast(deal.Lacks());
    took.Now();
    free = false;
    SetLevel();
    evtLevelUpEquip.Raise();
    AudioManager::Play("Upgrade_B");
    card->Host().Scale = {1.12f, 0.88f};
    Tweens::Scale(&card->Host(), {1, 1}, 0.3f).Ease(Ease::OutBack).RealTime();
}

void UIInforEquipment::Received() {
    Hide();
}

void UIInforEquipment::SkipAll() {
    DatasaveManager& records = *DataManager::Save;
    {
        Store::Batch both;
        records.Special->SkipRewawds();
        records.Special->Save();
        records.Collection->SkipRewards();
        records.Collection->Save();
    }
    Hide();
    if (const auto& all = records.Collection->TargetRewards)
        MainGameScene::S()->Show<UILoot>({.Rewards = all->Rewards, .ShowInfor = false});
}

void UIInforEquipment::Hide() {
    if (!IsShow()) return;
    UIView::Hide();
    if (!Asked.IsLoot) return;
    CollectionSave& collection = *DataManager::Save->Collection;
    int next = collection.GetReward();
    if (next == -1) return;
    collection.Save();
    Asked = {next, true, false, Asked.Skip};
    Show();
}
