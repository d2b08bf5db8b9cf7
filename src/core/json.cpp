/*
 * Reads JSON text into JsonValue trees and writes numbers and quoted texts back. One Reader serves
 * both entrances: Parse gives up on the first thing it can't read, JsonDecode goes on past odd
 * words and numbers of members. The Reader eats its text from the front and descends by recursion;
 * a step that answers false discards the whole tree. The MiniJson getters look up one member and
 * convert it, falling back to a default.
 */
#include "core/json.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <limits>

namespace {
// Each nested list or object costs a level of recursion, so this bound keeps a text of endless
// brackets from exhausting the stack.
constexpr int MaxDepth = 64;

// Six bits go into each following byte, the rest into the first: 0xE9 becomes C3 A9.
void AppendUtf8(std::string& out, uint32_t code) {
    auto add = [&out](uint32_t byte) { out += static_cast<char>(byte); };
    if (code < 0x80) {
        add(code);
    } else if (code < 0x800) {
        add(0xC0 | code >> 6), add(0x80 | (code & 63));
    } else if (code < 0x10000) {
        add(0xE0 | code >> 12), add(0x80 | (code >> 6 & 63)), add(0x80 | (code & 63));
    } else {
        add(0xF0 | code >> 18), add(0x80 | (code >> 12 & 63)), add(0x80 | (code >> 6 & 63)),
            add(0x80 | (code & 63));
    }
}

// Takes one character off the front; a damaged one reads as the replacement character.
uint32_t TakeUtf8(std::string_view& text) {
    auto byte = [&text](size_t i) { return static_cast<uint8_t>(text[i]); };
    uint8_t first = byte(0);
    // The leading bits of the first byte tell the length; 0 marks a byte that can't begin a
    // character. The text must not be empty.
    size_t length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
    uint32_t code = length == 1 ? first : first & (0x7Fu >> length);
    bool whole = length > 0 && length <= text.size();
    for (size_t i = 1; whole && i < length; i++) {
        whole = byte(i) >> 6 == 2;
        code = code << 6 | (byte(i) & 63);
    }
    // Only one byte of a damaged character goes, so an intact one right behind it still gets read.
    text.remove_prefix(whole ? length : 1);
    return whole ? code : 0xFFFD;
}

class Reader {
  public:
    // A lenient one reads an odd word of an object as null and an odd number as 0, and goes on.
    explicit Reader(std::string_view text, bool lenient = false) : rest(text), lenient(lenient) {}

    std::optional<JsonValue> Document() {
        if (rest.starts_with("\xEF\xBB\xBF")) rest.remove_prefix(3);
        JsonValue value;
        if (!Read(value, 0)) return std::nullopt;
        SkipSpace();
        return rest.empty() ? std::optional(std::move(value)) : std::nullopt;
    }

  private:
    void SkipSpace() { rest.remove_prefix(std::min(rest.find_first_not_of(" \t\r\n"), rest.size())); }
    bool Take(char expected) {
        SkipSpace();
        if (!rest.starts_with(expected)) return false;
        rest.remove_prefix(1);
        return true;
    }

