/*
 * Switches between the views of a tab bar. A click on a tab hands its status to the menu, which
 * shows the view kept for that status, hides the others, tells each tab what is current and lays
 * the bar out again. The tabs must hear of the change before Arrange runs, because the active one
 * asks for a wider share.
 */
#include "toolbox/fix_menu.h"

#include "platform/screen/terms.h"

void UITabItem::OnClick() {
    if (menu) menu->ChangeStatus(status);
}
void UITabItem::Active(TabViewStatus current) {
    active = current == status;
    if (Object* icon = Host().Child("icon")) {
        icon->Scale = Vec2{1, 1} * (active ? 1.35f : 1.f);
        icon->Place.y = active ? -73.f : -10.f;
    }
    for (const char* name : {"txtName", "mask"})
        if (Object* part = Host().Child(name)) part->SetActive(active);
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
    Arrange();
}

void UIFixMenu::Arrange() {
    const std::vector<UITabItem*> tabs = Host().AllBelow<UITabItem>();
    float shares = 0, left = -Host().Size.x / 2;
    for (const UITabItem* tab : tabs) shares += tab->FlexibleWidth();
    for (const UITabItem* tab : tabs) {
        // With five tabs and one active the shares add up to 5.677, so the active tab takes about
        // 29.5% of the bar and each other about 17.6%.
        const float width = Host().Size.x * tab->FlexibleWidth() / shares;
        tab->Host().Size.x = width;
        tab->Host().Place.x = left + width / 2;
        left += width;
    }
}

void MenuGameScene::OnCreate() {
    Toast = Object::New("toasts", &Host())->Add<UIToast>();
    Fix = Object::New("menu", &Host())->Add<UIFixMenu>();
    Fix->Toast = Toast;
}
