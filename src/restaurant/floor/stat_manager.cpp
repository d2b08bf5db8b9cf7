/*
 * Fills the stats from the player's saves when it is created, then follows events to keep them
 * current. For special staff and recipes it remembers the value it last put in, takes exactly that
 * out and puts in the new one; for shop purchases it remembers how many it has counted. These
 * members must therefore match what stands in the registry, and changing one without the other
 * would skew the food profit.
 */
#include "restaurant/floor/stat_manager.h"

#include "core/observer.h"
#include "restaurant/floor/registries.h"
#include "save/creative_save.h"
#include "save/datasave_manager.h"
#include "save/purse/user_save.h"
#include "save/shop/shop_save.h"
#include "save/staff/collection_save.h"
#include "save/staff/helper_save.h"
#include "save/staff/special_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// What the stars of a special staff member add to the profit of all food.
float ProfitOfStars(int id, int milestone, int star) {
    const SpecialTable& table = DataManager::Base->Special;
    const SpecialEntity* special = table.Dictionary.Find(id);
    float sum = 0;
    for (int band = 0; special && band <= milestone; band++) {
        // Bands below the milestone count in full, the last one up to the current star. With
        // milestone 2, star 3 and 5 stars in each lower band, 5 + 5 + 3 tiers are looked up.
        int stars = band < milestone ? table.GetStarTier(id, band) : star;
        for (int one = 1; one <= stars; one++) {
            auto index = static_cast<size_t>(table.GetIndexTier(id, one, band));
            // The cast turns a negative index into a huge one, so this one test covers both ends.
            if (index < special->Tier.size() && special->Tier[index].Skill.Skill == Skill::FoodProfit)
                sum += special->Tier[index].Skill.Value;
        }
    }
    return sum;
}
}  // namespace

void StatManager::OnCreate() {
    // The registry outlives this component, so bonuses left in it would otherwise count twice.
    Registry::Stats.Clear();
    // On the merge board nobody works.
    if (DataManager::Save->Mode != GameMode::MiniGame) {
        StatCollection();
        StatSpecial();
        StatShop();
    }
    StatCollectionDish();
    RegisterListener<EventID::ReciveDishCreative>({this, &StatManager::StatCollectionDish});
    RegisterListener<EventID::PurchaseRewardSuccess>({this, &StatManager::StatShop});
    RegisterListener<EventID::EquipStat>({this, &StatManager::Equip});
    RegisterListener<EventID::UnEquipStat>({this, &StatManager::UnEquip});
    RegisterListener<EventID::AddStat>({this, &StatManager::Add});
    RegisterListener<EventID::RemoveStat>({this, &StatManager::Remove});
    RegisterListener<EventID::UpStarSpecial>({this, &StatManager::StatSpecial});
    RegisterListener<EventID::ReciveSpecial>({this, &StatManager::StatSpecial});
    evtHelper.AddListener({this, &StatManager::OnHelper});
    evtUnHelper.AddListener({this, &StatManager::OnUnHelper});
    // Comes after the bonuses above, so that Capital already includes them.
    DataManager::Save->User.Init(Registry::Stats[Stat::Capital]);
}

void StatManager::AddStat(const StatData& data, double seconds) {
    Registry::Stats.AddStat(data);
    if (seconds != -1) Routines::StartFor(this, Later(seconds, data, false), Segment::Real);
}

void StatManager::RemoveStat(const StatData& data, double seconds) {
    Registry::Stats.RemoveStat(data);
    if (seconds != -1) Routines::StartFor(this, Later(seconds, data, true), Segment::Real);
}

// Takes the data by value because the routine runs on after the caller's reference may have gone.
Routine StatManager::Later(double seconds, StatData data, bool add) {
    co_yield Seconds(seconds);
    add ? Registry::Stats.AddStat(data) : Registry::Stats.RemoveStat(data);
}

void StatManager::Equip(int id) {
    Registry::Stats.Equip(id);
}
void StatManager::UnEquip(int id) {
    Registry::Stats.UnEquip(id);
}

// A card whose special has no row brings 0.
float StatManager::ProfitOf(const HumanSave& card) {
    const SpecialEntity* row = DataManager::Base->Special.Dictionary.Find(card.Special);
    return row ? row->Profit + ProfitOfStars(card.Special, card.MilestoneStar, card.Star) : 0;
}

void StatManager::StatCollection() {
    for (int id : DataManager::Save->Collection->Equipment.Keys()) Registry::Stats.Equip(id);
}

void StatManager::StatSpecial() {
    ProfitSpecial = 1;
    // Cards at level -1 bring nothing.
    for (const auto& card : DataManager::Save->Special->Dictionary)
        if (card.Value.Level != -1) ProfitSpecial += ProfitOf(card.Value);
    float now = ProfitSpecial + profitHelper;
    // Spares the listeners two ChangeStat events when nothing is different.
    if (now == special) return;
    // Cards worth 0.5 and 0.25 with a helper worth 0.25 make 2: at first the initial 1 is taken
    // out and 2 put in, next time that 2 is taken out.
    Registry::Stats.RemoveStat({Stat::FoodProfit, special});
    special = now;
    Registry::Stats.AddStat({Stat::FoodProfit, special});
}

void StatManager::StatCollectionDish() {
    Registry::Stats.RemoveStat({Stat::FoodProfit, ProfitDishCreative});
    ProfitDishCreative = DataManager::Save->CollectionDish.Profit();
    Registry::Stats.AddStat({Stat::FoodProfit, ProfitDishCreative});
}

void StatManager::StatShop() {
    // Adds only what is new: with 2 counted and 5 in the save, the bonus is added three times.
    for (; allProfit < DataManager::Save->Shop.CountAllProfit; allProfit++)
        Registry::Stats.AddStat({Stat::FoodProfit, DataManager::Live->GameConfig.AllProfit});
}

void StatManager::OnHelper(const HelperData& helper) {
    const SpecialEntity* row = DataManager::Base->Special.Dictionary.Find(helper.Special);
    // Assigned, not summed, so a new helper replaces the share of the one before. StatSpecial then
    // carries it into the registry.
    profitHelper = ProfitOfStars(helper.Special, helper.Minestone, helper.Star) + (row ? row->Profit : 0);
    StatSpecial();
}

void StatManager::OnUnHelper() {
    profitHelper = 0;
    StatSpecial();
}
