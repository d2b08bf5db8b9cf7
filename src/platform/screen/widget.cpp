/*
 * Gives widgets their touches and layout settings, and measures and draws texts, images and
 * buttons. WidgetTouch sits on the widget's object and passes presses, drags and taps to it. Apply
 * takes values from a layout, Wanted answers how much room a widget would like, and Draw paints
 * around the object's centre in the size it was given. Setters that can alter the room needed call
 * Changed, which has the containing panel arrange itself again. Buttons also derive a rank from
 * their words, which decides on parts of their look.
 */
#include "platform/screen/widget.h"

#include "platform/drawing/hex.h"
#include "platform/resource_manager.h"
#include "platform/screen/layout.h"
#include "platform/screen/names.h"
#include "platform/screen/panel.h"
#include "platform/world/time.h"

// Passes touches on to its widget.
class WidgetTouch : public Touchable {
  public:
    explicit WidgetTouch(Widget* widget) : widget(widget) {}
    // The place is kept because OnTap brings none, and Tapped needs it.
    void OnPress(Vec2 at) override {
        pressedAt = at;
        widget->Touched(true);
    }
    void OnDrag(Vec2 by) override { widget->Dragged(by); }
    void OnRelease(Vec2) override { widget->Touched(false); }
    void OnTap() override { widget->Tapped(pressedAt); }
    // Asked anew each time, since the answer can change: a ScrollView wants drags only while its
    // content doesn't fit.
    bool PassesDrag() const override { return !widget->WantsDrag(); }

  private:
    Widget* widget;  // of the same object
    Vec2 pressedAt;
};

namespace {
TextStyle Ink(float size, Color color = Theme::Ink, Align across = Align::Centre) {
    return {.Size = size, .Ink = color, .Across = across};
}
}  // namespace

// Keys that are missing leave the earlier values alone, except "hidden": without it the widget is
// shown again.
void Widget::Apply(const Layout& layout) {
    if (auto as = EnumParse<::Sort>(layout.Text("as"))) As = as;
    if (auto at = layout.Point("at")) At = *at, Placed = true;
    // Own marks the size as fixed, and the Wanted methods below then return it instead of
    // measuring.
    if (auto box = layout.Point("box")) Resize(*box), Own = true;
    if (layout.Find("turn")) Host().Turn = layout.Number("turn", 0);
    Hidden = layout.Text("hidden") == "yes";
}

void Widget::Changed() {
    // A widget outside any panel has nobody to tell.
    if (In) In->Rearrange();
}

void Widget::TakeTouches() {
    // One per object, so calling this again adds no second receiver.
    if (!Host().Get<WidgetTouch>()) Host().Add<WidgetTouch>(this);
}

// Text

void Text::Set(Words newText) {
    // Both are worked out before the move below overwrites the old text.
    bool appears = text.Empty() || newText.Empty(), same = newText.Get() == text.Get();
    // Stored even when it reads the same, as the new words may come from another term and differ
    // in the next language.
    text = std::move(newText);
    // With a size of its own, a text matters to the arrangement only when it appears or vanishes.
    if (!same && (appears || !Own)) Changed();
}

void Text::SetColor(Color newColor) {
    color = newColor;
}

// A sort from the layout or from code wins over the Pill flag.
Sort Text::Sort() const {
    return As ? *As : Pill ? ::Sort::Pill : ::Sort::Text;
}

// Counts letters as seen: tags are left out, and so are UTF-8 continuation bytes. "<b>Größe</b>"
// has five.
bool Text::Short() const {
    int letters = 0;
    bool tag = false;
    for (char c : Get()) {
        tag |= c == '<';
        letters += !tag && (c & 0xc0) != 0x80;
        tag &= c != '>';
    }
    return letters <= 12;
}

Vec2 Text::Wanted(float width) {
    if (Own) return Host().Size;
    TextStyle style = Style;
    // Measured in the size that Draw tries first, whatever the style says.
    if (Sort() == ::Sort::Title) style.Size = Theme::TitleText;
    float own = Painter::Measure(Get(), style).x;
    switch (Sort()) {
        case ::Sort::Title:
            // A title 500 wide asks for 630; very short and very long ones stay between 440 and
            // 700.
            return {std::clamp(own + 130, 440.f, 700.f), 112};
        case ::Sort::Countdown:
            return {std::min(own + 124, width), 64};
        case ::Sort::Pill:
            return {std::clamp(own + 64, 200.f, width), 88};
        default:
            // A wrapping text takes the full width, a single line only what it needs.
            return {Style.Width > 0 ? width : std::min(own, width), Painter::Measure(Get(), Style).y};
    }
}

