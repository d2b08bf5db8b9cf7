// The shipped content: whatever one row asks for, another one, a text or a picture must answer.
#include <gmock/gmock.h>
#include <yaml-cpp/yaml.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <numeric>
#include <set>

#include "app/services/purchases/purchase_product_key.h"
#include "platform/devices/documents.h"
#include "platform/drawing/sprites.h"
#include "platform/log.h"
#include "platform/screen/terms.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"
#include "tables/names.h"

using testing::ElementsAre;
using testing::SizeIs;

namespace {
// Loads the shipped content once for the whole suite and gives the tests short checks for texts
// and pictures. These checks use EXPECT, so one run lists all that is missing instead of stopping
// at the first gap.
class ContentTest : public testing::Test {
  protected:
    static void SetUpTestSuite() {
        // Errors are cleared first, so that the assertion at the end sees just the complaints of
        // these four loads and not those of earlier tests in the same process.
        Log::ClearErrors();
        DatabaseManager::Init();
        DataliveManager::Init();
        Terms::Load("content/terms");
        Sprites::Load("content/sprites");
        ASSERT_EQ(Log::Errors(), "");
    }

    static void Text(const std::string& term) { EXPECT_TRUE(Terms::Has(term)) << term; }
    // Descends through nested maps and checks each non-empty scalar under a key that is shown to
    // the player. Anything but a map ends the descent, and an empty text counts as no text.
    static void TextsOf(const YAML::Node& layout) {
        if (!layout.IsMap()) return;
        for (const auto& entry : layout) {
            const std::string key = entry.first.Scalar();
            if (key == "label" || key == "remark" || key == "hint" || key == "text" || key == "title")
                if (entry.second.IsScalar() && !entry.second.Scalar().empty()) Text(entry.second.Scalar());
            TextsOf(entry.second);
        }
    }
    static void Picture(const std::string& atlas, const std::string& name) {
        EXPECT_TRUE(Sprites::Has(atlas, name)) << atlas << "/" << name;
    }
    static std::string Name(auto value) { return std::string(EnumName(value)); }

