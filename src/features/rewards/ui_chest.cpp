#include "features/rewards/ui_chest.h"

#include <algorithm>
#include <cmath>

#include "app/art/figures.h"
#include "app/blocks/burst.h"
#include "app/blocks/card_view.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "core/constant.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "features/rewards/ui_infor_chest.h"
#include "platform/drawing/particles.h"
#include "platform/screen/terms.h"
#include "platform/world/clips.h"
#include "platform/world/tween.h"
#include "save/chests_save.h"
#include "save/datasave_manager.h"
#include "save/deal.h"
#include "save/user_save.h"

namespace {
constexpr Vec2 LargeCard{340, 432}, InFront{0, -170}, ChestAt{0, 320}, Mouth{0, 250};
constexpr Vec2 ChestLower{0, 50}, InFrontLower{0, 24};  // below two rows of cards

// A card that came out of the chest.
class UIChestReward : public Visual {
  public:
    explicit UIChestReward(const Given& card) : look(CardLook::Of(card.Reward)), card(card) {}
    void Draw(Painter& painter) override {
        Vec2 size = Host().Size;
        look.Draw(painter, size);
        Painter::Zoom small(painter, size.x / LargeCard.x);
        if (card.New) {
            Vec2 corner = Vec2{-LargeCard.x / 2 + 62, -LargeCard.y / 2 + 12};
            painter.Fill(corner,
                         Theme::SmallShadow(Shape::Box({142, 62}, 31, Theme::Red.Top, Theme::Red.Bottom)));
            Theme::WriteFitted(painter, Terms::Translate("New!"), corner, Theme::OnPaint(Theme::Red, 40),
                               130);
        }
        const auto* piece = card.Reward.As<EquipmentData>();
        if (piece && piece->Value > 1) {
            const Vec2 corner{LargeCard.x / 2 - 34, -LargeCard.y / 2 + 34};
            painter.Fill(corner, Theme::SmallShadow(Shape::Ellipse({116, 116}, Theme::Orange.Bottom))
                                     .WithBorder(6, Theme::White));
            painter.Write("x" + MathExtension::Show(piece->Value), corner, Theme::OnPaint(Theme::Orange, 58));
        }
        if (card.Diamonds > 0) {
            Vec2 foot{0, LargeCard.y / 2 - 104};
            painter.Fill(foot, Shape::Box({190, 66}, 33, Theme::Ink));
            painter.Write("+" + std::to_string(card.Diamonds) + " 💎", foot,
                          {.Size = 44, .Ink = Theme::White});
        }
    }
    std::string Says() const override { return look.Name; }

