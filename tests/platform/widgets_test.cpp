#include "platform/widgets.h"

#include <gtest/gtest.h>

#include "platform/display.h"
#include "platform/engine.h"
#include "platform/terms.h"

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
        const Day& day = Days[index];
        imgIcon->SetGlyph(day.Icon);
        txtDay->Set(day.State == CellState::Current ? "Today" : "Day " + std::to_string(index + 1));
        txtAmount->Set(day.Amount);
        SetState(day.State);
    }
};

class UIAmount : public Panel {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtAmount)
    void Set(const char* icon, const char* amount) {
        imgIcon->SetGlyph(icon);
        txtAmount->Set(amount);
    }
};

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
        imgIcon->SetGlyph(index % 2 ? "🍕" : "🥤");
        txtTitle->Set("Secret sauce " + std::to_string(index + 1));
        txtDesc->Set(index % 3 ? "Profit of pizza +100 %"
                               : "All guests pay twice as much for every pizza they eat");
        price->Set("🪙", "1.2k");
    }
};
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
}  // namespace

class WidgetsTest : public testing::Test {
  protected:
    WidgetsTest() {
        Display::OpenHidden(720, 1280);
        canvas = Object::New("canvas");
        canvas->Canvas = true;
    }
    ~WidgetsTest() override {
        Engine::Reset();
        Display::Close();
    }
    template <class T>
    T* Open() {
        T* screen = Object::New("screen", canvas)->Add<T>();
        screen->content->SetActive(true);
        for (int i = 0; i < 30; i++) Engine::Step();
        return screen;
    }
    Object* canvas;
};

TEST_F(WidgetsTest, PlainScreen) {
    auto* screen = Open<UIDailyReward>();
    Display::Draw();
    Display::SavePicture("/tmp/plain_mine.png");
    (void)screen;
}
template <class T>
void Shot(WidgetsTest& test, const char* file, Object* canvas) {
    (void)test;
    T* screen = Object::New("screen", canvas)->Add<T>();
    screen->content->SetActive(true);
    for (int i = 0; i < 30; i++) Engine::Step();
    Display::Draw();
    Display::SavePicture(file);
    screen->Host().Destroy();
}
TEST_F(WidgetsTest, Shots) {
    Shot<UIUpgrades>(*this, "/tmp/s1.png", canvas);
    Shot<UIConfirm>(*this, "/tmp/s2.png", canvas);
    Shot<UISetting>(*this, "/tmp/s3.png", canvas);
    Shot<UIMessage>(*this, "/tmp/s4.png", canvas);
    Shot<UIShop>(*this, "/tmp/s5.png", canvas);
}
