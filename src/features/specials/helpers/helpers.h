#pragma once
// Special staff that the player does not have may help him for some minutes. Now and then a balloon brings
// their offer; he chooses one of three, and at the end that one may stay for an ad.
#include "app/hud/ui_button.h"
#include "app/screens/requests/specials.h"
#include "restaurant/scenery/balloon.h"
#include "save/helper_save.h"

namespace Helpers {
// Who offers himself this time: those of a running event first, then whom the player does not have. Nobody
// twice; a double of somebody at work only when there is nobody else. The best one first.
std::vector<HelperData> Candidates();
std::string NameOf(const HelperData& helper);  // "Ida's Gullet"
// He comes, or stays on, and does this when he has left.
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
    bool Calls() const override { return invites; }

  private:
    void Open();  // nobody helps: the next offer, or back to work with who does
    void Offer();
    Routine Cycle();
    bool invites = false;
    double ends = 0;  // the invitation
    Ref<InviteHelperBallon> ballon;
    RoutineHandle cycle;
};
