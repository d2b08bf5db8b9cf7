/*
 * Runs a guest of honour from arrival to departure, and draws the guest and the price. OnCreate
 * settles the currency, makes the tap area and the price tag and starts the countdown; AutoDestroy
 * ends in iDestroy, which tells VipManager and the listeners. The kinds of guest differ mainly in
 * SumCurrency, which works out the amount, and in what a tap does. A tap goes to VipManager or
 * straight to the UIRewards window.
 */
#include "features/guests/vip.h"

#include "app/screens/main_game_scene.h"
#include "app/services/ads_manager.h"
#include "app/services/analytics/firebase_manager.h"
#include "app/services/config_camera.h"
#include "art/figures.h"
#include "art/layers.h"
#include "art/pen.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/specials.h"
#include "core/tutorials.h"
#include "features/guests/vip_manager.h"
#include "platform/drawing/particles.h"
#include "platform/resource_manager.h"
#include "platform/screen/terms.h"
#include "platform/world/time.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/effect.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/tap.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/purse/currency_utils.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
PersonLook LookOf(TypeVip type) {
    auto look = [](const char* head, int skin, Paint suit) {
        return PersonLook{.Head = head, .Skin = skin, .Shirt = suit, .Staff = true};
    };
    switch (type) {
        case TypeVip::Rexmond:
            return look("🦖", -1, {Color::Hex(0x4A2A5C), Color::Hex(0x2E1A3C), Color::Hex(0x3A2050)});
        case TypeVip::Miner:
            return look("👷", 1, {Color::Hex(0xC98A4E), Color::Hex(0x8A5228), Color::Hex(0x9A5A32)});
        case TypeVip::Santa:
            return PersonLook::Of(SpecialStaff::Niklas);
        case TypeVip::LottoVip:
            return look("🧝‍♀️", 2,
                        {Color::Hex(0x7ED04B), Color::Hex(0x2F7D1E), Color::Hex(0x4FB02F)});
        case TypeVip::Jewelry:
            return look("👸", 1, {Color::Hex(0xB58BEA), Color::Hex(0x8450C4), Color::Hex(0x9166CF)});
        case TypeVip::Noel_New:
            return look("⛄", -1, {Color::Hex(0xFFFFFF), Color::Hex(0xCFE3F0), Color::Hex(0xBEEBFF)});
    }
    return {};
}
const char* PropOf(TypeVip type) {
    return type == TypeVip::Rexmond ? "💰" : type == TypeVip::Miner ? "⛏️" : "🎁";
}
}  // namespace

// The table must have a row for this guest, since the result of Find is used at once.
const VipEntity& Vip::Row() const {
    return *DataManager::Base->Vip.Dictionary.Find(Type);
}

// 0 stands for no lesson, and callers test it as false.
int Vip::Lesson() const {
    return Type == TypeVip::Rexmond ? Lesson::Rexmond : Type == TypeVip::Miner ? Lesson::Miner : 0;
}

// What the guest pays, over those who walk past.
class VipPrice : public Visual {
  public:
    // The tag is a child object with a layer of its own, so the guest is found through the parent.
    void Draw(Painter& painter) override { Host().Parent()->Get<Vip>()->DrawPrice(painter); }
};

// --- Coming, staying, going.

void Vip::OnCreate() {
    const RemoteConfigSave& remote = DataManager::Save->RemoteConfig;
    Currency.Type = Row().Currency;
    if (Currency.Type == CurrencyType::Coin) Currency.Type = Utils::SetCurrency();
    // A guest who belongs to the event in the special slot pays in that slot's points. This comes
    // after the coin rule and before SumCurrency, so the type is final when the amount is worked
    // out.
    if (Currency.Type == CurrencyType::Point && VipManager::KindOf(remote.CurrentEventSpecial()) == Type)
        Currency.Type = CurrencyType::Point2;
    Host().Order = Layer::Standing;
    ::Object* body = ::Object::New("body", &Host());
    body->Place = {0, 1};
    body->Size = {170, 260};
    Tap::On(*body, {this, &Vip::Click});
    ::Object* price = ::Object::New("price", &Host());
    price->Order = Layer::Over;
    price->Add<VipPrice>();
    ShowEffect(Host().Position() + Vec2{0, 1}, ParticleRule::Confetti());
    SumCurrency();
    RegisterListener<EventID::ChangeStat>({this, &Vip::OnChangeStat});
    ResetAutoDestroy();
    FirebaseManager::OnAppearVip(Type);
    // The guest buttons look again at this event and ask for price and remaining time, so both are
    // set above.
    evtAppearVip.Raise(Type);
    if (!Lesson()) return;
    Tutorials::S().RegisterInit(Lesson(), {this, &Vip::Teach});
    Tutorials::S().Init(Lesson());
}

