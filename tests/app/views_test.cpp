#include <gtest/gtest.h>

#include "app/boot/program.h"
#include "app/views/main_game_scene.h"
#include "app/views/ui_confirm.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "platform/driver.h"
#include "platform/engine.h"
#include "platform/store.h"
#include "save/datasave_manager.h"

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

class Views : public testing::Test {
  protected:
    void SetUp() override {
        Store::Open("");
        Program::LoadContent();
        DatasaveManager::Init();
        scene = Object::New("MainGameScene")->Add<MainGameScene>();
        Engine::Step();
    }
    void TearDown() override { Program::Stop(); }
    Ref<MainGameScene> scene;
};
}  // namespace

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

// One at a time; each that closes opens the next.
TEST_F(Views, StartPopupsComeInTheirOrder) {
    std::string order;
    MainGameScene::OfferStart(MainGameScene::Start::Welcome,
                              [&](MainGameScene& at) { at.QueueStart([&] { order += "welcome "; }); });
    MainGameScene::OfferStart(MainGameScene::Start::Offline,
                              [&](MainGameScene& at) { at.QueueStart([&] { order += "offline "; }); });
    PostEvent<EventID::StartGameSuccess>();
    EXPECT_EQ(order, "offline ");
    scene->ShowStartPopup();
    scene->ShowStartPopup();
    EXPECT_EQ(order, "offline welcome ");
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
