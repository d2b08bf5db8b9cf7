/*
 * Shows one piece of equipment with its bonus, its cards and the button for the next level. Show
 * settles whether the lesson pays, and SetLevel derives the texts and buttons from the save. A
 * paid level comes back through Raised, which calls SetLevel again and plays the effects. For
 * cards just won, OnHide takes the next id from the collection and calls Show again, so one window
 * walks through them until GetReward returns -1.
 */
#include "features/rewards/ui_infor_equipment.h"

#include "app/blocks/burst.h"
#include "app/blocks/card_view.h"
#include "app/hud/ui_fix_main.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "art/rising_text.h"
#include "core/constant.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "features/rewards/ui_chest.h"
#include "platform/screen/terms.h"
#include "platform/world/tween.h"
#include "save/datasave_manager.h"
#include "save/purse/currency_utils.h"
#include "save/purse/deal.h"
#include "save/purse/user_save.h"
#include "save/staff/collection_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// How much a piece of equipment adds at a level.
float Value(const EquipmentEntity& row, int level) {
    // Levels past the end of Config keep its last value, so the table needs at least one entry. A
    // negative level would turn into a huge index and also give the last value, which is why
    // SetLevel passes 0 for a piece not owned.
    float value = row.Config[std::min(static_cast<size_t>(level), row.Config.size() - 1)];
    // A value of 0.25 divides prices by 1.25, which makes them 20% lower, so 0.2 is returned.
    if (row.Stat == Stat::MachineUpgrade) return 1 - 1 / (1 + value);  // prices are divided by it
    // Multipliers count from 1: 1.15 gives 0.15, shown as +15%.
    return Constant::MulStat.Has(row.Stat) ? value - 1 : value;
}
// Diamonds for a card of a piece that can rise no further.
double Spare(int id) {
    return CollectionSave::RarityOf(id)->DiamondEquipment;
}
std::string Percent(float value) {
    return Format("+{0:0.#}%", {value * 100});
}
}  // namespace

// Outside the normal mode one price holds for all levels. In it the present level is the index
// into the price list of the rarity, so the piece must be owned and able to rise.
double UIInforEquipment::Price(int id) {
    if (DataManager::Save->Mode != GameMode::Normal)
        return DataManager::Live->GameConfig.GemUpgradeEquipment_B;
    auto level = static_cast<size_t>(DataManager::Save->Collection->Equipment.Find(id)->Level);
    return CollectionSave::RarityOf(id)->PriceEquipment[level];
}

bool UIInforEquipment::CanLevelUp(int id) {
    // The collection is asked first, so Price looks up a level only for a piece that can rise.
    return DataManager::Save->Collection->CanLevelUp(id) &&
           MathExtension::Compare(DataManager::Save->User.Currency[CurrencyType::Diamond], Price(id));
}

// Cards of the piece may come from the shop, which lies over this window then.
void UIInforEquipment::Init() {
    LookAgain({evtLootReward, evtOpenChestSuccess});
}

