/*
 * Shows a reward's icon and amount, and keeps the amount so that SetAmountNoX can write it again
 * without the x; a reward of another kind leaves the icon as it was.
 */
#include "app/views/ui_item.h"

#include "core/math_extension.h"
#include "save/currency_utils.h"

void UIItem::Set(const LootData& reward) {
    amount = reward.GetValue();
    if (const auto* currency = reward.As<CurrencyData>()) {
        imgIcon->Set("Currency", Utils::GetCurrency(currency->Type));
    } else if (const auto* key = reward.As<KeyData>()) {
        imgIcon->Set("ChestKey", EnumName(key->Type));
    }
    txtAmount->Set((xAmount ? "x" : "") + MathExtension::Show(amount));
}

void UIItem::SetAmountNoX() {
    txtAmount->Set(MathExtension::Show(amount));
}
