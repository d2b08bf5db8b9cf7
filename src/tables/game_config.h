#pragma once
// The tuning values of the game, as content/settings/GameConfig.yaml may set them. Where two numbers form a
// range, a value between them is drawn.
#include "core/cells.h"
#include "platform/geometry.h"

struct IntPair {
    int x = 0, y = 0;
};
MEMBERS(IntPair, x, y)
MEMBERS(Vec2, x, y)

struct GameConfig {
    // --- Speeds, orders and tips.
    float OrderTime = 1;         // seconds to take an order
    float BaseMoveSpeed = 1.5f;  // units a second, times the map's factor
    float VehicleMoveSpeed = 2;  // a factor more for cars
    float BaseOrderSpeed = 1;    // of special staff, times their own
    float BaseCookingSpeed = 1;
    float UpMoveSpeed = 0.2f;          // more for each level
    float MaxMoveSpeed = 3;            // of staff and guests
    float MaxMoveSpeedSpecial = 4.5f;  // of special staff
    float ValueTip = 0.3f;             // a tip as a share of what all stations bring

    // --- Hiring, merging, chat and the hands that point at them.
    float CDTChat = 15;            // seconds between two speech bubbles of a person
    Vec2 TimeShowChat{2, 5};       // seconds that one stays
    int SpawnHighLevel = 1;        // levels more for new staff when luck has it
    int MaxBuy = 5;                // most hires that wait on the button
    float GenTime = 3;             // seconds until there is one more
    float TimeShowHand = 10;       // seconds until a hand points at the button
    float CountDownHand = 5;       // seconds that it stays
    float TimeShowHandMerge = 10;  // the same for merging
    float CountDownHandMove = 5;
    int CountHandMerge = 5;     // how often that hand may come
    Vec2 PosGift{0.2f, -4.8f};  // where gift boxes of staff stand

    // --- Levels of a station at which lessons and notices are due.
    int TutorialRenovate = 6;
    int TutorialBooster = 15;
    int TutorialShop = 10;  // the station of dish 1
    int TutorialRookie = 10;
    int TutorialHelper = 15;
    int TutorialUniverse = 5;
    int TutCreative = 15;      // the merge board
    int NotiEnableEvent = 15;  // the station of dish 0
    int NotiStarterPack = 30;
    int NotiSetting = 7;
    int NotiRate = 15;              // the station of dish 2, on map 0.1
    int NotiGrowth = 20;            // the station of dish 5
    IntPair NotiRewardsADS{2, 14};  // x: number of the station, y: its level, on map 0.2

    // --- VIP guests.
    double CurrencyMiner = 5;         // diamonds of the miner
    double BaseRexmond = 200;         // Rexmond brings this and ...
    float RatioRexmond = 0.5f;        // ... so many times what all stations bring
    float RatioRexmondInterAds = 10;  // the same after an ad between maps
    double CurrencyPoint = 20;        // what Jewelry and Noel_New bring
    double CurrencyLottoVip = 5;
    double CurrencySock = 20;    // what Santa brings
    float BonusPoint = 10;       // event points with every gift
    float TimeDelayVibrate = 4;  // seconds until their button shakes

    // --- Boosts.
    int ValueBooster = 2;               // factor on all profits
    int TimeBooster = 5;                // minutes of one boost
    int MaxBooster = 20;                // most boosts that can wait
    double BaseBoostCurcency = 200;     // coins of a boost of coins, and some of the income
    float RateMoveSpeedBooster = 0.7f;  // factor on walking while a boost of speed runs
    float TimeExsitBoostVFX = 10;       // seconds that its effect shows
    float TimeCoolDownBoostVFX = 30;    // seconds until it shows again

    // --- Breaks. Times are minutes.
    float SumTimeOfflineRw = 180;  // of a break that are paid, times the stat
    float MaxTimeOffline = 300;    // the same when the stat gives less
    float WaitingTime = 5;         // shortest break that is paid
    float TimeOfflineReward = 5;   // the same after the merge board

    // --- Dishes. Factors on their price.
    float PerfectDish = 2.5f;
    float SilverDish = 2.5f;

