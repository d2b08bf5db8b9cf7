/*
 * Plays the program from outside, as a player would: it finds objects by name, touches them where
 * they are on the canvas, lets time pass in engine steps and reads the texts shown. Press, Release
 * and Drag go through Touch, so an object that is covered can't be pressed. Follow does the same
 * from a script, one command a line. Failures are thrown as sentences that begin with the name or
 * the line concerned.
 */
#include "platform/devices/driver.h"

#include <charconv>
#include <istream>
#include <ostream>
#include <stdexcept>

#include "platform/drawing/visual.h"
#include "platform/world/engine.h"
#include "platform/world/scenes.h"
#include "platform/world/time.h"

namespace {
// All that are switched on, in the order of the tree.
void Collect(Object& object, std::string_view name, std::vector<Object*>& found) {
    // With an object switched off, everything below it is left out too.
    if (!object.ActiveInScene()) return;
    // The part before the slash must match here, the rest at any depth below. "Shop/Buy" finds a
    // Buy in a panel inside Shop, but none elsewhere. After a full match the search still goes on
    // below, so an inner object of the same name is found as well, after the outer one.
    size_t slash = name.find('/');
    if (object.Name == name.substr(0, slash)) {
        if (slash == name.npos) {
            found.push_back(&object);
        } else {
            for (Object* child : object.Children()) Collect(*child, name.substr(slash + 1), found);
            return;
        }
    }
    for (Object* child : object.Children()) Collect(*child, name, found);
}

std::vector<Object*> All(std::string_view name) {
    std::vector<Object*> found;
    for (Object* root : Scenes::Roots()) Collect(*root, name, found);
    return found;
}

[[noreturn]] void Fail(std::string_view name, const std::string& why) {
    throw std::runtime_error(std::string(name) + " " + why);
}

// An object counts as below itself.
bool Below(const Object& object, const Object& above) {
    for (const Object* at = &object; at; at = at->Parent())
        if (at == &above) return true;
    return false;
}

// A label takes the touch for its button, and the other way round. A window that is touched because the
// button is scrolled out of sight does not count.
bool Reaches(const Object& object, const Touchable* touched) {
    // Either the touch lands on the object or something inside it, or the object is a part of what
    // was touched, as a label is of its button.
    if (!touched) return false;
    const Touchable* nearest = object.GetAbove<Touchable>();
    return Below(touched->Host(), object) || (nearest && &nearest->Host() == &touched->Host());
}

void ReadInto(const Object& object, std::string& text) {
    if (!object.ActiveSelf()) return;
    for (auto& component : object.Components())
        if (auto* visual = dynamic_cast<Visual*>(component.get()); visual && visual->Enabled())
            if (std::string says = visual->Says(); !says.empty()) text += (text.empty() ? "" : "\n") + says;
    for (const Object* child : object.Children()) ReadInto(*child, text);
}
}  // namespace

// The clock starts at the given time and runs on with real seconds: five seconds after this call
// it is five seconds later.
void Driver::SetClock(DateTime utc) {
    Time::SetDeviceClock([utc, start = Time::Real()] { return utc.AddSeconds(Time::Real() - start); });
}

void Driver::Pass(double seconds, double frame) {
    // Subtracting frames leaves tiny rounding errors, which would otherwise cost one more step.
    // The last step is cut to fit: 0.25 seconds in frames of 0.1 are steps of 0.1, 0.1 and 0.05.
    constexpr double slack = 1e-6;
    for (; seconds > slack; seconds -= frame) Engine::Step(std::min(frame, seconds));
}

bool Driver::PassUntil(const std::function<bool()>& happened, double seconds, double frame) {
    // Asked before the first step, so what has already happened takes no time, and once more after
    // the last step before giving up.
    for (; !happened(); seconds -= frame) {
        if (seconds <= 0) return false;
        Engine::Step(frame);
    }
    return true;
}

bool Driver::Sees(std::string_view name) {
    return !All(name).empty();
}

