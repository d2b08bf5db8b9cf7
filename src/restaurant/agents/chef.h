#pragma once
// Cooks, and carries what is done to a counter.
#include "restaurant/agents/worker.h"

class Chef : public Worker, public IChef {
  public:
    ::ChefData ChefData;

    Object& SceneObject() const override { return Host(); }
    void StartCooking(PositionCook* newCook) override;
    void StartBring(const BringChefData& job) override;

    using Worker::Set;
    void Set(const InitHumanData& init = {}) override;
    void ForceDestroy() override;
    void Free() override;
    void Interrupt() override;

  private:
    void SetChefStatus(ChefStatus status);
    void AtCook();
    void Cooked();
    void TakeDish();
    void AtCounter();

    PositionCook* cook = nullptr;  // that he holds
    BringChefData bring;
    std::shared_ptr<CookingCompleteData> cooked;  // waits beside him for a counter
};
