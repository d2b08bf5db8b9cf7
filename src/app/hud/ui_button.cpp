/*
 * Turns one HudButton line into a button: the mode is checked once at creation, the lesson,
 * condition and time left at each Look that follows. Events don't call Look; they mark the button
 * as due, and UIMainGame asks for that in its frame. Slide and Room serve the layout there, and
 * Teach begins the button's own lesson from within Look.
 */
#include "app/hud/ui_button.h"

#include <algorithm>
#include <cmath>

#include "app/hud/ui_noti.h"
#include "art/pen.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "platform/screen/layout.h"
#include "platform/screen/terms.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "save/machines_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

bool FirstStationOpen() {
    return DataManager::Save->Machine->Get(DataManager::Base->ZoneB.Level().Machine.First()->Key).IsOpen;
}

UIButton::UIButton(HudButton newLine) : line(std::move(newLine)) {
    Placed = true;
    SetPaint(line.Paint);
}

void UIButton::OnCreate() {
    Apply({.Name = {}, .Value = {}, .Items = {{"icon", line.Icon, {}}, {"shape", "round", {}}}});
    SetActive(false);
    // Decided once, at creation. A button that doesn't serve returns before it has a tap, a badge
    // or a listener, and Look leaves it hidden.
    serves = line.Modes.empty() || std::ranges::count(line.Modes, DataManager::Save->Mode);
    if (!serves) return;
    OnTap = {this, &UIButton::OnClick};
    if (line.News) Host().Add<UINoti>(line.News, line.NewsAt);
    for (int tut : line.Hands) Tutorials::S().RegisterInit(tut, {this, &UIButton::ShowHand});
    Callback<> soon(this, &UIButton::LookSoon);
    for (EventID id : {EventID::StartGameSuccess, EventID::CompleteTutorial}) RegisterListener(id, soon);
    for (const Moment& moment : line.Looks) moment.Tell(this, soon);
}

void UIButton::Look() {
    if (!serves) return;
    TimeSpan left = line.Left ? line.Left() : TimeSpan{};
    // Once a lesson has shown the button, taught stands in for the completed Lesson, but the
    // condition and the time left can still hide it.
    SetActive((taught || line.Lesson == 0 || Tutorials::S().IsComplete(line.Lesson)) &&
              (!line.Condition || line.Condition()) && (!line.Left || left > TimeSpan{}));
    if (line.Left) SetLabel(MathExtension::ShowLess(left));
    if (line.Tells && ActiveSelf()) SetLabel(line.Tells());
    Teach();
}

void UIButton::Withdraw() {
    serves = false;
    SetActive(false);
}

// Lessons follow one another, and none comes while a window hides its button.
void UIButton::Teach() {
    // Hands[0] is read only when the line has a Teach, so such a line must name at least one hand.
    if (!line.Teach || Tutorials::S().IsComplete(line.Hands[0]) || Tutorials::S().Current() != 0 ||
        !Host().Parent()->ActiveInScene())
        return;
    if (line.Teach()) Tutorials::S().Init(line.Hands[0]);
}

void UIButton::ShowHand() {
    taught = true;
    // The next Look may be a second away, but the hand needs its button now.
    SetActive(true);
    Tutorials::S().UI().ShowHand({.Parent = &Host()});
    if (!line.Says.empty()) Tutorials::S().UI().ShowText(Terms::Translate(line.Says), &Host());
}

void UIButton::EndHand() {
    for (int tut : line.Hands) Tutorials::S().Next(tut, {1});
    if (!line.Says.empty()) Tutorials::S().UI().HideText();
}

void UIButton::OnClick() {
    EndHand();
    line.Open();
    for (UINoti* badge : Host().AllBelow<UINoti>()) badge->UpdateNoti();  // what was new is seen now
}

// --- Its look.

Vec2 UIButton::Wanted(float) {
    switch (line.Side) {
        case HudSide::Below:
            return line.Paint == Theme::Orange ? Vec2{184, 212} : Vec2{200, 164};
        case HudSide::Corner:
            return {92, 92};
        default:
            return {116, 116};
    }
}

void UIButton::Slide(Vec2 to, float part, float size) {
    // A button without a place jumps to it. One that stands covers the given part of what remains:
    // from 100 towards 200 with 0.25 it comes to 125, then to 143.75.
    if (!std::exchange(stands, true)) part = 1;
    At = At + (to - At) * part;
    Host().Place = At - CanvasSize / 2;
    const float now = Host().Scale.x + (size - Host().Scale.x) * part;
    Host().Scale = {now, now};
}

float UIButton::Room() {
    // Starts at 66 + 83 = 149 and can only grow.
    foot = std::max(foot, Foot());
    return Head + foot;
}

float UIButton::Shake() const {
    constexpr float lasts = 0.6f;
    if (!line.Calls || !line.Calls()) return 0;
    // The phase comes from the common clock, so buttons that call shake together. The swing fades
    // within the first 0.6 s of each period: its bound is 12 degrees at the start and 6 after 0.3
    // s.
    const auto since = static_cast<float>(
        std::fmod(Time::Now(), static_cast<double>(DataManager::Live->GameConfig.TimeDelayVibrate)));
    return since < lasts ? 12 * (1 - since / lasts) * std::sin(since * 45) : 0;
}

// In the bar it is a picture with a word below it; the orange one stands out.
void UIButton::Draw(Painter& painter) {
    // Drawn before the scope, so the ring stays still while the button shakes.
    if (const float part = line.Part ? line.Part() : 0; part > 0)
        painter.Fill({}, Shape::Arc(Host().Size.x + 20, 14, part, Theme::Yellow.Bottom));
    Painter::Scope shaken(painter, {}, {1, 1}, Shake());
    if (line.Side != HudSide::Below) return Button::Draw(painter);
    Vec2 size = Host().Size;
    float sunk = Pressed() ? 5 : 0;
    TextStyle style{.Size = Theme::BodyText};
    const bool middle = line.Paint == Theme::Orange;
    if (middle) {
        painter.Fill({0, 0}, Theme::MediumShadow(Shape::Box(size, 40, Lighter(Theme::Orange.Top, 0.45f))));
        painter.Fill({0, 0}, Shape::Box(size - Vec2{8, 8}, 36, Theme::Orange.Top, Theme::Orange.Bottom));
        style = Theme::OnPaint(Theme::Orange, Theme::BodyText);
    }
    painter.Glyph(line.Icon, {0, sunk - 22}, middle ? 110 : 84);
    Theme::WriteFitted(painter, Terms::Translate(line.Label), {0, sunk + size.y / 2 - 34}, style,
                       size.x - 12);
}
