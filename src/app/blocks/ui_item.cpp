#include "app/blocks/ui_item.h"

#include "core/math_extension.h"
#include "save/currency_utils.h"

void UIItem::Set(const LootData& reward) {
    amount = reward.GetValue();
    if (const auto* currency = reward.As<CurrencyData>()) {
        imgIcon->Set("Currency", Utils::GetCurrency(currency->Type));
    } else if (const auto* key = reward.As<KeyData>()) {
        imgIcon->Set("ChestKey", EnumName(key->Type));
    } else if (const auto* equipment = reward.As<EquipmentData>()) {
        ShowCard("Equipment", equipment->Id, equipment->Rarity);
    } else if (const auto* special = reward.As<SpecialRwData>()) {
        ShowCard("Special", special->Id, special->Rarity);
    }
    txtAmount->Set((xAmount ? "x" : "") + MathExtension::Show(amount));
}

void UIItem::ShowCard(const std::string& atlas, int id, Rarity rarity) {
    if (id == -1)
        imgIcon->Set("Random" + atlas, EnumName(rarity));
    else
        imgIcon->Set(Utils::OfMode(atlas), std::to_string(id));
}

void UIItem::SetAmountNoX() {
    txtAmount->Set(MathExtension::Show(amount));
}
