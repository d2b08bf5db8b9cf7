/*
 * Paints special staff and what belongs to them: stage, stars and the bar of cards. SkinSkeleton
 * puts these together from back to front, with the figure last. The stage goes through the
 * painter's cache because it is costly and stands still, while the figure is posed anew from the
 * clock at each drawing. Rarity colours come from one table that cards use too.
 */
#include "app/blocks/figure.h"

#include <array>

#include "art/figures.h"
#include "art/pen.h"
#include "core/constant.h"
#include "platform/drawing/image_cache.h"
#include "platform/resource_manager.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "save/purse/currency_utils.h"
#include "save/staff/humans_save.h"
#include "save/staff/special_save.h"
#include "tables/database_manager.h"

const Paint& PaintOf(Rarity rarity) {
    // The rarity's number is the index, so the order here must follow the enum, and a sixth rarity
    // would need a sixth paint.
    static constexpr std::array paints{
        Paint{Color::Hex(0xA9D3F2), Color::Hex(0x6DAFE0), Color::Hex(0x3D7DB0)},
        Paint{Color::Hex(0x74B6ED), Color::Hex(0x398ED0), Color::Hex(0x1F5F96)}, Theme::Plum,
        Paint{Color::Hex(0xFFA45C), Color::Hex(0xEE6B2A), Color::Hex(0xA8400E)},
        Paint{Color::Hex(0xFFE070), Color::Hex(0xF7A81B), Color::Hex(0xB36B00)}};
    return paints[static_cast<size_t>(rarity)];
}

void ShowRarity(Text& text, Rarity rarity) {
    text.SetTerm(std::string(EnumName(rarity)));
    text.SetColor(Constant::Rarity2Color2.Get(rarity));
}

std::string NameOfSpecial(int id) {
    return Terms::Translate(Utils::OfMode("Name_Special/" + std::to_string(id)));
}

std::string NameOfSkill(int id) {
    return Utils::SkillIcon(id)->Glyph + " " + Terms::Translate("Skill_Special/" + std::to_string(id));
}

void DrawStage(Painter& painter, Vec2 size, const std::vector<float>& places) {
    constexpr Color cord = Color::Hex(0xFFC83A);
    // The floor begins at boards, 124 above the lower edge. The scope below moves the origin to
    // the upper left corner, so everything inside counts from there.
    const float w = size.x, h = size.y, boards = h - 124, left = -w / 2, top = -h / 2;
    ImageKey key('S');
    key.With(w).With(h).With(places.size());
    painter.Cached(key.Bytes(), 0, Rect::Around({}, size), [&] {
        Pen pen(painter);
        Painter::Scope corner(painter, {left, top});
        pen.Box(0, 0, w, h, {Color::Hex(0x4A1F5E), Color::Hex(0x8C3B7A)}, 40);
        // A fixed seed puts the bulbs on the same spots whenever the picture is painted again.
        Seeded chance(7);
        for (int i = 0; i < 26; i++) {  // bulbs on the back wall
            float x = 90 + chance() * (w - 180), y = 70 + chance() * (boards - 130);
            pen.Disc(x, y, 2 + chance() * 2.6f, Color::Hex(0xFFF6D8, 0.8f));
        }
        // Places are offsets from the middle, hence the added w / 2. Each gets five overlapping
        // rays that end 37 apart, from -74 to 74 around it. They start nearer the middle by 22% of
        // the offset: a place at 100 is lit from 78.
        for (float place : places)
            for (int i = -2; i <= 2; i++) {
                float x = w / 2 + place;
                pen.Line(x - place * 0.22f, 44, x + static_cast<float>(i) * 37, boards + 46, 46,
                         Color::Hex(0xFFE9A8, i == 0 ? 0.13f : 0.09f));
            }
        pen.Box(0, boards, w, h - boards, {Color::Hex(0xD58A4C), Color::Hex(0xA35F31)}, 40);
        // This square strip covers the round upper corners of the box before it, so the floor is
        // rounded only at the bottom.
        pen.Box(0, boards, w, 60, Color::Hex(0xD58A4C));
        pen.Box(0, boards - 4, w, 10, Color::Hex(0xF2BE82));
        for (float x = 108; x < w - 40; x += 108)
            pen.Line(x, boards + 12, x + (x - w / 2) * 0.065f, h - 6, 4, Color::Hex(0x8F5129, 0.5f));
        // Curtains in folds, gathered by a golden cord, and a valance.
        for (int i = 0; i < 3; i++) {
            auto fold = static_cast<float>(i);
            Gradient red = i % 2 ? Gradient{Color::Hex(0xD9404A), Color::Hex(0x9E2430)}
                                 : Gradient{Color::Hex(0xB92F3B), Color::Hex(0x7F1925)};
            // The outermost fold hangs almost to the ground, h - 30; the next ones end higher, at
            // h - 104 and h - 138, as if drawn aside.
            float length = i == 0 ? h - 30 : h - 70 - fold * 34;
            pen.Box(fold * 27, 6, 34, length, red, 17);
            pen.Box(w - 34 - fold * 27, 6, 34, length, red, 17);
        }
        pen.Box(0, h * 0.54f, 90, 18, cord, 9);
        pen.Box(w - 90, h * 0.54f, 90, 18, cord, 9);
        // The number of waves is cut to a whole one and their width stretched to fill the stage:
        // 1000 wide gives 12 waves of 83.3.
        const int waves = static_cast<int>(w / 81);
        const float wave = w / static_cast<float>(waves);
        for (int i = 0; i < waves; i++) {
            float x = static_cast<float>(i) * wave, low = i % 2 ? 74 : 62;
            pen.Box(x, 0, wave, low,
                    i % 2 ? Gradient{Color::Hex(0xE04A54), Color::Hex(0xA82833)}
                          : Gradient{Color::Hex(0xC93A46), Color::Hex(0x932030)},
                    30);
            pen.Oval(x + wave / 2, low + 2, 13, 18, cord);
        }
        pen.Box(0, 0, w, 26, Color::Hex(0xB92F3B), 26);
    });
}

