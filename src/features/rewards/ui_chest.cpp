/*
 * Shows a chest being opened, one card per tap. OpenNext or UILootOpen::Show hands ready cards to
 * Start, which resets the screen and plays the first clip. From there the clips lead: OnEnd sets
 * ready, a tap on OpenChest starts the next clip, its text_Card event calls Reveal, and Gather
 * moves that card to its Spot. Skip replaces the taps with the RevealRest routine. Both ways end
 * in ShowConfirmGroup, where OfferAnother can lead back to OpenNext. The fields cards, shown,
 * ready and front carry the state between these steps.
 */
#include "features/rewards/ui_chest.h"

#include <algorithm>
#include <cmath>

#include "app/blocks/burst.h"
#include "app/blocks/card_view.h"
#include "app/blocks/show_time.h"
#include "app/blocks/ui_item.h"
#include "app/hud/ui_fix_main.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "art/figures.h"
#include "art/pen.h"
#include "core/constant.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "features/rewards/ui_infor_chest.h"
#include "platform/drawing/particles.h"
#include "platform/screen/terms.h"
#include "platform/world/clips.h"
#include "platform/world/tween.h"
#include "save/datasave_manager.h"
#include "save/purse/deal.h"
#include "save/purse/user_save.h"
#include "save/shop/chests_save.h"
#include "save/staff/collection_save.h"

namespace {
constexpr Vec2 LargeCard{340, 432}, InFront{0, -134}, ChestAt{0, 320}, Mouth{0, 250};
constexpr Vec2 Alone{-54, -354};  // the only card; it is larger, and leans
// Rise is the flight time of a card in seconds, Apart the delay between equal ones. Count and
// Followers both reckon with them, so the number and the flying cards stay in step.
constexpr float AloneScale = 1.28f, AloneTurn = -3, Rise = 0.35f, Apart = 0.08f;
constexpr Vec2 ChestLower{0, 50}, InFrontLower{0, 24};  // below two rows of cards

// A card that came out of the chest.
class UIChestReward : public Visual {
  public:
    explicit UIChestReward(const Given& card) : look(CardLook::Of(card.Reward)), card(card) {}
    void Draw(Painter& painter) override {
        Vec2 size = Host().Size;
        look.Draw(painter, size);
        // From here on everything is laid out in LargeCard units. On a card gathered to a width of
        // 230 the marks shrink to 230 / 340, about 0.68.
        Painter::Zoom small(painter, size.x / LargeCard.x);
        if (card.New) {
            Vec2 corner = Vec2{-LargeCard.x / 2 + 62, -LargeCard.y / 2 + 12};
            painter.Fill(corner,
                         Theme::SmallShadow(Shape::Box({142, 62}, 31, Theme::Red.Top, Theme::Red.Bottom)));
            Theme::WriteFitted(painter, Terms::Translate("New!"), corner, Theme::OnPaint(Theme::Red, 40),
                               130);
        }
        if (const int count = Count(); count > 1) DrawCount(painter, count);
        if (Only && card.Diamonds == 0) DrawNeeded(painter);
        if (card.Diamonds > 0) {
            Vec2 foot{0, LargeCard.y / 2 - 104};
            painter.Fill(foot, Shape::Box({190, 66}, 33, Theme::Ink));
            painter.Write("+" + std::to_string(card.Diamonds) + " 💎", foot,
                          {.Size = 44, .Ink = Theme::White});
        }
    }
    std::string Says() const override { return look.Name; }
    bool Only = false;  // no other card was in the chest

  protected:
    void OnFrame() override { age.Tick(); }