// Starts the stay afresh. The old countdown is killed first, or it would still send the guest away
// at the earlier time.
void Vip::ResetAutoDestroy() {
    staying.Kill();
    ends = Time::Real() + static_cast<double>(Row().Destroy);
    staying = Routines::StartFor(this, AutoDestroy(), Segment::Real);
}

// With a Destroy of 60 and 15 seconds left this is 0.25. It stays at 0 when the guest remains
// beyond the time, as for a lesson.
float Vip::Part() const {
    return static_cast<float>(std::max(ends - Time::Real(), 0.) / static_cast<double>(Row().Destroy));
}

Routine Vip::AutoDestroy() {
    co_yield Seconds(static_cast<double>(Row().Destroy));
    // A guest who is new to the player waits until all windows are closed and the lesson can begin.
    for (bool busy = true; busy && Lesson() && !Tutorials::S().IsComplete(Lesson());) {
        // Looked at before the pause, so the loop ends five seconds after the first look that
        // finds no window open, which leaves the lesson time to begin.
        busy = !MainGameScene::S()->Open().empty();
        co_yield Seconds(5);
    }
    // Stays() is asked again and again, and Rexmond's own version can hold him longer than the
    // lesson does.
    co_await Until{[this] { return !Stays(); }};
    iDestroy();
}

// The guest stays as long as the lesson points there.
bool Vip::Stays() const {
    // The first test keeps guests without a lesson from matching a current lesson of 0.
    return Lesson() && Tutorials::S().Current() == Lesson();
}

void Vip::iDestroy() {
    staying.Kill();
    // An inactive guest is already leaving, so a second call ends here and the departure is
    // reported once.
    if (!Host().ActiveSelf()) return;
    Host().SetActive(false);
    if (Lesson() && !Tutorials::S().IsComplete(Lesson())) Tutorials::S().Handler(Lesson(), 2);
    Tutorials::S().RemoveActive(Lesson());
    ShowEffect(Host().Position() + Vec2{0, 1}, ParticleRule::Sparkles());
    // Copied out before Destroy, so that the lines after it don't read the guest's members.
    const VipData offer{Type, Currency};
    Host().Destroy();
    // The manager hears of it before the event is raised, because the buttons answer the event by
    // asking the manager who is present.
    VipManager::S()->Left(offer);
    evtHideVip.Raise(offer.Guest);
}

// --- The lesson.

void Vip::Teach() {
    // The hand and the text come as the camera's callback, so they point at the guest once he is
    // in view.
    ConfigCamera::S()->MoveY(Host().Position().y, {this, &Vip::PointAt});
}
void Vip::PointAt() {
    Tutorials::S().UI().ShowHand({.Parent = &Host()});
    Tutorials::S().UI().ShowText(
        Terms::Translate(Lesson() == Lesson::Miner ? "The miner found diamonds for you!"
                                                   : "A rich guest! Tap him."),
        &Host());
}

// --- Paying.

void Vip::SumCurrency() {}

// Coins are worth what the restaurant earns now.
void Vip::OnChangeStat(Stat stat) {
    if (stat == Stat::FoodProfit) SumCurrency();
}

void Vip::Click() {
    if (Lesson()) Tutorials::S().Next(Lesson(), {1});
    Tutorials::S().UI().HideText();
    // Summed again so that the offer carries the amount of this moment and not that of the last
    // change.
    SumCurrency();
    VipManager::S()->OnVipClick({Type, Currency, paid});
}

std::string Vip::Sign(bool) const {
    return !VipManager::Free() && DataManager::Save->General.IsShowRewardAds() ? "🎬 " : "";
}

