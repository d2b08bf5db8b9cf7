#pragma once
// Everything around the restaurant: the buttons at both sides and in the bar at the lower edge, the gear, and
// cards with a place of their own in content/views/UIMainGame.yaml. What stands there is said by the folder
// of its feature, once:
//
//     UIMainGame::Offer("btnTool", {.Icon = "🛠️", .Open = &OpenTools});
//     UIMainGame::Offer<UIButtonShop, UINotiShop>("btnShop");  // classes of its own, and of its badge
//     UIMainGame::Offer<UITaskMain>("taskMain");               // a widget of its own
//
// Buttons find their places by themselves: see ui_button.h.
#include "app/hud/ui_button.h"

// The ground of the bar. It is as wide as the buttons need that are there.
class NavigationBar : public Widget {
  public:
    void Draw(Painter& painter) override;
    float Width = 0;
};

class UIMainGame : public Screen {
  public:
    // A widget, and what else stands on its object.
    template <std::derived_from<Widget> W, class... Beside>
    static void Offer(const std::string& name) {
        Offer(name, [](::Object* host, void*) -> Widget* {
            Widget* made = host->Add<W>();
            (host->Add<Beside>(), ...);
            return made;
        });
    }
    static void Offer(const std::string& name, HudButton line);
    static UIMainGame* S() { return running; }  // of the running map

    UIMainGame();
    // Whether or not it shows; null: nobody offers it.
    UIButton* Find(const std::string& name) const { return dynamic_cast<UIButton*>(Element(name)); }
    UIButton* KeeperOf(CurrencyType type) const;  // null: none is there
    // Where a package is found again; null: nowhere. Its button may be hidden by a window just now.
    Object* GetPosIconPackage(PackageType type) const;
    bool ActiveSelfIconPackage(PackageType type) const { return GetPosIconPackage(type); }
    bool Calls() const;  // somebody is here for a moment: nothing else asks for attention
    // What the player has closed for the first time flies to where it can be found again. A glyph, or
    // atlas/name.
    static void ShowTrainIconFx(const std::string& icon, const Object& place);

    // Shown only while nothing lies over them: windows hide both, those that leave room only the sides.
    SHOWS(Object, objSides, objBelow)
    SHOWS(NavigationBar, bar)

  protected:
    void OnCreate() override;
    void OnFrame() override;

  private:
    static void Offer(const std::string& name, Make make, void* member = nullptr);
    void MakeRoom();
    std::vector<UIButton*> Shown(HudSide side) const;
    void LineUp();
    void PlaceCallers();
    std::vector<Ref<UIButton>> buttons;  // by rank
    double looked = -1;                  // real time when all of them looked last
    inline static Ref<UIMainGame> running;
};
