/*
 * Fills the sections of the shop: the season, the other chests, boosts, and tickets in other
 * worlds. Offers tells whether a section has its place now, and Fill or Set puts texts, deals and
 * countdowns into the widgets from the save and the tables. Several countdowns call the method
 * that started them, so a row follows the clock by itself. Paid chests end in ShopSection::Open,
 * which leaves the shop for the chest's window; tickets and free coins are given on the spot.
 */
#include "features/shop/sections.h"

#include "app/blocks/ui_item.h"
#include "app/blocks/wooden_chest.h"
#include "app/hud/ui_fix_main.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "app/services/audio_manager.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "save/datasave_manager.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/currency_utils.h"
#include "save/shop/chests_save.h"
#include "save/shop/shop_save.h"
#include "tables/database_manager.h"

namespace {
const ChestEntity& RowOf(ChestType type) {
    // Each type passed in needs a row in the chest table, as the result of Find is dereferenced at
    // once.
    return *DataManager::Base->Chest.Dictionary.Find(type);
}
std::string CardsIn(ChestType type) {
    return std::to_string(RowOf(type).Amount) + " " + Terms::Translate("Item");
}
bool Normal() {
    return DataManager::Save->Mode == GameMode::Normal;
}
Deal Chest(ChestType type, LootData price) {
    return {.Price = std::move(price),
            .Rewards = {ChestData{type, 1}},
            .Location = type == ChestType::Season ? "Recruitment" : "Chest",
            .LocationId = type == ChestType::Season ? "" : std::string(EnumName(type))};
}
void SellChest(PriceButton& button, ChestType type, const Callback<>& open) {
    if (const auto& price = RowOf(type).Own.Price)
        button.Sell(Chest(type, *price), open);
    else
        button.Withdraw();
}
// Who gets the first special meets that one next, not the shop.
bool ComesBack(ShopStatus status) {
    const Tutorials& lessons = Tutorials::S();
    return lessons.Current() == 0 &&
           (status != ShopStatus::RecruitmentSeason || lessons.IsComplete(Lesson::UseRecruit));
}
}  // namespace

void ShopHeading::Draw(Painter& painter) {
    const float left = Host().Size.x / -2;
    TextStyle style{.Size = Theme::LeadText, .Across = Align::Left};
    painter.Glyph(Icon, {left + 30, 0}, 54);
    painter.Write(Get(), {left + 72, 0}, style);
    // The line fills what the text leaves. In a heading 900 wide with a text of 200, it starts at
    // -154, is 604 long and has its middle at 148.
    const float from = left + 96 + Painter::Measure(Get(), style).x;
    painter.Fill({(from - left) / 2, 2}, Shape::Box({-left - from, 5}, 2, Theme::Line));
}

void ShopSection::Open(ChestType type) {
    MainGameScene* scene = MainGameScene::S();
    scene->Hide<UIShop>();
    // The callback runs later, when the shop is hidden, so it holds a copy of the status and not
    // this section. ComesBack is asked only then, because the lessons may have moved on while the
    // chest was open.
    const ShopStatus status = Status;
    scene->Show<UIChest>({type, {scene, [scene, status] {
                                     if (ComesBack(status)) scene->Show<UIShop>({status});
                                 }}});
}

// --- The season.

bool UIRecruitmentSeason::Teaching() {
    return Tutorials::S().Current() == Lesson::Recruit;
}

bool UIRecruitmentSeason::Offers() const {
    return Normal() && (Tutorials::S().IsComplete(Lesson::Recruit) || Teaching()) &&
           DataManager::Save->Chest.GetSeason().Id != -1;
}

void UIRecruitmentSeason::Fill() {
    ChestsSave& chests = DataManager::Save->Chest;
    // Has to come before Offers, which looks at the season's Id: otherwise a season that is over
    // would decide whether the section is shown.
    chests.FollowSeason();
    if (!Offers()) return SetActive(false);
    const std::string special = std::to_string(chests.GetSeason().Id),
                      name = Terms::Translate(Utils::OfMode("Name_Special/" + special));
    txtName->Set(name);
    figure->SpawnSkin(chests.GetSeason().Id);
    // When the time is up, Fill runs again and shows the next season or hides the section.
    txtTime->Run(chests.LastSeasonTime, {this, &UIRecruitmentSeason::Fill});
    txtDesc->Set(Terms::Translate("Desc Season Chest", {chests.CountRewardSeason}));
    txtDesc2->Set(Terms::Translate("Desc Season Chest 2", {chests.CountSpecialSeason, name}));
    btnFree->SetActive(Teaching());
    const Callback<> open(this, &UIRecruitmentSeason::OpenSeason);
    buttonKey->SetLabel({});
    buttonKey->Sell(Chest(ChestType::Season, KeyData{KeyType::Season, 1}), open);
    btnBuy->SetActive(!Teaching());
    SellChest(*btnBuy, ChestType::Season, open);
    if (Teaching()) buttonKey->SetActive(false);
}

