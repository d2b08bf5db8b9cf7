/*
 * Turns amounts and time spans into short texts, adds amounts under a cap and draws indices by
 * weight. Amounts are cut down by thousands and take a suffix from a table built on first use.
 * Spans are split into Parts, from which the span formats pick their units, and ShowLeft chooses
 * between two of these formats by length. Draws search running sums, so plain weights pass through
 * ToRateArray first.
 */
#include "core/math_extension.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <numeric>

#include "core/constant.h"
#include "platform/random.h"
#include "platform/screen/terms.h"

namespace {
// One empty suffix, four single letters and four times 26 pairs: 1 + 4 + 104.
constexpr int ScoreCount = 109;

// Nothing for the ones, then k M B T aa ab ... dz for every further thousandfold.
std::string_view Score(int index) {
    static const auto scores = [] {
        std::array<std::array<char, 2>, ScoreCount> all{};
        for (int i = 1; i < 5; i++) all[i][0] = "kMBT"[i - 1];
        // Index 5 gives aa, 30 gives az and 31 gives ba.
        for (int i = 5; i < ScoreCount; i++)
            all[i] = {static_cast<char>('a' + (i - 5) / 26), static_cast<char>('a' + (i - 5) % 26)};
        return all;
    }();
    const auto& score = scores[index];
    // Unset characters are zero, so the length comes out as 0, 1 or 2. The view points into the
    // static table and stays valid after the return.
    return {score.data(), static_cast<size_t>((score[0] != 0) + (score[1] != 0))};
}

struct Parts {
    int64_t Days;
    int Hours, Minutes, Seconds, Milliseconds;

    // The parts below a day are remainders: 90061 seconds become 1 day, 1 hour, 1 minute and 1
    // second. Division rounds towards zero, so a negative span gives parts that are zero or
    // negative.
    explicit Parts(TimeSpan span)
        : Days(span.Ticks / TimeSpan::Day),
          Hours(static_cast<int>(span.Ticks / TimeSpan::Hour % 24)),
          Minutes(static_cast<int>(span.Ticks / TimeSpan::Minute % 60)),
          Seconds(static_cast<int>(span.Ticks / TimeSpan::Second % 60)),
          Milliseconds(static_cast<int>(span.Ticks / (TimeSpan::Second / 1000) % 1000)) {}
};

std::string Text(int64_t number, const char* unit = "") {
    return std::to_string(number) + unit;
}
std::string TwoDigits(int number) {
    // The sign is set apart from the padding, so -5 becomes -05.
    return std::string(number < 0 ? "-" : "") + (std::abs(number) < 10 ? "0" : "") + Text(std::abs(number));
}
}  // namespace

std::string MathExtension::Show(double amount) {
    // Written as a negation so that NaN, which fails every comparison, ends here too.
    if (!(amount >= 0)) return "0";
    // Rounding up shows 0.2 as 1. The step through float first drops tiny errors of the sum:
    // 5.0000000001 stays 5 instead of becoming 6.
    if (amount < 1000) return std::to_string(static_cast<int>(std::ceil(static_cast<float>(amount))));

    // Every step keeps one decimal and drops the rest, so that no price looks payable before it is.
    double mantissa = std::min(amount, Constant::Max);
    int score = 0;
    do {
        // 12345 gives floor(123.45) / 10 = 12.3 with suffix k, and 1999 gives 1.9.
        mantissa = std::floor(mantissa / 100) / 10;
        score++;
    } while (mantissa >= 1000 && score < ScoreCount - 1);

    std::string_view suffix = Score(score);
    // A tenth has no exact binary form, so cutting off instead of rounding could lose one.
    int tenths = static_cast<int>(std::lround(mantissa * 10));
    char text[16];
    char* end = std::to_chars(text, text + 8, tenths / 10).ptr;
    // The decimal goes once the number is above 100 with a one-letter suffix, or above 10 with a
    // pair: 1234 tenths show as 123k, 150 tenths as 15aa.
    if (tenths <= (suffix.size() == 1 ? 1000 : 100)) {
        *end++ = '.';
        *end++ = static_cast<char>('0' + tenths % 10);
    }
    return std::string(text, std::ranges::copy(suffix, end).out);
}

