/*
 * Draws people, order bubbles, chests, buttons and other small things from glyphs and simple
 * shapes. A PersonLook says who someone is and a Pose what they are doing; DrawPerson joins the
 * two, and each scope it opens moves or turns all that is drawn while it lasts. People have their
 * feet at zero and smaller y is higher. OfferArt registers many of these drawings with Sprites
 * under words such as chest or guest, scaled to the width asked for.
 */
#include "art/figures.h"

#include <array>
#include <sstream>

#include "art/limbs.h"
#include "art/outfits.h"
#include "art/pen.h"
#include "art/specials.h"
#include "platform/drawing/image_cache.h"
#include "platform/drawing/sprites.h"

namespace {
constexpr Color Shoes = Color::Hex(0x3A2A28), Trousers = Color::Hex(0x4A4668),
                DarkTrousers = Color::Hex(0x2B2A33);

// The tone stands after the first letter of a sequence.
std::string WithSkin(const std::string& head, int skin) {
    // A negative skin means no tone. The heads used here start with a four-byte letter in UTF-8,
    // so the tone goes in at byte 4; a shorter head makes substr throw.
    if (skin < 0) return head;
    return head.substr(0, 4) + SkinTones[static_cast<size_t>(skin)] + head.substr(4);
}

Shape Shadow(Vec2 size, float strength = 1) {
    return Shape::Box(size, size.y / 2, Theme::Ink.Faded(0.16f * strength));
}

void DrawArm(Painter& painter, float side, float bodyWidth, Color sleeve, Color hand) {
    Painter::Scope arm(painter, {side * (bodyWidth / 2 - 8), -88}, {1, 1}, side * -20);
    painter.Fill({0, 48}, Shape::Ellipse({20, 20}, hand));
    painter.Fill({0, 22}, Shape::Box({22, 50}, 11, sleeve));
}

void DrawTrunk(Painter& painter, const PersonLook& look, bool arms, Color skin) {
    ImageKey key('b');
    // Holds all that changes the picture. Whatever else the drawing below comes to depend on must
    // go in here too, or an image made for another look would be used.
    key.With(look.Shirt).With(look.Staff).With(look.Apron).With(arms).With(skin);
    painter.Cached(key.Bytes(), 0, {-62, -98, 124, 80}, [&] {
        float width = look.Staff ? 82 : 74;
        painter.Fill({0, -58}, Shape::Box({width, 76}, 26, look.Shirt.Top, look.Shirt.Bottom));
        if (arms)
            for (float side : {-1.f, 1.f}) DrawArm(painter, side, width, look.Shirt.Lip, skin);
        // No alpha means no apron.
        if (look.Apron.a == 0) return;
        painter.Fill({0, -48}, Shape::Box({55, 50}, 9, look.Apron));
        painter.Fill({0, -70}, Shape::Box({64, 12}, 4, look.Apron));
    });
}

}  // namespace

PersonLook PersonLook::Guest(int number) {
    constexpr std::array heads{"👩", "🧔", "👧", "👨", "👵", "🧑", "👦", "👴", "🧒"};
    constexpr std::array shirts{Paint{Color::Hex(0xF08CB4), Color::Hex(0xE06E9E), Color::Hex(0xDB6B9A)},
                                Paint{Color::Hex(0x5FA9DC), Color::Hex(0x3F8CC6), Color::Hex(0x3E8AC2)},
                                Paint{Color::Hex(0xF5BF45), Color::Hex(0xE0A21F), Color::Hex(0xDFA01D)},
                                Paint{Color::Hex(0xAB88DA), Color::Hex(0x8D68C4), Color::Hex(0x8A66C0)},
                                Paint{Color::Hex(0x8FB85C), Color::Hex(0x71A03E), Color::Hex(0x6F9C3D)},
                                Paint{Color::Hex(0x45B2A2), Color::Hex(0x2F9A89), Color::Hex(0x38998A)},
                                Paint{Color::Hex(0xEE7B64), Color::Hex(0xD95B45), Color::Hex(0xD45A44)}};
    // The product wraps at 32 bits and spreads neighbouring numbers; different bits of it pick
    // head, tone and shirt. The same number always gives the same guest: 1 gives 2654435761, so
    // head 7 and, with 40503 from the upper bits, shirt 1.
    auto mixed = static_cast<uint32_t>(number) * 2654435761u;
    PersonLook look;
    look.Head = heads[mixed % heads.size()];
    look.Skin = static_cast<int>((mixed >> 8) % Skins.size());
    look.Shirt = shirts[(mixed >> 16) % shirts.size()];
    if (look.Head == std::string("👧") || look.Head == std::string("👦") || look.Head == std::string("🧒"))
        look.Size = 0.84f;
    return look;
}

