/*
 * Shows the purse and flies icons into it, while the balance itself changes in the save at once.
 * Loot books the amount, then Fly picks a target and, if that is a slot, holds the amount back
 * from its number. A routine makes the icons in the next frame on a layer of their own; the first
 * to land releases the hold, the last removes the layer. Each Hold of an amount needs a later one
 * of the same amount below 0, or the slot shows too little.
 */
#include "app/hud/ui_fix_main.h"

#include <algorithm>
#include <cmath>

#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/board.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "app/services/audio_manager.h"
#include "app/services/device_manager.h"
#include "art/rising_text.h"
#include "core/channels.h"
#include "core/constant.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/drawing/sprites.h"
#include "platform/random.h"
#include "platform/resource_manager.h"
#include "platform/screen/theme.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "save/datasave_manager.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"

namespace {
constexpr float Unit = 100;  // icons fly by measures of the world

// An icon on its way.
class UIDummy : public Visual {
  public:
    explicit UIDummy(const Sprite* sprite) : sprite(sprite) {}
    void Draw(Painter& painter) override { sprite->Draw(painter, {}, 64); }

    // The icon jumps out of where it was earned, rests for a moment, and flies into its slot.
    Routine Loot(Ref<Object> end, Callback<> arrived) {
        auto sign = [] { return Random::Chance(0.5) ? 1.f : -1.f; };
        // The spot lies 7.5 to 42.5 to either side and 15 to 85 above or below the start, so the
        // icons scatter and none stays on the middle.
        Vec2 spot =
            Host().Place + Vec2{static_cast<float>(Random::Number(0.15f, 0.85f)) * sign() * 0.5f * Unit,
                                static_cast<float>(Random::Number(0.15f, 0.85f)) * sign() * Unit};
        Tweens::Jump(&Host(), spot, 3 * Unit, 1, 0.5f).Ease(Ease::OutQuad).RealTime();
        // The jump takes 0.5 s of this, which leaves 0.4 s of rest.
        co_yield Seconds(0.9);
        float seconds = static_cast<float>(Random::Number(0.5f, 1.f));
        // The target may have gone during the rest. The icon then stays where it is, but still
        // reports its arrival, since the layer is removed only after the last report.
        if (end) {
            Vec2 target = CanvasPlace(*end) - CanvasSize / 2;
            Tweens::Jump(&Host(), target, 0.5f * Unit, 1, seconds).Ease(Ease::InQuad).RealTime();
        }
        co_yield Seconds(seconds);
        arrived();
        Host().Destroy();
    }

    Routine Earn(Ref<Object> end, double wait, Callback<> arrived) {
        // Hidden until its turn: icons that wait 0.04 s more than the one before follow each other
        // in a line instead of lying in one heap.
        Host().Alpha = 0;
        co_yield Seconds(wait);
        Host().Alpha = 1;
        if (end)
            Tweens::Jump(&Host(), CanvasPlace(*end) - CanvasSize / 2, 0.5f * Unit, 1, 0.5f)
                .Ease(Ease::InQuad)
                .RealTime();
        co_yield Seconds(0.5);
        arrived();
        Host().Destroy();
    }

  private:
    const Sprite* sprite;
};
}  // namespace

// --- A slot.

void UIFixItem::OnCreate() {
    RegisterListener<EventID::ChangeCurrency>({this, &UIFixItem::OnChangeCurrency});
    // Starts at the balance, so a new slot doesn't count up from 0.
    shown = DataManager::Save->User.Currency[Type];
}

void UIFixItem::OnChangeCurrency(CurrencyType type) {
    if (type == Type) Count();
}

void UIFixItem::Hold(double amount) {
    // An amount of 0 would count as a release, so callers hold only amounts above 0. A release
    // without a hold leaves both fields at 0.
    holds = std::max(0, holds + (amount > 0 ? 1 : -1));
    held = holds > 0 ? held + amount : 0;  // sums of large numbers leave crumbs
    // Takes the number back if it has already run ahead. With 100 shown and 50 just booked, the
    // balance is 150 and the number stays at 100; the release then lets it count to 150.
    shown = std::min(shown, DataManager::Save->User.Currency[Type] - held);
    Count();
}

