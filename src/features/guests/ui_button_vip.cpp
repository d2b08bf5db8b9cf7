/*
 * Shows one kind of guest as a button with price and remaining time. Nothing of the guest is kept
 * here: each lambda and Look ask the manager again, so a guest who has left is simply not found.
 */
#include "features/guests/ui_button_vip.h"

#include "core/math_extension.h"
#include "features/guests/vip_manager.h"
#include "platform/resource_manager.h"
#include "restaurant/crew/human_manager.h"
#include "save/purse/currency_utils.h"

namespace {
Vip* GuestOf(TypeVip type) {
    return VipManager::S() ? VipManager::S()->Present(type) : nullptr;
}
}  // namespace

UIButtonVip::UIButtonVip(TypeVip type)
    : UIButton({.Icon = "ButtonVip/" + std::string(EnumName(type)),
                .Rank = type == TypeVip::Miner ? 8 : 9,
                .Paint = Theme::Blue,
                .Condition = [type] { return GuestOf(type) != nullptr; },
                .Part = [type] { return GuestOf(type) ? GuestOf(type)->Part() : 0; },
                .Looks = {evtAppearVip, evtHideVip, evtDiamondTimeOut},
                .Calls = [] { return true; },
                .Open =
                    [type] {
                        if (Vip* guest = GuestOf(type)) guest->Open();
                    }}),
      type(type) {}

void UIButtonVip::Look() {
    UIButton::Look();
    const Vip* guest = GuestOf(type);
    const auto bonus = VipManager::Bonus();
    if (!guest) return;
    // The argument true asks for the sign meant for a button, which may differ from the one over
    // the guest's head. A running bonus is added behind the price, with its own currency picture.
    SetLabel(guest->Sign(true) + guest->Says() +
             (bonus ? " +" + MathExtension::Show(bonus->Value) +
                          ResourceManager::LoadSpriteAsset("Currency", Utils::GetCurrency(bonus->Type))
                    : ""));
}
