/*
 * Shows the specials as cards, lets the player put three of them on the stage, and draws both. The
 * save holds the state: a card with Level -1 is not owned, and Rend holds an id for each of the
 * three slots, or -1 for an empty one. Equip fills an empty slot at once; with none left it stores
 * the id in swap, and the window waits until OnSlot leads to Swap, or Stay gives up. Fill rebuilds
 * the list and the texts after each such step, while the drawing reads the save directly.
 */
#include "features/specials/collection/ui_collection_special.h"

#include <algorithm>

#include "app/blocks/card_view.h"
#include "app/blocks/figure.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/ui_toast.h"
#include "app/services/analytics/analytics.h"
#include "app/services/audio_manager.h"
#include "art/figures.h"
#include "art/pen.h"
#include "art/specials.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "platform/world/time.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/stat_manager.h"
#include "save/datasave_manager.h"
#include "save/staff/special_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
SpecialSave& Cards() {
    return *DataManager::Save->Special;
}
// The id must have a row in the table. Fill leaves ids without one out of the list of cards.
const SpecialEntity& RowOf(int id) {
    return *DataManager::Base->Special.Dictionary.Find(id);
}
int StarsOf(const HumanSave& card) {
    return DataManager::Base->Special.GetStarTier(card.Special, card.MilestoneStar);
}

// Somebody the player owns has no place.
bool SomebodyWaits() {
    return std::ranges::any_of(Cards().Dictionary.Keys(), [](int id) {
        return Cards().Dictionary.Find(id)->Level != -1 && !Cards().Works(id);
    });
}
// Somebody without a place is news only while a slot is empty; with a full stage just the
// NewSpecial flag counts.
bool HasNews() {
    return Cards().NewSpecial || (Cards().FindBlank() != -1 && SomebodyWaits());
}

// Whoever looks at a card knows it from then on.
void Introduce(int id) {
    HumanSave& card = *Cards().Dictionary.Find(id);
    // New turns true once the card has been looked at, and the "New!" badge is drawn while it is
    // false. A card that is not owned is left alone, so it still gets its badge when the player
    // receives it.
    if (!card.New && card.Level != -1) {
        card.New = true;
        Cards().Save();
    }
    MainGameScene::S()->Show<UIIntroduceSpecial>({id, card.MilestoneStar, card.Star});
}
}  // namespace

// --- The way in.

UIButtonSpecial::UIButtonSpecial()
    : UIButton({.Icon = "IconSpecial/9",
                .Rank = 2,
                .Paint = Theme::Plum,
                .Lesson = Lesson::UseRecruit,
                .Hands = {Lesson::UseRecruit},
                .Says = "Somebody special wants to work for you!",
                .Teach = [] { return true; },
                .News = &HasNews,
                .NewsAt = {EventID::ReciveSpecial, EventID::LootSpecial, EventID::StartGameSuccess,
                           evtEquipSpecial},
                .Open = [] { MainGameScene::S()->Show<UICollectionSpecial>(); }}) {}

void UIButtonSpecial::OnClick() {
    // Opening the collection uses up this flag. The button can still have news afterwards, if a
    // slot is empty and somebody waits.
    if (Cards().NewSpecial) {
        Cards().SetNew(false);
        Cards().Save();
    }
    UIButton::OnClick();
}

// --- A card. All measures are those of one 152 wide.

