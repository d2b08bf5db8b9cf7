#pragma once
// The card of the map's current task. A tap leads to where the task is done; once it is, a tap takes the
// reward and the next task comes.
#include "app/blocks/took.h"
#include "platform/screen/widgets.h"

struct TasksMainEntity;
class Machines;
class ScaleMotion;

class UITaskMain : public Panel {
  public:
    SHOWS(Image, imgDish)
    SHOWS(Text, descTxt)
    SHOWS(ProgressBar, progressBarPro)
    SHOWS(Text, txtReward, txtClaim)
    TAPS(OnClick)

    void Draw(Painter& painter) override;

  protected:
    void OnCreate() override;

  private:
    void OnStartGameSuccess();
    void InitTutorial();
    void Set();
    void Describe();
    void UpgradeUI();
    void Claim();
    void Introduce();
    Routine StartTutorialLater();
    void TeachWhenClear();

    const TasksMainEntity* task = nullptr;  // null: no task is left
    bool complete = false;
    Ref<ScaleMotion> scaleMotion;  // pulses once the task is done
    Took took;
    double coins = 0;  // the reward, as it was when the task was done
};
