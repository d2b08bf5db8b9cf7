#pragma once
// The bubble over a guest, with the dishes that are still to come.
#include "restaurant/floor/bubble.h"
#include "restaurant/floor/records.h"

class UIOrder : public Bubble {
  public:
    void Set(OrderType newType);  // the side on which it opens
    void Set(const std::vector<DishPtr>& data);
    void Remove(const DishPtr& data);  // after a portion has come
    void Hide();

    Vec2 Room() const override;
    void Draw(Painter& painter) override;
    std::string Says() const override;

  private:
    float Aside() const;  // away from the guest at the next seat
    std::vector<DishPtr> dishes;
    OrderType type = OrderType::Mid;
};
