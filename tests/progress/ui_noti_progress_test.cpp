/*
 * Puts both marks on one button and moves the player's coins around the prices, reading IsNoti
 * after each change. The marks are not refreshed by hand: they follow the start event and the
 * changes of currency.
 */
#include "progress/ui_noti_progress.h"

#include "core/observer.h"
#include "save/fixture.h"
#include "save/upgrades_save.h"
#include "save/user_save.h"

using NextStep = RecordsTest;

TEST_F(NextStep, IsMarkedWhenThePlayerCanTakeIt) {
    auto& user = Records().User;
    auto& upgrades = *Records().Upgrade;
    const auto& level = DataManager::Base->ZoneB.Level();
    upgrades.Init();
    // One coin short, so the single coin added below just reaches the price.
    user.SetCurrency(CurrencyType::Coin, level.Upgrade[0].Price - 1);
    Object* button = Object::New("button");
    auto* upgrade = button->Add<UINotiUpgrade>();
    auto* renovate = button->Add<UINotiRenovate>();
    PostEvent<EventID::StartGameSuccess>();
    EXPECT_FALSE(upgrade->IsNoti);
    user.AddCurrency(CurrencyType::Coin, 1, "", "");
    EXPECT_TRUE(upgrade->IsNoti);
    user.AddCurrency(CurrencyType::Coin, level.Renovate, "", "");
    EXPECT_FALSE(renovate->IsNoti);

    // Renovating is marked only after the whole list is bought; its full price in coins was not
    // enough before.
    for (size_t i = 0; i < level.Upgrade.size(); i++) upgrades.Buy(static_cast<int>(i));
    user.AddCurrency(CurrencyType::Coin, 1, "", "");
    EXPECT_TRUE(renovate->IsNoti && !upgrade->IsNoti);
    user.SetCurrency(CurrencyType::Coin, 0);
    EXPECT_TRUE(renovate->IsNoti);
}
