/*
 * Starts with an empty field and passes a typed code on to be redeemed unchanged.
 */
#include "features/accounts/ui_gift_code.h"

#include "app/screens/ui_toast.h"
#include "features/accounts/gift_code.h"

void UIGiftCode::Fill() {
    input->Set("");
}

void UIGiftCode::Enter() {
    if (input->Get().empty()) return Toast("Content_Notification/Input_Field_Empty");
    GiftCode::Redeem(input->Get());
}
