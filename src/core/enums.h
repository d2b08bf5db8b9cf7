#pragma once
// The enumerations that more than one folder speaks of. Records and tables hold their values by name, so a
// misspelt name (Jerwelry) is stored data and stays.
#include "platform/describe.h"

// --- The player's place: which restaurant runs, and which live event.

ENUM(GameMode, Normal, Universe, MiniGame, UniverseSpecial)
// The slots in which a universe can run beside the normal game. No mode uses the third.
ENUM(GameModeUniverse, Event1, Event2, Event3)
// The theme of a universe's maps.
ENUM(Universe, None, Moon, Farm, Magic, Halloween, Noel_New)
ENUM(EventType, None = -1, Noel, Moon, Lotto, Jerwelry, Farm, Magic, Halloween, SpendGem1, ThanksGiving,
     Noel_New, Valentine, Easter, HelloSummer)
// The points that an event pays in.
ENUM(Point, None, Noel, Jerwelry, Valentine, Easter, HelloSummer)

// --- What the player owns.

// Coin, Universe and UniverseSpecial are the coins of the three kinds of maps; Point2 holds the points of the
// special event slot.
ENUM(CurrencyType, Coin, Diamond, Point, Universe, Ticket, Piggy, Water, TicketMachine, LeafClover, Dish,
     Potion, Sock, Piggy_Universe, Shovel_HelloSummer, UniverseSpecial, Piggy_UniverseSpecial,
     TicketMachine_UniverseSpecial, LeafClover_UniverseSpecial, Point2, Shovel_Easter, BoosterX2, BoosterX5,
     JackPot)
ENUM(LootType, None = -1, Special, Equipment, Chest, Key, Currency, Dish, Potion)
ENUM(Rarity, Common, Magic, Rare, Epic, Legendary)
ENUM(ChestType, None = -1, Wooden, Silver, Golden, Season)
ENUM(KeyType, Wooden, Silver, Golden, Season)  // opens the chest of the same value
// The flavours of the merge board, and the essences that make its dishes.
ENUM(DishCreativeType, Sour, Spicy, Salty, Sweet, Bitter)
// How a thing is obtained: for a price, or by watching an ad.
ENUM(OwnType, Currency, Ads)

// --- The restaurant.

ENUM(HumanType, Waiter, Chef, Staff, Customer, Car)
ENUM(HumanStatus, None = -1, Idle, Move, Sleep, Change)
ENUM(WorkerStatus, None = -1, Wait)  // Wait: free for the next job
ENUM(CustomerStatus, None = -1, Wait, StartOrder, MoveToDinner, WaitTakeOrder, OrderComplete, WaitDish,
     MoveToDoor)
ENUM(WaiterStatus, None = -1, StartTakeOrder, MoveToDinner, TakeOrder, StartBring, MoveToCounter,
     BackToDinner)
ENUM(ChefStatus, None = -1, StartCooking, MoveToCookCooking, Cooking, CookingComplete, MoveToCookBring,
     MoveToCounter)
ENUM(StaffStatus, None = -1, StartTakeOrder, MoveToDinner, TakeOrder, StartCooking, MoveToCookCooking,
     Cooking, BackToDinner, StartCompany, MoveToCompany)
// Where a figure looks: right and up, left and up, left and down, right and down.
ENUM(Direction, I, II, III, IV)
// The side of its customers on which an order's bubble stands.
ENUM(OrderType, Mid, Left, Right, TopRight)
ENUM(ChatType, StartTakeOrder, MoveToCook, Cooking, CustomerMoveToDinner, CustomerMoveToDoor, Bring)
ENUM(OutSideType, Taxi, Bus, Police, Moto, Customer, NewCustomer, Boat, Dinghy, BoatVN)
// What bonuses act on.
ENUM(Stat, None = -1, GoldReward, OfferGoldReward, BoostMultiplier, FoodProfit, TipChance, TipValue, Capital,
     OfflineTime, OrderTime, CustomerSpeed, CookingTime, RecruitTime, PerfectFood, WorkerSpeed, CompleteFood,
     SpawnHighLevel, SpeedUp, MachineSpeed, MachineUpgrade)
