#pragma once
// Cards of special staff that the player has just got, one after the other. They are stored before the first
// one shows.
#include "app/blocks/figure.h"
#include "app/blocks/took.h"
#include "app/screens/requests/specials.h"
#include "app/screens/ui_view.h"
#include "tables/special_table.h"

class UIOpenSpecial : public UIView {
  public:
    SHOWS(Text, txtName)
    SHOWS(SkinSkeleton, container)
    SHOWS(Text, txtRarity, txtStat)
    SHOWS(ProgressBar, imgProgress)
    SHOWS(Button, btnContinue, btnAll)
    TAPS(Continue, SkipAll)
    OpenSpecial Asked;

    void Back() override;

  protected:
    void Fill() override;
    void OnShow() override;
    void OnHide() override;
    const SpecialEntity& Row() const;
    void ShowCards(const HumanSave& card);  // how far the next star is
    virtual Routine Tell();                 // until the player may go on
    void LetGoOn(bool may);

  private:
    RoutineHandle telling;
};

// Somebody new: the name, the story, the skill.
class UIOpenSpecialNew : public UIOpenSpecial {
  public:
    SHOWS(Text, txtStory, txtNameSkill, txtDesc)

  protected:
    void Fill() override;
};

// The cards come together; a star shines up when they are enough.
class UIOpenSpecialOld : public UIOpenSpecial {
  protected:
    void Fill() override;
    Routine Tell() override;
};
