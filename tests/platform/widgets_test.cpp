/*
 * Opens small sample screens on a hidden display and checks by their measured places that widgets
 * are laid out, filled, touched and scrolled as declared. The sample classes name their elements
 * with the SHOWS and TAPS macros, fill them in OnCreate and fill list cells in onUpdateItem. A
 * test gets its screen from the fixture, which makes the canvas first and fails the test
 * afterwards if an error was logged. Places are compared in canvas units, where 540 is the middle
 * across. After showing, hiding or recounting elements the tests let some time pass before they
 * measure.
 */
#include "platform/screen/widgets.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "platform/devices/display.h"
#include "platform/devices/driver.h"
#include "platform/log.h"
#include "platform/screen/layout.h"
#include "platform/world/engine.h"

namespace {
struct Day {
    const char *Icon, *Amount;
    CellState State;
};
constexpr Day Days[] = {{"🪙", "500", CellState::Done},   {"💎", "5", CellState::Done},
                        {"🪙", "2k", CellState::Current}, {"🔑", "1", CellState::Normal},
                        {"🪙", "5k", CellState::Normal},  {"💎", "15", CellState::Normal},
                        {"🎁", "1", CellState::Special}};

class UIItemDay : public Panel {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtDay, txtAmount)
    void onUpdateItem(int index) override {
        // The index is not checked, so the list may not be given more cells than Days has entries.
        const Day& day = Days[index];
        imgIcon->SetGlyph(day.Icon);
        // People count from one: index 0 reads Day 1, while index 2 holds the current state and
        // reads Today.
        txtDay->Set(day.State == CellState::Current ? "Today" : "Day " + std::to_string(index + 1));
        txtAmount->Set(day.Amount);
        SetState(day.State);
    }
};

// Stands as an element inside other panels, so its owner fills it through Set instead of an index.
class UIAmount : public Panel {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtAmount)
    void Set(const char* icon, const char* amount) {
        imgIcon->SetGlyph(icon);
        txtAmount->Set(amount);
    }
};

// No title is set here: the tests expect Daily Reward, made from the class name. Of the two
// buttons they expect Claim, named last, to be the wide one at the right.
class UIDailyReward : public Screen {
  public:
    SHOWS(Text, txtCountdown, txtHint)
    SHOWS(List<UIItemDay>, listDays)
    SHOWS(ProgressBar, barMonth)
    SHOWS(Text, txtToday)
    SHOWS(UIAmount, coins, stars)
    TAPS(ClaimAd, Claim)
    int Claimed = 0;

  protected:
    void OnCreate() override {
        txtCountdown->Set("Next reward in 13:24:05");
        txtHint->Set("Come back every day for more!");
        listDays->SetCount(7);
        // The f makes this a division of floats, 0.6; with two whole numbers it would be 0.
        barMonth->Set(12 / 20.f);
        barMonth->SetText("12 / 20");
        barMonth->SetLabel("This month");
        barMonth->SetRemark("8 days to go");
        barMonth->SetReward("🎁");
        txtToday->Set("Today you get");
        coins->Set("🪙", "2k");
        stars->Set("⭐", "1");
    }
};
// One for this and two for the ad, so the sum tells which handlers ran: tapping both gives 3.
void UIDailyReward::Claim() {
    Claimed++;
}
void UIDailyReward::ClaimAd() {
    Claimed += 2;
}

class UIUpgradeItem : public Panel {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtTitle, txtDesc)
    SHOWS(UIAmount, price)
    TAPS(Buy)
    void onUpdateItem(int index) override {
        // A cell is used again for other items, so each call sets all that differs from item to
        // item.
        imgIcon->SetGlyph(index % 2 ? "🍕" : "🥤");
        txtTitle->Set("Secret sauce " + std::to_string(index + 1));
        // Indexes 0, 3, 6 and so on get the long text, so the rows must cope with both lengths.
        txtDesc->Set(index % 3 ? "Profit of pizza +100 %"
                               : "All guests pay twice as much for every pizza they eat");
        price->Set("🪙", "1.2k");
    }
};
// A tap leaves its trace in the title, where it can be told from the Secret sauce that
// onUpdateItem writes.
void UIUpgradeItem::Buy() {
    txtTitle->Set("Bought");
}
class UIUpgrades : public Screen {
  public:
    SHOWS(Tabs, tabs)
    SHOWS(ProgressBar, barPiggy)
    SHOWS(List<UIUpgradeItem>, listUpgrades)
    TAPS(OpenMap)

