/*
 * Turns terms into text of the chosen language and puts formatted values into it. One State,
 * reached through Now(), holds the languages found, the texts read so far, the current language
 * and a version. Load must come first, since it sets the folder and the languages that SetLanguage
 * accepts; TextsIn then reads a language when it is first asked for. Translate falls back from the
 * current language to English and then to the term. Words keep their translation until the version
 * differs from the one they noted.
 */
#include "platform/screen/terms.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <map>
#include <set>
#include <unordered_map>

#include "platform/devices/documents.h"
#include "platform/log.h"

namespace {
// "1234567.5" with at least and at most so many decimals, at least so many digits before them.
std::string Digits(double number, int least, int most, int whole, bool grouped) {
    // Fifteen digits are exact; the half of 2.675 is one.
    char buffer[400];
    // Scaling up makes the last wanted decimal a whole number: 2.675 with two decimals prints as
    // 267.5, rounds to 268 and comes back as 2.68. Works on the absolute value; the sign is added
    // at the end.
    double scale = std::pow(10.0, most);
    std::snprintf(buffer, sizeof buffer, "%.15g", std::abs(number) * scale);
    std::snprintf(buffer, sizeof buffer, "%.*f", most, std::round(std::strtod(buffer, nullptr)) / scale);
    std::string text = buffer;
    // Index of the point, or the whole length when there are no decimals; padding and grouping
    // both count from it.
    size_t point = std::min(text.find('.'), text.size());
    while (text.size() > point + 1 + static_cast<size_t>(least) && text.back() == '0') text.pop_back();
    if (text.back() == '.') text.pop_back();
    // What rounds to nothing loses its sign: -0.001 with two decimals is "0.00", not "-0.00".
    if (text.find_first_not_of("0.") == text.npos) number = 0;
    if (whole == 0 && text.starts_with("0.")) text.erase(0, 1), point--;
    if (static_cast<int>(point) < whole) text.insert(0, static_cast<size_t>(whole) - point, '0');
    // From right to left, so that an inserted comma doesn't shift the places still to come:
    // 1234567 becomes 1234,567 and then 1,234,567.
    if (grouped)
        for (int at = static_cast<int>(point) - 3; at > 0; at -= 3) text.insert(static_cast<size_t>(at), ",");
    return (number < 0 ? "-" : "") + text;
}

struct State {
    std::string Folder;
    std::vector<std::string> Languages;
    std::map<std::string, Texts> Read;  // those that were needed so far
    std::string Language = "English";
    std::set<std::string, std::less<>> Missing;
    std::vector<Callback<>> OnChange;
    int Version = 1;
};
// Made at the first call, so other static objects can use it while they are being set up.
State& Now() {
    static State state;
    return state;
}

// An unknown language gives an empty map, which is kept too. Further reads leave the returned
// reference valid, as std::map doesn't move its entries; Load clears them.
const Texts& TextsIn(const std::string& language) {
    State& now = Now();
    auto known = now.Read.find(language);
    if (known != now.Read.end()) return known->second;
    Texts texts;
    if (std::ranges::find(now.Languages, language) != now.Languages.end())
        texts = ReadTexts(now.Folder, language, "terms");
    return now.Read[language] = std::move(texts);
}
}  // namespace

// Texts ignore the format. Numbers take none, N or F with a count of decimals, or a pattern of 0,
// # and commas.
std::string FormatValue::Show(std::string_view format) const {
    if (!isNumber) return text;
    if (format.empty()) {
        char buffer[40];
        std::snprintf(buffer, sizeof buffer, "%.*G", precision, number);
        return buffer;
    }
    if (format[0] == 'N' || format[0] == 'F') {
        // Stays 2 when no digits follow the letter, because from_chars then leaves it alone.
        int decimals = 2;
        std::from_chars(format.data() + 1, format.data() + format.size(), decimals);
        return Digits(number, decimals, decimals, 1, format[0] == 'N');
    }
    std::string_view whole = format.substr(0, format.find('.'));
    std::string_view decimals = whole.size() < format.size() ? format.substr(whole.size() + 1) : "";
    auto zeros = [](std::string_view part) { return static_cast<int>(std::ranges::count(part, '0')); };
    // Zeros are digits that must show, while each place after the point is one that may: "0.##"
    // shows 2.5 as "2.5" and 2 as "2".
    return Digits(number, zeros(decimals), static_cast<int>(decimals.size()), zeros(whole),
                  whole.find(',') != whole.npos);
}

