/*
 * Builds a window around the elements of a screen, arranges it and lets it fade when it closes.
 * Ground makes the content, the frame and a scrolling body once; Prepare then takes over a
 * declared body, title and close button or makes its own. Resize calls ArrangeWindow, which sorts
 * the visible elements into head, middle and foot and settles the size that placed elements are
 * measured from. The frame notes in left when it was disabled, and Draw reads this for the
 * farewell. Embedded screens have the content alone and are arranged as plain panels.
 */
#include <algorithm>

#include "platform/screen/arrange.h"
#include "platform/screen/layout.h"
#include "platform/screen/names.h"
#include "platform/screen/scroll.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"

namespace {
// Top and Bottom are the space kept free inside the window. Lowest is its least height when no
// element has a place of its own, Highest its greatest unless the file gives another, and
// ListAtLeast what a shortened list keeps.
constexpr float Top = 84, Bottom = 44, Lowest = 400, Highest = 1560, ListAtLeast = 480;

// Keeps touches from the world. A tap beside the window closes it, where a cross would.
class Wall : public Touchable {
  public:
    explicit Wall(Screen& screen) : screen(screen) {}
    bool Contains(Vec2) const override { return true; }
    void OnTap() override { screen.TapBeside(Touch::Where()); }

  protected:
    void OnEnable() override { screen.Opened(); }

  private:
    Screen& screen;
};
}  // namespace

// The panel of the window. Grows when it appears.
class WindowFrame : public Visual {
  public:
    explicit WindowFrame(double& left) : left(left) {}
    void Draw(Painter& painter) override {
        Vec2 size = Host().Size;
        painter.Fill({}, Theme::WindowShadow(Shape::Box(size, Theme::WindowRadius, Theme::Line)));
        Vec2 inner = size - Vec2{2 * Theme::ThickBorder, 2 * Theme::ThickBorder};
        painter.Fill({}, Shape::Box(inner, Theme::WindowRadius - Theme::ThickBorder, Theme::Panel));
    }

  protected:
    void OnEnable() override {
        // Sets the first step at once, so that the window does not stand at full size until the
        // tween takes over.
        Step(0);
        Tweens::Value(this, 0, 1, SwellTime, {this, &WindowFrame::Step}).RealTime();
    }

    // Screen::Draw counts the farewell from this moment.
    void OnDisable() override { left = Time::Real(); }

  private:
    double& left;  // of its screen, which outlives it
    void Step(float part) { Swell(Host(), part); }
};

// Overshoots a little before it settles: the scale goes from 0.8 at part 0 to 1.04 at 0.7 and back
// to 1 at the end. The window is opaque from part 0.5 on.
void Swell(::Object& window, float part, float full) {
    const float scale = part < 0.7f ? 0.8f + 0.24f * part / 0.7f : 1.04f - 0.04f * (part - 0.7f) / 0.3f;
    window.Scale = Vec2{1, 1} * scale * full;
    window.Alpha = std::min(part * 2, 1.f);
}

::Object& Screen::Ground() {
    // Everything is made on the first call. Without a window there is still a frame with a body,
    // just no veil and no drawn panel. What is added to the result scrolls, except in an embedded
    // screen, which has no body.
    if (!content) {
        window = !Embedded() && File().Text("window") != "none";
        content = ::Object::New("content", &Host(), false);
        if (Embedded()) return *content;
        if (window) {
            content->Add<Veil>(File().Number("dim", 0.62f));
            content->Size = CanvasSize;
        }
        if (window || File().Text("wall") == "yes") content->Add<Wall>(*this);
        frame = ::Object::New("window", content);
        if (window) frame->Add<WindowFrame>(left);
        body = ::Object::New("body", frame)->Add<ScrollView>();
    }
    return body ? *body->Content() : *content;
}

void Screen::Prepare() {
    if (Embedded()) return;
    Terms::OnChange().push_back({this, &Panel::Rearrange});  // other words, other widths
    // The exact type is compared because a ListView is a ScrollView too, and must stay an element
    // of its own.
    for (Widget* element : Elements())
        if (typeid(*element) == typeid(ScrollView) && !element->Placed)
            TakeBody(*static_cast<ScrollView*>(element));
    Width = File().Number("width", Width);
    if (At != Vec2{}) Centre = At;
    // Has to come before PrepareTitle, which passes over texts whose As is set; a timer could
    // otherwise become the title.
    for (Widget* element : Elements())
        if (auto* text = dynamic_cast<Text*>(element);
            text && !text->As && HasWord(WordsOf(text->Name()), "countdown time timer"))
            text->As = ::Sort::Countdown;
    if (!window) return;
    PrepareTitle();
    PrepareClose();
}

// The second tap of a double one was meant for what opened the window.
void Screen::TapBeside(Vec2 at) {
    if (File().Text("beside") == "no") return;
    constexpr double patience = 0.5;
    if (close && close->Host().ActiveSelf() && !Area().Contains(at) && Time::Real() - opened > patience)
        close->Tap();
}

