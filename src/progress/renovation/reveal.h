#pragma once
// The opening of a new restaurant: its curtain opens, the sign drops in, the staff jumps, and the first
// guests queue at the door, tied up with a ribbon, until the player opens it. All of them are those who then
// work and eat there. Game time must stand still meanwhile; the show runs in real time.
#include <optional>

#include "app/blocks/show_time.h"
#include "platform/drawing/visual.h"
#include "platform/world/object.h"
#include "restaurant/scenery/house.h"

class Reveal : public Visual {
  public:
    void Begin();
    bool CanSkip() const { return age >= Opens; }
    void Skip();  // to where all is in sight
    bool Complete() const { return age >= Whole; }
    void End();  // the doors open; what is left of the show flies off
    void Draw(Painter& painter) override;

  protected:
    void OnFrame() override;

  private:
    // Seconds since the show began.
    static constexpr float Opens = 0.7f, SignDrops = 1.2f, SignLands = 1.5f, Whole = 2.1f, Leaves = 0.5f;
    float Left() const { return over.Part(0, Leaves); }  // 0 to 1: how much of the show has flown off
    void Gather();                                       // staff in the room, guests at the door
    void ShowSign(bool on);
    void DrawRays(Painter& painter) const;
    void DrawRoom(Painter& painter) const;
    void DrawSign(Painter& painter) const;

    ShowTime age, over;
    bool ended = false;
    bool opened = false, cheered = false;  // their sounds were played
    std::optional<House> house;
    MapPlace old;
    struct Jumper {
        Ref<Object> Who;
        float High, Late;
    };
    std::vector<Jumper> people;
    float widest = 0;  // from the middle to the last of the staff
};