    // Bound anew for each test, when GoogleTest builds the fixture. That comes after
    // SetUpTestSuite, so the tables exist by then.
    const DatabaseManager& Base = *DataManager::Base;
};

// Hands the condition the value of each entry, without its key. An empty dictionary gives false.
bool AnyOf(const auto& dictionary, auto condition) {
    for (const auto& entry : dictionary)
        if (condition(entry.Value)) return true;
    return false;
}

// How long a map takes who always buys the cheapest thing, in minutes; a day when it can't be finished.
double MinutesToFinish(const LevelEntity& map) {
    // Also the answer for a map that can't be finished, so callers can tell it by comparing with a
    // lower limit.
    constexpr double aDay = 24 * 60;
    double portionsAMinute = 12;  // grows with every member and every seat
    // Level is -1 until the station is opened, 0 right after, and then rises by one with each
    // purchase. Profit is the product of the multipliers bought so far, on top of the growth by
    // level.
    struct Station {
        const MachineEntity* Of;
        int Level = -1;
        double Profit = 1;
    };
    std::vector<Station> stations;
    for (const auto& [id, machine] : map.Machine) stations.push_back({&machine});
    std::vector<bool> bought(map.Upgrade.size());

    double coins = map.Base, minutes = 0;
    // Each round finds the cheapest purchase, waits until the coins suffice and buys it. The loop
    // ends with the renovation, or with a day when the money would take too long.
    for (;;) {
        // The renovation's price is where the search starts, but the first station that isn't full
        // replaces it whatever it costs. So the renovation is bought after all stations are full
        // and no open upgrade is cheaper.
        double cheapest = map.Renovate, income = 0;
        int open = 0, full = 0;
        Station* station = nullptr;
        size_t upgrade = map.Upgrade.size();
        for (Station& s : stations) {
            // Opening has a price of its own; after that the price grows by a constant factor.
            // With Upgrade 20 and RateUpgrade 1.2, the step from level 0 costs 20 and the one from
            // level 2 costs 20 * 1.44 = 28.8.
            double price = s.Level < 0 ? s.Of->Unlock : s.Of->Upgrade * std::pow(s.Of->RateUpgrade, s.Level);
            if (s.Level >= 0) {
                open++;
                income += s.Of->Price * s.Profit * std::pow(s.Of->RatePrice, s.Level);
            }
            // A station is full at its last milestone. The list must not be empty here, which
            // EveryMapFitsTogether checks, as 0 is a multiple of 5 too.
            if (s.Level == s.Of->Milestone.back())
                full++;
            else if (!station || price < cheapest)
                station = &s, cheapest = price;
        }
        for (size_t i = 0; open && i < bought.size(); i++)  // lessons see to it that a station comes first
            if (!bought[i] && map.Upgrade[i].Price < cheapest) upgrade = i, cheapest = map.Upgrade[i].Price;
        if (coins < cheapest) {
            // Without an open station nothing is earned, so waiting would never end. Leaving here
            // also keeps the next line from dividing by zero.
            if (!open) return aDay;
            // Portions are spread evenly over the open stations, so one portion brings the average
            // income. Two stations that earn 10 and 30 give 20 a portion; at 12 portions a minute,
            // 240 missing coins take one minute.
            minutes += (cheapest - coins) / (portionsAMinute * income / open);
            if (minutes > aDay) return aDay;
            coins = cheapest;
        }
        coins -= cheapest;
        // The upgrade is asked about first, because station may be set as well when an upgrade has
        // undercut it. An index equal to the size means that no upgrade was chosen.
        if (upgrade < bought.size()) {
            bought[upgrade] = true;
            const UpgradeEntity& entity = map.Upgrade[upgrade];
            if (entity.Type == UpgradeType::Human) portionsAMinute += 3;
            // The multiplier also reaches stations that are not open yet, so they start with it.
            // The type is tested before std::get, which throws when Desc holds something other
            // than a dish.
            for (Station& s : stations)
                if (entity.Type == UpgradeType::AllProfit ||
                    (entity.Type == UpgradeType::Profit &&
                     std::get<DishType>(entity.Desc) == DishType(s.Of->Id)))
                    s.Profit *= entity.Value;
        } else if (full < static_cast<int>(stations.size())) {
            // The level is raised first and then looked up. With milestones at 4 and 9, the step
            // from 3 to 4 finds index 0 and pays Reward[0]; a level between milestones finds
            // nothing. Both lists must therefore be equally long.
            auto& milestones = station->Of->Milestone;
            auto reached = std::ranges::find(milestones, ++station->Level);
            if (reached != milestones.end())
                for (const auto& reward : station->Of->Reward[reached - milestones.begin()])
                    if (reward.Type == UpgradeMachineType::Profit) station->Profit *= reward.Value;
        } else {
            // Nothing else was left to choose, so the purchase just paid for was the renovation.
            return minutes;
        }
    }
}
}  // namespace

TEST_F(ContentTest, EveryMapFitsTogether) {
    for (const auto& [zone, maps] : Base.ZoneB.Dictionary) {
        // Text and Picture report no more than the name that is missing; the trace adds the place
        // that asked for it.
        SCOPED_TRACE("zone " + std::to_string(zone));
        Text("Name_Map/Renovate_" + std::to_string(zone));
        Picture("Nation", std::to_string(zone));
        EXPECT_TRUE(AnyOf(Base.Customer.Dictionary, [&](auto& customer) { return customer.Zone == zone; }));
        for (const auto& [level, map] : maps.Dictionary) {
            std::string place = std::to_string(zone) + "_" + std::to_string(level);
            SCOPED_TRACE("map " + place);
            Text("Name_Map/Renovate_" + place);
            Picture("Renovate", place);
            EXPECT_TRUE(Base.Vehicle.FindLevel(zone, level));
            for (OutSideType kind : map.OutSide) EXPECT_TRUE(Base.OutSide.Dictionary.Has(kind)) << Name(kind);

            // Starts at 0, so the first machine needs a Merge of at least 1.
            int merge = 0, count = static_cast<int>(map.Machine.Count());
            for (const auto& [id, machine] : map.Machine) {
                std::string dish = Name(DishType(id));
                SCOPED_TRACE(dish);
                Text("Dish/" + dish);
                Picture("Upgrade", dish);
                EXPECT_TRUE(std::ranges::is_sorted(machine.Milestone));
                EXPECT_EQ(machine.Milestone.size(), machine.Reward.size());
                EXPECT_NE(machine.Milestone.size() % 5, 0u) << "a full last row of stars turns over";
                // The exchange hands out the previous machine's value and keeps this one for the
                // next turn. Values 1, 2, 4 pass, while 1, 1 fails, so Merge must rise strictly in
                // the order of the rows.
                EXPECT_GT(machine.Merge, std::exchange(merge, machine.Merge));
            }
            // There must be an order for each number of open stations, from one up to all of them.
            // The assertion stops the test before a missing row is dereferenced.
            for (int open = 1; open <= count; open++) {
                const OrderEntity* order = map.Order.Find(open);
                ASSERT_TRUE(order) << open;
                for (const auto& [dish, limits] : order->Type) EXPECT_TRUE(map.Machine.Has(dish)) << dish;
                // The row for one open station names a single dish, while later rows list all of
                // the map's dishes, even those not open yet. With 3 machines the counts are 1, 3,
                // 3.
                EXPECT_EQ(order->Type.Count(), open == 1 ? 1u : map.Machine.Count());
            }
            // Equal prices may stand side by side; a cheaper upgrade after a dearer one may not.
            EXPECT_TRUE(std::ranges::is_sorted(map.Upgrade, {}, &UpgradeEntity::Price));
            for (const UpgradeEntity& upgrade : map.Upgrade) {
                EXPECT_TRUE(Base.TitleUpgrade.Dictionary.Has(upgrade.Key)) << upgrade.Key;
                // An upgrade whose Desc holds no dish gives null here and has nothing to look up.
                if (auto* dish = std::get_if<DishType>(&upgrade.Desc))
                    EXPECT_TRUE(map.Machine.Has(static_cast<int>(*dish))) << upgrade.Key;
            }
            // Builds the ids that are expected: three tasks must be numbered 0, 1, 2, in this
            // order and without a gap.
            std::vector<int> ids(map.TasksMain.Count());
            std::iota(ids.begin(), ids.end(), 0);
            EXPECT_EQ(map.TasksMain.Keys(), ids);
            for (const auto& [id, task] : map.TasksMain)
                if (task.Complete.Type == TaskType::Unlock || task.Complete.Type == TaskType::Upgrade)
                    EXPECT_TRUE(map.Machine.Has(static_cast<int>(task.Complete.Dish))) << "task " << id;
        }
    }
}

