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
    void OnBuilt() override {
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
