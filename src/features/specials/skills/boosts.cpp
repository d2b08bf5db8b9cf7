// Skills that make the whole floor better for a while.
#include <algorithm>

#include "core/observer.h"
#include "features/specials/skills/lights.h"
#include "features/specials/skills/signs.h"
#include "features/specials/skills/skills.h"
#include "restaurant/floor/collections.h"
#include "restaurant/floor/effect.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/ui_progress.h"
#include "restaurant/people/worker.h"
#include "restaurant/stations/dish.h"
#include "save/staff/humans_save.h"
#include "tables/config.h"

namespace {
// True with MilestoneStar 1 and Star 0, and with Star 5 and no milestone; false with Star 4 and no
// milestone. Special() is dereferenced without a test, so the worker passed in must have a card.
bool HasFiveStars(const Worker& worker) {
    const HumanSave& card = *worker.Special();
    return card.MilestoneStar > 0 || card.Star > 4;  // each milestone counts its stars anew
}
// Copies the pointers out of the registry, so a loop over the result doesn't walk
// Registry::Workers itself and can't be upset if its body adds or removes a worker.
std::vector<Worker*> Everybody() {
    std::vector<Worker*> workers;
    for (const auto& worker : Registry::Workers) workers.push_back(worker.Value);
    return workers;
}
}  // namespace

// --- Brastow.

SpecialSkill5::SpecialSkill5(Worker& worker) : BaseSkill(worker) {
    value = Config().MoveSpeedBrastow;
}

// The speed is one Stat on the loan, while the glow and the wind sign are put on worker by worker.
// Whatever is changed by hand, such as Chat.Skill, needs its own loan.Also to put it back.
void SpecialSkill5::Play() {
    BaseSkill::Play();
    loan.Stat(Stat::WorkerSpeed, value * ratioValue);
    PutLight(loan, *worker, {Color::Hex(0x7A2A10), Color::Hex(0x8A3A18)});
    PutSign(loan, worker->Host(), {54, -200}, "💢", 56);
    worker->Chat.Skill = true;
    // Holds a Ref and not the plain pointer, because the worker may be gone by the time this runs.
    loan.Also([worker = Ref<Worker>(worker)] {
        if (worker) worker->Chat.Skill = false;
    });
    // Those already here are dressed at once. The two listeners below do the same for workers who
    // arrive through a gift box or as helpers while the skill plays.
    for (Worker* other : Everybody()) Drive(other);
    RegisterListener<EventID::OpenGiftBox>(loan.Then<Worker*>([this](Worker* other) { Drive(other); }));
    RegisterListener<EventID::Helper>(loan.Then<Worker*>([this](Worker* other) { Drive(other); }));
    loan.Start(Shout());
    Exit(false);
}

// Changes the looks alone; the speed comes from the Stat in Play. Both marks hang on the loan, so
// nothing has to be taken off by hand.
void SpecialSkill5::Drive(Worker* other) {
    PutGlow(loan, other->Host(), Color::Hex(0xFF8A2A));
    PutSign(loan, other->Host(), {-64, -30}, "💨", 46);
}

// The worker speaks first, and a second later the colleagues nearby answer. They are looked up
// after the wait, so the answer comes from whoever stands there by then.
Routine SpecialSkill5::Shout() {
    ShowChat(true);
    co_yield Seconds(1);
    auto near = Registry::Humans.Get(worker->Host().Position(), Config().RadiusChatBrastow, 9999);
    // The search returns humans of any kind, the speaker among them. The cast gives null for a
    // guest, so what remains is the other workers.
    std::erase_if(near, [this](Human* human) { return human == worker || !dynamic_cast<Worker*>(human); });
    ShowChat(false, near);
}

// --- Novaclad.

void SpecialSkill7::Play() {
    BaseSkill::Play();
    // PutLight returns 3 for a worker called out of the kitchen and 0 otherwise. Exit receives
    // this time, which the worker spends on stage instead of at work.
    const float lost =
        PutLight(loan, *worker,
                 {Color::Hex(0x0E3A5C), Color::Hex(0x12506E), {Color::Hex(0x35D0F0), Color::Hex(0x7FE6FF)}});
    PutGlow(loan, worker->Host(), Color::Hex(0x7FE6FF));
    loan.Silence();
    loan.Start(Shine());
    Exit(false, lost);
}