  private:
    // Equal ones come one after the other, and each raises the number.
    int Count() const {
        const auto* piece = card.Reward.As<EquipmentData>();
        const int all = piece ? static_cast<int>(piece->Value) : 1;
        // With five equal pieces the number is 1 until 0.35 s, 2 from 0.43 s and 5 from 0.67 s.
        // Before Rise the sum falls below 1 and the clamp holds it there. A card that isn't alone
        // shows its full number at once.
        return Only ? std::clamp(static_cast<int>((age - Rise) / Apart) + 1, 1, all) : all;
    }
    void DrawCount(Painter& painter, int count) const {
        // Time since this number appeared. Each new number starts at 1.3 times its size and would
        // settle in 0.15 s, but the next one comes after 0.08 s, so only the last settles fully.
        const float since = age - Rise - Apart * static_cast<float>(count - 1),
                    swell = Only ? 1 + 0.3f * std::max(0.f, 1 - since / 0.15f) : 1;
        const float wide = Only ? 162 : 118;
        const Vec2 corner = Only ? Vec2{LargeCard.x / 2 - 4, -LargeCard.y / 2 + 50}
                                 : Vec2{LargeCard.x / 2 - 44, -LargeCard.y / 2 + 44};
        Painter::Scope place(painter, corner, Vec2{swell, swell}, -8);
        painter.Fill({0, 7}, Theme::MediumShadow(Shape::Ellipse({wide, wide}, Theme::Orange.Lip)));
        painter.Fill({},
                     Pen::Round(wide, {Theme::Orange.Top, Theme::Orange.Bottom}).WithBorder(7, Theme::White));
        painter.Write("x" + std::to_string(count), {},
                      Theme::OnPaint(Theme::Orange, wide * (count < 10 ? 0.6f : 0.47f), 6));
    }
    // What the player has of it, and needs for the next level.
    void DrawNeeded(Painter& painter) const {
        const auto* piece = card.Reward.As<EquipmentData>();
        const CollectionSave& collection = *DataManager::Save->Collection;
        const EquipmentSave* saved = piece ? collection.Equipment.Find(piece->Id) : nullptr;
        // Other rewards, pieces without an entry in the save and pieces at their highest level
        // have no next step to show. The saved count already holds this card, since chests are
        // stored before they are seen.
        if (!saved || collection.IsMax(piece->Id)) return;
        const int needed = collection.Cards(piece->Id);
        const bool enough = saved->Count >= needed;
        // Undoes the scale and the lean that Reveal gives the only card, so the bar ends up level
        // and at its plain size. It has to follow AloneScale and AloneTurn.
        Painter::Scope place(painter, {5, 250}, Vec2{1, 1} / AloneScale, -AloneTurn);
        painter.Fill({0, 4}, Shape::Box({392, 76}, 38, Color::Hex(0x2A1710)));
        // Capped at a full bar: 12 cards of 10 needed fill it to 1, while the text still says 12 /
        // 10.
        Theme::FillBar(painter, {}, {380, 64},
                       std::min(1.f, static_cast<float>(saved->Count) / static_cast<float>(needed)),
                       Theme::Green);
        painter.Write(Format("{0} / {1}", {saved->Count, needed}), {enough ? -20.f : 0.f, 0},
                      Theme::OnPaint({{}, {}, Theme::Ink}, 42));
        if (!enough) return;
        painter.Fill({190, 0},
                     Pen::Round(92, {Theme::Green.Top, Theme::Green.Bottom}).WithBorder(5, Theme::White));
        Theme::DrawMark(painter, Theme::Mark::Up, {190, 0}, 44);
    }
    CardLook look;
    Given card;
    ShowTime age;
};

// Equal cards that follow the first one out of the chest, and end behind that one.
class Followers : public Visual {
  public:
    Followers(const Given& card, int count) : look(CardLook::Of(card.Reward)), count(count) {}
    void Draw(Painter& painter) override {
        // From the last to the first, so that those further ahead are painted over those behind
        // them.
        for (int i = count; i > 0; i--) {
            // Follower i sets off at Apart * i and flies for Rise. It lands just as
            // UIChestReward::Count goes from i to i + 1.
            const float part = age.Part(Apart * static_cast<float>(i), Rise);
            if (part <= 0 || part >= 1) continue;
            // The sine is 0 at both ends, so the path bows out by 90 halfway and still meets the
            // mouth and the card exactly. At that point the follower has a scale of 0.75 and a
            // turn of 12.
            const Vec2 aside{90 * std::sin(part * Pi), 0};
            Painter::Scope place(painter, Mouth + (Alone - Mouth) * part + aside,
                                 Vec2{1, 1} * (0.3f + 0.9f * part), 24 * (1 - part));
            look.Draw(painter, LargeCard);
        }
    }

