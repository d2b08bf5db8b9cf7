/*
 * Lists the languages and switches to the chosen one: a tapped row hands its language to the
 * window, which stores it, applies it and closes.
 */
#include "features/settings/ui_language.h"

#include "core/observer.h"
#include "platform/devices/store.h"
#include "tables/names.h"

void UILanguageItem::Set(const std::string& newLanguage) {
    language = newLanguage;
    imgFlag->Set("Language", language);
    const auto row = DB_Language::GetEntity(language);
    txtLanguage->Set(row ? row->Get<std::string>("Language") : language);
    mask->SetActive(language == Terms::Language());
}

void UILanguageItem::OnClick() {
    Above<UILanguage>()->Choose(language);
}

void UILanguage::Fill() {
    listLanguages->Set(Terms::Languages());
}

void UILanguage::Choose(const std::string& language) {
    Store::Set("Language", language);
    Terms::SetLanguage(language);
    Hide();
    // Sent last, so listeners already find the new language in Terms.
    PostEvent<EventID::ChangeLanguage>();
}
