#pragma once
// Everything around the restaurant: the task, hiring, and the buttons that lead into the features. Their
// places stand in content/views/UIMainGame.yaml. What a button does is said by the folder of its feature,
// once:
//
//     UIMainGame::Offer("btnShop", [](Object& button) { button.Add<UIButtonShop>(); });
//
// One that nobody offers is not on the screen. A feature's component hides and shows its own object, and
// finds its button as Host().Get<Button>().
#include <functional>

#include "restaurant/progression/ui_buy.h"
#include "restaurant/progression/ui_config.h"
#include "restaurant/progression/ui_task_main.h"

// In the bar at the lower edge: a picture with a word below it.
class NavigationButton : public Button {
  public:
    void Apply(const Layout& layout) override;
    void Draw(Painter& painter) override;

  private:
    std::string glyph, word;
    bool middle = false;  // stands out
};

class UIUnlock;
class UIUpgrade;

// The ground of that bar. It is as wide as the buttons need that are there, and they stand side by side on
// it.
class NavigationBar : public Widget {
  public:
    void Draw(Painter& painter) override;

  protected:
    void OnFrame() override;

  private:
    float width = 0;
};

class UIMainGame : public Screen {
  public:
    using Equip = std::function<void(Object& button)>;
    static void Offer(const std::string& button, Equip equip);
    static UIMainGame* S() { return running; }  // of the running map

    UIMainGame() { running = this; }

    // Shown only while nothing lies over them: windows hide both, a station's popup what stands at the sides.
    SHOWS(Object, objSides, objBelow)
    SHOWS(NavigationBar, bar)
    SHOWS(NavigationButton, btnCollection, btnShop, btnUpgrades, btnMap, btnRace)
    SHOWS(UITaskMain, taskMain)
    SHOWS(UIBuy, buy)
    SHOWS(UIConfig, config)

  protected:
    void OnCreate() override;

  private:
    void Hide();
    void MakeRoom();
    void OnStartGameSuccess();
    Ref<UIUnlock> unlock;
    Ref<UIUpgrade> upgrade;
    inline static Ref<UIMainGame> running;
};
