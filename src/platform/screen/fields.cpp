/*
 * Runs and paints widgets that show or take a value: a progress bar, a row of tabs, and fields
 * with a label at the left and a control beside it. Apply takes texts and items from a layout; a
 * tap changes the value first and then reports it through a callback. Draw works out its geometry
 * anew from the host's size, around the centre of the widget. The tabs do the same sums when they
 * are drawn, tapped and scrolled, so these have to be changed together.
 */
#include "platform/devices/display.h"
#include "platform/resource_manager.h"
#include "platform/screen/layout.h"
#include "platform/screen/names.h"
#include "platform/screen/widget.h"
#include "platform/world/tween.h"

namespace {
constexpr float BarHeight = 52, LabelRoom = 50, Disc = 104;

TextStyle Ink(float size, Color color = Theme::Ink, Align across = Align::Left) {
    return {.Size = size, .Ink = color, .Across = across};
}
std::vector<Words> ItemsOf(const Layout& layout) {
    std::vector<Words> items;
    if (const Layout* given = layout.Find("items"))
        for (const Layout& item : given->Items) items.push_back(Words::Term(item.Value));
    return items;
}
}  // namespace

// ProgressBar

void ProgressBar::Set(float newPart, float seconds, Callback<> done) {
    newPart = std::clamp(newPart, 0.f, 1.f);
    Tweens::Kill(this);
    if (seconds > 0) {
        Tweens::Value(this, part, newPart, seconds, {this, &ProgressBar::Step}).OnComplete(std::move(done));
    } else {
        part = newPart;
        done();
    }
}

void ProgressBar::SetLabel(Words text) {
    // Only going from no text to some, or back, can alter the height that Wanted gives; new
    // wording alone needs no new arrangement.
    if (text.Empty() != label.Empty()) Changed();
    label = std::move(text);
}

void ProgressBar::SetRemark(Words text) {
    if (text.Empty() != remark.Empty()) Changed();
    remark = std::move(text);
}

void ProgressBar::SetReward(std::string_view sprite) {
    reward = ResourceManager::LoadSprite(sprite);
}

Vec2 ProgressBar::Wanted(float width) {
    return Own ? Host().Size : Vec2{width, BarHeight + (label.Empty() && remark.Empty() ? 0 : LabelRoom)};
}

void ProgressBar::Apply(const Layout& layout) {
    Widget::Apply(layout);
    if (layout.Find("label")) label = Words::Term(layout.Text("label"));
    if (layout.Find("remark")) remark = Words::Term(layout.Text("remark"));
    if (layout.Find("reward")) reward = ResourceManager::LoadSprite(layout.Text("reward"));
    if (auto given = Theme::PaintNamed(layout.Text("paint"))) paint = *given;
}

void ProgressBar::Draw(Painter& painter) {
    Vec2 size = Host().Size;
    float height = size.y, y = 0, half = size.x / 2;
    if (!label.Empty() || !remark.Empty()) {
        // The texts take the upper 50 and the bar moves down by half of that: at a height of 102
        // it is 52 high with its middle at 25.
        height -= LabelRoom;
        y = LabelRoom / 2;
        float above = -size.y / 2 + 20, end = half - (reward ? Disc + 12 : 4);
        float remarked = Painter::Measure(remark.Get(), Ink(Theme::CaptionText)).x;
        painter.Write(remark.Get(), {end, above}, Ink(Theme::CaptionText, Theme::SoftInk, Align::Right));
        Theme::WriteFitted(painter, label.Get(), {-half + 4, above}, Ink(Theme::BodyText),
                           end + half - remarked - 20);
    }
    // With a reward the bar is full where its disc begins to shine.
    float full = reward ? size.x - Disc / 2 : size.x;
    // With a reward and a width of 800, full is 748, so a part of 1 fills 748 / 800 = 0.935 of the
    // bar, up to the middle of the disc.
    Theme::FillBar(painter, {0, y}, {size.x, height}, part * full / size.x, paint);
    if (!inside.empty()) {
        TextStyle style = Theme::OnPaint({{}, {}, Theme::Ink}, std::min(Theme::ButtonText, height * 0.62f));
        painter.Write(inside, {(full - size.x) / 2, y}, style);
    }
    if (reward) {
        Vec2 at{half - Disc / 2, y};
        painter.Fill(at,
                     Shape::Ellipse({Disc, Disc}, Theme::Panel).WithBorder(Theme::Border, Theme::Yellow.Lip));
        reward->Draw(painter, at, Disc * 0.74f);
    }
}