PersonLook PersonLook::Chef(int number) {
    constexpr std::array heads{"🧑‍🍳", "👩‍🍳", "👨‍🍳"};
    return {.Head = heads[static_cast<size_t>(number) % heads.size()],
            .Skin = number % static_cast<int>(Skins.size()),
            .Shirt = {Color::Hex(0xFDFDFD), Color::Hex(0xE6EAEE), Color::Hex(0xE3E7EB)},
            .Staff = true};
}

PersonLook PersonLook::Waiter(int number) {
    constexpr std::array heads{"🤵", "🤵‍♀️", "🤵‍♂️"};
    return {.Head = heads[static_cast<size_t>(number) % heads.size()],
            .Skin = number % static_cast<int>(Skins.size()),
            .Shirt = {Color::Hex(0x3A3A46), Color::Hex(0x2C2C37), Color::Hex(0x2B2B36)},
            .Staff = true,
            .Apron = Color::Hex(0xF57A1F)};
}

// Draws from back to front inside nested scopes, so each part takes on size, side, hop and lean
// from the ones opened before it. A special is handed over to DrawSpecial with the movement
// already worked out, and nothing after that applies to it.
void DrawPerson(Painter& painter, const PersonLook& look, const Pose& pose) {
    Movement now = MovementOf(pose);
    bool sits = pose.How == Pose::Kind::Sit;
    Painter::Zoom size(painter, look.Size);
    Painter::Scope side(painter, {0, 0}, {pose.Left ? -1.f : 1.f, 1});
    // The shadow is drawn before the scope that hops, so it stays on the ground, and it fades as
    // the body rises: a hop of 15 halves it.
    if (!sits) painter.Fill({0, 4}, Shadow({88, 20}, 1 - now.Hop / 30));
    Painter::Scope body(painter, {0, -now.Hop}, {1, now.Height}, now.Lean);
    if (look.Special >= 0) return DrawSpecial(painter, look.Special, pose, now);

    // A hand colour of its own goes first. A look without tone has a negative Skin, so the index
    // is raised to 0.
    Color skin = look.Hands.a > 0 ? look.Hands : Skins[static_cast<size_t>(std::max(look.Skin, 0))];
    if (!sits) {
        Color trousers = look.Staff ? DarkTrousers : Trousers;
        DrawLeg(painter, -16, now.LeftFoot, trousers, Shoes);
        DrawLeg(painter, 16, now.RightFoot, trousers, Shoes);
    }
    bool tray = pose.Tray || !pose.Carried.empty();
    // Raised arms come before the trunk, which covers their lower ends.
    if (sits && pose.Dances)
        for (float side : {-1.f, 1.f}) {
            painter.Fill({side * 34, -58}, Shape::Line({side * 13, -46}, 22, look.Shirt.Lip));
            painter.Fill({side * 50, -118}, Shape::Ellipse({26, 26}, skin));
        }
    // The trunk has hanging arms only when someone stands with free hands; with a tray the skin
    // goes to DrawTray instead.
    DrawTrunk(painter, look, !sits && !tray, skin);
    const bool helmet = look.Outfit == "Helmet";  // around the head
    // Cooks take off the tall hat for another one; their collar goes with its glyph.
    const bool cook = pose.Hat && look.Head.ends_with("🍳");
    if (cook) painter.Fill({0, -90}, Shape::Box({48, 17}, 8, Theme::Orange.Bottom));
    // Outfits go under the head, except for a helmet, which must be drawn over it further down. A
    // cook's hat is left out when the pose brings another one.
    if (!helmet && !(pose.Hat && look.Outfit == "CooksHat")) DrawOutfit(painter, look.Outfit, look.Shirt.Top);
    {
        Painter::Scope head(painter, {0, look.Staff ? -126.f : -132.f}, {1, 1}, now.HeadTilt);
        bool below = look.WornAt.y > 0;  // around the neck
        auto worn = [&] {
            if (!look.Worn.empty()) painter.Glyph(look.Worn, look.WornAt, look.WornSize);
        };
        // What hangs at the neck lies behind the head, anything else in front of it.
        if (below) worn();
        // For a cook the first four bytes are the plain person without the hat; that head is drawn
        // at 98 instead of 118 and 6 higher.
        painter.Glyph(WithSkin(cook ? look.Head.substr(0, 4) : look.Head, look.Skin), {0, cook ? -6.f : 0.f},
                      look.Staff && !cook ? 118 : 98);
        if (!below) worn();
        if (pose.Hat) DrawWorn(painter, pose.Hat, {0, -22});
    }
    if (helmet && look.Head != "🤖") DrawOutfit(painter, look.Outfit, look.Shirt.Top);
    if (tray) DrawTray(painter, pose.Carried, skin);
    if (look.Level.empty()) return;
    // Mirrors a second time for those facing left, so the text reads the right way round: -1 * -1
    // = 1.
    Painter::Scope readable(painter, {0, -34}, {pose.Left ? -1.f : 1.f, 1});
    painter.Write(look.Level, {}, Theme::OnPaint(Theme::Orange, 32, 3));
}

