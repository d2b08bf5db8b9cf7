/*
 * Shows a random joke for a fixed time and tells through Ended whether it was watched to its end.
 */
#include "stand_ins/ui_advertisement.h"

#include <cmath>

#include "platform/random.h"
#include "platform/screen/terms.h"
#include "platform/world/time.h"

namespace {
std::string Joke(int number) {
    return "Advertisement/" + std::to_string(number);
}
}  // namespace

void UIAdvertisement::OnShow() {
    // Jokes are counted up from 0 until a term is missing, so a gap in their numbers hides those
    // behind it.
    int jokes = 0;
    while (Terms::Has(Joke(jokes))) jokes++;
    int number = Random::IntBelow(0, jokes);
    imgJoke->Set("Advertisement", std::to_string(number));
    txtJoke->SetTerm(Joke(number));
    txtAnswer->SetTerm(Joke(number) + "_Answer");
    txtReward->SetActive(Rewards);
    end = Time::Real() + Length;
    tick.RegisterTick();
}

void UIAdvertisement::Tick() {
    double left = end - Time::Real();
    if (left <= 0) return Hide();
    txtCountdown->Set(std::to_string(static_cast<int>(std::ceil(left))));
    txtAnswer->Host().Alpha = left < Length / 2 ? 1 : 0;
}

void UIAdvertisement::OnDisable() {
    UIView::OnDisable();
    // After Hide the view no longer shows, so Ended isn't called twice.
    if (!IsShow()) return;
    tick.RemoveTick();
    Ended(false);
}

void UIAdvertisement::Hide() {
    if (!IsShow()) return;
    tick.RemoveTick();
    UIView::Hide();
    // True only once the time has run out.
    Ended(end <= Time::Real());
}