// What the next star of a special staff member's skill improves.
ENUM(Skill, None, RatioCooldownSkill, RatioExitSkill, ValueSkill, RatioValueSkill, MoveSpeed, WorkSpeed,
     MoveWorkSpeed, TipValue, TipChance, FoodProfit, MachineUpgrade)
ENUM(TypeVip, Rexmond, Miner, Santa, LottoVip, Jewelry, Noel_New)

// --- Progress.

ENUM(UpgradeType, Profit, Human, AllProfit, Recruit, Open, CookingTime)
// What an upgrade of kind Open adds.
ENUM(OpenType, Table, BigTable, OutDoor, Shuttle, BigShuttle)
// What a station gives when it reaches a milestone.
ENUM(UpgradeMachineType, Profit, Machine, Diamond, CookingTime)
ENUM(TaskType, Unlock, Upgrade, Customer, TicketMachine, Upgrades, AllProfit)
// Process: not yet on the list; Received: on the list; Complete: claimed.
ENUM(TasksState, Process, Complete, Received)
ENUM(RookieMissionType, Checkin, CompleteLevelInZone, CompleteZone, OpenGoldenChest, Ads, OpenSeasonChest,
     Customer, Upgrade, HaveRareEquipment, HaveEpicEquipment, UpgradeEquipment, Diamond)
ENUM(LottoMissionType, Ads, Online, Ticket, Customer, Upgrade, OpenChest, Diamond, OpenEquipment)
ENUM(NotificationType, Default, Rookie, InTheEvent, AboutToStart, StartTheEvent, ComingToAnEnd)

// --- Shop and events.

ENUM(PackageType, Daily, StarterPack, Lotto, PiggyBank, RemoveAllAds, ClosetPack, FrontRunner, SkillUpgrade,
     CharacterUpgrade, SmallBlackFriday, BigBlackFriday, ThanksGiving, PiggyBank_Universe, Socks_Bundle,
     Heart_Bundle_1, Heart_Bundle_2, Heart_Bundle_3, Carrot_Bundle_1, Carrot_Bundle_2, Carrot_Bundle_3,
     Shovel_Bundle_1, Shovel_Bundle_2, Shovel_Bundle_3, StarterPackSmall, StarterPackBig, Watermelon_Bundle_1,
     Watermelon_Bundle_2, Watermelon_Bundle_3, Shovel_HelloSummer_1, Shovel_HelloSummer_2,
     Shovel_HelloSummer_3, PiggyBank_UniverseSpecial, X2Profit)
ENUM(OfferType, SmallBox, BigBox, SmallBoxMoon, BigBoxMoon, SmallBoxFarm, BigBoxFarm, SmallBoxMagic,
     BigBoxMagic, SmallBoxHalloween, SmallBoxNoel_New, SmallBoxEvent, BigBoxEvent)
// The sections of the shop, from top to bottom.
ENUM(ShopStatus, None = -1, PremiumExclusive, Package, Resource, Chest, RecruitmentSeason, PiggyBank, Boost,
     Gem)
ENUM(SlotMachineType, Coin, Dynamic, TicketMachine, Equipment, Special, LeafClover)
// What lies buried in the summer sand, and whether a plot is dug.
ENUM(HelloSummerType, StarFish, SurfBoard, BeachBall, Sandal, Chair, Lifebuoy)
ENUM(LandPlotType, Open, Lock)

// --- Tutorial.

ENUM(HandType, Click, Move)
// What lies over the screen while a hand points at something.
ENUM(LockType, Black, Transparent, None)

// --- Time and events.