// Staff upgrades share the type Human, so they are gathered by key, which tells a chef from a
// waiter; the others go by type. Kinds beyond the listed ones are allowed.
TEST_F(ContentTest, EveryKindOfUpgradeIsSoldSomewhere) {
    std::set<std::string> kinds;
    for (const auto& [zone, maps] : Base.ZoneB.Dictionary)
        for (const auto& [level, map] : maps.Dictionary)
            for (const UpgradeEntity& upgrade : map.Upgrade)
                kinds.insert(upgrade.Type == UpgradeType::Human ? upgrade.Key : Name(upgrade.Type));
    EXPECT_THAT(kinds, testing::IsSupersetOf({"Profit", "AllProfit", "CookingTime", "Recruit", "Human-Staff",
                                              "Human-Chef", "Human-Waiter", "Human-Customer", "Human-Car"}));
}

TEST_F(ContentTest, EveryMapCanBeFinishedAndEachTakesLonger) {
    // The first map must take more than 15 minutes. The value is carried over from zone 0 to zone
    // 1, so the first map of zone 1 must also outlast the last one of zone 0.
    double before = 15;
    for (int zone : {0, 1})
        for (const auto& [level, map] : Base.ZoneB.FindZone(zone)->Dictionary) {
            double minutes = MinutesToFinish(map);
            EXPECT_GT(minutes, before) << zone << "." << level;
            // Also fails for a map that can't be finished, since that is reported as 1440 minutes.
            EXPECT_LT(minutes, 400) << zone << "." << level;
            before = minutes;
        }
    EXPECT_LT(MinutesToFinish(*Base.ZoneB.FindLevel(0, 0)), 40);
}