void UICardSpecial::Draw(Painter& painter) {
    const HumanSave& card = *Cards().Dictionary.Find(id);
    const bool owned = card.Level != -1;
    const Rarity rarity = RowOf(id).Rarity;
    static constexpr Paint missing{Color::Hex(0xD9CFC0), Color::Hex(0xBFB3A2), Color::Hex(0x8F8371)};
    const Paint& frame = owned ? PaintOf(rarity) : missing;
    // A card may be drawn outside the collection, so there may be no such view above it. Inside,
    // the cards fade while a slot has to be chosen, as they cannot be tapped then.
    auto* view = Above<UICollectionSpecial>();
    Painter::Scope dim(painter, {}, {1, 1}, 0, view && view->Waits() ? 0.45f : 1);
    // Scales the fixed measures to the real width: a host 304 wide draws everything at double
    // size.
    Painter::Zoom size(painter, Host().Size.x / 152);
    constexpr float w = 152, h = 257, feet = h / 2 - 84;
    Pen pen(painter);
    painter.Fill({}, Theme::SmallShadow(Shape::Box({w, h}, 30, frame.Lip)));
    painter.Fill({0, -4}, Shape::Box({w, h - 8}, 30, frame.Top, frame.Bottom));
    pen.Box(
        -w / 2 + 7, -h / 2 + 7, w - 14, h - 86,
        {owned ? Lighter(frame.Top, 0.6f) : Color::Hex(0xEDE6DA), owned ? frame.Top : Color::Hex(0xD8CDBC)},
        24);
    if (owned && rarity >= Rarity::Epic) {
        Painter::Window inside(painter, {-w / 2 + 7, -h / 2 + 7, w - 14, h - 86});
        // Nine rays fan out over the upper half, from -180 degrees to 8 * 22.5 - 180 = 0. They
        // reach 98 from the middle while the picture ends at 69, hence the window around them.
        for (int i = 0; i < 9; i++) {
            float angle = (static_cast<float>(i) * 22.5f - 180) * Degree;
            Vec2 way{std::cos(angle), std::sin(angle)}, middle{0, feet - 64};
            pen.Line(middle.x + way.x * 62, middle.y + way.y * 62, middle.x + way.x * 98,
                     middle.y + way.y * 98, 11,
                     Theme::White.Faded(rarity == Rarity::Legendary ? 0.75f : 0.4f));
        }
    }
    if (owned) pen.Disc(0, feet - 78, 56, Theme::White.Faded(0.45f));
    {
        Painter::Scope place(painter, {-4, feet});
        Painter::Zoom small(painter, 0.92f);
        if (owned) {
            DrawPerson(painter, PersonLook::Of(id));
        } else {
            DrawSpecialShadow(painter, id);
            painter.Write("?", {0, -122}, {.Size = 64, .Ink = Color::Hex(0xEDE6DA)});
        }
    }
    pen.Box(-w / 2 + 7, h / 2 - 85, w - 14, 70, Theme::Panel, 22);
    // Stars are filled only for an owned card.
    DrawStars(painter, {0, h / 2 - 67}, 25, owned ? card.Star : 0, card.MilestoneStar, StarsOf(card));
    DrawCards(painter, {0, h / 2 - 37}, {w - 30, 33}, card, 26);
    if (!owned || card.New) return;
    painter.Fill({w / 2 - 29, -h / 2 + 8}, Theme::SmallShadow(Shape::Box({78, 40}, 20, Theme::Red.Bottom)));
    Theme::WriteFitted(painter, Terms::Translate("New!"), {w / 2 - 29, -h / 2 + 8},
                       {.Size = 26, .Ink = Theme::White}, 70, 16);
}

std::string UICardSpecial::Says() const {
    const HumanSave& card = *Cards().Dictionary.Find(id);
    return NameOfSpecial(id) + (card.Level == -1 ? " ?" : " " + std::to_string(card.Star));
}

void UICardSpecial::OnClick() {
    auto* view = Above<UICollectionSpecial>();
    // While a slot has to be chosen, swap must keep its id, so taps on other cards do nothing.
    if (view && view->Waits()) return;
    Tutorials::S().Next(Lesson::UseRecruit, {2});
    Introduce(id);
}

// --- The stage.

Vec2 UIStageSpecial::PlaceOf(int slot) const {
    // Slot 1 stands in the middle, the others 0.32 of the width to either side: on a stage 1000
    // wide that is -320, 0 and 320. The middle one stands 8 lower than its neighbours.
    return {static_cast<float>(slot - 1) * Host().Size.x * 0.32f,
            Host().Size.y / 2 - (slot == 1 ? 110.f : 118.f)};
}

void UIStageSpecial::Arrive(int slot) {
    // Only the moment is kept; UISlotSpecial::Draw works out the fall from it.
    slots[static_cast<size_t>(slot)].Since = Time::Real();
}

void UIStageSpecial::Draw(Painter& painter) {
    DrawStage(painter, Host().Size, {PlaceOf(0).x, 0, PlaceOf(2).x});
    for (const UISlotSpecial& slot : slots) {
        Painter::Scope place(painter, PlaceOf(slot.Index));
        slot.Draw(painter, chooses);
    }
}

