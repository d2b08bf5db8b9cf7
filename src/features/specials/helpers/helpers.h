#pragma once
// Special staff that the player does not have may help for some minutes. Now and then a balloon brings their
// offer; the player chooses one of three, and at the end that one may stay for an ad.
#include "app/hud/ui_button.h"
#include "app/screens/requests/specials.h"
#include "restaurant/scenery/balloon.h"
#include "save/staff/helper_save.h"

namespace Helpers {
// Who offers to help this time: those of a running event first, then whom the player does not have. Nobody
// twice; a double of somebody at work only when there is nobody else. The best one first.
std::vector<HelperData> Candidates();
std::string NameOf(const HelperData& helper);  // "Ida's Gullet"
// The helper comes, or stays on; `left` is called once the helper has gone.
void Invite(const HelperData& helper, Callback<> left);
bool Working();
}  // namespace Helpers

// Brings the offer, on its own way over the restaurant.
class InviteHelperBallon : public Balloon {
  public:
    void MoveIn(Callback<> tapped);
};

class UIButtonHelper : public UIButton {
  public:
    UIButtonHelper();

  protected:
    void OnCreate() override;

  private:
    void Open();  // whoever still helps goes back to work; otherwise offers begin
    void Offer();
    Routine Cycle();
    bool invites = false;
    double ends = 0;  // when the invitation ends
    Ref<InviteHelperBallon> ballon;
    RoutineHandle cycle;
};