  protected:
    void OnFrame() override { age.Tick(); }

  private:
    CardLook look;
    int count;
    ShowTime age;
};

// Equal pieces of equipment leave the chest together.
void Join(std::vector<Given>& cards) {
    // A common, a rare and the same common again become two cards, the first with a Value of 2.
    // Only later cards are erased, so piece stays valid, and going backwards means that no card is
    // passed over. Rewards that aren't equipment are left as they are.
    for (size_t i = 0; i < cards.size(); i++)
        if (auto* piece = cards[i].Reward.As<EquipmentData>())
            for (size_t other = cards.size() - 1; other > i; other--) {
                const auto* same = cards[other].Reward.As<EquipmentData>();
                if (!same || same->Id != piece->Id) continue;
                piece->Value += same->Value;
                cards[i].New |= cards[other].New;
                // Added up because Hide counts the diamonds from the joined cards.
                cards[i].Diamonds += cards[other].Diamonds;
                cards.erase(cards.begin() + static_cast<std::ptrdiff_t>(other));
            }
}
}  // namespace

// The chest, and the light behind it.
class ChestFigure : public Visual {
  public:
    ChestKind Kind = ChestKind::Wood;
    void SetOpen(float part) { open = part; }
    // True from the first bit of opening, so Reveal doesn't start the lid again while it is still
    // moving.
    bool IsOpen() const { return open > 0; }
    void Draw(Painter& painter) override { DrawChest(painter, Kind, 430, open); }

  private:
    float open = 0;
};

namespace {
class Glow : public Visual {
  public:
    void Draw(Painter& painter) override {
        // Rays, and a soft light over where they meet.
        constexpr Color light = Color::Hex(0xFFE9A0);
        for (int i = 0; i < 14; i++) {
            float angle = static_cast<float>(i) * 2 * Pi / 14 + 0.2f;
            Vec2 way{std::cos(angle), std::sin(angle)};
            painter.Fill(way * 150, Shape::Line(way * (i % 2 ? 430 : 560), 74, light.Faded(0.05f)));
        }
        painter.Fill({},
                     Shape::Ellipse({300, 300}, light.Faded(0.25f)).WithShadow(0, 320, light.Faded(0.55f)));
    }
};
}  // namespace

void UIChest::Init() {
    content->Size = CanvasSize;
    content->Add<Veil>(0.82f);
    stage = ::Object::New("stage", content);
    stage->SetFirst();
    // Holds the chest, its light and the sparkles, so Start can lower them together without moving
    // the cards on the stage.
    ground = ::Object::New("ground", stage);
    ::Object::New("light", ground)->Add<Glow>();
    ::Object* chest = ::Object::New("chest", ground);
    figure = chest->Add<ChestFigure>();
    clips = chest->Add<ClipPlayer>("Chest");
    // The clips, the tweens and the RevealRest routine all run on real time, so they keep pace
    // with each other whatever the speed of the game.
    clips->SetRealTime(true);
    clips->OnEvent.push_back({this, &UIChest::OnEvent});
    clips->OnEnd.push_back({this, &UIChest::OnEnd});
    ::Object* sparkles = ::Object::New("sparkles", ground);
    ParticleRule rule = ParticleRule::Sparkles();
    rule.Area = {620, 460};
    rule.Count = 7;
    rule.RealTime = true;
    sparkles->Add<Particles>(rule);
}

// --- Opening.

void UIChest::Show() {
    // Must come first: going on would take another chest from the save and replace the cards on
    // show.
    if (IsShow()) return;
    closed = Asked.Closed;
    OpenNext(Asked.Type);
}