void Text::Apply(const Layout& layout) {
    Widget::Apply(layout);
    // Given texts are treated as terms, so they change with the language.
    if (std::string given = layout.Text("text", layout.Value); !given.empty()) SetTerm(given);
    if (layout.Find("color")) SetColor(ToColor(layout.Text("color")));
    if (auto align = EnumParse<Align>(layout.Text("align"))) Style.Across = *align;
    OwnSize = layout.Number("size", 0);
    if (OwnSize > 0) Style.Size = OwnSize;
}

void Text::Draw(Painter& painter) {
    Vec2 size = Host().Size;
    TextStyle style = Style;
    // Before any ground is painted, so an empty title or pill leaves no bare plate.
    if (Empty()) return;
    switch (Sort()) {
        case ::Sort::Title: {
            const Paint& plate = Plate ? *Plate : Theme::Orange;
            Theme::FillRaised(painter, {}, size, 40, plate);
            // The same lip as in FillRaised, so the rims and the inner face lie exactly on the
            // unpressed face.
            const float lip = size.y * 0.09f, edge = 2 * Theme::Border;
            const Vec2 face{size.x, size.y - lip}, middle{0, -lip / 2};
            for (Color rim : {plate.Top, Theme::White.Faded(0.45f)})
                painter.Fill(middle, Shape::Box(face, 40, rim));
            // Smaller by 8 in all, which leaves 4 of the two rims visible on each side.
            painter.Fill(middle, Shape::Box(face - Vec2{edge, edge}, 36, plate.Top, plate.Bottom));
            style = Theme::OnPaint(plate, Theme::TitleText, 6);
            // Three steps: 60 on one line, then 44, then wrapped lines of body text. Each step
            // measures with the style the one before left.
            if (Painter::Measure(Get(), style).x > size.x - 80) style.Size = 44;
            if (Painter::Measure(Get(), style).x > size.x - 80) {
                style.Size = Theme::BodyText;  // the plate is as high as two lines of it
                style.Width = size.x - 80;
            }
            return painter.Write(Get(), {0, -5}, style);
        }
        case ::Sort::Countdown: {
            painter.Fill({}, Shape::Box(size, size.y / 2, Theme::Ink));
            // The time itself stands out.
            std::string shown = Get();
            // Colours what comes before the first digit: in "Ends in 2h", "Ends in" gets the tint
            // and "2h" keeps the style's ink. A text that starts with a digit or has none stays
            // whole.
            if (size_t time = shown.find_first_of("0123456789"); time != shown.npos && time > 0)
                shown = "<color=#F6DCA8>" + shown.substr(0, time) + "</color> " + shown.substr(time);
            style = Ink(Theme::BodyText, color.value_or(Theme::White));
            const float room = size.x - 90, used = std::min(Painter::Measure(shown, style).x, room);
            // The text is centred at 22, so its left end is at 22 - used / 2 and the glyph's
            // centre 42 further left. The max keeps the glyph inside the rounded end: at a width
            // of 300 it goes no further left than -108.
            painter.Glyph("⏳", {std::max(-20 - used / 2, 42 - size.x / 2), 0}, 44);
            return Theme::WriteFitted(painter, shown, {22, 0}, style, room);
        }
        case ::Sort::Pill:
            painter.Fill({}, Shape::Box(size, size.y / 2, Theme::Inset));
            break;
        default:
            break;
    }
    if (color) style.Ink = *color;
    // The anchor moves to the edge that the text is aligned to.
    float side = style.Across == Align::Left ? -0.5f : style.Across == Align::Right ? 0.5f : 0;
    // Rather two small lines than one that is cut, where they have room.
    if (style.Width <= 0 && size.y >= 2.5f * Smallest &&
        Painter::Measure(Get(), style).x * Smallest > size.x * style.Size) {
        // The test scales the measured width to the smallest size: 400 at size 36 would still be
        // 311 at 28, too much for a width of 300, so it wraps.
        style.Size = Smallest;
        style.Width = size.x;
    }
    if (style.Width > 0)
        painter.Write(Get(), {side * size.x, 0}, style);
    else
        Theme::WriteFitted(painter, Get(), {side * size.x, 0}, style, std::max(size.x, 1.f), Smallest);
}

// Image

