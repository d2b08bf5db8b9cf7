#pragma once
// The bubble over a guest with all that he still waits for.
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
    float Aside() const;  // from somebody who sits beside him
    std::vector<DishPtr> dishes;
    OrderType type = OrderType::Mid;
};
