#pragma once
// While the store asks the player, he waits; when it stays silent, he plays on. What he pays for is his
// whenever it answers.
#include "app/services/purchases/purchase_service.h"
#include "platform/world/routine.h"

class PurchaseWaiting : public Component {
  protected:
    void OnCreate() override;

  private:
    void OnProcessing(const PurchaseProcess& order);
    void OnFailed(const PurchaseError& error);
    void OnCompleted(const PurchaseComplete& paid);
    void Stop();
    Routine LosePatience();
    std::string product;  // for which he waits
    RoutineHandle patience;
};
