// What chests hold, and that it is given once whatever happens to the show.
#include <map>

#include "core/tutorials.h"
#include "features/rewards/chest_opening.h"
#include "save/events/rookie_save.h"
#include "save/fixture.h"
#include "save/purse/granting.h"
#include "save/purse/user_save.h"
#include "save/remote_values.h"
#include "save/shop/chests_save.h"
#include "save/staff/collection_save.h"
#include "save/staff/special_save.h"

namespace {
using enum ChestType;

// Keeps finished lessons in memory. The three set here are those that alter what chests hold, so
// by default the tests see ordinary chests.
class Lessons : public Tutorials {
  public:
    std::vector<int> Done{Lesson::Collection, Lesson::Recruit, Lesson::RecruitChest};
    bool IsComplete(int tut) const override { return std::ranges::count(Done, tut) > 0; }
    void Mark(int tut) override { Done.push_back(tut); }
};

class Chests : public RecordsTest {
  protected:
    Chests() {
        // A fixed seed makes the sampled averages the same in each run.
        Random::Seed(11);
        Tutorials::Set(&lessons);
    }
    // Tutorials holds a pointer to the member below, so it is taken back before that member is
    // gone.
    ~Chests() override { Tutorials::Set(nullptr); }
    static std::vector<Given> Open(ChestType type) {
        // OpenChest uses up a chest the player owns and gives nothing without one, so one is added
        // first.
        Records().Chest.ReciveReward({type, 1});
        return OpenChest(type);
    }
    // "Equipment Rare", "Special Common", "Special 5".
    static std::map<std::string, int> Count(const std::vector<LootData>& cards) {
        std::map<std::string, int> counts;
        for (const LootData& card : cards) {
            // A card counts once whatever its amount. One that is no equipment must be special
            // staff, as the pointer below is used unchecked; it is counted in total, by rarity and
            // by id.
            if (auto* piece = card.As<EquipmentData>()) {
                Rarity rarity = DataManager::Base->ZoneUniverse.LevelMode().Equipment.Find(piece->Id)->Rarity;
                counts["Equipment " + std::string(EnumName(rarity))]++;
            } else {
                int id = card.As<SpecialRwData>()->Id;
                Rarity rarity = DataManager::Base->Special.Dictionary.Find(id)->Rarity;
                counts["Special"]++;
                counts["Special " + std::string(EnumName(rarity))]++;
                counts["Special " + std::to_string(id)]++;
            }
        }
        return counts;
    }
    Lessons lessons;
};
}  // namespace

TEST_F(Chests, KeepTheirChances) {
    struct Case {
        ChestType Type;
        GameMode Mode;
        const char* What;
        // Bounds for the average number of such cards in one chest: 4.65 to 4.85 means 1860 to
        // 1940 cards in the 400 chests drawn.
        double Least, Most;  // a chest
        int Level = 0;       // of the wooden ones: a higher one holds better pieces
    };
    // Chances fall with every special staff card, so theirs are below those of the table.
    for (auto [type, mode, what, least, most, level] : std::initializer_list<Case>{
             {Wooden, GameMode::Normal, "Equipment Common", 4.65, 4.85},
             {Wooden, GameMode::Normal, "Equipment Magic", 0.15, 0.35},
             {Wooden, GameMode::Normal, "Special", 0, 0},
             {Wooden, GameMode::Normal, "Equipment Rare", 0.35, 0.55, 9},
             {Silver, GameMode::Normal, "Special", 0.7, 0.9},
             {Golden, GameMode::Normal, "Special", 1.4, 1.7},
             {Golden, GameMode::Normal, "Equipment Epic", 0.5, 0.9},
             {Season, GameMode::Normal, "Special", 2, 5},
             {Golden, GameMode::Universe, "Special", 0, 0},
         }) {
        Records().Mode = mode;
        Records().UpdateGameMode();
        Records().Chest.Level = level;
        double sum = 0;
        constexpr int times = 400;
        for (int i = 0; i < times; i++) {
            // Only draws the cards and needs no owned chest, unlike OpenChest.
            auto cards = CardsFromChest(type);
            ASSERT_EQ(static_cast<int>(cards.size()), ChestOfMode(type).Amount);
            auto counts = Count(cards);
            // A limit for each single chest, which an average would hide.
            EXPECT_LE(counts["Equipment Rare"], 3);
            sum += counts[what];
        }
        if (mode == GameMode::Universe) EXPECT_EQ(PriceOfAnother(type)->Value, 80);
        EXPECT_GE(sum / times, least) << EnumName(type) << " " << what;
        EXPECT_LE(sum / times, most) << EnumName(type) << " " << what;
    }
}

