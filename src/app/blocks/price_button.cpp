/*
 * Sells in three ways: for a deal out of the purse, for a watched ad, or for real money. Each Sell
 * method stores its terms and paints the button, and Pay reads them later: a product goes to the
 * purchase service, an unpaid button shows the ad, and otherwise the deal is closed, with
 * BuyFailure when something is lacking. Changes of currency or keys run UpdateUI, and `took` makes
 * Pay ignore taps that come too soon.
 */
#include "app/blocks/price_button.h"

#include <algorithm>

#include "app/blocks/ui_item.h"
#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "app/screens/ui_toast.h"
#include "app/services/ads_manager.h"
#include "app/services/purchases/purchase_service.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "platform/devices/store.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/purse/user_save.h"
#include "save/shop/package.h"

namespace {
constexpr CurrencyType Tokens[]{CurrencyType::BoosterX2, CurrencyType::BoosterX5, CurrencyType::JackPot};
}  // namespace

void PriceButton::OnCreate() {
    // A handler bound before creation stays, so Pay then runs only if that handler calls it.
    if (!OnTap) OnTap = {this, &PriceButton::Pay};
    // UpdateUI is virtual, so a derived button's own version runs on these events.
    RegisterListener<EventID::ChangeCurrency>({this, &PriceButton::UpdateUI});
    RegisterListener<EventID::ChangeKey>({this, &PriceButton::UpdateUI});
    RegisterListener<EventID::PurchaseRewardSuccess>({this, &PriceButton::ShowGlyph});
}

void PriceButton::OnEnable() {
    Button::OnEnable();
    took.Now();
    ShowGlyph();
}

// Whoever has bought ads away gets what they pay for as a gift.
void PriceButton::ShowGlyph() {
    if (paid || placement.empty()) return;
    SetIcon(DataManager::Save->General.IsShowRewardAds() ? "🎬" : "🎁");
}

void PriceButton::Sell(Deal newDeal, Callback<> newBought, std::function<void()> newChange) {
    deal = std::move(newDeal);
    bought = std::move(newBought);
    change = std::move(newChange);
    paid = true;
    UpdateUI();
}

void PriceButton::SellForAd(std::string newPlacement, Callback<> watched) {
    placement = std::move(newPlacement);
    paid = false;
    bought = std::move(watched);
    SetPaint(Theme::Blue);
    ShowGlyph();
}

void PriceButton::SellProduct(std::string newProduct, int newWanted) {
    wanted = newWanted;
    // Compared before the move below: showing the same product again does not restart the wait.
    if (newProduct != product) took.Now();
    product = std::move(newProduct);
    paid = false;
    SetPaint(Theme::Green);
    SetLabel(Words(GetService<IPurchaseService>()->GetPriceString(product)));
}

void PriceButton::Withdraw() {
    // Until the next Sell, Sells() is false, which keeps a key button hidden when the keys change.
    paid = false;
    SetActive(false);
}

void PriceButton::UpdateUI() {
    if (!paid && Condition) SetPaint(Condition() ? Theme::Blue : Theme::Grey);
    if (!paid) return;
    const auto* key = deal.Price.As<KeyData>();
    const auto* currency = deal.Price.As<CurrencyData>();
    RewardIcon icon = IconOf(deal.Price);
    if (key) icon.Atlas = "Currency";  // the key alone
    const double amount = deal.Price.GetValue();
    std::string price = MathExtension::Show(amount);
    // Keys and tokens are few, and no purse shows them: the player sees how many there are.
    UserSave& user = DataManager::Save->User;
    const bool token = currency && std::ranges::count(Tokens, currency->Type);
    // With 2 keys in the purse and a price of 1 this reads "2/1".
    if (key) price = MathExtension::Show(user.Keys[key->Type]) + "/" + price;
    SetCount(token ? MathExtension::Show(user.Currency[currency->Type]) + "/" + price : "");
    SetPrice(icon.Atlas, icon.Name, amount > 0 && !token ? price : "");
    ShowPrice();
    // Grey is tested first, so a price out of reach does not show the colour of its currency.
    SetPaint(!BuyCondition() || (Condition && !Condition())        ? Theme::Grey
             : key                                                 ? Theme::Orange
             : currency && currency->Type == CurrencyType::Diamond ? Theme::Plum
                                                                   : Theme::Green);
}

void PriceButton::Pay() {
    if (took.Just(Patience)) return;
    if (!product.empty()) return GetService<IPurchaseService>()->Purchase(product, wanted);
    const Callback<> tell = bought;  // the callback may make the button sell another thing
    if (!paid) return AdsManager::S().ShowRewardedAd(tell, placement);
    Store::Batch all;  // with what `bought` makes of it: a chest is opened or not paid
    auto given = deal.Close(change);
    if (!given) return BuyFailure(deal);
    // Set before the callback, which may read Got(). The wait restarts before it as well, so a
    // quick second tap does not buy what the callback has just put up.
    got = std::move(*given);
    took.Now();
    tell();
}

namespace {
// The player's piggy bank may hold enough diamonds.
void ShowPopupBuyGem(MainGameScene& scene) {
    const UIMainGame* main = UIMainGame::S();
    // `main` may be null here; the gem popup covers that case too.
    if (const PackageType pot = Package::PotHere(); main && main->ActiveSelfIconPackage(pot))
        scene.Show<UIPackageItem>({pot});
    else
        scene.Show<UIPopupGem1>();
}
}  // namespace

void PriceButton::BuyFailure(const Deal& deal) {
    Toast(deal.Lacks());
    const auto* currency = deal.Price.As<CurrencyData>();
    MainGameScene* scene = MainGameScene::S();
    // In this order `scene` is touched only when the price is in diamonds; for other prices the
    // toast is all.
    if (!currency || currency->Type != CurrencyType::Diamond || scene->IsShow<UIChest>()) return;
    if (DataManager::Save->Mode == GameMode::MiniGame) return;  // the merge board has no shop
    if (scene->IsShow<UIShop>())
        scene->Show<UIShop>({ShopStatus::Gem});
    else
        ShowPopupBuyGem(*scene);
}

// Sell ends here too, so the button appears or hides as soon as it gets a deal.
void UIButtonKey::UpdateUI() {
    PriceButton::UpdateUI();
    SetActive(Sells() && BuyCondition());
}
