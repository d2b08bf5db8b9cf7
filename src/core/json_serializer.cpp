/*
 * Turns records into JSON text and back through a table from class to RecordType. Add fills the
 * table; Serialize and Deserialize look the record's class up with Of and leave the members to its
 * Write and Read. Around that they see to the byte-order mark, the $type member and shared objects
 * stored as references. DateText and ReadDate are a pair: the suffix that one writes for the kind
 * of date tells the other how to read it.
 */
#include "core/json_serializer.h"

#include <charconv>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <map>
#include <stdexcept>

#include "core/date_time.h"
#include "core/record.h"
#include "platform/log.h"

namespace {
constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";

// Made when the first record says so, before main.
std::map<std::type_index, RecordType>& Types() {
    // A local static exists from the first call on, so Add works during start-up in whatever order
    // the files are initialized.
    static std::map<std::type_index, RecordType> types;
    return types;
}

// Other writers put an object that they meet again in full only once, with an "$id"; everywhere else stands
// its "$ref".
template <class Visit>
void ForEachObject(JsonValue& value, const Visit& visit) {
    // Children come before their parent, so an object is visited with its inner references already
    // dealt with. What a visit puts in is not walked again.
    if (auto* list = std::get_if<JsonValue::List>(&value.Value)) {
        for (JsonValue& item : *list) ForEachObject(item, visit);
    } else if (auto* members = std::get_if<JsonValue::Object>(&value.Value)) {
        for (JsonMember& member : *members) ForEachObject(member.Value, visit);
        visit(value);
    }
}
std::string MarkOf(const JsonValue& object, std::string_view name) {
    const JsonValue* mark = object.Find(name);
    const auto* text = mark ? mark->As<std::string>() : nullptr;
    return text ? *text : "";
}
size_t Size(const JsonValue& value) {
    size_t size = 1;
    if (auto* list = std::get_if<JsonValue::List>(&value.Value))
        for (const JsonValue& item : *list) size += Size(item);
    else if (auto* members = std::get_if<JsonValue::Object>(&value.Value))
        for (const JsonMember& member : *members) size += Size(member.Value);
    return size;
}
void FillInReferences(JsonValue& json) {
    size_t room = 200'000;  // values: a short text must not grow without end
    const auto fits = [&room](const JsonValue& value) {
        const size_t size = Size(value);
        // Storing and filling in both draw on the same room. References within referenced objects
        // could otherwise double the size at every level.
        return size <= room && (room -= size, true);
    };
    std::map<std::string, JsonValue> known;
    ForEachObject(json, [&](JsonValue& object) {
        // A reference to an unknown id, to one further on in the text, or to an object around it
        // stays as it stands.
        if (auto found = known.find(MarkOf(object, "$ref")); found != known.end()) {
            if (fits(found->second)) object = JsonValue(found->second);
        } else if (std::string id = MarkOf(object, "$id"); !id.empty() && fits(object)) {
            known.emplace(id, object);
        }
    });
}
}  // namespace

bool records::Add(std::type_index type, const RecordType& record) {
    return Types().emplace(type, record).second;
}

std::string records::DateText(DateTime date) {
    auto [year, month, day, hour, minute, second] = date.Split();
    char text[48], zone[16] = "";
    if (date.Kind == DateKind::Utc) {
        std::strcpy(zone, "Z");
    } else if (date.Kind == DateKind::Local) {
        // Local time less UTC is the offset: -210 minutes becomes -03:30. The sign is written
        // apart, as -30 / 60 is 0 and would lose it.
        auto minutes =
            static_cast<int>((date - DateTimeExtensions::ToUniversalTime(date)).Ticks / TimeSpan::Minute);
        std::snprintf(zone, sizeof(zone), "%c%02d:%02d", minutes < 0 ? '-' : '+', std::abs(minutes) / 60,
                      std::abs(minutes) % 60);
    }
    std::snprintf(text, sizeof(text), "%04d-%02d-%02dT%02d:%02d:%02d.%07lld%s", year, month, day, hour,
                  minute, second, static_cast<long long>(date.Ticks % TimeSpan::Second), zone);
    return text;
}

std::optional<DateTime> records::ReadDate(std::string_view text) {
    const std::string copy(text);
    int part[6], length = 0;
    if (std::sscanf(copy.c_str(), "%4d-%2d-%2dT%2d:%2d:%2d%n", &part[0], &part[1], &part[2], &part[3],
                    &part[4], &part[5], &length) != 6 ||
        part[0] < 1 || part[1] < 1 || part[1] > 12 || part[2] < 1 || part[2] > 31)
        return std::nullopt;
    DateTime date = DateTime::Utc(part[0], part[1], part[2], part[3], part[4], part[5]);
    std::string_view rest = std::string_view(copy).substr(static_cast<size_t>(length));
    if (rest.starts_with('.')) {
        int64_t unit = TimeSpan::Second;
        // Each digit is worth a tenth of the one before; once unit reaches 0, further digits add
        // nothing.
        for (rest.remove_prefix(1); !rest.empty() && rest[0] >= '0' && rest[0] <= '9'; rest.remove_prefix(1))
            date.Ticks += (rest[0] - '0') * (unit /= 10);
    }
    int hours = 0, minutes = 0;
    // sscanf may run on rest because it ends where copy does, at the terminating zero.
    if (std::sscanf(rest.data(), "%3d:%2d", &hours, &minutes) == 2) {
        if (!date.Set()) return DateTime{0, DateKind::Local};  // unset is unset anywhere
        // hours carries its own sign, minutes doesn't: -03:30 gives -180 - 30. The character is
        // asked, as -00 reads as 0.
        int64_t ahead = (hours * 60 + (rest[0] == '-' ? -minutes : minutes)) * TimeSpan::Minute;
        return DateTimeExtensions::ToLocalTime(date - TimeSpan{ahead});
    }
    date.Kind = rest == "Z" ? DateKind::Utc : DateKind::Unspecified;
    return date;
}

const RecordType& RecordType::Of(const Owner& record) {
    auto found = Types().find(typeid(record));
    if (found == Types().end())
        throw std::logic_error(std::string("No RECORD says how to store the class ") + typeid(record).name());
    return found->second;
}

const RecordType* RecordType::Find(std::string_view name) {
    for (auto& [type, record] : Types())
        if (record.Name == name) return &record;
    return nullptr;
}

std::string JsonSerializer::Serialize(const Owner& record) const {
    const RecordType& type = RecordType::Of(record);
    std::string text(ByteOrderMark);
    type.Write(record, text);
    if (namesType) {
        // Write must end with the closing brace, which makes way for $type here: {"a":1} gets a
        // comma first, {} doesn't.
        text.pop_back();
        if (text.back() != '{') text += ',';
        (text += "\"$type\":\"").append(type.Name) += "\"}";
    }
    return text;
}

bool JsonSerializer::Deserialize(std::string_view data, Owner& record) const {
    const RecordType& type = RecordType::Of(record);
    auto json = Json::Parse(data);
    // Both checks come before Read, so a refused text leaves the record untouched.
    if (!json || !json->As<JsonValue::Object>()) {
        Log::Error("The stored text of " + std::string(type.Name) + " is no record.");
        return false;
    }
    if (data.find("\"$ref\"") != data.npos) FillInReferences(*json);
    type.Read(record, *json);
    return true;
}