void UIRecruitmentSeason::BuyFree() {
    if (!Teaching()) return;
    Store::Batch all;  // the chest is opened, or the lesson goes on
    // The lesson puts one season chest into the save without payment, and OpenSeason below then
    // opens it like a bought one.
    DataManager::Save->Chest.ReciveReward({ChestType::Season, 1});
    Tutorials::S().Next(Lesson::Recruit, {1, 2, 3});
    OpenSeason();
}

void UIRecruitmentSeason::Infor() {
    MainGameScene::S()->Show<UIInforChest>({ChestType::Season});
}

// --- All other chests.

bool UIChests::Offers() const {
    return Normal();
}

void UIChests::Fill() {
    items->Set({ChestType::Wooden, ChestType::Silver, ChestType::Golden});
}

void UIChestItem::Set(const ChestType& newType) {
    type = newType;
    const std::string name(EnumName(type));
    txtName->SetTerm("Name_Chest/" + name);
    imgIcon->Set("Chest", name);
    txtItem->Set(CardsIn(type));
}

void UIChestItem::Open() {
    Above<UIChests>()->Open(type);
}

void UIChestItem::OnClick() {
    MainGameScene::S()->Show<UIInforChest>({type});
}

void UIChestCurrency::Set(const ChestType& newType) {
    UIChestItem::Set(newType);
    const Callback<> open(this, &UIChestCurrency::Open);
    buttonKey->SetLabel({});
    // The cast needs KeyType and ChestType to have the same numbers for the chests sold here;
    // otherwise a chest would ask for the wrong key.
    buttonKey->Sell(Chest(type, KeyData{static_cast<KeyType>(type), 1}), open);
    // Read after Sell, which settles whether the key button is seen; the price stands in only when
    // it is not.
    btnBuy->SetActive(!buttonKey->Host().ActiveSelf());
    SellChest(*btnBuy, type, open);
}

void UIChestCurrencyGolden::Set(const ChestType& newType) {
    UIChestCurrency::Set(newType);
    txtDesc->Set(Terms::Translate("Desc Golden Chest", {DataManager::Save->Chest.CountEquipmentGolden}));
}

void UIChestAds::Set(const ChestType& newType) {
    UIChestItem::Set(newType);
    Look();
}

void UIChestAds::Look() {
    // The chest's level stands beside its bar, which is too small for letters.
    WoodenChest::ShowLevel(*fillChestWooden);
    // The words of the bar are taken here, before the next line empties it.
    txtItem->Set(CardsIn(type) + "   " + WoodenChest::Level() + "   " + fillChestWooden->Says());
    fillChestWooden->SetText("");
    // None leaves only the countdown, while Key and Ad offer a button although the free chest is
    // not ready yet. For these three the countdown calls Look again, which then finds the next
    // way.
    const WoodenChest::Way way = WoodenChest::Now();
    btnFree->SetActive(way != WoodenChest::Way::None);
    btnFree->SetLabel(WoodenChest::Label());
    btnFree->SetPaint(way == WoodenChest::Way::Key  ? Theme::Orange
                      : way == WoodenChest::Way::Ad ? Theme::Blue
                                                    : Theme::Green);
    if (way != WoodenChest::Way::Free) txtTime->Run(WoodenChest::Next(), {this, &UIChestAds::Look});
    txtTime->SetActive(way == WoodenChest::Way::None);  // else the time runs unseen
}

void UIChestAds::Free() {
    WoodenChest::Take({this, &UIChestAds::Open});
}

// --- Boosts.

bool UIBoosts::Offers() const {
    return Tutorials::S().IsComplete(Lesson::Shop) || Tutorials::S().Current() == Lesson::Shop;
}

void UIBoosts::Fill() {
    btnFree->SetActive(!Tutorials::S().IsComplete(Lesson::Shop));
    const CurrencyData gift = UIBoostItem::PileOfCoins();
    btnFree->SetPrice("Currency", Utils::GetCurrency(gift.Type), "+" + MathExtension::Show(gift.Value));
    items->Set({CurrencyType::Coin, CurrencyType::BoosterX2, CurrencyType::BoosterX5});
}

void UIBoosts::BuyFree() {
    if (Tutorials::S().Current() != Lesson::Shop) return;
    const CurrencyData coins = UIBoostItem::PileOfCoins();
    Store::Batch all;  // the coins are there and the lesson is over, or neither
    Loot::Give({coins}, "Boost", "0");
    AudioManager::Play("Expense_Coin");
    // The flight starts at the free button, so it comes before Fill, which hides that button once
    // the lesson is complete.
    MainGameScene::S()->Fix->Fly(coins, {.Start = &btnFree->Host()});
    Tutorials::S().Next(Lesson::Shop, {1, 2, 3});
    Fill();
}

