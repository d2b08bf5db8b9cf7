#pragma once
// Everything around the restaurant: the bar at the lower edge, and the buttons and cards at the sides. Their
// places stand in content/views/UIMainGame.yaml. What stands there is said by the folder of its feature,
// once:
//
//     UIMainGame::Offer("btnShop", [](Object& button) { button.Add<UIButtonShop>(); });
//     UIMainGame::Offer<UITaskMain>("taskMain");  // a widget of its own
//
// What nobody offers is not on the screen. A feature's component hides and shows its own object, and finds
// its button as Host().Get<Button>().
#include <functional>

#include "platform/screen/widgets.h"

// In the bar at the lower edge: a picture with a word below it.
class NavigationButton : public Button {
  public:
    void Apply(const Layout& layout) override;
    void Draw(Painter& painter) override;

  private:
    std::string glyph, word;
    bool middle = false;  // stands out
};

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
    template <std::derived_from<Widget> W>
    static void Offer(const std::string& name) {
        OfferWidget(name, [](::Object* host, void*) -> Widget* { return host->Add<W>(); });
    }
    static UIMainGame* S() { return running; }  // of the running map

    UIMainGame();

    // Shown only while nothing lies over them: windows hide both, those that leave room only the sides.
    SHOWS(Object, objSides, objBelow)
    SHOWS(NavigationBar, bar)
    SHOWS(NavigationButton, btnCollection, btnShop, btnUpgrades, btnMap, btnRace)

  protected:
    void OnCreate() override;

  private:
    static void OfferWidget(const std::string& name, Make make);
    void MakeRoom();
    inline static Ref<UIMainGame> running;
};