// Whoever buys one reads before what comes out of it, with what some chests hold for sure.
TEST_F(Chests, TellWhatTheyGive) {
    for (auto [type, mode] : {std::pair{Wooden, GameMode::Normal},
                              {Silver, GameMode::Normal},
                              {Golden, GameMode::Normal},
                              {Season, GameMode::Normal},
                              {Golden, GameMode::Universe}}) {
        SCOPED_TRACE(std::string(EnumName(type)) + " " + std::string(EnumName(mode)));
        Records().Mode = mode;
        Records().UpdateGameMode();
        ChestWeights told = ChancesOf(type);
        // The season's star has a rate of its own beside the chances by rarity. Count sees it as
        // one more special of its rarity, so the rate is added there before comparing.
        if (auto* star = DataManager::Base->Special.Dictionary.Find(told.Season.Id))
            told.Special[static_cast<size_t>(star->Rarity)] += told.Season.Rate;
        std::map<std::string, double> given;
        constexpr int times = 6000;
        // Each card adds 1 / (times * Amount), so the sums are shares of all cards drawn, the same
        // measure as the chances told.
        for (int chest = 0; chest < times; chest++)
            for (const auto& [what, count] : Count(CardsFromChest(type)))
                given[what] += static_cast<double>(count) / times / ChestOfMode(type).Amount;
        for (size_t i = 0; i < told.Equipment.size(); i++)
            for (const auto& [kind, chances] :
                 {std::pair{"Equipment ", told.Equipment}, {"Special ", told.Special}}) {
                const std::string what = kind + std::string(EnumName(static_cast<Rarity>(i)));
                const double chance = static_cast<double>(chances[i]);
                // The tolerance grows with the chance: 0.012 for a chance of 0.5, but only 0.002
                // for a chance of 0, which catches cards that should not occur.
                EXPECT_NEAR(given[what], chance, 0.002 + 0.02 * chance) << what;
            }
    }
}

TEST_F(Chests, HoldSomethingGoodForSureInTime) {
    const GameConfig& config = DataManager::Live->GameConfig;
    // With the roll fixed, nothing good comes by luck, and what still appears is owed to the
    // counters alone.
    Random::Use([] { return 0.9999; });  // always the most common
    // Runs for twice the product of both intervals, so the two guarantees also fall on the same
    // chest. The comparison with a bool asks for exactly one such card when it is due and none
    // otherwise.
    for (int chest = 1; chest <= 2 * config.EquipmentGolden * config.SpecialGolden; chest++) {
        auto counts = Count(CardsFromChest(Golden));
        EXPECT_EQ(counts["Equipment Epic"], chest % config.EquipmentGolden == 0);
        EXPECT_EQ(counts["Special"], chest % config.SpecialGolden == 0);
    }
    // Makes special 3 the star of the season; the fixed roll from above still applies.
    RemoteValues::Set("ab_season", "3,0.2");
    for (int chest = 1; chest <= config.SpecialSeason; chest++) {
        auto counts = Count(CardsFromChest(Season));
        EXPECT_EQ(counts["Special 3"], chest == config.SpecialSeason);
        // Two guarantees overlap here: some special in each RewardSeason-th chest, and the star in
        // the chest numbered SpecialSeason, which counts as a special too.
        EXPECT_EQ(counts["Special"] > 0, chest % config.RewardSeason == 0 || chest == config.SpecialSeason)
            << chest;
    }
}

