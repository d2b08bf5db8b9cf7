#pragma once
// What the restaurant earned while the player was away. The coins are given when the window opens; an ad
// brings as many again.
#include "app/blocks/payout.h"
#include "app/blocks/price_button.h"
#include "app/blocks/show_time.h"
#include "app/screens/requests/progress.h"
#include "app/screens/ui_view.h"
#include "core/rewards.h"

class MainGameScene;

struct HeapCoin {
    Vec2 At;
    float Size, Turn;
    int Row;  // from the lowest up
};

// The waiter can hardly look over what the day has brought.
class UIDayScene : public Widget {
  public:
    void Set(const CurrencyData& newEarned, float newPart);  // part: of the longest time
    void Draw(Painter& painter) override;
    std::string Says() const override;
    std::vector<HeapCoin> Heap() const;  // in the window's own places

  protected:
    void OnFrame() override { age.Tick(); }

  private:
    void DrawRoom(Painter& painter) const;
    void DrawHeap(Painter& painter) const;
    CurrencyData earned{};
    float part = 0;
    ShowTime age;
};

class UIOfflineReward : public UIView {
  public:
    static void CheckOffline(MainGameScene& scene);  // opens it when there is something
    static Request<UIOfflineReward> Earned();  // since the player left; no coins when that was not long ago

    SHOWS(Text, txtTitle)
    SHOWS(UIDayScene, scene)
    SHOWS(ProgressBar, barTime)
    SHOWS(Button, btnClaim)
    SHOWS(PriceButton, btnDouble)
    TAPS(Claim, Increase, NoAds)

    Request<UIOfflineReward> Asked;

    void Show() override;
    void Hide() override;

  protected:
    void Init() override;
    void Fill() override;
    void OnFrame() override;

  private:
    void Watched();
    Routine FlyHeap(Vec2 corner, Vec2 purse);
    CurrencyData currency;
    bool doubled = false;  // by the ad
    Payout payout;
};