float BubbleWidth(size_t orders) {
    constexpr std::array widths{0.f, 86.f, 122.f, 130.f};
    // Goes on from the 130 for three: four orders give 170, five 210.
    return orders < widths.size() ? widths[orders] : 130 + 40 * static_cast<float>(orders - 3);
}

void DrawBubble(Painter& painter, const std::vector<UIDish>& orders, float aside) {
    constexpr std::array sizes{0.f, 62.f, 52.f, 40.f};
    constexpr Color edge = Color::Hex(0xF0D3A4);
    size_t count = orders.size();
    float width = BubbleWidth(count), size = sizes[std::min(count, sizes.size() - 1)];
    // Two orders give (122 - 14) / 2 = 54, so their dishes stand at -27 and 27 from the centre.
    float step = (width - 14) / static_cast<float>(count);
    Vec2 centre{aside, -13 - BubbleHeight / 2};
    // The tail is made of two discs: this one in the edge colour, and a smaller white one after
    // the bubble, which covers the border where they join.
    painter.Fill({0, -13}, Theme::SmallShadow(Shape::Ellipse({28, 28}, edge)));
    painter.Fill(centre,
                 Theme::SmallShadow(Shape::Box({width, BubbleHeight}, 26, Theme::White)).WithBorder(4, edge));
    painter.Fill({0, -16}, Shape::Ellipse({20, 20}, Theme::White));
    for (size_t i = 0; i < count; i++) {
        const UIDish& order = orders[i];
        Vec2 at = centre + Vec2{(static_cast<float>(i) - static_cast<float>(count - 1) / 2) * step, 0};
        bool many = order.Count > 1;
        // With three or more orders the number stands below the dish instead of beside it, and the
        // dish moves up 7 for it.
        painter.Glyph(order.Dish, at - Vec2{0, many && count > 2 ? 7.f : 0.f}, size);
        if (!many) continue;
        Vec2 number = at + Vec2{count == 1 ? size * 0.36f : count == 2 ? size * 0.3f : 0, 21};
        painter.Fill(number, Shape::Ellipse({30, 30}, Theme::Ink));
        painter.Write(std::to_string(order.Count), number, {.Size = 25, .Ink = Theme::White});
    }
}

