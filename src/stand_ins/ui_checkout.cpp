#include "stand_ins/ui_checkout.h"

void UICheckout::Ask(const std::string& price) {
    txtPrice->Set(price);
    asking = true;
    Show();
}

void UICheckout::Tell(bool paid) {
    if (!std::exchange(asking, false)) return;
    UIView::Hide();
    Answered(paid);
}

void UICheckout::Pay() {
    Tell(true);
}

void UICheckout::Hide() {
    Tell(false);
}

void UICheckout::OnDisable() {
    UIView::OnDisable();
    Tell(false);
}