void Image::Set(std::string_view atlas, std::string_view name) {
    std::string path = std::string(atlas) + "/" + std::string(name);
    // Setting the same picture in every frame neither loads nor rearranges.
    if (path == spriteName) return;
    spriteName = std::move(path);
    sprite = ResourceManager::LoadSprite(atlas, name);
    Changed();
}

void Image::SetGlyph(std::string_view glyph) {
    spriteName = glyph;
    sprite = ResourceManager::LoadSprite(glyph);
    Changed();
}

Sort Image::Sort() const {
    return As.value_or(::Sort::Image);
}

Vec2 Image::Wanted(float width) {
    if (Own) return Host().Size;
    // A bar takes the whole width; other pictures don't measure themselves but keep the size they
    // have.
    return Sort() == ::Sort::Bar ? Vec2{width, 52} : Host().Size;
}

void Image::Apply(const Layout& layout) {
    Widget::Apply(layout);
    if (std::string given = layout.Text("icon", layout.Value); !given.empty()) {
        spriteName = given;
        sprite = ResourceManager::LoadSprite(given);
    }
    if (layout.Find("color")) SetColor(ToColor(layout.Text("color")));
}

void Image::Draw(Painter& painter) {
    Vec2 size = Host().Size;
    if (size.x <= 0 || !sprite) return;  // not arranged yet, or without a picture
    // Only the width counts. With Round, a width of 100 gives a disc of 100 and a picture of 70 on
    // it.
    float width = size.x;
    if (Round) {
        painter.Fill({}, Shape::Ellipse({width, width}, Theme::Inset));
        width *= 0.7f;
    }
    sprite->Draw(painter, {}, width, look);
}

// Button

Callback<Button&> Button::OnAnyTap;

void Button::SetLabel(Words newLabel) {
    // The first label counts as a change even if it is empty, because until then the button shows
    // its name.
    bool same = std::exchange(labelled, true) && newLabel.Get() == label.Get();
    label = std::move(newLabel);
    if (same) return;
    // The rank depends on the label's words and is worked out again when next asked for.
    rank.reset();
    Changed();
}

void Button::SetIcon(std::string_view atlas, std::string_view name) {
    icon = ResourceManager::LoadSprite(atlas, name);
}

void Button::SetIcon(std::string_view glyph) {
    icon = ResourceManager::LoadSprite(glyph);
}

void Button::SetPrice(std::string_view atlas, std::string_view name, std::string amount) {
    // An empty amount takes the picture away too, so no lone coin is left.
    priceIcon = amount.empty() ? nullptr : ResourceManager::LoadSprite(atlas, name);
    price = std::move(amount);
}

void Button::Tap() {
    if (!interactable) return;
    // Listeners to all buttons hear of the tap before the button's own action runs.
    OnAnyTap(*this);
    OnTap();
}

void Button::Touched(bool down) {
    // Repeats are ignored, and so are presses while the button is off. A release still passes
    // then, so a button switched off under the finger doesn't stay sunk.
    if (down == pressed || (down && !interactable)) return;
    pressed = down;
    pressedAt = Time::Real();
    (down ? OnPress : OnRelease)();
}

ButtonRank Button::Rank() const {
    if (rank) return *rank;
    // Reads the object's name and the label's source, not its translation, so the rank is the same
    // in every language.
    auto words = WordsOf(Name());
    for (std::string& word : WordsOf(label.Source())) words.push_back(std::move(word));
    bool noThanks = HasWord(words, "no") && HasWord(words, "thanks");
    // The first match wins, so the order matters: "video" with "claim" is an Ad, and "collect"
    // with "later" is a Close.
    rank = HasWord(words, "ad ads video")                                    ? ButtonRank::Ad
           : HasWord(words, "delete reset leave")                            ? ButtonRank::Danger
           : noThanks || HasWord(words, "close hide back cancel exit later") ? ButtonRank::Close
           : HasWord(words, "claim collect get ok yes buy upgrade unlock start play open continue")
               ? ButtonRank::Main
               : ButtonRank::Other;
    return *rank;
}

Sort Button::Sort() const {
    return As.value_or(::Sort::Button);
}

Vec2 Button::Wanted(float width) {
    return Own ? Host().Size : Vec2{width, 100};
}