Object& Driver::Find(std::string_view name) {
    auto found = All(name);
    if (found.empty()) Fail(name, "is not there");
    return *found.front();
}

void Driver::Press(std::string_view name) {
    auto found = All(name);
    if (found.empty()) Fail(name, "is not there");
    // Several objects may bear the name. The first one that a touch really reaches is pressed, not
    // simply the first in the tree.
    for (Object* object : found) {
        Vec2 place = CanvasPlace(*object);
        if (Reaches(*object, Touch::At(place))) return Touch::Press(place);
    }
    // None could be reached, so the first one is examined to say why: off the canvas, nothing to
    // touch there, or something else taking the touch.
    Vec2 place = CanvasPlace(*found.front());
    if (!Rect{0, 0, CanvasSize.x, CanvasSize.y}.Contains(place)) Fail(name, "is out of sight");
    const Touchable* touched = Touch::At(place);
    if (!touched) Fail(name, "can't be touched");
    const Object& top = touched->Host();
    // If the touch lands on something that holds the object, the object itself is scrolled away;
    // otherwise a stranger covers it.
    Fail(name, Below(*found.front(), top) ? "is out of sight" : "lies below " + top.Name);
}

void Driver::Release() {
    Touch::Release(Touch::Where());
    Engine::Step(Frame);
}

void Driver::Tap(std::string_view name) {
    Press(name);
    Release();
}

void Driver::Drag(std::string_view name, Vec2 by) {
    Press(name);
    // Moves in ten parts with a step after each, so the engine sees a movement and not a jump: a
    // drag by 100 goes 10 at a time.
    constexpr int moves = 10;
    for (int i = 0; i < moves; i++) {
        Touch::Move(Touch::Where() + by / moves);
        Engine::Step(Frame);
    }
    Release();
}

std::string Driver::Read(std::string_view name) {
    std::string text;
    ReadInto(Find(name), text);
    return text;
}

std::string Driver::ReadAll() {
    std::string text;
    for (const Object* root : Scenes::Roots()) ReadInto(*root, text);
    return text;
}

namespace {
double SecondsIn(const std::string& text) {
    double seconds = 0;
    // The whole text must be a number, so "2s" fails. An empty text is checked apart, because
    // there the end is reached without reading anything.
    const char* end = text.data() + text.size();
    if (std::from_chars(text.data(), end, seconds).ptr != end || text.empty())
        Fail("\"" + text + "\"", "is no number of seconds");
    return seconds;
}

void Take(std::string line, std::ostream& report) {
    // Cuts the first word and the space after it from the line. What remains is the argument, so
    // names for tap and read may contain spaces.
    auto word = [&] {
        std::string first = line.substr(0, line.find(' '));
        line.erase(0, first.size() + 1);
        return first;
    };
    const std::string what = word();
    if (what.empty() || what[0] == '#') return;
    if (what == "tap") {
        Driver::Tap(line);
    } else if (what == "pass") {
        Driver::Pass(SecondsIn(line));
    } else if (what == "read") {
        report << (line.empty() ? Driver::ReadAll() : Driver::Read(line)) << std::endl;
    } else if (what == "expect") {
        // The name is one word here, since the rest of the line is the text to look for. It is
        // enough that the text occurs somewhere in what is read.
        const std::string name = word(), text = Driver::Read(name);
        if (text.find(line) == text.npos) Fail(name, "reads \"" + text + "\", not \"" + line + "\"");
    } else {
        Fail(what, "is no step of a script");
    }
}
}  // namespace

void Driver::Follow(std::istream& script, std::ostream& report) {
    int number = 0;
    for (std::string line; std::getline(script, line);) {
        // Empty lines and remarks are counted too, so the number in an error is that of the line
        // in the script. The first error ends the script.
        number++;
        try {
            Take(line, report);
        } catch (const std::runtime_error& error) {
            Fail("Line " + std::to_string(number) + ":", error.what());
        }
    }
}