    // --- Chests.
    int EquipmentGolden = 3;  // chests until one holds equipment of RarityGolden
    Rarity RarityGolden = Rarity::Epic;
    int SpecialGolden = 5;              // golden chests until one holds special staff
    int IdTutorialChest = 6;            // equipment of the first chests
    int IdTutorialSpecial = 5;          // special staff of the lesson on chests
    int TimesOpenChest = 10;            // the shop's badge counts so many chests
    int MilestoneChestWooden = 10;      // wooden chests until their level rises
    float DecreaseRateSpecial = 0.5f;   // share that special staff lose of their chance once one came
    int TimeAdsOpen = 5;                // chests a day for an ad
    int SecondsAdsOpenCountDown = 300;  // between two of them
    float AnimProgressStar = 0.5f;      // seconds in which a card's bar fills
    double GemUpgradeEquipment_B = 5;   // diamonds for a level of equipment in universes

    // --- The season of recruiting.
    int RewardSeason = 5;  // chests until one holds a reward of the season
    Rarity RaritySpecialRewardSeason = Rarity::Common;
    int SpecialSeason = 7;            // chests until one holds the season's special staff
    float DecreaseRateSeason = 0.5f;  // as DecreaseRateSpecial
    int DateSeason = 7;               // days of a season
    std::vector<int> RandomSeason;    // special staff in season chests besides the season's own

    // --- The list of stations.
    int MaxStars = 5;                   // in a row
    Vec2 TimeDelayPress{0.05f, 0.15f};  // seconds between upgrades while the button is held: from y down to x
    float DecreaseDelayPress = 0.005f;  // seconds less each time

    // --- Shop.
    float AllProfit = 2;                 // factor of the purchase that raises all profits
    std::vector<int> SpecialClosetpack;  // special staff of the closet pack, another each day
    int CountDownResourceAd = 10;        // seconds between two packs for an ad
    int CurrencyDiscord = 50;            // diamonds for joining the community

    // --- Event points.
    float RateTipPoint = 0.5f;  // chance that a tip brings some, or tickets of the lotto
    double ValueTipPoint = 5;
    double ValueTipLotto = 5;
    float RateUpgradePoint = 0.5f;  // chance that a station's tip brings some
    double ValueUpgradePoint = 1;   // of such a tip, by event
    double ValueUpgradePointEaster = 1;
    double ValueUpgradePointHelloSummer = 1;
    double ValuePointNoel_New = 1;

    // --- Lotto. Times are seconds.
    int TicketSpinLotto = 2;          // tickets a spin
    float DelaySpinLotto = 0.35f;     // a step of the wheel at first
    Vec2 TimeSpinLotto{6, 10};        // at full speed
    float StepSpinLotto = 0.02f;      // longer with each step while it slows
    Vec2 ClaimSpinLotto{0.1f, 0.2f};  // the last steps
    float RewardSpinLotto = 0.2f;     // until the reward shows
    int MilestoneRewardLotto = 10;    // spins a level
    int LateSpecial = 3;  // prizes left on the wheel from which on special staff get likelier, too

