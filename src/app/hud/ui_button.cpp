#include "app/hud/ui_button.h"

#include "core/channels.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/screen/widgets.h"
#include "save/datasave_manager.h"
#include "tables/database_manager.h"

void UIButton::OnCreate() {
    Host().Get<Button>()->OnTap = {this, &UIButton::OnClick};
}
void UIButton::ShowHand() {
    Host().SetActive(true);
    Tutorials::S().UI().ShowHand({.Parent = &Host()});
}

namespace {
int FirstDish() {
    return DataManager::Base->ZoneB.Level().Machine.First()->Key;
}
}  // namespace

void UILessonButton::OnCreate() {
    UIButton::OnCreate();
    for (int tut : lessons) Tutorials::S().RegisterInit(tut, {this, &UILessonButton::ShowHand});
    Tutorials::S().RegisterComplete(known, {this, &UILessonButton::OnStartGameSuccess});
    RegisterListener<EventID::StartGameSuccess>({this, &UILessonButton::OnStartGameSuccess});
    evtOpenDish.AddListener({this, &UILessonButton::OnOpenDish});
}
void UILessonButton::OnStartGameSuccess() {
    Host().SetActive(false);
    if (DataManager::Save->Machine->Get(FirstDish()).IsOpen) OnOpenDish(FirstDish());
}
void UILessonButton::OnOpenDish(int dish) {
    if (dish == FirstDish()) Host().SetActive(Tutorials::S().IsComplete(known));
}
void UILessonButton::OnClick() {
    for (int tut : lessons) Tutorials::S().Next(tut, {1});
    Open();
}