    // Take has skipped the blanks by the time the quote is tested. Only a member may hold an odd
    // word in lenient reading; in a list it fails the document.
    bool Read(JsonValue& into, int depth, bool isMember = false) {
        if (depth > MaxDepth) return false;
        if (Take('{')) return ReadObject(into.Value.emplace<JsonValue::Object>(), depth);
        if (Take('[')) return ReadList(into.Value.emplace<JsonValue::List>(), depth);
        if (rest.starts_with('"')) return ReadText(into.Value.emplace<std::string>());
        return ReadWord(into, isMember && lenient);
    }
    bool ReadObject(JsonValue::Object& object, int depth) {
        if (Take('}')) return true;
        do {
            auto& [name, value] = object.emplace_back();
            SkipSpace();
            if (!ReadText(name) || !Take(':') || !Read(value, depth + 1, true)) return false;
        } while (Take(','));
        return Take('}');
    }
    bool ReadList(JsonValue::List& list, int depth) {
        if (Take(']')) return true;
        do {
            if (!Read(list.emplace_back(), depth + 1)) return false;
        } while (Take(','));
        return Take(']');
    }
    std::optional<uint32_t> TakeHex() {
        uint32_t code = 0;
        // Exactly four digits: with 12G4, from_chars stops early and the end gives it away.
        if (rest.size() < 4) return std::nullopt;
        auto [end, error] = std::from_chars(rest.data(), rest.data() + 4, code, 16);
        if (error != std::errc{} || end != rest.data() + 4) return std::nullopt;
        rest.remove_prefix(4);
        return code;
    }
    bool ReadText(std::string& text) {
        if (!Take('"')) return false;
        while (!rest.empty()) {
            size_t plain = std::min(rest.find_first_of("\"\\"), rest.size());
            text.append(rest.substr(0, plain));
            rest.remove_prefix(plain);
            // With one character left only the closing quote can be right, and reading rest[1]
            // would go past the end.
            if (rest.size() < 2) return Take('"');
            char mark = rest[0], escaped = rest[1];
            rest.remove_prefix(mark == '"' ? 1 : 2);
            if (mark == '"') return true;
            constexpr std::string_view names = "abfnrtv0", codes("\a\b\f\n\r\t\v\0", 8);
            if (size_t at = names.find(escaped); at != names.npos) {
                text += codes[at];
            } else if (escaped == 'u') {
                auto code = TakeHex();
                if (!code) return false;
                // Two halves of one character beyond the first plane.
                if (*code >> 10 == 0x36 && rest.starts_with("\\u")) {
                    rest.remove_prefix(2);
                    auto low = TakeHex();
                    if (!low) return false;
                    // D83D and DE00 leave 0x3D and 0x200, which join to 0xF600 and give 0x1F600. A
                    // first half with a wrong second makes one replacement character of both.
                    code = *low >> 10 == 0x37 ? 0x10000 + ((*code & 0x3FF) << 10 | (*low & 0x3FF)) : 0xFFFD;
                }
                // A half that stands alone, D800 to DFFF, has no UTF-8 form.
                AppendUtf8(text, *code >> 11 == 0x1B ? 0xFFFD : *code);
            } else {
                text += escaped;
            }
        }
        return false;
    }
    bool ReadWord(JsonValue& into, bool anyWord) {
        SkipSpace();
        std::string_view word = rest.substr(0, std::min(rest.find_first_of(" \t\r\n{}[],:\""), rest.size()));
        rest.remove_prefix(word.size());
        // Callers pass a fresh value, which is null already.
        if (word == "null") return true;
        if (word == "true" || word == "false") {
            into.Value = word == "true";
            return true;
        }
        constexpr double infinity = std::numeric_limits<double>::infinity();
        if (word == "Infinity" || word == "-Infinity") {
            into.Value = word[0] == '-' ? -infinity : infinity;
            return true;
        }
        if (word == "NaN") {
            into.Value = std::numeric_limits<double>::quiet_NaN();
            return true;
        }
        // Nothing stands where a value must, as in [1,]: an error even in lenient reading.
        if (word.empty()) return false;
        // The odd word is already taken off, so a lenient member stays null and reading goes on
        // behind it.
        if (word.find_first_not_of("0123456789+-.eE") != word.npos) return anyWord;
        const char *begin = word.data(), *end = begin + word.size();
        int64_t whole = 0;
        // Whole numbers are tried first, as a double would round some of those beyond 2^53. 5
        // becomes an int64_t, 5.0 a double, and so does a whole number too large for 64 bits.
        if (auto result = std::from_chars(begin, end, whole); result.ec == std::errc{} && result.ptr == end) {
            into.Value = whole;
            return true;
        }
        double number = 0;
        auto result = std::from_chars(begin, end, number);
        // from_chars gives no value here and doesn't tell too large from too small; strtod does.
        // 1e999 becomes the largest double, 1e-999 ends at or near zero.
        if (result.ec == std::errc::result_out_of_range) {
            constexpr double most = std::numeric_limits<double>::max();
            number = std::clamp(std::strtod(std::string(word).c_str(), nullptr), -most, most);
            result.ec = {};
        }
        bool isNumber = result.ec == std::errc{} && result.ptr == end;
        into.Value = isNumber ? number : 0.0;
        // 1-2 is such an odd number: 0 in lenient reading, in lists too, and an error otherwise.
        return isNumber || lenient;
    }

    std::string_view rest;
    bool lenient;
};

// A missing member, or a value that is no object, answers a lasting null, so the getters need no
// pointer test.
const JsonValue& Member(const JsonValue& object, std::string_view key) {
    static const JsonValue none;
    const JsonValue* member = object.Find(key);
    return member ? *member : none;
}
}  // namespace

