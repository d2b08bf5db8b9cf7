/*
 * Checks the number of dishes and that names are parsed to their exact values, such as 118 or
 * 2011.
 */
#include "core/enums.h"

#include <gtest/gtest.h>

TEST(Enums, DishesOfAThemeStartAtAThousandOfTheirOwn) {
    EXPECT_EQ(EnumValues<DishType>().size(), 202u);
    EXPECT_EQ(EnumParse<DishType>("Punsch"), DishType(118));
    EXPECT_EQ(EnumParse<DishType>("Ketchup"), DishType(2011));
    EXPECT_EQ(EnumParse<DishType>("SnowboardBoots"), DishType(5035));
}
