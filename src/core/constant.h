#pragma once
// The game's fixed tables: what belongs to the code, not to the content.
#include <string_view>

#include "core/enums.h"
#include "core/fixed.h"
#include "platform/geometry.h"

namespace Constant {
// No amount that grows without end grows beyond this.
constexpr double Max = 9e307;
constexpr int AutoPostCloudSave = 60;   // seconds between two attempts to post
constexpr int CancelPostCloudSave = 5;  // attempts, then a post is given up

// --- Names of clips and skins.
extern const FixedMap<HandType, std::string_view> HandType2Anim;
extern const FixedMap<ChestType, std::string_view> ChestType2Skin;
extern const FixedMap<Rarity, std::string_view> Rarity2Atk;             // after "AAA_Atk"
extern const FixedMap<std::string_view, std::string_view> TurnVehicle;  // a vehicle's look after a turn

// --- Stats.
extern const FixedList<Stat> RateStat;  // start at 0, all others at 1
extern const FixedList<Stat> MulStat;   // bonuses multiply, those of all others add

// --- Colours.
extern const FixedMap<Rarity, Color> Rarity2Color;             // of an item
extern const FixedMap<Rarity, Color> Rarity2Color2;            // of the rarity's name
extern const FixedMap<DishCreativeType, Color> Rarity2Color3;  // of a flavour's name
extern const FixedMap<Rarity, Color> Rarity2Color4;            // of a dish's frame
extern const FixedMap<Rarity, Color> Rarity2Color5;            // of a dish's title

// --- What a live event brings with it.
extern const FixedMap<EventType, Point> Event2Point;
extern const FixedMap<EventType, Universe> Event2Universe;
extern const FixedMap<EventType, TypeVip> Event2Vip;
extern const FixedMap<EventType, std::vector<int>> SpecialEvent;  // ids of special staff
extern const FixedList<int> SpecialEventId;  // special staff that stay in the chests once they are owned
extern const FixedMap<Universe, OfferType> Universe2Offer;
extern const FixedMap<Universe, int> ZoneEvent;  // the zone that holds a universe's maps
extern const FixedMap<GameMode, GameModeUniverse> ModeUniverses;

// --- Currencies, dishes and music.
extern const FixedList<CurrencyType> CurrencyCoin;           // the coins of the three kinds of maps
extern const FixedList<std::string_view> ConditionUniverse;  // names of coins with an icon of their own
extern const FixedMap<int, int> Dependent;                   // a dish -> the dish at whose station it is made
extern const FixedList<int> SmokeDish;
extern const FixedList<int> SkillUniverse;  // special staff whose skill has an icon for every universe
extern const FixedMap<int, int> Music;      // zone -> track

// --- Tutorial and progress.
extern const FixedList<int> TutorialNotHidePopup;  // tutorials that run over open screens
extern const FixedList<int> ShowRateLevel;
extern const FixedMap<int, std::string_view> TrackingTutorial;
extern const FixedMap<int, float> Even2Ads;      // milestone of the ad gifts -> how full the bar is there
extern const FixedMap<int, float> ScaleReward;   // number of rewards -> size of the reward popup, else 1
extern const FixedMap<int, float> ScaleReward2;  // the same for the slot machine, else 1.5
}  // namespace Constant
