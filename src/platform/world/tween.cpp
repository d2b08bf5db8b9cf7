/*
 * Moves values from a start to an end over time. The functions of Tweens fill a State with a
 * getter, a setter and an end, and Add puts it in the shared list `tweens`. The Tween handed back
 * shares that State, so chained calls still shape it after it was added. Tweens::Frame advances
 * each live one: Begin runs once, Show sets the value for the time passed, Finish sets the last
 * value and reports. Ended ones are erased after the walk.
 */
#include "platform/world/tween.h"

#include <cmath>

#include "platform/screen/placing.h"
#include "platform/world/time.h"

namespace {

// Four parabolas, each shifting t to its own middle and lifted so that they meet. For t = 0.5 the
// second applies: t becomes about -0.045, and 0.0156 + 0.75 gives 0.766.
float OutBounce(float t) {
    constexpr float n = 7.5625f, d = 2.75f;
    if (t < 1 / d) return n * t * t;
    if (t < 2 / d) return t -= 1.5f / d, n * t * t + 0.75f;
    if (t < 2.5f / d) return t -= 2.25f / d, n * t * t + 0.9375f;
    return t -= 2.625f / d, n * t * t + 0.984375f;
}
}  // namespace

float Eased(Ease ease, float t) {
    constexpr float over = 1.70158f;  // how far the back eases swing
    float left = 1 - t;
    switch (ease) {
        case Ease::Linear:
            return t;
        case Ease::InSine:
            return 1 - std::cos(t * Pi / 2);
        case Ease::OutSine:
            return std::sin(t * Pi / 2);
        case Ease::InOutSine:
            return (1 - std::cos(t * Pi)) / 2;
        case Ease::InQuad:
            return t * t;
        case Ease::OutQuad:
            return 1 - left * left;
        case Ease::InOutQuad:
            return t < 0.5f ? 2 * t * t : 1 - 2 * left * left;
        case Ease::InCubic:
            return t * t * t;
        case Ease::OutCubic:
            return 1 - left * left * left;
        case Ease::InBack:
            return t * t * ((over + 1) * t - over);
        case Ease::OutBack:
            // Runs past the end and comes back: at t = 0.5 it is already about 1.088.
            return 1 - left * left * ((over + 1) * left - over);
        case Ease::InBounce:
            return 1 - OutBounce(left);
        case Ease::OutBounce:
            return OutBounce(t);
        case Ease::OutElastic:
            // The ends are answered as they are, since the formula gives about 1.0005 at t = 1.
            return t <= 0 || t >= 1 ? t
                                    : std::pow(2.f, -10 * t) * std::sin((t * 10 - 0.75f) * 2 * Pi / 3) + 1;
    }
    return t;
}

struct Tween::State {
    State(std::function<Vec2()> get, std::function<void(Vec2)> set, Vec2 to)
        : Get(std::move(get)), Set(std::move(set)), To(to) {}

    // How the target is read and set. Numbers use x alone.
    std::function<Vec2()> Get;
    std::function<void(Vec2)> Set;
    Vec2 To;
    // Answers the place at a part of the way; none: straight on.
    std::function<Vec2(Vec2 from, Vec2 to, float part)> Way;

    std::shared_ptr<bool> Target;
    float Seconds = 0;
    Vec2 Start;
    std::function<float(float)> Curve;
    ::Ease Ease = ::Ease::Linear;
    int Loops = 1;
    bool ThereAndBack = false, RealTime = false;
    bool StartGiven = false, Begun = false, Ended = false;
    double Passed = 0;  // less the delay
    Callback<> Started, Completed;

    // Target is the mark shared with the owner. Once it reads false, the functions that captured
    // the target must not be called.
    bool Alive() const { return !Ended && *Target; }
    void Begin() {
        // The flag is set before the callback, so a Started that completes the tween doesn't begin
        // it again.
        if (std::exchange(Begun, true)) return;
        // Read only now, so a delayed tween leaves from where the target is when the delay is
        // over.
        if (!StartGiven && Get) Start = Get();
        Started.Try();
    }
    void Show(float part) {
        float eased = Curve ? Curve(part) : Eased(Ease, part);
        Set(Way ? Way(Start, To, eased) : Start + (To - Start) * eased);
    }
    void Finish() {
        Begin();
        // The Started callback may have killed the tween or its target.
        if (!Alive()) return;
        // Going there and back, an even number of rounds ends at the start: 2 loops show 0, 1 or 3
        // show 1.
        Show(ThereAndBack && Loops % 2 == 0 ? 0 : 1);
        // Setting the value may have ended the tween too. Ended is set before Completed runs, so
        // completing it again from there does nothing.
        if (std::exchange(Ended, true) || !*Target) return;
        Completed.Try();
    }
    void Advance() {
        Passed += static_cast<double>(RealTime ? Time::RealDelta() : Time::Delta());
        // A delay of 0.5 starts Passed at -0.5. Until it reaches 0 nothing is read, shown or
        // reported.
        if (Passed < 0) return;
        // Without a length any finite number of loops is over at once.
        double rounds = Seconds > 0 ? Passed / static_cast<double>(Seconds) : 1e9;
        // Summed frame times can fall just short of the end. At 0.999995 rounds of 1 the tween
        // finishes now, not a frame later.
        constexpr double slack = 1e-5;
        if (Loops >= 0 && rounds + slack >= Loops) return Finish();
        Begin();
        if (!Alive()) return;
        double round = std::floor(rounds);
        float part = static_cast<float>(rounds - round);
        // Odd rounds run backwards: 1.25 rounds have a part of 0.25 and show 0.75.
        Show(ThereAndBack && std::fmod(round, 2) == 1 ? 1 - part : part);
    }
};

