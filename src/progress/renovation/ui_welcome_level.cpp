/*
 * Greets the player in a new restaurant and gives the reward that is due. OnShow pauses the game
 * and starts the Reveal, and OnFrame offers the button when the show is complete. Hide ends the
 * show, lets the game run again, starts Leave and gives the reward; Leave closes the view a little
 * later. leaving marks the time from Hide on, so that nothing is offered or given again.
 */
#include "progress/renovation/ui_welcome_level.h"

#include <algorithm>

#include "app/boot/main_game_manager.h"
#include "app/hud/ui_fix_main.h"
#include "app/hud/ui_main_game.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "platform/world/tween.h"
#include "progress/renovation/reveal.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "save/purse/granting.h"
#include "tables/database_manager.h"

namespace {
// Cards come from the side that is nearer.
void SlideIn(Object& card) {
    const Vec2 there = card.Place;
    // Place counts from the middle: a card at x 300 starts at 700, one at -300 starts at -1000.
    const float outside = there.x < 0 ? -700 : 400;
    Tweens::Move(&card, there, 0.35f).From(there + Vec2{outside, 0}).Ease(Ease::OutCubic).RealTime();
}
}  // namespace

void UIWelcomeLevel::CheckWellcome(MainGameScene& scene) {
    const MapSave& map = DataManager::Save->Map;
    // The player may have left the game before the reward that is due was given.
    bool due = std::ranges::any_of(map.Due, &Granting::Knows);
    // A known reward in Due is enough to bring the screen back, even when FirtsMap is no longer
    // set.
    if (DataManager::Save->Mode == GameMode::Normal && !map.IsFirst() && (map.FirtsMap || due))
        scene.Show<UIWelcomeLevel>();
}

void UIWelcomeLevel::OnCreate() {
    along->OnPanel = true;
    ::Object* stage = ::Object::New("reveal", &Host());
    // The first child lies at the back, so the show is behind the content. TapAnywhere goes first
    // within the content for a like reason: the buttons get their touches before it.
    stage->SetFirst();
    reveal = stage->Add<Reveal>();
    ::Object* around = ::Object::New("around", content);
    around->Add<TapAnywhere>(Callback<>{this, &UIWelcomeLevel::Skip});
    around->SetFirst();
}

void UIWelcomeLevel::OnShow() {
    // Comes before Begin, because the show places staff and guests and needs game time to stand
    // still. The tweens here run in real time for the same reason.
    MainGameManager::S()->Pause();
    MainGameScene::S()->ShowFixed(this, false);
    leaving = false;
    Offer(false);
    reveal->Begin();
    Tutorials::S().Mark(Lesson::EventsSpecial);
    Tutorials::S().RegisterNext(Lesson::OpenStation, 1, {this, &UIWelcomeLevel::Hide});
}

void UIWelcomeLevel::Fill() {
    along->Set(Words::Term("You bring along"), BroughtAlong());
}

void UIWelcomeLevel::Offer(bool on) {
    for (Widget* part : std::initializer_list<Widget*>{along, OpenButton}) {
        part->SetActive(on);
        if (on)
            Tweens::Scale(&part->Host(), {1, 1}, 0.25f).From(Vec2{0.3f, 0.3f}).Ease(Ease::OutBack).RealTime();
    }
}

void UIWelcomeLevel::OnFrame() {
    // Offer(true) activates along, which makes this condition false again, so the buttons pop up
    // once per show.
    if (IsShow() && !leaving && reveal->Complete() && !along->Host().ActiveSelf()) Offer(true);
}

void UIWelcomeLevel::Skip() {
    if (reveal->CanSkip()) reveal->Skip();
}

void UIWelcomeLevel::Back() {
    reveal->Complete() ? Hide() : Skip();
}

void UIWelcomeLevel::Open() {
    Hide();
}

// A reward that this version does not know waits for the next version.
void UIWelcomeLevel::GiveDue() {
    MapSave& map = DataManager::Save->Map;
    // partition moves the unknown rewards to the front and returns the rest: of known A, unknown X
    // and known B, X stays in Due while A and B are given. They are copied, since erase ends the
    // range.
    auto given = std::ranges::partition(map.Due, [&](auto& reward) { return !Granting::Knows(reward); });
    std::vector<LootData> rewards(given.begin(), given.end());
    // Lives to the end of the method, so it spans both the gift and its removal from Due.
    Store::Batch both;
    rewards = Loot::Give(rewards, "Renovate", "Chest");
    map.Due.erase(given.begin(), given.end());
    map.Save();
    Loot::Fly(rewards);
}

void UIWelcomeLevel::Hide() {
    // The view stays open for 0.4 s more until Leave closes it; leaving turns away a second call
    // in that time.
    if (!IsShow() || std::exchange(leaving, true)) return;
    reveal->End();
    Offer(false);
    MainGameManager::S()->Play();
    MainGameScene::S()->ShowFixed(this, true);
    Routines::StartFor(this, Leave(), Segment::Real);
    GiveDue();
}

// The buttons come when the curtain has gone, from the edges.
Routine UIWelcomeLevel::Leave() {
    co_yield Seconds(0.4);
    // The base method by name: the Hide of this class would return at once, as leaving is set.
    UIView::Hide();
    UIMainGame* around = UIMainGame::S();
    if (!around) co_return;
    constexpr float outside = 260;
    for (Widget* element : around->Elements()) {
        auto* button = dynamic_cast<UIButton*>(element);
        if (!button) {
            if (element != around->bar.Get()) SlideIn(element->Host());
            continue;
        }
        // A button moves out past the edge it belongs to; one in the corner stays where it is.
        switch (button->Line().Side) {
            case HudSide::Left:
                button->At.x -= outside;
                break;
            case HudSide::Right:
                button->At.x += outside;
                break;
            case HudSide::Below:
                button->At.y += outside;
                break;
            case HudSide::Corner:
                break;
        }
    }
}