void UIFixItem::Count() {
    // Large steps are counted; in full numbers a float is too coarse to count up to them exactly.
    double balance = DataManager::Save->User.Currency[Type] - held, from = shown;
    // Only one count may run, or two would write shown in turn. The new one sets out from the
    // number now on screen; its goal is fixed here, so a later change of balance or hold needs
    // another Count.
    Tweens::Kill(this);
    Tweens::Value(this, 0, 1, 0.3f,
                  {this, [this, from, balance](
                             float part) { shown = part < 1 ? from + (balance - from) * part : balance; }})
        .RealTime();
}

void UIFixItem::Arrived() {
    Host().Scale = {1.08f, 0.92f};
    Tweens::Scale(&Host(), {1, 1}, 0.18f).Ease(Ease::OutBack).RealTime();
}

UIFixItemCoin::UIFixItemCoin() : UIFixItem(Utils::SetCurrency()) {}
void UIFixItemCoin::OnClick() {
    if (!DeviceManager::S()->InBlackList) return;
    UserSave& user = DataManager::Save->User;
    const double balance = user.Currency[Type];
    // Doubles the balance, 250 to 500. An empty purse can't be doubled and gets 100.
    user.AddCurrency(Type, balance > 0 ? balance : 100, "Cheat", "");
    user.Save();
}

// Decides both whether the plus is drawn and whether a tap opens the shop, so the two agree.
bool UIFixItemDiamond::CanAdd() const {
    return MainGameScene::Offers<UIShop>() && Tutorials::S().IsComplete(Lesson::Shop) &&
           DataManager::Save->Mode != GameMode::MiniGame;
}
void UIFixItemDiamond::OnClick() {
    if (CanAdd()) MainGameScene::S()->Show<UIShop>({ShopStatus::Gem});
}

void UIFixItemWater::OnClick() {
    MainGameScene::S()->Show<UIWaterSupplyStation>();
}

void UIFixItem::Draw(Painter& painter) {
    Vec2 size = Host().Size;
    painter.Fill({}, Theme::SmallShadow(Shape::Box(size, size.y / 2, Theme::Line)));
    painter.Fill({}, Shape::Box(size - Vec2{8, 8}, size.y / 2 - 4, Theme::Panel));
    float icon = size.y - 10;
    ResourceManager::LoadSprite("Currency", Utils::GetCurrency(Type))
        ->Draw(painter, {-size.x / 2 + icon / 2 + 6, 0}, icon);
    // The text is centred in what the icon and the plus leave. In a slot of 309 by 74 the icon
    // takes 64: without a plus the text moves 32 to the right and has 205, with one it moves 4 and
    // has 149.
    float plus = CanAdd() ? 56 : 0;
    if (plus > 0) {
        Vec2 at{size.x / 2 - 37, 0};
        Theme::FillRaised(painter, at, {plus, plus}, plus / 2, Theme::Green);
        Theme::DrawMark(painter, Theme::Mark::Plus, at, 34);
    }
    Theme::WriteFitted(painter, Says(), {(icon - plus) / 2, 0}, {.Size = Theme::AmountText},
                       size.x - icon - plus - 40);
}

std::string UIFixItem::Says() const {
    // Spending while an amount is held can push the number below 0: a balance of 30 with 50 held
    // gives -20, shown as 0.
    return MathExtension::Show(std::max(shown, 0.));
}

// --- The bar.

void UIFixMain::OnCreate() {
    evtPaid.AddListener({this, &UIFixMain::OnPaid});
    evtTipped.AddListener({this, &UIFixMain::OnTipped});
    const bool board = DataManager::Save->Mode == GameMode::MiniGame;
    // The first item must be the one at 178: an event's currency hides items[0] and stands in the
    // same place.
    items = {board ? Add<UIFixItemWater>("water", 178, 309) : Add<UIFixItemCoin>("coins", 178, 309),
             Add<UIFixItemDiamond>("diamonds", 476, 236)};
}