void Button::Apply(const Layout& layout) {
    Widget::Apply(layout);
    // A label that is present but empty counts as well: it silences the name that would be shown
    // otherwise.
    if (std::string given = layout.Text("label", layout.Value); !given.empty() || layout.Find("label"))
        SetLabel(Words::Term(given));
    if (layout.Find("icon")) icon = ResourceManager::LoadSprite(layout.Text("icon"));
    if (auto paint = Theme::PaintNamed(layout.Text("paint"))) ownPaint = paint;
    // Any other word than these two means a box; without the key the form stays as it was.
    if (std::string shape = layout.Text("shape"); !shape.empty())
        form = shape == "round" ? Form::Round : shape == "clear" ? Form::Clear : Form::Box;
}

// Joins label or name, price and count with spaces, as in "Upgrade 1.2k 3".
std::string Button::Says() const {
    std::string said = labelled ? label.Get() : SpokenName(Name());
    for (const std::string& more : {price, count})
        if (!more.empty()) said += (said.empty() ? "" : " ") + more;
    return said;
}

void Button::Draw(Painter& painter) {
    Vec2 size = Host().Size;
    if (form == Form::Clear || size.x <= 0) return;
    // Moves within 0.06 seconds: 0.03 seconds after a press or a release the button is half sunk.
    float moved = std::clamp(static_cast<float>(Time::Real() - pressedAt) / 0.06f, 0.f, 1.f);
    float sunk = pressed ? moved : 1 - moved;
    const Paint& paint = !interactable ? Theme::Grey : ownPaint ? *ownPaint : Suggested;
    if (form == Form::Round) return DrawRound(painter, paint, sunk);

    Theme::FillRaised(painter, {}, size, std::min(Theme::ButtonRadius, size.y * 0.4f), paint, sunk);
    // Must match the lip in FillRaised, since the contents move up and down with the face by it.
    float lip = std::max(size.y * 0.09f, 4.f);
    float textSize = size.y >= 115  ? Theme::MainButtonText
                     : size.y >= 95 ? Theme::ButtonText
                                    : Theme::BodyText;
    TextStyle style = Theme::OnPaint(paint, textSize);
    // White would hardly show on cream, so the text is in ink there, without an outline.
    if (paint == Theme::Cream) style = Ink(textSize);
    style.Across = Align::Left;

    struct Item {
        const Sprite* Picture;
        std::string Words;
    };
    // Pictures and words in reading order, measured together first so that the whole row can be
    // centred.
    std::vector<Item> items;
    bool ad = Rank() == ButtonRank::Ad;
    if (icon || ad) items.push_back({icon ? icon : ResourceManager::LoadSprite("🎬"), {}});
    if (std::string said = labelled ? label.Get() : Covered ? "" : ShownName(); !said.empty())
        items.push_back({nullptr, said});
    // "Upgrade 1.2k (coin)", but "(coin) 1.2k".
    bool first = items.empty();
    if (first && priceIcon) items.push_back({priceIcon, {}});
    if (!price.empty()) items.push_back({nullptr, price});
    if (!first && priceIcon) items.push_back({priceIcon, {}});

    // Starts one gap below zero, because the loop adds a gap for every item: at size 42, a picture
    // and 100 of text make 48.3 + 10.08 + 100.
    float iconSize = 1.15f, gap = 0.24f, width = -gap * textSize;  // in text sizes
    for (const Item& item : items)
        width +=
            textSize * gap + (item.Picture ? textSize * iconSize : Painter::Measure(item.Words, style).x);
    // Shrinks the row to the width less 20 on each side, but the text not below about 28, and
    // never enlarges it.
    float shrunk = std::min(1.f, std::max((size.x - 40) / std::max(width, 1.f), 28 / textSize));
    style.Size = std::floor(textSize * shrunk);
    float right = std::min(width * shrunk, size.x - 40) / 2, x = -right, y = lip * (sunk - 0.5f);
    for (const Item& item : items) {
        float room = right - x;
        if (item.Picture) {
            item.Picture->Draw(painter, {x + style.Size * iconSize / 2, y}, style.Size * iconSize);
            x += style.Size * (iconSize + gap);
        } else {
            // The smallest size equals the current one, so words that are too long are cut and not
            // shrunk further; all items keep one size.
            Theme::WriteFitted(painter, item.Words, {x, y}, style, room + 2, style.Size);
            x += Painter::Measure(item.Words, style).x + style.Size * gap;
        }
    }
    if (!badge.empty()) Theme::DrawBadge(painter, {size.x / 2 - 12, -size.y / 2 + 8}, badge);
    if (!count.empty()) Theme::DrawCount(painter, {size.x / 2 - 8, -size.y / 2 + 4}, count);
}