void UIInforEquipment::Show() {
    // SetLevel reads this for the price, so it is set before the base shows the window.
    free = Tutorials::S().Check(Lesson::Collection, 2);
    UIView::Show();
    CollectionSave& collection = *DataManager::Save->Collection;
    if (Asked.IsLoot) appeared.Now();
    // A loot card of a piece at its highest level is worth diamonds, which fly from the card to
    // the purse.
    if (Asked.IsLoot && collection.IsMax(Asked.Id))
        MainGameScene::S()->Fix->Fly({CurrencyType::Diamond, Spare(Asked.Id)}, {.Start = &card->Host()});
    const EquipmentSave& piece = *collection.Equipment.Find(Asked.Id);
    if (piece.Level != -1 && !piece.New && !Asked.IsLoot) collection.OldDish(Asked.Id);
    // The lesson gives the first level, and lasts until it is taken.
    if (free && collection.CanLevelUp(Asked.Id))
        Tutorials::S().UI().ShowHand({.Parent = &btnLevelUp->Host(), .Lift = {content->Child("window")}});
    else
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
    // A level of -1 means not owned. The next level is offered only for an owned piece below its
    // highest, and not while the window shows loot or a preview.
    const bool owned = piece.Level != -1, max = collection.IsMax(Asked.Id),
               look = Asked.IsLoot || Asked.Preview, grows = owned && !max && !look;
    const int level = std::max(piece.Level, 0);

    std::string bonus =
        Terms::Translate("Stat/" + std::string(EnumName(row.Stat))) + " " + Percent(Value(row, level));
    if (grows)
        bonus += "   <color=#2F7D1E>" + Terms::Translate("next level") + " " +
                 Percent(Value(row, level + 1)) + "</color>";
    txtValueBonus->Set(bonus);
    const int needed = collection.Cards(Asked.Id);
    imgProgress->SetActive(!max && !look);
    // Levels are stored from 0 and shown from 1: a stored 0 reads "Level 1", while a piece not
    // owned reads "Level 0".
    imgProgress->SetLabel(Terms::Translate("Level") + " " + std::to_string(level + (owned ? 1 : 0)));
    imgProgress->SetText(Format("{0}/{1}", {piece.Count, needed}));
    // There may be more cards than the level needs: 3 of 4 fill the bar to 0.75, and 6 of 4 stop
    // at 1.
    imgProgress->Set(std::min(1.f, static_cast<float>(piece.Count) / static_cast<float>(needed)));

    // Cards of a piece at its best were paid in diamonds.
    txtHint->SetActive(!Asked.Preview && (max || !owned));
    // The middle and last texts are meant for a piece at its highest level. Below it the hint has
    // been hidden above, so the text chosen here does not matter.
    txtHint->Set(!owned          ? Terms::Translate("You need to collect this item!")
                 : !Asked.IsLoot ? Terms::Translate("Maximum upgrade")
                                 : Format("+{0} 💎", {Spare(Asked.Id)}));
    btnReceived->SetActive(look);
    btnAll->SetActive(Asked.Skip);
    OpenShopButton->SetActive(!owned && !look && Tutorials::S().IsComplete(Lesson::Shop));
    btnLevelUp->SetActive(grows);
    if (!grows) return;
    // The id is copied into the lambdas, because OnHide can replace Asked while the button still
    // holds them.
    btnLevelUp->Condition = [id = Asked.Id] { return DataManager::Save->Collection->CanLevelUp(id); };
    // The price is 0 while the lesson pays. Raised runs after the sale, and the last lambda is
    // what raises the level in the save.
    btnLevelUp->Sell({.Price = CurrencyData{CurrencyType::Diamond, free ? 0 : Price(Asked.Id)},
                      .Location = "Equipment",
                      .LocationId = "Upgrade"},
                     {this, &UIInforEquipment::Raised},
                     [id = Asked.Id] { DataManager::Save->Collection->LevelUp(id); });
}

void UIInforEquipment::LevelUp() {
    // Only the cards are checked here; the diamonds are left to Pay. With too few cards the player
    // is sent to the shop, once its lesson is complete.
    if (btnLevelUp->Condition()) return btnLevelUp->Pay();
    Toast("You need to collect more of this item!");
    if (Tutorials::S().IsComplete(Lesson::Shop)) OpenShop();
}

void UIInforEquipment::OpenShop() {
    OpenCardShop();
}

// The card turns over under a shower of stars, and what it brings more rises from it.
void UIInforEquipment::Raised() {
    // Cleared before SetLevel, so that the level after this one is offered at its full price.
    if (std::exchange(free, false)) Tutorials::S().Next(Lesson::Collection, {2});
    SetLevel();
    evtLevelUpEquip.Raise();
    AudioManager::Play("Upgrade_B");
    ::Object& turned = card->Host();
    // Ends a turn that is still running, which would otherwise set the scale against the new one.
    // Going from -1 to 1 in width makes the card seem to turn over.
    Tweens::Kill(&turned);
    Tweens::Scale(&turned, {1, 1}, 0.45f).From({-1, 1.1f}).Ease(Ease::OutBack).RealTime();
    ParticleRule stars = ParticleRule::Confetti();
    stars.Glyphs = {"⭐"};
    Burst(turned, stars);
    const EquipmentEntity& row = *DataManager::Base->ZoneUniverse.LevelMode().Equipment.Find(Asked.Id);
    const int level = DataManager::Save->Collection->Equipment.Find(Asked.Id)->Level;
    // The level in the save is the new one by now, so the difference is what this step added: from
    // 0.15 to 0.25 shows +10%.
    RiseText(content, turned.Place, Percent(Value(row, level) - Value(row, level - 1)));
}

void UIInforEquipment::Received() {
    // A tap made just as the card appears does not close it unseen.
    if (!appeared.Just()) Hide();
}

void UIInforEquipment::SkipAll() {
    // OnHide asks the collection for the next card, so the skipping has to come before Hide.
    Loot::SkipCards();
    Hide();
}

void UIInforEquipment::OnHide() {
    if (!Asked.IsLoot) return;
    CollectionSave& collection = *DataManager::Save->Collection;
    int next = collection.GetReward();
    if (next == -1) return;
    collection.Save();
    // The new request keeps Skip, so the button for skipping stays through the whole row of cards.
    Asked = {next, true, false, Asked.Skip};
    Show();
}
