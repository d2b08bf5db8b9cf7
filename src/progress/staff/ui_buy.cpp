/*
 * Keeps a stock of hires that refills with time and is spent through one button. Run starts the
 * ticking, Tick adds a hire per period until the stock is full and then stops itself, and the
 * event of a successful hire takes one off and starts the ticking again. Whether the staff has
 * room is a separate limit, looked at again after merges and new places. The hand reacts to the
 * same events and points at the button while there is room.
 */
#include "progress/staff/ui_buy.h"

#include "app/hud/ui_button.h"
#include "app/screens/main_game_scene.h"
#include "art/hand.h"
#include "core/channels.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/screen/terms.h"
#include "platform/world/time.h"
#include "progress/paying.h"
#include "restaurant/crew/hand_merge.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/upgrade_manager.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "save/staff/humans_save.h"
#include "tables/config.h"

void UIBuy::OnCreate() {
    RegisterListener<EventID::StartGameSuccess>({this, &UIBuy::OnStartGameSuccess});
    evtBuyHumanSuccess.AddListener({this, &UIBuy::OnBuyHumanSuccess});
    // The lesson waits until a merge or an upgrade has made room.
    evtMergeHumanSuccess.AddListener({this, &UIBuy::CheckRoom});
    evtIncreaseSlotHuman.AddListener({this, &UIBuy::CheckRoom});
    evtOpenDish.AddListener({this, &UIBuy::UpdateText});
    Host().Add<UIHandBuy>();
    SetActive(false);
}

void UIBuy::OnStartGameSuccess() {
    // Nobody can be merged on the first map, so there is never room.
    if (DataManager::Save->Map.IsFirst()) return;
    if (Tutorials::S().IsComplete(Lesson::FirstStaff)) Run();
    Tutorials::S().RegisterInit(Lesson::Hire, {this, &UIBuy::Begin});
    CheckRoom();
}

void UIBuy::CheckRoom() {
    if (Host().ActiveSelf()) UpdateText();
    MainGameScene::S()->WhenClear(Callback<>(this, [] { Tutorials::S().Init(Lesson::Hire); }));
}

// The lesson gets one waiting hire at once. The stock doesn't refill yet: Run, registered in OnBuy
// for the lesson's next step, starts that.
void UIBuy::Begin() {
    current = 1;
    fill = 0;
    UpdateText();
    SetActive(true);
    Tutorials::S().UI().ShowHand({.Parent = &btnBuy->Host(), .Offset = {-20, 0}});
    Tutorials::S().UI().ShowText(Terms::Translate("There is room for somebody new!"), &btnBuy->Host());
}

void UIBuy::Run() {
    t = 0;
    SetActive(true);
    UpdateText();
    tick.RegisterTick();
}

// How many wait to be hired, of how many at most: "2/5".
void UIBuy::UpdateText() {
    // OnBuy and Draw read this flag instead of asking the save, so UpdateText has to run after a
    // change of room.
    full = !DataManager::Save->Human->HasRoom();
    if (!full)
        btnBuy->SetLabel(std::to_string(current) + "/" + std::to_string(Config().MaxBuy));
    else  // before the first station opens nobody can be merged, which would make room
        btnBuy->SetLabel(FirstStationOpen() ? Words::Term("Full!") : Words());
    btnBuy->SetPaint(full ? Theme::Grey : Theme::Yellow);
}

void UIBuy::Tick() {
    // A higher stat shortens the wait: a GenTime of 10 with a RecruitTime of 2 gives a period of
    // 5.
    float period = Config().GenTime / Registry::Stats[Stat::RecruitTime];
    t += Time::Delta();
    if (t > period && current < Config().MaxBuy) {
        t = 0;
        current++;
        UpdateText();
        evtTimeSpawnHuman.Raise();
    }
    fill = t / period;
    if (current < Config().MaxBuy) return;
    // With the stock full nothing is left to count; OnBuyHumanSuccess registers the tick again.
    tick.RemoveTick();
    fill = 1;
}

void UIBuy::OnBuy() {
    PostEvent<EventID::HideLeanUI>();
    if (full) {
        // HandMerge gets the first chance to explain; a toast follows when it returns false.
        if (!HumanManager::S()->Host().Get<HandMerge>()->Explain())
            Toast(UpgradeManager::HasPlacesForSale() ? "All have different levels: buy a place in Upgrades"
                                                     : "All have different levels: nobody can be merged");
        return;
    }
    if (current == 0) return Toast("Please wait a little longer");
    Tutorials::S().RegisterNext(Lesson::Hire, 1, {this, &UIBuy::Run});
    Tutorials::S().Next(Lesson::Hire, {1});
    // The stock isn't touched here: it drops in OnBuyHumanSuccess, when the event reports a hire.
    if (!HumanManager::S()->BuyHuman()) Toast("Staff was full of areas");
}

void UIBuy::OnBuyHumanSuccess() {
    current = std::max(current - 1, 0);
    UpdateText();
    tick.RegisterTick();
}

void UIBuy::Draw(Painter& painter) {
    painter.Fill({}, Shape::Arc(136, 10, 1, Theme::Track));
    if (!full) painter.Fill({}, Shape::Arc(136, 10, fill, Theme::Green.Bottom));
}

// --- The hand.

void UIHandBuy::OnCreate() {
    evtTimeSpawnHuman.AddListener({this, &UIHandBuy::CheckHand});
    evtBuyHumanSuccess.AddListener({this, &UIHandBuy::OnBuyHumanSuccess});
    evtIncreaseSlotHuman.AddListener({this, &UIHandBuy::CheckHand});
    evtMergeHumanSuccess.AddListener({this, &UIHandBuy::CheckHand});
    Tutorials::S().RegisterComplete(Lesson::Merge, {this, &UIHandBuy::CheckHand});
}

// May run on repeated events: a routine that is alive is kept, so hands don't pile up.
void UIHandBuy::CheckHand() {
    if (!Tutorials::S().IsComplete(Lesson::Merge)) return;
    if (!DataManager::Save->Human->HasRoom())
        Hide();
    else if (!handle.Alive())
        handle = Routines::StartFor(this, Show());
}

void UIHandBuy::OnBuyHumanSuccess() {
    // Hiding first ends the running routine, so the wait before the next hand starts from zero
    // after a hire.
    Hide();
    CheckHand();
}

Routine UIHandBuy::Show() {
    while (true) {
        co_yield Seconds(Config().TimeShowHand);
        hand = Object::New("hand", &Host());
        hand->Place = {-20, 0};
        hand->Add<UIHand>();
        co_yield Seconds(Config().CountDownHand);
        if (hand) hand->Destroy();
    }
}

void UIHandBuy::Hide() {
    // A routine killed during its second wait can't remove its hand any more, so that is done
    // here.
    handle.Kill();
    if (hand) hand->Destroy();
}