// Field

void Field::Creating() {
    TakeTouches();
    if (label.Empty()) label = Words::Name(SpokenName(Name()));
}

void Field::Apply(const Layout& layout) {
    Widget::Apply(layout);
    // The label entry goes first, then the value of the line itself; with neither, the old label
    // stays.
    if (layout.Find("label") || !layout.Value.empty())
        label = Words::Term(layout.Text("label", layout.Value));
}

void Field::Draw(Painter& painter) {
    Vec2 size = Host().Size;
    // A control as wide as the field leaves -24, and then no label is written; an InputField
    // without a label comes to that.
    float room = size.x - ControlWidth() - 24;
    if (room > 0) Theme::WriteFitted(painter, label.Get(), {-size.x / 2 + 8, 0}, Ink(Theme::BodyText), room);
}

// Switch

void Switch::Tapped(Vec2) {
    on = !on;
    OnChange(on);
}

void Switch::Draw(Painter& painter) {
    Field::Draw(painter);
    const Paint& paint = on ? Theme::Green : Theme::Grey;
    Vec2 at = ControlPlace();
    painter.Fill(at, Shape::Box({112, 56}, 28, paint.Bottom));
    painter.Fill(at + Vec2{on ? 28.f : -28.f, 0}, Theme::SmallShadow(Shape::Ellipse({46, 46}, Theme::White)));
}

// InputField

void InputField::Tapped(Vec2) {
    typing = true;
    Display::SetTyping({this, &InputField::Type});
}

void InputField::Disabled() {
    // Clears the receiver only if this field was typing, so that switching off an untouched field
    // doesn't end the typing in another.
    if (typing) Display::SetTyping({});
    typing = false;
    Field::Disabled();
}

void InputField::Type(const std::string& letters) {
    if (letters == "\n") {
        typing = false;
        Display::SetTyping({});
        return OnDone(text);
    }
    // Bytes of the form 10xxxxxx continue a UTF-8 character. A backspace takes them off first,
    // then the byte that began it: é is C3 A9 and goes as a whole.
    auto continues = [](char c) { return (c & 0xc0) == 0x80; };
    if (letters == "\b") {
        while (!text.empty() && continues(text.back())) text.pop_back();
        if (!text.empty()) text.pop_back();
    } else if (std::ranges::count_if(text + letters, std::not_fn(continues)) <= static_cast<long>(Limit)) {
        // Limit counts characters, not bytes. Letters that would go beyond it are dropped as a
        // whole, not cut, and OnChange runs even then.
        text += letters;
    }
    OnChange(text);
}

void InputField::Apply(const Layout& layout) {
    Field::Apply(layout);
    if (layout.Find("hint")) hint = Words::Term(layout.Text("hint"));
}

float InputField::ControlWidth() const {
    return Labelled() ? Host().Size.x * 0.6f : Host().Size.x;
}

void InputField::Draw(Painter& painter) {
    Field::Draw(painter);
    if (hint.Empty()) hint = Words::Name(SpokenName(Name()));
    Vec2 at = ControlPlace(), size{ControlWidth(), Host().Size.y};
    painter.Fill(at, Shape::Box(size, size.y / 2, Theme::White)
                         .WithBorder(Theme::Border, typing ? Theme::Orange.Top : Theme::Line));
    std::string shown = typing ? text + "|" : text.empty() ? hint.Get() : text;
    TextStyle style = Ink(Theme::BodyText, text.empty() && !typing ? Theme::SoftInk : Theme::Ink);
    Theme::WriteFitted(painter, shown, at - Vec2{size.x / 2 - 36, 0}, style, size.x - 72);
}

// Tabs

void Tabs::SetItems(std::vector<Words> labels) {
    items = std::move(labels);
    Changed();
}

void Tabs::Select(int index) {
    if (index == selected || index < 0 || index >= static_cast<int>(items.size())) return;
    selected = index;
    Reveal();
    OnSelect(selected);
}

void Tabs::Resize(Vec2 size) {
    Widget::Resize(size);
    Reveal();
}

// The chosen one is in sight, and a part of its neighbours.
void Tabs::Reveal() {
    // scrolled may lie between first, where 0.4 of the next tab still shows, and last, where 0.4
    // of the one before does. With a pitch of 100, a width of 450 and tab 5 that is 190 to 460, so
    // from 0 it moves to 190.
    const float pitch = ItemWidth() + Theme::Gap, at = static_cast<float>(selected) * pitch;
    const float last = at - 0.4f * pitch, first = at + 1.4f * pitch - Host().Size.x;
    // Dragged subtracts what it is given, hence the difference this way round, and keeps the row
    // within its ends. In a view too narrow for both margins the bounds would be crossed, which
    // clamp doesn't allow.
    if (first < last) Dragged({scrolled - std::clamp(scrolled, first, last), 0});
}