std::string Button::ShownName() const {
    // The film says already that it is an ad.
    auto words = WordsOf(Name());
    std::string shown;
    // A name of one word is kept even if it is "ad". Otherwise an ad button drops these words:
    // "double by ad" shows only "double".
    for (const std::string& word : words)
        if (words.size() == 1 || Rank() != ButtonRank::Ad || !HasWord({word}, "ad ads video with by"))
            shown += (shown.empty() ? "" : " ") + word;
    return Terms::Translate(SpokenName(shown));
}

namespace {
// A long word stands rather in two lines.
TextStyle OnPill(const std::string& text) {
    TextStyle style = Ink(Theme::SmallestText, Theme::White);
    constexpr float widest = 180;
    // Wraps at 180. Measuring and drawing both take the style from here, so the pill fits its
    // text.
    if (Painter::Measure(text, style).x > widest) style.Width = widest;
    return style;
}
}  // namespace

Vec2 Button::Pill() const {
    if (!labelled || label.Empty()) return {};
    // Measured again only when the text differs, which covers a change of language too.
    if (std::string text = label.Get(); text != measured.Text)  // asked in every frame
        measured = {text, Painter::Measure(text, OnPill(text)) + Vec2{28, 2}};
    return measured.Size;
}
// The first line of a label lies on the button's lower edge.
float Button::Foot() const {
    // How far the button reaches below its centre. With a disc of 100 and a pill 40 high that is
    // 70: the pill's upper 20 overlap the disc and the rest hangs below.
    return std::min(Host().Size.x, Host().Size.y) / 2 + std::max(Pill().y - 20, 0.f);
}

void Button::DrawRound(Painter& painter, const Paint& paint, float sunk) const {
    // Shrinks by up to 6% while pressed, as a disc has no lip to sink onto.
    float width = std::min(Host().Size.x, Host().Size.y), grown = width * (1 - 0.06f * sunk);
    // An icon of its own takes precedence over the cross. The cross branch returns early, so it
    // draws neither label nor badge.
    bool close = Rank() == ButtonRank::Close && !icon;
    Vec2 disc{grown, grown};
    if (close) {
        painter.Fill({0, 4}, Theme::SmallShadow(Shape::Ellipse(disc, paint.Lip)));
        painter.Fill({}, Shape::Ellipse(disc * 0.97f, Theme::White));
        painter.Fill(
            {},
            {.Kind = Shape::Form::Ellipse, .Size = disc * 0.88f, .Top = paint.Top, .Bottom = paint.Bottom});
        return Theme::DrawMark(painter, Theme::Mark::Cross, {}, grown * 0.42f);
    }
    // Without a paint of its own the ring is orange, not the suggested paint.
    Color ring = ownPaint ? paint.Top : Theme::Orange.Top;
    painter.Fill({}, Theme::MediumShadow(Shape::Ellipse(disc, ring)));
    painter.Fill({}, Shape::Ellipse({grown - 12, grown - 12}, Theme::Panel));
    if (icon && amount.empty()) icon->Draw(painter, {}, grown * 0.69f);
    if (icon && !amount.empty()) {
        // Picture and amount share the disc: the picture gets smaller and moves up to make room
        // below.
        icon->Draw(painter, {0, -0.14f * grown}, grown * 0.48f);
        Theme::WriteFitted(painter, amount, {0, 0.2f * grown}, Ink(Theme::SmallestText), grown * 0.7f);
    }
    if (const Vec2 pill = Pill(); pill.y > 0) {
        // A long one reaches inwards, not over the edge of the screen.
        const float place = CanvasPlace(Host()).x,
                    room = std::min(place, CanvasSize.x - place) / Host().Scale.x - 4;
        // Shifts the pill towards the middle by what would stick out. At 60 from the left edge and
        // scale 1, room is 56; a pill 180 wide needs 90, so it moves 34 to the right and ends 4
        // from the edge.
        const Vec2 at{std::copysign(std::max(pill.x / 2 - room, 0.f), CanvasSize.x / 2 - place),
                      Button::Foot() - pill.y / 2};
        painter.Fill(at, Shape::Box(pill, 20, Theme::Ink));
        painter.Write(label.Get(), at, OnPill(label.Get()));
    }
    // Placed by the full width and not the shrunken one, so the badge stays still while the disc
    // is pressed.
    if (!badge.empty()) Theme::DrawBadge(painter, {width * 0.36f, -width * 0.36f}, badge);
}
