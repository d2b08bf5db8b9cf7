/*
 * Paints one mission as a slip: pay on the left stub, then icon, text and bar. Everything follows
 * from the plain fields, with three looks: ready to collect, paid, and still under way.
 */
#include "app/blocks/mission_slip.h"

#include <algorithm>

#include "art/pen.h"
#include "platform/drawing/sprites.h"
#include "platform/resource_manager.h"
#include "platform/screen/terms.h"
#include "platform/screen/theme.h"

std::string MissionTerm(std::string_view type, double target) {
    const std::string term = "Mission/" + std::string(type);
    // The singular is used only where such a term exists, so a type without one falls back to its
    // general term.
    return target == 1 && Terms::Has(term + "_One") ? term + "_One" : term;
}

std::string MissionSlip::Progress() const {
    // Capped at the target: 25 of 20 reads "20/20".
    return Format("{0}/{1}", {std::min(Current, Target), Target});
}

void MissionSlip::Draw(Painter& painter, Vec2 size) const {
    const bool can = Complete() && !Paid;
    Painter::Scope corner(painter, size / -2);
    Pen pen(painter);
    pen.Box(0, 5, size.x, size.y,
            can    ? Theme::Yellow.Lip
            : Paid ? Color::Hex(0xD6C7A8)
                   : Theme::Cream.Lip,
            28);
    pen.Box(0, 0, size.x, size.y,
            can    ? Gradient{Color::Hex(0xFFF8DA), Color::Hex(0xFFE48A)}
            : Paid ? Gradient{Color::Hex(0xF1E6CE)}
                   : Gradient{Theme::White, Color::Hex(0xFFFBF0)},
            28);
    for (int i = 0; i < 6; i++)
        pen.Disc(140, 14 + static_cast<float>(i) * (size.y - 28) / 5, 5,
                 can ? Color::Hex(0xE8B93A) : Theme::Track);
    const float middle = size.y / 2;
    if (Paid) Theme::DrawDone(painter, {70, middle}, 60);
    for (size_t i = 0; i < Pays.size() && !Paid; i++) {
        // Rows are 52 apart and centred together: a single pay sits at the middle, two at -26 and
        // +26.
        const float y = middle + (static_cast<float>(2 * i + 1) - static_cast<float>(Pays.size())) * 26;
        painter.Glyph(Pays[i].Glyph, {44, y}, 40);
        const TextStyle style{
            .Size = 38, .Ink = Pays[i].Past ? Theme::SoftInk : Theme::Ink, .Across = Align::Left};
        Pays[i].Past ? pen.StruckOut(Pays[i].Amount, {72, y}, style)
                     : painter.Write(Pays[i].Amount, {72, y}, style);
    }
    pen.Disc(204, middle, 44, Paid ? Theme::Inset.Faded(0.6f) : Theme::Inset);
    ResourceManager::LoadSprite(Icon)->Draw(painter, {204, middle}, 62);
    // The text starts at 266, so taking off 470 leaves 204 at the right for the button or the word
    // for received.
    const float width = size.x - 470;
    Theme::WriteFitted(painter, Text, {266, middle - 26},
                       {.Size = 38, .Ink = Paid ? Theme::SoftInk : Theme::Ink, .Across = Align::Left}, width);
    const Vec2 bar{266 + width / 2, middle + 26};
    // A target under 1 counts as 1 here, which keeps zero out of the division.
    Theme::FillBar(painter, bar, {width, 40},
                   static_cast<float>(std::clamp(Current / std::max(Target, 1.), 0., 1.)),
                   Complete() ? Theme::Green : Theme::Yellow);
    painter.Write(Progress(), bar, Theme::OnPaint({{}, {}, Theme::Ink}, 30));
    if (Paid)
        painter.Write(Terms::Translate("Received"), {size.x - 92, middle},
                      {.Size = 32, .Ink = Theme::SoftInk});
}
