#pragma once
// The levels of a world: how the player is welcomed there, and how the next level is reached.
#include "app/blocks/show_time.h"
#include "app/blocks/ui_event.h"
#include "app/blocks/ui_item.h"
#include "app/screens/requests/universes.h"
#include "app/screens/ui_view.h"
#include "progress/renovation/restaurant_parts.h"

class UIWelcomeUniverse : public UIView {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(HousePrint, picture)
    SHOWS(Text, txtHint)
    SHOWS(Button, btnGo)
    TAPS(Go)
    Request<UIWelcomeUniverse> Asked;

    void Show() override;

  protected:
    void Fill() override;
};
class UIWelcomeUniverseSpecial : public Named<UIWelcomeUniverse, true> {};

class UIInfoRewardUniverse : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle, txtDesc, txtHint)
    Request<UIInfoRewardUniverse> Asked;

  protected:
    void Fill() override;
};

// First the level is paid, then the player may move on.
class UIRenovateUniverse : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(HousePrint, foodAfter)
    SHOWS(Text, afterName)
    SHOWS(DishRow, dishs)
    SHOWS(ProgressBar, progress)
    SHOWS(Button, btnClaim, btnNextLevel, btnFactory)
    TAPS(ClampUniverse, NextLevel, ShowFactory)

  protected:
    void Init() override;
    void Fill() override;
    void OnShow() override;

  private:
    void ShowGroupLevel();
    void OnClaimLeaderBoard();
};

// The village of Santa: one house for each level.
class UIFactoryItem : public Cell<int> {
  public:
    SHOWS(Text, factoryNameText, infoText, descText)
    SHOWS(Button, btnEnter)
    TAPS(OnEnterFactory)

    void Set(const int& newLevel) override;
    Vec2 Wanted(float width) override { return {width, State() == CellState::Locked ? 594.f : 668.f}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}

  private:
    void SetLocalize();
    void DrawLocked(Painter& painter, float opened) const;  // 0 to 1: the padlock falls, the colours come
    int level = 0;
};
// The sky over the village, from which snow falls.
class UIVillageSky : public Widget {
  public:
    void Draw(Painter& painter) override;
};
class UISantaFactory : public UIView {
  public:
    SHOWS(UIVillageSky, sky)
    SHOWS(Rows<UIFactoryItem>, factoryItems)
    Request<UISantaFactory> Asked;

    void Show() override;
    // How far a house has opened: 1, except while the window shows how it opens.
    float Opened(int level, float from, float length) const;

  protected:
    void Fill() override;
    void OnFrame() override { age.Tick(); }

  private:
    ClosingTime closing;
    int opens = -1;  // the house that is seen for the first time since it can be entered; -1: none
    ShowTime age;
};
