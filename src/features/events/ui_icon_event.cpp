/*
 * Puts event buttons on the main screen: one for a slot, whose picture, colour and badge follow
 * the slot's current event, one for digging and one for the Christmas ladder. UIIconEvent works
 * from the slot, which knows the event and its times, and from item, the event's own icon, which
 * Follow rebuilds when the type changes. Look refreshes the button from both, and Open checks the
 * times once more. While the event is still announced, a tap leads to UIWaitEvent, which counts
 * down to the opening.
 */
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
#include "save/events/remote_config_save.h"
#include "save/purse/user_save.h"
#include "tables/player_view.h"

namespace {
RemoteConfigSave& Remote() {
    return DataManager::Save->RemoteConfig;
}
// Exactly zero still counts as waiting; below zero the event has opened.
bool Announced(const EventSlot& slot) {
    return slot.Event.CurrentEventWaitingTime() >= TimeSpan{};
}
}  // namespace

// The lambdas keep the slot by reference, so it must outlive the button. Teach tests item and Open
// runs Follow before using it, since Follow is what fills it.
UIIconEvent::UIIconEvent(const EventSlot& slot)
    : UIButton({.Icon = "IconUniverse/Easter",
                .Side = HudSide::Left,
                .Rank = slot.Special ? 6 : 5,
                .Paint = Theme::Plum,
                .Modes = {GameMode::Normal},
                .Lesson = slot.Lessons.Icon,
                .Hands = {slot.Lessons.Points},
                .Teach = [this, &slot] { return item && !Announced(slot) && item->Teaches(); },
                .Condition =
                    [&slot] {
                        return LiveEvents().contains(slot.Type()) &&
                               FeatureController::Shows(slot.Special ? "IconEventSpecial" : "IconEvent");
                    },
                .Left = [&slot] { return slot.Event.CurrentEventRemainingTime(); },
                .Looks = {EventID::ChangeCurrency},
                .Keeps = {slot.Points, CurrencyType::Ticket},
                .Open = [this] { Open(); }}),
      slot(slot) {}

// Shows the icon of the event that the slot has now.
void UIIconEvent::Follow() {
    const EventType now = slot.Type();
    // The new type is stored and the old one compared, so what follows runs once per change of
    // event, also when the new event has no icon to offer.
    if (std::exchange(event, now) == now) return;
    if (item) item->Host().Destroy();
    const auto offered = LiveEvents().find(now);
    if (offered == LiveEvents().end()) return;
    Object* icon = Object::New("icon", &Host(), false);
    icon->Size = Wanted(0);
    auto* mark = icon->Add<UINotiLink>();
    item = offered->second.Icon(*icon);
    item->EventSpecial = slot.Special;
    icon->Add<UINotiWaitEvent>();
    for (UINoti* badge : icon->AllBelow<UINoti>()) mark->childs.emplace_back(badge);
    // Switched on last, when item, its slot flag and the linked badges are in place.
    icon->SetActive(true);
}

void UIIconEvent::Open() {
    if (slot.Event.CurrentEventRemainingTime() <= TimeSpan{}) {  // the event has ended since the icon looked
        // Nor is there anything left to teach: what waits for the lesson's end would wait for ever.
        Tutorials::S().Handler(slot.Lessons.Points, 3);
        return;
    }
    if (Announced(slot)) {
        MainGameScene::S()->Show<UIWaitEvent>({slot.Type(), slot.Event.Opens()});
        slot.ClickedIcon = true;
        return Remote().Save();
    }
    if (!FeatureController::CheckVersion(slot.Event.CurrentEventVersionRequire))
        return Toast("Content_Notification/Update_Required");
    // The slot may have moved to another event since the last Look, and item must belong to the
    // present one before it is opened.
    Follow();
    item->OpenSuccess();
}

// isNew lasts no longer than the button and is set by Look; ClickedIcon is set in Open just before
// the save and silences the badge of an announced event.
bool UIIconEvent::IsNew() const {
    return isNew || (Announced(slot) && !slot.ClickedIcon);
}

void UIIconEvent::OnClick() {
    isNew = false;
    UIButton::OnClick();
}

void UIIconEvent::Look() {
    Follow();
    UIButton::Look();
    if (!ActiveSelf()) return;
    // True when the last visible Look found the event announced and this one finds it open.
    // announced begins as false, so an event that was open from the start raises nothing. A hidden
    // button returns above and keeps the old value, so it gives the news when it shows again.
    if (std::exchange(announced, Announced(slot)) && !announced) {
        isNew = true;
        evtStartEvent.Raise();
    }
    SetIcon("IconUniverse", EnumName(slot.Type()));
    SetPaint(announced ? Theme::Grey : Theme::Plum);
    if (announced) SetLabel(Words::Term("Soon"));
    SetAmount(announced ? "" : item->Amount());
}

void UIWaitEvent::Fill() {
    SetEventDetails();
    txtHint->SetTerm("Starts in");
    txtTime->Run(Asked.Opens, {this, &UIWaitEvent::Hide});
}

void UIWaitEvent::SetEventDetails() {
    const std::string name(EnumName(Asked.Event));
    // Each level of another world has a title of its own.
    std::string title = "Title " + name;
    // The name Easter and a world at level 2 give "Title Easter_2". The test for None keeps an
    // empty slot from matching when the table gives None too; if both slots match, Event2 has the
    // last word.
    for (GameModeUniverse slot : {GameModeUniverse::Event1, GameModeUniverse::Event2})
        if (const UniversePlace world = Player().Universe(slot);
            world.Universe != Universe::None && world.Universe == Constant::Event2Universe.Get(Asked.Event))
            title = "Title " + name + "_" + std::to_string(world.Level);
    txtTitle->SetTerm(title);
    // Find may give null: the plate is then plum and imgIcon gets no season.
    const Season* season = Season::Find(Asked.Event);
    txtTitle->Plate = season ? season->Look.Accent : Theme::Plum;
    imgIcon->Of = season;
    imgIcon->Set("IconUniverse", name);
}

UIButtonMiniGame::UIButtonMiniGame(EventType event)
    : UIButton({.Icon = "Currency/" + std::string(EnumName(Digging::Of(event).Shovel)),
                .Side = HudSide::Left,
                .Rank = 7,
                .Paint = Theme::Green,
                .Modes = {GameMode::Normal},
                .Lesson = Lesson::Events,
                .Condition = [event] { return Digging::Of(event).IsOpen(); },
                .Tells =
                    [event] {
                        Digging::Of(event).Refill();  // shovels come back also while nobody digs
                        return MathExtension::Show(Digging::Of(event).Held());
                    },
                .Looks = {EventID::ChangeCurrency},
                .Keeps = {Digging::Of(event).Shovel},
                .Open =
                    [event] {
                        if (Digging::Of(event).IsOpen())  // else the event has just ended
                            MainGameScene::S()->Show<UIDigging>({event});
                    }}) {}

UIButtonHollyJolly::UIButtonHollyJolly()
    : UIButton({.Icon = "🧦",
                .Side = HudSide::Right,
                .Rank = 5,
                .Paint = Theme::Red,
                .Hands = {Lesson::HollyJolly},
                .Teach = [] { return Season::Of(EventType::Noel_New).Waits(); },
                .Condition = [] { return Remote().CheckGameModeEventUniverse(Universe::Noel_New); },
                .Tells = [] { return MathExtension::Show(Season::Of(EventType::Noel_New).Held()); },
                .Looks = {EventID::ChangeCurrency},
                .Keeps = {CurrencyType::Sock},
                .Open = [] { MainGameScene::S()->Show<UIHollyJollyPack>(); }}) {}
