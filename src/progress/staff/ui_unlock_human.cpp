#include "progress/staff/ui_unlock_human.h"

#include "platform/screen/terms.h"
#include "progress/renovation/restaurant_parts.h"
#include "restaurant/people/human.h"
#include "save/datasave_manager.h"
#include "save/humans_save.h"

void UIUnlockHuman::Show(std::any obj) {
    UIView::Show();
    auto* human = std::any_cast<Human*>(obj);
    HumanType type = human->Data.Type;
    HumansSave& staff = *DataManager::Save->Human;
    staff.UpdateMerge(type, human->Save->Level);
    staff.Save();
    uiHuman->Set(*human);
    title->Set(Terms::Translate("Unlock Level " + std::string(EnumName(type))) + " " +
               std::to_string(human->Save->Level + 1));
    Celebrate(*this);
    objOrder->SetActive(type != HumanType::Chef);
    objCooking->SetActive(type != HumanType::Waiter);
}
