// Skills that help one dish, which the player chooses.
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/specials.h"
#include "art/layers.h"
#include "features/specials/skills/lights.h"
#include "features/specials/skills/signs.h"
#include "features/specials/skills/skills.h"
#include "platform/resource_manager.h"
#include "platform/world/time.h"
#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/worker.h"
#include "tables/config.h"

// Nothing is helped until the player chooses: the window leads to Skill with the chosen dish or to
// Cancel. Meanwhile -1 stands for no dish, and ShowChat tests for it.
void DishSkill::Play() {
    BaseSkill::Play();
    dish = -1;
    MainGameScene::S()->Show<UIChoose>(
        {this, Callback<int>(this, [this](int chosen) { Skill(chosen); }), {this, &BaseSkill::Cancel}});
}

void DishSkill::Skill(int chosen) {
    dish = chosen;
    // The end is kept as a moment on the real clock, and End is started on the real segment too,
    // so the time shown by Left and the true end keep step.
    ends = Time::Real() + ExitTime();
    loan.Also([skill = Ref<DishSkill>(this)] {
        if (skill) skill->dish = -1;
    });
    // Help changes the numbers and registers their way back; Show adds only looks. A dish without
    // a station is therefore still helped, just with nothing to be seen.
    Help(dish, Factor());
    if (Machines* station = Registry::Machines.Get(dish)) Show(*station);
    loan.Start(End(), Segment::Real);
}

Routine DishSkill::End() {
    co_yield Seconds(ExitTime());
    Complete();
}

float DishSkill::Left() const {
    // Held at zero: with `ends` at 100 and the clock at 103 this gives 0, not -3.
    return static_cast<float>(std::max(ends - Time::Real(), 0.));
}

// The list of others is ignored. The worker speaks for itself, and only while a dish is chosen, as
// the message names that dish and its factor.
void DishSkill::ShowChat(bool myself, const std::vector<Human*>&) {
    if (myself && dish != -1) worker->Chat.ShowChatIncreaseProfit(Id(), dish, Factor());
}

// --- Emberly.

SpecialSkill13::SpecialSkill13(Worker& worker) : DishSkill(worker) {
    value = Config().FoodSpeedFireMan;
}

void SpecialSkill13::Help(int dish, float by) {
    // A factor laid on top of whatever else applies, so it is undone by its inverse and not by a
    // stored old value: 4 is taken back by 0.25. `by` must not be zero.
    Registry::Machines.CookingTime(dish, by);
    loan.Also([dish, by] { Registry::Machines.CookingTime(dish, 1 / by); });
}

void SpecialSkill13::Show(Machines& station) {
    PutLight(loan, *worker,
             {Color::Hex(0x5C1A0A), Color::Hex(0x7A2A14), {Color::Hex(0xFF7A2A), Color::Hex(0xFFC83A)}});
    PutGlow(loan, station.Host(), Color::Hex(0xFF7A2A));
    for (float side : {-1.f, 1.f}) PutSign(loan, station.Host(), {side * station.Width / 2, -150}, "🔥", 76);
}

// --- Aviana.

SpecialSkill15::SpecialSkill15(Worker& worker) : DishSkill(worker) {
    value = Config().OrderFlightAttendant;
}

void SpecialSkill15::Help(int dish, float by) {
    // `by` is in percent: 25 becomes 0.25. The same OrderData is kept for the way back, so what is
    // taken off equals what was added.
    const OrderData more{dish, by / 100};
    PositionManager::S()->IncreaseOrder(more);
    loan.Also([more] {
        // The floor may be gone when the loan ends, hence the test; there is then nothing to take
        // back.
        if (auto* floor = PositionManager::S()) floor->DecreaseOrder(more);
    });
}

void SpecialSkill15::Show(Machines& station) {
    PutLight(loan, *worker,
             {Color::Hex(0x1B4A7A), Color::Hex(0x2C6A9A), {Color::Hex(0x7FE4FF), Color::Hex(0xFFFFFF)}});
    PutGlow(loan, station.Host(), Color::Hex(0x7FE4FF));
    PutPlane(loan, *ResourceManager::LoadSprite("Upgrade", static_cast<DishType>(HelpedDish())));
}

// --- Gullet.

SpecialSkill16::SpecialSkill16(Worker& worker) : DishSkill(worker) {
    value = Config().FoodSpeedPirate;
}

void SpecialSkill16::Help(int dish, float by) {
    // What is multiplied here is the profit of the dish, although `value` is read from
    // FoodSpeedPirate. The inverse factor takes it back.
    Registry::Machines.Profit(dish, by);
    loan.Also([dish, by] { Registry::Machines.Profit(dish, 1 / by); });
}

void SpecialSkill16::Show(Machines& station) {
    PutLight(loan, *worker,
             {Color::Hex(0x0F4A45), Color::Hex(0x1A605A), {Color::Hex(0xFFD447), Color::Hex(0x45C3B8)}});
    PutGlow(loan, station.Host(), Color::Hex(0xFFD447));
    // One sign at each end of the station: a Width of 200 puts them at -100 and 100.
    for (float side : {-1.f, 1.f})
        PutSign(loan, station.Host(), {side * station.Width / 2, -150}, "🪙", 66);
}

// --- Hush.

SpecialSkill17::SpecialSkill17(Worker& worker) : DishSkill(worker) {
    value = Config().FoodSpeedNinja;
}

void SpecialSkill17::Help(int dish, float by) {
    // Same pattern as the other factors: laid on now, taken back by 1 / `by` when the loan ends.
    Registry::Machines.Upgrade(dish, by);
    loan.Also([dish, by] { Registry::Machines.Upgrade(dish, 1 / by); });
}

void SpecialSkill17::Show(Machines& station) {
    PutLight(loan, *worker, {Color::Hex(0x1C1C26), Color::Hex(0x3B2A3A), {Color::Hex(0xF2564D)}});
    PutGlow(loan, station.Host(), Color::Hex(0xF2564D));
    PutSign(loan, station.Host(), {0, -230}, "✂️", 80);
}