TEST_F(Chests, FollowTheLessons) {
    const GameConfig& config = DataManager::Live->GameConfig;
    lessons.Done = {};
    // Before any lesson is done, a wooden chest holds nothing but the tutorial's piece.
    for (const Given& card : Open(Wooden))
        EXPECT_EQ(card.Reward.As<EquipmentData>()->Id, config.IdTutorialChest);
    for (int i = 0; i < 50; i++) EXPECT_EQ(Count(CardsFromChest(Golden))["Special"], 0);
    // RecruitChest is still missing, which makes the last card of the silver chest the tutorial's
    // special.
    lessons.Done = {Lesson::Collection, Lesson::Recruit};
    EXPECT_EQ(Open(Silver).back().Reward.As<SpecialRwData>()->Id, config.IdTutorialSpecial);
}

// The game is killed as soon as the chest is open: everything in it is there, and the chest is gone.
TEST_F(Chests, AreGivenBeforeTheyAreSeen) {
    Records().Chest.ReciveReward({Golden, 1});
    std::map<int, int> pieces;
    // The same piece may come more than once in a chest, so cards are added up by id before they
    // are compared with the collection.
    for (const Given& card : OpenChest(Golden))
        if (auto* piece = card.Reward.As<EquipmentData>()) pieces[piece->Id]++;
    // Reads the records again without an explicit save before it, so OpenChest must have stored
    // both the cards and the loss of the chest.
    DatasaveManager::Init();
    ASSERT_FALSE(pieces.empty());
    for (auto [id, count] : pieces) EXPECT_EQ(Records().Collection->Equipment[id].Count, count);
    EXPECT_TRUE(OpenChest(Golden).empty());
}

TEST_F(Chests, AndWhatWasInThemCountForTheMissionsOfNewPlayers) {
    using enum RookieMissionType;
    RookieSave& rookie = Records().Rookie;
    rookie.Open();
    Open(Golden);
    Open(Season);
    EXPECT_EQ(rookie.Mission[OpenGoldenChest], 1);
    EXPECT_EQ(rookie.Mission[OpenSeasonChest], 1);
    for (auto [rarity, mission] :
         {std::pair{Rarity::Rare, HaveRareEquipment}, {Rarity::Epic, HaveEpicEquipment}}) {
        const int piece = *DataManager::Base->ZoneUniverse.LevelMode().GetRandom(rarity);
        // The chests opened above may already have counted here, so only the difference is
        // checked.
        const double before = rookie.Mission[mission];
        // A thousand copies of one piece count once for the mission, and are enough for the two
        // level-ups below.
        Granting::Give({EquipmentData{piece, 1000, {}}}, "", "");
        EXPECT_EQ(rookie.Mission[mission], before + 1);
        for (int level = 1; level <= 2; level++) Records().Collection->LevelUp(piece);
    }
    // Indexed by level: the rare and the epic piece each reached 1 and then 2, so both entries are
    // 2.
    EXPECT_EQ(rookie.Equipment[1], 2);  // pieces that have risen so far
    EXPECT_EQ(rookie.Equipment[2], 2);
}

TEST_F(Chests, PayForWhatCanRiseNoFurtherOnce) {
    double& diamonds = Records().User.Currency[CurrencyType::Diamond];
    auto common = DataManager::Base->Rarity.Dictionary.Find(Rarity::Common);
    // The last index of the price table is the highest level, as no price follows it.
    int top = static_cast<int>(common->PriceEquipment.size()) - 1;
    for (auto& [id, piece] : Records().Collection->Equipment) piece.Level = top;
    // This roll draws common pieces only, so each card pays the same DiamondEquipment.
    Random::Use([] { return 0.9999; });
    double before = diamonds;
    auto cards = Open(Wooden);
    for (const Given& card : cards) EXPECT_EQ(card.Diamonds, common->DiamondEquipment);
    EXPECT_EQ(diamonds, before + static_cast<double>(cards.size()) * common->DiamondEquipment);
    Records().Special->ReciveReward({5, 10000, Rarity::Common}, "", "");
    // Taken again after the gift, since the 10000 copies that bring special 5 to its limit may
    // themselves have paid diamonds.
    before = diamonds;
    EXPECT_EQ(Granting::Give({LootData("Special;5;1")}, "", "")[0].Diamonds, common->DiamondSpecial);
    EXPECT_EQ(diamonds, before + common->DiamondSpecial);
}
