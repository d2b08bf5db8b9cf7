#pragma once
// The copy of the player's progress that the game's server keeps: an object with the text of each record.
// DatasaveManager makes it and puts it in place of the records.
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "platform/dictionary.h"

class UserDataCloud {
  public:
    int Code = 0;  // counts the copies of a player

    // None: the text is no copy, or one that holds a damaged record, which would be lost. Those that it lacks
    // came with a later version, and begin anew.
    static std::optional<UserDataCloud> Read(const std::string& text);
    std::string Text() const;

    // The player has something by now that this copy lacks and would take away.
    bool IsBehind() const;
    // Changes with whatever the player gains or spends, but not with what comes by itself.
    std::string Mark() const;
    // The player has many times the coins of the copy, and of what both sides once had in common. A few more
    // don't count: coins come by themselves, and the copy may have spent its own.
    bool LacksCoins(double common) const;
    double Coins() const;

  private:
    friend class DatasaveManager;
    std::string TextOf(const std::string& key) const;  // empty: it lacks this record
    template <class Record>
    Record Get(const std::string& key) const;
    // What the player would miss, and how much of it there is. The first number that differs decides.
    std::map<std::string, std::vector<double>> Belongings() const;

    Dictionary<std::string, std::string> records;
};
