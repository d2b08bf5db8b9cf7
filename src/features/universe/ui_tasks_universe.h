#pragma once
// The tasks of a journey, as slips that hang in a row. Each pays tickets for the slot machine.
#include "app/blocks/mission_slip.h"
#include "app/screens/requests/universes.h"
#include "app/screens/ui_view.h"
#include "core/game_event.h"

struct TasksUniverseEntity;

namespace JourneyTasks {
bool IsDone(int task);  // and the reward waits
// Tickets; while a race runs, more of them.
double RewardOf(const TasksUniverseEntity& task, bool race);
// Pays the task, once. Nothing while it is not done.
double Claim(int task, bool race);
}  // namespace JourneyTasks

class UITaskItem : public SlipCell<int> {
  public:
    SHOWS(Button, btnClaim, btnGo)
    TAPS(Claim, Condition)

    void Set(const int& task) override;

  private:
    MissionSlip Slip() const override;
    const TasksUniverseEntity* row = nullptr;
};

class UITasksUniverse : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTickets)
    SHOWS(Rows<UITaskItem>, tasks)
    SHOWS(Text, txtComplete)
    SHOWS(Button, btnMachine)
    TAPS(ShowSlotMachine)

    void Changed();
    void Teach();  // whoever can pay a pull is led to the machine

  protected:
    void Init() override;
    void Fill() override;
    void OnShow() override;
};

// Tells that a pull has finished a task, and pays it.
class UITaskComplete : public UIView, public IInTurn {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtDesc, txtReward)
    SHOWS(Button, btnClaim)
    TAPS(Claim)
    Request<UITaskComplete> Asked;

  protected:
    void Fill() override;
};

inline GameEvent<> evtLootRewardUniverse;  // a task is paid
