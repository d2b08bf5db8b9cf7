/*
 * Runs the stay of a temporary helper as one routine: it waits for the saved end time, tells the
 * rest of the game, lets the current work finish, and then either offers a longer stay or leaves.
 * The flag invites ties the routine to the tap and to the drawing. Both ways out destroy the
 * worker.
 */
#include "restaurant/people/helper_human.h"

#include "core/date_time.h"
#include "core/observer.h"
#include "platform/screen/theme.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/tap.h"
#include "restaurant/people/worker.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/staff/helper_save.h"
#include "tables/datalive_manager.h"

void HelperHuman::OnCreate() {
    Host().Size = {120, 120};
    Tap::On(Host(), {this, &HelperHuman::Active});
    Host().Get<Tap>()->SetEnabled(false);
    Routines::StartFor(this, Stay(), Segment::Real);
}

float HelperHuman::Part() const {
    // Falls from 1 to 0 and goes below 0 once the time is up: 30 seconds left of 120 give 0.25.
    const double left =
        (DataManager::Save->Helper.LastTimeExistSpecial - DateTimeStatic::UtcNow()).TotalSeconds();
    return static_cast<float>(left) / DataManager::Live->GameConfig.ExistSpecialHelper;
}

Routine HelperHuman::Stay() {
    const GameConfig& config = DataManager::Live->GameConfig;
    HelperSave& saved = DataManager::Save->Helper;
    while (Part() > 0) co_yield Seconds(0.2);
    PostEvent<EventID::ExitHelper>();
    if (saved.Helper) evtUnHelper.Raise(*saved.Helper);
    // Waiting for the status alone would cut off an animation that is still playing, so both have
    // to be over.
    co_await Until{[this] {
        return worker.WorkerData.Status == WorkerStatus::Wait &&
               !(worker.Playable() && worker.Playable()->Playing);
    }};
    // Whoever has paid for no ads is not asked to watch one.
    if (DataManager::Save->General.Reward && saved.CountHelper < config.CountHelper) {
        saved.ReusedHelper();
        saved.Save();
        // Skill, job and walk are ended before the offer shows, so that the helper stands still
        // while it can be tapped.
        worker.RemoveSkill();
        worker.Interrupt();
        worker.Move.Idle();
        invites = true;
        Host().Get<Tap>()->SetEnabled(true);
        co_yield Seconds(config.ExistInviteHelper);
    }
    Leave();
}

void HelperHuman::Leave() {
    // Copied first, because destroying the worker may take this object and its members along.
    // Nothing of it is used afterwards.
    Callback<> then = left;
    worker.ForceDestroy();
    then();
}

void HelperHuman::Active() {
    // Lets only the first tap through, and none before the offer. The callback is not run here but
    // handed to the listeners, who call it if the helper leaves after all.
    if (!std::exchange(invites, false)) return;
    Callback<> then = left;
    worker.ForceDestroy();
    evtHelperOffers.Raise(then);
}

void HelperHuman::Draw(Painter& painter) {
    if (invites) {
        painter.Fill({0, 0}, Theme::MediumShadow(Shape::Ellipse({110, 110}, Theme::Green.Lip)));
        painter.Fill({0, -3}, Shape::Ellipse({104, 104}, Theme::Green.Top));
        return painter.Glyph("🙏", {0, -4}, 70);
    }
    if (const float part = Part(); part > 0) {
        painter.Fill({0, 0}, Shape::Ellipse({44, 44}, Theme::Ink.Faded(0.5f)));
        painter.Fill({0, 0}, Shape::Arc(44, 9, part, Theme::Green.Top));
    }
}