template <class Item, class... Args>
UIFixItem* UIFixMain::Add(const std::string& name, float x, float width, Args... args) {
    Object* slot = Object::New(name, &Host());
    // x and 66 give the slot's middle from the upper left corner of the canvas, while Place counts
    // from the canvas centre.
    slot->Place = Vec2{x, 66} - CanvasSize / 2;
    slot->Size = {width, 74};
    return slot->Add<Item>(args...);
}

UIFixItem* UIFixMain::Slot(CurrencyType type) const {
    // The extra slot comes first, and hidden ones are passed over: while an event's currency
    // covers the coins, coins have no slot here.
    if (extraCurrency && extraCurrency->Type == type) return extraCurrency;
    for (const Ref<UIFixItem>& item : items)
        if (item->Type == type && item->Host().ActiveSelf()) return item;
    return nullptr;
}

void UIFixMain::ShowExtraCurrency(CurrencyType type) {
    // Clears an earlier extra slot first, so a second call replaces it instead of laying another
    // on top.
    RemoveExtraCurrency();
    ShowHideStatProfit(false);
    items[0]->SetActive(false);
    extraCurrency = Add<UIFixItem>("extra", 178, 309, type);
}

void UIFixMain::RemoveExtraCurrency() {
    if (!extraCurrency) return;
    extraCurrency->Host().Destroy();
    items[0]->SetActive(true);
    ShowHideStatProfit(true);
}

void UIFixMain::ShowHideStatProfit(bool show) {
    if (Profit) Profit->SetActive(show);
}

void UIFixMain::Loot(const CurrencyData& data, const std::string& location, const std::string& locationId,
                     const LootFlight& flight) {
    UserSave& user = DataManager::Save->User;
    // Booked before Fly, because Hold subtracts from the new balance. The other way round, 100
    // would drop to 50 while 50 is on its way.
    user.AddCurrency(data.Type, data.Value, location, locationId);
    user.Save();
    Fly(data, flight);
}

void UIFixMain::Fly(const CurrencyData& data, LootFlight flight) {
    // A target given by the caller wins, then the slot, then a button that keeps this currency.
    // The hold is taken only for a slot found here and a value above 0, just when the flight below
    // will start and can release it.
    if (UIFixItem* slot = Slot(data.Type); !flight.End && slot && data.Value > 0) {
        flight.End = &slot->Host();
        slot->Hold(data.Value);
    }
    auto* main = UIMainGame::S();
    if (UIButton* keeper = main ? main->KeeperOf(data.Type) : nullptr; !flight.End && keeper)
        flight.End = &keeper->Pos();
    Fly(data.Value, Utils::GetCurrency(data.Type), flight);
}

// While a window is open, no coins fly; only the number grows.
void UIFixMain::OnPaid(const CurrencyData& data, Object* from) {
    // Payments within 0.8 s of the last flight add no icons, so a busy moment doesn't fill the
    // screen; a flight of six is over in about 0.7 s.
    if (Time::Real() - earned < 0.8 || !MainGameScene::S()->Open().empty()) return;
    earned = Time::Real();
    Fly(data, {.Start = from, .Earned = true});
}

void UIFixMain::OnTipped(const CurrencyData& data, Object* from) {
    Fly(data, {.Start = from, .Earned = Constant::CurrencyCoin.Has(data.Type)});
}

void UIFixMain::Fly(double value, const std::string& sprite, const LootFlight& flight) {
    // A heap that was tapped is gone in the next frame.
    const Vec2 from = flight.Start ? CanvasPlace(*flight.Start) - CanvasSize / 2 : Vec2{0, -100};
    if (flight.End && value > 0)
        Routines::StartFor(this, Fly(value, sprite, from, flight.End, flight), Segment::Real);
}

