/*
 * Checks that a link's mark stays lit while one of its children has something to tell, and goes
 * out with the last.
 */
#include "toolbox/ui_noti_link.h"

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
    // Made inactive, so that the children and the link are wired up before anything is switched
    // on.
    Object* button = Object::New("button", nullptr, false);
    auto* first = Object::New("first", button)->Add<Gift>();
    auto* second = Object::New("second", button)->Add<Gift>();
    first->Due = second->Due = true;
    second->IsEnable = false;
    auto* link = button->Add<UINotiLink>();
    link->childs = {first, second};
    auto marked = [](const char* name) { return Driver::Sees(std::string(name) + "/objNoti"); };

    button->SetActive(true);
    EXPECT_TRUE(marked("first") && marked("second") && link->content->ActiveSelf());
    first->Due = false;
    first->Light();
    // Light does not ask HasNoti again, so the old answer stands until UpdateNoti.
    EXPECT_TRUE(first->IsNoti);
    first->UpdateNoti();
    EXPECT_TRUE(!marked("first") && link->content->ActiveSelf());
    second->Due = false;
    second->UpdateNoti();
    EXPECT_FALSE(link->content->ActiveSelf());
    Engine::Reset();
}
