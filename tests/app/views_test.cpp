/*
 * Checks the life of views in the main scene: how they are offered, made, shown, filled again,
 * stacked and closed, and also how prices, toasts and flying loot follow the purse. The small
 * views at the top count their calls or stand for a popup or a view with several names. The
 * fixture offers the plain view and the popup, and a view has to be offered before the scene can
 * show it. Time moves only through Driver::Pass, so many steps need a pass before a tap or a
 * check.
 */
#include "app/blocks/price_button.h"
#include "app/fixture.h"
#include "app/hud/ui_fix_main.h"
#include "app/screens/requests/shop.h"
#include "app/screens/ui_confirm.h"
#include "core/channels.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "platform/world/engine.h"
#include "save/purse/user_save.h"

// A specialisation has to be declared before its first use, so the requests precede the views.
// UIPlain and UIOther ask for nothing, hence the empty ones.
template <>
struct Request<class UIPlain> {};
template <>
struct Request<class UIOther> {};
struct MonthRequest {
    int Month;
    // Tells whether a request means the view with this number: a request for month 3 fits
    // UISpring, one for month 12 fits neither of the two names.
    bool Is(int month) const { return Month == month; }
};
template <>
struct Request<class UISeason> : MonthRequest {};

// Counts how often its hooks run, so that tests can tell a view that is made anew from one that is
// shown again.
class UIPlain : public UIView {
  public:
    SHOWS(Text, txtTitle, txtHello)
    int Inits = 0, Shows = 0, Fills = 0, Hides = 0;
    void Show() override {
        UIView::Show();
        Shows++;
    }

  protected:
    void Init() override {
        Inits++;
        // Registered in Init, which runs once per view, and not in Show, which runs at each
        // opening.
        LookAgain({EventID::NextDay, evtOpenDish});
    }
    void Fill() override { Fills++; }
    void OnHide() override { Hides++; }
};
// Being an IPopup is what sets it apart from UIPlain: the start of a tutorial closes it and leaves
// the other open.
class UIOther : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle, txtHello)
};
class UISeason : public UIView {
  public:
    SHOWS(Text, txtTitle, txtHello)
    Request<UISeason> Asked;
};
// Both names share the base UISeason and differ in their number, which a request for UISeason is
// matched against.
class UISpring : public Named<UISeason, 3> {};
class UIAutumn : public Named<UISeason, 9> {};

namespace {
class Views : public ScreensTest {
  protected:
    void SetUp() override {
        ScreensTest::SetUp();
        MainGameScene::Offer<UIPlain, UIOther>();
    }
};
}  // namespace

TEST_F(Views, StayWhereTheyAreWhenTheCameraMoves) {
    Vec2 before = CanvasPlace(scene->Fix->Slot(CurrencyType::Coin)->Host());
    Camera::Position = {0, 2};
    EXPECT_EQ(CanvasPlace(scene->Fix->Slot(CurrencyType::Coin)->Host()), before);
}

TEST_F(Views, AreMadeOnceAndShownAgain) {
    auto* view = scene->Show<UIPlain>();
    EXPECT_EQ(scene->View<UIPlain>(), view);
    scene->Hide<UIPlain>();
    // Hiding what is already hidden does nothing, so Hides stays at 1.
    scene->Hide<UIPlain>();
    EXPECT_FALSE(scene->IsShow<UIPlain>());
    EXPECT_FALSE(scene->IsShow<UIOther>());
    EXPECT_EQ(scene->Show<UIPlain>(), view);
    EXPECT_EQ(view->Inits, 1);
    EXPECT_EQ(view->Shows, 2);
    EXPECT_EQ(view->Hides, 1);
}

TEST_F(Views, LookAgainWhileTheyAreOpen) {
    auto* view = scene->Show<UIPlain>();
    for (const char* language : {"German", "English"}) {
        Terms::SetLanguage(language);
        PostEvent<EventID::NextDay>();
        evtOpenDish.Raise(0);
        // Four in both rounds: one fill for Show, then one each for the language, the new day and
        // the dish. In the second round the view is hidden, and the same three signals must add
        // nothing.
        EXPECT_EQ(view->Fills, 4);
        view->Hide();
    }
}

TEST_F(Views, OfSeveralNamesOpenAsTheOneThatIsMeant) {
    MainGameScene::Offer<UISpring, UIAutumn>();
    // Asked for by its base, with month 3, the view that opens is the one named with 3.
    UISeason* spring = scene->Show<UISeason>({{3}});
    EXPECT_TRUE(dynamic_cast<UISpring*>(spring));
    EXPECT_TRUE(scene->IsShow<UISpring>() && scene->IsShow<UISeason>() && !scene->IsShow<UIAutumn>());
    spring->Hide();
    // Shown by its own name without a request, the view still knows its month, as the number comes
    // from the name.
    EXPECT_EQ(scene->Show<UIAutumn>()->Asked.Month, 9);
    EXPECT_TRUE(scene->IsShow<UIAutumn>() && scene->IsShow<UISeason>() && !scene->IsShow<UISpring>());
    // Hiding by the base reaches the named view that is open.
    scene->Hide<UISeason>();
    EXPECT_FALSE(scene->IsShow<UIAutumn>());
    // Month 12 matches neither 3 nor 9, so a view of its own is made, distinct from both named
    // ones.
    UISeason* winter = scene->Show<UISeason>({{12}});  // has no name of its own
    EXPECT_TRUE(winter && winter != spring && winter != scene->Show<UIAutumn>());
    // The spring view made at the start is kept and comes back as the same object.
    EXPECT_EQ(scene->Show<UISpring>(), spring);
}

