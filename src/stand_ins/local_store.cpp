/*
 * Sells products without taking money. Buy opens the checkout window, whose answer ends in OnPaid,
 * OnFailed or OnDeferred. Receive stores a paid order under its receipt before the game hears of
 * it, and only Finish removes it. Until then Restore, which Start calls too, reports it again,
 * even after the game was closed.
 */
#include "stand_ins/local_store.h"

#include <algorithm>

#include "app/blocks/ui_item.h"
#include "app/screens/main_game_scene.h"
#include "app/services/purchases/purchase_reward.h"
#include "platform/devices/store.h"
#include "platform/random.h"
#include "save/datasave_manager.h"
#include "stand_ins/ui_checkout.h"

namespace {
const std::string Prefix = "LocalStore/";  // then the receipt; the value is the product

// Names its order: several of one product may be open.
std::string NewReceipt(const PurchaseOrder& order) {
    std::string digits;
    for (int i = 0; i < 16; i++) digits += static_cast<char>('0' + Random::IntBelow(0, 10));
    return R"({"TransactionID":"local-)" + digits + R"(","Order":")" + std::to_string(order.Number) + R"("})";
}

std::string NameOf(const PurchaseReward& product) {
    // A product without a term of its own is named by its rewards, joined with commas.
    if (Terms::Has(product.Term)) return Terms::Translate(product.Term);
    std::string all;
    for (const LootData& reward : product.Rewards)
        all += (all.empty() ? "" : ", ") + AmountOf(reward) + " " + NameOf(reward);
    return all;
}
}  // namespace

Answer<std::vector<StoreProduct>> LocalStore::Start(std::vector<StoreProduct> newCatalogue) {
    catalogue = std::move(newCatalogue);
    Answer<std::vector<StoreProduct>> answer;
    answer.Give(catalogue);
    Restore();
    return answer;
}

void LocalStore::Restore() {
    Routines::StartFor(this, ReportPaid(0, ""), Segment::Real);
}

Routine LocalStore::ReportPaid(float wait, std::string receipt) {
    co_yield Seconds(wait);
    // An empty receipt leaves just the prefix, which fits all open orders. An order that was
    // finished during the wait is no longer among the keys and isn't reported.
    for (const std::string& key : ::Store::Keys())
        if (key.starts_with(Prefix + receipt)) OnPaid(::Store::GetText(key), key.substr(Prefix.size()));
}

void LocalStore::Buy(const std::string& product) {
    asked = product;
    if (!window) {
        ::Object* layer = MainGameScene::S()->NewLayer("checkout", Layer::Toasts + 1);
        window = ::Object::New("UICheckout", layer)->Add<UICheckout>();
        window->Answered = {this, &LocalStore::Answered};
        window->Asked = {this, &LocalStore::AskedParents};
    }
    // The product must be in the catalogue, so Start has to come before Buy.
    window->Ask(NameOf(*PurchaseRewardFactory::CreateReward(DataManager::Save->Shop.OrderOf(product, true))),
                std::ranges::find(catalogue, product, &StoreProduct::Id)->LocalizedPriceString);
}

std::string LocalStore::Receive() {
    const std::string receipt = NewReceipt(DataManager::Save->Shop.OrderOf(asked, true));
    ::Store::Set(Prefix + receipt, asked);
    return receipt;
}

void LocalStore::Answered(std::optional<PurchaseStatus> failure) {
    if (failure) return OnFailed(asked, *failure);
    // Receive runs first, as the call's argument, so the order is stored by the time OnPaid is
    // told.
    OnPaid(asked, Receive());
}

// They pay after some minutes, or while the game is closed.
void LocalStore::AskedParents() {
    constexpr float takesThem = 180;
    // The order is stored at once and only its report waits. If the game closes within the 180
    // seconds, the next Start reports it.
    const std::string receipt = Receive();
    OnDeferred(asked);
    Routines::StartFor(this, ReportPaid(takesThem, receipt), Segment::Real);
}

void LocalStore::Finish(const std::string&, const std::string& receipt) {
    ::Store::Remove(Prefix + receipt);
}
