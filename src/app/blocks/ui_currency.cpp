/*
 * Puts either a picture or a text into its panel: the overloads of Set that take a currency change
 * the image, and the amount goes through MathExtension::Show into the text.
 */
#include "app/blocks/ui_currency.h"

#include "core/math_extension.h"
#include "save/purse/currency_utils.h"

void UICurrency::Set(CurrencyType type, Universe stable) {
    imgBg->Set("Currency", Utils::GetCurrency(type, stable));
}
void UICurrency::SetOldUniverse(CurrencyType type, Universe stable) {
    imgBg->Set("Currency", Utils::GetOldCurrency(type, stable));
}
void UICurrency::SetPoint(Point type) {
    imgBg->Set("Currency", EnumName(type));
}
void UICurrency::Set(double amount) {
    Set(MathExtension::Show(amount));
}
void UICurrency::Active(bool active) {
    txtContent->SetColor(active ? Theme::Ink : Theme::SoftInk);
}
