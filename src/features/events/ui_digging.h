#pragma once
// The bed in which something is buried. A shovel opens a plot; paw prints lie beside what is hidden, and when
// it is found, all else on the board is the player's too.
#include "app/blocks/countdown.h"
#include "app/screens/requests/events.h"
#include "app/screens/ui_view.h"
#include "features/events/badges.h"
#include "features/events/season_scene.h"

// The whole screen: gifts on a line, the bed, the basket.
class UIDigScene : public Widget {
  public:
    Callback<int> OnPlot;
    void Set(const Digging& newGame);       // as it is stored
    void Reveal(const Dug& dug, int plot);  // the whole board, before another one takes its place
    bool IsOpen(int plot) const { return plots[static_cast<size_t>(plot)].Open; }
    void Strike(int plot);
    void Fly(const std::vector<Dug::Reward>& finds, Vec2 to);  // into the player's bag
    void FlyShovel();                                          // time has brought another shovel
    static Vec2 PlaceOf(int plot);                             // on the canvas

    void Draw(Painter& painter) override;
    std::string Says() const override;

  protected:
    void Creating() override { TakeTouches(); }
    void Tapped(Vec2 at) override;

  private:
    struct Plot {
        bool Open = false, Foot = false;
        int Thing = -1;
        std::optional<LootData> Reward;
    };
    void DrawGarden(Painter& painter) const;
    void DrawGifts(Painter& painter) const;
    void DrawPlot(Painter& painter, int id) const;
    void DrawShovels(Painter& painter) const;
    void DrawStrike(Painter& painter) const;
    void DrawFlights(Painter& painter);

    struct UIDummyLootData {  // a reward that jumps to where it is kept
        LootData What;
        Vec2 From, To;
        double Begins;  // real time
    };
    const Digging* game = nullptr;
    std::array<Plot, Digging::Plots> plots;
    std::vector<int> found;
    int thinksOf = -1, milestone = 0, version = 0;
    int struck = -1;  // the plot that was dug last
    double since = 0;
    std::vector<UIDummyLootData> flights;
};

class UIDigging : public UIView {
  public:
    SHOWS(UIDigScene, scene)
    SHOWS(UICountdown, txtTime)  // until the next shovel
    SHOWS(Button, btnShop)
    SHOWS(UISeasonDisc, btnInfo)
    SHOWS(Object, objPlot, objGifts, objBasket)  // where lessons point
    TAPS(OpenShop, OpenInfo)
    Request<UIDigging> Asked;

    void Show() override;
    void Back() override;

  protected:
    void Init() override;
    void Fill() override;
    void OnHide() override;

  private:
    const Digging& Game() const { return Digging::Of(Asked.Event); }
    void Dig(int plot);
    void Refill();
    void TakeShovel();
    Routine Close();
    Routine ShowFind(Dug dug);
    Routine TeachPlot();
    void TeachFinds();
    Routine Tell(int lesson, int step, int text, Ref<Object> place);
    RoutineHandle showing, closing;
};
class UIMiniGameEaster : public Named<UIDigging, EventType::Easter> {
    SHOWS_WITH(UINotiAdsMiniGameEaster, btnShop)
};
class UIMiniGameHelloSummer : public Named<UIDigging, EventType::HelloSummer> {
    SHOWS_WITH(UINotiAdsMiniGameHelloSummer, btnShop)
};

class UIBasket : public Widget {
  public:
    void Set(const Digging& newGame, int newNumber, std::vector<int> newThings);  // the last thing leaps in
    Vec2 Wanted(float width) override { return {width, 420}; }
    void Draw(Painter& painter) override;

  private:
    const Digging* game = nullptr;
    int number = 0;
    std::vector<int> things;
    double since = 0;
};

// Its gift leaps out of the full basket.
class UIFullBasket : public UISeasonView {
  public:
    void Fill(const Digging& newGame, int newNumber, std::vector<int> newThings);

  private:
    void DrawThing(Painter& painter, const Sprite& thing) const override;
    const Digging* game = nullptr;
    int number = 0;
    std::vector<int> things;
};

class UIFoundIt : public UIView {
  public:
    SHOWS(Text, titleTxt)
    SHOWS(UIBasket, basket)
    SHOWS(Text, countTxt, txtIndex, txtGift)
    SHOWS(UIFullBasket, imgGift)
    SHOWS(Button, btnGreat)
    TAPS(Great)
    Request<UIFoundIt> Asked;

    void Back() override;

  protected:
    void Fill() override;
    void OnHide() override;

  private:
    void Present(bool gift);  // or the basket
    Routine PresentGift();
    RoutineHandle presenting;
};
class UIFoundItSummer : public Named<UIFoundIt, EventType::HelloSummer> {};
