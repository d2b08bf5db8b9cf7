/*
 * Reads clips from YAML files and plays them on figures. Load fills one shared Animation for a
 * kind; players point to it and to the ClipRules inside, so these maps may grow but must not lose
 * entries. Once a frame, Frame gives the enabled players their time, Advance walks through events,
 * ends and queued clips in order of time, and Show turns the time reached into a pose. Callbacks
 * run in the midst of Advance and may begin or clear clips, which it notices by changes.
 */
#include "platform/world/clips.h"

#include <yaml-cpp/yaml.h>

#include <cmath>
#include <map>
#include <set>
#include <stdexcept>

#include "platform/devices/documents.h"
#include "platform/log.h"
#include "platform/names.h"
#include "platform/resource_manager.h"
#include "platform/world/roster.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"

struct ClipRule {
    float Seconds = 1;
    std::vector<std::pair<float, std::string>> Events;  // by time
    // How much of each movement there is; see Show.
    float Hop = 0, Bob = 0;         // pixels up; up and down
    float Breathe = 0, Squash = 0;  // percent of the height
    float Tilt = 0, Spin = 0;       // degrees: to either side, round
    float Drop = 0, Rise = 0;       // pixels: comes from above, leaves upwards
    float Grow = 0, Fade = 0;       // 1: appears, -1: vanishes
    int Times = 1;                  // each movement happens within the clip, but for the last four
};

// What one kind of figure can play and wear.
struct Animation {
    std::string Kind;
    std::map<std::string, ClipRule, std::less<>> Clips;
    std::set<std::string> Skins;  // none: it has every skin

    const ClipRule& Find(const std::string& name);
};

namespace {
Roster<ClipPlayer> players;
}  // namespace

Animation& ResourceManager::LoadAnimation(const std::string& figure) {
    static std::map<std::string, Animation> animations;
    std::string kind = figure.substr(0, figure.find('/'));
    // Reads no file: a new kind gets an empty entry that Load fills, so a figure may be set before
    // its clips are loaded. "Customer/3" and "Customer" share one entry, and a std::map never
    // moves it.
    return animations.try_emplace(kind, Animation{kind, {}, {}}).first->second;
}

const ClipRule& Animation::Find(const std::string& name) {
    for (Animation* from : {this, &ResourceManager::LoadAnimation("Any")})
        if (auto found = FindByName(from->Clips, name); found != from->Clips.end()) return found->second;
    Log::Error("No clip " + Kind + "/" + name);
    // Kept under the missing name, so that the reference returned stays valid; the figure just
    // breathes, in rounds of one second.
    ClipRule& stand = Clips[name];
    stand.Breathe = 3;
    return stand;
}

void ClipPlayer::Load(const std::string& folder) {
    const std::map<std::string, float ClipRule::*> movements{
        {"hop", &ClipRule::Hop},       {"bob", &ClipRule::Bob},        {"breathe", &ClipRule::Breathe},
        {"squash", &ClipRule::Squash}, {"tilt", &ClipRule::Tilt},      {"spin", &ClipRule::Spin},
        {"drop", &ClipRule::Drop},     {"rise", &ClipRule::Rise},      {"grow", &ClipRule::Grow},
        {"fade", &ClipRule::Fade},     {"seconds", &ClipRule::Seconds}};
    ReadFolder(folder, "clips", [&](const std::string& kind, const YAML::Node& document) {
        Animation& animation = ResourceManager::LoadAnimation(kind);
        for (const auto& line : document) {
            std::string name = line.first.as<std::string>();
            if (name == "skins") {
                for (const auto& skin : line.second) animation.Skins.insert(skin.as<std::string>());
                continue;
            }
            ClipRule& rule = animation.Clips[name] = {};
            for (const auto& part : line.second) {
                std::string key = part.first.as<std::string>();
                if (key == "times")
                    rule.Times = part.second.as<int>();
                else if (key == "events")
                    for (const auto& event : part.second)
                        rule.Events.emplace_back(event.second.as<float>(), event.first.as<std::string>());
                else if (auto movement = movements.find(key); movement != movements.end())
                    rule.*movement->second = part.second.as<float>();
                else
                    throw std::runtime_error(name + " has an unknown movement \"" + key + "\"");
            }
            // Show divides by this, and a loop of no length would never let Advance finish its
            // frame.
            rule.Seconds = std::max(rule.Seconds, 0.01f);
            // Advance takes events by index, so they must stand in order of time; those of one
            // moment keep the file's order.
            std::stable_sort(rule.Events.begin(), rule.Events.end(),
                             [](const auto& a, const auto& b) { return a.first < b.first; });
        }
    });
}

void ClipPlayer::SetFigure(std::string newFigure) {
    figure = std::move(newFigure);
    animation = &ResourceManager::LoadAnimation(figure);
}

float ClipPlayer::Length(const std::string& name) const {
    return animation->Find(name).Seconds;
}

bool ClipPlayer::HasSkin(const std::string& name) const {
    return animation->Skins.empty() || animation->Skins.contains(name);
}

