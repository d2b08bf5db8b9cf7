// What a guest orders.
#include <algorithm>

#include "core/math_extension.h"
#include "platform/random.h"
#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/stations/machines.h"
#include "tables/database_manager.h"

void PositionManager::OnOpenMachine(int id) {
    machine.push_back(id);
    // machine gets an entry for every opening and dishes just one, so a dish opened three times
    // comes up three times in a round of the turn.
    if (std::ranges::find(dishes, id) == dishes.end()) dishes.push_back(id);
}

void PositionManager::IncreaseOrder(const OrderData& data) {
    order.Add(data.Dish, data);
}

void PositionManager::DecreaseOrder(const OrderData& data) {
    OrderData* boost = order.Find(data.Dish);
    if (boost && (boost->Rate -= data.Rate) <= 0) order.Remove(data.Dish);
}

// The next dish in turn that is not in the order yet; -1: there is none.
int PositionManager::NextDish(const std::vector<int>& ordered) {
    // Before the first opening there is nothing in machine, and the turn runs over dishes.
    const std::vector<int>& turn = machine.empty() ? dishes : machine;
    // One round at most, going on where the last call stopped. With turn {1, 1, 2}, index 0 and
    // dish 1 ordered, both 1s are passed, 2 is returned and index is 0 again.
    for (size_t i = 0; i < turn.size(); i++) {
        int dish = turn[index % turn.size()];
        index = (index + 1) % turn.size();
        if (std::ranges::find(ordered, dish) == ordered.end()) return dish;
    }
    Log::Error("Not Get Dish Id");
    return -1;
}

void PositionManager::CustomerOrder(ICustomer* customer) {
    std::vector<float> weights;
    std::vector<int> boosted;
    float sum = 0;
    for (auto& boost : order) {
        weights.push_back(boost.Value.Rate);
        boosted.push_back(boost.Key);
        sum += boost.Value.Rate;
    }
    // Boosts that reach 1 together would leave no share for the turn, so this order is drawn
    // without them.
    if (sum >= 1) {
        Log::Error("Sum  Order >= 1");
        weights.clear();
        boosted.clear();
        sum = 0;
    }
    // Its slot lies just behind the boosted ones: rates 0.2 and 0.3 leave 0.5 for slot 2, which
    // reads as -1 below.
    weights.push_back(1 - sum);  // of the dishes in turn

    const LevelEntity& level = DataManager::Base->ZoneB.Level();
    const OrderEntity* row = level.Order.Find(static_cast<int>(dishes.size()));
    if (!row) throw std::runtime_error("Table Order has no row for so many dishes");
    int most = std::min(row->Max, static_cast<int>(dishes.size()));
    std::vector<int> drawn;
    for (int i = 0; i < Random::IntTo(1, std::max(most, 1)); i++) {
        auto slot = static_cast<size_t>(MathExtension::RandomIndexRate(weights));
        int dish = slot < boosted.size() ? boosted[slot] : -1;
        if (dish == -1 || std::ranges::find(drawn, dish) != drawn.end()) dish = NextDish(drawn);
        if (dish == -1) break;  // a dish stands only once in an order
        drawn.push_back(dish);
    }

    std::vector<DishPtr> ordered;
    for (int dish : drawn) {
        const TypeOrderEntity* portions = row->Type.Find(dish);
        Machines* station = Registry::Machines.Get(dish);
        size_t spots = station ? static_cast<size_t>(station->Data.Machine) : 0;
        int portionsMax = 1;
        if (portions && !portions->Max.empty())
            portionsMax = portions->Max[std::min(spots, portions->Max.size() - 1)];
        ordered.push_back(std::make_shared<DishData>());
        ordered.back()->Id = dish;
        ordered.back()->Amount = Random::IntTo(1, portionsMax);
    }
    customer->OrderComplete(ordered);
    // One call for each portion: an Amount of 2 queues the dish twice. ReturnDish looks the record
    // up in the guest's DishData, so the guest gets the order first.
    for (const DishPtr& dish : ordered)
        for (int i = 0; i < dish->Amount; i++) ReturnDish(customer, dish->Id);
}
