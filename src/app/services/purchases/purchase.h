#pragma once
// A purchase on its way from the store to the game, as a chain: innermost the store, around it those that add
// something. What is asked goes inwards, what happens goes outwards.
#include "core/game_event.h"
#include "platform/devices/vendors.h"

struct PurchaseProcess {
    std::string ProductId;
};
struct PurchaseError {
    std::string ProductId;
    PurchaseStatus ErrorType;
};
struct PurchaseComplete {
    std::string ProductId, Receipts;
};
ENUM(InitializationStatus, Ready, NotReady)

struct PurchaseEvents {
    GameEvent<InitializationStatus> PurchaseInitialized;
    GameEvent<const PurchaseProcess&> PurchaseProcessing;  // the store asks the player
    GameEvent<const PurchaseProcess&> PurchaseDeferred;    // somebody else has to agree, which may take days
    GameEvent<const PurchaseError&> PurchaseFailed;
    GameEvent<const PurchaseComplete&> PurchaseCompleted;  // the product is paid; told again until Finish
};
MEMBERS(PurchaseEvents, PurchaseInitialized, PurchaseProcessing, PurchaseDeferred, PurchaseFailed,
        PurchaseCompleted)

class IPurchase : public Owner, public PurchaseEvents {
  public:
    virtual const std::vector<StoreProduct>& Products() const = 0;
    virtual void InitializePurchasing(std::vector<StoreProduct> catalogue) = 0;
    virtual void Purchase(const std::string& productId) = 0;
    virtual void Finish(const PurchaseComplete& paid) = 0;  // the goods are given, and stored
    virtual void RestorePurchases() = 0;
    virtual std::optional<SubscriptionInfo> GetSubscriptionInfo(const std::string& productId) const = 0;
    bool IsInitialized() const { return !Products().empty(); }
};

class PurchaseDecorator : public IPurchase {
  public:
    explicit PurchaseDecorator(std::shared_ptr<IPurchase> inner) : Purchaser(std::move(inner)) {
        ForEachMember<PurchaseEvents>(
            [this](auto, auto event) { (this->*event).Follow((*Purchaser).*event, this); });
    }
    const std::vector<StoreProduct>& Products() const override { return Purchaser->Products(); }
    void InitializePurchasing(std::vector<StoreProduct> catalogue) override {
        Purchaser->InitializePurchasing(std::move(catalogue));
    }
    void Purchase(const std::string& productId) override { Purchaser->Purchase(productId); }
    void Finish(const PurchaseComplete& paid) override { Purchaser->Finish(paid); }
    void RestorePurchases() override { Purchaser->RestorePurchases(); }
    std::optional<SubscriptionInfo> GetSubscriptionInfo(const std::string& productId) const override {
        return Purchaser->GetSubscriptionInfo(productId);
    }

  protected:
    const std::shared_ptr<IPurchase> Purchaser;
};
