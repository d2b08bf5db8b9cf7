#include "progress/staff/ui_unlock_human.h"

#include "platform/screen/terms.h"
#include "progress/renovation/restaurant_parts.h"
#include "restaurant/people/human.h"
#include "save/datasave_manager.h"
#include "save/humans_save.h"

void UIUnlockHuman::Show() {
    UIView::Show();
    HumansSave& staff = *DataManager::Save->Human;
    staff.UpdateMerge(Asked.Merged->Data.Type, Asked.Merged->Save->Level);
    staff.Save();
    Celebrate(*this);
}

void UIUnlockHuman::Fill() {
    if (!Asked.Merged) return;  // merged again, or gone with his restaurant
    HumanType type = Asked.Merged->Data.Type;
    uiHuman->Set(*Asked.Merged);
    title->Set(Terms::Translate("Unlock Level " + std::string(EnumName(type))) + " " +
               std::to_string(Asked.Merged->Save->Level + 1));
    objOrder->SetActive(type != HumanType::Chef);
    objCooking->SetActive(type != HumanType::Waiter);
}
