/*
 * Fills the constant lookup tables that the game's rules and screens read; there are no functions
 * here, and the tables are const once built. Some tables link up: an event leads to its universe,
 * the universe to its offer and its zone, and the zone to its music. EventType::Farm, for
 * instance, gives Universe::Farm, then zone 200, then track 200. A new universe therefore needs a
 * row in every table of that chain. Many tables leave out some keys on purpose, so a reader has to
 * be ready for a lookup without a result.
 */
#include "core/constant.h"

#include "core/lessons.h"

namespace Constant {
const FixedMap<HandType, std::string_view> HandType2Anim{{HandType::Click, "Click"},
                                                         {HandType::Move, "idle"}};
// ChestType::None has no row, so only a real chest has a skin.
const FixedMap<ChestType, std::string_view> ChestType2Skin{{ChestType::Wooden, "Brow"},
                                                           {ChestType::Silver, "Blue"},
                                                           {ChestType::Golden, "Violet"},
                                                           {ChestType::Season, "Pink"}};
// Five rarities share three endings, so Common and Magic look alike, as do Epic and Legendary. The
// values are text because they complete a name: Rare gives "AAA_Atk2".
const FixedMap<Rarity, std::string_view> Rarity2Atk{{Rarity::Common, "1"},
                                                    {Rarity::Magic, "1"},
                                                    {Rarity::Rare, "2"},
                                                    {Rarity::Epic, "3"},
                                                    {Rarity::Legendary, "3"}};
// Each pair is entered in both directions, so a second turn brings back the first look. With only
// one direction entered, a vehicle could turn but not turn back.
const FixedMap<std::string_view, std::string_view> TurnVehicle{
    {"Vehicle/ReindeerCart", "Vehicle/ReindeerCartVer"},
    {"Vehicle/ReindeerCartVer", "Vehicle/ReindeerCart"},
    {"Vehicle/SnowCar", "Vehicle/SnowCarVer"},
    {"Vehicle/SnowCarVer", "Vehicle/SnowCar"},
    {"Vehicle/CarVer", "Vehicle/Car"},
    {"Vehicle/Car", "Vehicle/CarVer"}};

// No stat may stand both here and in MulStat: it would start at 0, and multiplying would keep it
// there. A stat in neither list, such as WorkerSpeed, starts at 1 and adds its bonuses.
const FixedList<Stat> RateStat{Stat::CompleteFood, Stat::PerfectFood, Stat::SpawnHighLevel, Stat::TipChance};
const FixedList<Stat> MulStat{Stat::FoodProfit, Stat::TipValue, Stat::SpeedUp};

// Common and Magic share one colour here, and so do Epic and Legendary; Rarity2Color2 pairs them
// in the same way.
const FixedMap<Rarity, Color> Rarity2Color{{Rarity::Common, Color::Hex(0xC2E4FE)},
                                           {Rarity::Magic, Color::Hex(0xC2E4FE)},
                                           {Rarity::Rare, Color::Hex(0xE8C7FF)},
                                           {Rarity::Epic, Color::Hex(0xFFCDAC)},
                                           {Rarity::Legendary, Color::Hex(0xFFCDAC)}};
const FixedMap<Rarity, Color> Rarity2Color2{{Rarity::Common, Color::Hex(0x398ED0)},
                                            {Rarity::Magic, Color::Hex(0x398ED0)},
                                            {Rarity::Rare, Color::Hex(0x8A56C8)},
                                            {Rarity::Epic, Color::Hex(0xBA490F)},
                                            {Rarity::Legendary, Color::Hex(0xBA490F)}};
// Unlike the two tables above, this one tells all five rarities apart. Magic and Legendary repeat
// their values from Rarity2Color2, while Common, Rare and Epic have tones of their own.
// Rarity2Color5 follows the same pattern, so a change to the Magic or Legendary tone concerns
// three tables.
const FixedMap<Rarity, Color> Rarity2Color4{{Rarity::Common, Color::Hex(0x74B6ED)},
                                            {Rarity::Magic, Color::Hex(0x398ED0)},
                                            {Rarity::Rare, Color::Hex(0xBC9DE2)},
                                            {Rarity::Epic, Color::Hex(0xF79266)},
                                            {Rarity::Legendary, Color::Hex(0xBA490F)}};
const FixedMap<Rarity, Color> Rarity2Color5{{Rarity::Common, Color::Hex(0xA1D1FA)},
                                            {Rarity::Magic, Color::Hex(0x398ED0)},
                                            {Rarity::Rare, Color::Hex(0xDAC3F6)},
                                            {Rarity::Epic, Color::Hex(0xFFC2A2)},
                                            {Rarity::Legendary, Color::Hex(0xBA490F)}};
// The key is a flavour, not a rarity, in spite of the name. The rows do not follow the order of
// the enumeration, so they have to be found by key and not by position.
const FixedMap<DishCreativeType, Color> Rarity2Color3{{DishCreativeType::Sour, Color::Hex(0xE43900)},
                                                      {DishCreativeType::Sweet, Color::Hex(0xC4001D)},
                                                      {DishCreativeType::Bitter, Color::Hex(0x205603)},
                                                      {DishCreativeType::Spicy, Color::Hex(0x512307)},
                                                      {DishCreativeType::Salty, Color::Hex(0x143065)}};

// The names agree on both sides but the numbers do not: Jerwelry is 3 as an EventType and 2 as a
// Point. A cast can't replace this table. None of these events has a universe in the next table.
const FixedMap<EventType, Point> Event2Point{{EventType::Noel, Point::Noel},
                                             {EventType::Jerwelry, Point::Jerwelry},
                                             {EventType::Valentine, Point::Valentine},
                                             {EventType::Easter, Point::Easter},
                                             {EventType::HelloSummer, Point::HelloSummer}};
// Every universe except None belongs to exactly one event here.
const FixedMap<EventType, Universe> Event2Universe{{EventType::Moon, Universe::Moon},
                                                   {EventType::Farm, Universe::Farm},
                                                   {EventType::Magic, Universe::Magic},
                                                   {EventType::Halloween, Universe::Halloween},
                                                   {EventType::Noel_New, Universe::Noel_New}};
// The names on the two sides can differ: Noel brings Santa, while Noel_New has a value of its own.
// Rexmond and Miner come with no event.
const FixedMap<EventType, TypeVip> Event2Vip{{EventType::Noel, TypeVip::Santa},
                                             {EventType::Jerwelry, TypeVip::Jewelry},
                                             {EventType::Lotto, TypeVip::LottoVip},
                                             {EventType::Noel_New, TypeVip::Noel_New}};
// The value is a list because one event can bring several staff members, as Easter does with 22
// and 23. The vectors are filled while the program starts, so the initialiser of a global in
// another source file can't rely on them.
const FixedMap<EventType, std::vector<int>> SpecialEvent{{EventType::Halloween, {18}},
                                                         {EventType::ThanksGiving, {19}},
                                                         {EventType::Noel_New, {20}},
                                                         {EventType::Valentine, {21}},
                                                         {EventType::Easter, {22, 23}}};
// This list is not derived from SpecialEvent: an id entered there has an effect here only when it
// is listed here too.
const FixedList<int> SpecialEventId{18, 19, 20, 21, 22};
const FixedMap<Universe, OfferType> Universe2Offer{{Universe::Moon, OfferType::SmallBoxMoon},
                                                   {Universe::Farm, OfferType::SmallBoxFarm},
                                                   {Universe::Magic, OfferType::SmallBoxMagic},
                                                   {Universe::Halloween, OfferType::SmallBoxHalloween},
                                                   {Universe::Noel_New, OfferType::SmallBoxNoel_New}};
// The hundreds keep these zones apart from the ordinary ones, which run from 0 to 18 in Music.
// None has a row here, unlike in Universe2Offer, so a lookup for it succeeds and yields -1, which
// is no zone and has no track.
const FixedMap<Universe, int> ZoneEvent{{Universe::Moon, 100},     {Universe::Farm, 200},
                                        {Universe::Magic, 300},    {Universe::Halloween, 400},
                                        {Universe::Noel_New, 500}, {Universe::None, -1}};
// Normal and MiniGame have no row, so finding one also tells that the mode plays in a universe.
const FixedMap<GameMode, GameModeUniverse> ModeUniverses{
    {GameMode::Universe, GameModeUniverse::Event1}, {GameMode::UniverseSpecial, GameModeUniverse::Event2}};

const FixedList<CurrencyType> CurrencyCoin{CurrencyType::Coin, CurrencyType::Universe,
                                           CurrencyType::UniverseSpecial};
// Apart from "Coin", these are the names of the Universe values, written as text. The compiler
// can't notice when a renamed or added universe is missing here.
const FixedList<std::string_view> ConditionUniverse{"Coin", "Farm", "Moon", "Magic", "Halloween", "Noel_New"};
// The numbers are DishType values: Flour (2009) is made at the station of Paddy (2006), Popcorn
// (2010) at that of Corn (2007), and Ketchup (2011) at that of Tomato (2008).
const FixedMap<int, int> Dependent{{2009, 2006}, {2010, 2007}, {2011, 2008}};
// These are DishType values as plain numbers: 0 is Pizza and is listed, 1 is Soda and is not. A
// new dish inserted in the middle of that enumeration would shift the later ones and silently
// change which dishes are meant. No dish of a universe, from 1000 on, is listed.
const FixedList<int> SmokeDish{0,  2,  3,   8,   9,   10,  11,  12,  13,  14,  18,  26,  27, 28, 29, 30,
                               31, 38, 40,  42,  43,  44,  46,  53,  54,  59,  60,  61,  62, 63, 65, 69,
                               70, 72, 75,  76,  77,  78,  85,  86,  87,  88,  89,  90,  91, 92, 93, 95,
                               97, 99, 100, 101, 102, 110, 111, 112, 114, 115, 116, 117, 118};
const FixedList<int> SkillUniverse{14, 16, 17};
// Zones have the track of their own number, except that 5 plays track 0 and 15 plays track 7. A
// new zone needs a row even when its track has the same number, since 19, for example, is not
// found.
const FixedMap<int, int> Music{{0, 0},   {1, 1},     {2, 2},     {3, 3},     {4, 4},     {5, 0},
                               {6, 6},   {7, 7},     {8, 8},     {9, 9},     {10, 10},   {11, 11},
                               {12, 12}, {13, 13},   {14, 14},   {15, 7},    {16, 16},   {17, 17},
                               {18, 18}, {100, 100}, {200, 200}, {300, 300}, {400, 400}, {500, 500}};

// Lessons about a universe stand here twice, once plain and once with the ending Special for the
// second universe slot. Whoever adds or removes one of them has to think of its twin, or the two
// slots will treat open screens differently.
const FixedList<int> TutorialNotHidePopup{Lesson::Rookie,
                                          Lesson::Helper,
                                          Lesson::UniverseOffer,
                                          Lesson::AdGifts,
                                          Lesson::Settings,
                                          Lesson::StarterPack,
                                          Lesson::Events,
                                          Lesson::GrowthPack,
                                          Lesson::OpenSlots,
                                          Lesson::UniverseTasks,
                                          Lesson::SlotMachine,
                                          Lesson::LeafClover,
                                          Lesson::UniverseIcon,
                                          Lesson::UniverseRanks,
                                          Lesson::PointEvent,
                                          Lesson::Digging,
                                          Lesson::Finds,
                                          Lesson::OpenSlotsSpecial,
                                          Lesson::UniverseTasksSpecial,
                                          Lesson::SlotMachineSpecial,
                                          Lesson::LeafCloverSpecial,
                                          Lesson::UniverseIconSpecial,
                                          Lesson::UniverseRanksSpecial,
                                          Lesson::UniverseOfferSpecial,
                                          Lesson::PointEventSpecial,
                                          Lesson::DiggingSpecial,
                                          Lesson::FindsSpecial,
                                          Lesson::SpaceRace,
                                          Lesson::SpaceRaceSpecial};
const FixedList<int> ShowRateLevel{2, 4, 5};
// The names can't be derived from the lessons: PointEvent is tracked as "gameplay" and Digging as
// "minigame". The Special twins of OpenSlots, LeafClover, PointEvent and Digging have no row and
// so no name.
const FixedMap<int, std::string_view> TrackingTutorial{{Lesson::OpenStation, "unlock_machine"},
                                                       {Lesson::RaiseStation, "upgrade_machine"},
                                                       {Lesson::BuyUpgrade, "upgrades"},
                                                       {Lesson::GiftBox, "open_staff"},
                                                       {Lesson::Boost, "boost"},
                                                       {Lesson::Renovate, "renovate"},
                                                       {Lesson::Tip, "tip_coin"},
                                                       {Lesson::Rexmond, "rexmond_vip"},
                                                       {Lesson::Chest, "open_chest"},
                                                       {Lesson::Collection, "equipment"},
                                                       {Lesson::Shop, "shop"},
                                                       {Lesson::Miner, "miner"},
                                                       {Lesson::Recruit, "open_special"},
                                                       {Lesson::UseRecruit, "use_special"},
                                                       {Lesson::Skill, "skill_special"},
                                                       {Lesson::Helper, "open_helper"},
                                                       {Lesson::UseHelper, "use_helper"},
                                                       {Lesson::MergeBoard, "open_creative"},
                                                       {Lesson::MergeDishes, "merge_creative"},
                                                       {Lesson::CreateDish, "create_dish_creative"},
                                                       {Lesson::OpenSlots, "open_slot_machine_universe"},
                                                       {Lesson::LeafClover, "leaf_colver_universe"},
                                                       {Lesson::HollyJolly, "hollyjolly"},
                                                       {Lesson::PointEvent, "gameplay"},
                                                       {Lesson::Digging, "minigame"}};
// The steps are uneven, so the fill can't be computed from the milestone: 2 of 7 would be about
// 0.29, but the bar stands at 0.26. Values have to rise from 0 to 1, or the bar would run
// backwards.
const FixedMap<int, float> Even2Ads{{0, 0.f},   {1, 0.1f}, {2, 0.26f},  {3, 0.4f},
                                    {4, 0.56f}, {5, 0.7f}, {6, 0.835f}, {7, 1.f}};
const FixedMap<int, float> ScaleReward{{1, 1.4f}, {2, 1.2f}};
const FixedMap<int, float> ScaleReward2{{1, 1.5f}, {2, 1.3f}, {3, 1.2f}, {4, 1.f}};
}  // namespace Constant
