/*
 * Draws special figures from a table of looks, and their shadows. DrawSpecial picks the Look by id
 * and paints from back to front: cape, tail and the like, legs, body with head, then either the
 * tray or the right arm with its prop, and last the companion. Back, body and hand are cached by
 * Part under a letter and the id, so they may depend on the Look alone; what follows the pose or
 * the time is applied outside them. The origin is between the feet, with y growing downwards.
 */
#include "art/specials.h"

#include <array>

#include "art/limbs.h"
#include "art/pen.h"
#include "core/specials.h"
#include "platform/drawing/hex.h"
#include "platform/drawing/image_cache.h"

namespace {
constexpr Color Gold = Hex(0xFFD447), None{0, 0, 0, 0};

// A glyph; its height above the feet.
struct Thing {
    // Null means that there is no such thing. Hat and Pal are tested for it but Prop is not, so a
    // Look without Holds has to bring a Prop.
    const char* Glyph = nullptr;
    float X = 0, Up = 0, Size = 0, Turn = 0;
    bool Mirrored = false;
};

using Drawing = void (*)(Pen&);

// The makings of one figure; optional parts left at None or null are skipped. The table names the
// fields in its initialisers, which C++ accepts only in the order of declaration, so moving a
// field means reordering the entries too. Shirt has no default and has to be given.
struct Look {
    Thing Head;  // above 112 wide it brings its own shoulders
    Gradient Shirt;
    Color Legs = Hex(0x4E4A66), Shoes = Hex(0x3A2A26), Skin = Skins[0];
    Color Sleeve = None;  // none: the shirt's
    Color Vest = None, Apron = None, Belt = None, Bow = None;
    // Both are tested by their Top alone, so a Top of None switches the whole piece off.
    Gradient Cape = None, Collar = None;  // a collar hides the shirt that the head brings along
    // Legs are drawn by DrawLeg and can move. Robe widens the shirt down to the floor, and Tub
    // stands in front of the body; neither has legs.
    enum class Below { Legs, Robe, Tub } Below = Below::Legs;
    Drawing Behind = nullptr;                // the back
    Drawing Body = nullptr, Face = nullptr;  // on them
    const char* Number = nullptr;            // on the chest
    Thing Hat{}, Prop{}, Pal{};
    Drawing Under = nullptr, Top = nullptr;  // of what is in the hand
    Drawing Holds = nullptr;                 // in its place
    // An x coordinate. 0 stands for the default beside the body, so a hand at exactly 0 cannot be
    // asked for.
    float Hand = 0;                          // where it is, if not at its side
};

void Place(Pen& pen, const Thing& thing) {
    // Up counts upwards but y downwards, hence the minus. The Scope lies at the glyph's own place,
    // so the glyph turns on the spot.
    Painter::Scope at(pen.On, {thing.X, -thing.Up}, {1, 1}, thing.Turn);
    pen.On.Glyph(thing.Glyph, {}, thing.Size, {.Mirrored = thing.Mirrored});
}
// Takes y as Pen does and makes it a height, which Place turns back: y -94 becomes Up 94 and is
// drawn at -94.
void Glyph(Pen& pen, const char* glyph, float x, float y, float size, float turn = 0, bool mirrored = false) {
    Place(pen, {glyph, x, -y, size, turn, mirrored});
}
// Turns the box around its own middle.
void TurnedBox(Pen& pen, float x, float y, float w, float h, Gradient paint, float radius, float turn) {
    Painter::Scope middle(pen.On, {x + w / 2, y + h / 2}, {1, 1}, turn);
    pen.Box(-w / 2, -h / 2, w, h, paint, radius);
}
void TurnedOval(Pen& pen, float x, float y, float w, float h, Gradient paint, float turn) {
    Painter::Scope middle(pen.On, {x, y}, {1, 1}, turn);
    pen.Oval(0, 0, w, h, paint);
}

// The position in the table is the id that DrawSpecial gets, so swapping entries swaps figures.
// The table is built on the first call and kept, so references into it stay valid. The lambdas
// capture nothing, since they are stored as plain function pointers.
const std::array<Look, SpecialLooks>& Looks() {
    static const std::array<Look, SpecialLooks> looks{
        {{.Head = {"🧛🏻‍♂️", 0, 128, 122},
          .Shirt = {Hex(0x3A2A3E), Hex(0x241A2A)},
          .Legs = Hex(0x241A2A),
          .Cape = {Hex(0xC8323F), Hex(0x8E1F2C)},
          .Prop = {"🎩", 56, 62, 62, 178},
          .Top =
              [](Pen& pen) {
                  // Top is drawn after the prop, so the coins lie over the hat, which its turn of
                  // 178 puts upside down.
                  Glyph(pen, "🪙", 42, -94, 30, -14);
                  Glyph(pen, "🪙", 66, -98, 30, 12);
                  Glyph(pen, "🪙", 55, -114, 28);
              }},
         {.Head = {"👨🏼‍🦱", 0, 132, 102},
          .Shirt = {Hex(0xB5476B), Hex(0x8E3152)},
          .Legs = Hex(0x4A3A5C),
          .Skin = Skins[1],
          .Vest = Hex(0xFFF3DC),
          .Collar = {Gold, Hex(0xF2B51F)},
          .Face =
              [](Pen& pen) {
                  // Face comes after the collar, which spans -105 to -69, so this band starting at
                  // -84 lies on top of it.
                  pen.Line(-26, -84, -27, -36, 12, Hex(0xF7C236));
                  for (float y : {-74.f, -62.f, -50.f}) pen.Line(-30, y, -25, y, 3, Hex(0x7A4F08));
                  // A radius of half the side makes the frames round. One ends at -2 and the other
                  // starts at 2; the short line below joins them.
                  for (float x : {-32.f, 2.f}) pen.Frame(x, -143, 30, 30, 4, Hex(0x4A2A1A), 15);
                  pen.Line(-3, -129, 3, -129, 4, Hex(0x4A2A1A));
              },
          .Prop = {"🧵", 56, 66, 62, 10},
          .Pal = {"🕷️", -52, 160, 40}},
         {.Head = {"🤵🏽", 0, 126, 118},
          .Shirt = {Hex(0x3A3A46), Hex(0x2B2B35)},
          .Legs = Hex(0x2B2B35),
          .Skin = Skins[2],
          .Cape = {Hex(0x7A4FC0), Hex(0x4B2C86)},
          .Face =
              [](Pen& pen) {
                  pen.Box(-33, -140, 66, 24, Hex(0x4B2C86), 12);
                  for (float x : {-15.f, 15.f}) pen.Oval(x, -128, 16, 11, Theme::White);
              },
          .Prop = {"🌙", 54, 72, 50, -12}},
         {.Head = {"🧝🏼‍♂️", 0, 126, 118},
          .Shirt = {Hex(0x3FB07A), Hex(0x2B8A5C)},
          .Legs = Hex(0x7A4A2C),
          .Skin = Skins[1],
          .Belt = Gold,
          .Hat = {"🎀", 26, 160, 46, 14},
          .Prop = {"🎁", 44, 54, 74, -6}},
         {.Head = {"👩🏼‍🦰", 0, 138, 104},
          .Shirt = {Hex(0xB58BEA), Hex(0x9166CF)},
          .Skin = Skins[1],
          .Collar = {Hex(0xB58BEA), Hex(0xA47BDD)},
          .Below = Look::Below::Tub,
          .Hat = {"🐚", 28, 158, 40, 20},
          .Prop = {"🎤", 50, 90, 54, -18}},
         {.Head = {"👨🏼", 0, 132, 98},
          .Shirt = {Hex(0xFF9A3D), Hex(0xE9701A)},
          .Legs = Hex(0xC3501A),
          .Shoes = Theme::White,
          .Skin = Skins[1],
          .Body =
              [](Pen& pen) {
                  for (float x : {-30.f, 30.f}) pen.Line(x, -92, x, -34, 7, Theme::White);
                  for (float x : {-12.f, 12.f}) pen.Line(x, -94, 0, -66, 4, Hex(0x7A2A20));
                  pen.Disc(0, -62, 8, Gold);
              },
          .Face = [](Pen& pen) { pen.Box(-41, -162, 82, 15, Hex(0xF2564D), 7); },
          .Prop = {"📣", 56, 92, 64, -8}},
         {.Head = {"🐶", 0, 132, 106},
          .Shirt = {Hex(0x2F7F5F), Hex(0x1F5E45)},
          .Legs = Hex(0x3A2A26),
          .Skin = Hex(0xF4D6A6),
          .Vest = Theme::White,
          .Bow = Hex(0xF2564D),
          .Holds =
              [](Pen& pen) {
                  constexpr std::array cards{"💎", "🃏", "🪙"};
                  for (size_t i = 0; i < cards.size(); i++) {
                      // The cards fan out by -26, 0 and 26 about a point close to where DrawHand
                      // puts the hand. The glyph is drawn in the same Scope, so it turns with its
                      // card.
                      Painter::Scope hand(pen.On, {50, -48}, {1, 1}, 26.f * (static_cast<float>(i) - 1));
                      pen.Box(-17, -62, 34, 48, Hex(0xDDB77C), 6);
                      pen.Box(-14, -59, 28, 42, Theme::White, 4);
                      pen.On.Glyph(cards[i], {0, -38}, 26);
                  }
              }},
         {.Head = {"🤖", 0, 134, 98},
          .Shirt = {Hex(0xD5DEE6), Hex(0x93A5B5)},
          .Legs = Hex(0x7A8C9C),
          .Shoes = Hex(0x5A6A78),
          .Skin = Hex(0x93A5B5),
          .Body =
              [](Pen& pen) {
                  pen.Disc(0, -66, 19, Hex(0x2F6F94));
                  pen.Disc(0, -66, 14, Hex(0x7FE6FF));
                  pen.Disc(-4, -70, 5, Theme::White);
              },
          .Prop = {"🔦", 56, 72, 60, 122},
          .Under =
              [](Pen& pen) {
                  // Under comes before the prop, so the lamp covers the root of the beam, a wide
                  // faint line with a narrow bright one inside.
                  pen.Line(74, -92, 112, -134, 24, Hex(0x7FE6FF, 0.4f));
                  pen.Line(74, -92, 112, -134, 10, Hex(0xEFFFFF, 0.95f));
              }},
         {.Head = {"🧙🏻‍♂️", 0, 130, 124},
          .Shirt = {Hex(0x3A63C8), Hex(0x2747A0)},
          .Below = Look::Below::Robe,
          .Prop = {"🍲", 46, 48, 66},
          .Pal = {"🌟", -54, 112, 36, -14},
          .Top = [](Pen& pen) { Glyph(pen, "✨", 66, -84, 44); }},
         {.Head = {"🧑🏽‍🎤", 0, 128, 122},
          .Shirt = {Hex(0xFF7A12), Hex(0xE25E0C)},
          .Legs = Hex(0x2B2B35),
          .Shoes = Hex(0xF2564D),
          .Skin = Skins[2],
          .Vest = Hex(0x1C1C20),
          .Prop = {"🎸", 16, 50, 96, 8},
          .Hand = 30},
         {.Head = {"👵🏼", 0, 132, 102},
          .Shirt = {Hex(0x8FB6E8), Hex(0x6A93CB)},
          .Legs = Hex(0xB58BEA),
          .Skin = Skins[1],
          .Apron = Hex(0xFFF3DC),
          .Body =
              [](Pen& pen) {
                  for (Vec2 at : {Vec2{-6, -42}, {6, -42}, {0, -34}}) pen.Disc(at.x, at.y, 5, Hex(0xF2564D));
              },
          .Prop = {"📖", 50, 62, 64, -8}},
         {.Head = {"🎅🏼", 0, 128, 124},
          .Shirt = {Hex(0xE8483F), Hex(0xB92F2B)},
          .Legs = Hex(0xB92F2B),
          .Shoes = Hex(0x2B2020),
          .Skin = Skins[1],
          .Belt = Hex(0x2B2020),
          .Behind =
              [](Pen& pen) {
                  pen.Oval(-46, -62, 74, 92, {Hex(0xB5773F), Hex(0x8A5228)});
                  pen.Oval(-46, -104, 30, 16, Hex(0x8A5228));
                  Glyph(pen, "🎁", -52, -112, 36, -14);
              },
          .Prop = {"🔔", 56, 66, 46, 12}},
         {.Head = {"👩🏿‍🦱", 0, 134, 104},
          .Shirt = {Hex(0x45C3B8), Hex(0x2A9A92)},
          .Legs = Hex(0x2A2A48),
          .Shoes = Gold,
          .Skin = Skins[4],
          .Collar = {Hex(0x45C3B8), Hex(0x3BB0A6)},
          .Behind =
              [](Pen& pen) {
                  Glyph(pen, "🪽", -36, -10, 26, 10);
                  Glyph(pen, "🪽", 36, -10, 26, -10, true);
              },
          .Face = [](Pen& pen) { pen.Box(-20, -72, 40, 30, Theme::White, 6); },
          .Number = "12",
          .Prop = {"🥇", 52, 66, 52, 6}},
         {.Head = {"👩🏽‍🚒", 0, 128, 122},
          .Shirt = {Hex(0xF0B429), Hex(0xD08E10)},
          .Legs = Hex(0x3E3A44),
          .Shoes = Hex(0xF2564D),
          .Skin = Skins[2],
          .Body = [](Pen& pen) { pen.Line(-34, -56, 34, -56, 10, Hex(0xE9EEF0)); },
          .Prop = {"🔥", 54, 84, 58},
          .Under =
              [](Pen& pen) {
                  pen.Box(34, -66, 60, 14, Hex(0x3A3A46), 7);
                  pen.Line(44, -60, 30, -54, 8, Hex(0x3A3A46));
              }},
         {.Head = {"🐼", 0, 134, 108},
          .Shirt = {Hex(0xE8483F), Hex(0xB92F2B)},
          .Legs = Hex(0x2B2B35),
          .Skin = Hex(0x2B2B35),
          .Sleeve = Hex(0x2B2B35),
          .Prop = {"🥁", 4, 42, 86}},
         {.Head = {"👩🏻‍✈️", 0, 126, 120},
          .Shirt = {Hex(0x2B3A63), Hex(0x1D2848)},
          .Legs = Skins[0],
          .Shoes = Hex(0xF2564D),
          .Body =
              [](Pen& pen) {
                  pen.Oval(0, -92, 40, 16, Hex(0xF57A1F));
                  pen.Line(8, -90, 16, -68, 10, Hex(0xF57A1F));
              },
          .Prop = {"🧳", 54, 40, 62},
          .Pal = {"✈️", -54, 170, 44}},
         {.Head = {"🧔🏽", 0, 128, 98},
          .Shirt = {Hex(0xB92F2B), Hex(0x8A1F20)},
          .Legs = Hex(0x4A2A1A),
          .Skin = Skins[2],
          .Vest = Theme::White,
          .Belt = Hex(0x4A2A1A),
          .Face =
              [](Pen& pen) {
                  constexpr Color black = Hex(0x2B2020);
                  pen.Box(-56, -172, 112, 26, black, 13);
                  pen.Oval(0, -176, 84, 46, black);
                  pen.Box(-54, -156, 108, 7, Gold, 3);
                  Glyph(pen, "☠️", 0, -178, 30);
                  // The strap passes x 17 at about -134, just where the patch is placed.
                  pen.Line(-36, -146, 34, -130, 5, black);
                  pen.Oval(17, -134, 24, 21, black);
              },
          .Prop = {"🪝", 54, 64, 50},
          .Pal = {"🦜", -56, 124, 56}},
         {.Head = {"🥷🏻", 0, 126, 122},
          .Shirt = {Hex(0x3B3B45), Hex(0x25252D)},
          .Legs = Hex(0x25252D),
          .Belt = Hex(0xF2564D),
          .Prop = {"🏷️", 54, 62, 58, -10},
          .Pal = {"✂️", -52, 92, 42, -30}},
         {.Head = {"🎃", 0, 134, 112},
          .Shirt = {Hex(0x7A4FC0), Hex(0x55348F)},
          .Legs = Hex(0x2B2B35),
          .Skin = Hex(0x7ED04B),
          .Cape = {Hex(0x3B2A55), Hex(0x281B3E)},
          .Prop = {"🦇", 58, 104, 56, 10},
          .Pal = {"🦇", -58, 160, 42, -14}},
         {.Head = {"👨🏼‍🦳", 0, 132, 102},
          .Shirt = {Hex(0xA9B4C4), Hex(0x7E8BA0)},
          .Legs = Hex(0x4A5468),
          .Skin = Theme::White,
          .Vest = Theme::White,
          .Bow = Hex(0xF2568A),
          .Collar = {Hex(0xA9B4C4), Hex(0x9AA6B8)},
          .Holds =
              [](Pen& pen) {
                  constexpr Color silver = Hex(0xF4F8FB);
                  // The dome spans -87 to -33. The plate drawn after it starts at -61 and hides
                  // the lower half.
                  pen.Oval(44, -60, 62, 54, {silver, Hex(0xAAB8C6)});
                  TurnedOval(pen, 32, -70, 11, 18, Theme::White.Faded(0.9f), 24);
                  pen.Disc(44, -89, 6, Hex(0xD5DEE6));
                  pen.Box(4, -55, 80, 24, Hex(0x7E8BA0), 10);
                  pen.Box(4, -57, 80, 13, Hex(0x8FA0B0), 6);
                  pen.Box(4, -61, 80, 12, silver, 6);
                  Glyph(pen, "💗", 60, -112, 30, 10);
              }},
         {.Head = {"👩🏻‍🦳", 0, 134, 106},
          .Shirt = {Hex(0xBEEBFF), Hex(0x6FBFEA)},
          .Below = Look::Below::Robe,
          .Body =
              [](Pen& pen) {
                  pen.On.Glyph("❄️", {0, -36}, 26);
                  pen.Line(-34, -8, 34, -8, 8, Theme::White.Faded(0.8f));
              },
          .Face =
              [](Pen& pen) {
                  for (float x : {-36.f, 0.f, 36.f}) pen.Disc(x, -92, 16, Hex(0xF1F7FB));
                  for (float x : {-18.f, 18.f}) pen.Disc(x, -88, 16, Theme::White);
                  Glyph(pen, "💎", -24, -170, 24);
                  Glyph(pen, "💎", 24, -170, 24);
                  Glyph(pen, "💎", 0, -178, 32);
                  pen.Box(-34, -172, 68, 10, Hex(0xE8F5FD), 5);
              },
          .Prop = {"❄️", 56, 104, 56},
          .Under = [](Pen& pen) { pen.Line(56, -96, 54, -4, 8, Hex(0xCFE3F0)); }},
         {.Head = {"👼🏼", 0, 136, 104},
          .Shirt = {Theme::White, Hex(0xFFD3DF)},
          .Legs = Skins[1],
          .Shoes = Hex(0xFFC21F),
          .Skin = Skins[1],
          .Behind =
              [](Pen& pen) {
                  Glyph(pen, "🪽", -62, -92, 64, 8);
                  Glyph(pen, "🪽", 62, -92, 64, -8, true);
              },
          .Body = [](Pen& pen) { pen.Line(-26, -94, 28, -40, 9, Hex(0xF2568A)); },
          .Prop = {"🏹", 52, 74, 74, -45}},
         {.Head = {"🐔", 0, 136, 104},
          .Shirt = {Hex(0xF08FB0), Hex(0xDB6C92)},
          .Legs = Hex(0xF6A51F),
          .Shoes = Hex(0xF57A1F),
          .Skin = Theme::White,
          .Apron = Theme::White,
          .Prop = {"🧺", 46, 44, 72},
          .Top = [](Pen& pen) { Glyph(pen, "🐣", 46, -74, 40); }},
         {.Head = {"🐰", 0, 142, 112},
          .Shirt = {Hex(0x8FD16A), Hex(0x63A93F)},
          .Legs = Hex(0xE9E4E0),
          .Shoes = Theme::White,
          .Skin = Theme::White,
          .Bow = Hex(0xA877E0),
          .Behind =
              [](Pen& pen) {
                  pen.Oval(-56, -22, 44, 54, {Hex(0xF7B7D0), Hex(0xE98BB0)});
                  pen.Line(-72, -22, -40, -22, 8, Hex(0xFFF3C4));
                  pen.Disc(-56, -36, 5, Theme::White);
                  pen.Disc(-46, -8, 4, Theme::White);
                  pen.Disc(-66, -8, 4, Theme::White);
              },
          .Prop = {"🔨", 64, 92, 62, -8, true}}}};
    return looks;
}

// Large heads bring shoulders that need a wider body: size 118 gives 82, while 112 itself still
// gives 76. DrawBody, DrawHand and the arm's pivot in DrawSpecial all rely on this, so that sleeve
// and shoulder meet.
float WidthOf(const Look& look) {
    return look.Head.Size > 112 ? 82 : 76;
}
Color SleeveOf(const Look& look) {
    return look.Sleeve == None ? look.Shirt.Bottom : look.Sleeve;
}

// Paints what lies behind legs and body. DrawSpecial calls it for looks with a cape, a tub or a
// Behind, so a new layer here needs its condition there too.
void DrawBehind(Pen& pen, const Look& look) {
    if (look.Cape.Top != None) pen.Box(-56, -104, 112, 92, look.Cape, 30);
    if (look.Below == Look::Below::Tub) {
        // The tail starts at -34, -40, inside the tub, whose front is painted later and hides the
        // root. The two turned ovals are its fins.
        pen.Line(-34, -40, -62, -84, 18, Hex(0x2FA79E));
        TurnedOval(pen, -78, -92, 40, 19, Hex(0x45C3B8), 18);
        TurnedOval(pen, -58, -104, 40, 19, Hex(0x45C3B8), 74);
    }
    if (look.Behind) look.Behind(pen);
}

// Paints trunk, left arm, head and what lies on them, later layers over earlier ones: Body comes
// before belt and head, Face after head and collar. arms is false while a tray is held, and the
// left arm is then left out.
void DrawBody(Pen& pen, const Look& look, bool arms) {
    float width = WidthOf(look), side = -width / 2;
    if (look.Below == Look::Below::Robe) pen.Box(-46, -66, 92, 66, look.Shirt, 22);
    pen.Box(side, -100, width, 78, look.Shirt, 26);
    if (look.Vest != None) pen.Box(-15, -98, 30, 60, look.Vest, 10);
    if (look.Apron != None) {
        pen.Box(-27, -66, 54, 50, look.Apron, 12);
        pen.Box(-38, -70, 76, 10, look.Apron, 5);
    }
    if (look.Body) look.Body(pen);
    if (look.Belt != None) {
        pen.Box(side, -48, width, 13, look.Belt, 6);
        pen.Box(-9, -51, 18, 19, Hex(0xC98A08), 5);
        pen.Box(-5, -47, 10, 11, Gold, 2);
    }
    if (arms) {
        TurnedBox(pen, side - 12, -90, 22, 50, SleeveOf(look), 11, 8);
        pen.Disc(side - 5, -41, 10, look.Skin);
    }
    Place(pen, look.Head);
    if (look.Collar.Top != None) pen.Box(-42, -105, 84, 36, look.Collar, 17);
    if (look.Face) look.Face(pen);
    if (look.Bow != None) {
        TurnedOval(pen, -11, -92, 22, 18, look.Bow, 20);
        TurnedOval(pen, 11, -92, 22, 18, look.Bow, -20);
        pen.Disc(0, -92, 6, look.Bow);
    }
    if (look.Hat.Glyph) Place(pen, look.Hat);
    // The tub comes last because it hides the lower body; the water is then laid over its upper
    // edge and the body alike.
    if (look.Below != Look::Below::Tub) return;
    pen.Box(-54, -52, 108, 54, {Hex(0xC98A4E), Hex(0x9A5A32)}, 16);
    for (float y : {-34.f, -12.f}) pen.Line(-49, y, 49, y, 7, Hex(0xE8C07A));
    pen.Oval(0, -52, 108, 22, Hex(0x5CC3F0));
    pen.Oval(-8, -54, 70, 9, Hex(0xCFF0FF, 0.8f));
}

// The right arm, lifted to what it holds.
void DrawHand(Pen& pen, const Look& look) {
    float side = WidthOf(look) / 2;
    // A prop higher than 70 gets a raised arm: with Up 72 the hand is at -70, with Up 62 it is at
    // -46.
    bool up = look.Prop.Up > 70;
    // Holds replaces the whole arrangement: Under, Prop, Top and Hand are not looked at.
    if (look.Holds) {
        TurnedBox(pen, side - 14, -92, 22, 45, SleeveOf(look), 11, -32);
        look.Holds(pen);
        return pen.Disc(50, -52, 11, look.Skin);
    }
    if (look.Under) look.Under(pen);
    TurnedBox(pen, side - (up ? 12.f : 8.f), up ? -100 : -92, 22, 46, SleeveOf(look), 11, up ? -52 : -22);
    Place(pen, look.Prop);
    if (look.Top) look.Top(pen);
    // Drawn last, so that the hand closes over the prop. By default it is at 49 for a body 82 wide
    // and at 46 for one 76 wide.
    pen.Disc(look.Hand != 0 ? look.Hand : side + 8, up ? -70 : -46, 11, look.Skin);
}

// From 130 left to 130 right, and from 215 above the feet to 15 below. It bounds the cached parts
// and the silhouette, so a new hat or prop has to fit in.
constexpr Rect Area{-130, -215, 260, 230};

template <class Draw>
void Part(Painter& painter, char part, int id, Draw draw) {
    // The key holds the letter and the id and nothing else, so draw must not use the pose, or a
    // picture made for one pose would serve for others. A variant needs a letter of its own, as
    // the body has 'f' with its arm and 't' without.
    painter.Cached(ImageKey('p').With(part).With(id).Bytes(), 0, Area, [&] {
        Pen pen(painter);
        draw(pen);
    });
}
}  // namespace