  protected:
    void OnCreate() override {
        tabs->SetItems({"Offers", "Diamonds", "Chests", "Coins", "Keys"});
        barPiggy->Set(0.4f);
        barPiggy->SetText("40 / 100");
        listUpgrades->SetCount(60);
    }
};
// TAPS declares the handler and binds a button to it, so a body must exist even where the test
// needs no effect.
void UIUpgrades::OpenMap() {}

class UIConfirm : public Screen {
  public:
    SHOWS(Text, txtTittle, txtDescription)
    TAPS(OnClickNo, OnClickYes)

  protected:
    void OnCreate() override {
        txtTittle->Set("Quit game?");
        txtDescription->Set(
            "Your restaurant goes on without you for a while, and your staff will save what they earn.");
    }
};
void UIConfirm::OnClickNo() {}
void UIConfirm::OnClickYes() {}

class UISetting : public Screen {
  public:
    SHOWS(Switch, btnMusic, btnSound)
    SHOWS(InputField, inputCode)
    SHOWS(DropDown, dropLanguage)
    SHOWS(Text, txtId, txtVersion)
    TAPS(Login, Rate, CopyId, ContactEmail, DeleteAccount)

  protected:
    void OnCreate() override {
        // Two entries let a single tap on the field lead from English to Deutsch.
        dropLanguage->SetItems({"English", "Deutsch"});
        txtId->Set("ID: 1234");
        txtVersion->Set("Version 1.0");
        btnMusic->Set(true);
    }
};
void UISetting::Login() {}
void UISetting::Rate() {}
void UISetting::CopyId() {}
void UISetting::ContactEmail() {}
void UISetting::DeleteAccount() {}

// Declares no button of its own; the tests still find a btnOk that closes it.
class UIMessage : public Screen {
  public:
    SHOWS(Image, imgDish)
    SHOWS(Text, txtText)

  protected:
    void OnCreate() override {
        imgDish->SetGlyph("🍜");
        txtText->Set("Noodles are ready to be served!");
    }
};

class UIOffer : public Panel {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtAmount)
    SHOWS(Text, txtPrice)
    SHOWS(Object, objBest)
    TAPS(Buy)
    void onUpdateItem(int index) override {
        imgIcon->SetGlyph("💎");
        txtAmount->Set(std::to_string(80 * (index + 1)));
        txtPrice->Set("0.99 €");
        // Set for each index, false included, because a cell used again would otherwise keep the
        // badge of the item it showed before.
        objBest->SetActive(index == 4);
    }
};
void UIOffer::Buy() {}
class UIShop : public Screen {
  public:
    SHOWS(List<UIOffer>, listOffers)

  protected:
    void OnCreate() override { listOffers->SetCount(6); }
};

