#include "app/blocks/ui_currency.h"

#include <cctype>

#include "app/screens/ui_toast.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "save/currency_utils.h"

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

void UIButtonCurrency::OnCreate() {
    OnTap = {this, &UIButtonCurrency::OnClick};
    RegisterListener<EventID::ChangeCurrency>({this, &UIButtonCurrency::OnChangeCurrency});
    UpdateUI();
}

void UIButtonCurrency::Set(Callback<> newSuccess, std::function<bool()> newCondition, Callback<> newFailure) {
    success = std::move(newSuccess);
    condition = std::move(newCondition);
    failure = std::move(newFailure);
    UpdateUI();
}

void UIButtonCurrency::Set(const CurrencyData& currency) {
    type = currency.Type;
    SetPrice("Currency", Utils::GetCurrency(type), MathExtension::Show(currency.Value));
}

void UIButtonCurrency::SetPoint(CurrencyType newType, Point point, double amount) {
    type = newType;
    SetPrice("Currency", EnumName(point), MathExtension::Show(amount));
}

void UIButtonCurrency::UpdateUI() {
    active = condition && condition();
    SetPaint(active ? Theme::Green : Theme::Grey);
}

void UIButtonCurrency::OnChangeCurrency(CurrencyType changed) {
    if (changed == type) UpdateUI();
}

void UIButtonCurrency::OnClick() {
    if (active) return success();
    failure();
    std::string name = Utils::GetCurrency(type);
    for (char& letter : name) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    Toast("You don't have enough " + name);
}
