#pragma once
// The player against rivals that the game makes up: the rules that the board of a journey and the race of
// spaceships share. The rivals go on while the player is away.
#include <span>

#include "save/journeys/universe_record.h"

template <class Rival, double Rival::*score>
class Contest : public UniverseRecord, public IClock {
  public:
    DateTime LastTimeBot;  // when the rivals caught up last

    void Fix() override;
    void FixClock(DateTime left) override;
    void UpdateName();  // of the player
    // Positions, the best first. Of equals the one before, so the player.
    static std::vector<int> Order(const std::vector<Rival>& all);
    static int PlaceIn(const std::vector<Rival>& all);  // of the player, from 0; -1: nobody takes part

  protected:
    virtual std::vector<Rival>& All() = 0;  // the first is the player
    std::span<Rival> Rivals();
    void Join(int count);              // until there are so many
    virtual TimeSpan TimeBot() const;  // since the rivals caught up
    double TakeMinutes();              // they do it now: for how many minutes each of them has to earn
};
