#pragma once
// Gifts that wait on a kitchen's counter, each under a lamp. A lamp lights up once there are enough points:
//
//     SHOWS(UIGiftPass, gifts)     // gifts->Set(points, {{20, reward, taken}, ...})
#include <vector>

#include "core/rewards.h"
#include "platform/screen/widgets.h"

struct PassGift {
    int Point;  // that it takes
    LootData Reward;
    bool Taken;
};

class UIGiftPass : public Widget {
  public:
    Callback<int> OnGift;  // the gift that was tapped
    void Set(int newPoints, std::vector<PassGift> newGifts);

    ::Sort Sort() const override { return As.value_or(::Sort::Free); }
    Vec2 Wanted(float width) override { return {width, 470}; }
    void Draw(Painter& painter) override;
    std::string Says() const override { return std::to_string(points); }
    Vec2 PlaceOf(int gift) const;  // on its own ground
    Object& PosPoint();            // where points fly to

  protected:
    void Creating() override { TakeTouches(); }
    void Tapped(Vec2 at) override;
    virtual float FullAt(int point) const;  // how much of the bar so many points fill; its parts are equal

  private:
    void DrawKitchen(Painter& painter, int lit) const;
    void DrawGift(Painter& painter, const PassGift& gift, Vec2 at) const;
    float Pitch() const;
    float BarTo(int point) const { return Left + Pitch() * static_cast<float>(gifts.size()) * FullAt(point); }
    static constexpr float Left = 40;  // where the bar begins
    int points = 0;
    Ref<Object> posPoint;
    std::vector<PassGift> gifts;
};
