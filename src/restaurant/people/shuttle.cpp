/*
 * Clips drive the cycle: the end of "Start" begins the idle loop and opens the places, the last
 * guest's return plays "End", and the end of that begins the wait for the next landing. Draw works
 * out the height itself, from the clip's name and the time since it began.
 */
#include "restaurant/people/shuttle.h"

#include <algorithm>

#include "art/layers.h"
#include "art/shuttle_art.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "tables/datalive_manager.h"

void Shuttle::OnCreate() {
    player = Host().Add<ClipPlayer>("Shuttle");
    player->OnEnd.push_back({this, &Shuttle::OnComplete});
}

void Shuttle::OnStart() {
    for (PositionShuttle* place : Positions) place->Set(this);
    Land();
}

void Shuttle::Play(const std::string& clip, bool loop) {
    playing = clip;
    since = Time::Now();
    // In the air it is above everybody.
    Host().Order = loop ? Layer::Standing : Layer::Standing + 1;
    player->Play(clip + "_" + Direction, loop);
}

void Shuttle::Land() {
    away = false;
    Count(0);
    Play("Start");
}

void Shuttle::OnComplete(const std::string&) {
    if (Is("Start")) {
        Play("Idle", true);
        Routines::StartFor(this, Active());
    } else if (Is("End") && !std::exchange(away, true)) {
        // The condition has set away while reading it, so a repeated end of the clip starts no
        // second wait, and Draw shows just the pad.
        Routines::StartFor(this, ReRegister());
    }
}

Routine Shuttle::Active() {
    constexpr double between = 0.3;
    for (PositionShuttle* place : Positions) {
        place->Active();
        co_yield Seconds(between);
    }
}

Routine Shuttle::ReRegister() {
    co_yield Seconds(DataManager::Live->GameConfig.DelayShuttleUniverse);
    Land();
}

void Shuttle::Count(size_t back) {
    label = std::to_string(back) + "/" + std::to_string(Positions.size());
}

void Shuttle::CheckRemove() {
    // A place whose Open is false counts as back: with two of three closed the label reads "2/3",
    // and with the third the shuttle leaves.
    auto back = std::ranges::count(Positions, false, &PositionShuttle::Open);
    Count(static_cast<size_t>(back));
    if (static_cast<size_t>(back) == Positions.size()) Play("End");
}

void Shuttle::Draw(Painter& painter) {
    DrawLandingPad(painter);
    if (away) return;
    constexpr float sky = 1750;  // from its pad to above the screen
    const std::string clip = playing + "_" + Direction;
    const float part = std::clamp(static_cast<float>(Time::Now() - since) / player->Length(clip), 0.f, 1.f);
    // Halfway through a landing OutQuad gives 0.75, so the height is 1750 * 0.25 = 437.5. Halfway
    // through a start InQuad gives 0.25, which is the same height.
    const float high = Is("Start") ? sky * (1 - Eased(Ease::OutQuad, part))
                       : Is("End") ? sky * Eased(Ease::InQuad, part)
                                   : 0;
    // 0.07 seconds into "Idle" this is 0.2, and after 0.35 seconds it stays 1.
    const float landed = Is("Idle") ? std::min(static_cast<float>(Time::Now() - since) / 0.35f, 1.f) : 1;
    DrawShuttle(painter, {.Stripe = Stripe,
                          .High = high,
                          .Landed = landed,
                          .Lamp = std::fmod(static_cast<float>(Time::Now()), 1.2f) < 0.7f,
                          .Label = label});
}
