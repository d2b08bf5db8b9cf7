#include "app/services/purchases/purchase_service.h"

#include <algorithm>
#include <cmath>

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/accounts.h"
#include "app/services/purchases/purchase_reward.h"
#include "core/currency_tools.h"
#include "core/json.h"
#include "platform/log.h"
#include "save/datasave_manager.h"
#include "save/shop_save.h"
#include "tables/settings.h"

namespace {
constexpr int64_t Million = 1'000'000;
constexpr size_t KeptReceipts = 50;

// What tells one payment from all others.
std::string TransactionOf(const std::string& receipt) {
    const JsonValue fields = MiniJson::JsonDecode(receipt);
    const std::string transaction = MiniJson::GetString(fields, "TransactionID");
    return transaction.empty() ? MiniJson::GetString(fields, "OrderId") : transaction;
}
}  // namespace

PurchaseService& PurchaseService::S() {
    static PurchaseService service;
    return service;
}

void PurchaseService::Start() {
    settings = Settings::Load<PurchaseServiceSettings>("PurchaseServiceSettings");
    products.clear();
    if (Vendors::Get().Store) Routines::StartFor(this, Open(), Segment::Real);
}

Routine PurchaseService::Open() {
    StoreKit& store = *Vendors::Get().Store;
    store.OnPaid = {this, &PurchaseService::OnPaid};
    store.OnFailed = {this, &PurchaseService::OnFailed};
    std::vector<StoreProduct> catalogue;
    for (const ProductData& product : settings.ProductData)
        catalogue.push_back({.Id = product.Id,
                             .Type = product.Type,
                             .Price = GetPriceDecimal(product.Id),
                             .Currency = "USD",
                             .PriceText = product.Price});
    products = co_await store.Start(std::move(catalogue));
}

const StoreProduct* PurchaseService::GetProduct(const std::string& product) const {
    auto found = std::ranges::find(products, product, &StoreProduct::Id);
    return found == products.end() ? nullptr : &*found;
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
    return found && found->Price > 0
               ? found->Price
               : std::llround(GetProductData(product).Dollars() * static_cast<double>(Million));
}

std::string PurchaseService::GetCurrencyCode(const std::string& product) const {
    const StoreProduct* found = GetProduct(product);
    const std::string code = found && !found->Currency.empty() ? found->Currency : "USD";
    return std::string(CurrencyTools::TryGetCurrencySymbol(code).value_or(code));
}

std::string PurchaseService::GetPriceString(const std::string& product, int sale) const {
    const int64_t price = GetPriceDecimal(product) * 100 / (100 - std::clamp(sale, 0, 99));
    return GetCurrencyCode(product) + CurrencyTools::PriceShow(price);
}

std::optional<SubscriptionInfo> PurchaseService::GetSubscriptionInfo(const std::string& product) const {
    return GetProduct(product) ? Vendors::Get().Store->GetSubscriptionInfo(product) : std::nullopt;
}

void PurchaseService::Restore() {
    if (!products.empty()) Vendors::Get().Store->Restore();
}

void PurchaseService::Purchase(const std::string& product) {
    if (!GetProduct(product)) return Toast("Purchase Failed");
    DataManager::Save->Shop.Order(product);
    MainGameScene::S()->Show<UIWaitting>();
    patience.Kill();
    patience = Routines::StartFor(this, LosePatience(), Segment::Real);
    Vendors::Get().Store->Buy(product);
}

void PurchaseService::StopWaiting() {
    patience.Kill();
    if (auto* scene = MainGameScene::S()) scene->Hide<UIWaitting>();
}

// He plays on when the store stays silent; what he has paid for is his whenever it answers.
Routine PurchaseService::LosePatience() {
    co_yield Seconds(60);
    StopWaiting();
}

void PurchaseService::OnFailed(const std::string& product, PurchaseStatus status) {
    Log::Info(product + " was not bought: " + std::string(EnumName(status)));
    StopWaiting();
    if (MainGameScene::S()) Toast("Purchase Failed");
}

void PurchaseService::OnPaid(const std::string& product, const std::string& receipt) {
    Routines::StartFor(this, HandOver(product, receipt), Segment::Real);
}

Routine PurchaseService::HandOver(std::string product, std::string receipt) {
    // Where he sees what he gets.
    co_await Until{[] { return MainGameScene::S() != nullptr; }};
    StopWaiting();
    ShopSave& shop = DataManager::Save->Shop;
    const std::string transaction = TransactionOf(receipt);
    if (transaction.empty() || std::ranges::find(shop.Receipts, transaction) == shop.Receipts.end()) {
        PurchaseReward::Collect(product, GetProductData(product).Dollars(), [&] {
            if (transaction.empty()) return;
            shop.Receipts.push_back(transaction);
            if (shop.Receipts.size() > KeptReceipts) shop.Receipts.erase(shop.Receipts.begin());
            shop.Save();
        });
        TrackRevenue(product, receipt);
    }
    Vendors::Get().Store->Finish(product, receipt);
}

// What is left of it, in the player's own currency.
void PurchaseService::TrackRevenue(const std::string& product, const std::string& receipt) const {
    constexpr double share = 0.75;
    const StoreProduct* sold = GetProduct(product);
    const auto& attribution = Vendors::Get().Attribution;
    const JsonValue fields = MiniJson::JsonDecode(receipt);
    const bool trial =
        MiniJson::GetString(fields, "TransactionID").empty() && MiniJson::GetBool(fields, "Sandbox");
    if (!sold || !attribution || !fields.As<JsonValue::Object>() || trial || settings.AdjustEventName.empty())
        return;
    attribution->TrackRevenue(
        settings.AdjustEventName, TransactionOf(receipt),
        static_cast<double>(GetPriceDecimal(product)) / static_cast<double>(Million) * share, sold->Currency);
}
