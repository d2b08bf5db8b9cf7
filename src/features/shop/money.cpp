/*
 * Fills the shop's sections for packages, savings and diamonds, the small diamond offer, and the
 * daily gifts for players who have bought ads away. Those gifts have one path: UIPremiumExclusive
 * and UIRewardNoads both call WatchForGift, which hands Give to the ads manager, and Give pays out
 * and saves. The shared state is CountPremiumExclusive and LastClaimAdTime in the shop save, read
 * through IsLeft and GiftWaits. UIButtonAdsPremium runs a routine that brings its button up for a
 * limited time while a gift waits.
 */
#include "features/shop/money.h"

#include "app/blocks/ui_item.h"
#include "app/hud/ui_fix_main.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/services/ads_manager.h"
#include "core/constant.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/shop/package.h"
#include "save/shop/shop_save.h"
#include "tables/config.h"
#include "tables/database_manager.h"

namespace {
bool Normal() {
    return DataManager::Save->Mode == GameMode::Normal;
}
}  // namespace

// --- Packages.

bool UIPackage::Offers() const {
    return Tutorials::S().IsComplete(Lesson::Shop);
}

void UIPackage::Fill() {
    sc->Set(PackageOffer::InShop());
}

// --- The piggy bank.

bool UIPiggyBank::Offers() const {
    return Tutorials::S().IsComplete(Lesson::StarterPack);
}

void UIPiggyBank::Fill() {
    sc->Set({Package::PotHere()});
}

// --- Diamonds.

void UIGemItem::Set(const GemEntity& gem) {
    imgIcon->Set("Gem", std::to_string(gem.Index));
    txtQuantity->Set(AmountOf(gem.Diamonds()));
    btnBuy->SellProduct(gem.Product);
}

void UIGemItem::OnClick() {
    // The amount is 0 because the question is about diamonds as such, not about this pack.
    ShowInfoEntityReward(CurrencyData{CurrencyType::Diamond, 0});
}

void UIGem::Fill() {
    items->Set(DataManager::Base->Gem.List);
}

void UIPopupGem1::Init() {
    // A purchase closes the offer instead of filling it again.
    LookAgain({EventID::PurchaseRewardSuccess}, {this, &UIPopupGem1::Hide});
}

void UIPopupGem1::Fill() {
    // The offer is the first row of the table, so the table must not be empty and its order
    // decides what is sold here.
    const GemEntity& gem = DataManager::Base->Gem.List.front();
    imgGem->Set("Gem", "0");
    txtGem->Set(AmountOf(gem.Diamonds()));
    btnBuy->SellProduct(gem.Product);
}

void UIPopupGem1::ShowInformation() {
    ShowInfoEntityReward(DataManager::Base->Gem.List.front().Diamonds());
}

void UIPopupGem1::GotoShop() {
    // Before the lesson is done the offer stays open and only a hint appears.
    if (!Tutorials::S().IsComplete(Lesson::Shop)) return Toast("Please unlock Shop");
    Hide();
    MainGameScene::S()->Show<UIShop>({ShopStatus::Gem});
}

// --- Gifts for those who have bought ads away.

namespace {
int GiftsADay() {
    // The smaller of the limit and the list's length, so a gift below it is a valid index: a limit
    // of 5 with 3 amounts gives 3.
    return std::min(Config().LimitPremium, static_cast<int>(Config().DiamonRewardsShops.size()));
}
double WorthOf(int gift) {
    // Once the day's gifts are used up the count equals GiftsADay, and the worth is 0 instead of a
    // read past the end.
    return gift < GiftsADay() ? Config().DiamonRewardsShops[static_cast<size_t>(gift)] : 0;
}
bool GiftWaits() {
    // LastClaimAdTime is compared as the moment from which the next gift may be taken; Fill runs
    // its countdown to the same value.
    return UIPremiumExclusive::IsLeft() &&
           DataManager::Save->Shop.LastClaimAdTime <= DateTimeStatic::UtcNow();
}

void Give() {
    ShopSave& shop = DataManager::Save->Shop;
    // Asked again here, since this runs as a callback and the state may have changed since the
    // button was pressed.
    if (!UIPremiumExclusive::IsLeft()) return;
    // Read before OpenAdsPremiumExclusive is called, so the amount belongs to the gift that was
    // next on entry.
    const double worth = WorthOf(shop.CountPremiumExclusive);
    Loot::Fly(
        Loot::Give({CurrencyData{CurrencyType::Diamond, worth}}, "PremiumExclusive", "Ads", {.Also = [&shop] {
                       shop.OpenAdsPremiumExclusive();
                       shop.Save();
                   }}));
}
void WatchForGift() {
    AdsManager::S().IsShowRewardedAd({&DataManager::Save->Shop, &Give}, "R_PremiumExclusive");
}
}  // namespace