void UISlotSpecial::Draw(Painter& painter, bool chooses) const {
    const int id = Cards().Rend[Index];
    const Paint& paint = id == -1 ? Theme::Grey : PaintOf(RowOf(id).Rarity);
    const auto now = static_cast<float>(Time::Real());
    Pen pen(painter);
    pen.Oval(0, 8, 250, 60, Color::Hex(0xFFF3C4, 0.5f));
    pen.Box(-108, -4, 216, 74, paint.Lip, 30);
    pen.Oval(0, 0, 216, 52, {paint.Top, paint.Bottom});
    pen.Oval(0, -2, 176, 34, Theme::White.Faded(0.4f));
    // An empty slot ends here, which keeps the lookups below from being asked for the id -1.
    if (id == -1) return Theme::DrawMark(painter, Theme::Mark::Plus, {0, -70}, 70);
    // The three play in turn; all of them hop while one has to go. Who is new lands with a squash.
    const bool turn = static_cast<int>(now / 2) % 3 == Index;
    // Runs from 0 to 1 in 0.35 seconds and then stays there. Halfway, at 0.175 seconds, the figure
    // is still 130 above its place and 1.075 times as wide.
    const float landing = std::min(static_cast<float>(Time::Real() - Since) / 0.35f, 1.f);
    {
        Painter::Scope lands(painter, {-6, 2 - 260 * (1 - landing)}, {1 + 0.15f * (1 - landing), 1});
        Painter::Zoom tall(painter, Index == 1 ? 1.42f : 1.34f);
        // Each has two seconds to play: at 5 seconds the whole part of 5 / 2 is 2, so slot 2
        // swings. Adding the index to the time keeps the three from moving in step.
        DrawPerson(painter, PersonLook::Of(id),
                   {.How = Pose::Kind::Stand,
                    .Time = now + static_cast<float>(Index),
                    .Swing = turn ? 12 * std::sin(now * 10) : 0,
                    .Dances = chooses});
    }
    const HumanSave& card = *Cards().Dictionary.Find(id);
    painter.Fill({0, 63},
                 Theme::SmallShadow(Shape::Box({208, 78}, 26, Theme::Panel)).WithBorder(4, paint.Bottom));
    DrawStars(painter, {0, 46}, 32, card.Star, card.MilestoneStar, StarsOf(card));
    DrawCards(painter, {0, 78}, {172, 33}, card, 28);
    // The arrow appears only while somebody has to make room.
    if (!chooses) return;
    Painter::Scope button(painter, {-112, -232 + 8 * std::sin(now * 5)}, {0.8f, 0.8f});  // beside the face
    DrawUpgradeArrow(painter);
}

std::string UIStageSpecial::Says() const {
    std::string names;
    for (int slot = 0; slot < 3; slot++)
        if (int id = Cards().Rend[slot]; id != -1) names += (names.empty() ? "" : ", ") + NameOfSpecial(id);
    return names;
}

void UIStageSpecial::Tapped(Vec2 at) {
    // Taps are measured from the middle of the stage, which is cut into thirds. On a width of 900
    // a tap at 200 gives 2.17, so slot 2; the right edge gives 3 and is clamped to 2.
    OnSlot(std::clamp(static_cast<int>((at.x / Host().Size.x + 0.5f) * 3), 0, 2));
}

void UIProfitSpecial::Draw(Painter& painter) {
    // Without a profit, as Fill passes it while a slot has to be chosen, the hint stands alone.
    if (profit.empty()) return painter.Write(hint.Get(), {}, {.Size = Theme::LeadText});
    const float left = -Host().Size.x / 2, right = -left;
    painter.Glyph("💰", {left + 32, 0}, 54);
    painter.Write(hint.Get(), {left + 74, 0}, {.Size = 34, .Ink = Theme::SoftInk, .Across = Align::Left});
    // The green field grows with its text and keeps its right edge, since its middle is set half a
    // width from there.
    const float width = Painter::Measure(profit, {.Size = 44}).x + 52;
    Theme::FillRaised(painter, {right - width / 2, 0}, {width, 64}, 32, Theme::Green);
    painter.Write(profit, {right - width / 2, -3}, Theme::OnPaint(Theme::Green, 44));
}

// --- The screen.

void UICollectionSpecial::Init() {
    stage->OnSlot = {this, &UICollectionSpecial::OnSlot};
    Tutorials::S().RegisterComplete(Lesson::UseRecruit, {this, &UICollectionSpecial::EndLesson});
    LookAgain({EventID::ReciveSpecial});
}