void Screen::Opened() {
    opened = Time::Real();
}

// The children move over before the old body is destroyed, as they would go with it. The loop runs
// over a copy, since SetParent changes the list of children.
void Screen::TakeBody(ScrollView& declared) {
    declared.Host().SetParent(frame);
    declared.Host().SetFirst();
    for (::Object* child : std::vector(body->Content()->Children())) child->SetParent(declared.Content());
    body->Host().Destroy();
    body = &declared;
}

void Screen::PrepareTitle() {
    Text* title = nullptr;
    // Two rounds, so that a text named as a title wins over one called a name, wherever they
    // stand. Within a round the first match stays.
    for (std::string_view word : {"title tittle", "name"})
        for (Widget* element : Elements())
            if (auto* text = dynamic_cast<Text*>(element);
                !title && text && !text->As && HasWord(WordsOf(text->Name()), word))
                title = text;
    const Layout* given = File().Find("title");
    if (!title) {
        // An empty title in the file means that none shall be made. Otherwise the file's words
        // come first, then those the text already has, then TypeWords.
        if (given && given->Value.empty()) return;
        title =
            static_cast<Text*>(&Adopt(*::Object::New("title", frame, false),
                                      [](::Object* host, void*) -> Widget* { return host->Add<Text>(); }));
    }
    title->As = ::Sort::Title;
    if (given)
        title->SetTerm(given->Value);
    else if (title->Empty())
        title->Set(TypeWords());
}

void Screen::PrepareClose() {
    auto make = [](::Object* host, void*) -> Widget* { return host->Add<Button>(); };
    for (Widget* element : Elements())
        if (auto* button = dynamic_cast<Button*>(element);
            button && !close && button->Rank() == ButtonRank::Close)
            close = button;
    if (!close) {
        // Without a close button there is no agree button either, and a tap beside the window does
        // nothing. Later code therefore tests both for null.
        if (File().Text("close") == "no") return;
        close = static_cast<Button*>(&Adopt(*::Object::New("btnClose", frame, false), make));
    }
    // A handler set before is kept. The agree button and a tap beside the window both go through
    // this button's Tap, so they follow it too.
    if (!close->OnTap) close->OnTap = {this, &Screen::Dismiss};
    close->As = ::Sort::Close;
    close->SetRound();
    close->Suggested = Theme::Red;
    agree = static_cast<Button*>(&Adopt(*::Object::New("btnOk", frame, false), make));
    agree->OnTap = {close.Get(), &Button::Tap};
    agree->As = ::Sort::Free;
    agree->SetLabel(Words::Name("OK"));
    agree->Hidden = true;
}

// While the content is active nothing is drawn here. Once it is not, the frame shrinks and fades
// for 0.12 seconds: after 0.06 it has alpha 0.5 and scale 0.9.
void Screen::Draw(Painter& painter) {
    if (Unarranged()) Arrange();
    // A closed window takes its leave; nobody can touch it any more.
    float gone = static_cast<float>(Time::Real() - left) / 0.12f;
    if (!frame || gone >= 1 || content->ActiveSelf()) return;
    frame->Alpha = 1 - gone;
    float scale = 1 - 0.2f * gone;
    frame->Scale = {scale, scale};
    Painter::Scope scope(painter, CanvasPlace(Host()) * -1);
    DrawTree(painter, *frame);
}

Vec2 Screen::Wanted(float width) {
    return Embedded() ? Panel::Wanted(width) : CanvasSize;
}

void Screen::Resize(Vec2 newSize) {
    if (Embedded()) return Panel::Resize(newSize);
    Widget::Resize(CanvasSize);
    if (content->ActiveSelf()) ArrangeWindow();
    // Measured from the window's corner, or from the canvas'.
    for (Widget* element : Elements())
        if (element->Placed && element->Host().Parent() == &Ground())
            element->Host().SetParent(window ? frame : content);
    // Nothing covers the head of a window.
    for (Widget* element : Elements())
        if (element->Sort() == ::Sort::Title || element == close) element->Host().SetLast();
    // ArrangeWindow has set size by now; the places depend on it.
    PutPlaced(window ? size : CanvasSize);
}

namespace {
// What stands in a window, from above.
struct WindowParts {
    std::vector<Widget*> Head, Middle, Foot;
    Text* Title = nullptr;
    bool Message = true;  // nothing but something to read

