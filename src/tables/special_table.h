#pragma once
// Special staff: who there is, and what each star does for the skill. Stars are counted anew in each of five
// milestones.
#include "core/cells.h"
#include "tables/data_table.h"

struct StarEntity {
    SkillData Skill;
    bool Active = false;
};
MEMBERS(StarEntity, Skill, Active)
using DB_Star = RowsOf<"Star">;

struct StarTierEntity {
    int Index = 0;  // milestone * 10 + star - 1
    SkillData Skill;
    bool Active = false;  // the value is shown as a percentage
};
MEMBERS(StarTierEntity, Index, Skill, Active)
using DB_StarTier = RowsOf<"StarTier">;

struct SpecialEntity {
    int Id = 0;
    std::string Name;
    float MoveSpeed = 1;  // factors
    float CookingSpeed = 1, OrderSpeed = 1;
    float Profit = 1;
    ::Rarity Rarity = ::Rarity::Common;
    bool Owen = false;        // may be drawn before the player has this one
    float ExitTimeSkill = 0;  // seconds that the skill lasts
    float CooldownSkill = 0;
    std::vector<StarEntity> Star;
    std::vector<StarTierEntity> Tier;  // by milestone and star

    explicit SpecialEntity(const Row& row);
    void AddStar(const Row& row);
    void AddTier(const Row& row);
};
MEMBERS(SpecialEntity, Id, MoveSpeed, Profit, Rarity, Owen, ExitTimeSkill, CooldownSkill)
using DB_Special = RowsOf<"Special">;

class SpecialTable : public KeyedTable<DB_Special, SpecialEntity, &SpecialEntity::Id> {
  public:
    void GetDatabase() override;

    // Any of that rarity who may be drawn; none when there is nobody.
    std::optional<int> GetRandom(Rarity rarity) const;
    // Season chests hold only `seasonal` staff and whom the season brings.
    std::optional<int> GetRandomChest(ChestType chest, Rarity rarity, const std::vector<int>& seasonal) const;
    // Number of stars in a milestone.
    int GetStarTier(int id, int miles) const;
    // Where star 1, 2 ... of a milestone stands in Tier.
    int GetIndexTier(int id, int star, int miles) const;
};