// Serves one target after another and has no end of its own: it runs until the loan that started
// it stops it. The position is read anew on each pass, since the worker walks about meanwhile.
Routine SpecialSkill7::Shine() {
    const float ray = Config().TimeLazerNovaclad;
    while (true) {
        Vec2 here = worker->Host().Position();
        PositionCook* cook = nullptr;
        PositionCounter* counter = nullptr;
        // A waiter looks for a counter that waits, any other type for a cook at work, so at most
        // one of the two pointers is set. The choice of `lit` below relies on that.
        if (worker->Data.Type == HumanType::Waiter)
            counter = Registry::Counters.GetWaitting(here, Config().RadiusNovaclad);
        else
            cook = Registry::Cooks.GetRunning(here, Config().RadiusNovaclad);
        if (!cook && !counter) {
            // Without this wait an empty floor would keep the loop spinning inside a single frame.
            co_yield NextFrame();
            continue;
        }
        Object& lit = cook ? cook->PosMachine->Host() : counter->PosDish->Host();
        // The ray stays 0.3 seconds longer than the work it does, so it is still seen when the
        // dish is finished.
        PutLine(loan, worker->Host(), lit, LineLook::Lazer, ray + 0.3f);
        Ref<Human> amazed;  // may leave in the middle of the scene
        if (cook) {
            // The profit is raised while the dish is still in progress, before Complete brings it
            // to its end.
            cook->IncreaseProfit(ratioValue);
            amazed = cook->Cook();
            cook->Progress->Complete(ray, {});
            // Waits for the progress itself to stop and not for a fixed time. Otherwise the next
            // pass could find the same cook still running and raise the profit again.
            co_await Until{[cook] { return !cook->Progress->Running(); }};
        } else {
            co_yield Seconds(ray);
            counter->ForceComplete(ratioValue);
            // Served() may give null; `amazed` then stays empty.
            if (ICustomer* guest = counter->Served()) amazed = guest->GetTransform().Get<Human>();
        }
        ShowEffect(lit.Position(), ParticleRule::Sparkles());
        ShowChat(false, {amazed});
        co_yield NextFrame();
    }
}

// --- Tovik. While this plays, Worker::SetDish makes all that he takes perfect.

void SpecialSkill8::Play() {
    BaseSkill::Play();
    const float lost =
        PutLight(loan, *worker,
                 {Color::Hex(0x2A1E66), Color::Hex(0x3A2A7A), {Color::Hex(0xFFD447), Color::Hex(0xFFE9A0)}});
    PutGlow(loan, worker->Host(), Color::Hex(0xFFE27A));
    PutSign(loan, worker->Host(), {60, -200}, "✨", 60);
    loan.Silence();
    if (HasFiveStars(*worker)) loan.Start(Shoot());
    Exit(true, lost);
}

// Shoots at one dish near Tovik, whoever carries it and wherever it stands.
Routine SpecialSkill8::Shoot() {
    // Waits once, then looks again on each frame until a dish is in reach. The co_return after the
    // first hit limits the skill to one dish per play.
    co_yield Seconds(Config().DelayShootTovik);
    while (true) {
        if (Dish* dish = FindDish()) {
            PutLine(loan, worker->Host(), dish->Host(), LineLook::Lazer, 0.6f);
            dish->IncreaseProfit(ratioValue);
            dish->Perfect();
            co_return;
        }
        co_yield NextFrame();
    }
}

// Gathers the dishes below the workers and below the counters' dish places, then takes the first
// match in that list, which need not be the nearest. Here `value` is a distance: with 3, a dish 3
// units away still counts. Null means none fits, and Shoot tries again on the next frame.
Dish* SpecialSkill8::FindDish() const {
    std::vector<Dish*> dishes;
    for (const auto& other : Registry::Workers) other.Value->Host().CollectBelow(dishes, false);
    for (const PositionCounter* counter : Registry::Counters)
        counter->PosDish->Host().CollectBelow(dishes, false);
    const Vec2 here = worker->Host().Position();
    auto found = std::ranges::find_if(dishes, [&](const Dish* dish) {
        // A dish that is perfect already is passed over, so the single shot isn't spent on it.
        return !dish->Data()->IsPerfect && (dish->Host().Position() - here).Length() <= value;
    });
    return found == dishes.end() ? nullptr : *found;
}

