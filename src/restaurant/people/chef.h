#pragma once
// Cooks, and carries what is done to a counter.
#include "restaurant/people/role.h"

class Chef : public Role<Chef, HumanType::Chef, Registry::Chefs, ChefData>, public IChef {
  public:
    Object& SceneObject() const override { return Host(); }
    void StartCooking(PositionCook* newCook) override;
    void StartBring(const BringChefData& job) override;

    void Interrupt() override;

  private:
    void AtCook();
    void Cooked();
    void TakeDish();
    void AtCounter();

    PositionCook* cook = nullptr;  // the cooking place that is taken
    BringChefData bring;
    std::shared_ptr<CookingCompleteData> cooked;  // a dish that waits for room on a counter
};
