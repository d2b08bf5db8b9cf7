#include "app/services/purchases/purchase_service.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/accounts.h"
#include "app/services/purchases/purchase_reward.h"
#include "core/json.h"
#include "platform/log.h"
#include "save/datasave_manager.h"
#include "save/shop_save.h"
#include "tables/settings.h"

namespace {
constexpr double Million = 1e6;
constexpr size_t KeptReceipts = 50;

std::string SymbolOf(const std::string& currency) {
    constexpr std::array<std::pair<std::string_view, std::string_view>, 10> symbols{{{"", "$"},
                                                                                     {"USD", "$"},
                                                                                     {"EUR", "€"},
                                                                                     {"GBP", "£"},
                                                                                     {"JPY", "¥"},
                                                                                     {"CNY", "¥"},
                                                                                     {"INR", "₹"},
                                                                                     {"KRW", "₩"},
                                                                                     {"VND", "₫"},
                                                                                     {"BRL", "R$"}}};
    for (const auto& [code, symbol] : symbols)
        if (code == currency) return std::string(symbol);
    return currency;
}

// "4.99", "1,250"; whole amounts without a fraction.
std::string PriceShow(double price) {
    const bool whole = price == std::floor(price);
    char digits[64];
    std::snprintf(digits, sizeof digits, whole ? "%.0f" : "%.2f", price);
    std::string text(digits);
    for (auto at = static_cast<int>(std::min(text.find('.'), text.size())) - 3; at > 0; at -= 3)
        text.insert(static_cast<size_t>(at), ",");
    return text;
}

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
                             .Price = std::llround(Dollars(product.Id) * Million),
                             .Currency = "USD",
                             .PriceText = product.Price});
    products = co_await store.Start(std::move(catalogue));
}

const StoreProduct* PurchaseService::Find(const std::string& product) const {
    auto found = std::ranges::find(products, product, &StoreProduct::Id);
    return found == products.end() ? nullptr : &*found;
}

// An unreadable price counts for nothing; the purchase is made all the same.
double PurchaseService::Dollars(const std::string& product) const {
    auto found = std::ranges::find(settings.ProductData, product, &ProductData::Id);
    if (found == settings.ProductData.end()) return 0;
    std::string price = found->Price;
    std::erase(price, '$');
    return ReadNumber<double>(price).value_or(0);
}

double PurchaseService::GetPriceDecimal(const std::string& product) const {
    const StoreProduct* found = Find(product);
    return found && found->Price > 0 ? static_cast<double>(found->Price) / Million : Dollars(product);
}

std::string PurchaseService::GetPriceString(const std::string& product, int sale) const {
    const StoreProduct* found = Find(product);
    const double price = GetPriceDecimal(product) / (1 - std::clamp(sale, 0, 99) / 100.);
    return SymbolOf(found ? found->Currency : "") + PriceShow(std::round(price * 100 + 1e-6) / 100);
}

void PurchaseService::Purchase(const std::string& product) {
    if (!Find(product)) return Toast("Purchase Failed");
    MainGameScene::S()->Show<UIWaitting>();
    Vendors::Get().Store->Buy(product);
}

void PurchaseService::OnFailed(const std::string& product, PurchaseStatus status) {
    Log::Info(product + " was not bought: " + std::string(EnumName(status)));
    if (!MainGameScene::S()) return;
    MainGameScene::S()->Hide<UIWaitting>();
    Toast("Purchase Failed");
}

void PurchaseService::OnPaid(const std::string& product, const std::string& receipt) {
    Routines::StartFor(this, HandOver(product, receipt), Segment::Real);
}

Routine PurchaseService::HandOver(std::string product, std::string receipt) {
    // Where he sees what he gets.
    co_await Until{[] { return MainGameScene::S() != nullptr; }};
    MainGameScene::S()->Hide<UIWaitting>();
    ShopSave& shop = DataManager::Save->Shop;
    const std::string transaction = TransactionOf(receipt);
    if (transaction.empty() || std::ranges::find(shop.Receipts, transaction) == shop.Receipts.end()) {
        PurchaseReward::Collect(product, Dollars(product), [&] {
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
    const StoreProduct* sold = Find(product);
    const auto& attribution = Vendors::Get().Attribution;
    const JsonValue fields = MiniJson::JsonDecode(receipt);
    const bool trial =
        MiniJson::GetString(fields, "TransactionID").empty() && MiniJson::GetBool(fields, "Sandbox");
    if (!sold || !attribution || receipt.empty() || trial || settings.AdjustEventName.empty()) return;
    attribution->TrackRevenue(settings.AdjustEventName, TransactionOf(receipt),
                              GetPriceDecimal(product) * share, sold->Currency);
}
