#include "save/journeys/race_event_save.h"

#include <algorithm>
#include <numeric>

#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/record.h"
#include "platform/random.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/user_save.h"
#include "tables/config.h"
#include "tables/names.h"

RECORD(RaceEventNormalSave)
RECORD(RaceEventSpecialSave)

void UserRaceEvent::IncreaseScore(double value) {
    Score = MathExtension::AddCapped(Score, value);
}

void RaceEventSave::Init() {
    constexpr size_t ships = 6;
    if (UserRaceEvents.empty())
        while (UserRaceEvents.size() < ships) UserRaceEvents.push_back({RandomName(), 0, 0});
}

void RaceEventSave::Fix() {
    if (!LastTimeBot.Set()) LastTimeBot = DateTimeStatic::UtcNow();
}
void RaceEventSave::FixClock(DateTime) {
    const DateTime now = DateTimeStatic::UtcNow();
    LastTime = std::min(LastTime, now.AddSeconds(Config().TimeRaceEvent * 60));
    LastTimeBot = std::min(LastTimeBot, now);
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
    for (size_t bot = 1; bot < UserRaceEvents.size(); bot++)
        if (UserRaceEvents[bot].Score == 0)
            UserRaceEvents[bot].IncreaseScore(Random::Number(Config().BaseBotRaceEvent));
    Save();
}
void RaceEventSave::UpdateName() {
    if (!UserRaceEvents.empty()) UserRaceEvents.front().Name = DataManager::Save->User.ShownName();
}

void RaceEventSave::UpdateRank() {
    std::vector<size_t> order(UserRaceEvents.size());
    std::iota(order.begin(), order.end(), 0u);
    std::ranges::stable_sort(order, std::greater{},
                             [this](size_t ship) { return UserRaceEvents[ship].Score; });
    for (size_t place = 0; place < order.size(); place++)
        UserRaceEvents[order[place]].Rank = static_cast<int>(place);
}

void RaceEventSave::CalculatorBotOnline() {
    for (size_t bot = 1; bot < UserRaceEvents.size(); bot++)
        UserRaceEvents[bot].IncreaseScore(Random::Number(Config().BotCalculatorOnline));
}

TimeSpan RaceEventSave::TimeBot() const {
    return std::min(DateTimeStatic::UtcNow(), LastTime) - LastTimeBot;
}
void RaceEventSave::CalculatorBotOffLine() {
    const double minutes = std::min<double>(TimeBot().TotalSeconds() / 60, Config().MaxMinuteOfflineBot);
    LastTimeBot = DateTimeStatic::UtcNow();
    if (minutes <= 1) return;
    for (size_t bot = 1; bot < UserRaceEvents.size(); bot++) {
        const double chase = Random::Number(Config().ScoreFactorRaceEvent),
                     pace = Random::Number(Config().MinuteCoefficientRaceEvent);
        // Only the first of them runs after the player.
        UserRaceEvents[bot].IncreaseScore(minutes * pace + chase * std::exchange(DifferenceScore, 0));
    }
}

void RaceEventSave::CalculatorYou(double value) {
    if (TimeCoolDown() <= TimeSpan{} || UserRaceEvents.empty()) return;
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
    Init();
    Save();
}