ENUM(TimerType, Update, FixedUpdate, LateUpdate, RealtimeUpdate, SlowUpdate)
// The game-wide events; the event bus knows what each one carries.
ENUM(EventID, None, ChangeAds, NextDay, RemoteConfigComplete, ChangeCurrency, StartGame, StartGameSuccess,
     OnPress, OffPress, EquipStat, UnEquipStat, AddStat, RemoveStat, ChangeStat, HideLeanUI, NextSeasonTime,
     PlaySkill, StopSkill, UpStarSpecial, TrackingRookie, UnlockPositionCook, ReciveSpecial,
     TrackingAchievementLotto, OpenGiftBox, Helper, ChangeKey, StartTutorial, CompleteTutorial,
     TrackingRewardsAds, MaxUpdateMachine, ExitHelper, UpLevelLotto, PurchaseRewardSuccess,
     ChangeCurrencyCreative, ReciveDishCreative, MaxMilestoneUniverse, TrackingTaskUniverse, UpMilestonFrenzy,
     SpendResource, EarnResource, NextLevel, ReciveEquipment, LootSpecial, AniMachine, SeeAdsPremiumExclusive,
     TrackingTaskMain, ChangeLanguage)

// --- Dishes, and all else that a station makes. Each universe theme has a thousand of its own.

ENUM(DishType, Pizza, Soda, Lasagne, Spaghetti, Coffee, Tiramisu, Gelato, OrangeJuice, Taiyaki, Takoyaki,
     Irayaki, Ramen, Soba, Tempura, TonKatsu, Sushi, Sake, Sashimi, Okonomiyaki, CoconutWater, Locomoco,
     IceCream, Wine, Rum, Whiskey, Musubi, Lobster, Scallops, PumpkinSoup, FrenchFries, HotDog, GrilledLamb,
     Milk, Popcorns, Skyr, Hamburger, Tacos, Nacho, Empanadas, Lemonade, Burrito, Guacamole, FulMedames,
     Falafel, Dolma, Saglab, BBQChicken, AishBaladi, PannaCotta, Cannoli, AranciniBall, Crostini,
     SaladCaprese, GreenNoodles, Dumpling, CandiedGourd, StrawberryMilkTea, ChocolateMilkTea, MelonMilkTea,
     GrilledTofu, MeatBall, DimSum, RedRadishSoup, Pelmeni, SalmonRoe, Kebabs, Shawarma, Manakish, Faloodeh,
     Polow, Madrouba, Doogh, Curry, Bread, TeaAtMot, SpringRolls, Pancakes, NoodleSoup, KebabRiceNoodles,
     Lotus, PhoMai, StroopWafel, Bia, Stamppot, MangoStickyRice, TomYum, SpicyRibs, SteamedClams, TofuSauce,
     GrilledFish, FriedRice, CupNoodles, Tteokbokki, Sausage, KoreanFishCake, CupOfCoffee, Croissants,
     CupOfTea, PancakesFrance, Bibimbap, BoxedLunch, Bakso, Pempek, WedangRonde, PatatasBravas, Padron,
     Churros, Fideua, Fabada, Albondiga, Pastilla, Makouda, TagineMerbel, AppleJuice, FishChip, MeatPie,
     Kanelbullar, Rakmacka, Punsch, Spinach = 1000, Coconut, Carrot, Chilli, Oranges, Mushroom, Banana,
     Tulips, Strawberry, Rose, Sunflower, Lavender, Honey = 2000, Egg, Pork, Dairy, Fish, Fleece, Paddy, Corn,
     Tomato, Flour, Popcorn, Ketchup, WitchBook = 3000, MagicWand, WitchShawl, WitchHat, FlyingBroom, Markers,
     MagicMirror, Sword, Shield, PurplePoison, RedPoison, PropheticBridge, BloodCooktail = 4000, BiaZombie,
     CupcakeZombie, JellySlime, SkeletonCookies, FingerSausage, EyeCandy, BurgerMonster, HotDogZombie,
     PumpkinCandy, GhostIceCream, Ukulele = 5000, ChristmasBall, Pinwheel, TeddyBear, ToyCar, ToyPlane, Robot,
     Doll, RubberDuck, Ball, HandheldGame, WaterGun, LogCake, PlumPudding, PineTreeCupCake, PopcornNoel,
     CottonCandy, Lollipop, HardCandy, CandyCane, Marshmallow, DarkChocolate, StrawberryMilk, GingerCookies,
     WoolScarf, Beanie, WoolGlove, WoolSocks, Sweater, Jeans, EarPlugs, Skirt, LongJacket, PuffVest, FurShoes,
     SnowboardBoots)
