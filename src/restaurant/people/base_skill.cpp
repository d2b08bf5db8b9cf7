/*
 * Runs the life of a special's skill: it recharges, enables the worker's button, plays, ends and
 * recharges again. What lasts for one playing hangs on loan, and what stars give the worker hangs
 * on stars until Remove. Stars also change the skill's own ratios and value, from which the times
 * are worked out whenever they are asked for.
 */
#include "restaurant/people/base_skill.h"

#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/world/time.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/worker.h"
#include "save/staff/humans_save.h"
#include "tables/config.h"
#include "tables/database_manager.h"

BaseSkill::BaseSkill(Worker& worker) : worker(&worker) {
    // A helper gains no stars.
    if (!worker.Save->Helper) RegisterListener<EventID::UpStarSpecial>({this, &BaseSkill::OnUpStarSpecial});
    Cooldown();
}

int BaseSkill::Id() const {
    return worker->Save->Special;
}
float BaseSkill::ExitTime() const {
    return worker->Entity->ExitTimeSkill * ratioExit;
}
float BaseSkill::CooldownTime() const {
    return worker->Entity->CooldownSkill * ratioCooldown;
}
bool BaseSkill::CanPlay() const {
    return worker->Skill.IsActive();
}

float BaseSkill::Charge() const {
    // With 10 of 40 seconds gone this is 0.25. Without a running recharge it counts as full, also
    // while the skill plays.
    return cooldown.Alive() ? static_cast<float>(std::min((Time::Real() - empty) / wait, 1.)) : 1;
}

// --- Recharging, playing, ending.

void BaseSkill::Cooldown() {
    // A recharge under way is dropped, so that two never run side by side and enable the button
    // twice.
    cooldown.Kill();
    empty = Time::Real();
    // Runs on real time, like the clock that Charge reads.
    cooldown = Routines::StartFor(this, CooldownSkill(), Segment::Real);
}

Routine BaseSkill::CooldownSkill() {
    co_yield NextFrame();  // by now its stars count
    // A helper has a fixed time. Others get the tutorial's time until the lesson on skills is
    // complete, and their own after that.
    wait = worker->Save->Helper                       ? Config().TimeSkillHelper
           : Tutorials::S().IsComplete(Lesson::Skill) ? CooldownTime()
                                                      : Config().TimeSkillTut;
    co_yield Seconds(wait);
    worker->Skill.Enable();
    worker->CheckTut14();
}

void BaseSkill::Play() {
    Playing = true;
    // Listeners know the skill by the special's id; UIIce, for one, starts its frost on this.
    PostEvent<EventID::PlaySkill>(Id());
}

void BaseSkill::Complete() {
    Playing = false;
    loan.Return();
    Cooldown();
}

void BaseSkill::Stop() {
    Playing = false;
    loan.Return();
    // Starts no recharge; that is up to Complete.
    PostEvent<EventID::StopSkill>(Id());
}

void BaseSkill::Cancel() {
    Playing = false;
    loan.Return();
    // The charge is not spent: no Cooldown, and the button is back at once.
    worker->Skill.Enable();
}

void BaseSkill::Exit(bool isWaitFree, float lost) {
    // The timer is part of the loan, so a skill that is stopped or cancelled early takes it along.
    loan.Start(ExitLater(isWaitFree, lost));
}

Routine BaseSkill::ExitLater(bool isWaitFree, float lost) {
    co_yield Seconds(ExitTime() + lost);
    if (isWaitFree) co_await Until{[this] { return worker->WorkerData.Status == WorkerStatus::Wait; }};
    // A skill that runs out needs both: Complete starts the recharge, Stop tells the listeners.
    Complete();
    Stop();
}

void BaseSkill::Remove() {
    // Otherwise the recharge could still enable the button of a worker whose special is gone.
    cooldown.Kill();
    if (Playing) Stop();
    stars.Return();
}

void BaseSkill::ShowChat(bool myself, const std::vector<Human*>& humans) {
    if (myself) return worker->Chat.ShowChatSkill(Id(), true);
    for (Human* human : humans)
        if (human) human->Chat.ShowChatSkill(Id(), human == worker);
}

// --- Stars.

void BaseSkill::ApplyStar() {
    const HumanSave& progress = *worker->Special();
    const SpecialTable& table = DataManager::Base->Special;
    // Replays the whole climb. At milestone 2 with 3 stars, it applies all stars of milestones 0
    // and 1, then stars 1 to 3 of milestone 2.
    for (int mile = 0; mile <= progress.MilestoneStar; mile++) {
        int reached = mile == progress.MilestoneStar ? progress.Star : table.GetStarTier(Id(), mile);
        for (int star = 1; star <= reached; star++) ApplyStar(Id(), mile, star);
    }
}

void BaseSkill::OnUpStarSpecial(int id) {
    // The event comes for any special. Just the newest star is added, as the earlier ones already
    // count.
    if (id == Id()) ApplyStar(id, worker->Special()->MilestoneStar, worker->Special()->Star);
}

void BaseSkill::ApplyStar(int id, int mile, int star) {
    auto index = static_cast<size_t>(DataManager::Base->Special.GetIndexTier(id, star, mile));
    // A negative index turns into a huge one by the cast, so this catches both ends.
    if (index >= worker->Entity->Tier.size()) return;
    const SkillData& row = worker->Entity->Tier[index].Skill;
    auto faster = [&](std::initializer_list<float WorkerData::*> ratios) {
        for (auto ratio : ratios) {
            worker->WorkerData.*ratio += row.Value;
            // The amount is copied, so that exactly what was added is taken off again when the
            // stars go back.
            stars.Also([worker = worker, ratio, by = row.Value] { worker->WorkerData.*ratio -= by; });
        }
        worker->ApplySpeed();
    };
    switch (row.Skill) {
        case Skill::RatioCooldownSkill:
            // A row of 0.1 turns a cooldown of 60 seconds into 54.
            ratioCooldown -= row.Value;
            break;
        case Skill::RatioExitSkill:
            ratioExit += row.Value;
            break;
        case Skill::ValueSkill:
            value += row.Value;
            break;
        case Skill::RatioValueSkill:
            ratioValue += row.Value;
            break;
        case Skill::MoveSpeed:
            faster({&WorkerData::RatioMoveSpeed});
            break;
        case Skill::WorkSpeed:
            faster({&WorkerData::RatioOrderSpeed, &WorkerData::RatioCookingSpeed});
            break;
        case Skill::MoveWorkSpeed:
            faster(
                {&WorkerData::RatioMoveSpeed, &WorkerData::RatioOrderSpeed, &WorkerData::RatioCookingSpeed});
            break;
        case Skill::TipValue:
            stars.Stat(Stat::TipValue, row.Value);
            break;
        case Skill::TipChance:
            stars.Stat(Stat::TipChance, row.Value);
            break;
        case Skill::MachineUpgrade:
            stars.Stat(Stat::MachineUpgrade, row.Value);
            break;
        case Skill::FoodProfit:  // counts for every special that the player owns: StatManager
        case Skill::None:
            break;
    }
    // Looked up by the star alone, so it answers that star in each milestone. It runs after the
    // switch and sees the new value.
    if (auto applied = applyStar.find(star); applied != applyStar.end()) applied->second(row);
}
