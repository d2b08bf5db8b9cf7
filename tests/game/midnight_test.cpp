// The day turns while the player looks at what is had once a day.
#include "app/screens/requests/events.h"
#include "app/screens/requests/shop.h"
#include "features/events/lotto/ui_daily.h"
#include "features/events/lotto/ui_event_lotto.h"
#include "features/events/ui_event_daily.h"
#include "features/events/ui_event_shop.h"
#include "features/rookie/ui_rewards_ads.h"
#include "features/shop/money.h"
#include "game/event_test.h"
#include "save/events/daily_save.h"
#include "save/events/event_dig_save.h"
#include "save/events/event_save.h"
#include "save/events/lotto_save.h"
#include "save/general_save.h"
#include "save/shop/rewards_ads_save.h"

using Midnight = EventTest;

// Takes ten windows in turn, each with its daily allowance already used up, and lets the date
// change while the window stays open. The text read after the change has to differ from the one
// before it, and also has to equal what the same window says once it is closed and opened afresh.
// The second check catches a window that reacts to the new day but shows something stale.
TEST_F(Midnight, AnOpenWindowShowsTheNewDay) {
    OpenDuring(EventType::Easter, EventType::Lotto);
    DatasaveManager& records = Records();
    records.General.Reward = false;  // who has bought ads away gets gifts
    MainGameScene& scene = *MainGameScene::S();
    const auto fair = [&] {
        scene.Show<UIEventLotto>();
        Driver::Tap("tabMerchant");
    };
    const struct {
        const char* Window;
        std::function<void()> Open, UseUp;
    } cases[]{
        {"UIShop/premium", [&] { scene.Show<UIShop>({ShopStatus::PremiumExclusive}); },
         [&] { records.Shop.CountPremiumExclusive = 3; }},
        {"UIShop/packages", [&] { scene.Show<UIShop>({ShopStatus::Package}); },
         [&] { records.Shop.Packages[PackageType::ClosetPack].Count = 1; }},
        {"UIRewardNoads", [&] { scene.Show<UIRewardNoads>(); },
         [&] { records.Shop.CountPremiumExclusive = 3; }},
        {"UIPackageItem", [&] { scene.Show<UIPackageItem>({PackageType::ClosetPack}); },
         [&] { records.Shop.Packages[PackageType::ClosetPack].Count = 1; }},
        {"UIRewardsAds", [&] { scene.Show<UIRewardsAds>(); }, [&] { records.RewardsAds.Point = 4; }},
        {"UIEasterShopCarrot", [&] { scene.Show<UIEasterShopCarrot>(); },
         [&] { records.Easter.TimeWatchAdInDay = 3; }},
        {"UIMiniGameEasterShop", [&] { scene.Show<UIMiniGameEasterShop>(); },
         [&] { records.MiniGameEaster.TimeWatchAdInDay = 3; }},
        {"UIEasterDaily", [&] { scene.Show<UIEasterDaily>(); }, [&] { records.Easter.ReceiveDaily(); }},
        {"UIDaily", [&] { scene.Show<UIDaily>(); }, [&] { records.DailyLotto.Recive(); }},
        {"UIEventLotto/merchant", fair, [&] { records.MerchantLotto.Buy(0); }},
    };
    for (const auto& [window, open, useUp] : cases) {
        SCOPED_TRACE(window);
        // A structured binding cannot be captured directly before C++20, so the name goes in as a
        // variable of its own. The short pause comes before the reading, which also gives an open
        // window time to react to the new day.
        const auto read = [&, name = window] {
            Driver::Pass(0.3);
            return Driver::Read(name);
        };
        CloseAll();
        // The allowance goes before the window opens. With a full one, both days would read the
        // same and the first check would fail.
        useUp();
        open();
        const std::string yesterday = read();
        // The rows share one set of records, so each row runs a day later than the one above it.
        records.NextDay();
        const std::string today = read();
        EXPECT_NE(today, yesterday);
        CloseAll();
        open();
        EXPECT_EQ(today, read());
    }
}
