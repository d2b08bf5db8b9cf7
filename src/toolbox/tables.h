#pragma once
// Any table, row by row; the game itself reads them as DatabaseManager has them. See tables/rows.h.
#include "tables/names.h"

// Restaurants, who comes there, and what the player is told.
using DB_General = RowsOf<"General">;
using DB_Order = RowsOf<"Order">;
using DB_MaxOrder = RowsOf<"MaxOrder">;
using DB_TitleUpgrade = RowsOf<"TitleUpgrade">;
using DB_ZoneB = RowsOf<"ZoneB">;
using DB_Upgrade_B = RowsOf<"Upgrade_B">;
using DB_Customer = RowsOf<"Customer">;
using DB_Vehicle = RowsOf<"Vehicle">;
using DB_Vip = RowsOf<"Vip">;
using DB_OutSide = RowsOf<"OutSide">;
using DB_Chat = RowsOf<"Chat">;
using DB_Notification = RowsOf<"Notification">;
using DB_TasksMain = RowsOf<"TasksMain">;

// Staff, and what is collected.
using DB_Special = RowsOf<"Special">;
using DB_Star = RowsOf<"Star">;
using DB_StarTier = RowsOf<"StarTier">;
using DB_Helper = RowsOf<"Helper">;
using DB_Rarity = RowsOf<"Rarity">;
using DB_Equipment = RowsOf<"Equipment">;
using DB_Dish = RowsOf<"Dish">;
using DB_Chest = RowsOf<"Chest">;
using DB_Gacha = RowsOf<"Gacha">;

// The shop, and gifts.
using DB_Package = RowsOf<"Package">;
using DB_Gem = RowsOf<"Gem">;
using DB_Offer = RowsOf<"Offer">;
using DB_Boost = RowsOf<"Boost">;
using DB_Resource = RowsOf<"Resource">;
using DB_Chest_Resource = RowsOf<"Chest_Resource">;
using DB_MerchantLotto = RowsOf<"MerchantLotto">;
using DB_SpinLotto = RowsOf<"SpinLotto">;
using DB_GachaLotto = RowsOf<"GachaLotto">;
using DB_DailyLotto = RowsOf<"DailyLotto">;
using DB_AchievementLotto = RowsOf<"AchievementLotto">;
using DB_RookieMission = RowsOf<"RookieMission">;
using DB_RookieReward = RowsOf<"RookieReward">;
using DB_RewardsAds = RowsOf<"RewardsAds">;
using DB_RewardsAds_2 = RowsOf<"RewardsAds_2">;
using DB_GrowthPack = RowsOf<"GrowthPack">;
using DB_SpendGem_MysticShop = RowsOf<"SpendGem_MysticShop">;
using DB_SpendGem_MerchantGift = RowsOf<"SpendGem_MerchantGift">;

// Journeys.
using DB_MilestoneUniverse = RowsOf<"MilestoneUniverse">;
using DB_FrenzyMilestone = RowsOf<"FrenzyMilestone">;
using DB_RewardsSlotMachine = RowsOf<"RewardsSlotMachine">;
using DB_RewardsTip = RowsOf<"RewardsTip">;
using DB_TasksUniverse = RowsOf<"TasksUniverse">;
using DB_LeaderBoardReward = RowsOf<"LeaderBoardReward">;
using DB_LeaderBoardRaceEvent = RowsOf<"LeaderBoardRaceEvent">;

// Events.
using DB_Noel = RowsOf<"Noel">;
using DB_Jerwelry = RowsOf<"Jerwelry">;
using DB_ThanksGiving = RowsOf<"ThanksGiving">;
using DB_HollyJollyPack = RowsOf<"HollyJollyPack">;
using DB_HollyJollyShop = RowsOf<"HollyJollyShop">;
using DB_ValentinePack = RowsOf<"ValentinePack">;
using DB_ValentineShop = RowsOf<"ValentineShop">;
using DB_MiniGameEaster = RowsOf<"MiniGameEaster">;
using DB_EasterPack = RowsOf<"EasterPack">;
using DB_EasterShopCarrot = RowsOf<"EasterShopCarrot">;
using DB_Rewards_Per_Region_Easter = RowsOf<"Rewards_Per_Region_Easter">;
using DB_MiniGameEasterShop = RowsOf<"MiniGameEasterShop">;
using DB_EasterExchange = RowsOf<"EasterExchange">;
using DB_EasterDaily = RowsOf<"EasterDaily">;
using DB_EasterEgg_Skill = RowsOf<"EasterEgg_Skill">;
using DB_HelloSummerPack = RowsOf<"HelloSummerPack">;
using DB_HelloSummerExchange = RowsOf<"HelloSummerExchange">;
using DB_HelloSummerShopWatermelon = RowsOf<"HelloSummerShopWatermelon">;
using DB_MiniGameHelloSummer = RowsOf<"MiniGameHelloSummer">;
using DB_HelloSummerDaily = RowsOf<"HelloSummerDaily">;
using DB_MiniGameHelloSummerShop = RowsOf<"MiniGameHelloSummerShop">;
using DB_Rewards_Per_Region_HelloSummer = RowsOf<"Rewards_Per_Region_HelloSummer">;
