#include "app/hud/ui_main_game.h"

#include <map>

#include "app/screens/main_game_scene.h"
#include "platform/screen/layout.h"
#include "platform/screen/terms.h"
#include "platform/world/time.h"

namespace {
std::map<std::string, UIMainGame::Equip>& Offers() {
    static std::map<std::string, UIMainGame::Equip> offers;
    return offers;
}
std::map<std::string, Panel::Make>& Widgets() {
    static std::map<std::string, Panel::Make> widgets;
    return widgets;
}
}  // namespace

void UIMainGame::Offer(const std::string& button, Equip equip) {
    Offers()[button] = std::move(equip);
}
void UIMainGame::OfferWidget(const std::string& name, Make make) {
    Widgets()[name] = make;
}

UIMainGame::UIMainGame() {
    running = this;
    for (const auto& [name, make] : Widgets()) Declare(name.c_str(), nullptr, make);
}

void UIMainGame::OnCreate() {
    for (Widget* element : Elements()) {
        if (!dynamic_cast<Button*>(element)) continue;
        auto offered = Offers().find(element->Name());
        element->SetActive(offered != Offers().end());
        if (offered != Offers().end()) offered->second(element->Host());
    }
    content->SetActive(true);
    MainGameScene::S()->OnOpen.push_back({this, &UIMainGame::MakeRoom});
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

// --- The bar.

void NavigationBar::OnFrame() {
    constexpr float step = 216;
    std::vector<Object*> buttons;
    for (Object* other : Host().Parent()->Children())
        if (other->ActiveSelf() && other->Get<NavigationButton>()) buttons.push_back(other);
    auto count = static_cast<float>(buttons.size());
    // They make room for a new one.
    float part = width > 0 ? std::min(1.f, 10 * static_cast<float>(Time::RealDelta())) : 1;
    auto slide = [part](float& at, float to) { at += (to - at) * part; };
    slide(width, buttons.empty() ? 0 : count * step + 60);
    for (size_t i = 0; i < buttons.size(); i++) {
        float& at = buttons[i]->Get<NavigationButton>()->At.x;
        slide(at, At.x + (static_cast<float>(i) - (count - 1) / 2) * step);
        buttons[i]->Place.x = at - At.x;
    }
}

void NavigationBar::Draw(Painter& painter) {
    if (width < 1) return;
    constexpr float below = 60;  // its lower corners lie outside
    Vec2 size{std::min(width, Host().Size.x + 100), Host().Size.y + below};
    Shape ground = Shape::Box(size, 48, Theme::Panel).WithBorder(6, Theme::Line);
    painter.Fill({0, below / 2}, Theme::MediumShadow(ground));
}

void NavigationButton::Apply(const Layout& layout) {
    Button::Apply(layout);
    glyph = layout.Text("icon");
    word = layout.Text("label");
    middle = layout.Text("paint") == "orange";
}

void NavigationButton::Draw(Painter& painter) {
    Vec2 size = Host().Size;
    float sunk = Pressed() ? 5 : 0;
    TextStyle style{.Size = Theme::BodyText};
    if (middle) {
        painter.Fill({0, 0}, Theme::MediumShadow(Shape::Box(size, 40, Color::Hex(0xFFC98A))));
        painter.Fill({0, 0}, Shape::Box(size - Vec2{8, 8}, 36, Theme::Orange.Top, Theme::Orange.Bottom));
        style = Theme::OnPaint(Theme::Orange, Theme::BodyText);
    }
    painter.Glyph(glyph, {0, sunk - 22}, middle ? 110 : 84);
    Theme::WriteFitted(painter, Terms::Translate(word), {0, sunk + size.y / 2 - 34}, style, size.x - 12);
}
