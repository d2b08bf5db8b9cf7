#include "features/guests/ui_rewards.h"

#include "features/guests/vip_manager.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/remote_config_save.h"
#include "tables/datalive_manager.h"

void UIRewards::Show() {
    UIView::Show();
    if (Asked.Guest) DataManager::Save->General.PopupVip(Asked.Guest->Type);
}

void UIRewards::Fill() {
    const Vip* guest = Asked.Guest;
    if (!guest) return;
    const std::string kind(EnumName(guest->Type));
    const RemoteConfigSave& remote = DataManager::Save->RemoteConfig;
    titleTxt->SetTerm("Name_Vip/" + kind);
    contentTxt->SetTerm("Desc_Vip/" + kind);
    avatar->Set("Vip", kind);
    currency->Set(guest->Currency.Type);
    currency->Set(guest->Currency.Value);
    const bool bonus = DataManager::Save->Mode == GameMode::Normal &&
                       (remote.EnablePointEvent() || remote.EnablePointEventSpecial());
    point->SetActive(bonus);
    if (!bonus) return;
    point->SetPoint(remote.EnablePointEventSpecial() ? remote.PointSpecial() : remote.Point());
    point->Set(DataManager::Live->GameConfig.BonusPoint);
}

void UIRewards::Take() {
    Ref<Vip> guest = Asked.Guest;
    Hide();
    if (guest) VipManager::S()->OnVipClick(*guest);
}