void UIChest::OpenNext(ChestType next) {
    const bool knew = Tutorials::S().IsComplete(Lesson::RecruitChest);
    // The leading :: picks the function from chest_opening.h, which takes the chest and stores its
    // cards. Without it the name would mean the tap handler below.
    Start(next, ::OpenChest(next));
    // The lesson is read before and after, to notice that this very chest completed it. This has
    // to follow Start, which turns btnSkip on.
    if (!knew && Tutorials::S().IsComplete(Lesson::RecruitChest)) btnSkip->SetActive(false);  // in its lesson
}

void UILootOpen::Show() {
    // These rewards come with the request, so no chest is taken; golden only sets the looks. The
    // name and the info button are changed afterwards because Start sets both.
    Start(ChestType::Golden, std::move(Asked.Rewards));
    txtName->SetTerm("For you!");
    btnInfor->SetActive(false);
}

void UIChest::Start(ChestType newType, std::vector<Given> newCards) {
    type = newType;
    cards = std::move(newCards);
    // Hide runs the closed callback even if the screen never came up, so whoever asked isn't left
    // waiting.
    if (cards.empty()) return Hide();
    // Before anything asks for the number of cards: TwoRows, Spot and the large view of an only
    // card go by the joined ones.
    Join(cards);
    UIView::Show();
    MainGameScene::S()->ShowFixed(this, false);
    shown = 0;
    ready = false;
    // Walks over a copy, because destroying a card may change the list of children. The ground
    // stays for the next chest.
    for (::Object* card : std::vector(stage->Children()))
        if (card->Get<UIChestReward>() || card->Get<Followers>()) card->Destroy();
    txtName->SetTerm("Name_Chest/" + std::string(EnumName(type)));
    fillChestWooden->SetActive(type == ChestType::Wooden);
    fillChestWooden->Set();
    btnInfor->SetActive(type != ChestType::Wooden);
    for (Widget* later : {static_cast<Widget*>(txtHint), static_cast<Widget*>(btnCollect),
                          static_cast<Widget*>(buttonCurrency), static_cast<Widget*>(saleTxt)})
        later->SetActive(false);
    buttonKey->Withdraw();
    btnSkip->SetActive(true);
    btnOpenChest->SetInteractable(true);
    ground->Place = TwoRows() ? ChestAt + ChestLower : ChestAt;
    // The cast needs ChestKind and ChestType to keep the same order; OfferAnother asks the same of
    // KeyType.
    figure->Kind = static_cast<ChestKind>(type);
    figure->SetOpen(0);
    clips->SetSpeed(1);
    clips->Play("AAA_Born");
}

// --- The show.

void UIChest::OpenChest() {
    // A tap during a clip only hurries it. OnEnd and Start bring the speed back to 1.
    if (!ready) return clips->SetSpeed(2);
    if (shown == cards.size()) return ShowConfirmGroup();
    ready = false;
    txtHint->SetActive(false);
    Gather();
    // The clip is chosen by the rarity of the card still to come. shown is its index until Reveal
    // raises it at the clip's event.
    clips->Play("AAA_Atk" + std::string(Constant::Rarity2Atk.Get(CardLook::Of(cards[shown].Reward).Rarity)));
    AudioManager::Play("Chest_Open");
}

void UIChest::OnEvent(const std::string& name) {
    if (name == "text_Card") Reveal(true);
}

void UIChest::OnEnd(const std::string& clip) {
    if (clip == "AAA_Born" || clip.starts_with("AAA_Atk")) {
        ready = true;
        // Reveal has already raised shown, so the card that just came out is at shown - 1.
        if (shown > 0 && cards[shown - 1].Card) Loot::ShowSpecial(*cards[shown - 1].Card, false);
        if (shown == 1 && cards.size() == 1) {
            ShowConfirmGroup();  // nothing more comes
        } else {
            txtHint->SetTerm(shown == 0 ? "Tap to open" : "Tap to go on");
            txtHint->SetActive(true);
        }
    } else if (clip != "AAA_NoCard") {
        // Leaves other clips alone; starting an idle clip here would cut into whatever follows
        // them.
        return;
    }
    clips->SetSpeed(1);
    clips->Play(figure->IsOpen() ? "AAA_Idle_Open" : "AAA_Idle", true);
}

