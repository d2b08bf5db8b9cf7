/*
 * Looks a setting up by name and converts its text on request. Each public method names an
 * accessor, and Get does the rest: it finds the row in Dictionary and hands its Value to that
 * accessor. Nothing converted is kept, so the accessor works on the text again at every call.
 */
#pragma once
// Named settings, stored as texts and read as what the caller asks for. A missing one answers the default.
#include "tables/data_table.h"
#include "tables/value_accessor.h"

struct GeneralEntity {
    std::string Name, Value;
};
MEMBERS(GeneralEntity, Name, Value)
using DB_General = RowsOf<"General">;

class GeneralTable : public KeyedTable<DB_General, GeneralEntity, &GeneralEntity::Name> {
    // The type that an accessor's Get returns, which fixes both the result and the default.
    // decltype only inspects the call and never runs it.
    template <class Accessor>
    using ValueOf = decltype(Accessor::Get({}));
    template <class Accessor>
    ValueOf<Accessor> Get(const std::string& cname, ValueOf<Accessor> defaultValue) const {
        // The default stands in for a missing row only. A row with an empty Value still goes to
        // the accessor.
        const GeneralEntity* found = Dictionary.Find(cname);
        return found ? Accessor::Get(found->Value) : defaultValue;
    }

  public:
    // The default comes by value and is moved into Get, which spares a copy; the list methods do
    // the same.
    std::string String(const std::string& cname, std::string defaultValue = {}) const {
        return Get<StringAccessor>(cname, std::move(defaultValue));
    }
    int Int(const std::string& cname, int defaultValue = 0) const {
        return Get<IntAccessor>(cname, defaultValue);
    }
    float Float(const std::string& cname, float defaultValue = 0) const {
        return Get<FloatAccessor>(cname, defaultValue);
    }
    bool Bool(const std::string& cname, bool defaultValue = false) const {
        return Get<BoolAccessor>(cname, defaultValue);
    }
    std::vector<std::string> StringArray(const std::string& cname,
                                         std::vector<std::string> defaultValue = {}) const {
        return Get<StringArrayAccessor>(cname, std::move(defaultValue));
    }
    std::vector<int> IntArray(const std::string& cname, std::vector<int> defaultValue = {}) const {
        return Get<IntArrayAccessor>(cname, std::move(defaultValue));
    }
    std::vector<float> FloatArray(const std::string& cname, std::vector<float> defaultValue = {}) const {
        return Get<FloatArrayAccessor>(cname, std::move(defaultValue));
    }
    std::vector<bool> BoolArray(const std::string& cname, std::vector<bool> defaultValue = {}) const {
        return Get<BoolArrayAccessor>(cname, std::move(defaultValue));
    }
    int IntRandom(const std::string& cname, int defaultValue = 0) const {
        return Get<IntRandomAccessor>(cname, defaultValue);
    }
    float FloatRandom(const std::string& cname, float defaultValue = 0) const {
        return Get<FloatRandomAccessor>(cname, defaultValue);
    }
};
