/*
 * Gives a person a look and a movement. AnimationHuman turns a figure's path and skin numbers into
 * a PersonLook, and the name of an animation into either a pose or a clip. PersonVisual draws the
 * result each time, adding what depends on the moment: beat, hops, trailing copies and glyphs.
 * Init has to come first, because the other methods use the two components that it adds.
 */
#include "restaurant/people/animation_human.h"

#include <array>
#include <charconv>

#include "art/views.h"
#include "platform/drawing/sprites.h"
#include "platform/random.h"
#include "platform/resource_manager.h"
#include "platform/world/clips.h"
#include "platform/world/time.h"
#include "restaurant/scenery/scene_look.h"

namespace {
const std::array Aprons{Theme::Orange, Theme::Green, Theme::Blue, Theme::Plum, Theme::Red, Theme::Yellow};

int NumberIn(const std::string& path) {
    int number = 0;
    size_t slash = path.find('/');
    // Without a slash or digits after it the number stays 0: "Customer/3" gives 3, "Chef" gives 0.
    if (slash != std::string::npos) std::from_chars(&path[slash + 1], path.data() + path.size(), number);
    return number;
}
}  // namespace

PersonLook PersonLookOf(const std::string& figure, int body, int face, int hat) {
    if (figure.starts_with("Customer")) {
        // One number stands for the whole guest: "Customer/3" with body 1, face 2 and hat 4 gives
        // 300 + 36 + 12 + 4 = 352, so the same parts bring back the same look.
        int number = NumberIn(figure) * 100 + body * 36 + face * 6 + hat;
        return SceneLook::Guest(Player().CurrentMap(), number, body);
    }
    if (figure.starts_with("Special")) return PersonLook::Of(NumberIn(figure));
    bool chef = figure.starts_with("Chef");
    PersonLook look = SceneLook::Worker(Player().CurrentMap(), chef, face);
    // One sees who has risen.
    if (body > 1) look.Apron = Aprons[static_cast<size_t>(body - 1) % Aprons.size()].Top;
    if (constexpr std::string_view pet = "Pet/"; figure.starts_with(pet)) {
        look.Head = ResourceManager::LoadSpriteAsset("Pet", figure.substr(pet.size()));
        look.Skin = -1;
    }
    return look;
}

void PersonVisual::Draw(Painter& painter) {
    // A sleeper does not join the dance. Dancers drop their own offset below, which brings them
    // into step.
    Pose.Dances = Party && !Sleeps;
    // All hear the same beat.
    Pose.Time = static_cast<float>(Time::Now()) + (Pose.Dances ? 0 : Offset);
    Pose.Hat = Look.Staff || Look.Special >= 0 ? CrewHat : nullptr;
    Pose.Swing = Performs ? 12 * std::sin(Pose.Time * 12) : 0;
    if (Vehicle) return DrawCar(painter, Vehicle->Glyph, Vehicle->Size, Pose);
    float hop = 0;
    if (Startling)
        for (const Sketch& life : *Startling) hop += HopOf(life, static_cast<float>(Time::Now()));
    Painter::Scope startled(painter, {0, -34 * hop});
    Painter::Zoom size(painter, Closeness);
    float side = Pose.Left ? -1 : 1;
    // From the farthest to the nearest, so that nearer ones cover those behind: copy 2 stands 92
    // back at opacity 0.25, copy 1 stands 46 back at 0.5.
    for (int i = Pose.How == Pose::Kind::Walk ? Copies : 0; i > 0; i--) {
        Painter::Scope behind(painter, {side * -46 * static_cast<float>(i), 0}, {1, 1}, 0,
                              0.5f / static_cast<float>(i));
        DrawPerson(painter, Look, Pose);
    }
    DrawPerson(painter, Look, Pose);
    if (Sleeps) painter.Glyph("💤", {50 * side, -190 - 6 * std::sin(Pose.Time * 2)}, 52);
    if (Fast) painter.Glyph("💨", {-62 * side, -24}, 44, {.Mirrored = !Pose.Left});
}

void AnimationHuman::Init(Object& content) {
    person = content.Add<PersonVisual>();
    person->Offset = static_cast<float>(Random::Number(0, 10));
    player = content.Add<ClipPlayer>();
}

void AnimationHuman::Set(const std::string& path) {
    Name = path;
    player->SetFigure(path);
    // Reads Name, so it must follow the assignment above.
    SetSkin(1, 1, 1);
}

void AnimationHuman::SetSkin(int body, int face, int hat) {
    constexpr std::string_view vehicle = "Vehicle/";
    if (Name.starts_with(vehicle)) {
        // "Vehicle/Car" with body 2 loads "Car_2". Face and hat play no part, and the person's
        // look stays untouched.
        person->Vehicle =
            ResourceManager::LoadSprite("Vehicle", Name.substr(vehicle.size()) + "_" + std::to_string(body));
        return;
    }
    // Staff of one level differ all the same, and keep their faces.
    if (!Name.starts_with("Customer")) {
        static int hired = 0;
        // Taken at the first skin and kept from then on, so a later level changes the body but not
        // the face.
        if (number < 0) number = hired++;
        face = number;
    }
    person->Look = PersonLookOf(Name, body, face, hat);
    const MapPlace map = Player().CurrentMap();
    if (Name.starts_with("Customer")) person->Startling = &SceneLook::Of(map.Zone, map.Level).Life;
    // The look was just replaced as a whole, so the level has to be written after it.
    if (number >= 0 && body > 1) person->Look.Level = std::to_string(body);
}

void AnimationHuman::SetSkin(const std::string& skin) {
    player->SetSkin(skin);
}

void AnimationHuman::RandomSkin(int max) {
    int body = Random::IntBelow(1, max), face = Random::IntBelow(1, max);
    SetSkin(body, face, Random::IntBelow(1, max));
}

void AnimationHuman::SetAnim(const std::string& newAnim, bool newLoop, bool isCache) {
    if (isCache) {
        anim = newAnim;
        loop = newLoop;
    }
    // People walk, breathe and sleep by themselves.
    bool walks = newAnim.starts_with("Move"), idle = newAnim.starts_with("Idle");
    // Set at every call, so that the next animation also ends sleep and performance.
    person->Sleeps = newAnim == "Sleep";
    person->Performs = newAnim.starts_with("Skill");
    person->Pose.How = walks ? Pose::Kind::Walk : idle && person->Sits ? Pose::Kind::Sit : Pose::Kind::Stand;
    // The visual moves these by its pose; a clip still playing would move the figure as well.
    if (walks || idle || person->Sleeps)
        player->Clear();
    else
        player->Play(newAnim, newLoop);
}

void AnimationHuman::LoadCache() {
    // Not cached again: it is the cached one already.
    if (!anim.empty()) SetAnim(anim, loop, false);
    Play(true);
}

void AnimationHuman::Play(bool on) {
    // A pause is speed 0. The scale is kept apart, so a fast person goes on at 1.5.
    player->SetSpeed(on ? timeScale : 0);
}

void AnimationHuman::Scale(bool fast) {
    timeScale = fast ? 1.5f : 1;
    Play(true);
}
