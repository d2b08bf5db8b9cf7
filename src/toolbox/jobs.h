/*
 * Wraps seeded random draws, sums and plane measures in small job types. RandomJob keeps a 32-bit
 * state that Init seeds and each Next moves on, and its Execute writes through the pointer given
 * to Init, so Init must come first. JobRandom does the whole sequence in one call, with a seed
 * taken from the shared Random. The other jobs hand their input to MathExtension, AngleExtension
 * or the standard library.
 */
#pragma once
// Draws, sums and measures as objects: filled in, run once, and asked for their result.
#include <bit>
#include <cstdint>

#include "toolbox/draws.h"
#include "toolbox/vectors.h"

template <class T>
struct IRandomJob {
    virtual void Init(T from, T to, uint32_t seed, T* result) = 0;
    virtual T Next() = 0;
};

// The same seed gives the same draw.
template <class T>
class RandomJob : public IRandomJob<T> {
  public:
    T From{}, To{};
    T* Result = nullptr;

    void Init(T from, T to, uint32_t seed, T* result) override {
        From = from, To = to, Result = result;
        random = seed;
        Step();
    }
    T Next() override {
        const uint32_t drawn = random, next = Step();
        if constexpr (std::is_same_v<T, int>) {
            // Both bounds can be drawn. Unsigned arithmetic in 64 bits keeps even the full int
            // range from overflowing. From 1 to 6 the count is 6, and a drawn 0x80000000 gives 3,
            // so the result is 4.
            const uint64_t count = uint64_t{static_cast<uint32_t>(To) - static_cast<uint32_t>(From)} + 1;
            return static_cast<int>(static_cast<uint32_t>(From) + static_cast<uint32_t>(drawn * count >> 32));
        } else if constexpr (std::is_same_v<T, float>) {
            // The top 23 bits become the fraction of a float in [1, 2), and taking away 1 leaves
            // [0, 1). A drawn 0x80000000 gives 1.5, thus the middle of the range.
            return From + (To - From) * (std::bit_cast<float>(0x3F800000 | drawn >> 9) - 1);
        } else {
            // A double uses up two states, so this extra step keeps the next call from starting
            // with the one used here as low bits.
            Step();
            const uint64_t bits = 0x3FF0000000000000 | (uint64_t{drawn} << 20 ^ next);
            return From + (To - From) * (std::bit_cast<double>(bits) - 1);
        }
    }
    void Execute() { *Result = Next(); }

  private:
    // Xorshift: a state of 0 would stay 0 for good, so the seed must be something else.
    uint32_t Step() {
        random ^= random << 13;
        random ^= random >> 17;
        return random ^= random << 5;
    }
    uint32_t random = 1;
};
using JobRandomInt = RandomJob<int>;
using JobRandomFloat = RandomJob<float>;
using JobRandomDouble = RandomJob<double>;

struct JobRandom {
    template <class T>
    static T Execute(T from, T to) {
        if (from >= to) return from;
        T drawn{};
        RandomJob<T> job;
        // The added 1 keeps a uniform value of 0 from becoming seed 0.
        job.Init(from, to, static_cast<uint32_t>(Random::Uniform() * 0xFFFFFFFF) + 1, &drawn);
        job.Execute();
        return drawn;
    }
};

template <class T>
struct SumJob {
    std::span<const T> Input;
    T* Output = nullptr;
    void Execute() { *Output = MathExtension::Sum(Input); }
};
using JobSumInt = SumJob<int>;
using JobSumFloat = SumJob<float>;
using JobSumDouble = SumJob<double>;

template <class T>
struct RateArrayJob {
    std::span<const T> Input;
    std::span<T> Output;
    // Running totals: 1, 2, 3 becomes 1, 3, 6. Output must have room for as many values as Input.
    void Execute() { std::partial_sum(Input.begin(), Input.end(), Output.begin()); }
};
using JobRateArrayInt = RateArrayJob<int>;
using JobRateArrayFloat = RateArrayJob<float>;

struct JobShow {
    static std::string Execute(double value) { return MathExtension::Show(value); }
};
struct JobSqrMagnitude {
    static float Execute(float disX, float disY) { return AngleExtension::SqrMagnitudeTo({disX, disY}); }
};
struct JobAngle {
    static float Execute(float disX, float disY) { return AngleExtension::AngleTo({disX, disY}); }
};
struct JobMaxNormalized {
    static Vec2 Execute(float disX, float disY) { return AngleExtension::MaxNormalized({disX, disY}); }
};