// --- Tickets, in other worlds.

bool UIResource::Offers() const {
    return UniverseSlot::IsAway();
}

void UIResource::Fill() {
    // Golden chests hold special staff: whoever has not met any yet could not use them.
    std::vector<ResourceEntity> rows = DataManager::Base->Resource.List;
    if (!Tutorials::S().IsComplete(Lesson::Recruit))
        std::erase_if(rows, [](const ResourceEntity& row) { return row.Reward == -2; });
    items->Set(std::move(rows));
}

LootData UIResourceItem::Reward() const {
    // Zero or more is a number of tickets for the world being played, below zero a chest: 5 gives
    // five tickets, -1 a silver chest, -2 a golden one.
    if (row.Reward >= 0) return CurrencyData{UniverseSlot::Played().Ticket, static_cast<double>(row.Reward)};
    return ChestData{row.Reward == -1 ? ChestType::Silver : ChestType::Golden, 1};
}

void UIResourceItem::Set(const ResourceEntity& newRow) {
    row = newRow;
    const LootData reward = Reward();
    SetIcon(*imgIcon, reward);
    const auto* chest = reward.As<ChestData>();
    txtAmount->Set(chest ? CardsIn(chest->Type) : AmountOf(reward));
    // A cell may have shown a free row before, so all three are hidden first; SetFree brings back
    // what is needed.
    for (Widget* free :
         {static_cast<Widget*>(txtTime), static_cast<Widget*>(FreeButton), static_cast<Widget*>(btnAds)})
        free->SetActive(false);
    if (row.Quantity == 0) return SetFree();
    btnBuy->Sell({.Price = CurrencyData{CurrencyType::Diamond, static_cast<double>(row.Quantity)},
                  .Rewards = {Reward()},
                  .Location = "Universe",
                  .LocationId = "BuyTicket"},
                 {this, &UIResourceItem::BuySuccess});
}

void UIResourceItem::SetFree() {
    const ShopSave& shop = DataManager::Save->Shop;
    const DateTime now = DateTimeStatic::UtcNow();
    // LastOpenTime is the moment from which the free one can be taken, LastOpenResourceAdTime the
    // same for an ad. Say they are 12:00 and 10:00, with ads left. At 9:00 the countdown runs to
    // 10:00, the earlier one; then the ad button appears and the countdown goes on to 12:00, when
    // SetFree offers the free one. Without ads left, it runs straight to 12:00.
    const bool free = shop.LastOpenTime <= now,
               ad = !free && shop.Ads > 0 && shop.LastOpenResourceAdTime <= now;
    btnBuy->Withdraw();
    FreeButton->SetActive(free);
    btnAds->SetActive(ad);
    btnAds->SellForAd("R_UnlockResoure", {this, &UIResourceItem::Watched});
    txtTime->SetActive(false);
    if (free) return;
    txtTime->Run(
        shop.Ads > 0 && !ad ? std::min(shop.LastOpenResourceAdTime, shop.LastOpenTime) : shop.LastOpenTime,
        {this, &UIResourceItem::SetFree});
    if (ad) txtTime->SetActive(false);  // the time runs unseen
}

void UIResourceItem::Free() {
    ShopSave& shop = DataManager::Save->Shop;
    // The time is checked again at the tap, so a button that is still in sight gives nothing
    // early.
    if (shop.LastOpenTime <= DateTimeStatic::UtcNow()) Take(&ShopSave::NextOpenTime);
}

void UIResourceItem::Watched() {
    Take(&ShopSave::OpenAds);
}
// The argument says what is used up: NextOpenTime for the free one, OpenAds for an ad. It goes to
// Loot::Give together with the saving, as part of the gift, and SetFree afterwards shows the new
// times.
void UIResourceItem::Take(void (ShopSave::*use)()) {
    Loot::Fly(Loot::Give({Reward()}, "Universe", "BuyTicket", {.Also = [use] {
                             (DataManager::Save->Shop.*use)();
                             DataManager::Save->Shop.Save();
                         }}));
    SetFree();
}

void UIResourceItem::BuySuccess() {
    // Bought tickets fly to their place from here. A chest goes through the section's Open
    // instead; below zero, Reward holds a ChestData, so the pointer is not null.
    if (row.Reward >= 0) return Loot::Fly(Loot::Bought(btnBuy->Got()));
    Above<UIResource>()->Open(Reward().As<ChestData>()->Type);
}

void UIResourceItem::OnClick() {
    // Tickets explain themselves; for either chest the info of an epic piece of equipment is shown
    // instead.
    ShowInfoEntityReward(row.Reward >= 0 ? Reward() : EquipmentData{-1, 1, Rarity::Epic});
}
