/*
 * Checks that rewards of many kinds, written as text and naming their item by name, number or
 * rarity, lead to an icon whose atlas and name the sprites have.
 */
#include "app/blocks/ui_item.h"

#include "app/fixture.h"
#include "platform/drawing/sprites.h"

using RewardCells = ScreensTest;

TEST_F(RewardCells, HaveAPictureForWhateverCanBeGiven) {
    for (const char* reward :
         {"Currency;Coin;5", "Key;Golden;1", "Chest;Silver;1", "Equipment;6;1", "Equipment;Epic;1",
          "Special;5;1", "Special;Rare;1", "Potion;Sour;2", "Dish;3;1", "Dish;Magic;1"}) {
        const RewardIcon icon = IconOf(LootData(reward));
        EXPECT_TRUE(Sprites::Has(icon.Atlas, icon.Name)) << reward << ": " << icon.Atlas << "/" << icon.Name;
    }
}
