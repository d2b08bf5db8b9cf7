/*
 * Puts one purchase to the player and answers it once, by whichever way out comes first.
 */
#include "stand_ins/ui_checkout.h"

void UICheckout::Ask(const std::string& name, const std::string& price) {
    txtProduct->Set(name);
    txtPrice->Set(price);
    asking = true;
    Show();
}

void UICheckout::Tell(Failure failure) {
    if (!std::exchange(asking, false)) return;
    // The base's Hide, since the one here would come back as a cancellation. With asking cleared,
    // a later OnDisable answers nothing.
    UIView::Hide();
    Answered(failure);
}

void UICheckout::Pay() {
    Tell({});
}

void UICheckout::AskParents() {
    if (!std::exchange(asking, false)) return;
    UIView::Hide();
    Asked();
}

void UICheckout::Decline() {
    Tell(PurchaseStatus::PaymentDeclined);
}

void UICheckout::Hide() {
    Tell(PurchaseStatus::UserCancelled);
}

void UICheckout::OnDisable() {
    UIView::OnDisable();
    Tell(PurchaseStatus::UserCancelled);
}
