#pragma once
// Covers the game while the store asks the player. When the store stays silent, the game goes on, and what is
// paid for comes whenever the answer does.
#include "app/services/purchases/purchase_service.h"
#include "platform/world/routine.h"

class PurchaseWaiting : public Component {
  protected:
    void OnCreate() override;

  private:
    void OnProcessing(const PurchaseProcess& order);
    void OnDeferred(const PurchaseProcess& order);
    void OnFailed(const PurchaseError& error);
    void OnCompleted(const PurchaseComplete& paid);
    void Stop();
    Routine LosePatience();
    std::string product;  // the product for which the player waits
    RoutineHandle patience;
};