std::string MathExtension::Show(TimeSpan span) {
    if (span.Ticks == 0) return "0s";
    Parts parts(span);
    std::string text;
    if (parts.Days > 0) text += Text(parts.Days, "d");
    if (parts.Hours > 0) text += " " + Text(parts.Hours, "h");
    if (parts.Minutes > 0) text += " " + Text(parts.Minutes, "m");
    // Beside hours, seconds are too fine to show.
    if (parts.Hours != 0) return text;
    bool tenths = parts.Milliseconds > 99;
    if (parts.Seconds > 0)
        text += " " + Text(parts.Seconds);
    else if (parts.Milliseconds > 0)
        text += "0";
    // Tenths are cut, not rounded, and appear only without minutes: 5.25 seconds end in 5.2s.
    if (tenths && parts.Minutes == 0) text += "." + Text(parts.Milliseconds / 100);
    if (tenths || parts.Seconds > 0) text += "s";
    return text;
}

namespace {
// The largest unit and the next one; `zeros`: also where there is none of that.
std::string TwoUnits(TimeSpan span, bool zeros) {
    const Parts parts(span);
    const auto both = [zeros](const char* unit, int64_t count, const char* next, int more) {
        const std::string text = Terms::Translate(unit, {count});
        return more > 0 || zeros ? text + " " + Terms::Translate(next, {more}) : text;
    };
    if (parts.Days > 0) return both("{0}D", parts.Days, "{0}H", parts.Hours);
    if (parts.Hours > 0) return both("{0}H", parts.Hours, "{0}M", parts.Minutes);
    if (parts.Minutes > 0) return both("{0}M", parts.Minutes, "{0}S", parts.Seconds);
    // A span above zero but under a second gives an empty text, while exactly zero gives the term
    // for 0 seconds.
    return parts.Seconds > 0 || span.Ticks == 0 ? Terms::Translate("{0}S", {parts.Seconds}) : "";
}
}  // namespace

std::string MathExtension::ShowLess(TimeSpan span) {
    return TwoUnits(span, true);
}

std::string MathExtension::ShowLength(TimeSpan span) {
    return TwoUnits(span, false);
}

std::string MathExtension::ShowTime(TimeSpan span) {
    Parts parts(span);
    std::string text;
    if (parts.Days > 0) text += Text(parts.Days, ":");
    // Once there are days, hours stay even at zero, so that the places keep their meaning:
    // 1:00:00:05.
    if (parts.Days > 0 || parts.Hours > 0) text += TwoDigits(parts.Hours) + ":";
    return text + TwoDigits(parts.Minutes) + ":" + TwoDigits(parts.Seconds);
}

std::string MathExtension::ShowLeft(TimeSpan span) {
    return span.Ticks < TimeSpan::Day ? ShowTime(span) : ShowLess(span);
}

double MathExtension::AddCapped(double amount, double more) {
    if (std::isnan(amount)) amount = 0;
    if (std::isnan(more)) more = 0;
    return std::min(amount + more, Constant::Max);
}

std::vector<float> MathExtension::ToRateArray(std::span<const float> weights) {
    std::vector<float> sums(weights.size());
    // Weights 1, 0, 3 become 1, 1, 4. They must not be negative, since the binary search needs
    // sums that do not fall.
    std::partial_sum(weights.begin(), weights.end(), sums.begin());
    return sums;
}

int MathExtension::RandomIndexRateArray(std::span<const float> sums) {
    if (sums.empty()) return -1;
    // Above zero and up to the total, so that nothing without a weight is ever drawn.
    auto draw = static_cast<float>(sums.back() * (1 - Random::Uniform()));
    // The first sum that reaches the draw wins. With sums 1, 1, 4 a draw of 1 gives index 0 and
    // 1.5 gives 2; index 1 has no room of its own.
    auto drawn = std::ranges::lower_bound(sums, draw);
    return drawn == sums.end() ? 0 : static_cast<int>(drawn - sums.begin());
}

int MathExtension::RandomIndexRate(std::span<const float> weights) {
    // The temporary sums live until the call returns. For repeated draws from the same weights,
    // keep the sums instead.
    return RandomIndexRateArray(ToRateArray(weights));
}