void UICollectionSpecial::Show() {
    // Cleared before the base class shows the window, so that it opens with no choice pending.
    swap = -1;
    UIView::Show();
    PostEvent<EventID::HideLeanUI>();
    cardSpecial->SetOffset(0);
    Tutorials::S().Check(Lesson::UseRecruit, 2, {this, &UICollectionSpecial::Teach});
}

void UICollectionSpecial::Fill() {
    stage->Choose(Waits());
    btnStay->SetActive(Waits());
    float profit = 0;
    // Every owned card counts, on the stage or not. The sum is a fraction: 0.274 is shown as +27%.
    for (const auto& card : Cards().Dictionary)
        if (card.Value.Level != -1) profit += StatManager::ProfitOf(card.Value);
    statProfit->Set(Words::Term(Waits() ? "Who makes room?" : "Everybody you own earns for you"),
                    Waits() ? "" : Format("+{0}%", {static_cast<int>(std::nearbyint(profit * 100))}));
    std::vector<int> order;
    // Those on the stage are left out, so a card is never in both places.
    for (int id : Cards().Dictionary.Keys())
        if (!Cards().Works(id) && DataManager::Base->Special.Dictionary.Has(id)) order.push_back(id);
    auto rank = [](int id) {
        const HumanSave& card = *Cards().Dictionary.Find(id);
        return std::tuple(card.Level != -1, RowOf(id).Rarity, card.MilestoneStar, card.Star);
    };
    // The greater rank comes first: owned before missing, then by rarity, milestone and stars. A
    // common card that is owned thus stands before a legendary one that is not. Equal cards keep
    // the order of the save.
    std::ranges::stable_sort(order, [&](int a, int b) { return rank(a) > rank(b); });
    cardSpecial->Set(std::move(order));
}

void UICollectionSpecial::Equip(int id) {
    int slot = Cards().FindBlank();
    if (slot == -1) {
        // Nothing is saved yet. Filling again puts the window into its waiting state, with the
        // question and the button to stay.
        swap = id;
        Fill();
        return;
    }
    // Lives until the end of the method, so it spans the save and what HumanManager does.
    Store::Batch both;
    Cards().AddRend(slot, id);
    Cards().Save();
    HumanManager::S()->UseSpecial(id);
    stage->Arrive(slot);
    AudioManager::Play("SoundSpecial");
    Fill();
    // UIButtonSpecial listens for this and checks its news again, as one slot fewer is empty now.
    // Swap leaves the stage as full as before.
    evtEquipSpecial.Raise();
}

void UICollectionSpecial::OnSlot(int slot) {
    // A pending choice goes first: the tapped slot is then the one to clear, not a card to look
    // at.
    if (Waits()) return Swap(slot);
    if (const int id = Cards().Rend[slot]; id != -1) return Introduce(id);
    // An empty slot leads to the shop only if nobody owned could fill it and the shop lesson is
    // over.
    if (SomebodyWaits() || !Tutorials::S().IsComplete(Lesson::Shop)) return Toast("Choose a card below!");
    OpenCardShop();
}

void UICollectionSpecial::Swap(int slot) {
    Store::Batch both;
    // The one who leaves has to be read from the slot before AddRend overwrites it. The exchange
    // hands over the new id and clears swap in one step, so that Fill no longer finds a pending
    // choice.
    HumanManager::S()->RemoveSpecial(Cards().Rend[slot]);
    Cards().AddRend(slot, std::exchange(swap, -1));
    Cards().Save();
    HumanManager::S()->UseSpecial(Cards().Rend[slot]);
    stage->Arrive(slot);
    AudioManager::Play("SoundSpecial");
    Fill();
}

void UICollectionSpecial::Stay() {
    // The stage has not been touched while waiting, so forgetting the id is enough.
    swap = -1;
    Fill();
}

void UICollectionSpecial::OnHide() {
    // Closing the window drops a pending choice, as Stay does.
    swap = -1;
}

// --- The lesson.

void UICollectionSpecial::Teach() {
    // The list is held still and laid out first, so that the hand points at where the first card
    // really is. An empty list gets no hand.
    cardSpecial->SetScrolling(false);
    Arrange();
    if (Panel* first = cardSpecial->CellAt(0)) Tutorials::S().UI().ShowHand({.Parent = &first->Host()});
}

void UICollectionSpecial::EndLesson() {
    // Undoes the lock that Teach has set.
    cardSpecial->SetScrolling(true);
    Analytics::Log(
        FirebaseTracking::complete_tutorial_special{DataManager::Live->GameConfig.IdTutorialSpecial});
}