void UIChest::Reveal(bool large) {
    // Once all are out, after Skip for instance, there is no cards[shown] to read.
    if (shown == cards.size()) return;
    if (!figure->IsOpen()) AudioManager::Play("Chest");
    if (!figure->IsOpen())
        Tweens::Value(figure, 0.01f, 1, 0.25f, {figure.Get(), &ChestFigure::SetOpen})
            .Ease(Ease::OutBack)
            .RealTime();
    const Given& card = cards[shown++];
    const auto* piece = card.Reward.As<EquipmentData>();
    // After Skip large is false, so even a single card comes out small and takes its Spot like one
    // of many.
    const bool only = large && cards.size() == 1;
    // Made before the card, so the followers lie behind it, and one fewer than Value because the
    // card itself is the first.
    if (only && piece && piece->Value > 1)
        ::Object::New("followers", stage)->Add<Followers>(card, static_cast<int>(piece->Value) - 1);
    front = ::Object::New("card", stage);
    front->Size = LargeCard;
    front->Place = Mouth;
    front->Scale = {0.1f, 0.1f};
    front->Add<UIChestReward>(card)->Only = only;
    if (!large) return Gather();
    front->Turn = only ? AloneTurn : 0;
    Tweens::Scale(front, Vec2{1, 1} * (only ? AloneScale : 1), Rise).Ease(Ease::OutBack).RealTime();
    Tweens::Move(front,
                 only        ? Alone
                 : TwoRows() ? InFrontLower
                             : InFront,
                 Rise)
        .Ease(Ease::OutCubic)
        .RealTime();
    AudioManager::Play("Card_" + std::string(EnumName(CardLook::Of(card.Reward).Rarity)));
    if (CardLook::Of(card.Reward).Rarity < Rarity::Rare) return;
    AudioManager::Play("SoundSpecial");
    Burst(*front);
}

// Seven cards make columns of 4 and 3 with a pitch of 208. Card 5 is in row 1 at column 1 of
// three, which gives x = 0 and y = -588 + 260 = -328. A shorter last row is centred by its own
// inRow. There must be at least one card, or columns would be 0; Start sees to that.
Vec2 UIChest::Spot(size_t card) const {
    const size_t count = cards.size(), columns = TwoRows() ? (count + 1) / 2 : count, row = card / columns;
    const size_t inRow = std::min(columns, count - row * columns);
    const float pitch = std::min(TwoRows() ? 208.f : 250.f, 1040 / static_cast<float>(columns));
    return {(static_cast<float>(card % columns) - static_cast<float>(inRow - 1) / 2) * pitch,
            (TwoRows() ? -588.f : -530.f) + static_cast<float>(row) * pitch * 1.25f};
}

void UIChest::Gather() {
    // With no card in front there is nothing to do, so callers needn't check first.
    if (!front || front->Get<UIChestReward>()->Only) return;  // the only card stays where it is
    float width = cards.size() > 1 ? std::min(230.f, Spot(1).x - Spot(0).x - 16) : 230;
    Vec2 size = LargeCard * (width / LargeCard.x);
    // Size shrinks and Scale grows by the same factor, so the card doesn't jump. With five cards
    // the width is 208 - 16 = 192, and a scale of 1 becomes about 1.77 before it eases back to 1.
    front->Scale = front->Scale * (LargeCard.x / width);
    front->Size = size;
    // The rise from Reveal may still be running and would pull against the new tweens. Killing it
    // after they are made would stop them too.
    Tweens::Kill(front);
    Tweens::Scale(front, {1, 1}, 0.3f).Ease(Ease::OutBack).RealTime();
    Tweens::Move(front, Spot(shown - 1), 0.3f).Ease(Ease::OutCubic).RealTime();
    front = nullptr;
}

void UIChest::Skip() {
    // Keeps taps from starting a card's clip while the routine deals out the same cards.
    ready = false;
    btnSkip->SetActive(false);
    txtHint->SetActive(false);
    Gather();
    clips->SetSpeed(1);
    clips->Play("AAA_NoCard");
    AudioManager::Play("OpenDish");
    rest = Routines::StartFor(this, RevealRest(), Segment::Real);
}

