#pragma once
// Named settings, stored as texts and read as what the caller asks for.
#include "tables/table.h"

struct GeneralEntity {
    std::string Name, Value;
};
MEMBERS(GeneralEntity, Name, Value)

class GeneralTable {
  public:
    void GetDatabase() { LoadTable("General", Dictionary, &GeneralEntity::Name); }

    // int, float, bool, text, or a list of these: "1, 2, 3". Throws std::invalid_argument when the setting
    // is there but reads otherwise.
    template <class T>
    T Get(const std::string& cname, T defaultValue) const {
        const GeneralEntity* found = Dictionary.Find(cname);
        return found ? ReadSetting<T>(found->Value) : defaultValue;
    }
    // int or float, drawn from "3-5", both included.
    template <class T>
    T GetRandom(const std::string& cname, T defaultValue) const {
        const GeneralEntity* found = Dictionary.Find(cname);
        return found ? DrawSetting<T>(found->Value) : defaultValue;
    }

    ::Dictionary<std::string, GeneralEntity> Dictionary;

  private:
    template <class T>
    static T ReadSetting(std::string_view text);
    template <class T>
    static T DrawSetting(std::string_view text);
};
