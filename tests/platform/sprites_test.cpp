/*
 * Writes small YAML atlases into a temporary folder, loads them and looks sprites up by atlas and
 * name, including a name with a star, an unknown name and a file that cannot be loaded.
 */
#include "platform/drawing/sprites.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "platform/log.h"
#include "platform/resource_manager.h"

TEST(Sprites, AreFoundByAtlasAndNameAndUnknownOnesAreLoggedOnce) {
    auto folder = std::filesystem::temp_directory_path() / ("sprites" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "TestFood.yaml") << "Pizza: 🍕\nSoup: {glyph: 🍜, tint: \"#FF8000\"}\nSoup_*: 🍲\n";
    Sprites::Load(folder);
    EXPECT_EQ(ResourceManager::LoadSpriteAsset("TestFood", "Pizza"), "🍕");
    EXPECT_EQ(ResourceManager::LoadSprite("TestFood", "Soup")->Tint, Color::Hex(0xFF8000));
    EXPECT_EQ(ResourceManager::LoadSpriteAsset("TestFood", "Soup_12"), "🍲");

    Log::ClearErrors();
    // An unknown sprite still gives a usable one, labelled with its name.
    EXPECT_EQ(ResourceManager::LoadSprite("TestFood", "Cake")->Label, "Cake");
    EXPECT_FALSE(Sprites::Has("TestFood", "Cake"));
    // Asking again must not add a second line to the log.
    ResourceManager::LoadSprite("TestFood", "Cake");
    std::string errors(Log::Errors());
    EXPECT_EQ(std::count(errors.begin(), errors.end(), '\n'), 1) << errors;
    Log::ClearErrors();

    std::ofstream(folder / "TestBad.yaml") << "Pizza: {tint: red}\n";
    // One bad entry makes the whole load throw.
    EXPECT_THROW(Sprites::Load(folder), std::runtime_error);
    std::filesystem::remove_all(folder);
}
