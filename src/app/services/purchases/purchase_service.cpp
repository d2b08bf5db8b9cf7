/*
 * Carries a purchase from the request to the rewards. Purchase writes an order into the save and
 * asks the store; the answer arrives through the listeners that OnInitialize adds, which drop the
 * order, mark it as deferred or start HandOver. HandOver gives the rewards unless the transaction
 * is already known, and then finishes the purchase with the store. The price methods prefer what
 * the store says and fall back on the settings.
 */
#include "app/services/purchases/purchase_service.h"

#include <algorithm>
#include <cmath>

#include "app/screens/main_game_scene.h"
#include "app/services/purchases/purchase_revenue.h"
#include "app/services/purchases/purchase_reward.h"
#include "app/services/purchases/store_purchase.h"
#include "core/currency_tools.h"
#include "core/json.h"
#include "platform/log.h"
#include "save/datasave_manager.h"
#include "save/shop/shop_save.h"

namespace {
// Prices are whole millionths of the currency unit: $4.99 is 4'990'000.
constexpr int64_t Million = 1'000'000;

// What tells one payment from all others.
std::string TransactionOf(const std::string& receipt) {
    // The key must be the same when a payment is reported again. TransactionID goes before
    // OrderId, and a receipt with neither is its own key.
    const JsonValue fields = MiniJson::JsonDecode(receipt);
    for (const char* name : {"TransactionID", "OrderId"})
        if (std::string id = MiniJson::GetString(fields, name); !id.empty()) return id;
    return receipt;
}
}  // namespace

Routine PurchaseService::OnInitialize(IArchitecture&) {
    const auto& store = Vendors::Get().Store;
    // Without a store `purchase` stays null: GetProduct then finds nothing, Purchase raises a
    // failure and Restore does nothing.
    if (!store) co_return;
    purchase = std::make_shared<StorePurchase>(store);
    // Wrapped before the listeners are added, so that they hang on the outermost link.
    if (!settings.AdjustEventName.empty())
        purchase = std::make_shared<AdjustPurchaseMeasureRevenue>(settings.AdjustEventName, purchase);
    purchase->PurchaseProcessing.AddListener(
        {this, [this](const PurchaseProcess& order) { PurchaseProcessing.Raise(order); }});
    purchase->PurchaseDeferred.AddListener({this, &PurchaseService::OnPurchaseDeferred});
    purchase->PurchaseFailed.AddListener({this, &PurchaseService::OnPurchaseFailed});
    purchase->PurchaseCompleted.AddListener({this, &PurchaseService::OnPurchaseCompleted});
    std::vector<StoreProduct> catalogue;
    // The store has not been opened yet, so the prices come from the settings, which are in
    // dollars; hence USD.
    for (const ProductData& product : settings.ProductData)
        catalogue.push_back({.Id = product.Id,
                             .Type = product.Type,
                             .LocalizedPrice = GetPriceDecimal(product.Id),
                             .IsoCurrencyCode = "USD",
                             .LocalizedPriceString = product.Price});
    purchase->InitializePurchasing(std::move(catalogue));
}

const StoreProduct* PurchaseService::GetProduct(const std::string& product) const {
    if (!purchase) return nullptr;
    auto found = std::ranges::find(purchase->Products(), product, &StoreProduct::Id);
    return found == purchase->Products().end() ? nullptr : &*found;
}

double ProductData::Dollars() const {
    std::string price = Price;
    std::erase(price, '$');
    return ReadNumber<double>(price).value_or(0);
}

ProductData PurchaseService::GetProductData(const std::string& product) const {
    auto found = std::ranges::find(settings.ProductData, product, &ProductData::Id);
    return found == settings.ProductData.end() ? ProductData{} : *found;
}

int64_t PurchaseService::GetPriceDecimal(const std::string& product) const {
    const StoreProduct* found = GetProduct(product);
    // A store price of 0 counts as unknown. Rounding keeps "$4.99" at 4'990'000 even if the
    // product of doubles falls a hair below it.
    return found && found->LocalizedPrice > 0
               ? found->LocalizedPrice
               : std::llround(GetProductData(product).Dollars() * static_cast<double>(Million));
}

std::string PurchaseService::GetCurrencyCode(const std::string& product) const {
    const StoreProduct* found = GetProduct(product);
    // A currency without a known symbol is shown by its code.
    const std::string code = found && !found->IsoCurrencyCode.empty() ? found->IsoCurrencyCode : "USD";
    return std::string(CurrencyTools::TryGetCurrencySymbol(code).value_or(code));
}

