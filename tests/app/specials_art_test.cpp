/*
 * Paints a crowd of people with different looks into one picture, so that they can be told apart
 * by eye. One visual draws it all in a single pass; the test gives it a layer of its own, lets a
 * moment pass and takes the picture.
 */
#include "app/art/figures.h"
#include "app/art/specials.h"
#include "app/fixture.h"

namespace {
class Crowd : public Visual {
  public:
    void Draw(Painter& painter) override {
        painter.Fill({}, Shape::Box(CanvasSize, 0, Color::Hex(0xFBE3B6)));
        for (int id = 0; id < SpecialLooks; id++) {
            // Six to a row: id 7 is column 1 of row 1, so it stands at -430 + 172 = -258 and -650
            // + 260 = -390.
            Painter::Scope at(painter, {-430.f + 172 * static_cast<float>(id % 6), -650.f + 260 * static_cast<float>(id / 6)});
            DrawPerson(painter, PersonLook::Of(id));
        }
        for (int id = 0; id < 6; id++) {
            Painter::Scope at(painter, {-430.f + 172 * static_cast<float>(id % 6), 400});
            DrawSpecialShadow(painter, id * 4);
        }
        for (int id = 0; id < 6; id++) {
            Painter::Scope at(painter, {-430.f + 172 * static_cast<float>(id % 6), 660});
            DrawPerson(painter, PersonLook::Of(id * 4 + 1), {.How = Pose::Kind::Walk, .Time = 0.1f, .Left = id % 2 == 0, .Carried = "🍕"});
        }
    }
};
}  // namespace

TEST_F(ScreensTest, SpecialStaffCanBeToldApart) {
    Object* crowd = scene->NewLayer("crowd", 1000);
    crowd->Add<Crowd>();
    Driver::Pass(0.1);
    Picture("specials");
}
