#include "features/rewards/ui_gift_infomation.h"

#include "app/blocks/ui_item.h"
#include "core/constant.h"

void UIGiftInfomation::Fill() {
    const LootData& reward = Asked.Reward;
    const RewardIcon icon = IconOf(reward);
    imgIcon->Set(icon.Atlas, icon.Name);
    // Coins have one text, whatever they are called in an event; its points have one for each event.
    const auto* currency = reward.As<CurrencyData>();
    const bool coins = currency && Constant::CurrencyCoin.Has(currency->Type);
    const std::string term = "Desc_GiftInformation/" + std::string(EnumName(reward.Type)) + "_" +
                             (coins ? std::string(EnumName(currency->Type)) : icon.Name);
    txtTitle->SetTerm(term);
    txtDesc->SetTerm(term + "_Desc");
}
