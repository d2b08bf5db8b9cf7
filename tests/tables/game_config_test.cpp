/*
 * Checks how settings are read from YAML into structs, first with the shipped game configuration
 * and then with small files the tests write. Two outcomes are told apart: a service singleton
 * falls back to its defaults and logs the trouble, while a direct Settings::Load throws.
 * Settings::Folder and the error log are shared by the whole process, so a test that redirects the
 * folder saves it first and puts it back at its end.
 */
#include "tables/game_config.h"

#include <gmock/gmock.h>

#include <fstream>

#include "tables/settings.h"

using testing::HasSubstr;
using testing::ThrowsMessage;

TEST(GameConfigTest, TheShippedFileSuppliesWhatHasNoDefault) {
    auto config = Settings::Load<GameConfig>("GameConfig");
    EXPECT_EQ(config.TimeShowChat, (Vec2{2, 5}));
    EXPECT_EQ(config.RaritySpecialRewardSeason, Rarity::Rare);
    for (const auto& gifts : {config.RewardKorrin, config.RewardSanta, config.RewardShiba}) {
        ASSERT_FALSE(gifts.empty());
        // A product above zero rules out both a zero rate and a zero amount.
        for (const RateCurrencyData& gift : gifts) EXPECT_GT(gift.Rate * gift.Currency.Value, 0);
    }
    EXPECT_GE(static_cast<int>(config.DiamonRewardsShops.size()), config.LimitPremium);
    EXPECT_EQ(config.PoinAdsMilestone.size(), 8u);
    EXPECT_TRUE(std::ranges::is_sorted(config.PoinAdsMilestone));
}

namespace {
struct RadioSettings : ServiceSettingsSingleton<RadioSettings> {
    int Volume = 3;
    std::string Station = "Morning";
};
MEMBERS(RadioSettings, Volume, Station)
struct LampSettings : ServiceSettingsSingleton<LampSettings> {
    int Light = 7;
};
MEMBERS(LampSettings, Light)
}  // namespace

TEST(GameConfigTest, AServiceStartsWithTheDefaultsWhenItsFileIsMissingOrDamaged) {
    const std::string shipped = std::exchange(Settings::Folder, testing::TempDir());
    // Station is sound and comes before the bad Volume, so a Station that stays Morning shows that
    // values read before the fault are dropped too.
    std::ofstream(Settings::PathOf("RadioSettings")) << "Station: Evening\nVolume: loud";
    Log::ClearErrors();
    EXPECT_EQ(RadioSettings::Instance().Volume, 3);
    EXPECT_EQ(RadioSettings::Instance().Station, "Morning");  // nothing of half a file
    EXPECT_THAT(std::string(Log::Errors()), HasSubstr("'loud' is no whole number"));
    // No file was written for this one, so its default stands.
    EXPECT_EQ(LampSettings::Instance().Light, 7);
    EXPECT_THAT(std::string(Log::Errors()), HasSubstr("LampSettings.yaml are missing"));
    Log::ClearErrors();
    Settings::Folder = shipped;
}

TEST(GameConfigTest, AFileThatCannotBeReadStopsTheStartWithOneSentence) {
    std::string shipped = Settings::Folder;
    Settings::Folder = testing::TempDir();
    struct {
        // A wrong value is reported with the path to it, as in TimeShowChat and then y. The
        // unclosed bracket spoils the whole document, so there the file is named instead.
        const char *text, *complaint;
    } broken[] = {{"MaxBuy: many", "MaxBuy: 'many' is no whole number"},
                  {"TimeShowChat: {x: 1, y: soon}", "TimeShowChat: y: 'soon' is no number"},
                  {"MaxBuy: [5", "broken.yaml can't be read"}};
    for (auto [text, complaint] : broken) {
        std::ofstream(Settings::PathOf("broken")) << text;
        EXPECT_THAT([] { Settings::Load<GameConfig>("broken"); },
                    ThrowsMessage<std::runtime_error>(HasSubstr(complaint)));
    }
    EXPECT_THAT([] { Settings::Load<GameConfig>("none"); },
                ThrowsMessage<std::runtime_error>(HasSubstr("none.yaml are missing")));
    // A file may know more than the game.
    std::ofstream(Settings::PathOf("newer")) << "SpeedFlight: 2\nMaxBuy: 5\nPosGift: {x: 1, y: 2, z: 3}\n";
    Log::ClearErrors();
    auto newer = Settings::Load<GameConfig>("newer");
    EXPECT_EQ(newer.MaxBuy, 5);
    // The third coordinate is dropped and reported, while x and y are kept.
    EXPECT_EQ(newer.PosGift, (Vec2{1, 2}));
    for (const char* unknown : {"'SpeedFlight' is not known", "'z' is not known"})
        EXPECT_THAT(std::string(Log::Errors()), HasSubstr(unknown));
    Log::ClearErrors();
    Settings::Folder = shipped;
}