    // What does not scroll stands in the window itself, and not on the ground of its body.
    void Take(Widget& element, const ::Object& ground, ::Object& frame) {
        const ::Sort sort = element.Sort();
        ::Object& host = element.Host();
        // Only what stands directly on the ground or in the frame can go to the head or foot. A
        // button inside some other group stays with the middle.
        const bool own = host.Parent() == &ground || host.Parent() == &frame;
        const bool title = sort == ::Sort::Title, foot = own && !element.Beside && sort == ::Sort::Button,
                   head = own && (sort == ::Sort::Countdown || sort == ::Sort::Tabs);
        // One element of another sort, such as a button or a countdown, is enough to clear this
        // for good.
        Message &= title || sort == ::Sort::Text || sort == ::Sort::Image || sort == ::Sort::Pill;
        if ((head || foot || title) && host.Parent() != &frame) host.SetParent(&frame);
        if (title)
            Title = static_cast<Text*>(&element);
        else
            (head ? Head : foot ? Foot : Middle).push_back(&element);
    }
};

// How far down those reach that have a place of their own; 0: there are none.
float Reach(const std::vector<Widget*>& elements) {
    // At is the element's middle: one at 500 with a height of 200 reaches to 500 + 100 + 44 = 644.
    float reach = 0;
    for (const Widget* element : elements)
        if (element->Placed && element->Host().ActiveSelf())
            reach = std::max(reach, element->At.y + element->Host().Size.y / 2 + Bottom);
    return reach;
}

// A long list scrolls by itself, so that what stands around it stays in sight.
void ShortenList(Arrangement& column, float over) {
    // Whatever is no list counts as 0. If there is no list at all, the first element is found,
    // hence the second cast below.
    auto longest = std::ranges::max_element(column.Spots, {}, [](const Spot& spot) {
        return dynamic_cast<ListView*>(spot.Element) ? spot.Area.h : 0;
    });
    if (over <= 0 || longest == column.Spots.end() || !dynamic_cast<ListView*>(longest->Element) ||
        longest->Area.h <= ListAtLeast)
        return;
    // With 300 too many, a list of 700 gives up 220 and keeps 480. What stands below it moves up
    // by as much, and the body scrolls the remaining 80.
    const float less = std::min(over, longest->Area.h - ListAtLeast);
    longest->Area.h -= less;
    for (Spot& spot : column.Spots)
        if (spot.Area.y > longest->Area.y) spot.Area.y -= less;
    column.Size.y -= less;
}
}  // namespace

void Screen::ArrangeWindow() {
    // What has a place of its own keeps it; the window reaches around it.
    const float placed = Reach(Elements());
    WindowParts parts;
    for (Widget* element : Visible())
        if (element != close && element != agree && element != body) parts.Take(*element, Ground(), *frame);
    if (agree) {
        // A window with nothing but something to read gets the agree button; one with placed
        // elements does not, as the button could lie across them.
        const bool message = parts.Message && placed == 0;
        agree->SetActive(message);
        if (message) parts.Foot.push_back(agree);
    }

    const float margin = File().Number("margin", Theme::WindowMargin), width = Width - 2 * margin;
    const Arrangement upper = ArrangeColumn(parts.Head, width);
    Arrangement inner = ArrangeColumn(parts.Middle, width), lower;
    if (!parts.Foot.empty()) {
        std::vector<Button*> buttons;
        // The cast relies on Take, which lets only elements sorted as buttons into the foot.
        for (Widget* element : parts.Foot) buttons.push_back(static_cast<Button*>(element));
        lower = ArrangeButtons(buttons, width);
    }
    float room = File().Number("height", Highest) - Top - Bottom;
    for (const float around : {upper.Size.y, lower.Size.y})
        if (around > 0) room -= around + Theme::BlockGap;
    ShortenList(inner, inner.Size.y - room);
    // What is still too long after the list was shortened scrolls inside the body.
    const float shown = std::min(inner.Size.y, room);

    const float gapAbove = upper.Size.y > 0 && shown > 0 ? Theme::BlockGap : 0;
    const float gapBelow = lower.Size.y > 0 && shown + upper.Size.y > 0 ? Theme::BlockGap : 0;
    const float used = Top + upper.Size.y + gapAbove + shown + gapBelow + lower.Size.y + Bottom;
    // A middle of 200 alone uses 84 + 200 + 44 = 328. The window is then 400 high, and the slack
    // of 36 goes above and below the body, which leaves the foot at the bottom.
    size = {Width, std::max(used, placed > 0 ? placed : Lowest)};
    const float slack = (size.y - used) / 2;

    Arrangement all{.Spots = {}, .Size = size};
    all.Add(upper, {margin, Top});
    float y = Top + upper.Size.y + gapAbove + slack;
    // The body is as wide as the window: shadows and badges reach over the column.
    all.Add(body, {0, y, Width, shown});
    y += shown + slack + gapBelow;
    all.Add(lower, {margin, y});
    if (parts.Title) all.Add(parts.Title, Rect::Around({Width / 2, 0}, parts.Title->Wanted(width)));
    // Hangs over the corner: 26 pixels beyond the right edge and 30 above the top.
    if (close) all.Add(close, Rect::Around({Width - 22, 18}, {96, 96}));
    body->SetLength(inner.Size.y);
    all.Put();
    inner.Put();

    frame->Size = size;
    frame->Place = Centre - CanvasSize / 2;
}
