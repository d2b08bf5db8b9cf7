#pragma once
// The buttons of the main screen that open a feature. Each is described by one line; where and when it stands
// follows from that:
//
//     UIButtonGrowthPack::UIButtonGrowthPack()
//         : UIButton({.Icon = "🌱",
//                     .Side = HudSide::Left,
//                     .Modes = {GameMode::Normal},
//                     .Lesson = Lesson::GrowthPack,
//                     .Open = [] { MainGameScene::S()->Show<UIAreaPack>(); }}) {}
//
// and UIMainGame::Offer puts it on the screen. What one button does beyond that (a chest that is had for a
// key, a boost that runs) is a member of its class; without anything such it needs no class.
#include <functional>
#include <string>
#include <vector>

#include "app/screens/moment.h"
#include "platform/datetime.h"
#include "platform/screen/widgets.h"

// The columns, the bar at the lower edge, and the corner beside the currencies, which stays over all windows.
enum class HudSide { Left, Right, Below, Corner };

struct HudButton {
    std::string Icon;        // a glyph, or atlas/name
    std::string Label = {};  // a term, below an icon of the bar
    HudSide Side = HudSide::Left;
    int Rank = 0;                      // the lowest stands first; equal ones as they were offered
    ::Paint Paint = Theme::Orange;     // its ring
    std::vector<GameMode> Modes = {};  // none: all
    int Lesson = 0;                    // it is there once this one is done; 0: from the start
    std::vector<int> Hands = {};  // lessons that point at it: it comes with them, and a tap is their step
    std::string Says = {};        // a term, beside the hand
    std::function<bool()> Teach = {};      // the first of them may begin; without it others begin it
    std::function<bool()> Condition = {};  // asked once a second
    std::function<TimeSpan()> Left = {};   // shown below it; it goes when nothing is left
    std::function<Words()> Tells = {};     // else this is written there
    // How much is left of a short call, 0 to 1: shown around it. Such a button stands beside the columns.
    std::function<float()> Part = {};
    std::vector<Moment> Looks = {};               // at these it asks at once
    std::function<bool()> News = {};              // lights its badge
    std::vector<Moment> NewsAt = {};              // at these the badge looks again
    std::function<bool()> Calls = {};             // it shakes now and then
    std::vector<CurrencyType> Keeps = {};         // what has no purse at the top flies to it
    std::function<bool(PackageType)> Sells = {};  // the way to this package
    std::function<void()> Open = {};
};

class UIButton : public Button {
  public:
    explicit UIButton(HudButton line);
    Object& Pos() const { return Host(); }  // where what belongs to the feature flies to
    bool ActiveSelf() const { return Host().ActiveSelf(); }
    const HudButton& Line() const { return line; }

    virtual void Look();  // whether it shows, and what it says; overriding ones call it
    void Withdraw();      // it never shows in this restaurant
    bool Due() { return std::exchange(due, false); }
    // There at once when it has just appeared.
    void Slide(Vec2 to, float part, float size = 1);
    bool Stands() const { return stands; }  // it has a place
    void Leave() { stands = false; }
    static constexpr float Head = 66;  // a badge rises above the button
    float Room();                      // of a column, from its badge to its label

    Vec2 Wanted(float) override;
    void Draw(Painter& painter) override;

  protected:
    void OnCreate() override;  // overriding ones call it
    virtual void OnClick();
    void EndHand();  // the player has done what the hand asked for

  private:
    void LookSoon() { due = true; }
    void ShowHand();
    void Teach();
    float Shake() const;  // degrees

    HudButton line;
    bool serves = true;   // this mode
    bool taught = false;  // a lesson of this restaurant has shown it
    bool due = false, stands = false;
    float foot = 83;  // the longest so far: no button moves when the label of another comes or goes
};

// Whether the restaurant has begun: most of its buttons come after that.
bool FirstStationOpen();
