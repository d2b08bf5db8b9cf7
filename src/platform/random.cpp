/*
 * Serves draws from one replaceable function: Source holds it, Seed and Use swap it, and the other
 * draws are computed from Uniform, which calls it.
 */
#include "platform/random.h"

#include <random>

namespace {
std::function<double()> Seeded(uint64_t seed) {
    return [generator = std::mt19937_64(seed)]() mutable {
        // The top 53 bits fit a double exactly, so the largest result stays below 1 without
        // rounding up.
        return static_cast<double>(generator() >> 11) * 0x1p-53;
    };
}
std::function<double()>& Source() {
    static std::function<double()> source = Seeded(std::random_device{}());
    return source;
}
}  // namespace

void Random::Seed(uint64_t seed) {
    Source() = Seeded(seed);
}
void Random::Use(std::function<double()> source) {
    Source() = std::move(source);
}
double Random::Uniform() {
    return Source()();
}
double Random::Number(double from, double to) {
    return from < to ? from + (to - from) * Uniform() : from;
}
int Random::IntTo(int from, int to) {
    if (from >= to) return from;
    // Counted as a double because to - from can overflow an int.
    double count = static_cast<double>(to) - from + 1;
    return static_cast<int>(from + static_cast<int64_t>(count * Uniform()));
}
int Random::IntBelow(int from, int below) {
    return from < below ? IntTo(from, below - 1) : from;
}
bool Random::Chance(double rate) {
    return Uniform() < rate;
}