// Has no onUpdateItem, because it stands in no list: the screen that holds it fills the parts
// directly.
class UIStat : public Panel {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtTitle, txtValue)
};
class UIMission : public Panel {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtTitle)
    SHOWS(ProgressBar, bar)
    SHOWS(Object, objDone)
    SHOWS(UIAmount, reward)
    TAPS(Claim)
    void onUpdateItem(int index) override {
        imgIcon->SetGlyph("🍜");
        txtTitle->Set("Serve 20 noodles");
        // Three missions give 0, 0.3 and 0.6, while the text on the bar stays the same.
        bar->Set(0.3f * index);
        bar->SetText("6 / 20");
        reward->Set("💎", "5");
        objDone->SetActive(index == 2);
    }
};
void UIMission::Claim() {}
class UIChest : public Panel {
  public:
    SHOWS(Text, txtName)
    SHOWS(Image, imgChest)
    SHOWS(Object, objLock)
    TAPS(Open, WatchAd)
    void onUpdateItem(int index) override {
        txtName->Set("Golden");
        imgChest->SetGlyph("🎁");
        objLock->SetActive(index == 1);
        // TAPS also makes a member for the button, named after the handler with Button added.
        // Three of the four chests hide it, and ExpectTidy passes over hidden elements.
        WatchAdButton->SetActive(index == 2);
    }
};
void UIChest::Open() {}
void UIChest::WatchAd() {}
// Holds more than fits between head and buttons, which makes it the sample for scrolling: the
// chests begin out of sight.
class UIStaffInfo : public Screen {
  public:
    SHOWS(Text, txtName, txtDesc)
    SHOWS(Image, imgA, imgB)
    SHOWS(UIStat, statSpeed, statProfit)
    SHOWS(List<UIMission>, listMissions)
    SHOWS(List<UIChest>, listChests)
    SHOWS(ScrollView, scroll)
    TAPS(Upgrade, Dismissal, Skills, WatchAd)

  protected:
    void OnCreate() override {
        txtName->Set("Rosa the chef");
        txtDesc->Set(
            "Rosa learned to cook from her grandmother, who had a small restaurant by the sea. She is "
            "never late, never in a bad mood, and her soup has made even critics cry. She likes cats, "
            "long walks and very, very hot peppers, which she grows on her balcony.");
        imgA->SetGlyph("🍕");
        imgB->SetGlyph("🍜");
        for (UIStat* stat : {statSpeed.Get(), statProfit.Get()}) {
            stat->imgIcon->SetGlyph("⏰");
            stat->txtTitle->Set("Speed");
            stat->txtValue->Set("+15%");
        }
        listMissions->SetCount(3);
        listChests->SetCount(4);
    }
};
void UIStaffInfo::Upgrade() {}
void UIStaffInfo::Dismissal() {}
void UIStaffInfo::Skills() {}
void UIStaffInfo::WatchAd() {}

// What can be seen of it: the rest is scrolled out of sight.
Rect AreaOf(const Object& object) {
    Rect area = Rect::Around(CanvasPlace(object), object.Size);
    // Each ancestor that clips cuts the area down further, so nested frames add up. An object from
    // y 100 to 150 in a frame from 120 to 320 keeps y 120 and height 30.
    for (const Object* above = object.Parent(); above; above = above->Parent()) {
        if (!above->Clips) continue;
        Rect frame = Rect::Around(CanvasPlace(*above), above->Size);
        // The far edges are taken before area is overwritten, as they need its old corner.
        float right = std::min(area.x + area.w, frame.x + frame.w);
        float bottom = std::min(area.y + area.h, frame.y + frame.h);
        area = {std::max(area.x, frame.x), std::max(area.y, frame.y), 0, 0};
        // Without the floor at zero an object wholly outside would get a negative size; callers
        // take a height of 0 as out of sight.
        area.w = std::max(right - area.x, 0.f);
        area.h = std::max(bottom - area.y, 0.f);
    }
    return area;
}
Rect AreaOf(std::string_view name) {
    return AreaOf(Driver::Find(name));
}
// Strict comparisons let neighbours touch, and shrinking one of them first forgives a small
// overlap from rounding.
bool Overlap(Rect a, Rect b) {
    a = a.Grown(-1);
    return a.x < b.x + b.w && b.x < a.x + a.w && a.y < b.y + b.h && b.y < a.y + a.h;
}

