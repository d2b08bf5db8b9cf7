#include "platform/drawing/sprites.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "platform/log.h"

TEST(Sprites, AreFoundByAtlasAndNameAndUnknownOnesAreLoggedOnce) {
    auto folder = std::filesystem::temp_directory_path() / ("sprites" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "TestFood.yaml") << "Pizza: 🍕\nSoup: {glyph: 🍜, tint: \"#FF8000\"}\nSoup_*: 🍲\n";
    Sprites::Load(folder);
    EXPECT_EQ(Sprites::Find("TestFood", "Pizza")->Glyph, "🍕");
    EXPECT_EQ(Sprites::Find("TestFood", "Soup")->Tint, Color::Hex(0xFF8000));
    EXPECT_EQ(Sprites::Find("TestFood", "Soup_12")->Glyph, "🍲");

    Log::ClearErrors();
    EXPECT_EQ(Sprites::Find("TestFood", "Cake")->Label, "Cake");
    EXPECT_FALSE(Sprites::Has("TestFood", "Cake"));
    Sprites::Find("TestFood", "Cake");
    std::string errors(Log::Errors());
    EXPECT_EQ(std::count(errors.begin(), errors.end(), '\n'), 1) << errors;
    Log::ClearErrors();

    std::ofstream(folder / "TestBad.yaml") << "Pizza: {tint: red}\n";
    EXPECT_THROW(Sprites::Load(folder), std::runtime_error);
    std::filesystem::remove_all(folder);
}