  private:
    CardLook look;
    Given card;
};

// Equal pieces of equipment leave the chest together.
void Join(std::vector<Given>& cards) {
    for (size_t i = 0; i < cards.size(); i++)
        if (auto* piece = cards[i].Reward.As<EquipmentData>())
            for (size_t other = cards.size() - 1; other > i; other--) {
                const auto* same = cards[other].Reward.As<EquipmentData>();
                if (!same || same->Id != piece->Id) continue;
                piece->Value += same->Value;
                cards[i].New |= cards[other].New;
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
    ground = ::Object::New("ground", stage);
    ::Object::New("light", ground)->Add<Glow>();
    ::Object* chest = ::Object::New("chest", ground);
    figure = chest->Add<ChestFigure>();
    clips = chest->Add<ClipPlayer>("Chest");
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
    if (IsShow()) return;
    closed = Asked.Closed;
    OpenNext(Asked.Type);
}

void UIChest::OpenNext(ChestType next) {
    const bool knew = Tutorials::S().IsComplete(Lesson::RecruitChest);
    Start(next, ::OpenChest(next));
    if (!knew && Tutorials::S().IsComplete(Lesson::RecruitChest)) btnSkip->SetActive(false);  // in its lesson
}

void UILootOpen::Show() {
    Start(ChestType::Golden, std::move(Asked.Rewards));
    txtName->SetTerm("For you!");
    btnInfor->SetActive(false);
}

void UIChest::Start(ChestType newType, std::vector<Given> newCards) {
    type = newType;
    cards = std::move(newCards);
    if (cards.empty()) return Hide();
    Join(cards);
    UIView::Show();
    MainGameScene::S()->ShowFixed(this, false);
    shown = 0;
    ready = false;
    for (::Object* card : std::vector(stage->Children()))
        if (card->Get<UIChestReward>()) card->Destroy();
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
    figure->Kind = static_cast<ChestKind>(type);
    figure->SetOpen(0);
    clips->SetSpeed(1);
    clips->Play("AAA_Born");
}

// --- The show.

void UIChest::OpenChest() {
    if (!ready) return clips->SetSpeed(2);
    if (shown == cards.size()) return ShowConfirmGroup();
    ready = false;
    txtHint->SetActive(false);
    Gather();
    clips->Play("AAA_Atk" + std::string(Constant::Rarity2Atk.Get(CardLook::Of(cards[shown].Reward).Rarity)));
    AudioManager::Play("Chest_Open");
}

void UIChest::OnEvent(const std::string& name) {
    if (name == "text_Card") Reveal(true);
}

void UIChest::OnEnd(const std::string& clip) {
    if (clip == "AAA_Born" || clip.starts_with("AAA_Atk")) {
        ready = true;
        if (shown > 0 && cards[shown - 1].Card) Loot::ShowSpecial(*cards[shown - 1].Card, false);
        txtHint->SetTerm(shown == 0 ? "Tap to open" : "Tap to go on");
        txtHint->SetActive(true);
    } else if (clip != "AAA_NoCard") {
        return;
    }
    clips->SetSpeed(1);
    clips->Play(figure->IsOpen() ? "AAA_Idle_Open" : "AAA_Idle", true);
}

void UIChest::Reveal(bool large) {
    if (shown == cards.size()) return;
    if (!figure->IsOpen()) AudioManager::Play("Chest");
    if (!figure->IsOpen())
        Tweens::Value(figure, 0.01f, 1, 0.25f, {figure.Get(), &ChestFigure::SetOpen})
            .Ease(Ease::OutBack)
            .RealTime();
    const Given& card = cards[shown++];
    front = ::Object::New("card", stage);
    front->Size = LargeCard;
    front->Place = Mouth;
    front->Scale = {0.1f, 0.1f};
    front->Add<UIChestReward>(card);
    if (!large) return Gather();
    Tweens::Scale(front, {1, 1}, 0.4f).Ease(Ease::OutBack).RealTime();
    Tweens::Move(front, TwoRows() ? InFrontLower : InFront, 0.4f).Ease(Ease::OutCubic).RealTime();
    AudioManager::Play("Card_" + std::string(EnumName(CardLook::Of(card.Reward).Rarity)));
    if (CardLook::Of(card.Reward).Rarity < Rarity::Rare) return;
    AudioManager::Play("SoundSpecial");
    Burst(*front);
}

Vec2 UIChest::Spot(size_t card) const {
    const size_t count = cards.size(), columns = TwoRows() ? (count + 1) / 2 : count, row = card / columns;
    const size_t inRow = std::min(columns, count - row * columns);
    const float pitch = std::min(TwoRows() ? 208.f : 250.f, 1040 / static_cast<float>(columns));
    return {(static_cast<float>(card % columns) - static_cast<float>(inRow - 1) / 2) * pitch,
            (TwoRows() ? -588.f : -530.f) + static_cast<float>(row) * pitch * 1.25f};
}

void UIChest::Gather() {
    if (!front) return;
    float width = cards.size() > 1 ? std::min(230.f, Spot(1).x - Spot(0).x - 16) : 230;
    Vec2 size = LargeCard * (width / LargeCard.x);
    front->Scale = front->Scale * (LargeCard.x / width);
    front->Size = size;
    Tweens::Kill(front);
    Tweens::Scale(front, {1, 1}, 0.3f).Ease(Ease::OutBack).RealTime();
    Tweens::Move(front, Spot(shown - 1), 0.3f).Ease(Ease::OutCubic).RealTime();
    front = nullptr;
}

void UIChest::Skip() {
    ready = false;
    btnSkip->SetActive(false);
    txtHint->SetActive(false);
    Gather();
    clips->SetSpeed(1);
    clips->Play("AAA_NoCard");
    AudioManager::Play("OpenDish");
    rest = Routines::StartFor(this, RevealRest(), Segment::Real);
}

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
    Deal another{.Price = KeyData{static_cast<KeyType>(type), 1},
                 .Rewards = {ChestData{type, 1}},
                 .Location = "Chest",
                 .LocationId = std::string(EnumName(type)) + "_sale"};
    buttonKey->Patience = buttonCurrency->Patience = 1;  // he taps to see his cards sooner
    if (DataManager::Save->Mode == GameMode::Normal) buttonKey->Sell(another, {this, &UIChest::OpenAnother});
    auto price = PriceOfAnother(type);
    bool buy = price && !buttonKey->Host().ActiveSelf();
    buttonCurrency->SetActive(buy);
    saleTxt->SetActive(buy && ChestOfMode(type).Sale > 0);
    if (!buy) return;
    another.Price = *price;
    buttonCurrency->Sell(another, {this, &UIChest::OpenAnother});
    saleTxt->Set(Terms::Translate("{0}% OFF", {ChestOfMode(type).Sale}));
}

void UIChest::ShowInfor() {
    MainGameScene::S()->Show<UIInforChest>({type});
}

void UIChest::Collect() {
    Hide();
}

void UIChest::Back() {
    const bool seen = ready && shown > 0;
    if (seen || btnCollect->Host().ActiveSelf()) Hide();
}

void UIChest::Hide() {
    if (rest.Alive()) rest.Kill();
    if (IsShow()) {
        UIView::Hide();
        MainGameScene* scene = MainGameScene::S();
        scene->ShowFixed(this, true);
        int diamonds = 0;
        for (const Given& card : cards) diamonds += card.Diamonds;
        if (diamonds > 0) {
            scene->Fix->Fly({CurrencyType::Diamond, static_cast<double>(diamonds)});
            AudioManager::Play("Expense_Coin");
        }
        evtOpenChestSuccess.Raise(type);
    }
    std::exchange(closed, {})();
    Tutorials::S().Init(Lesson::UseRecruit);
}