// Everything that is seen lies inside its panel and beside its neighbours; a price lies on its button.
void ExpectTidy(const Panel& panel, Rect within) {
    std::vector<Widget*> seen;
    for (Widget* element : panel.Elements())
        if (element->Host().ActiveInScene() && !element->Empty() && AreaOf(element->Host()).h > 0)
            seen.push_back(element);
    // A panel of 100 or more in height has to show something; a lower one may be a cell of which
    // little is in sight.
    EXPECT_TRUE(within.h < 100 || !seen.empty());
    for (Widget* element : seen) {
        Rect area = AreaOf(element->Host());
        Sort sort = element->Sort();
        // Titles and close buttons are not held to the panel's edge, but elements that come after
        // them are still compared with them. typeid matches the exact type, so a class derived
        // from ScrollView is checked like the rest.
        if (sort == Sort::Title || sort == Sort::Close || typeid(*element) == typeid(ScrollView)) continue;
        // The far corner is tried one unit inside, so an element that ends flush with its panel
        // passes.
        EXPECT_TRUE(within.Contains({area.x, area.y}) &&
                    within.Contains({area.x + area.w - 1, area.y + area.h - 1}))
            << element->Name() << " reaches over its panel";
        for (Widget* other : seen) {
            // Stopping at the element itself compares each pair once.
            if (other == element) break;
            if (typeid(*other) == typeid(ScrollView)) continue;
            // Both txtPrice and price end this way, hence the missing first letter.
            bool price = element->Name().ends_with("rice") || other->Name().ends_with("rice");
            EXPECT_TRUE(price || !Overlap(area, AreaOf(other->Host())))
                << element->Name() << " overlaps " << other->Name();
        }
        if (auto* inner = dynamic_cast<Panel*>(element)) ExpectTidy(*inner, area);
        // Cells cut off by the frame of the list are measured by their visible part, with one unit
        // to spare.
        if (auto* list = dynamic_cast<ListView*>(element))
            for (Panel* cell : list->Cells())
                if (Rect seen = AreaOf(cell->Host()); seen.h > 0) ExpectTidy(*cell, seen.Grown(1));
    }
}
}  // namespace

class WidgetsTest : public testing::Test {
  protected:
    // Errors left from an earlier test would fail this one, so the log is emptied before the body
    // runs.
    WidgetsTest() {
        Display::OpenHidden(720, 1280);
        canvas = Object::New("canvas");
        canvas->Canvas = true;
        Log::ClearErrors();
    }
    ~WidgetsTest() override {
        // Runs after the body of the test, so a logged error fails it even if all its other checks
        // held.
        EXPECT_EQ(Log::Errors(), "");
        Engine::Reset();
        Display::Close();
    }
    // The content is switched on and half a second passes, so the screen is arranged before the
    // caller measures it. The screen lives on its object under the canvas, so the caller does not
    // delete it.
    template <class T>
    T* Open(const std::string& name = "screen") {
        T* screen = Object::New(name, canvas)->Add<T>();
        screen->content->SetActive(true);
        Driver::Pass(0.5);
        // For a look at it: WIDGET_PICTURES=/tmp ./test -R Widgets
        if (const char* folder = std::getenv("WIDGET_PICTURES")) {
            Display::Draw();
            Display::SavePicture(std::string(folder) + "/" + typeid(T).name() + ".png");
        }
        return screen;
    }
    Object* canvas;
};

