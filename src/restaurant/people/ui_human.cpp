/*
 * Both ways to fill the portrait copy the look and the level text, so drawing needs neither the
 * worker nor its save. An empty level text means that no number is written.
 */
#include "restaurant/people/ui_human.h"

#include "platform/world/time.h"
#include "restaurant/people/human.h"
#include "save/staff/humans_save.h"

void UIHuman::Set(const Human& human) {
    // Saved levels count from 0: a saved 4 is shown as 5.
    int part = human.Save->Level + 1;
    look = human.Anim.Person().Look;
    look.Level.clear();
    level = std::to_string(part);
    shown = true;
    Changed();
}

void UIHuman::Set(int special) {
    look = PersonLookOf("Special/" + std::to_string(special), 1, 1, 1);
    level.clear();
    shown = true;
    Changed();
}

void UIHuman::Draw(Painter& painter) {
    if (!shown) return;
    Painter::Scope feet(painter, {0, Host().Size.y / 2 - 10});
    // A height of 210 is full scale, so a widget 105 high shows the person at half size.
    Painter::Zoom size(painter, Host().Size.y / 210);
    DrawPerson(painter, look, {.How = Pose::Kind::Stand, .Time = static_cast<float>(Time::Real())});
    if (!level.empty()) painter.Write(level, {56, -16}, Theme::OnPaint(Theme::Orange, Theme::ButtonText));
}
