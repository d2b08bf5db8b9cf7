#include "features/rewards/ui_gift_infomation.h"

#include "app/blocks/ui_item.h"

void UIGiftInfomation::Fill() {
    const LootData& reward = Asked.Reward;
    const RewardIcon icon = IconOf(reward);
    imgIcon->Set(icon.Atlas, icon.Name);
    const std::string term = TermOf(reward);
    txtTitle->SetTerm(term);
    txtDesc->SetTerm(term + "_Desc");
}
