// Skills that bring extra hands, or change those that are here.
#include <cmath>

#include "features/specials/skills/lights.h"
#include "features/specials/skills/skills.h"
#include "platform/drawing/particles.h"
#include "platform/random.h"
#include "platform/world/tween.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/collections.h"
#include "restaurant/floor/effect.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/ui_progress.h"
#include "restaurant/people/chef.h"
#include "restaurant/people/staff.h"
#include "restaurant/people/waiter.h"

namespace {
// Up to 1.5 units to the left or right at the same height, so that several newcomers don't all
// stand on one spot.
Vec2 Beside(const Worker& worker) {
    return worker.Host().Position() + Vec2{static_cast<float>(Random::Number(-1.5, 1.5)), 0};
}
// Shows confetti a little above the feet and nothing more: the human stays where it is.
void Vanish(const Human& human) {
    ShowEffect(human.Host().Position() + Vec2{0, 0.8f}, ParticleRule::Confetti());
}

const SkillLight Spooky{
    Color::Hex(0x2A1440), Color::Hex(0x4A2A10), {Color::Hex(0xFF8A2A), Color::Hex(0x7A4FC0)}};
const SkillLight Sunny{
    Color::Hex(0x4A3A14), Color::Hex(0x6A4A2A), {Color::Hex(0xFFE070), Color::Hex(0xFFFFFF)}};
}  // namespace

// --- Pumpling.

void SpecialSkill18::Play() {
    BaseSkill::Play();
    loan.Aside(*worker, [this] { Skill(); });
}

void SpecialSkill18::Skill() {
    PutLight(loan, *worker, Spooky.OnStage());
    ShowChat(true);
    std::vector<Ref<Worker>> pets;
    // The ratio is rounded up to whole pets: 1 brings one, 1.5 brings two.
    for (int i = 0; static_cast<float>(i) < ratioValue; i++) {
        Worker* pet = loan.Pet(worker->Data.Type, "18", Beside(*worker));
        // Pets are kept from work while they rotate; Spin frees them together with the worker.
        loan.Aside(*pet);
        pet->Anim.SetAnim("Skill_Rotate", true, false);
        pets.emplace_back(pet);
    }
    loan.Start(Spin(pets), Segment::Real);
}

// The vector is taken by value, since the local one in Skill is gone as soon as the routine first
// waits. Exit comes last, so the time of the skill proper starts after the five seconds of show.
Routine SpecialSkill18::Spin(std::vector<Ref<Worker>> pets) {
    co_yield Seconds(5);
    loan.Free(*worker);
    PutLight(loan, *worker, Spooky);
    Vanish(*worker);
    for (const Ref<Worker>& pet : pets)
        if (pet) loan.Free(*pet);
    Exit(false);
}

// --- Glacia.

void SpecialSkill20::Play() {
    BaseSkill::Play();
    loan.Aside(*worker, [this] { Skill(); });
}

void SpecialSkill20::Skill() {
    PutLight(loan, *worker,
             {.Top = Color::Hex(0x153D6B),
              .Bottom = Color::Hex(0x3A6A9A),
              .Tiles = {Color::Hex(0xFFFFFF), Color::Hex(0xBEEBFF)},
              .Stage = true});
    worker->Anim.SetAnim("Skill_Loop", true, false);
    ShowChat(true);
    int changed = 0;
    // Turns one worker and registers the way back. `changed` is captured by reference, which holds
    // because `change` is used inside Skill alone; the callback left on the loan carries just a
    // Ref.
    auto change = [&](Worker* other) {
        other->EvolutionSkill(Id());
        loan.Also([other = Ref<Worker>(other)] {
            if (other) other->UnEvolutionSkill();
        });
        changed++;
    };
    for (Staff* staff : Registry::Staffs.GetNormal()) change(staff);
    for (Chef* chef : Registry::Chefs.GetNormal()) change(chef);
    for (Waiter* waiter : Registry::Waiters.GetNormal()) change(waiter);
    constexpr int least = 3;
    // Makes up the number to three: one worker changed brings two pets, none brings three, and
    // with three or more nobody is added.
    for (; changed < least; changed++) Vanish(*loan.Pet(worker->Data.Type, "20", Beside(*worker)));
    loan.Start(FinishDishes());
    Exit(false);
}

// Completes the dishes a moment after the change and not in the same step, picking the cooks that
// match by then.
Routine SpecialSkill20::FinishDishes() {
    co_yield Seconds(0.1);
    for (PositionCook* cook : Registry::Cooks.GetRunningSnowMan()) {
        ShowEffect(cook->PosMachine->At(), ParticleRule::Sparkles());
        cook->Progress->Complete();
    }
}

// --- Dame Cluck.

void SpecialSkill22::Play() {
    BaseSkill::Play();
    loan.Aside(*worker, [this] { Skill(); });
}

void SpecialSkill22::Skill() {
    constexpr float flight = 2;
    PutLight(loan, *worker, Sunny.OnStage());
    ShowChat(true);
    std::vector<Ref<Worker>> pets;
    for (int i = 0; static_cast<float>(i) < ratioValue; i++) {
        // Staff bring staff. For any other type an even toss picks chef or waiter, so a chef may
        // well bring a waiter.
        HumanType type = worker->Data.Type == HumanType::Staff ? HumanType::Staff
                         : Random::Uniform() > 0.5             ? HumanType::Chef
                                                               : HumanType::Waiter;
        Worker* pet = loan.Pet(type, "22_" + std::to_string(Random::IntTo(1, 2)), worker->Host().Position());
        loan.Aside(*pet);
        pet->Anim.SetAnim("RunSpawn", true, false);
        // The jump moves the pet's Host for two seconds, during which the pet stays set aside.
        // Land does the rest.
        Tweens::Jump(&pet->Host(), HumanManager::S()->GetRandomWalk(pet->Host().Position(), type), 1.1f, 1,
                     flight);
        pets.emplace_back(pet);
    }
    loan.Start(Land(pets));
}

Routine SpecialSkill22::Land(std::vector<Ref<Worker>> pets) {
    // A little longer than the two seconds of flight, so the jump has ended before the pets are
    // placed and freed. Change the two together.
    co_yield Seconds(2.1);
    loan.Free(*worker);
    PutLight(loan, *worker, Sunny);
    for (const Ref<Worker>& pet : pets) {
        if (!pet) continue;
        // The place is the one where the Host already stands: the jump moved just that, and
        // TelePort settles the pet there before it is freed for work.
        pet->TelePort(pet->Host().Position());
        Vanish(*pet);
        loan.Free(*pet);
    }
    Exit(false);
}