const JsonValue* JsonValue::Find(std::string_view name) const {
    const Object* object = As<Object>();
    if (!object) return nullptr;
    auto found =
        std::find_if(object->rbegin(), object->rend(), [&](auto& member) { return member.Name == name; });
    return found == object->rend() ? nullptr : &found->Value;
}

std::optional<double> JsonValue::Number() const {
    if (auto whole = As<int64_t>()) return static_cast<double>(*whole);
    if (auto number = As<double>()) return *number;
    return std::nullopt;
}

std::optional<int64_t> JsonValue::Integer() const {
    if (auto whole = As<int64_t>()) return *whole;
    auto number = As<double>();
    // Just under 2^63, from which on the cast is undefined. NaN fails the comparison too. The cast
    // drops the fraction: -2.9 gives -2.
    constexpr double limit = 9.2e18;
    return number && std::fabs(*number) < limit ? std::optional(static_cast<int64_t>(*number)) : std::nullopt;
}

std::optional<JsonValue> Json::Parse(std::string_view text) {
    return Reader(text).Document();
}

std::string Json::NumberText(double value) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
    char text[32];
    int length = std::snprintf(text, sizeof(text), "%.15G", value);
    std::string_view written(text, static_cast<size_t>(length));
    // 5 becomes 5.0, which Parse reads back as a double rather than an int64_t; 1E+20 stays.
    return std::string(written) + (written.find_first_of(".E") == written.npos ? ".0" : "");
}

std::string Json::NumberText(float value) {
    // Through the decimal text of 7 digits, so that 0.1 stays 0.1; the extremes would grow beyond the float's
    // range.
    if (!std::isfinite(value) || std::fabs(value) == std::numeric_limits<float>::max())
        return NumberText(static_cast<double>(value));
    char text[32];
    int length = std::snprintf(text, sizeof(text), "%.7G", static_cast<double>(value));
    double rounded = 0;
    std::from_chars(text, text + length, rounded);
    return NumberText(rounded);
}

void Json::AppendText(std::string& out, std::string_view text) {
    auto escape = [&out](uint32_t unit) {
        char escaped[8];
        std::snprintf(escaped, sizeof(escaped), "\\u%04x", unit);
        out += escaped;
    };
    out += '"';
    while (!text.empty()) {
        // A character's place in special is the place of its letter in names, so both must keep
        // the same order. The length 9 takes in the zero.
        constexpr std::string_view special("\"\\\a\b\f\n\r\t\0", 9), names = "\"\\abfnrt0";
        uint32_t code = TakeUtf8(text);
        if (size_t at = code < 128 ? special.find(static_cast<char>(code)) : special.npos;
            at != special.npos) {
            out += '\\';
            out += names[at];
        } else if (code < 128) {
            out += static_cast<char>(code);
        } else if (code < 0x10000) {
            escape(code);
        } else {
            // Beyond 16 bits it takes two halves, the reverse of ReadText: 0x1F600 becomes D83D
            // and DE00.
            escape(0xD800 + ((code - 0x10000) >> 10));
            escape(0xDC00 + ((code - 0x10000) & 0x3FF));
        }
    }
    out += '"';
}

JsonValue MiniJson::JsonDecode(std::string_view json) {
    return Reader(json, true).Document().value_or(JsonValue{});
}

std::string MiniJson::GetString(const JsonValue& object, std::string_view key, const std::string& otherwise) {
    const JsonValue& member = Member(object, key);
    if (auto text = member.As<std::string>()) return *text;
    if (auto truth = member.As<bool>()) return *truth ? "True" : "False";
    if (auto whole = member.As<int64_t>()) return std::to_string(*whole);
    if (auto number = member.As<double>()) {
        char text[32];
        return {text, static_cast<size_t>(std::snprintf(text, sizeof(text), "%.15G", *number))};
    }
    return otherwise;
}

bool MiniJson::GetBool(const JsonValue& object, std::string_view key) {
    std::string text = GetString(object, key);
    std::erase(text, ' ');
    // Setting bit 32 lowers the letters, so a JSON true, which GetString gives as True, and a text
    // such as TRUE both count. The number 1 doesn't.
    std::transform(text.begin(), text.end(), text.begin(), [](char c) { return static_cast<char>(c | 32); });
    return text == "true";
}

// Text is not converted: a member "5" answers the default, while 5.9 answers 5.
int64_t MiniJson::GetInt(const JsonValue& object, std::string_view key, int64_t otherwise) {
    return Member(object, key).Integer().value_or(otherwise);
}