TEST_F(Views, OpenNothingThatTheProgramDoesNotHave) {
    EXPECT_FALSE(MainGameScene::Offers<UIShop>());
    // A view that was not offered gives null instead of an error, and asking for it or hiding it
    // is harmless.
    EXPECT_FALSE(scene->Show<UIShop>({ShopStatus::Gem}));
    EXPECT_FALSE(scene->IsShow<UIShop>());
    scene->Hide<UIShop>();
    EXPECT_TRUE(scene->Open().empty());
}

TEST_F(Views, TheBackKeyClosesTheLatestThenAsksToQuit) {
    scene->Show<UIPlain>();
    scene->Show<UIOther>();
    Driver::Pass(0.5);
    for (bool lesson : {true, false}) {  // nobody walks out of one
        scene->LockTutorial = lesson;
        // A tap beside the popup. During a lesson it must stay open; in the second round the same
        // tap closes it.
        Touch::Press({40, 300});
        Touch::Release({40, 300});
        EXPECT_EQ(scene->IsShow<UIOther>(), lesson);
    }
    // The tap has closed the popup, so it is opened again to lie above UIPlain. Back then closes
    // one window per press, the latest first.
    scene->Show<UIOther>();
    Touch::Back();
    EXPECT_FALSE(scene->IsShow<UIOther>());
    Touch::Back();
    EXPECT_FALSE(scene->IsShow<UIPlain>());
    scene->LockTutorial = true;
    // No window is left, but a lesson is running, so the question whether to quit must not appear.
    Touch::Back();
    EXPECT_FALSE(scene->IsShow<UIConfirm>());
    scene->LockTutorial = false;
    Touch::Back();
    ASSERT_TRUE(scene->IsShow<UIConfirm>());
    Driver::Pass(0.5);
    Driver::Tap("buttonNo");
    EXPECT_FALSE(scene->IsShow<UIConfirm>());
    // Answering no closes the question and nothing else; Back has to ask anew before yes can end
    // the program.
    EXPECT_FALSE(Engine::Closing());
    Touch::Back();
    Driver::Pass(0.5);
    Driver::Tap("buttonYes");
    EXPECT_TRUE(Engine::Closing());
}

TEST_F(Views, TutorialsClosePopupsOnly) {
    scene->Show<UIPlain>();
    scene->Show<UIOther>();
    PostEvent<EventID::StartTutorial>(3);
    EXPECT_FALSE(scene->IsShow<UIOther>());
    EXPECT_TRUE(scene->IsShow<UIPlain>());
}

// One at a time, the next one by itself. What opens nothing, or fails, holds up nobody; lessons wait.
TEST_F(Views, StartPopupsComeInTheirOrder) {
    using Start = MainGameScene::Start;
    // Offered first but opened last of the two that show something: the order comes from the Start
    // value and not from the order of these calls.
    MainGameScene::OfferStart(Start::Reward, [](MainGameScene& at) { at.Show<UIOther>(); });
    MainGameScene::OfferStart(Start::Package, [](MainGameScene&) {});
    MainGameScene::OfferStart(Start::Booster, [](MainGameScene&) { throw std::runtime_error("sold out"); });
    MainGameScene::OfferStart(Start::Offline, [](MainGameScene& at) { at.Show<UIPlain>(); });
    PostEvent<EventID::StartGameSuccess>();
    bool clear = false;
    // Must run only when the last start popup has been closed. While UIOther is still open, clear
    // is expected to be false.
    scene->WhenClear({scene.Get(), [&] { clear = true; }});
    Driver::Pass(0.1);
    EXPECT_TRUE(scene->IsShow<UIPlain>() && !scene->IsShow<UIOther>());
    scene->Hide<UIPlain>();
    Driver::Pass(0.1);
    EXPECT_TRUE(scene->IsShow<UIOther>() && !clear);
    EXPECT_NE(Log::Errors().find("sold out"), std::string_view::npos);
    scene->Hide<UIOther>();
    Driver::Pass(0.1);
    EXPECT_TRUE(clear && scene->Open().empty());
}

TEST_F(Views, TheLatestWindowLiesOnTop) {
    scene->Show<UIPlain>();
    scene->Show<UIOther>();
    // UIPlain is already open beneath UIOther. Showing it again must lift it, or the tap on its
    // close button would land on the window above.
    scene->Show<UIPlain>();
    Driver::Pass(0.5);
    Driver::Tap("UIPlain/btnClose");
    EXPECT_TRUE(scene->IsShow<UIOther>() && !scene->IsShow<UIPlain>());
}

