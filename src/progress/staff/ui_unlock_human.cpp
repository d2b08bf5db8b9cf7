/*
 * Records in the save the level that a merge has reached, celebrates it, and closes after a
 * moment. Fill describes the merged human, OnShow does the saving and starts the countdown.
 */
#include "progress/staff/ui_unlock_human.h"

#include "app/blocks/burst.h"
#include "platform/screen/terms.h"
#include "restaurant/people/human.h"
#include "save/datasave_manager.h"
#include "save/staff/humans_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

void UIUnlockHuman::OnShow() {
    HumansSave& staff = *DataManager::Save->Human;
    staff.UpdateMerge(Asked.Merged->Data.Type, Asked.Merged->Save->Level);
    staff.Save();
    Burst(Host());
    // A countdown from an earlier showing would close this one too soon.
    hiding.Kill();
    hiding = Routines::StartFor(this, HideSoon(), Segment::Real);
}

void UIUnlockHuman::Fill() {
    if (!Asked.Merged) return;  // merged again, or gone with the restaurant
    HumanType type = Asked.Merged->Data.Type;
    uiHuman->Set(*Asked.Merged);
    title->Set(Terms::Translate("Unlock Level " + std::string(EnumName(type))) + " " +
               std::to_string(Asked.Merged->Save->Level + 1));
    // Either text is hidden for the one kind it doesn't suit.
    objOrder->SetActive(type != HumanType::Chef);
    objCooking->SetActive(type != HumanType::Waiter);
    const GameConfig& config = DataManager::Live->GameConfig;
    float ordinary = config.BaseMoveSpeed * DataManager::Base->ZoneB.Level().WorkerSpeed;
    auto level = static_cast<float>(Asked.Merged->Save->Level);
    // The bonus relative to ordinary speed, cut to a whole number: an UpMoveSpeed of 0.25 at level
    // 3 over an ordinary 2 is 37.5, shown as 37.
    txtFaster->Set(Terms::Translate("{0}% faster on foot",
                                    {static_cast<int>(100 * config.UpMoveSpeed * level / ordinary)}));
}

// The window closes by itself, so that it never stops a player who merges on.
Routine UIUnlockHuman::HideSoon() {
    co_yield Seconds(1.5);
    Hide();
}