TEST_F(WidgetsTest, ADeclaredScreenIsTidyByItself) {
    auto* screen = Open<UIDailyReward>();
    ExpectTidy(*screen, screen->Area());
    Rect area = screen->Area();
    EXPECT_EQ(Driver::Read("title"), "Daily Reward");
    EXPECT_FLOAT_EQ(area.w, 960);
    EXPECT_NEAR(area.Centre().y, 1016, 1);

    // From above: countdown, text, days, bar, text, amounts side by side, buttons.
    float y = area.y;
    for (auto name : {"txtCountdown", "txtHint", "listDays", "barMonth", "txtToday", "coins", "Claim"}) {
        // y holds the lower edge of the element before, so each one must begin beneath it.
        EXPECT_GT(AreaOf(name).y, y) << name;
        y = AreaOf(name).y + AreaOf(name).h;
    }
    // After the loop y is the lower edge of Claim, which leaves 44 to the bottom of the window.
    EXPECT_FLOAT_EQ(y + 44, area.y + area.h);
    EXPECT_FLOAT_EQ(AreaOf("coins").y, AreaOf("stars").y);
    // The main button is the wider one and stands at the right.
    EXPECT_EQ(AreaOf("Claim").Size(), (Vec2{484, 120}));
    EXPECT_EQ(AreaOf("ClaimAd").Size(), (Vec2{364, 120}));
    EXPECT_GT(AreaOf("Claim").x, AreaOf("ClaimAd").x);
    // Seven days: a row of four and one of three, which stands in the middle.
    auto day = [&](int index) { return AreaOf((*screen->listDays)[index]->Host()); };
    EXPECT_FLOAT_EQ(day(3).y, day(0).y);
    EXPECT_GT(day(4).y, day(0).y);
    // Indexes 4, 5 and 6 fill the second row, so 5 is its middle one.
    EXPECT_FLOAT_EQ(day(5).Centre().x, 540);

    Driver::Tap("Claim");
    Driver::Tap("ClaimAd");
    EXPECT_EQ(screen->Claimed, 3);
    Driver::Tap("btnClose");
    // Closing switches off the content, while the screen itself lives on and can still be asked.
    EXPECT_FALSE(screen->content->ActiveSelf());
}

TEST_F(WidgetsTest, HiddenAndEmptyElementsTakeNoRoom) {
    auto* screen = Open<UIDailyReward>();
    float before = screen->Area().h;
    // The window has to shrink by 199: 102 and 32 for the bar with its gap, 45 and 20 for the text
    // with its own.
    screen->barMonth->SetActive(false);
    screen->txtToday->Set("");
    Driver::Pass(0.1);
    ExpectTidy(*screen, screen->Area());
    // Bar and text are gone with the gaps after them.
    EXPECT_NEAR(screen->Area().h, before - 102 - 32 - 45 - 20, 1);
    screen->barMonth->SetActive(true);
    screen->txtToday->Set("Today you get");
    Driver::Pass(0.1);
    EXPECT_FLOAT_EQ(screen->Area().h, before);
}

TEST_F(WidgetsTest, AllKindsOfScreensAreTidy) {
    auto check = [](Screen* screen) {
        ExpectTidy(*screen, screen->Area());
        // Each goes before the next is opened, so that two screens do not lie on the canvas
        // together.
        screen->Host().Destroy();
    };
    check(Open<UIUpgrades>());
    check(Open<UIConfirm>());
    check(Open<UISetting>());
    check(Open<UIMessage>());
    check(Open<UIShop>());
    check(Open<UIStaffInfo>());
}

TEST_F(WidgetsTest, AMereMessageCanBeClosedBelow) {
    auto* screen = Open<UIMessage>();
    Driver::Tap("btnOk");
    EXPECT_FALSE(screen->content->ActiveSelf());
}

