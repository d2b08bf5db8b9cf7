/*
 * Draws the small widgets of a station's popup: values with captions, a level pill, a speech
 * bubble and a row of stars. The pill and the bubble measure their text at each draw, so a longer
 * text widens them without a new layout.
 */
#include "progress/stations/popup_parts.h"

#include "platform/screen/layout.h"
#include "platform/screen/terms.h"

void Fact::Apply(const Layout& layout) {
    Text::Apply(layout);
    caption = layout.Text("label");
}

void Fact::Draw(Painter& painter) {
    Vec2 size = Host().Size;
    painter.Fill({}, Shape::Box(size, Theme::CellRadius, Theme::Inset));
    painter.Write(Terms::Translate(caption), {0, -size.y / 4},
                  {.Size = Theme::CaptionText, .Ink = Theme::SoftInk});
    Theme::WriteFitted(painter, Get(), {0, size.y * 0.16f}, {.Size = Theme::AmountText}, size.x - 30);
}

void LevelPill::Draw(Painter& painter) {
    TextStyle style{.Size = Theme::BodyText, .Ink = Theme::White, .Across = Align::Left};
    float width = Painter::Measure(Get(), style).x, left = -Host().Size.x / 2;
    // The pill starts at the left edge of its host and leaves 20 on both sides of the text: a text
    // 60 wide gives a pill of 100.
    painter.Fill({left + width / 2 + 20, 0}, Shape::Box({width + 40, 50}, 25, Theme::Orange.Bottom));
    painter.Write(Get(), {left + 20, 0}, style);
}

// The bubble is as wide as its text; it grows to the left, for the edge of the window is at its right.
void UIPopupTipUpgrade::Draw(Painter& painter) {
    const TextStyle style{.Size = Theme::ButtonText};
    const float high = Host().Size.y,
                wide = std::max(Host().Size.x, Painter::Measure(Get(), style).x + high / 2);
    // The shift keeps the right edge in place: a host 100 wide with a bubble of 160 gets a middle
    // of -30, and -30 + 80 is the host's edge at 50.
    const Vec2 middle{(Host().Size.x - wide) / 2, 0}, tail{0, high / 2 - 6};
    painter.Fill(tail, Theme::SmallShadow(Shape::Ellipse({30, 30}, Theme::Line)));
    painter.Fill(middle, Theme::MediumShadow(Shape::Box({wide, high}, high / 2, Theme::Line)));
    // Both white shapes follow both dark ones, which leaves an outline of 4 without a seam between
    // tail and bubble.
    painter.Fill(tail, Shape::Ellipse({22, 22}, Theme::White));
    painter.Fill(middle, Shape::Box({wide - 8, high - 8}, high / 2 - 4, Theme::White));
    painter.Write(Get(), middle, style);
}

void StarRow::Set(int row, int newCount, int newLit) {
    constexpr float width = 46;
    count = newCount;
    lit = newLit;
    while (std::ssize(stars) < count) {
        Object* star = Object::New("star", &Host());
        stars.push_back(star->Add<UIStar>());
        stars.back()->Resize({width, width});
    }
    // Stars are kept for later calls; those beyond the count are hidden, not destroyed.
    for (int i = 0; i < std::ssize(stars); i++) {
        UIStar& star = *stars[static_cast<size_t>(i)];
        star.SetActive(i < count);
        star.Set(row);
        star.Set(i < lit);
        star.Host().Alpha = i < lit ? 1 : 0.3f;
        star.Host().Place.x = width * (static_cast<float>(i) + 0.5f) - Host().Size.x / 2;
    }
}

std::string StarRow::Says() const {
    return std::to_string(lit) + " / " + std::to_string(count);
}