void DrawAmount(Painter& painter, const std::string& amount, const std::string& coin, float size) {
    TextStyle style{.Size = size, .Ink = Color::Hex(0xFFE27A), .Outline = 6, .OutlineColor = Theme::Ink};
    // Coin, a gap of 10 and text are centred together: with size 50 and a text 90 wide the whole
    // is 160, the coin is at -50 and the text at 35.
    float text = Painter::Measure(amount, style).x, width = size * 1.2f + 10 + text;
    painter.Glyph(coin, {-width / 2 + size * 0.6f, 0}, size * 1.2f);
    painter.Write(amount, {width / 2 - text / 2, 0}, style);
}

void DrawTipHeap(Painter& painter, const std::string& coin) {
    for (Vec2 at : {Vec2{-34, 0}, {34, 0}, {0, 6}, {-18, -16}, {20, -16}, {0, -33}})
        painter.Glyph(coin, at, 46);
    painter.Glyph("✨", {54, -40}, 50);
}

void DrawChest(Painter& painter, ChestKind kind, float width, float open) {
    struct Metal {
        Color Lid, Top, Bottom, Band, Dark;
    };
    constexpr std::array metals{Metal{Color::Hex(0xC6894B), Color::Hex(0xB8763F), Color::Hex(0x9A5F2E),
                                      Color::Hex(0xE7BF78), Color::Hex(0x9F622F)},
                                Metal{Color::Hex(0x9DB1C6), Color::Hex(0x8DA4BA), Color::Hex(0x6D879F),
                                      Color::Hex(0xE8EFF7), Color::Hex(0x6D879F)},
                                Metal{Color::Hex(0xF6BF35), Color::Hex(0xEDB02B), Color::Hex(0xD8921A),
                                      Color::Hex(0xFFF0A0), Color::Hex(0xD8921A)},
                                Metal{Color::Hex(0x9A62DC), Color::Hex(0x8C54D0), Color::Hex(0x6E3BB4),
                                      Color::Hex(0xFFD34D), Color::Hex(0x6E3BB4)}};
    // kind is used as an index, so metals must keep the order of ChestKind and have an entry for
    // each.
    const Metal& metal = metals[static_cast<size_t>(kind)];
    float f = width / 143;  // all measures are those of a chest 143 wide
    auto box = [&](Vec2 at, Vec2 size, float radius, Color top, Color bottom) {
        painter.Fill(at * f, Shape::Box(size * f, radius * f, top, bottom));
    };
    box({0, 56}, {136, 18}, 9, Theme::Ink.Faded(0.14f), Theme::Ink.Faded(0.14f));
    {
        // Seen from below the more it is open.
        Painter::Scope lid(painter, Vec2{0, -50 * open} * f, {1, 1 - 0.3f * open});
        box({0, -20}, {143, 74}, 32, metal.Lid, metal.Lid);
        for (float x : {-41.f, 41.f}) box({x, -20}, {18, 74}, 5, metal.Band, metal.Band);
    }
    if (open > 0) {
        // At open = 1 the dark inside is 64 high and the light 44. The body drawn next covers
        // their lower parts, so they seem to lie behind it.
        box({0, -22}, {134, 20 + 44 * open}, 12, metal.Dark, Color::Hex(0x3A2018));
        box({0, -12}, {112, 8 + 36 * open}, 16, Color::Hex(0xFFF9D8), Color::Hex(0xFFC21F));
    }
    box({0, 27}, {130, 60}, 14, metal.Top, metal.Bottom);
    box({0, -3}, {143, 16}, 6, metal.Dark, metal.Dark);
    for (float x : {-41.f, 41.f}) box({x, 23}, {18, 68}, 5, metal.Band, metal.Band);
    float lock = 8 * open;
    box({0, lock}, {38, 40}, 10, metal.Dark, metal.Dark);
    box({0, lock}, {30, 32}, 7, metal.Band, metal.Band);
    painter.Fill(Vec2{0, lock - 4} * f, Shape::Ellipse(Vec2{12, 12} * f, metal.Dark));
    painter.Fill(Vec2{0, lock - 2} * f, Shape::Line(Vec2{0, 10} * f, 6 * f, metal.Dark));
}