TEST_F(ContentTest, WhatIsAskedForByNumberIsThere) {
    EXPECT_THAT(Base.Rarity.Dictionary.Keys(), SizeIs(5));
    EXPECT_THAT(Base.Chest.Dictionary.Keys(),
                ElementsAre(ChestType::Wooden, ChestType::Silver, ChestType::Golden, ChestType::Season));
    EXPECT_THAT(Base.Chest_Resource.Dictionary.Keys(), SizeIs(4));
    EXPECT_THAT(Base.Vip.Dictionary.Keys(), SizeIs(EnumValues<TypeVip>().size()));
    EXPECT_GE(Base.Resource.List.size(), 5u);
    // There must be at least as many names as helpers, as drawn names repeat when they run out.
    EXPECT_GE(DB_RandomName::CountEntities(), static_cast<int>(Base.Helper.List.size()));
    for (const std::string& language : Terms::Languages()) EXPECT_TRUE(DB_Language::GetEntity(language));

    EXPECT_TRUE(Base.Dish.Dictionary.Has(0));
    for (const auto& [id, special] : Base.Special.Dictionary) {
        EXPECT_TRUE(std::ranges::is_sorted(special.Tier, {}, &StarTierEntity::Index));
        // Each of the milestones 0 to 4 needs at least one star tier.
        for (int milestone = 0; milestone < 5; milestone++)
            EXPECT_GT(Base.Special.GetStarTier(id, milestone), 0) << id;
    }
    for (int id : {0, 5, 7}) EXPECT_TRUE(Base.Special.Dictionary.Has(id)) << "shown by lessons and gifts";
    const GameConfig& tuning = DataManager::Live->GameConfig;
    // These lists come from the live settings and not from the tables, so an id in them could
    // point at nobody without either side being wrong by itself.
    for (const auto* drawn : {&tuning.RandomSpecialHelper, &tuning.RandomSeason, &tuning.SpecialClosetpack})
        for (int id : *drawn) EXPECT_TRUE(Base.Special.Dictionary.Has(id)) << id;
    const auto& equipment = Base.ZoneUniverse.FindLevel(-1, 0)->Equipment;
    for (int id : {0, 3, 6, 7}) EXPECT_TRUE(equipment.Has(id)) << "shown by lessons and gifts";

    // Zones from 100 on belong to the universes, whose numbers are multiples of 100, and need a
    // second description in ZoneUniverse for each level.
    for (const auto& [zone, maps] : Base.ZoneB.Dictionary)
        if (zone >= 100)
            for (const auto& [level, map] : maps.Dictionary) {
                SCOPED_TRACE(zone);
                const LevelUniverseEntity* universe = Base.ZoneUniverse.FindLevel(zone, level);
                ASSERT_TRUE(universe);
                // Equipment is looked up at level 0 of the universe, whichever level is being
                // checked, and there must be something to draw for each rarity.
                for (Rarity given : EnumValues<Rarity>())
                    EXPECT_TRUE(Base.ZoneUniverse.FindLevel(zone, 0)->GetRandom(given));
                EXPECT_THAT(universe->LeaderBoard, SizeIs(5));
                EXPECT_THAT(universe->LeaderBoardRaceEvent, SizeIs(4));
                EXPECT_GE(universe->FrenzyMilestone.size(), 2u);
                EXPECT_GT(universe->TasksUniverse.Count(), 0u);
                EXPECT_GT(universe->Milestone.Count(), 0u);
            }
}

// Whatever table it stands in.
TEST_F(ContentTest, EveryRewardCanBeGranted) {
    int rewards = 0;
    // Decides by the word before the first semicolon whether a cell is a reward at all:
    // Key;Wooden;1 is judged by Key. Cells with other words, or without a semicolon, are passed
    // over and not counted.
    auto check = [&](const std::string& text) {
        size_t end = text.find(';');
        if (end == text.npos || !EnumParse<LootType>(text.substr(0, end))) return;
        rewards++;
        LootData reward(text, UnknownNames::AreErrors);
        EXPECT_GT(reward.GetValue(), 0);
        // No card means that the reward is of another kind, which is fine. An id of 0 or more must
        // have its row; a negative id stands for any card of the rarity, so at least one of that
        // rarity must exist.
        auto isThere = [](const auto* card, const auto& all) {
            if (!card || card->Id >= 0) return !card || all.Has(card->Id);
            return AnyOf(all, [&](auto& entity) { return entity.Rarity == card->Rarity; });
        };
        EXPECT_TRUE(isThere(reward.As<SpecialRwData>(), Base.Special.Dictionary));
        EXPECT_TRUE(isThere(reward.As<DishCrData>(), Base.Dish.Dictionary));
        EXPECT_TRUE(isThere(reward.As<EquipmentData>(), Base.ZoneUniverse.FindLevel(-1, 0)->Equipment));
    };
    // Reads the files themselves rather than the loaded tables, so a new table or column is
    // covered without a change here.
    for (const auto& file : std::filesystem::directory_iterator(Table::Folder)) {
        SCOPED_TRACE(file.path().filename().string());
        std::ifstream lines(file.path());
        for (std::string line; std::getline(lines, line);)
            for (std::string_view cell : Split(line, '\t')) {
                SCOPED_TRACE(line);
                if (cell.starts_with('['))
                    for (const std::string& item : ReadCell<std::vector<std::string>>(cell)) check(item);
                else
                    check(std::string(cell));
            }
    }
    // Guards against a check that passes because it no longer recognises any rewards.
    EXPECT_GT(rewards, 300);
}

