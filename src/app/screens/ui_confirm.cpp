#include "app/screens/ui_confirm.h"

void UIConfirm::Set(ConfirmType type, const std::string& title, const std::string& description,
                    Callback<> yes, Callback<> no) {
    txtTittle->SetTerm(title);
    txtDescription->SetTerm(description);
    auto paint = [this](std::string_view button, bool dangerous) {
        static_cast<Button*>(Element(button))->SetPaint(dangerous ? Theme::Red : Theme::Green);
    };
    paint("btnYes", type == ConfirmType::YesNo);
    paint("btnNo", type == ConfirmType::NoYes);
    onYes = std::move(yes);
    onNo = std::move(no);
}

void UIConfirm::OnClickYes() {
    Answer(onYes);
}
void UIConfirm::OnClickNo() {
    Answer(onNo);
}

void UIConfirm::Answer(const Callback<>& chosen) {
    Callback<> answer = chosen;
    onYes = onNo = {};
    Hide();
    answer();
}