float Tabs::ItemWidth() const {
    // The width at which so many tabs fill the view: 3.5 of them have 3 gaps between, so 900 wide
    // with gaps of 20 gives (900 - 60) / 3.5 = 240.
    auto each = [&](float shown) { return (Host().Size.x - Theme::Gap * (std::ceil(shown) - 1)) / shown; };
    // Up to four share the whole width; the lower bound of 1 avoids a division by 0 without items.
    if (items.size() <= 4) return each(std::max(static_cast<float>(items.size()), 1.f));
    // A part of the last one in sight shows that there is more.
    float longest = 0;
    for (const Words& item : items)
        longest = std::max(longest, Painter::Measure(item.Get(), {.Size = Theme::BodyText}).x);
    return std::clamp(longest + 40, each(4.5f), each(3.5f));
}

void Tabs::Tapped(Vec2 at) {
    // The touch is measured from the centre, so half the width and the scrolled part are added to
    // count from the first tab's left edge. A gap belongs to the tab before it, and a number past
    // the end is refused by Select.
    const int tab = static_cast<int>((at.x + Host().Size.x / 2 + scrolled) / (ItemWidth() + Theme::Gap));
    if (tab == selected) return OnSelect(tab);  // the player may have scrolled away from the page
    Select(tab);
}

void Tabs::Dragged(Vec2 by) {
    float length = static_cast<float>(items.size()) * (ItemWidth() + Theme::Gap) - Theme::Gap;
    scrolled = std::clamp(scrolled - by.x, 0.f, std::max(length - Host().Size.x, 0.f));
}

void Tabs::Apply(const Layout& layout) {
    Widget::Apply(layout);
    if (items.empty()) items = ItemsOf(layout);
}

std::string Tabs::Says() const {
    return items.empty() ? "" : items[static_cast<size_t>(selected)].Get();
}

void Tabs::Draw(Painter& painter) {
    Vec2 size = Host().Size;
    Painter::Window window(painter, Rect::Around({}, size + Vec2{8, 8}));
    float width = ItemWidth();
    for (size_t i = 0; i < items.size(); i++) {
        Vec2 at{-size.x / 2 + width / 2 + static_cast<float>(i) * (width + Theme::Gap) - scrolled, 0};
        bool chosen = static_cast<int>(i) == selected;
        TextStyle style = Ink(Theme::BodyText, Theme::SoftInk, Align::Centre);
        if (chosen) {
            painter.Fill(at,
                         Shape::Box({width, size.y}, size.y / 2, Theme::Orange.Top, Theme::Orange.Bottom));
            style = Theme::OnPaint(Theme::Orange, Theme::BodyText);
        } else {
            painter.Fill(at, Shape::Box({width, size.y}, size.y / 2, Theme::Inset));
        }
        Theme::WriteFitted(painter, items[i].Get(), at, style, width - 36, 24);
    }
}

// DropDown

void DropDown::Select(int index) {
    if (index == selected || index < 0 || index >= static_cast<int>(items.size())) return;
    selected = index;
    OnSelect(selected);
}

void DropDown::Tapped(Vec2) {
    // There is no list to open: a tap goes on to the next item and from the last back to the
    // first, with three items 0, 1, 2, 0. Without items the remainder would divide by 0.
    if (!items.empty()) Select((selected + 1) % static_cast<int>(items.size()));
}

void DropDown::Apply(const Layout& layout) {
    Field::Apply(layout);
    if (items.empty()) items = ItemsOf(layout);
}

std::string DropDown::Says() const {
    return items.empty() ? "" : items[static_cast<size_t>(selected)].Get();
}

void DropDown::Draw(Painter& painter) {
    Field::Draw(painter);
    Vec2 at = ControlPlace(), size{ControlWidth(), Host().Size.y - 12};
    painter.Fill(at, Shape::Box(size, size.y / 2, Theme::White).WithBorder(Theme::Border, Theme::Line));
    Theme::WriteFitted(painter, Says(), at - Vec2{size.x / 2 - 32, 0}, Ink(Theme::BodyText), size.x - 104);
    Theme::DrawMark(painter, Theme::Mark::Right, at + Vec2{size.x / 2 - 40, 0}, 28, Theme::SoftInk);
}