    // --- Skills of special staff. Income is what all stations bring; radius is in units, time in seconds.
    float TimeSkillTut = 30;  // until a skill can be played, while it is taught
    float TimeDelayChat = 2;
    float CDTChatBrastow = 6;                    // between two speech bubbles that a skill causes
    std::vector<RateCurrencyData> RewardKorrin;  // what gift boxes hold
    float BaseKorrin = 10;                       // coins of a box are its value times the income, and this
    int ValueVelmont = 5;                        // times the income
    int BaseVelmont = 500;
    std::vector<RateCurrencyData> RewardSanta;
    float BaseSanta = 10;
    float MoveSpeedBrastow = 0.5f;  // faster staff
    float RadiusChatBrastow = 5;
    std::vector<RateCurrencyData> RewardShiba;
    float MachineSpeedTarvo = 0.5f;  // faster stations
    float RadiusNovaclad = 1.5f;
    float TimeLazerNovaclad = 0.2f;  // between two beams
    double BaseCoinWonder = 300;     // coins of the game of pairs
    float RatioCoinWonder = 1;       // for each pair times the income
    double BaseDiamondWonder = 30;
    float TimeFlipCard = 0.75f;  // how long two open cards stay open
    float TimeWarning = 10;      // left when it warns
    float RadiusThreadkin = 5;
    int AmountSilkThreadkin = 5;
    double BaseCurrencyThreadkin = 1000;
    float RateCurrencyThreadkin = 2;         // times the income when no thread hits
    float RateSilkCurrencyThreadkin = 0.5f;  // times the income for each that does
    double RatioChatMarenka = 0.5;           // share of a group that must be charmed
    double BaseCurrencyMarenka = 1000;
    float RateCurrencyMarenka = 2;
    float CoolDownCoinMarenka = 4;  // between two coins
    double BaseCurrencyDuskwing = 1000;
    float RateCurrencyDuskwing = 2;
    float DelayShootTovik = 5;
    float RadiusChatTovik = 5;
    float FoodSpeedFireMan = 2;  // one dish is made so many times faster
    float FoodSpeedNinja = 2;    // ... is upgraded for so much less
    float FoodSpeedPirate = 2;   // ... brings so many times more
    float OrderFlightAttendant = 50;
    float RateCurrencyAthlete = 2;
    float MaxMoveSpeedAthlete = 4;
    double BaseCurrencyTumbo = 1000;
    float RateCurrencyTumbo = 2;
    int AmountBat = 1;
    float RadiusCupid = 5;
    int AmountArrowCupid = 3;
    double BaseCurrencyCupid = 1000;
    float RateArrowCurrencyCupid = 0.5f;

    // --- Piggy banks.
    double MaxPiggyBank = 1000;  // most diamonds in it
    double MaxPiggyUniverse = 1000;

    // --- Helpers. Times are seconds.
    float CooldownTimeHelper = 10;         // until their button is back
    float ExistButtonHelper = 10;          // how long it stays
    float ExistInviteHelper = 10;          // how long a helper waits for an invitation
    float ExistSpecialHelper = 120;        // how long an invited one stays
    float TimeSkillHelper = 60;            // between two skills of a helper
    std::vector<int> RandomSpecialHelper;  // special staff who come as helpers
    int FreeHelper = 5;                    // invitations without an ad
    int CountHelper = 5;                   // how often one may be kept for an ad

    // --- Screens and pets.
    float TimeScrollOffer = 10;  // seconds until offers scroll on
    float TimeScrollPackage = 10;
    float TimeScrollIcon = 10;
    int TimeToolTip = 10;
    float SpeedAnimal = 1;  // of pets at the stations
    Vec2 WaitAnimal{1, 3};  // seconds between two of their walks
    int TimeRookie = 10;    // days of the newcomer's programme

    // --- Leaderboards.
    int CountUses = 150;                   // players, the real one included
    int CountNotiLeaderBoard = 2;          // most notices
    int DayLeaderBoard = 4;                // closes so many days before the event ends
    int MaxMinuteOfflineBot = 300;         // most minutes of a break in which the others go on
    double BaseBot = 200;                  // they gain this, ...
    Vec2 ValueByProcess_B{0.01f, 0.6f};    // ... a share of the player's coins ...
    Vec2 OfflineTimeValue_B{0.01f, 0.6f};  // ... and so many times the income for each minute

    // --- The space race.
    float TimeRaceEvent = 30;                     // minutes of a run
    int RaceEventCooldown = 5;                    // seconds between two looks at the others
    Vec2 BaseBotRaceEvent{1, 10};                 // points with which they start
    Vec2 BotCalculatorOnline{1, 5};               // points that they gain each time
    Vec2 ScoreFactorRaceEvent{0.1f, 0.2f};        // after a break: share of what the player gained
    Vec2 MinuteCoefficientRaceEvent{0.1f, 0.2f};  // after a break: points a minute