TEST_F(WidgetsTest, LongListsReuseTheirCells) {
    // Built by hand rather than with Open, whose half second would arrange the list before the
    // scrolling below.
    auto* opening = Object::New("opening", canvas)->Add<UIUpgrades>();
    opening->content->SetActive(true);
    opening->listUpgrades->ScrollToItem(40);  // before it was ever seen
    Driver::Pass(0.1);
    EXPECT_TRUE(opening->listUpgrades->CellAt(40));
    opening->Host().Destroy();

    auto* screen = Open<UIUpgrades>();
    ListView* list = screen->listUpgrades;
    EXPECT_LT(list->Cells().size(), 20u);
    EXPECT_FALSE(list->AllFit());
    // Position runs from 1 at the top to 0 at the end.
    EXPECT_FLOAT_EQ(list->Position(), 1);

    // With true the item is brought to the middle of the frame, as the check on the centres shows.
    list->ScrollToItem(40, true);
    Panel* cell = list->CellAt(40);
    ASSERT_TRUE(cell);
    EXPECT_NEAR(AreaOf(cell->Host()).Centre().y, AreaOf(list->Host()).Centre().y, 1);
    EXPECT_EQ(list->CellAt(0), nullptr);
    EXPECT_EQ(static_cast<UIUpgradeItem*>(cell)->txtTitle->Says(), "Secret sauce 41");

    // A finger moves it, also when it begins on a button, and the list glides on.
    float before = list->Offset();
    Vec2 at = AreaOf(cell->Element("Buy")->Host()).Centre();
    Touch::Press(at);
    for (int i = 0; i < 10; i++) {
        // Ten steps of 30 upwards make 300. The new place is stored in at as well, so the finger
        // is lifted where it last was.
        Touch::Move(at = at - Vec2{0, 30});
        Engine::Step();
    }
    Touch::Release(at);
    EXPECT_NEAR(list->Offset(), before + 300, 1);
    Driver::Pass(1);
    // The speed of the finger must carry the list more than 100 further within the second.
    EXPECT_GT(list->Offset(), before + 400);
    EXPECT_EQ(
        static_cast<UIUpgradeItem*>(list->CellAt(list->FirstShown() + 2))->txtTitle->Says().substr(0, 6),
        "Secret");

    list->SetPosition(0);
    ASSERT_TRUE(list->CellAt(59));
    Rect last = AreaOf(list->CellAt(59)->Host()), frame = AreaOf(list->Host());
    EXPECT_NEAR(last.y + last.h, frame.y + frame.h, 1);
    // The list stands at its end here, so the shorter count must also bring it back to where three
    // items are.
    list->SetCount(3);
    Driver::Pass(0.1);
    EXPECT_TRUE(list->AllFit());
    EXPECT_EQ(list->CellAt(3), nullptr);
    ExpectTidy(*screen, screen->Area());

    list->SetCount(12);
    list->ScrollToItem(11);  // at once, before they are arranged
    Driver::Pass(0.1);
    EXPECT_FALSE(list->AllFit());
    // Item 11 is the last one, so the list must have gone to its lower half.
    EXPECT_LT(list->Position(), 0.5f);

    list->SetCount(1);
    Driver::Pass(0.1);
    list->SetCount(20);  // the window grows with it
    list->ScrollToItem(10, true);
    Driver::Pass(0.1);
    EXPECT_NEAR(AreaOf(list->CellAt(10)->Host()).Centre().y, AreaOf(list->Host()).Centre().y, 1);
}

TEST_F(WidgetsTest, AKindOfAScreenHasPartsOfItsOwnKind) {
    struct Line : Cell<int> {
        void Set(const int&) override {}
    };
    struct OtherLine : Line {};
    struct Purse : UIAmount {};
    struct Common : Screen {
        SHOWS(Rows<Line>, lines)
        SHOWS(UIAmount, coins)
    };
    // SHOWS_AS puts a derived class in the place of a part that the base screen declared, under
    // the same name.
    struct Own : Common {
        SHOWS_AS(OtherLine, lines)
        SHOWS_AS(Purse, coins)
    };
    auto* own = Open<Own>();
    own->lines->Set({1, 2});
    EXPECT_TRUE(dynamic_cast<OtherLine*>((*own->lines)[1]));
    EXPECT_TRUE(dynamic_cast<Purse*>(own->coins.Get()));
    // The swap belongs to Own: Common opened by itself still makes a plain UIAmount.
    EXPECT_FALSE(dynamic_cast<Purse*>(Open<Common>()->coins.Get()));
}

