#pragma once
// Cooks, and carries what is done to a counter.
#include "restaurant/agents/worker.h"

class Chef : public Worker, public IChef {
  public:
    ::ChefData ChefData;

    Object& SceneObject() const override { return Host(); }
    void StartCooking(const WaitCookingCookData& job) override;
    void StartBring(const BringChefData& job) override;

    using Worker::Set;
    void Set(const InitHumanData& init = {}) override;
    void ForceDestroy() override;
    void Free() override;
    void Interrupt() override;
    bool ForceComplete() override;

  private:
    void SetChefStatus(ChefStatus status);
    void AtCook();
    void Cooked();
    void TakeDish();
    void AtCounter();

    WaitCookingCookData cooking;
    BringChefData bring;
    std::shared_ptr<CookingCompleteData> cooked;  // waits beside him for a counter
};
