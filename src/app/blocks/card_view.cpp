/*
 * Turns a reward or an id into a picture, a name and a rarity, and paints these as a card. The
 * makers of a look resolve sprites and translated names once, so that drawing only reads what is
 * stored. Drawing scales by width, and the rarity picks the paint unless the card is a shadow.
 */
#include "app/blocks/card_view.h"

#include "app/blocks/figure.h"
#include "app/blocks/ui_item.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/shop.h"
#include "core/math_extension.h"
#include "platform/resource_manager.h"
#include "platform/screen/terms.h"
#include "save/datasave_manager.h"
#include "save/purse/currency_utils.h"
#include "tables/database_manager.h"

namespace {
// "50 Diamonds", "Golden key x2"; boosts say how long they last: "Double profit, 2 × 10 min".
std::string Counted(const LootData& reward) {
    const auto* currency = reward.As<CurrencyData>();
    // Row 0 stands for no boost, so other currencies and other rewards fall through to the plain
    // amount below.
    const int boost = currency ? Utils::BoostRow(currency->Type) : 0;
    const std::string name = NameOf(reward), amount = AmountOf(reward);
    if (boost > 0) {
        // Time counts seconds: 600 gives 10 minutes.
        const double minutes = DataManager::Base->Boost.List[static_cast<size_t>(boost)].Time / 60;
        return name + ", " + (reward.GetValue() > 1 ? MathExtension::Show(reward.GetValue()) + " × " : "") +
               Terms::Translate("{0}M", {minutes});
    }
    if (amount == "x1") return name;
    return amount.starts_with('x') ? name + " " + amount : amount + " " + name;
}
}  // namespace

// The id must have a row in the current mode's table, since the row is read without a check.
CardLook CardLook::OfEquipment(int id, bool shadow) {
    const EquipmentEntity* row = DataManager::Base->ZoneUniverse.LevelMode().Equipment.Find(id);
    std::string number = std::to_string(id);
    return {ResourceManager::LoadSprite(Utils::OfMode(shadow ? "ShadowEquipment" : "Equipment"), number),
            Terms::Translate(Utils::OfMode("Name_Equipment/" + number)), row->Rarity, shadow};
}

CardLook CardLook::OfDish(int id, bool shadow) {
    const std::string name(EnumName(static_cast<DishType>(id)));
    return {ResourceManager::LoadSprite("Upgrade", name), shadow ? "???" : Terms::Translate("Dish/" + name),
            DataManager::Base->Dish.Dictionary.Find(id)->Rarity, shadow};
}

CardLook CardLook::Of(const LootData& card) {
    if (const auto* dish = card.As<DishCrData>()) return OfDish(dish->Id);
    if (const auto* equipment = card.As<EquipmentData>()) return OfEquipment(equipment->Id);
    // Whatever is neither a dish, equipment nor a special keeps the default rarity, and its name
    // carries the amount.
    if (!card.As<SpecialRwData>()) return {SpriteOf(card), Counted(card)};
    int id = card.As<SpecialRwData>()->Id;
    std::string number = std::to_string(id);
    return {ResourceManager::LoadSprite(Utils::OfMode("Special"), number),
            Terms::Translate(Utils::OfMode("Name_Special/" + number)),
            DataManager::Base->Special.Dictionary.Find(id)->Rarity};
}

const Paint& CardLook::Paint() const {
    return Shadow ? Theme::Grey : PaintOf(Rarity);
}

// All measures are those of a card 260 wide.
void CardLook::Draw(Painter& painter, Vec2 size) const {
    // The member function Paint hides the type of that name here, hence the leading colons.
    const ::Paint& paint = Paint();
    float f = size.x / 260;
    painter.Fill({}, Theme::MediumShadow(Shape::Box(size, 34 * f, paint.Lip)));
    painter.Fill({}, Shape::Box(size - Vec2{8, 8} * f, 30 * f, paint.Top, paint.Bottom));
    float foot = 74 * f;
    Vec2 inner{size.x - 32 * f, size.y - foot - 20 * f};
    // On a card of 260 × 330 the inner panel is 228 × 236 around y = -29. That leaves 18 above it
    // and 76 below, where the name goes.
    Vec2 middle{0, (20 * f - foot) / 2 - 2 * f};
    painter.Fill(middle, Shape::Box(inner, 22 * f, Theme::Panel, Theme::Inset));
    if (!Shadow) {
        float disc = std::min(inner.x, inner.y) * 0.92f;
        painter.Fill(middle, Shape::Ellipse({disc, disc}, paint.Top.Faded(0.28f)));
    }
    const GlyphLook hidden = Shadow ? GlyphLook{.Grey = 1, .Tint = Theme::Track} : GlyphLook{};
    if (Icon) Icon->Draw(painter, middle, std::min(inner.x, inner.y) * 0.68f, hidden);
    Vec2 below{0, size.y / 2 - foot / 2 - 2 * f};
    TextStyle style = Theme::OnPaint(paint, 34 * f, 4 * f);
    float room = size.x - 28 * f;
    if (Painter::Measure(Name, style).x > room) {  // two smaller lines
        style.Size = 27 * f;
        style.Width = room;
        // Two lines pass and three do not, as the height must stay under three times the letter
        // size. At full width the size drops from 27 in steps of 1 and stops at 18, even if the
        // name is still too long.
        const auto fits = [&] {
            const Vec2 size = Painter::Measure(Name, style);
            return size.x <= room && size.y < 3 * style.Size;
        };
        while (!fits() && style.Size > 18 * f) style.Size -= f;
    }
    painter.Write(Name, below, style);
}

void OpenCardShop() {
    const bool home = DataManager::Save->Mode == GameMode::Normal;
    MainGameScene::S()->Show<UIShop>({home ? ShopStatus::Chest : ShopStatus::Resource});
}