TEST_F(WidgetsTest, AnUnfinishedLastLineIsNotFilledWithRowsThatAreNotThere) {
    ListView* list = Open<UIShop>()->listOffers;
    // 29 is prime, so with any number of columns from 2 to 28 the last line stays unfinished.
    list->SetCount(29);
    Driver::Pass(0.1);
    list->SetPosition(0);
    list->Refresh();
    EXPECT_LT(list->Cells().size(), 29u);
    for (const Panel* cell : list->Cells()) EXPECT_LT(cell->getIndex(), 29);
    EXPECT_TRUE(list->CellAt(28));
}

TEST_F(WidgetsTest, WhatIsTooHighScrollsBetweenHeadAndButtons) {
    auto* screen = Open<UIStaffInfo>();
    Rect button = AreaOf("Upgrade");
    EXPECT_EQ(AreaOf("listChests").h, 0);
    screen->scroll->SetPosition(0);
    EXPECT_GT(AreaOf("listChests").h, 200);
    EXPECT_EQ(AreaOf("txtDesc").h, 0);
    EXPECT_EQ(AreaOf("Upgrade"), button);
    ExpectTidy(*screen, screen->Area());

    // This stops the finger but not the code: the drag leaves the position at 0, and ScrollTo
    // still gets to 1.
    screen->scroll->SetScrolling(false);
    Driver::Drag("listChests", {0, 300});
    EXPECT_FLOAT_EQ(screen->scroll->Position(), 0);
    screen->scroll->ScrollTo(1, 0.2f);
    // A little longer than the 0.2 seconds of the glide, so it has ended.
    Driver::Pass(0.3);
    EXPECT_FLOAT_EQ(screen->scroll->Position(), 1);
}

TEST_F(WidgetsTest, CarouselsSnapAndTellEveryChange) {
    class UIPage : public Panel {
      public:
        SHOWS(Text, txtName)
    };
    class UIPages : public Screen {
      public:
        SHOWS(Carousel, pages)
        std::vector<int> Chosen;
        void Choose(int index) { Chosen.push_back(index); }
    };
    auto* screen = Open<UIPages>();
    screen->pages->OnSelect = {screen, &UIPages::Choose};
    for (auto name : {"A very good offer", "A better offer", "The best offer"})
        screen->pages->AddPage<UIPage>()->txtName->Set(name);
    Driver::Pass(0.1);
    // Dragging to the left brings in the page at the right, so the choice goes from 0 to 1.
    Driver::Drag("pages", {-300, 0});
    Driver::Pass(0.5);
    EXPECT_EQ(screen->pages->Selected(), 1);
    screen->pages->Next();
    screen->pages->Next();  // from the last one to the first
    screen->pages->GoTo(2);
    Driver::Pass(0.5);
    EXPECT_NEAR(CanvasPlace(*screen->pages->Content()->Children()[2]).x, 540, 1);
    // A page that goes takes the choice along.
    screen->pages->Content()->Children()[2]->SetActive(false);
    screen->pages->Collect();
    // The drag gives 1, the two calls of Next give 2 and 0, GoTo gives 2, and hiding that page
    // falls back to 1. Changes are told one by one even when no time passes between them.
    EXPECT_EQ(screen->Chosen, (std::vector{1, 2, 0, 2, 1}));
}

TEST_F(WidgetsTest, LayoutFilesPlaceNameAndBind) {
    auto folder = std::filesystem::temp_directory_path() / ("views" + std::to_string(getpid()));
    std::filesystem::create_directory(folder);
    // The file is named after the class. Elements that rows leaves out, such as listDays, still
    // appear further down, and a button with tap: Claim takes the place of the one that would be
    // called Claim.
    std::ofstream(folder / "UIDailyReward.yaml") << R"(
title: Welcome back
rows: [barMonth, [coins, stars], txtNews]
txtNews: This week all pizzas are twice as large
btnTake: {label: Take it, tap: Claim, paint: plum}
objMonth: {holds: [barMonth, txtToday]}
)";
    std::ofstream(folder / "UIHud.yaml") << R"(
