#include "features/accounts/ui_waitting.h"

#include "platform/world/time.h"

void UIWaitting::Show() {
    UIView::Show();
    tick.RegisterTick();
}

void UIWaitting::Hide() {
    tick.RemoveTick();
    UIView::Hide();
}

void UIWaitting::Tick() {
    constexpr float speed = 300;  // degrees a second
    progress->Host().Turn += speed * static_cast<float>(Time::RealDelta());
}