// The reward popup drops chests, so nothing that it grants may hold one. Who pays for a product gets one
// thing.
TEST_F(ContentTest, ShopsAndEventsSellWhatTheyCanGive) {
    // A multiset keeps repeated products, so that the count at the end can tell when two offers
    // share one.
    std::multiset<std::string> products;
    // An offer without a product isn't paid for through the store, but its rewards must still hold
    // up.
    auto sold = [&](const std::string& product, const std::vector<LootData>& rewards) {
        if (!product.empty()) products.insert(product);
        EXPECT_FALSE(rewards.empty()) << product;
        EXPECT_TRUE(std::ranges::none_of(rewards, [](auto& reward) {
            return reward.Type == LootType::Chest;
        })) << product;
    };
    for (const auto& [type, package] : Base.Package.Dictionary) {
        EXPECT_LT(package.Sale, 100);
        sold(package.Product, package.Rewards);
    }
    for (const auto& [type, offer] : Base.Offer.Dictionary) sold(offer.Product, offer.Rewards);
    for (const MerchantLottoEntity& offer : Base.MerchantLotto.List) sold(offer.Product, offer.Rewards);
    for (const GemEntity& gems : Base.Gem.List) products.insert(gems.Product);
    EXPECT_EQ(Base.Package.Dictionary.Count(), EnumValues<PackageType>().size() - 1);  // X2Profit has no row
    EXPECT_EQ(Base.Package.Dictionary.Find(PackageType::ClosetPack)->Rewards[0].Type, LootType::Special);
    for (PackageType piggy :
         {PackageType::PiggyBank, PackageType::PiggyBank_Universe, PackageType::PiggyBank_UniverseSpecial})
        EXPECT_EQ(Base.Package.Dictionary.Find(piggy)->Rewards[0].As<CurrencyData>()->Type,
                  CurrencyType::Diamond);

    // The type is spelled out because a bare braced list can't be looped over when its pointers
    // differ in type; here each converts to the common base.
    for (const MilestoneEventTable* event : std::initializer_list<const MilestoneEventTable*>{
             &Base.HollyJolly, &Base.Valentine, &Base.Easter, &Base.HelloSummer}) {
        for (const EventPackEntity& pack : event->Packs) sold(pack.Product, pack.Rewards);
        EXPECT_EQ(event->Packs.back().Rewards[0].Type, LootType::Special);
        EXPECT_THAT(event->Shop, SizeIs(2));
        for (const EventShopEntity& offer : event->Shop) EXPECT_TRUE(offer.Rewards[0].As<CurrencyData>());
    }
    for (const MiniGamePointTable* digging : {&Base.MiniGameEaster, &Base.MiniGameHelloSummer}) {
        EXPECT_THAT(digging->List, SizeIs(8));
        // Each of the 8 regions must offer exactly 5 rewards.
        for (int milestone = 0; milestone < 8; milestone++)
            EXPECT_EQ(digging->RewardsPerRegion.Find(milestone)->Dictionary.Count(), 5u);
    }
    for (const std::string& product : products) {
        EXPECT_EQ(products.count(product), 1u) << product;
        // A product must also be known to the purchase service, or nobody could buy it.
        EXPECT_TRUE(std::ranges::any_of(EnumValues<PurchaseProductKey>(), [&](PurchaseProductKey key) {
            return IdOf(key) == product;
        })) << product;
    }
}

// A language may be behind, then English fills in; but it leaves out no number, and says nothing that is
// gone.
TEST_F(ContentTest, LanguagesFillInTheSameNumbers) {
    // Collects the placeholders without their closing brace: "{0} of {1}" gives "{0" and "{1". As
    // a set it ignores order and repetition, so a translation may rearrange its sentence.
    auto places = [](const std::string& text) {
        std::set<std::string> found;
        for (size_t at = text.find('{'); at != text.npos; at = text.find('{', at + 1))
            found.insert(text.substr(at, text.find('}', at) - at));
        return found;
    };
    std::map<std::string, std::map<std::string, std::set<std::string>>> languages;
    ReadFolder("content/terms", "terms", [&](const std::string& language, const YAML::Node& document) {
        for (const auto& line : document)
            languages[language][line.first.Scalar()] = places(line.second.Scalar());
    });
    // Walks the terms that a language has, so a term it lacks is not reported, while one that
    // English no longer has is.
    for (const auto& [language, terms] : languages)
        for (const auto& [term, found] : terms) {
            // Asked before the lookup below, because the brackets would quietly add an empty entry
            // for an unknown term.
            ASSERT_TRUE(languages["English"].contains(term)) << language << ": " << term;
            EXPECT_EQ(found, languages["English"][term]) << language << ": " << term;
        }
}