namespace {
std::vector<std::shared_ptr<Tween::State>> tweens;
}

Tween& Tween::From(Vec2 start) {
    state->Start = start;
    state->StartGiven = true;
    if (state->Alive()) state->Set(start);
    return *this;
}
Tween& Tween::From(float start) {
    return From(Vec2{start, 0});
}
Tween& Tween::Ease(::Ease ease) {
    state->Ease = ease;
    return *this;
}
Tween& Tween::Curve(std::function<float(float)> curve) {
    state->Curve = std::move(curve);
    return *this;
}
Tween& Tween::Delay(float seconds) {
    state->Passed = static_cast<double>(-seconds);
    return *this;
}
Tween& Tween::Loops(int count, bool thereAndBack) {
    state->Loops = count;
    state->ThereAndBack = thereAndBack;
    return *this;
}
Tween& Tween::RealTime() {
    state->RealTime = true;
    return *this;
}
Tween& Tween::OnStart(Callback<> started) {
    state->Started = std::move(started);
    return *this;
}
Tween& Tween::OnComplete(Callback<> completed) {
    state->Completed = std::move(completed);
    return *this;
}
void Tween::Kill() {
    if (state) state->Ended = true;
}
void Tween::Complete() {
    // The copy keeps the state alive while its callbacks run, even if they replace this handle.
    if (auto own = state; Alive()) own->Finish();
}
void Tween::Rewind() {
    auto own = state;
    if (!Alive()) return;
    own->Ended = true;
    // Before Begin the start may not have been read yet, so the target is left as it stands.
    // Completed is not called.
    if (own->Begun) own->Set(own->Way ? own->Way(own->Start, own->To, 0) : own->Start);
}
bool Tween::Alive() const {
    return state && state->Alive();
}

Tween Tweens::Add(const Owner* target, float seconds, Tween::State state) {
    auto shared = std::make_shared<Tween::State>(std::move(state));
    shared->Target = target->Mark();
    shared->Seconds = seconds;
    tweens.push_back(shared);
    return Tween(shared);
}

namespace {
Tween::State Place(Object* target, Vec2 to) {
    return {[target] { return target->Place; }, [target](Vec2 at) { target->Place = at; }, to};
}
Tween::State Turning(Object* target, float to) {
    return {[target] { return Vec2{target->Turn}; }, [target](Vec2 at) { target->Turn = at.x; }, {to}};
}
}  // namespace

Tween Tweens::Move(Object* target, Vec2 place, float seconds) {
    return Add(target, seconds, Place(target, place));
}

Tween Tweens::Scale(Object* target, Vec2 scale, float seconds) {
    return Add(target, seconds,
               {[target] { return target->Scale; }, [target](Vec2 at) { target->Scale = at; }, scale});
}

Tween Tweens::Turn(Object* target, float degrees, float seconds) {
    return Add(target, seconds, Turning(target, degrees));
}

Tween Tweens::Fade(Object* target, float alpha, float seconds) {
    return Add(
        target, seconds,
        {[target] { return Vec2{target->Alpha}; }, [target](Vec2 at) { target->Alpha = at.x; }, {alpha}});
}

Tween Tweens::Jump(Object* target, Vec2 place, float height, int count, float seconds) {
    auto state = Place(target, place);
    // Each hop adds a parabola that is 0 at both ends and 1 at its middle. With 2 hops, part 0.25
    // gives arc 0.5 and the full height; part 1 gives arc 0 and lands on the place. In a canvas
    // the height is taken off y instead.
    state.Way = [height = InCanvas(*target) ? -height : height, count](Vec2 from, Vec2 to, float part) {
        float arc = part * static_cast<float>(std::max(count, 1));
        arc -= std::floor(arc);
        return from + (to - from) * part + Vec2{0, height * 4 * arc * (1 - arc)};
    };
    return Add(target, seconds, std::move(state));
}

namespace {
// Gives `from` at t = 0 and `to` at t = 1; the outer two points only shape the bend between them.
Vec2 CatmullRom(Vec2 before, Vec2 from, Vec2 to, Vec2 after, float t) {
    return (from * 2 + (to - before) * t + (before * 2 - from * 5 + to * 4 - after) * (t * t) +
            (from * 3 - before - to * 3 + after) * (t * t * t)) *
           0.5f;
}

// A smooth curve, walked at an even speed.
struct Curve {
    static constexpr int Cuts = 16;  // of a stretch between two points
    std::vector<Vec2> Points;
    std::vector<float> Lengths;  // up to each cut

