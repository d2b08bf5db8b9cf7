#pragma once
// Special staff that the player does not have may help him for some minutes. Now and then a balloon brings
// their offer; he chooses one of three, and at the end that one may stay for an ad.
#include "app/hud/ui_button.h"
#include "app/screens/requests/specials.h"
#include "restaurant/scenery/balloon.h"
#include "save/helper_save.h"

namespace Helpers {
// Who offers himself this time: those of a running event first, and nobody twice. The best one first.
std::vector<HelperData> Candidates();
std::string NameOf(const HelperData& helper);
// He comes, or stays on, and does this when he has left.
void Invite(const HelperData& helper, Callback<> left);
bool Working();
}  // namespace Helpers

class UIButtonHelper : public UIButton {
  public:
    UIButtonHelper();

  protected:
    void OnCreate() override;
    bool Calls() const override { return invites; }

  private:
    void Open();  // nobody helps: the next offer, or back to work with who does
    void Offer();
    Routine Cycle();
    bool invites = false;
    double ends = 0;  // the invitation
    Ref<Balloon> ballon;
    RoutineHandle cycle;
};
