#pragma once
// The growth pass: a list of countries, and in each the gifts of its restaurants on three carpets.
#include "app/blocks/price_button.h"
#include "app/hud/ui_button.h"
#include "app/hud/ui_noti.h"
#include "app/screens/requests/shop.h"
#include "app/screens/ui_view.h"
#include "core/game_event.h"

void OfferGrowthPack();

inline GameEvent<> evtLootRewardGrowth;  // a gift is taken, or a track bought

enum class GrowthTrack { Free, Normal, Vip };

class UIGrowthTracks : public Widget {
  public:
    void Set(int newZone) { zone = newZone; }
    void Draw(Painter& painter) override;

  protected:
    void Creating() override { TakeTouches(); }
    void Tapped(Vec2 at) override;

  private:
    void DrawPhoto(Painter& painter, int level, Vec2 at) const;
    void DrawRope(Painter& painter, float y) const;
    Vec2 PlaceOf(int level, float x) const;  // on the canvas
    int Reached() const;                     // restaurants
    int zone = 0;
};

class UIGrowthPack : public UIView, public IPopup {
  public:
    SHOWS(UIGrowthTracks, tracks)
    SHOWS(PriceButton, btnNormal, btnVip)
    Request<UIGrowthPack> Asked;

  protected:
    void Init() override;
    void Fill() override;

  private:
    void OnPurchaseRewardSuccess();
};

class UIAreaItem : public Cell<int> {  // a zone
  public:
    SHOWS(Image, imgBanner)
    SHOWS(Text, txtName)
    SHOWS(ProgressBar, progress)
    SHOWS(Text, txtGifts)  // what the restaurants reached so far still hold, by track
    SHOWS(Text, txtLock)
    SHOWS(Object, objLock)
    TAPS(Click)

    void Set(const int& newZone) override;

  private:
    int zone = 0;
};

class UIAreaPack : public UIView, public IPopup {
  public:
    SHOWS(Rows<UIAreaItem>, list)

  protected:
    void Init() override;
    void Fill() override;
};

class UIButtonGrowthPack : public UIButton {
  public:
    UIButtonGrowthPack();
};
class UINotiRewardGrowth : public UINoti {  // a gift can be taken, or the player has never looked
  public:
    UINotiRewardGrowth();
};