// Takes its arguments by value, since a reference could be dead once the routine resumes. For the
// same reason it uses from and end, not the plain pointers Start and End inside flight.
Routine UIFixMain::Fly(double value, std::string sprite, Vec2 from, Ref<Object> end, LootFlight flight) {
    co_yield NextFrame();
    MainGameScene* scene = MainGameScene::S();
    if (!scene || !end) co_return;
    Object* sky = scene->NewLayer(flight.Earned ? "earned" : "won", Layer::Flying);
    if (!flight.Earned && !sprite.starts_with("Piggy") && Host().ActiveInScene())
        RiseText(sky, from, "+" + MathExtension::Show(value));
    // One icon for each unit begun, at most ten: 2.5 gives 3, and 500 gives 10. The caller has
    // made sure that value is above 0, so at least one icon will arrive and finish the flight.
    const int count = flight.Earned ? 6 : static_cast<int>(std::ceil(std::min(value, 10.)));
    // Shared by all copies of the callback, which outlive this routine. Icons land in random
    // order, so arrivals are counted rather than numbered.
    auto arrived = std::make_shared<int>(0);
    Callback<> arrive(this, [arrived, count, value, flight, end, layer = Ref<Object>(sky)] {
        flight.Complete();
        if (!flight.Earned) AudioManager::Play("Hr_gui_coin");  // earned coins were heard already
        // The target can be a button instead of a slot; then there is no hold to release. A slot
        // gets the whole value back with the first icon and counts up while the others land.
        if (auto* slot = end ? end->Get<UIFixItem>() : nullptr) {
            slot->Arrived();
            if (*arrived == 0) slot->Hold(-value);
        }
        if (++*arrived < count) return;
        flight.CompleteEnd();
        if (layer) layer->Destroy();
    });
    for (int i = 0; i < count; i++) {
        Object* icon = Object::New("icon", sky);
        icon->Place = from;
        auto* dummy = icon->Add<UIDummy>(ResourceManager::LoadSprite("Currency", sprite));
        Routines::StartFor(dummy,
                           flight.Earned ? dummy->Earn(end, 0.04 * i, arrive) : dummy->Loot(end, arrive),
                           Segment::Real);
    }
}

// --- What was given.

void Loot::Fly(const LootData& reward, Object* from) {
    MainGameScene* scene = MainGameScene::S();
    if (!scene) return;
    if (const auto* currency = reward.As<CurrencyData>()) scene->Fix->Fly(*currency, {.Start = from});
    const auto* key = reward.As<KeyData>();
    const auto* essence = reward.As<PotionData>();
    auto* main = UIMainGame::S();
    // Currencies have been dealt with above. Keys and essences have no slot and fly to a button;
    // other rewards show nothing here.
    if ((!key && !essence) || !main) return;
    UIButton* shop = main->Find("btnShop");  // the shop holds the chests, and what belongs to the board
    if (!shop || !shop->ActiveSelf()) shop = main->Find("btnFreeChest");
    const std::string sprite(key ? EnumName(key->Type) : EnumName(essence->Type));
    if (shop && shop->ActiveSelf()) scene->Fix->Fly(reward.GetValue(), sprite, {from, &shop->Pos()});
}

void Loot::Fly(const std::vector<LootData>& rewards) {
    for (const LootData& reward : rewards) Fly(reward);
}

void Loot::Present(const std::vector<LootData>& rewards, Object* from) {
    MainGameScene* scene = MainGameScene::S();
    if (!scene) return;
    // One reward without a visible slot sends the whole list to the popup, so coins with a key are
    // shown together there. An empty list passes the test and shows nothing.
    const bool purses = std::ranges::all_of(rewards, [&](const LootData& reward) {
        const auto* currency = reward.As<CurrencyData>();
        return currency && scene->Fix->Slot(currency->Type);
    });
    if (!purses) return void(scene->Show<UILoot>({rewards}));
    for (const LootData& reward : rewards) Fly(reward, from);
}
