#pragma once
// Records as text: a compact JSON of the members that MEMBERS lists. A record's .cpp file says
// RECORD(UserSave) and includes core/record.h; nobody else needs to know how it is written.
#include <string>
#include <string_view>

#include "core/json.h"
#include "platform/owner.h"

// How the records of one class are made, written and read.
struct RecordType {
    std::string_view Name;
    void (*Write)(const Owner& record, std::string& out);
    // Both begin with a fresh record and move it over, so nothing of the old contents survives. What the text
    // lacks keeps its default.
    void (*Read)(Owner& record, const JsonValue& object);
    void (*Reset)(Owner& record);

    static const RecordType& Of(const Owner& record);  // throws when its class says no RECORD
    static const RecordType* Find(std::string_view name);
};

class ISerializer {
  public:
    virtual ~ISerializer() = default;
    // Empty when it can't be written.
    virtual std::string Serialize(const Owner& record) const = 0;
    // False, and the record stays as it is, when the text is no such record.
    virtual bool Deserialize(std::string_view data, Owner& record) const = 0;
};

class JsonSerializer : public ISerializer {
  public:
    // Stored records name their class; the cloud copy, where each stands at a place of its own, does not.
    explicit JsonSerializer(bool namesType = true) : namesType(namesType) {}
    std::string Serialize(const Owner& record) const override;
    bool Deserialize(std::string_view data, Owner& record) const override;

  private:
    bool namesType;
};

class NullSerializer : public ISerializer {
  public:
    std::string Serialize(const Owner&) const override { return {}; }
    bool Deserialize(std::string_view, Owner&) const override { return false; }
};
