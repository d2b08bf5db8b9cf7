/*
 * Runs a race between the player, who is the first entry of UserRaceEvents, and rivals whose gains
 * are drawn at random. CalculatorYou adds the player's gains to the score and to DifferenceScore;
 * the next CalculatorBotOffLine turns that sum and the minutes passed into points for the rivals.
 * FinalPlace does this catching up before it ranks, so the place counts what the rivals were still
 * owed.
 */
#include "save/journeys/race_event_save.h"

#include <algorithm>

#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/record.h"
#include "platform/random.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/universe_slot.h"
#include "save/waits.h"
#include "tables/config.h"

RECORD(RaceEventNormalSave)
RECORD(RaceEventSpecialSave)

void UserRaceEvent::IncreaseScore(double value) {
    Score = MathExtension::AddCapped(Score, value);
}

void RaceEventSave::Init() {
    if (UserRaceEvents.empty()) Join(6);
}

void RaceEventSave::FixClock(DateTime left) {
    Contest::FixClock(left);
    LastTime = std::min(LastTime, In(Config().TimeRaceEvent * 60));
}
void RaceEventSave::NextDay() {
    LastTime = LastTimeBot = DateTimeStatic::UtcNow();
}
void RaceEventSave::Clear() {
    DifferenceScore = 0;
    LastTime = LastTimeBot = {};
    UserRaceEvents.clear();
    IsHelloRateEvent = false;
}

TimeSpan RaceEventSave::TimeCoolDown() const {
    return LastTime - DateTimeStatic::UtcNow();
}
bool RaceEventSave::IsTimePlayEvent() const {
    return Own().Event.CurrentEventRemainingTime().TotalSeconds() > Config().TimeRaceEvent * 60;
}
void RaceEventSave::InitOpenTime(int64_t seconds) {
    LastTimeBot = DateTimeStatic::UtcNow();  // nobody has flown before
    LastTime = LastTimeBot.AddSeconds(static_cast<double>(seconds));
}
void RaceEventSave::InitScoreUsers() {
    for (UserRaceEvent& rival : Rivals())
        if (rival.Score == 0) rival.IncreaseScore(Random::Number(Config().BaseBotRaceEvent));
    Save();
}

// Order gives indexes and only Rank is written, so the ships stay where they are and front()
// remains the player.
void RaceEventSave::UpdateRank() {
    int place = 0;
    for (int ship : Order(UserRaceEvents)) UserRaceEvents[static_cast<size_t>(ship)].Rank = place++;
}

void RaceEventSave::CalculatorBotOnline() {
    for (UserRaceEvent& rival : Rivals()) rival.IncreaseScore(Random::Number(Config().BotCalculatorOnline));
}
// If the rivals were last moved 10 minutes before the end, at most 10 minutes count, however late
// this runs.
TimeSpan RaceEventSave::TimeBot() const {
    return std::min(Contest::TimeBot(), LastTime - LastTimeBot);
}
void RaceEventSave::CalculatorBotOffLine() {
    const double minutes = TakeMinutes();
    if (minutes <= 0) return;
    // The exchange empties DifferenceScore on the first rival. With 10 minutes, pace 2, chase 0.5
    // and 40 points gained, that one gets 20 + 20, another with the same pace 20 + 0.
    for (UserRaceEvent& rival : Rivals()) {
        const double chase = Random::Number(Config().ScoreFactorRaceEvent),
                     pace = Random::Number(Config().MinuteCoefficientRaceEvent);
        // Only the first of them runs after the player.
        rival.IncreaseScore(minutes * pace + chase * std::exchange(DifferenceScore, 0));
    }
}

void RaceEventSave::CalculatorYou(double value) {
    if (TimeCoolDown() <= TimeSpan{} || UserRaceEvents.empty()) return;
    // The cast drops the fraction: a gain of 7.9 adds 7 here and 7.9 to the score.
    DifferenceScore += static_cast<int>(value);
    UserRaceEvents.front().IncreaseScore(value);
}

int RaceEventSave::FinalPlace() {
    if (UserRaceEvents.empty() || UserRaceEvents.front().Score <= 0) return -1;
    CalculatorBotOffLine();
    UpdateRank();
    return UserRaceEvents.front().Rank;
}

void RaceEventSave::ResetRank() {
    DifferenceScore = 0;
    UserRaceEvents.clear();
    // Init lets ships join only when the list is empty, hence the clear before it.
    Init();
    Save();
}
