#pragma once
// How people and things look. Each is drawn around its feet or its centre, in pixels of the canvas; what
// moves does so by rule, from the time alone.
#include <string>
#include <vector>

#include "art/hats.h"
#include "platform/screen/theme.h"

// How someone moves just now. Give everybody another start time, so that nobody moves in step.
struct Pose {
    enum class Kind { Stand, Walk, Sit, Still } How = Kind::Still;
    float Time = 0;         // seconds since the start
    bool Left = false;      // looks and walks to the left
    std::string Carried{};  // a dish on a tray
    bool Tray = false;      // holds one, and somebody else draws what lies on it
    float Swing = 0;        // degrees that special staff turn what they hold
    bool Dances = false;    // guests lift their arms
    ::Hat Hat = nullptr;    // that staff put on
};

struct PersonLook {
    std::string Head = "👩";  // a glyph without skin tone; guests take one without shoulders
    int Skin = 0;            // 0 to 4, light to dark; -1: the glyph has a colour of its own
    Paint Shirt{Color::Hex(0x45B2A2), Color::Hex(0x2F9A89), Color::Hex(0x38998A)};  // lip: the arms
    bool Staff = false;                                                             // larger head, wider body
    Color Apron{0, 0, 0, 0};
    float Size = 1;
    std::string Level{};  // on the apron
    int Special = -1;     // its id: all but the size follows from it
    std::string Worn{};   // a glyph, its place beside the head's middle, and its size
    Vec2 WornAt{};
    float WornSize = 0;
    std::string Outfit{};     // over the shirt: a kind of art/outfits.h
    Color Hands{0, 0, 0, 0};  // of a head without skin tone

    static PersonLook Of(int special) { return {.Special = special}; }
    static PersonLook Guest(int number);  // all different, the same for the same number; some are children
    static PersonLook Chef(int number), Waiter(int number);  // neighbours in number differ
};
// The feet. A sitting one has them 32 below the centre of the table that hides the lap.
void DrawPerson(Painter& painter, const PersonLook& look, const Pose& pose = {});

// What a guest asks for.
struct UIDish {
    std::string Dish;
    int Count = 1;
};
// The tip of its tail, above a head. Aside: how far its middle keeps from there.
void DrawBubble(Painter& painter, const std::vector<UIDish>& orders, float aside = 0);
float BubbleWidth(size_t orders);
constexpr float BubbleHeight = 70;  // without its tail
// A sum of money in the restaurant; its centre.
void DrawAmount(Painter& painter, const std::string& amount, const std::string& coin = "🪙",
                float size = 40);
// The centre of the table top it lies on.
void DrawTipHeap(Painter& painter, const std::string& coin = "🪙");

enum class ChestKind { Wood, Silver, Gold, Royal };
// Its centre. Open: how far its lid is, 0 to 1.
void DrawChest(Painter& painter, ChestKind kind, float width = 143, float open = 0);
// Its shaft's lower end.
void DrawShovel(Painter& painter, Vec2 at, float size, float turn);
// The road below its wheels.
void DrawCar(Painter& painter, const std::string& glyph = "🚗", float width = 170, const Pose& pose = {});

// Lets sprite files name what is drawn here: "chest wood", silver, gold or royal, and "key wood"; "booster
// x2"; "shovel"; "cap"; "no 🎬", crossed out; "diamonds 2 3", in two rows; "chef 2" and "waiter 2" with a
// skin; "guest 12"; "special 5", "face 5" for the face alone, and "missing 5" for one that the player lacks.
void OfferArt();

struct RoundButtonLook {
    std::string Glyph;
    Paint Ring = Theme::Orange;
    std::string Badge{}, Countdown{};
    float Pressed = 0;
};
void DrawRoundButton(Painter& painter, const RoundButtonLook& look);  // its centre
// The green disc above what can be upgraded.
void DrawUpgradeArrow(Painter& painter);
