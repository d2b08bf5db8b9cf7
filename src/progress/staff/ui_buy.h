#pragma once
// Hires staff. Hires wait on the button, up to a number; each takes its time to come.
#include "core/game_event.h"
#include "core/timer.h"
#include "platform/screen/widgets.h"

class UIHand;

inline GameEvent<> evtTimeSpawnHuman;  // one more hire waits

class UIBuy : public Panel {
  public:
    SHOWS(Button, btnBuy)
    TAPS(OnBuy)

    void Draw(Painter& painter) override;  // a ring shows how soon there is one more hire

  protected:
    void OnCreate() override;

  private:
    void OnStartGameSuccess();
    void OnBuyHumanSuccess();
    void Begin();  // of the lesson on hiring
    void Run();
    void Tick();
    void UpdateText();
    void CheckRoom();

    int current = 0;  // hires that wait
    float t = 0, fill = 0;
    bool full = false;  // there is no room for more staff
    TickData tick{TimerType::Update, 0, {this, &UIBuy::Tick}};
};

// Points at the button from time to time while there is room for more staff.
class UIHandBuy : public Component {
  protected:
    void OnCreate() override;

  private:
    void CheckHand();
    void OnBuyHumanSuccess();
    void Hide();
    Routine Show();

    Ref<Object> hand;
    RoutineHandle handle;
};
