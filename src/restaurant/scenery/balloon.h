#pragma once
// Drifts over the restaurant and carries something for the player. It bursts at a tap, or at the end
// of its way:
//
//     MainGameScene::S()->NewLayer("balloon", Layer::Around - 1)->Add<Balloon>()->MoveIn("🍉", ...);
#include "platform/drawing/painter.h"
#include "platform/world/object.h"

void DrawBalloon(Painter& painter, const std::string& cargo);  // a glyph, on its string

class Balloon : public Component {
  public:
    // The way is measured from the middle of the screen; `cargo` is a glyph.
    void MoveIn(std::string cargo, std::vector<Vec2> way, float seconds, Callback<> tapped = {});
    void MoveOut();

  protected:
    virtual void OnClick();

  private:
    Callback<> onClickAction;
    Object* balloon = nullptr;
    bool popped = false;
};
