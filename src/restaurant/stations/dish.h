#pragma once
// One portion to be seen: carried, on a counter, or flying to where it belongs.
#include <optional>

#include "restaurant/floor/records.h"
#include "restaurant/stations/price.h"

struct Sprite;

class Dish : public Visual {
  public:
    static Dish* Spawn(Object* parent, DishPtr data);
    void Set(DishPtr newData);
    const DishPtr& Data() const { return data; }
    void UpdatePrice();
    // Each works once; the effect shows at a place, else on the dish.
    void Perfect(std::optional<Vec2> at = {});
    void Silver(std::optional<Vec2> at = {});
    void IncreaseProfit(float by);
    void Pay(Vec2 at);          // the amount floats up
    void PickUp(bool toGuest);  // who brings it to a guest sees for a moment what it is worth
    void Remove();

    void Jump(Vec2 end, Callback<> complete = {});
    void JumpToBring(ICustomer* customer);  // who pays when it lands
    void JumpToCounter(PositionCounter* counter);

    void Draw(Painter& painter) override;

  protected:
    void OnCreate() override;

  private:
    Object* Glow(Color color);
    DishPtr data;
    const Sprite* sprite = nullptr;
    Price* price = nullptr;
    bool carried = false;
    Object *gold = nullptr, *silver = nullptr, *smoke = nullptr;
};
