#pragma once
// The copy of the player's progress that the game's server keeps: an object with the text of each record.
#include <optional>
#include <string>

#include "core/json.h"

class UserDataCloud {
  public:
    // Of the records as they are.
    static std::string GetNewUserDataCloud();
    // None: the text is no copy, or one that does not say who and where the player is.
    static std::optional<UserDataCloud> Read(const std::string& text);

    // The player has something by now that this copy would cost him.
    bool IsBehind() const;
    // It takes the place of all records, and is stored. The restaurant has closed.
    void OverwriteCurrentUserData() const;

  private:
    explicit UserDataCloud(JsonValue records) : records(std::move(records)) {}
    std::string TextOf(const std::string& key) const;  // empty: it lacks this record
    template <class Record>
    Record Get(const std::string& key) const;

    JsonValue records;
};
