#pragma once
// The tutorials by name. Records store their numbers; when each begins and ends stands in
// tutorial/tutorial_manager.cpp. Names ending in Special speak of the special event slot.
namespace Lesson {
// --- Stations, upgrades, boosts and renovation. Which of its two variants comes is tuned from outside.
constexpr int OpenStation = 1, RaiseStation = 2, BuyUpgrade = 3, Boost = 5, GiftBox = 31, Tasks = 32,
              Hats = 33;
constexpr int RenovateA = 4, RenovateB = 41, Renovate = 42;
// --- Staff, guests and tips.
constexpr int FirstStaff = 61, Hire = 611, HiredBox = 62, Merge = 7, Tip = 8, Rexmond = 11, Miner = 12;
// --- Chests, the collection and the shop.
constexpr int Chest = 9, Collection = 10, Shop = 101, LeaveShop = 102;
// --- Special staff and helpers.
constexpr int Recruit = 13, RecruitChest = 131, UseRecruit = 132, Skill = 14, Helper = 16, UseHelper = 161;
// --- These only mark that something is open from now on.
constexpr int Rookie = 15, Rate = 18, AdGifts = 19, Settings = 91, StarterPack = 92, MinerComes = 93,
              Events = 94, EventsSpecial = 95, GrowthPack = 133;
// --- The merge board.
constexpr int MergeBoard = 20, MergeDishes = 21, CreateDish = 22;
// --- Universes.
constexpr int OpenSlots = 23, UniverseTasks = 24, SlotMachine = 25, LeafClover = 26, HollyJolly = 27;
constexpr int OpenSlotsSpecial = 203, UniverseTasksSpecial = 204, SlotMachineSpecial = 205,
              LeafCloverSpecial = 206;
constexpr int UniverseOffer = 1001, UniverseIcon = 1002, UniverseRanks = 1003, UniverseOpen = 1004,
              SpaceRace = 1005;
constexpr int UniverseOfferSpecial = 1011, UniverseIconSpecial = 1012, UniverseRanksSpecial = 1013,
              UniverseOpenSpecial = 1014, SpaceRaceSpecial = 1015;
// --- Point events.
constexpr int PointEvent = 28, Digging = 29, Finds = 30;
constexpr int PointEventSpecial = 281, DiggingSpecial = 291, FindsSpecial = 301;
}  // namespace Lesson