TEST_F(ContentTest, EverythingHasItsNameAndPicture) {
    ReadFolder("content/views", "views",
               [](const std::string&, const YAML::Node& layout) { TextsOf(layout); });
    for (const auto& [type, chat] : Base.Chat.Dictionary) {
        // Each entry of Ratio stands for one numbered line of chat; the text with 100 is needed
        // besides.
        for (size_t line = 0; line < chat.Ratio.size(); line++)
            Text("Chat/" + Name(type) + "_" + std::to_string(line));
        Text("Chat/" + Name(type) + "_100");
    }
    EXPECT_EQ(Base.Chat.Dictionary.Count(), EnumValues<ChatType>().size());
    for (const auto& [key, title] : Base.TitleUpgrade.Dictionary) {
        // Upgrades for all profits have numbered keys such as AllProfit-0 but share one set of
        // texts. With a Max of 3, the names run from -0 to -2.
        std::string kind = title.Type == UpgradeType::AllProfit ? "AllProfit" : key;
        Text("Desc_Upgrade/" + kind);
        EXPECT_GT(title.Max, 0) << key;
        for (int i = 0; i < title.Max; i++) Text("Upgrade/" + kind + "-" + std::to_string(i));
    }
    for (const auto& [id, dish] : Base.Dish.Dictionary) Text("Desc_Dish/" + std::to_string(id));
    for (const auto& [type, vip] : Base.Vip.Dictionary) {
        Text("Name_Vip/" + Name(type));
        Text("Desc_Vip/" + Name(type));
        Picture("Vip", Name(type));
    }
    for (const auto& [type, chest] : Base.Chest.Dictionary) {
        Text("Name_Chest/" + Name(type));
        Picture("Chest", Name(type));
        Picture("ChestKey", Name(type));
    }
    for (const auto& [key, notification] : Base.Notification.Dictionary) {
        // For these types Desc holds the number of an event, whose name becomes part of the term.
        // Default and Rookie notifications go without it.
        const bool event =
            notification.Type != NotificationType::Default && notification.Type != NotificationType::Rookie;
        const std::string name =
            Name(notification.Type) + (event ? "_" + Name(static_cast<EventType>(notification.Desc)) : "");
        for (int i = 0; i < notification.Max; i++)
            for (const char* part : {"Title", "Content"})
                Text(std::string(part) + "_Notification/" + name + "_" + std::to_string(i));
    }
    for (const auto& [type, mission] : Base.RookieMission.Dictionary) Text("Mission/" + Name(type));
    for (const auto& [type, mission] : Base.AchievementLotto.Dictionary) Text("Mission/" + Name(type));

    // Universes have names and pictures of their own, by the coin that they pay in.
    for (std::string world : {"", "_Moon", "_Farm", "_Magic", "_Noel_New"}) {
        // Names and pictures change with the world; skills and descriptions are shared by all of
        // them.
        for (const auto& [id, special] : Base.Special.Dictionary) {
            std::string key = std::to_string(id);
            Text("Name_Special/" + key + world);
            Text("Skill_Special/" + key);
            Text("Desc_Special/" + key);
            Picture("Special" + world, key);
            Picture("SkillSpecial", key);
            for (const StarTierEntity& star : special.Tier)
                Text("Desc_TitleStar/" + key + "_" + std::to_string(star.Index));
        }
        // The normal game keeps its equipment in zone -1. A universe's zone is its number times
        // 100, with the underscore cut off before the name is parsed, so _Magic leads to 300.
        int zone = world.empty() ? -1 : static_cast<int>(*EnumParse<Universe>(world.substr(1))) * 100;
        for (const auto& [id, equipment] : Base.ZoneUniverse.FindLevel(zone, 0)->Equipment) {
            Text("Name_Equipment/" + std::to_string(id) + world);
            Text("Desc_Equipment/" + std::to_string(id) + world);
            Text("Stat/" + Name(equipment.Stat));
            Picture("Equipment" + world, std::to_string(id));
            // Equipment needs one set of values for each price that its rarity lists, so that no
            // level is paid for without having its values.
            EXPECT_EQ(equipment.Config.size(),
                      Base.Rarity.Dictionary.Find(equipment.Rarity)->PriceEquipment.size());
        }
    }
}
