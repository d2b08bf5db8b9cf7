#include "features/guests/ui_button_vip.h"

#include "features/guests/vip_manager.h"
#include "restaurant/crew/human_manager.h"

namespace {
Vip* GuestOf(TypeVip type) {
    return VipManager::S() ? VipManager::S()->Present(type) : nullptr;
}
}  // namespace

UIButtonVip::UIButtonVip(TypeVip type)
    : UIButton({.Icon = "ButtonVip/" + std::string(EnumName(type)),
                .Side = HudSide::Right,
                .Rank = type == TypeVip::Miner ? 8 : 9,
                .Paint = Theme::Red,
                .Condition = [type] { return GuestOf(type) != nullptr; },
                .Looks = {evtAppearVip, evtHideVip},
                .Open =
                    [type] {
                        if (Vip* guest = GuestOf(type)) guest->Open();
                    }}),
      type(type) {}

void UIButtonVip::Look() {
    UIButton::Look();
    if (const Vip* guest = GuestOf(type)) SetLabel(guest->Says());
}

void UIButtonVip::Draw(Painter& painter) {
    if (const Vip* guest = GuestOf(type))
        painter.Fill({}, Shape::Arc(Host().Size.x + 20, 14, guest->Part(), Theme::Yellow.Bottom));
    UIButton::Draw(painter);
}