    // --- What ads and diamonds pay for. Pairs of ints and of map numbers are x: zone, y: level, unless told.
    std::vector<int> PoinAdsMilestone;     // ads until each gift; the first is 0
    IntPair NoAdsConditionShow{1, 0};      // x: number of a station on map 0.3, y: its level
    IntPair X2ProfitConditionShow{2, 14};  // the same
    IntPair ConditionBuyGemUpgrade{0, 3};  // from this map on upgrades can cost diamonds
    IntPair LimitBuyGemUpgrade{0, 500};    // between x and y diamonds
    float RateBuyGemUpgrade = 1;           // one diamond is worth so many times the income
    float RateUpgradesWithAd = 3.5f;       // an upgrade is offered for an ad below so many times the income
    int LevelUpgradeWithAd = 5;            // levels that a station gains by an ad
    Vec2 LevelMapUngradeWithAds{0, 2};
    int LevelBeginToUpgradeWithAd = 5;   // lowest level of such a station
    int LevelNeedToUpgradeToShowAd = 5;  // levels between two ads
    float MultipleCoinForUnlock = 2.8f;  // a station is offered for an ad below so many times the income
    Vec2 LevelMapUnlockWithAds{0, 2};

    // --- The daily notification speaks of an event. Times are hours.
    int HoursAboutToStart = 12;   // before it
    int HoursStartTheEvent = 24;  // since it began
    int HoursComingToAnEnd = 24;  // left

    // --- The merge board.
    int BaseCurrencyWater = 30;   // at the start
    int MaxCurrencyWater = 30;    // water comes back below this
    int TimeAddWater = 60;        // seconds for one
    int AddValueWater = 10;       // from the water station
    int BuyCurrencyWater = 10;    // diamonds for that
    int64_t TimeResetAds = 3000;  // seconds until it takes an ad again
    int TimeShowTrickMerge = 10;  // seconds until a possible merge is shown

    // --- Slot machine and tasks of universes.
    int Mission_Limit = 3;              // tasks shown at once
    float SaleProfitTask = 0.2f;        // a task pays this share more
    double BaseCoin = 200;              // coins of any reward that grows with the income
    int BuyTicketMachine = 5;           // tickets a pull
    int BuyCurrencyTicket = 30;         // diamonds for more ...
    int AddValueTicket = 20;            // ... tickets
    double BaseCoinFrenzy = 500;        // coins of the grand prize, which grows with the income
    float DelayShuttleUniverse = 0.5f;  // seconds between two shuttles

    // --- Seasonal events.
    float LateTimeShowBlackFriday = 2;  // days of the event before its packs show
    int NumberMilestoneInPage_HollyJolly = 7;
    int NumberMilestoneInPage_Valentine = 7;
    int NumberMilestoneInPage_Easter = 7;
    int NumberMilestoneInPage_HelloSummer = 7;
    int MaxTimeWatchAd_HollyJolly = 3;  // exchanges a day for an ad
    int MaxTimeWatchAd_Valentine = 3;
    int MaxTimeWatchAd_Easter = 3;
    int MaxTimeWatchAd_MiniGameEaster = 3;
    int MaxTimeWatchAd_HelloSummer = 3;
    int HammerNumber = 10;        // for the eggs
    int BaseCurrencyShovel = 10;  // at the start
    int MaxCurrencyShovel = 10;   // shovels come back below this
    int TimeAddShovel = 60;       // seconds for one

    // --- The gift that comes once ads are bought off.
    float CooldownShowAdsPremium = 120;   // seconds between two
    float CooldownHideAdsPremium = 20;    // seconds that it stays
    int LimitPremium = 3;                 // how many there are
    std::vector<int> DiamonRewardsShops;  // diamonds of each

    // --- The television and the balloon. Times are seconds; NoAds is for players who still see ads.
    double TiviDiamondValue = 10;
    float TiviTimeCoolDownShow = 120;
    float TiviTimeCoolDownShowNoAds = 150;
    float TiviTimeExist = 30;
    Vec2 TiviMapShow{0, 4};  // from this map on
    double BallonRewardValue = 10;
    double BallonCurrencyCost = 20;
    float BallonTimeCoolDownShow = 120;
    float BallonTimeCoolDownShowNoAds = 150;
    float BallonTimeExist = 30;