std::string PurchaseService::GetPriceString(const std::string& product, int sale) const {
    // Works back from the reduced price: 4'000'000 at 20 percent off gives 4'000'000 * 100 / 80 =
    // 5'000'000. The clamp to 99 keeps the divisor at 1 or more.
    const int64_t price = GetPriceDecimal(product) * 100 / (100 - std::clamp(sale, 0, 99));
    return GetCurrencyCode(product) + CurrencyTools::PriceShow(price);
}

std::optional<SubscriptionInfo> PurchaseService::GetSubscriptionInfo(const std::string& product) const {
    // GetProduct is null when `purchase` is, so this test also guards the call.
    return GetProduct(product) ? purchase->GetSubscriptionInfo(product) : std::nullopt;
}

void PurchaseService::Restore() {
    if (purchase && purchase->IsInitialized()) purchase->RestorePurchases();
}

void PurchaseService::Purchase(const std::string& product, int wanted) {
    // Nobody pays for what brings nothing.
    const auto reward = PurchaseRewardFactory::CreateReward({.Product = product, .Wanted = wanted});
    // GetProduct is null until the store has answered, so an early attempt fails here and leaves
    // no order behind.
    if (!GetProduct(product) || !reward)
        return PurchaseFailed.Raise({product, PurchaseStatus::PurchasingUnavailable});
    // While the same product and `wanted` still await payment, no second order is made; the
    // listeners just hear of the delay again.
    if (DataManager::Save->Shop.IsDeferred(product, wanted)) return PurchaseDeferred.Raise({product});
    // Both the order and `asking` are set before the call, because a link may raise a failure from
    // inside it, and TakeOrder needs them by then.
    DataManager::Save->Shop.Order({product, wanted, reward->Rewards});
    asking = product;
    purchase->Purchase(product);
}

PurchaseOrder PurchaseService::TakeOrder(const std::string& product, const std::string& receipt) {
    const ShopSave& shop = DataManager::Save->Shop;
    const PurchaseOrder likely = shop.OrderOf(product, asking == product);
    // Without an "Order" in the receipt this text is empty and matches no order.
    const std::string number = MiniJson::GetString(MiniJson::JsonDecode(receipt), "Order");
    const auto named = std::ranges::find_if(shop.Orders, [&](const PurchaseOrder& order) {
        return order.Product == product && std::to_string(order.Number) == number;
    });
    // An earlier order may be paid while the store still asks about the latest one.
    if (named != shop.Orders.end() && named->Number != likely.Number) return *named;
    // Reached when the answer belongs to the likely order. If that is 4 and the receipt names 3,
    // order 3 was returned above and `asking` stays set for the answer about 4.
    if (asking == product) asking.clear();
    return likely;
}

void PurchaseService::OnPurchaseDeferred(const PurchaseProcess& order) {
    if (asking == order.ProductId) asking.clear();
    DataManager::Save->Shop.Defer(order.ProductId);
    PurchaseDeferred.Raise(order);
}

void PurchaseService::OnPurchaseFailed(const PurchaseError& error) {
    Log::Info(error.ProductId + " was not bought: " + std::string(EnumName(error.ErrorType)));
    // An error carries no receipt, so the likeliest order goes. It is gone before the listeners
    // hear of the failure.
    DataManager::Save->Shop.Forget(TakeOrder(error.ProductId));
    PurchaseFailed.Raise(error);
}

void PurchaseService::OnPurchaseCompleted(const PurchaseComplete& paid) {
    Routines::StartFor(this, HandOver(paid), Segment::Real);
}

// Takes `paid` by value, since the routine may wait longer than the event's reference lives.
Routine PurchaseService::HandOver(PurchaseComplete paid) {
    // Waits for a restaurant that stays, or the player would never see the rewards.
    co_await Until{[] {
        const auto* scene = MainGameScene::S();
        return scene && !scene->Leaving;
    }};
    ShopSave& shop = DataManager::Save->Shop;
    // A payment reported again after its rewards were given skips this block, but is still
    // announced and finished below.
    if (const std::string transaction = TransactionOf(paid.Receipts); !shop.IsGiven(transaction)) {
        const PurchaseOrder order = TakeOrder(paid.ProductId, paid.Receipts);
        const auto reward = PurchaseRewardFactory::CreateReward(order);
        if (!reward) {
            Log::Error("Invalid Product Id " + paid.ProductId);
            // Leaves without keeping the receipt or calling Finish, so a later report of this
            // payment is tried anew.
            co_return PurchaseFailed.Raise({paid.ProductId, PurchaseStatus::PurchasingUnavailable});
        }
        // Rewards, order and receipt change in one step. Apart, a kill in between could give the
        // rewards twice.
        reward->Collect([&] {
            shop.Forget(order);
            shop.KeepReceipt(transaction);
        });
    }
    PurchaseCompleted.Raise(paid);
    // Comes last: if the game dies earlier, the store has not yet been told that the payment is
    // settled.
    purchase->Finish(paid);
}