TEST_F(Views, APriceFollowsThePurse) {
    UserSave& user = DataManager::Save->User;
    // Half the price of 10, so the first tap that counts is refused.
    user.SetCurrency(CurrencyType::Diamond, 5);
    auto* button = Object::New("btnBuy", scene->NewLayer("test", Layer::Popups))->Add<UIButtonCurrency>();
    button->Host().Size = {400, 100};
    int bought = 0;
    button->Sell({.Price = CurrencyData{CurrencyType::Diamond, 10}, .Rewards = {KeyData{KeyType::Golden, 1}}},
                 {button, [&] { bought++; }});
    // Comes with no pass after the button appeared, and must be ignored: neither a purchase nor a
    // toast.
    Driver::Tap("btnBuy");  // meant for what stood there before
    EXPECT_FALSE(Driver::Sees("toast"));
    Driver::Pass(0.5);
    Driver::Tap("btnBuy");
    EXPECT_EQ(bought, 0);
    EXPECT_EQ(Driver::Read("toasts"), "You don't have enough diamonds");
    user.AddCurrency(CurrencyType::Diamond, 15, "Test", "");
    // Two taps with no time between them buy once: 5 + 15 = 20, less 10 leaves 10 diamonds and one
    // key. A second purchase would leave 0.
    for (int tap = 0; tap < 2; tap++) Driver::Tap("btnBuy");
    EXPECT_EQ(bought, 1);
    EXPECT_EQ(user.Currency[CurrencyType::Diamond], 10);
    EXPECT_EQ(user.Keys[KeyType::Golden], 1);
    button->Host().Destroy();
    auto* opens = Object::New("btnOpen", scene->NewLayer("test", Layer::Popups))->Add<UIButtonKey>();
    opens->Sell({.Price = KeyData{KeyType::Golden, 2}}, {});
    // The purse holds the one key bought above and the price is two, so this button hides itself
    // instead of refusing the tap. The second key brings it back without another call to Sell.
    EXPECT_FALSE(opens->Host().ActiveSelf());
    user.IncreaseKey(KeyType::Golden, 1);
    EXPECT_TRUE(opens->Host().ActiveSelf());
}

// Whoever is killed while a bought chest opens has neither paid for it nor lost it.
TEST_F(Views, APaymentIsStoredWithWhatComesOfIt) {
    UserSave& user = DataManager::Save->User;
    user.SetCurrency(CurrencyType::Diamond, 5);
    user.Save();
    auto stored = [] { return Store::GetText(Store::GetText("SavePath") + "/Save/User"); };
    const std::string before = stored();
    auto* button = Object::New("btnBuy", scene->NewLayer("test", Layer::Popups))->Add<PriceButton>();
    // The price takes all five diamonds and the callback fails, which stands for the program
    // ending in the middle of a purchase.
    button->Sell({.Price = CurrencyData{CurrencyType::Diamond, 5}},
                 {button, [] { throw std::runtime_error("killed"); }});
    Driver::Pass(0.5);
    EXPECT_ANY_THROW(button->Pay());
    // Two empty texts would be equal as well, so this makes sure that there was something stored
    // to compare.
    EXPECT_FALSE(before.empty());
    // The stored purse must still be the one from before, so nothing may be written between taking
    // the price and the end of the callback.
    EXPECT_EQ(stored(), before);
}

TEST_F(Views, AToastTellsWhatHasCome) {
    scene->Toast->ShowCurrency({CurrencyType::Diamond, 1500});
    EXPECT_EQ(Driver::Read("toasts"), "💎 +" + MathExtension::Show(1500));
}

// The purse is filled at once; icons only show it.
TEST_F(Views, WhatIsGivenIsThereBeforeItFlies) {
    UserSave& user = DataManager::Save->User;
    double before = user.Currency[CurrencyType::Diamond];
    int icons = 0, ends = 0;
    LootFlight flight;
    flight.Complete = {scene.Get(), [&] { icons++; }};
    flight.CompleteEnd = {scene.Get(), [&] { ends++; }};
    // An amount of 2.5 sends three icons, the fraction getting one of its own. Complete runs for
    // each icon, CompleteEnd once after them.
    scene->Fix->Loot({CurrencyType::Diamond, 2.5}, "Test", "Test", flight);
    // Checked before time passes: the purse must not wait for the icons to land.
    EXPECT_GT(user.Currency[CurrencyType::Diamond], before + 2);
    Driver::Pass(3);
    EXPECT_EQ(icons, 3);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(Driver::Read("diamonds"), MathExtension::Show(user.Currency[CurrencyType::Diamond]));
    // A tip comes from its table, where nothing is left of it.
    Object* heap = Object::New("heap", scene->NewLayer("test", Layer::Popups));
    heap->Place = {-300, 400};
    // The heap is destroyed right after this call, so its place has to be read while the event is
    // raised. After 0.05 seconds the icon may have flown at most 60 from there.
    evtTipped.Raise({CurrencyType::Diamond, 1}, heap);
    heap->Destroy();
    Driver::Pass(0.05);
    EXPECT_NEAR(Driver::Find("won/icon").Place.x, -300, 60);
}
