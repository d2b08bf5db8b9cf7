#include "app/blocks/ui_currency.h"
#include "app/fixture.h"
#include "app/screens/ui_confirm.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/world/engine.h"
#include "save/time_save.h"
#include "save/user_save.h"
#include "tables/database_manager.h"

namespace {
class UIPlain : public UIView {
  public:
    SHOWS(Text, txtTitle, txtHello)
    int Inits = 0, Shows = 0;
    void Show(std::any obj) override {
        UIView::Show(obj);
        Shows++;
    }

  protected:
    void Init() override { Inits++; }
};
class UIOther : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle, txtHello)
};

using Views = ScreensTest;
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
    scene->Hide<UIPlain>();
    EXPECT_FALSE(scene->IsShow<UIPlain>());
    EXPECT_FALSE(scene->IsShow<UIOther>());
    EXPECT_EQ(scene->Show<UIPlain>(), view);
    EXPECT_EQ(view->Inits, 1);
    EXPECT_EQ(view->Shows, 2);
}

TEST_F(Views, TheBackKeyClosesTheLatestThenAsksToQuit) {
    scene->Show<UIPlain>();
    scene->Show<UIOther>();
    Touch::Back();
    EXPECT_FALSE(scene->IsShow<UIOther>());
    Touch::Back();
    EXPECT_FALSE(scene->IsShow<UIPlain>());
    scene->LockTutorial = true;
    Touch::Back();
    EXPECT_FALSE(scene->IsShow<UIConfirm>());
    scene->LockTutorial = false;
    Touch::Back();
    ASSERT_TRUE(scene->IsShow<UIConfirm>());
    Driver::Pass(0.5);
    Driver::Tap("btnNo");
    EXPECT_FALSE(scene->IsShow<UIConfirm>());
    EXPECT_FALSE(Engine::Closing());
}

TEST_F(Views, TutorialsClosePopupsOnly) {
    scene->Show<UIPlain>();
    scene->Show<UIOther>();
    PostEvent<EventID::StartTutorial>(3);
    EXPECT_FALSE(scene->IsShow<UIOther>());
    EXPECT_TRUE(scene->IsShow<UIPlain>());
}

// One at a time; each that closes opens the next. What opens nothing, or fails, holds up nobody.
TEST_F(Views, StartPopupsComeInTheirOrder) {
    using Start = MainGameScene::Start;
    auto offer = [](Start place, std::function<void()> show) {
        MainGameScene::OfferStart(place, [show](MainGameScene& at) { at.QueueStart(show); });
    };
    offer(Start::Reward, [] { MainGameScene::S()->Show<UIOther>(); });
    offer(Start::Package, [] {});
    offer(Start::BlackFriday, [] { throw std::runtime_error("sold out"); });
    offer(Start::Offline, [] { MainGameScene::S()->Show<UIPlain>(); });
    PostEvent<EventID::StartGameSuccess>();
    EXPECT_TRUE(scene->IsShow<UIPlain>() && !scene->IsShow<UIOther>());
    scene->ShowStartPopup();
    EXPECT_TRUE(scene->IsShow<UIOther>());
    EXPECT_NE(Log::Errors().find("sold out"), std::string_view::npos);
}

// What is shown of the time away.
class UIOfflineReward : public UIView {
  public:
    OfflineReward Reward;
    void Show(std::any obj) override {
        Reward = std::any_cast<OfflineReward>(obj);
        UIView::Show();
    }
};

namespace {
class Learned : public Tutorials {
    bool IsComplete(int tut) const override { return tut == 41 || tut == 101; }
};
}  // namespace

TEST_F(Views, TimeAwayIsPaidInWholeMinutesUpToALimit) {
    Learned tutorials;
    Tutorials::Set(&tutorials);
    MainGameScene::OfferView<UIOfflineReward>();
    MainGameScene::GetIncome = [] { return Income{100, 1}; };
    const LevelEntity& level = DataManager::Base->ZoneB.Level();
    struct Case {
        double Away, Paid;  // minutes; -1: no word of it
    };
    for (Case away : {Case{4.9, -1}, Case{7.8, 7}, Case{400, 300}}) {
        scene->Hide<UIOfflineReward>();
        DataManager::Save->Time->LastTimeOut = DateTimeStatic::UtcNow().AddSeconds(-60 * away.Away);
        PostEvent<EventID::StartGameSuccess>();
        ASSERT_EQ(scene->IsShow<UIOfflineReward>(), away.Paid >= 0) << away.Away;
        if (away.Paid >= 0)
            EXPECT_DOUBLE_EQ(scene->View<UIOfflineReward>()->Reward.Coins,
                             level.BaseOffline + 100 * level.IncreOffline * away.Paid);
    }
    MainGameScene::GetIncome = [] { return Income(); };
    Tutorials::Set(nullptr);
}

TEST_F(Views, APriceFollowsThePurse) {
    UserSave& user = DataManager::Save->User;
    user.SetCurrency(CurrencyType::Diamond, 5);
    auto* button = Object::New("btnBuy", scene->NewLayer("test", Layer::Popups))->Add<UIButtonCurrency>();
    button->Host().Size = {400, 100};
    int bought = 0;
    button->Set({CurrencyType::Diamond, 10});
    button->Set({button, [&] { bought++; }}, [&] { return user.Currency[CurrencyType::Diamond] >= 10; });
    Driver::Tap("btnBuy");
    EXPECT_EQ(bought, 0);
    EXPECT_EQ(Driver::Read("toasts"), "You don't have enough diamonds");
    user.AddCurrency(CurrencyType::Diamond, 5, "Test", "");
    Driver::Tap("btnBuy");
    EXPECT_EQ(bought, 1);
}

// The purse is filled at once; icons only show it.
TEST_F(Views, WhatIsGivenIsThereBeforeItFlies) {
    UserSave& user = DataManager::Save->User;
    double before = user.Currency[CurrencyType::Diamond];
    int icons = 0, ends = 0;
    LootFlight flight;
    flight.Complete = {scene.Get(), [&] { icons++; }};
    flight.CompleteEnd = {scene.Get(), [&] { ends++; }};
    scene->Fix->Loot({CurrencyType::Diamond, 2.5}, "Test", "Test", flight);
    EXPECT_GT(user.Currency[CurrencyType::Diamond], before + 2);
    Driver::Pass(3);
    EXPECT_EQ(icons, 3);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(Driver::Read("diamonds"), MathExtension::Show(user.Currency[CurrencyType::Diamond]));
}