// The GoldReward stat raises the share from the machines, not the base: a base of 100, machines at
// 50, a ratio of 2 and a stat of 1.5 give 100 + 150 = 250.
void Rexmond::SumCurrency() {
    const GameConfig& config = DataManager::Live->GameConfig;
    Currency.Value = config.BaseRexmond + Registry::Machines.AllCurrency() * config.RatioRexmond *
                                              Registry::Stats[Stat::GoldReward];
}

// Tuned from outside: Rexmond waits for the end of any ad that is shown.
bool Rexmond::Stays() const {
    return Vip::Stays() ||
           (AdsManager::S().IsShowing() && DataManager::Save->RemoteConfig.RexmondConfigValue() == "b");
}

Miner::Miner() : Vip(TypeVip::Miner), price(DataManager::Live->GameConfig.CurrencyMiner) {}

// The price from the configuration holds until it is replaced here, and the sum is renewed at
// once.
void Miner::SetPrice(double value) {
    price = value;
    SumCurrency();
}

void EventVip::SumCurrency() {
    const GameConfig& config = DataManager::Live->GameConfig;
    Currency.Value = Type == TypeVip::Santa      ? config.CurrencySock
                     : Type == TypeVip::LottoVip ? config.CurrencyLottoVip
                                                 : config.CurrencyPoint;
}

// Santa takes the common way through VipManager; the other event guests open the window directly.
void EventVip::Click() {
    Type == TypeVip::Santa ? Vip::Click() : Open();
}

void EventVip::Open() {
    SumCurrency();
    MainGameScene::S()->Show<UIRewards>({{Type, Currency, paid}});
}

// Santa's tag over the head may carry the film sign, since a tap on him goes through Vip::Click.
// On his button, and for the other event guests, the sign is empty.
std::string EventVip::Sign(bool button) const {
    return Type == TypeVip::Santa && !button ? Vip::Sign(button) : "";
}

// --- The look.

void Vip::Draw(Painter& painter) {
    auto now = static_cast<float>(Time::Now());
    Pen pen(painter);
    // A red carpet makes the guest stand out among all others.
    pen.Oval(0, 4, 190, 62, Color::Hex(0xC98A08));
    // Lies 4 higher than the darker oval before it, which shows below as the carpet's edge.
    pen.Oval(0, 0, 190, 62, Color::Hex(0xFFD447));
    pen.Oval(0, 0, 164, 48, {Theme::Red.Top, Theme::Red.Bottom});
    {
        // The zoom ends with this block and leaves the carpet at its own size. The prop swings to
        // and fro in about 2.1 seconds, the period of sin(now * 3).
        Painter::Zoom tall(painter, 1.2f);
        DrawPerson(painter, LookOf(Type), {.How = Pose::Kind::Stand, .Time = now});
        pen.Glyph(PropOf(Type), 52, -54, 64, 10 * std::sin(now * 3));
    }
}

// Vip::Stays is called by its full name, so that Rexmond's wait for an ad, which his own version
// adds, doesn't turn the tag green.
void Vip::DrawPrice(Painter& painter) const {
    const auto now = static_cast<float>(Time::Now());
    // The price is held low: overhead it would hide those who sit behind, and further up the guest.
    Painter::Scope price(painter, {0, -34 + 3 * std::sin(now * 3)});
    const std::string amount = Sign(false) + Says();
    // The extra 92 makes room for the currency picture on the left: a text 108 wide gives a tag of
    // 200 with the picture's middle at -62, and the text is moved 24 to the right.
    const float width = Painter::Measure(amount, {.Size = 40}).x + 92;
    // Green: the first visit pays without an ad.
    const Paint& paint = Vip::Stays() ? Theme::Green : Theme::Blue;
    painter.Fill({0, 4}, Theme::SmallShadow(Shape::Box({width, 68}, 34, paint.Lip)));
    painter.Fill({0, 0}, Shape::Box({width, 64}, 32, paint.Top, paint.Bottom));
    ResourceManager::LoadSprite("Currency", Utils::GetCurrency(Currency.Type))
        ->Draw(painter, {-width / 2 + 38, 0}, 48);
    painter.Write(amount, {24, 0}, Theme::OnPaint(paint, 40));
}

// Tag and button both take the amount from here, so they show it in the same form.
std::string Vip::Says() const {
    return MathExtension::Show(Currency.Value);
}
