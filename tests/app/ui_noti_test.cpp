/*
 * Checks how a badge on a button sums up the badges of its children. The test sets Due by hand and
 * then calls UpdateNoti, and the link is expected to follow.
 */
#include "app/hud/ui_noti.h"

#include <gtest/gtest.h>

#include "platform/devices/driver.h"
#include "platform/world/engine.h"

namespace {
class Gift : public UINoti {
  public:
    bool Due = false;

  protected:
    bool HasNoti() override { return Due; }
};
}  // namespace

TEST(Badges, OneMarkLightsWhileAnyOfThemDoes) {
    Object* button = Object::New("button", nullptr, false);
    auto* first = Object::New("first", button)->Add<Gift>();
    auto* second = Object::New("second", button)->Add<Gift>();
    first->Due = second->Due = true;
    // Disabled, yet it still counts: further down it alone keeps the mark lit.
    second->IsEnable = false;
    auto* link = button->Add<UINotiLink>();
    // The link gets its children before the button is activated, so they are known when it first
    // lights.
    link->childs = {first, second};
    button->SetActive(true);
    EXPECT_TRUE(link->content->ActiveSelf());
    EXPECT_FALSE(Driver::Sees("first/objNoti") || Driver::Sees("second/objNoti"));  // one mark is enough
    first->Due = false;
    // Light leaves IsNoti as it was; the changed Due counts only after UpdateNoti.
    first->Light();
    EXPECT_TRUE(first->IsNoti);
    first->UpdateNoti();
    EXPECT_TRUE(link->content->ActiveSelf());
    second->Due = false;
    second->UpdateNoti();
    EXPECT_FALSE(link->content->ActiveSelf());
    Engine::Reset();
}
