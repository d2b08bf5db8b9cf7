#pragma once
// JSON as stored records and remote documents carry it, read into plain values. Any text is read without
// harm.
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

struct JsonMember;

struct JsonValue {
    using List = std::vector<JsonValue>;
    using Object = std::vector<JsonMember>;  // as written

    std::variant<std::monostate, bool, int64_t, double, std::string, List, Object> Value;

    template <class T>
    const T* As() const {
        return std::get_if<T>(&Value);
    }
    bool IsNull() const { return Value.index() == 0; }
    // A member of an object, the last one of that name; null when missing.
    const JsonValue* Find(std::string_view name) const;
    // Numbers convert into each other; none when it is no number.
    std::optional<double> Number() const;
    std::optional<int64_t> Integer() const;
};

struct JsonMember {
    std::string Name;
    JsonValue Value;
};

namespace Json {
// Also reads what stored records hold beyond the standard: Infinity and NaN, \a and \0, raw control
// characters, a leading byte-order mark. None: the text is no JSON, or nested deeper than any document of the
// game.
std::optional<JsonValue> Parse(std::string_view text);

// A number as records write it: 15 digits, always with a point or an exponent.
std::string NumberText(double value);
std::string NumberText(float value);                       // 7 digits
void AppendText(std::string& out, std::string_view text);  // quoted, all beyond ASCII escaped
}  // namespace Json

// Remote documents: an object read member by member, where a missing or odd member answers the default.
namespace MiniJson {
// Null for malformed text; a single member that can't be read is null, or 0 for a number, and costs no other.
JsonValue JsonDecode(std::string_view json);

std::string GetString(const JsonValue& object, std::string_view key, const std::string& otherwise = {});
bool GetBool(const JsonValue& object, std::string_view key);
int64_t GetInt(const JsonValue& object, std::string_view key, int64_t otherwise = 0);
}  // namespace MiniJson
