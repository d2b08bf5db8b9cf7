/*
 * Loads special staff, draws them at random and locates their stars. GetDatabase lets the base
 * class fill Dictionary first, because the Star and StarTier rows are then attached by looking up
 * their Id there. Both draws share CanBeDrawn and give nullopt when nobody qualifies.
 */
#include "tables/special_table.h"

#include <algorithm>

#include "platform/random.h"
#include "tables/player_view.h"

namespace {
// Staff with Owen set pass even when the player lacks them; others must be owned already.
bool CanBeDrawn(const SpecialEntity& special, Rarity rarity) {
    return special.Rarity == rarity && (special.Owen || Player().Owns(special.Id));
}
}  // namespace

SpecialEntity::SpecialEntity(const Row& row)
    : Name(row.Get<std::string>("name")), CookingSpeed(row.Get<float>("WorkingSpeed")) {
    // Fill covers just the members in MEMBERS, so the two values read above from differently named
    // columns survive it. OrderSpeed has no column and copies CookingSpeed.
    row.Fill(*this);
    OrderSpeed = CookingSpeed;
}

void SpecialEntity::AddStar(const Row& row) {
    Star.push_back(row.As<StarEntity>());
}
void SpecialEntity::AddTier(const Row& row) {
    Tier.push_back(row.As<StarTierEntity>());
}

void SpecialTable::GetDatabase() {
    KeyedTable::GetDatabase();
    auto owner = [&](const Row& row) -> SpecialEntity& {
        if (SpecialEntity* special = Dictionary.Find(row.Get<int>("Id"))) return *special;
        // ForEachEntity catches this type, so an orphan row is logged and loading goes on.
        throw std::invalid_argument("column Id: there is no such special staff");
    };
    Table(DB_Star::Name).ForEachEntity([&](const Row& row) { owner(row).AddStar(row); });
    Table(DB_StarTier::Name).ForEachEntity([&](const Row& row) { owner(row).AddTier(row); });
}

std::optional<int> SpecialTable::GetRandom(Rarity rarity) const {
    auto* picked =
        Random::PickIf(Dictionary, [&](const auto& entry) { return CanBeDrawn(entry.Value, rarity); });
    return picked ? std::optional(picked->Key) : std::nullopt;
}

std::optional<int> SpecialTable::GetRandomChest(ChestType chest, Rarity rarity,
                                                const std::vector<int>& seasonal) const {
    if (chest != ChestType::Season) return GetRandom(rarity);
    std::vector<int> candidates = seasonal;
    // The season's own special joins the candidates unless it is listed already, so it is not
    // entered twice.
    if (auto season = Player().SeasonSpecial(); season && std::ranges::count(seasonal, *season) == 0)
        candidates.push_back(*season);
    int* picked = Random::PickIf(candidates, [&](int id) {
        const SpecialEntity* special = Dictionary.Find(id);
        // An id without an entity is passed over.
        return special && CanBeDrawn(*special, rarity);
    });
    return picked ? std::optional(*picked) : std::nullopt;
}

int SpecialTable::GetStarTier(int id, int miles) const {
    const SpecialEntity* special = Dictionary.Find(id);
    if (!special) return 0;
    // Index 23 is star 4 of milestone 2, since 23 / 10 is 2.
    return static_cast<int>(std::ranges::count_if(
        special->Tier, [&](const StarTierEntity& tier) { return tier.Index / 10 == miles; }));
}

int SpecialTable::GetIndexTier(int id, int star, int miles) const {
    // Skips the stars of all earlier milestones, which relies on Tier being in milestone order.
    // With five stars in each of milestones 0 and 1, star 2 of milestone 2 is at 1 + 5 + 5 = 11.
    int index = star - 1;
    for (int i = 0; i < miles; i++) index += GetStarTier(id, i);
    return index;
}
