/*
 * Shows the icon, title and description of one reward, all found from its data.
 */
#include "features/rewards/ui_gift_infomation.h"

#include "app/blocks/ui_item.h"

void UIGiftInfomation::Fill() {
    const LootData& reward = Asked.Reward;
    SetIcon(*imgIcon, reward);
    const std::string term = TermOf(reward);
    txtTitle->SetTerm(term);
    // The description's term is the title's with "_Desc" added.
    txtDesc->SetTerm(term + "_Desc");
}
