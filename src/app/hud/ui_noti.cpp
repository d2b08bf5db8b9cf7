/*
 * A badge works out its state when one of its moments comes, keeps it in IsNoti and passes it on
 * through OnChange. A link listens there to several badges and merges them into one mark.
 */
#include "app/hud/ui_noti.h"

#include <algorithm>
#include <cmath>

#include "platform/screen/theme.h"
#include "platform/world/time.h"

namespace {
// Swells every two seconds.
class Mark : public Visual {
  public:
    void Draw(Painter& painter) override {
        Vec2 corner = Host().Parent()->Size * Vec2{0.36f, -0.36f};
        // Runs from 0 to 5 in two seconds, and only the first unit swells: after 0.2 s it is 0.5
        // and the mark 15% larger.
        auto t = static_cast<float>(std::fmod(Time::Real(), 2) / 0.4);
        float swollen = t < 1 ? 0.15f * std::sin(t * Pi) : 0;
        Painter::Scope scope(painter, corner, Vec2{1, 1} * (1 + swollen));
        Theme::DrawBadge(painter, {}, "!");
    }
};

}  // namespace

void ShowMark(Ref<Object>& content, Object& on, bool lit) {
    if (lit && !content) {
        content = Object::New("objNoti", &on);
        content->Add<Mark>();
    }
    if (content) content->SetActive(lit);
}

void UINoti::OnCreate() {
    for (const Moment& moment : looks) moment.Tell(this, {this, &UINoti::UpdateNoti});
}
void UINoti::UpdateNoti() {
    IsNoti = HasNoti();
    Tell(OnChange, IsNoti);
    if (content || OnChange.empty()) ShowMark(content, Host(), IsNoti);
}
void UINoti::Light() {
    if (!IsNoti) UpdateNoti();
}
void UINoti::OnEnable() {
    if (IsEnable) UpdateNoti();
}

void UINotiLink::OnCreate() {
    for (auto& child : childs) child->OnChange.push_back({this, &UINotiLink::UpdateNoti});
}
void UINotiLink::OnEnable() {
    for (auto& child : childs)
        if (child) child->UpdateNoti();
}
void UINotiLink::UpdateNoti(bool isNoti) {
    const bool any = std::ranges::any_of(childs, [](auto& child) { return child && child->IsNoti; });
    // Badges set IsNoti before they tell: with two lit and one going out, any is still true and
    // the mark stays.
    if (isNoti == lit || (!isNoti && any)) return;
    lit = isNoti;
    ShowMark(content, Host(), lit);
}