void UIItemPremiumExclusive::Set(const PremiumGift& gift) {
    imgIcon->Set("Currency", "Diamond");
    txtAmount->Set(MathExtension::Show(WorthOf(gift.Id)));
    // General.Reward is true while ads are not bought away, so the lock shows for those players.
    objLock->SetActive(DataManager::Save->General.Reward);
    // Gifts go in order: with a count of 2, gifts 0 and 1 are marked as done.
    objComplete->SetActive(gift.Id < DataManager::Save->Shop.CountPremiumExclusive);
}

void UIPremiumExclusive::OnCreate() {
    timeText->Phrase = "Reset in :";
    RegisterListener<EventID::SeeAdsPremiumExclusive>({this, &UIPremiumExclusive::Fill});
}

bool UIPremiumExclusive::Offers() const {
    // Ownership is not asked, so players who still have ads see the section too, with the Get
    // button.
    return Normal() && Tutorials::S().IsComplete(Lesson::Shop) && GiftsADay() > 0;
}

bool UIPremiumExclusive::IsLeft() {
    return !DataManager::Save->General.Reward && DataManager::Save->Shop.CountPremiumExclusive < GiftsADay();
}

void UIPremiumExclusive::Fill() {
    const bool bought = !DataManager::Save->General.Reward;
    std::vector<PremiumGift> gifts;
    for (int i = 0; i < GiftsADay(); i++) gifts.push_back({i});
    items->Set(std::move(gifts));
    txtDesc->SetTerm(bought ? "Premium Ads Desc" : "Buy ads away, and these are yours every day.");
    GetButton->SetActive(!bought);
    ClaimButton->SetActive(GiftWaits());
    // The countdown runs only if a gift is left but its time has not come. It gets Fill as its
    // callback, so the Claim button can appear; otherwise it receives an unset time.
    const bool later = IsLeft() && !GiftWaits();
    timeText->Run(later ? DataManager::Save->Shop.LastClaimAdTime : DateTime{},
                  {this, &UIPremiumExclusive::Fill});
}

void UIPremiumExclusive::Claim() {
    WatchForGift();
}

void UIPremiumExclusive::Get() {
    MainGameScene::S()->Show<UIRemoveAllAdsPackage>();
}

void UIRewardNoads::Init() {
    LookAgain({EventID::SeeAdsPremiumExclusive}, {this, &UIRewardNoads::Hide});
    LookAgain({EventID::NextDay});  // the gifts begin with the first one again
}

void UIRewardNoads::Fill() {
    txtDesc->SetTerm("Premium Ads Desc");
    currency->Set(CurrencyType::Diamond);
    currency->Set(WorthOf(DataManager::Save->Shop.CountPremiumExclusive));
}

void UIRewardNoads::Receive() {
    WatchForGift();
}

UIButtonAdsPremium::UIButtonAdsPremium()
    : UIButton({.Icon = "📺",
                .Side = HudSide::Left,
                .Rank = 8,
                .Paint = Theme::Blue,
                .Condition = [this] { return Part() > 0 && GiftWaits(); },
                .Tells =
                    [] {
                        return "+" +
                               MathExtension::Show(WorthOf(DataManager::Save->Shop.CountPremiumExclusive)) +
                               " 💎";
                    },
                .Part = [this] { return Part(); },
                .Looks = {EventID::SeeAdsPremiumExclusive},
                .Open = [] { MainGameScene::S()->Show<UIRewardNoads>(); }}) {}

void UIButtonAdsPremium::OnCreate() {
    UIButton::OnCreate();
    // Real time, to match Time::Real in ends and Part.
    Routines::StartFor(this, Cycle(), Segment::Real);
}

Routine UIButtonAdsPremium::Cycle() {
    while (true) {
        // With 60 seconds to show and 20 to hide, the button comes up 60 seconds after a gift
        // waits and has 20 seconds, and then the round starts over.
        co_await Until{&GiftWaits};
        co_yield Seconds(Config().CooldownShowAdsPremium);
        // Set before Look, because Condition reads it through Part.
        ends = Time::Real() + Config().CooldownHideAdsPremium;
        Look();
        co_yield Seconds(Config().CooldownHideAdsPremium);
    }
}

float UIButtonAdsPremium::Part() const {
    // The share of the showing that is left: 5 of 20 seconds gives 0.25. It is not above 0 once
    // the time is up, nor before the first showing, when ends is still 0.
    return static_cast<float>((ends - Time::Real()) / Config().CooldownHideAdsPremium);
}
