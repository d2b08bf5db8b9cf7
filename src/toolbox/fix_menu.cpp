#include "toolbox/fix_menu.h"

#include "platform/screen/terms.h"

void UITabItem::OnClick() {
    if (menu) menu->ChangeStatus(status);
}
void UITabItem::Active(TabViewStatus current) {
    active = current == status;
    Host().Scale = active ? Vec2{1.35f, 1.35f} : Vec2{1, 1};
}

void UIFixMenu::OnStart() {
    for (UITabItem* tab : Host().AllBelow<UITabItem>()) tab->Set(this);
    ChangeStatus(TabViewStatus::Battle);
}

void UIFixMenu::ChangeStatus(TabViewStatus newStatus) {
    if (newStatus == TabViewStatus::None) return Toast->Show(Terms::Translate("Coming soon"));
    if (newStatus == status) return;
    status = newStatus;
    for (auto& [place, view] : Views)
        if (view) place == status ? view->Show() : view->Hide();
    for (UITabItem* tab : Host().AllBelow<UITabItem>()) tab->Active(status);
}

void MenuGameScene::OnCreate() {
    Toast = Object::New("toasts", &Host())->Add<UIToast>();
    Fix = Object::New("menu", &Host())->Add<UIFixMenu>();
    Fix->Toast = Toast;
}
