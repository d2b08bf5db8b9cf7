/*
 * Runs a restaurant at twenty times the usual speed, disturbs its staff at random and keeps books
 * of its own to compare with those of the game. Watch counts income from an event, and portions by
 * looking at the guests' dishes after each short stretch of time. ExpectNothingLost() alternates
 * Watch::Pass() with Disturb(), compares the sums, then takes away the free seats so that no new
 * guests sit down, and finally checks that everything has been given back. Time in between has to
 * pass through the Watch, since a dish that comes and goes unseen would be missing from the sums.
 */
#include "restaurant/watch.h"

#include <gtest/gtest.h>

#include "platform/devices/driver.h"
#include "platform/random.h"
#include "platform/world/time.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/worker.h"
#include "save/datasave_manager.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "save/staff/humans_save.h"

namespace {
// Game time flies in long tests; what is stored so many times a real second is stored less often.
constexpr float Haste = 20;

// Helpers come and go.
std::vector<Worker*> OwnStaff() {
    auto all = Registry::Workers.Values();
    std::erase_if(all, [](const Worker* worker) { return worker->Save->Helper; });
    return all;
}

void Replace(HumanType type) {
    HumanManager::S()->SpawnWorker(type);
}

// What players and skills do to staff in the middle of their work.
void Disturb(Watch& watch) {
    auto all = OwnStaff();
    // A Ref, because the worker may be destroyed by what follows. His type is read now for the
    // same reason.
    Ref<Worker> worker = *Random::Pick(all);
    HumanType type = worker->Data.Type;
    // Stands before the switch because C++ forbids a jump to a later case past its initialisation.
    Loan other;
    // Gives 0 to 5; two of the six numbers are a drag, which makes it twice as likely as each of
    // the others.
    switch (Random::IntBelow(0, 6)) {
        case 0:
        case 1:  // dragged; perhaps onto somebody of his kind
            worker->Lean->OnPress({});
            watch.Pass(Random::Number(0, 0.3));
            worker->Lean->OnDrag({static_cast<float>(Random::Number(-200, 200)), 100});
            watch.Pass(Random::Number(0, 0.3));
            worker->Lean->OnRelease({});
            // If he was merged into somebody else, a new one of his type comes in, so that the
            // head count at the end still holds.
            if (!worker || !worker->Host().ActiveSelf()) Replace(type);
            break;
        case 2:
            worker->Interrupt();
            worker->Free();
            break;
        case 3:  // has something else to do for a while
            other.Aside(*worker);
            watch.Pass(Random::Number(0, 3));
            other.Return();
            break;
        case 4:
            worker->ForceDestroy();
            Replace(type);
            break;
        case 5:
            if (PositionCounter* counter = Registry::Counters.GetWaitting()) counter->ForceComplete(1);
            break;
    }
}
}  // namespace

Watch::Watch() {
    RegisterListener<EventID::EarnResource>(
        Callback<const EarnResourceEvent&>(this, [this](const EarnResourceEvent& earned) {
            if (earned.CurrencyType != Utils::SetCurrency()) return;
            Earned += earned.Value;
            // Tips and other income go into Earned but do not count as a payment.
            Paid += earned.LocationId == "Payment";
        }));
}

void Watch::Look() {
    for (auto& guest : Registry::Customers) {
        // Keeps the moment when the guest was first seen; later looks leave it as it is.
        Since.try_emplace(guest.Key, Time::Now());
        Longest = std::max(Longest, Time::Now() - Since[guest.Key]);
        for (auto& dish : guest.Value->DishData()) Owed.try_emplace(dish.Value, dish.Value->Amount);
    }
    for (auto& [dish, amount] : Owed) {
        // Compares the portions still open with those of the last look and stores the new number
        // in one go. With 3 before and 1 now, 2 were served. The entry stays when the guest has
        // left, so his last portions are counted too.
        int served = std::exchange(amount, dish->Amount) - dish->Amount;
        Sold += served;
        Worth += served * dish->Price;
    }
    // A finished dish that is still on the guest's list is entered again with 0 at the next look
    // and adds nothing.
    std::erase_if(Owed, [](auto& entry) { return entry.second == 0; });
}

void Watch::Pass(double seconds) {
    Time::SetScale(Haste);
    for (double end = Time::Now() + seconds; Time::Now() < end;) {
        // A step of 0.005 seconds is 0.1 seconds of game time at this scale, and that is how
        // closely the dishes are followed.
        Driver::Pass(0.1 / Haste, 0.1 / Haste);
        Look();
    }
}

void ExpectNothingLost(double minutes, const std::function<void(bool last)>& more) {
    const double length = std::getenv("ZESTORIA_HOURS") ? 3600 : minutes * 60;
    // A reference that follows the purse, while before is a copy from the start.
    const double& coins = DataManager::Save->User.Currency[Utils::SetCurrency()];
    double before = coins, start = Time::Now();
    size_t workers = OwnStaff().size();
    Watch watch;
    while (Time::Now() < start + length) {
        watch.Pass(Random::Number(0, 2));
        Disturb(watch);
        if (more) more(false);
    }
    if (more) more(true);
    // Somebody may be interrupted again and again just before he serves a guest; nobody is forgotten.
    EXPECT_LT(watch.Longest, 600);
    // At least one payment in twelve seconds: five minutes need more than 25.
    EXPECT_GT(watch.Paid, length / 12);
    EXPECT_NEAR(coins - before, watch.Earned, 1e-6 * (before + watch.Earned));
    // When something else goes on, there may be income that no dish explains.
    if (!more) {
        EXPECT_EQ(watch.Paid, watch.Sold);
        EXPECT_NEAR(watch.Earned, watch.Worth, 1e-6 * watch.Worth);
    }

    size_t seats = 0, openSeats = 0, spots = 0;
    // Closing time lasts 300 game seconds. Seats are taken away as soon as they become free, and
    // cars are switched off again in each turn, while the guests inside finish. A seat that is
    // never given back makes seats too small, one given back twice makes it too large.
    for (double end = Time::Now() + 300; Time::Now() < end; watch.Pass(0.01)) {
        for (; !Registry::Dinners.BlankCustomers().empty(); seats++) Registry::Dinners.RemoveBlankCustomers();
        PositionManager::S()->IsSpawnVehicle = false;
    }
    for (PositionDinner* table : Registry::Dinners) {
        auto* stop = dynamic_cast<PositionDinnerOrder*>(table);
        if (!stop) openSeats += table->GetBlankCustomer().size();
        if (stop) EXPECT_FALSE(stop->Vehicle);
    }
    EXPECT_EQ(seats, openSeats);
    EXPECT_EQ(Registry::Customers.Count(), 0);
    // Counts the free cooking spots in the same way, by taking them until none is left.
    for (auto& station : Registry::Machines)
        for (; PositionCook* cook = Registry::Cooks.GetFree(station.Key); spots++)
            Registry::Cooks.RemoveFree(cook);
    EXPECT_EQ(spots, Registry::Cooks.GetAllUnlock().size());
    EXPECT_EQ(OwnStaff().size(), workers);
    for (auto& worker : Registry::Workers) EXPECT_TRUE(Registry::Workers.IsFree(*worker.Value)) << worker.Key;
    EXPECT_EQ(Registry::Counters.GetWaitting(), nullptr);
    EXPECT_EQ(Log::Errors(), "");
}