// id has to lie between 0 and SpecialLooks - 1, since it is used as an index unchecked. The order
// of the calls is the order of the layers. Pose and movement come in through scopes, the choice of
// parts and uncached drawing.
void DrawSpecial(Painter& painter, int id, const Pose& pose, const Movement& now) {
    const Look& look = Looks()[static_cast<size_t>(id)];
    // Carrying something implies a tray, even where Tray is not set.
    bool tray = pose.Tray || !pose.Carried.empty();
    if (look.Behind || look.Cape.Top != None || look.Below == Look::Below::Tub)
        Part(painter, 'b', id, [&](Pen& pen) { DrawBehind(pen, look); });
    if (look.Below == Look::Below::Legs) {
        // Between back and body, and outside Part, since the feet move.
        DrawLeg(painter, -16, now.LeftFoot, look.Legs, look.Shoes);
        DrawLeg(painter, 16, now.RightFoot, look.Legs, look.Shoes);
    }
    Part(painter, tray ? 't' : 'f', id, [&](Pen& pen) { DrawBody(pen, look, !tray); });
    // The hat sits a fifth of the head's size above the head's own height: Up 128 and Size 122
    // give -128 - 24.4 = -152.4.
    if (pose.Hat) DrawWorn(painter, pose.Hat, {0, -look.Head.Up - 0.2f * look.Head.Size});
    if (look.Number) {
        // Mirrors x when the pose faces left, so that in a mirrored figure the digits still read
        // the right way round. Inside the cached body the number could not follow pose.Left.
        Painter::Scope readable(painter, {0, -57}, {pose.Left ? -1.f : 1.f, 1});
        painter.Write(look.Number, {}, {.Size = 26});
    }
    if (tray) {
        DrawTray(painter, pose.Carried, look.Skin);
    } else {
        Vec2 shoulder{WidthOf(look) / 2, -84};
        // Moving to the shoulder, turning and moving back makes the picture, which is drawn from
        // the feet, swing about the shoulder. One cached hand thus serves all angles.
        Painter::Scope arm(painter, shoulder, {1, 1}, pose.Swing);
        Painter::Scope back(painter, shoulder * -1);
        Part(painter, 'h', id, [&](Pen& pen) { DrawHand(pen, look); });
    }
    if (!look.Pal.Glyph) return;
    Pen pen(painter);
    // Up to 4 either way, with one full swing in 2 * pi / 3, about 2.1, of pose.Time. Beside a
    // still figure the companion does not move.
    float bob = pose.How == Pose::Kind::Still ? 0 : 4 * std::sin(pose.Time * 3);
    // The lower end gets the same bob as the companion, so with Up 160 it stays 16 above the
    // companion's place.
    if (id == SpecialStaff::Threadkin)
        pen.Line(look.Pal.X, -200, look.Pal.X, -176 + bob, 3, Hex(0x8B6449));  // its thread
    // A copy, because the look is constant and shared. Up counts upwards, so subtracting bob moves
    // the companion the same way as adding it to the thread's y.
    Thing pal = look.Pal;
    pal.Up -= bob;
    Place(pen, pal);
}

void DrawSpecialShadow(Painter& painter, int id, float alpha) {
    // alpha is applied around the silhouette and not in its key, so one shape serves for different
    // strengths.
    Painter::Scope pale(painter, {}, {1, 1}, 0, alpha);
    // The figure is drawn with a default pose and movement, so the id is enough to tell shapes
    // apart; 'q' keeps them from mixing with the parts under 'p'.
    painter.Silhouette(ImageKey('q').With(id).Bytes(), Area, Theme::Ink,
                       [&] { DrawSpecial(painter, id, {}, {}); });
}