window: none
btnShop: {at: [1012, 228], box: [116, 116], shape: round, icon: 🛍️}
imgCoin: {at: [60, 66], box: [60, 60], icon: 🪙}
)";
    Layout::Load(folder);
    // Load has read the layouts by now, so the folder can go before a screen is opened.
    std::filesystem::remove_all(folder);
    class UIHud : public Screen {
      public:
        SHOWS(Button, btnShop)
        void OpenShop() { Opened = true; }
        // Binds a method that the class has defined itself, where TAPS would declare it.
        TAPS_ALSO(OpenShop)
        bool Opened = false;
    };
    auto* daily = Open<UIDailyReward>();
    ExpectTidy(*daily, daily->Area());
    EXPECT_EQ(Driver::Read("title"), "Welcome back");
    EXPECT_LT(AreaOf("barMonth").y, AreaOf("coins").y);
    EXPECT_LT(AreaOf("txtNews").y, AreaOf("listDays").y);
    EXPECT_FALSE(Driver::Sees("Claim"));
    Driver::Tap("btnTake");
    EXPECT_EQ(daily->Claimed, 1);
    // The member follows the handler, not the name of the element: it leads to the button that
    // taps Claim.
    EXPECT_EQ(daily->ClaimButton->Name(), "btnTake");
    // Hiding the holder takes what it holds out of sight as well, although barMonth itself was not
    // switched off.
    daily->Element("objMonth")->SetActive(false);
    Driver::Pass(0.1);
    EXPECT_FALSE(Driver::Sees("barMonth"));
    ExpectTidy(*daily, daily->Area());
    daily->content->SetActive(false);

    auto* hud = Open<UIHud>();
    // In the file, at is the centre and box the size, so the button reaches from x 954 to 1070 and
    // from y 170 to 286.
    EXPECT_EQ(AreaOf("btnShop"), Rect::Around({1012, 228}, {116, 116}));
    EXPECT_EQ(Touch::At({540, 900}), nullptr);  // the world below can still be touched
    Driver::Tap("btnShop");
    EXPECT_TRUE(hud->Opened);
    // Out of sight before the next one opens, since both have a btnShop.
    hud->content->SetActive(false);

    class UIHudOfSummer : public UIHud {};  // has no file of its own
    Open<UIHudOfSummer>();
    EXPECT_EQ(AreaOf("btnShop"), Rect::Around({1012, 228}, {116, 116}));
}

TEST_F(WidgetsTest, ButtonsTellPressAndReleaseEvenWhenTheyGo) {
    auto* screen = Open<UIConfirm>();
    Button* button = screen->OnClickYesButton;
    std::string heard;
    button->OnPress = {screen, [&] { heard += "press "; }};
    button->OnRelease = {screen, [&] { heard += "release "; }};
    button->OnTap = {screen, [&] { heard += "tap "; }};
    Driver::Tap("OnClickYes");
    button->SetInteractable(false);
    Driver::Tap("OnClickYes");
    button->SetInteractable(true);
    // The button goes while the finger is down: its release is still told, but no tap follows.
    Driver::Press("OnClickYes");
    button->SetActive(false);
    Driver::Release();
    // The first tap gives press, release and tap in that order, the one on the disabled button
    // nothing, the last touch press and release.
    EXPECT_EQ(heard, "press release tap press release ");
}

TEST_F(WidgetsTest, FieldsTakeWhatThePlayerTypes) {
    auto* screen = Open<UISetting>();
    Driver::Tap("inputCode");
    // The backspace must take away the whole é, which is two bytes in UTF-8, and the line end must
    // not become part of the text.
    for (auto typed : {"Z", "é", "\b", "est", "\n"}) screen->inputCode->Type(typed);
    EXPECT_EQ(Driver::Read("inputCode"), "Zest");
    Driver::Tap("btnMusic");
    EXPECT_FALSE(screen->btnMusic->IsOn());
    Driver::Tap("dropLanguage");
    EXPECT_EQ(Driver::Read("dropLanguage"), "Deutsch");
}
