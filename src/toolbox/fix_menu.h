#pragma once
// A bar of tabs, each with a view that takes the place of the others, and the scene around it.
#include "app/screens/ui_toast.h"
#include "app/screens/ui_view.h"
#include "platform/dictionary.h"

ENUM(TabViewStatus, None = -1, Battle, Hero, Shop, Arena, Event)

class UIFixMenu;

// Its object may have an icon, which grows and rises while its view is shown; txtName and mask show only
// then.
class UITabItem : public Component {
  public:
    explicit UITabItem(TabViewStatus status) : status(status) {}
    void Set(UIFixMenu* newMenu) { menu = newMenu; }
    void OnClick();
    void Active(TabViewStatus current);
    bool IsActive() const { return active; }
    float FlexibleWidth() const { return active ? 1.677f : 1; }  // among its neighbours

  private:
    const TabViewStatus status;
    bool active = false;
    Ref<UIFixMenu> menu;
};

class UIFixMenu : public Component {
  public:
    Dictionary<TabViewStatus, Ref<UIView>> Views;
    Ref<UIToast> Toast;
    // Nothing happens to what is shown already; without a place there is only a word.
    void ChangeStatus(TabViewStatus newStatus);

  protected:
    void OnStart() override;

  private:
    void Arrange();
    TabViewStatus status = TabViewStatus::None;
};

class MenuGameScene : public Component {
  public:
    static MenuGameScene* S() { return running; }
    MenuGameScene() { running = running ? running : Ref<MenuGameScene>(this); }
    Ref<UIToast> Toast;
    Ref<UIFixMenu> Fix;

  protected:
    void OnCreate() override;

  private:
    inline static Ref<MenuGameScene> running;
};