void DrawShovel(Painter& painter, Vec2 at, float size, float turn) {
    Painter::Scope place(painter, at, Vec2{size, size}, turn);
    Pen pen(painter);
    pen.Line(0, -96, 0, 10, 16, Color::Hex(0x7F4526));
    pen.Line(-2, -96, -2, 10, 8, Color::Hex(0xC98A4E));
    pen.Box(-26, -116, 52, 20, Theme::Orange.Lip, 10);
    pen.Box(-26, -118, 52, 16, Theme::Orange.Top, 8);
    // The dark box reaches 6 further down than the blade drawn over it and so shows as its lower
    // edge; the grip above works the same way.
    pen.Box(-32, 4, 64, 66, Color::Hex(0x5F6E80), 22);
    pen.Box(-32, 0, 64, 64, {Color::Hex(0xEAF1F6), Color::Hex(0xA9B8C6)}, 22);
    pen.Box(-5, 8, 10, 36, Color::Hex(0x8FA0B0), 5);
}

void DrawCar(Painter& painter, const std::string& glyph, float width, const Pose& pose) {
    painter.Fill({0, -4}, Shadow({width * 1.2f, 22}));
    float bounce = pose.How == Pose::Kind::Walk ? 1.5f * Wave(pose.Time, 0.35f) : 0;
    // Glyphs are taken as facing left, so they are mirrored for the other way.
    painter.Glyph(glyph, {0, bounce - width * 0.36f}, width, {.Mirrored = !pose.Left});
}

void DrawRoundButton(Painter& painter, const RoundButtonLook& look) {
    // The base stays at 5 while ring, face, glyph and badge sink onto it; at Pressed = 1 they lie
    // level with it.
    Vec2 sunk{0, 5 * look.Pressed};
    painter.Fill({0, 5}, Theme::MediumShadow(Shape::Ellipse({116, 116}, Color::Hex(0xC98B4A))));
    painter.Fill(sunk, Shape::Ellipse({116, 116}, look.Ring.Top));
    Shape inner = Shape::Ellipse({104, 104}, Color::Hex(0xFFFDF6));
    inner.Bottom = Color::Hex(0xFDE6C4);
    painter.Fill(sunk, inner);
    painter.Glyph(look.Glyph, sunk, 80);
    if (!look.Badge.empty()) Theme::DrawBadge(painter, Vec2{42, -42} + sunk, look.Badge);
    if (!look.Countdown.empty()) {
        TextStyle style{.Size = 32, .Ink = Theme::White};
        float width = std::max(Painter::Measure(look.Countdown, style).x + 30, 60.f);
        painter.Fill({0, 58}, Shape::Box({width, 42}, 21, Theme::Ink));
        painter.Write(look.Countdown, {0, 58}, style);
    }
}

void DrawUpgradeArrow(Painter& painter) {
    painter.Fill({0, 4}, Theme::SmallShadow(Shape::Ellipse({82, 82}, Theme::Green.Lip)));
    Shape disc = Shape::Ellipse({82, 82}, Theme::Green.Top).WithBorder(4, Theme::White);
    disc.Bottom = Theme::Green.Bottom;
    painter.Fill({0, 0}, disc);
    Theme::DrawMark(painter, Theme::Mark::Up, {0, 0}, 42);
}

