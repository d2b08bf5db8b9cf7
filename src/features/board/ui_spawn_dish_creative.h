#pragma once
// All around the tray of the merge board: plants that grow new pieces for water, the bottles with essences,
// the pot that makes a dish of one of each, and what the player touched last.
#include "core/timer.h"
#include "features/board/dish_creative_manager.h"
#include "platform/screen/widgets.h"
#include "platform/world/time.h"

class UISpawnDishCreative;

// A plant.
class UISpawnDishItem : public Widget {
  public:
    UISpawnDishItem(UISpawnDishCreative& board, DishCreativeType flavour) : Flavour(flavour), board(board) {}
    const DishCreativeType Flavour;
    void Draw(Painter& painter) override;
    std::string Says() const override;

  protected:
    void Creating() override { TakeTouches(); }
    void Tapped(Vec2) override { OnClick(); }

  private:
    void OnClick();
    UISpawnDishCreative& board;
    double shaken = -10;  // real time
};

// A bottle.
class UIPotion : public Widget {
  public:
    UIPotion(UISpawnDishCreative& board, DishCreativeType flavour) : Flavour(flavour), board(board) {}
    const DishCreativeType Flavour;
    void Draw(Painter& painter) override;
    std::string Says() const override;

  protected:
    void Creating() override { TakeTouches(); }
    void Tapped(Vec2) override;

  private:
    UISpawnDishCreative& board;
};

// The pot.
class UICreativePot : public Widget {
  public:
    explicit UICreativePot(UISpawnDishCreative& board) : board(board) {}
    void Draw(Painter& painter) override;
    std::string Says() const override { return Terms::Translate("Create!"); }

  protected:
    void Creating() override { TakeTouches(); }
    void Tapped(Vec2) override;

  private:
    UISpawnDishCreative& board;
};

// What was touched last. It goes after ten seconds.
class UIInfoCreative : public Widget {
  public:
    enum class Thing { Fruit, Tree, Potion };
    void Show(DishCreativeType newFlavour, Thing newThing, int newLevel = 0);
    void Draw(Painter& painter) override;
    std::string Says() const override;

  protected:
    void OnCreate() override;
    void OnFrame() override;

  private:
    void ShowRoad();
    std::string Name() const, Desc() const;
    DishCreativeType flavour = DishCreativeType::Sour;
    Thing thing = Thing::Fruit;
    int level = 0;
    double until = -1;  // real time
    Ref<Button> levels;
};

// The time until the next water.
class UIWaterClock : public Widget {
  public:
    void Set(std::string newText) { text = std::move(newText); }
    void Draw(Painter& painter) override;
    std::string Says() const override { return text; }

  private:
    std::string text;
};

class UISpawnDishCreative : public Visual {
  public:
    Ref<DishCreativeManager> Tray;
    Ref<UIInfoCreative> infoCreative;

    void ShowInfoCreative(DishCreativeType flavour, UIInfoCreative::Thing thing, int level = 0);
    static bool CheckCreative();           // there is one essence of each
    void Creative();                       // makes a dish of them
    void Back();                           // to the restaurant
    void Draw(Painter& painter) override;  // the kitchen behind

  protected:
    void OnCreate() override;
    // The player leaves the board, either for the restaurant or by closing the game.
    void OnDisable() override { EndMiniGameTracking(); }

  private:
    void EndMiniGameTracking();
    void OnStartGame();
    void CheckTimeOutWater();
    void OnChangeCurrency(CurrencyType type);
    void Clock();
    void Tick();
    void OnSelectDish(const DishBase& piece);
    void OnMergeMax(DishCreativeType flavour, Vec2 from);
    Routine AnimCreative(int dish, bool isNew);
    Routine TeachPlant(float wait);
    Routine TeachPot();
    void CheckTut() { Routines::StartFor(this, TeachPlant(0), Segment::Real); }
    void CheckTutMerge();
    void CheckTutCreative() { Routines::StartFor(this, TeachPot(), Segment::Real); }

    std::vector<Ref<UISpawnDishItem>> listSpawns;
    Ref<UICreativePot> objCreative;
    Ref<UIWaterClock> timeTxt;
    TickData tick{TimerType::RealtimeUpdate, 0, {this, &UISpawnDishCreative::Tick}};
    const double entered = Time::Real();
    double brewing = -10;  // real time when the last dish was made
};