// Copies up to each brace, then replaces the place or keeps it. Inserted values are not searched
// for places again.
std::string Format(std::string_view format, std::initializer_list<FormatValue> values) {
    std::string result;
    while (!format.empty()) {
        size_t open = std::min(format.find('{'), format.size());
        result += format.substr(0, open);
        format.remove_prefix(open);
        if (format.empty()) break;
        size_t close = format.find('}'), index = 0;
        std::string_view place = format.substr(1, close == format.npos ? close : close - 1);
        auto [end, error] = std::from_chars(place.data(), place.data() + place.size(), index);
        bool last = end == place.data() + place.size();
        if (close == format.npos || error != std::errc() || index >= values.size() ||
            (!last && *end != ':')) {
            // Only the brace is copied, and the search goes on right behind it, so "{a{0}}" still
            // gets its value inside.
            result += '{';
            format.remove_prefix(1);
            continue;
        }
        size_t length = static_cast<size_t>(end - place.data());
        result += values.begin()[index].Show(last ? "" : place.substr(length + 1));
        format.remove_prefix(close + 1);
    }
    return result;
}

void Terms::Load(const std::string& folder) {
    State& now = Now();
    now.Read.clear();
    now.Folder = folder;
    now.Languages = DocumentsIn(folder, "terms");
    // Sorted before the partition, which keeps this order among the rest: Dutch, English, French
    // becomes English, Dutch, French.
    std::ranges::sort(now.Languages);
    // First the one that all others are translated from.
    std::ranges::stable_partition(now.Languages, [](const std::string& name) { return name == "English"; });
    // Makes Words translate again at their next Get, but doesn't raise OnChange.
    now.Version++;
}

// Looks in the current language only, without the English fallback and without logging.
bool Terms::Has(std::string_view term) {
    return TextsIn(Now().Language).contains(std::string(term));
}

std::string Terms::Translate(std::string_view term) {
    State& now = Now();
    const Texts& texts = TextsIn(now.Language);
    if (auto found = texts.find(std::string(term)); found != texts.end()) return found->second;
    // Noted even when nothing is logged, as for a language without any texts. SetLanguage empties
    // the set.
    bool isNew = now.Missing.emplace(term).second;
    if (isNew && !texts.empty() && !term.empty())
        Log::Error("No " + now.Language + " text for the term \"" + std::string(term) + "\"");
    const Texts& english = TextsIn("English");
    auto found = english.find(std::string(term));
    return found != english.end() ? found->second : std::string(term);
}

std::string Terms::Translate(std::string_view term, std::initializer_list<FormatValue> values) {
    return Format(Translate(term), values);
}

const std::vector<std::string>& Terms::Languages() {
    return Now().Languages;
}

const std::string& Terms::Language() {
    return Now().Language;
}

void Terms::SetLanguage(std::string_view language) {
    State& now = Now();
    if (std::ranges::find(now.Languages, language) == now.Languages.end()) {
        Log::Error("There is no language \"" + std::string(language) + "\"");
        return;
    }
    TextsIn(std::string(language));  // the old one stays when this can't be read
    now.Language = language;
    // Everything is in place before the listeners are told, so a Get from within one already gives
    // the new text.
    now.Missing.clear();
    now.Version++;
    Tell(now.OnChange);
}

int Terms::Version() {
    return Now().Version;
}

std::vector<Callback<>>& Terms::OnChange() {
    return Now().OnChange;
}

Words Words::Term(std::string term) {
    Words words;
    words.term = std::move(term);
    return words;
}

// Own texts have no term and are returned as they are. Versions start at 1 and the noted one at 0,
// so the first Get of a term translates.
const std::string& Words::Get() const {
    if (!term.empty() && version != Terms::Version()) {
        text = Terms::Translate(term);
        version = Terms::Version();
    }
    return text;
}
