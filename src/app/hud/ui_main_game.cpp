#include "app/hud/ui_main_game.h"

#include <algorithm>

#include "app/screens/main_game_scene.h"
#include "platform/screen/layout.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"

namespace {
std::vector<std::pair<std::string, Panel::Make>>& Offers() {
    static std::vector<std::pair<std::string, Panel::Make>> offers;
    return offers;
}
}  // namespace

void UIMainGame::Offer(const std::string& name, Make make) {
    Offers().emplace_back(name, make);
}

UIMainGame::UIMainGame() {
    running = this;
    for (const auto& [name, make] : Offers()) Declare(name.c_str(), nullptr, make);
}

void UIMainGame::OnCreate() {
    for (Widget* element : Elements()) {
        auto* button = dynamic_cast<UIButton*>(element);
        if (!button) continue;
        buttons.push_back(button);
        const HudSide side = button->Line().Side;
        button->Host().SetParent(side == HudSide::Corner  ? &MainGameScene::S()->Fix->Host()
                                 : side == HudSide::Below ? objBelow
                                                          : objSides);
    }
    std::ranges::stable_sort(buttons, {}, [](const auto& button) { return button->Line().Rank; });
    // Each lies over the next one, which would hide what stands below it.
    for (const Ref<UIButton>& button : buttons)
        if (button->Host().Parent() == objSides) button->Host().SetFirst();
    content->SetActive(true);
    MainGameScene::S()->OnOpen.push_back({this, &UIMainGame::MakeRoom});
}

UIButton* UIMainGame::KeeperOf(CurrencyType type) const {
    for (const Ref<UIButton>& button : buttons)
        if (std::ranges::count(button->Line().Keeps, type) && button->Host().ActiveInScene()) return button;
    return nullptr;
}

Object* UIMainGame::GetPosIconPackage(PackageType type) const {
    for (const Ref<UIButton>& button : buttons)
        if (button->ActiveSelf() && button->Line().Sells && button->Line().Sells(type)) return &button->Pos();
    return nullptr;
}

void UIMainGame::ShowTrainIconFx(const std::string& icon, const Object& place) {
    Object* sky = MainGameScene::S()->NewLayer("train", Layer::Flying);
    Object* flying = Object::New("icon", sky);
    flying->Size = {240, 240};
    flying->Add<Image>()->Apply({.Name = {}, .Value = icon, .Items = {}});
    Tweens::Scale(flying, {0.4f, 0.4f}, 0.9f).Delay(0.3f).RealTime();
    Tweens::Move(flying, CanvasPlace(place) - CanvasSize / 2, 0.9f)
        .Ease(Ease::InBack)
        .Delay(0.3f)
        .RealTime()
        .OnComplete({sky, &Object::Destroy});
}

void UIMainGame::MakeRoom() {
    bool free = true, below = true;
    for (const Ref<UIView>& view : MainGameScene::S()->Open()) {
        free = false;
        below &= view->LeavesRoom;
    }
    objSides->SetActive(free);
    objBelow->SetActive(below);
}

void UIMainGame::OnFrame() {
    const bool all = Time::Real() - looked >= 1;
    if (all) looked = Time::Real();
    for (const Ref<UIButton>& button : buttons)
        if (button->Due() || all) button->Look();
    for (HudSide side : {HudSide::Left, HudSide::Right, HudSide::Below, HudSide::Corner}) LineUp(side);
}

// Four fill a column; more of them move closer together, and grow smaller in the end.
void UIMainGame::LineUp(HudSide side) {
    constexpr float top = 230, column = 600, pitch = 170, step = 216;  // it ends above the first orders
    std::vector<UIButton*> shown;
    for (const Ref<UIButton>& button : buttons)
        if (button->Line().Side != side)
            continue;
        else if (button->ActiveSelf())
            shown.push_back(button);
        else
            button->Slide(button->At, 0);
    const auto count = static_cast<float>(shown.size());
    const float part = std::min(1.f, 10 * static_cast<float>(Time::RealDelta()));
    const float apart = std::min(pitch, column / std::max(count - 1, 1.f)), size = std::min(apart / 140, 1.f);
    for (size_t i = 0; i < shown.size(); i++) {
        const auto at = static_cast<float>(i);
        switch (side) {
            case HudSide::Below:
                // The one in the middle rises above the bar.
                shown[i]->Slide({540 + (at - (count - 1) / 2) * step, 1920 - shown[i]->Host().Size.y / 2},
                                part);
                break;
            case HudSide::Corner:
                shown[i]->Slide({1011 - at * 108, 66}, part);
                break;
            default:
                shown[i]->Slide({side == HudSide::Left ? 70.f : 1010.f, top + at * apart}, part);
                shown[i]->Host().Scale = {size, size};
        }
    }
    if (side != HudSide::Below) return;
    const float wanted = shown.empty() ? 0 : count * step + 60;
    bar->Width += (wanted - bar->Width) * (bar->Width > 0 ? part : 1);
}

void NavigationBar::Draw(Painter& painter) {
    if (Width < 1) return;
    constexpr float below = 60;  // its lower corners lie outside
    Vec2 size{std::min(Width, Host().Size.x + 100), Host().Size.y + below};
    Shape ground = Shape::Box(size, 48, Theme::Panel).WithBorder(6, Theme::Line);
    painter.Fill({0, below / 2}, Theme::MediumShadow(ground));
}
