#include "features/events/ui_icon_event.h"

#include "app/screens/main_game_scene.h"
#include "app/services/feature_controller.h"
#include "core/constant.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "features/events/digging.h"
#include "features/events/season.h"
#include "features/events/ui_event_pack.h"
#include "save/datasave_manager.h"
#include "save/remote_config_save.h"
#include "save/user_save.h"
#include "tables/player_view.h"

namespace {
RemoteConfigSave& Remote() {
    return DataManager::Save->RemoteConfig;
}
const EventLoopSave& Slot(bool special) {
    return special ? DataManager::Save->EventLoopSpecial : DataManager::Save->EventLoop;
}
bool Announced(bool special) {
    return Slot(special).CurrentEventWaitingTime() >= TimeSpan{};
}
CurrencyType PointsOf(bool special) {
    return special ? CurrencyType::Point2 : CurrencyType::Point;
}
// Only these two are taught.
bool Teaches(bool special) {
    const Season* season = Season::Find(Slot(special).CurrentEventType());
    return season && !season->Table().Dailies.empty() && !Announced(special) && season->Waits();
}

void Open(bool special) {
    const EventLoopSave& slot = Slot(special);
    if (slot.CurrentEventRemainingTime() <= TimeSpan{}) {  // it has ended since the icon looked
        // Nor is there anything left to teach: what waits for the lesson's end would wait for ever.
        Tutorials::S().Handler(special ? Lesson::PointEventSpecial : Lesson::PointEvent, 3);
        return;
    }
    if (Announced(special)) {
        MainGameScene::S()->Show<UIWaitEvent>({slot.CurrentEventType(), slot.Opens()});
        Remote().ClickIconEvent(special);
        return Remote().Save();
    }
    if (!FeatureController::CheckVersion(slot.CurrentEventVersionRequire))
        return Toast("Content_Notification/Update_Required");
    LiveEvents()[slot.CurrentEventType()].Open(special);
}
}  // namespace

UIIconEvent::UIIconEvent(bool special)
    : UIButton({.Icon = "IconUniverse/Easter",
                .Side = HudSide::Left,
                .Rank = special ? 6 : 5,
                .Paint = Theme::Plum,
                .Modes = {GameMode::Normal},
                .Lesson = special ? Lesson::EventsSpecial : Lesson::Events,
                .Hands = {special ? Lesson::PointEventSpecial : Lesson::PointEvent},
                .Teach = [special] { return Teaches(special); },
                .Condition =
                    [special] {
                        return LiveEvents().contains(Slot(special).CurrentEventType()) &&
                               FeatureController::Shows(special ? "IconEventSpecial" : "IconEvent");
                    },
                .Left = [special] { return Slot(special).CurrentEventRemainingTime(); },
                .Looks = {EventID::ChangeCurrency},
                .Keeps = {PointsOf(special), CurrencyType::Ticket},
                .Open = [special] { Open(special); }}),
      special(special) {}

void UIIconEvent::OnClick() {
    isNew = false;
    UIButton::OnClick();
}

void UIIconEvent::Look() {
    UIButton::Look();
    if (!ActiveSelf()) return;
    if (std::exchange(announced, Announced(special)) && !announced) {
        isNew = true;
        evtStartEvent.Raise();
    }
    SetIcon("IconUniverse", EnumName(Slot(special).CurrentEventType()));
    SetPaint(Announced(special) ? Theme::Grey : Theme::Plum);
    if (Announced(special)) SetLabel(Words::Term("Soon"));
    const bool counts = !Announced(special) && Constant::Event2Point.Has(Slot(special).CurrentEventType());
    SetAmount(counts ? MathExtension::Show(DataManager::Save->User.Currency[PointsOf(special)]) : "");
}

UINotiEvent::UINotiEvent(bool special)
    : UINoti(
          [special] {
              auto event = LiveEvents().find(Slot(special).CurrentEventType());
              if (event == LiveEvents().end()) return false;
              if (Announced(special))
                  return !(special ? Remote().ClickedIconEventSpecial : Remote().ClickedIconEvent);
              return event->second.Waits(special);
          },
          {EventID::ChangeCurrency, EventID::SpendResource, EventID::NextDay, EventID::StartGameSuccess,
           evtStartEvent, evtClaimEvent}) {}
bool UINotiEvent::HasNoti() {
    return Host().Get<UIIconEvent>()->IsNew() || UINoti::HasNoti();
}

void UIWaitEvent::Fill() {
    const std::string name(EnumName(Asked.Event));
    // Each level of another world has a title of its own.
    std::string title = "Title " + name;
    for (GameModeUniverse slot : {GameModeUniverse::Event1, GameModeUniverse::Event2})
        if (const UniversePlace world = Player().Universe(slot);
            world.Universe != Universe::None && world.Universe == Constant::Event2Universe.Get(Asked.Event))
            title = "Title " + name + "_" + std::to_string(world.Level);
    txtTitle->SetTerm(title);
    imgIcon->Set("IconUniverse", name);
    txtHint->SetTerm("Starts in");
    txtTime->Run(Asked.Opens, {this, &UIWaitEvent::Hide});
}

UIButtonDigging::UIButtonDigging()
    : UIButton({.Icon = "Currency/Shovel_Easter",
                .Side = HudSide::Left,
                .Rank = 7,
                .Paint = Theme::Green,
                .Modes = {GameMode::Normal},
                .Lesson = Lesson::Events,
                .Condition = [] { return Digging::Running() != nullptr; },
                .Looks = {EventID::ChangeCurrency},
                .Keeps = {CurrencyType::Shovel_Easter, CurrencyType::Shovel_HelloSummer},
                .Open =
                    [] {
                        if (const Digging* game = Digging::Running())  // else it has just ended
                            MainGameScene::S()->Show<UIDigging>({game->Event});
                    }}) {}

void UIButtonDigging::Look() {
    UIButton::Look();
    const Digging* game = Digging::Running();
    if (!game) return;
    game->Refill();
    SetLabel(MathExtension::Show(game->Held()));
}

UINotiDigging::UINotiDigging()
    : UINoti([] { return Digging::Running() && Digging::Running()->Held() >= 1; },
             {EventID::ChangeCurrency, EventID::StartGameSuccess}) {}

UIButtonHollyJolly::UIButtonHollyJolly()
    : UIButton({.Icon = "🧦",
                .Side = HudSide::Right,
                .Rank = 5,
                .Paint = Theme::Red,
                .Hands = {Lesson::HollyJolly},
                .Teach = [] { return Season::Of(EventType::Noel_New).Waits(); },
                .Condition = [] { return Remote().CheckGameModeEventUniverse(Universe::Noel_New); },
                .Looks = {EventID::ChangeCurrency},
                .Keeps = {CurrencyType::Sock},
                .Open = [] { MainGameScene::S()->Show<UIHollyJollyPack>(); }}) {}

void UIButtonHollyJolly::Look() {
    UIButton::Look();
    if (ActiveSelf()) SetLabel(MathExtension::Show(Season::Of(EventType::Noel_New).Held()));
}

UINotiHollyJolly::UINotiHollyJolly()
    : UINoti([] { return Season::Of(EventType::Noel_New).Waits(); },
             {EventID::ChangeCurrency, EventID::StartGameSuccess, evtClaimEvent}) {}