    // --- Hats and the jackpot.
    float CookingTimeOperation = 7;  // added to the stats under a hat
    float SpeedWorkerOperation = 3;
    float SpeedCustomerOperation = 1;
    int TimeHat = 5;       // minutes of one
    int TimeReadyHat = 5;  // seconds until the next
    double DiamondJackPot = 50;
    float TimeCountDownInfo = 3;  // seconds that notices stay

    // --- Tasks of the map.
    double BaseRewardsTasksMain = 30;  // coins of a task, which grow with the income

    // --- Tuning files name these too, but nothing asks for them.
    float UpOrderSpeed = 0.2f, UpCookingSpeed = 0.2f;
    Vec2 ClampVelocity{1000, 10000};
    float SpeedJump = 2;
    uint64_t Between = 40, MaxBetween = 5;
    int HoursWaitToEvent = 12;
    float RadiusAnimal = 1;
    float MultiRandomCompleteBot = 2, MaxRandomCompleteBot = 100;
    Vec2 ValueMinuteOfflineBot{0.05f, 0.15f};
    int TimePauseEvent = 2;
};
MEMBERS(GameConfig, OrderTime, BaseMoveSpeed, VehicleMoveSpeed, BaseOrderSpeed, BaseCookingSpeed, UpMoveSpeed,
        UpOrderSpeed, UpCookingSpeed, MaxMoveSpeed, MaxMoveSpeedSpecial, ValueTip, CDTChat, TimeShowChat,
        SpawnHighLevel, MaxBuy, GenTime, TimeShowHand, CountDownHand, TimeShowHandMerge, CountDownHandMove,
        CountHandMerge, PosGift, TutorialRenovate, TutorialBooster, TutorialShop, TutorialRookie,
        TutorialHelper, TutorialUniverse, TutCreative, NotiEnableEvent, NotiStarterPack, NotiSetting,
        NotiRate, NotiGrowth, NotiRewardsADS, CurrencyMiner, BaseRexmond, RatioRexmond, RatioRexmondInterAds,
        CurrencyPoint, CurrencyLottoVip, CurrencySock, BonusPoint, TimeDelayVibrate, ValueBooster,
        TimeBooster, MaxBooster, BaseBoostCurcency, RateMoveSpeedBooster, TimeExsitBoostVFX,
        TimeCoolDownBoostVFX, SumTimeOfflineRw, MaxTimeOffline, WaitingTime, TimeOfflineReward, PerfectDish,
        SilverDish, EquipmentGolden, RarityGolden, SpecialGolden, IdTutorialChest, IdTutorialSpecial,
        TimesOpenChest, MilestoneChestWooden, DecreaseRateSpecial, TimeAdsOpen, SecondsAdsOpenCountDown,
        AnimProgressStar, GemUpgradeEquipment_B, RewardSeason, RaritySpecialRewardSeason, SpecialSeason,
        DecreaseRateSeason, DateSeason, RandomSeason, MaxStars, TimeDelayPress, DecreaseDelayPress, AllProfit,
        SpecialClosetpack, CountDownResourceAd, CurrencyDiscord, RateTipPoint, ValueTipPoint, ValueTipLotto,
        RateUpgradePoint, ValueUpgradePoint, ValueUpgradePointEaster, ValueUpgradePointHelloSummer,
        ValuePointNoel_New, TicketSpinLotto, DelaySpinLotto, TimeSpinLotto, StepSpinLotto, ClaimSpinLotto,
        RewardSpinLotto, MilestoneRewardLotto, LateSpecial, TimeSkillTut, TimeDelayChat, CDTChatBrastow,
        RewardKorrin, BaseKorrin, ValueVelmont, BaseVelmont, RewardSanta, BaseSanta, MoveSpeedBrastow,
        RadiusChatBrastow, RewardShiba, MachineSpeedTarvo, RadiusNovaclad, TimeLazerNovaclad, BaseCoinWonder,
        RatioCoinWonder, BaseDiamondWonder, TimeFlipCard, TimeWarning, RadiusThreadkin, AmountSilkThreadkin,
        BaseCurrencyThreadkin, RateCurrencyThreadkin, RateSilkCurrencyThreadkin, RatioChatMarenka,
        BaseCurrencyMarenka, RateCurrencyMarenka, CoolDownCoinMarenka, BaseCurrencyDuskwing,
        RateCurrencyDuskwing, DelayShootTovik, RadiusChatTovik, FoodSpeedFireMan, FoodSpeedNinja,
        FoodSpeedPirate, OrderFlightAttendant, RateCurrencyAthlete, MaxMoveSpeedAthlete, BaseCurrencyTumbo,
        RateCurrencyTumbo, AmountBat, RadiusCupid, AmountArrowCupid, BaseCurrencyCupid,
        RateArrowCurrencyCupid, MaxPiggyBank, MaxPiggyUniverse, CooldownTimeHelper, ExistButtonHelper,
        ExistInviteHelper, ExistSpecialHelper, TimeSkillHelper, RandomSpecialHelper, FreeHelper, CountHelper,
        TimeScrollOffer, TimeScrollPackage, TimeScrollIcon, TimeToolTip, SpeedAnimal, WaitAnimal, TimeRookie,
        CountUses, CountNotiLeaderBoard, DayLeaderBoard, MaxMinuteOfflineBot, BaseBot, ValueByProcess_B,
        OfflineTimeValue_B, TimeRaceEvent, RaceEventCooldown, BaseBotRaceEvent, BotCalculatorOnline,
        ScoreFactorRaceEvent, MinuteCoefficientRaceEvent, PoinAdsMilestone, NoAdsConditionShow,
        X2ProfitConditionShow, ConditionBuyGemUpgrade, LimitBuyGemUpgrade, RateBuyGemUpgrade,
        RateUpgradesWithAd, LevelUpgradeWithAd, LevelMapUngradeWithAds, LevelBeginToUpgradeWithAd,
        LevelNeedToUpgradeToShowAd, MultipleCoinForUnlock, LevelMapUnlockWithAds, HoursAboutToStart,
        HoursStartTheEvent, HoursComingToAnEnd, BaseCurrencyWater, MaxCurrencyWater, TimeAddWater,
        AddValueWater, BuyCurrencyWater, TimeResetAds, TimeShowTrickMerge, Mission_Limit, SaleProfitTask,
        ClampVelocity, BaseCoin, BuyTicketMachine, BuyCurrencyTicket, AddValueTicket, BaseCoinFrenzy,
        DelayShuttleUniverse, LateTimeShowBlackFriday, NumberMilestoneInPage_HollyJolly,
        NumberMilestoneInPage_Valentine, NumberMilestoneInPage_Easter, NumberMilestoneInPage_HelloSummer,
        MaxTimeWatchAd_HollyJolly, MaxTimeWatchAd_Valentine, MaxTimeWatchAd_Easter,
        MaxTimeWatchAd_MiniGameEaster, MaxTimeWatchAd_HelloSummer, HammerNumber, BaseCurrencyShovel,
        MaxCurrencyShovel, TimeAddShovel, CooldownShowAdsPremium, CooldownHideAdsPremium, LimitPremium,
        DiamonRewardsShops, TiviDiamondValue, TiviTimeCoolDownShow, TiviTimeCoolDownShowNoAds, TiviTimeExist,
        TiviMapShow, BallonRewardValue, BallonCurrencyCost, BallonTimeCoolDownShow,
        BallonTimeCoolDownShowNoAds, BallonTimeExist, CookingTimeOperation, SpeedWorkerOperation,
        SpeedCustomerOperation, TimeHat, TimeReadyHat, DiamondJackPot, TimeCountDownInfo,
        BaseRewardsTasksMain, SpeedJump, Between, MaxBetween, HoursWaitToEvent, RadiusAnimal,
        MultiRandomCompleteBot, MaxRandomCompleteBot, ValueMinuteOfflineBot, TimePauseEvent)