    Vec2 At(size_t cut, float rest = 0) const {
        float at = (static_cast<float>(cut) + rest) / Cuts;
        // The last cut belongs to the end of the last stretch. With 3 points, cut 32 gives at = 2,
        // which is held to i = 1 and t = 1, so Points[i + 1] exists.
        size_t last = Points.size() - 1, i = std::min(static_cast<size_t>(at), last - 1);
        Vec2 from = Points[i], to = Points[i + 1];
        // Where a neighbour is missing at either end, the stretch's other point is mirrored to
        // stand in for it.
        Vec2 before = i > 0 ? Points[i - 1] : from * 2 - to;
        Vec2 after = i + 1 < last ? Points[i + 2] : to * 2 - from;
        return CatmullRom(before, from, to, after, at - static_cast<float>(i));
    }
    void Measure() {
        // Adds up the straight pieces between cuts: 3 points give 33 lengths, the first being 0.
        Lengths.assign(1, 0);
        for (size_t cut = 1; cut <= (Points.size() - 1) * Cuts; cut++)
            Lengths.push_back(Lengths.back() + (At(cut) - At(cut - 1)).Length());
    }
};
}  // namespace

Tween Tweens::Path(Object* target, std::vector<Vec2> points, float seconds, Callback<int> reached) {
    auto state = Place(target, points.empty() ? target->Place : points.back());
    state.Way = [curve = ::Curve{std::move(points), {}}, reached = std::move(reached), passed = 0](
                    Vec2 from, Vec2 to, float part) mutable {
        // Built at the first showing, because only then is the start known. It goes in front of
        // the given points, and a curve needs at least two.
        if (curve.Lengths.empty()) {
            curve.Points.insert(curve.Points.begin(), from);
            if (curve.Points.size() == 1) curve.Points.push_back(to);
            curve.Measure();
        }
        float length = curve.Lengths.back() * std::clamp(part, 0.f, 1.f);
        // Finds the cut before which the way isn't yet used up. For lengths 0, 2, 5 and a length
        // of 3 it is cut 1, with a rest of 1/3. The first and last entries are left out of the
        // search so that cut + 1 stays in range.
        size_t cut =
            static_cast<size_t>(std::lower_bound(curve.Lengths.begin() + 1, curve.Lengths.end() - 1, length) -
                                curve.Lengths.begin() - 1);
        float stretch = curve.Lengths[cut + 1] - curve.Lengths[cut];
        float rest = stretch > 0 ? (length - curve.Lengths[cut]) / stretch : 1;
        // Counts the given points passed, without the start. A frame that skips several reports
        // each in turn, and as `passed` never falls, further loops report none again.
        int now =
            part >= 1 ? static_cast<int>(curve.Points.size()) - 1 : static_cast<int>(cut / ::Curve::Cuts);
        Vec2 place = part >= 1 ? to : curve.At(cut, rest);
        while (passed < now) reached.Try(passed++);
        return place;
    };
    return Add(target, seconds, std::move(state));
}

Tween Tweens::Shake(Object* target, float seconds, float degrees, int swings) {
    // Each adds its own swing and takes it back: several at once leave the target as it was.
    Tween::State state{
        nullptr,
        [target, swing = 0.f](Vec2 at) mutable { target->Turn += at.x - std::exchange(swing, at.x); },
        {}};
    // The swing fades with the part and is 0 at the end, so the last step takes back what was
    // still added to Turn.
    state.Way = [degrees, swings](Vec2, Vec2, float part) {
        return Vec2{degrees * (1 - part) * std::sin(part * 2 * Pi * static_cast<float>(std::max(swings, 1)))};
    };
    return Add(target, seconds, std::move(state));
}

Tween Tweens::Value(const Owner* owner, float from, float to, float seconds, Callback<float> set) {
    Tween::State state{nullptr, [set = std::move(set)](Vec2 at) { set.Try(at.x); }, {to}};
    state.Start = {from};
    // There is no getter, so the start must count as given.
    state.StartGiven = true;
    return Add(owner, seconds, std::move(state));
}

void Tweens::Kill(const Owner* target) {
    // Only marks them, since a callback may call this while Frame walks the list.
    for (auto& tween : tweens)
        if (tween->Target == target->Mark()) tween->Ended = true;
}

void Tweens::Frame() {
    // Callbacks may add tweens, which can move the list's storage: hence the index and the copied
    // pointer. New ones wait for the next frame.
    for (size_t i = 0, count = tweens.size(); i < count; i++)
        if (auto tween = tweens[i]; tween->Alive()) tween->Advance();
    std::erase_if(tweens, [](const auto& tween) { return !tween->Alive(); });
}

void Tweens::Clear() {
    tweens.clear();
}