// Registers a drawing under each word; the text after the word comes in as the last argument, such
// as a chest's kind, a booster's factor or a person's number.
void OfferArt() {
    auto drawChest = [](Painter& painter, Vec2 centre, float width, const std::string& kind) {
        constexpr std::array<std::string_view, 4> kinds{"wood", "silver", "gold", "royal"};
        // A kind not in the list is found at the end, 4, and 4 % 4 makes it the first one, wood.
        // The list must follow the order of ChestKind.
        auto found = std::find(kinds.begin(), kinds.end(), kind) - kinds.begin();
        Painter::Scope scope(painter, centre);
        DrawChest(painter, static_cast<ChestKind>(found % 4), width);
    };
    Sprites::SetArt("chest", drawChest);
    // What a key opens, and what a booster does.
    Sprites::SetArt("key", [drawChest](Painter& painter, Vec2 centre, float width, const std::string& kind) {
        drawChest(painter, centre, width * 0.92f, kind);
        Painter::Scope corner(painter, centre + Vec2{0.32f, 0.24f} * width, {1, 1}, -8);
        painter.Glyph("🔑", {}, width * 0.52f);
    });
    Sprites::SetArt("booster", [](Painter& painter, Vec2 centre, float width, const std::string& factor) {
        const float disc = width * 0.9f;
        painter.Fill(centre + Vec2{0, width * 0.03f}, Shape::Ellipse({disc, disc}, Theme::Gold.Lip));
        painter.Fill(
            centre - Vec2{0, width * 0.01f},
            Shape::Ellipse({disc, disc}, Theme::Gold.Bottom).WithBorder(width * 0.05f, Theme::White));
        painter.Glyph("⚡", centre - Vec2{0.02f, 0.1f} * width, width * 0.62f);
        painter.Write(factor, centre + Vec2{0.04f, 0.24f} * width,
                      {.Size = width * 0.4f,
                       .Ink = Theme::White,
                       .Outline = width * 0.05f,
                       .OutlineColor = Color::Hex(0xA8400E)});
    });
    Sprites::SetArt("shovel", [](Painter& painter, Vec2 centre, float width, const std::string&) {
        // The shovel is 188 long, so dividing by 190 makes it about as long as the picture is
        // wide.
        DrawShovel(painter, centre + Vec2{-0.12f, 0.12f} * width, width / 190, 32);
    });
    Sprites::SetArt("cap", [](Painter& painter, Vec2 centre, float width, const std::string&) {
        DrawCap(painter, centre + Vec2{0, 0.37f} * width, width);
    });
    Sprites::SetArt("no", [](Painter& painter, Vec2 centre, float width, const std::string& glyph) {
        painter.Glyph(glyph, centre, width * 0.62f);
        painter.Glyph("🚫", centre, width);
    });
    // Two rows of them: "diamonds 2 3".
    Sprites::SetArt("diamonds", [](Painter& painter, Vec2 centre, float width, const std::string& rows) {
        std::istringstream counts(rows);
        // Reads counts until the text ends or is no number. 2 3 gives two at -0.21 and 0.21 of the
        // width, and below them three at -0.42, 0 and 0.42.
        float y = -0.16f;
        for (int count = 0; counts >> count; y += 0.26f)
            for (int i = 0; i < count; i++)
                painter.Glyph("💎", centre + Vec2{(i - (count - 1) / 2.f) * 0.42f, y} * width, width * 0.76f);
    });
    auto offerWhole = [](const std::string& word, void (*draw)(Painter&, int)) {
        Sprites::SetArt(word, [draw](Painter& painter, Vec2 centre, float width, const std::string& id) {
            // At a width of 205 the figure has its own size, with its feet 98 below the centre.
            float zoom = width / 205;
            Painter::Scope feet(painter, centre + Vec2{0, 98 * zoom});
            Painter::Zoom size(painter, zoom);
            draw(painter, std::atoi(id.c_str()));
        });
    };
    offerWhole("special", [](Painter& painter, int id) { DrawPerson(painter, PersonLook::Of(id)); });
    offerWhole("missing", [](Painter& painter, int id) { DrawSpecialShadow(painter, id); });
    auto offerPerson = [](const std::string& word, PersonLook (*look)(int)) {
        Sprites::SetArt(word, [look](Painter& painter, Vec2 centre, float width, const std::string& number) {
            // Head and shoulders, 128 high.
            float zoom = width / 128;
            // With width 128 the feet are 122 below the centre and the window ends at 64, so it
            // shows what lies from 58 to 186 above the feet.
            Painter::Window bust(painter, Rect::Around(centre, {width * 1.2f, width}));
            Painter::Scope scope(painter, centre + Vec2{0, 122 * zoom});
            Painter::Zoom size(painter, zoom);
            DrawPerson(painter, look(std::atoi(number.c_str())));
        });
    };
    offerPerson("face", &PersonLook::Of);
    offerPerson("guest", &PersonLook::Guest);
    offerPerson("chef", &PersonLook::Chef);
    offerPerson("waiter", &PersonLook::Waiter);
}
