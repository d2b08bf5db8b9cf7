#include "features/settings/ui_language.h"

#include "core/observer.h"
#include "platform/devices/store.h"
#include "tables/names.h"

void UILanguageItem::onUpdateItem(int index) {
    const std::string& language = Terms::Languages()[static_cast<size_t>(index)];
    imgFlag->Set("Language", language);
    txtLanguage->Set(DB_Language().GetEntity(language)->Get<std::string>("Language"));
    mask->SetActive(language == Terms::Language());
}

void UILanguageItem::OnClick() {
    Above<UILanguage>()->Choose(Terms::Languages()[static_cast<size_t>(getIndex())]);
}

void UILanguage::Fill() {
    listLanguages->SetCount(static_cast<int>(Terms::Languages().size()));
}

void UILanguage::Choose(const std::string& language) {
    Store::Set("Language", language);
    Terms::SetLanguage(language);
    Hide();
    PostEvent<EventID::ChangeLanguage>();
}