// --- Tarvo.

SpecialSkill9::SpecialSkill9(Worker& worker) : BaseSkill(worker) {
    value = Config().MachineSpeedTarvo;
}

void SpecialSkill9::Play() {
    BaseSkill::Play();
    // The skill proper starts from the callback of Aside, so the stats, the light and the paint
    // wait until the worker has been set aside.
    loan.Aside(*worker, [this] { Rock(); });
}

void SpecialSkill9::Rock() {
    loan.Stat(Stat::MachineSpeed, value * ratioValue);
    if (HasFiveStars(*worker)) loan.Stat(Stat::TipChance, 1);
    worker->Anim.SetAnim("Skill_Loop", true, false);
    PutLight(
        loan, *worker,
        {.Top = Color::Hex(0x2C1450),
         .Bottom = Color::Hex(0x5A1F66),
         .Tiles = {Color::Hex(0xFF4FA0), Color::Hex(0xFFC83A), Color::Hex(0x35D0F0), Color::Hex(0x8BE04E)},
         .Stage = true,
         .Dance = true});
    // Shared by the places unlocked now and those that open later, so both get the same paint and
    // the same way back.
    auto mark = [this](PositionCook* cook) {
        cook->Progress->Paint = Theme::Yellow;
        loan.Also([cook = Ref<PositionCook>(cook)] {
            if (cook) cook->Progress->Paint = Theme::Green;
        });
        // Several cooking places can belong to one station. The first stands for it, so the
        // station gets one glow and one sign, while the paint above is set for each place.
        if (cook != cook->Station()->Cooks.front()) return;
        PutGlow(loan, cook->Station()->Host(), Color::Hex(0xFFC83A));
        PutSign(loan, cook->Station()->Host(), {cook->Station()->Width / 2, -160}, "⚡", 60);
    };
    for (PositionCook* cook : Registry::Cooks.GetAllUnlock()) mark(cook);
    RegisterListener<EventID::UnlockPositionCook>(loan.Then<PositionCook*>(mark));
    ShowChat(true);
    Exit(false);
}

// --- Vela.

SpecialSkill12::SpecialSkill12(Worker& worker) : BaseSkill(worker) {
    value = Config().RateCurrencyAthlete;
}

void SpecialSkill12::Play() {
    BaseSkill::Play();
    ShowChat(true);
    // Worked out once and copied into the callback, so exactly the amount added is taken off
    // again, even if `value` or `ratioValue` has changed by then.
    const float faster = value * ratioValue;
    worker->WorkerData.Sprint += faster;
    // ApplySpeed follows the change of Sprint here and in the way back, so the new sum is put to
    // use both times.
    worker->ApplySpeed();
    loan.Also([worker = Ref<Worker>(worker), faster] {
        if (!worker) return;
        worker->WorkerData.Sprint -= faster;
        worker->ApplySpeed();
    });
    worker->Anim.Person().Copies = 3;
    loan.Also([worker = Ref<Worker>(worker)] {
        if (worker) worker->Anim.Person().Copies = 0;
    });
    Exit(false);
}

// --- Sterling. Worker::SetDish turns what anybody takes to silver.

void SpecialSkill19::Play() {
    BaseSkill::Play();
    PutLight(loan, *worker,
             {Color::Hex(0x2A3548), Color::Hex(0x4A5468), {Color::Hex(0xD5DEE6), Color::Hex(0xFF9CC8)}});
    PutGlow(loan, worker->Host(), Color::Hex(0xEEF3F6));
    loan.Silence();
    for (Worker* other : Everybody()) {
        other->Skill19(true, ratioValue);
        // One callback for each worker, with its own Ref: a worker who has left is skipped and the
        // others still go back to a ratio of 1.
        loan.Also([other = Ref<Worker>(other)] {
            if (other) other->Skill19(false, 1);
        });
    }
    Exit(true);
}