void DrawStars(Painter& painter, Vec2 centre, float size, int lit, int tier, int count) {
    // Sprite 0 is the unlit star, so the tiers, which count from 0, are shifted by one.
    const Sprite *on = ResourceManager::LoadSprite("StarSpecial", std::to_string(tier + 1)),
                 *off = ResourceManager::LoadSprite("StarSpecial", "0");
    for (int i = 0; i < count; i++) {
        // Centres the row: three stars of size 36 stand at -36.72, 0 and 36.72.
        float x = (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * size * 1.02f;
        (i < lit ? on : off)->Draw(painter, centre + Vec2{x, 0}, size);
    }
}

void DrawCards(Painter& painter, Vec2 centre, Vec2 size, const HumanSave& card, float text) {
    const bool max = DataManager::Save->Special->IsMax(card.Special);
    const int needed = SpecialSave::CardsForStar(card);
    // The bar stops at full while the text shows the true count: 5 cards where 3 are needed read
    // "5/3". Two of three fill 0.67 of it in green; yellow means there are enough, or no further
    // star.
    const float part = max ? 1 : std::min(1.f, static_cast<float>(card.Count) / static_cast<float>(needed));
    const Paint& paint = part < 1 ? Theme::Green : Theme::Yellow;
    Theme::FillBar(painter, centre, size, part, paint);
    painter.Write(max ? Terms::Translate("Max") : Format("{0}/{1}", {card.Count, needed}), centre,
                  {.Size = text, .Ink = Theme::White, .Outline = 3, .OutlineColor = Theme::Ink});
}

void SkinSkeleton::Draw(Painter& painter) {
    const Rarity rarity = DataManager::Base->Special.Dictionary.Find(id)->Rarity;
    Vec2 size = Host().Size;
    DrawStage(painter, size, {0});
    Pen pen(painter);
    const Paint& paint = PaintOf(rarity);
    float feet = size.y / 2 - Foot();
    pen.Oval(0, feet + 8, 330, 64, Color::Hex(0xFFF3C4, 0.5f));
    pen.Box(-140, feet - 4, 280, 56, paint.Lip, 28);
    pen.Oval(0, feet, 280, 58, {paint.Top, paint.Bottom});
    pen.Oval(0, feet - 2, 228, 40, Theme::White.Faded(0.4f));
    // A negative tier means that no stars were set, and then the plate is left out.
    if (tier >= 0) {
        // The plate keeps 10 from the lower edge. With cards and a height of 450 its middle is at
        // 173, so it spans 131 to 215, below the feet at 115. Stars and bar then sit 19 above and
        // below that middle.
        const float high = cards ? 84 : 50, middle = size.y / 2 - 10 - high / 2;
        painter.Fill(
            {0, middle},
            Theme::SmallShadow(Shape::Box({250, high}, 25, Theme::Panel)).WithBorder(4, paint.Bottom));
        DrawStars(painter, {0, middle - (cards ? 19.f : 0.f)}, 36, star, tier,
                  DataManager::Base->Special.GetStarTier(id, tier));
        // Asking for cards needs a special that the save holds, because its entry is read
        // unchecked.
        if (cards)
            DrawCards(painter, {0, middle + 19}, {210, 33}, *DataManager::Save->Special->Dictionary.Find(id),
                      28);
    }
    // The origin moves to the feet before the zoom, so the figure grows upwards from the pedestal
    // and not out of the middle.
    Painter::Scope place(painter, {0, feet + 4});
    Painter::Zoom tall(painter, 1.7f);
    auto now = static_cast<float>(Time::Real());
    DrawPerson(painter, PersonLook::Of(id),
               {.How = Pose::Kind::Stand,
                .Time = now,
                .Swing = plays ? 12 * std::sin(now * 10) : 0,
                .Dances = plays});
}