void ClipPlayer::Play(const std::string& name, bool loop) {
    queue.clear();
    Begin({name, loop, 0, &animation->Find(name)});
}

void ClipPlayer::Queue(const std::string& name, bool loop, float delay) {
    Entry next{name, loop, delay, &animation->Find(name)};
    // A clip that has ended still counts as playing, so the next one waits for Advance. Where
    // nothing plays, it begins here and its delay is ignored.
    if (playing.Clip)
        queue.push_back(std::move(next));
    else
        Begin(std::move(next));
}

void ClipPlayer::Begin(Entry next) {
    playing = std::move(next);
    at = since = 0;
    nextEvent = 0;
    changes++;
    Show();
}

void ClipPlayer::Clear() {
    queue.clear();
    playing = {};
    changes++;
}

// Goes from one thing to tell to the next, however long the frame was.
void ClipPlayer::Advance(float seconds) {
    constexpr float slack = 1e-5f;
    // Take 2 seconds for a clip of 1.4 with an event at 0.9: a step of 0.9 tells the event, one of
    // 0.5 the end, and the last 0.6 go to a clip queued without delay.
    while (playing.Clip) {
        const ClipRule& clip = *playing.Clip;
        bool over = !playing.Loop && at >= clip.Seconds;
        float toEvent = nextEvent < clip.Events.size() ? clip.Events[nextEvent].first - at : 1e9f;
        float toEnd = over ? 1e9f : clip.Seconds - at;
        float toNext = 1e9f;
        // A delay counts from when the playing clip began, over all its rounds. One of 0.3 cuts
        // off a clip of 1.4 seconds, whose end is then not told.
        if (!queue.empty()) toNext = queue.front().Delay > 0 ? queue.front().Delay - since : over ? 0 : 1e9f;
        float step = std::max(std::min({toEvent, toEnd, toNext}), 0.f);
        if (step > seconds + slack) {
            at += seconds;
            since += seconds;
            break;
        }
        at += step;
        since += step;
        seconds = std::max(seconds - step, 0.f);

        int before = changes;
        // At equal times an event comes before the end, and the end before the next clip.
        if (toEvent <= step) {
            std::string event = clip.Events[nextEvent++].second;
            Tell(OnEvent, event);
        } else if (toEnd <= step) {
            // Exactly the length, so that over holds in the next turn and the end isn't told
            // twice.
            at = clip.Seconds;
            std::string name = playing.Name;
            if (!queue.empty() && queue.front().Delay <= 0) playing.Loop = false;
            if (playing.Loop) {
                at = 0;
                nextEvent = 0;
            }
            Tell(OnEnd, name);
        } else {
            Entry next = std::move(queue.front());
            queue.erase(queue.begin());
            Begin(std::move(next));
            // Passes by the check below, since Begin has raised changes; the new clip gets the
            // rest of this frame.
            continue;
        }
        // A clip that was begun in answer starts with the next frame.
        if (changes != before || !Working()) break;
    }
    if (playing.Clip) Show();
}

void ClipPlayer::Show() {
    const ClipRule& clip = *playing.Clip;
    float whole = at / clip.Seconds, part = whole * static_cast<float>(clip.Times);
    // With two times, three quarters of the clip give 1.5, so part is 0.5: the top of the second
    // hop. At the very end part stays 1, or a full spin would jump back to 0.
    if (whole < 1)
        part -= std::floor(part);
    else
        part = 1;
    float wave = std::sin(part * 2 * Pi), swell = (1 - std::cos(part * 2 * Pi)) / 2;
    constexpr float struck = 0.3f;  // of a squash; the rest is coming back
    // A Squash of 12 peaks at part 0.3 with 0.12: 1.12 wide and 0.88 high.
    float squash = part < struck ? part / struck : 1 - Eased(Ease::OutBack, (part - struck) / (1 - struck));
    squash *= clip.Squash / 100;

    pose = {};
    pose.Offset.y = -clip.Hop * 4 * part * (1 - part) - clip.Bob * wave -
                    clip.Drop * (1 - Eased(Ease::OutQuad, whole)) - clip.Rise * Eased(Ease::InQuad, whole);
    pose.Scale = {1 + squash, (1 - squash) * (1 + clip.Breathe / 100 * swell)};
    pose.Turn = clip.Tilt * wave + clip.Spin * part;
    // Only the sign of Grow and of Fade counts, not how large they are.
    if (clip.Grow != 0) pose.Scale = pose.Scale * (clip.Grow > 0 ? Eased(Ease::OutBack, whole) : 1 - whole);
    if (clip.Fade != 0) pose.Alpha = clip.Fade > 0 ? whole : 1 - whole;
}

void ClipPlayer::OnEnable() {
    players.Add(this);
}
void ClipPlayer::OnDisable() {
    players.Remove(this);
}

void ClipPlayer::Frame() {
    players.Each([](ClipPlayer& player) {
        float delta = player.realTime ? Time::RealDelta() : Time::Delta();
        player.Advance(delta * player.speed);
    });
}
