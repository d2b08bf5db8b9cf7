/*
 * Plays a shop that takes payments at once but reports them later through Engine::Post, as a real
 * one would. Next decides how the following purchases end. A paid purchase stays in Paid until
 * Finish, and both Start and Restore report what is left there again.
 */
#pragma once
// Answers in the place of the vendor that takes money.
#include <algorithm>

#include "platform/devices/vendors.h"
#include "platform/world/engine.h"

class FakeStore : public StoreKit {
  public:
    enum class Does { Sells, Declines, StaysSilent } Next = Does::Sells;
    std::vector<std::pair<std::string, std::string>> Paid;  // and not finished: product, receipt

    static std::shared_ptr<FakeStore> Use() {
        auto store = std::make_shared<FakeStore>();
        Vendors::Get().Store = store;
        return store;
    }
    Answer<std::vector<StoreProduct>> Start(std::vector<StoreProduct> catalogue) override {
        Answer<std::vector<StoreProduct>> answer;
        answer.Give(std::move(catalogue));
        Restore();
        return answer;
    }
    void Restore() override {
        Engine::Post([this] {
            // Walks over a copy, because OnPaid may lead to Finish, which erases from Paid.
            for (const auto& [product, receipt] : std::vector(Paid)) OnPaid(product, receipt);
        });
    }
    std::optional<SubscriptionInfo> GetSubscriptionInfo(const std::string&) const override { return {}; }
    void Buy(const std::string& product) override {
        if (Next == Does::StaysSilent) return;
        if (Next == Does::Declines)
            return Engine::Post([this, product] { OnFailed(product, PurchaseStatus::PaymentDeclined); });
        Paid.emplace_back(product, R"({"TransactionID":"t)" + std::to_string(++count) + "\"}");
        // Takes the purchase by value; Paid may have changed by the time this runs.
        Engine::Post([this, paid = Paid.back()] { OnPaid(paid.first, paid.second); });
    }
    void Finish(const std::string& product, const std::string& receipt) override {
        std::erase(Paid, std::pair(product, receipt));
    }

  private:
    int count = 0;
};