// Goes on from wherever shown stands. Three cards left take 3 * 0.12 + 0.4 = 0.76 s until the
// buttons appear.
Routine UIChest::RevealRest() {
    while (shown < cards.size()) {
        Reveal(false);
        co_yield Seconds(0.12);
    }
    co_yield Seconds(0.4);
    ShowConfirmGroup();
}

// --- The end, and another one.

void UIChest::ShowConfirmGroup() {
    Gather();
    ready = false;
    btnOpenChest->SetInteractable(false);
    btnSkip->SetActive(false);
    txtHint->SetActive(false);
    btnCollect->SetActive(true);
    OfferAnother();
}

void UIChest::OfferAnother() {
    // Until the player knows the collection, all wooden chests hold the same.
    if (type == ChestType::Wooden && !Tutorials::S().IsComplete(Lesson::Collection)) return;
    // The deal pays out a chest, not its cards. OpenAnother then takes that chest through
    // OpenNext, just like a won one.
    Deal another{.Price = KeyData{static_cast<KeyType>(type), 1},
                 .Rewards = {ChestData{type, 1}},
                 .Location = "Chest",
                 .LocationId = std::string(EnumName(type)) + "_sale"};
    buttonKey->Patience = buttonCurrency->Patience = 1;  // taps are meant to show the cards sooner
    if (DataManager::Save->Mode == GameMode::Normal) {
        buttonKey->ShowPrice = {this, &UIChest::ShowKeys};
        buttonKey->Sell(another, {this, &UIChest::OpenAnother});
        buttonKey->SetIcon("Currency", IconOf(another.Price).Name);
    }
    auto price = PriceOfAnother(type);
    // Currency is offered only when the key button isn't up, and only for a chest that has a
    // price.
    bool buy = price && !buttonKey->Host().ActiveSelf();
    buttonCurrency->SetActive(buy);
    saleTxt->SetActive(buy && ChestOfMode(type).Sale > 0);
    if (!buy) return;
    another.Price = *price;
    buttonCurrency->Sell(another, {this, &UIChest::OpenAnother});
    saleTxt->Set(Terms::Translate("{0}% OFF", {ChestOfMode(type).Sale}));
}

// One key opens one chest: only how many there are is worth a number.
void UIChest::ShowKeys() {
    buttonKey->SetPrice("", "", "");
    buttonKey->SetCount(MathExtension::Show(DataManager::Save->User.Keys[static_cast<KeyType>(type)]));
}

void UIChest::ShowInfor() {
    MainGameScene::S()->Show<UIInforChest>({type});
}

void UIChest::Collect() {
    Hide();
}

void UIChest::Back() {
    // Nothing closes before the first card is out or while one is on its way. ShowConfirmGroup
    // clears ready, so from then on the collect button is what tells.
    const bool seen = ready && shown > 0;
    if (seen || btnCollect->Host().ActiveSelf()) Hide();
}

void UIChest::Opened() {
    evtOpenChestSuccess.Raise(type);
}

void UIChest::Hide() {
    // Otherwise the routine would go on adding cards to a closed screen.
    if (rest.Alive()) rest.Kill();
    if (IsShow()) {
        UIView::Hide();
        MainGameScene* scene = MainGameScene::S();
        scene->ShowFixed(this, true);
        int diamonds = 0;
        // Counts cards that were never shown too. The player has the diamonds already, so this sum
        // is only for the flight.
        for (const Given& card : cards) diamonds += card.Diamonds;
        if (diamonds > 0) {
            scene->Fix->Fly({CurrencyType::Diamond, static_cast<double>(diamonds)});
            AudioManager::Play("Expense_Coin");
        }
        Opened();
    }
    // Emptied before it runs, so a callback that opens this screen again can leave a new one
    // without losing it.
    std::exchange(closed, {})();
    Tutorials::S().Init(Lesson::UseRecruit);
}
