#include "features/guests/ui_button_vip.h"

#include "features/guests/vip_manager.h"

UIButtonVip::UIButtonVip(TypeVip type)
    : UIButton({.Icon = "ButtonVip/" + std::string(EnumName(type)),
                .Side = HudSide::Right,
                .Rank = type == TypeVip::Miner ? 8 : 9,
                .Paint = Theme::Red,
                .Condition = [type] { return VipManager::S() && VipManager::S()->Present(type); },
                .Left =
                    [type] {
                        Vip* guest = VipManager::S() ? VipManager::S()->Present(type) : nullptr;
                        return TimeSpan::FromSeconds(guest ? guest->Left() : 0);
                    },
                .Open =
                    [type] {
                        if (Vip* guest = VipManager::S()->Present(type)) guest->Click();
                    }}) {}
