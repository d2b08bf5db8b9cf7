// Everything that the shop sells for real money.
#include "app/screens/requests/shop.h"
#include "app/boot/game.h"
#include "app/boot/game_manager.h"
#include "app/boot/main_game_manager.h"
#include "app/hud/ui_noti.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/progress.h"
#include "app/screens/requests/rewards.h"
#include "app/services/purchases/purchase_reward.h"
#include "app/services/purchases/purchase_service.h"
#include "core/date_time.h"
#include "core/tutorials.h"
#include "fake_store.h"
#include "features/rewards/ui_chest.h"
#include "features/shop/money.h"
#include "features/shop/packages/buttons.h"
#include "features/shop/packages/packages.h"
#include "fixture.h"
#include "restaurant/floor/registries.h"
#include "save/events/remote_config_save.h"
#include "save/general_save.h"
#include "save/journeys/universe_slot.h"
#include "save/map_save.h"
#include "save/remote_values.h"
#include "save/shop/chests_save.h"
#include "save/shop/growth_pack_save.h"
#include "save/shop/package.h"
#include "save/shop/rewards_ads_save.h"
#include "save/shop/shop_save.h"
#include "save/staff/special_save.h"
#include "save/user_analytic_save.h"
#include "stand_ins/local_store.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// Plays the shop from the player's side and checks what reaches the save. SetUp puts a FakeStore
// in place and marks the first lessons as learned. A test then sets how the store will behave in
// `store->Next`, buys through a button or IPurchaseService, lets time run with Driver::Pass and
// compares balances, records or visible buttons with what they were before. Late or repeated
// payments are pushed in by hand through OnPaid or the Paid list. CloseAll and Run bring windows
// and events into a known state between steps, while Windows, LimitOf and Belongings let one loop
// check many different offers.
class Shop : public GameTest {
  protected:
    // The fake store is installed before the test body runs and kept in `store`, so that a test
    // can change its answer between two purchases. Lessons are marked as learned in the records,
    // and the two seconds after that let the running game take notice before the first tap.
    void SetUp() override {
        GameTest::SetUp();
        store = FakeStore::Use();
        for (int lesson : {Lesson::Shop, Lesson::Recruit, Lesson::UseRecruit}) Learn(lesson);
        KnowFirstSteps();
        Driver::Pass(2);
    }
    // Hides what is open and goes on until the screen has stayed empty for a while, because
    // closing one window may bring up the next. A hidden window sets `idle` back to 0, so seven
    // more empty looks, 0.1 seconds apart, have to follow before the loop ends.
    static void CloseAll() {
        for (int idle = 0; idle < 8; idle++) {
            // The list of open windows is copied first, since hiding a view can change the list
            // that is being walked. The comma joins both actions under the `if`, so an empty
            // reference doesn't count as something found.
            for (const Ref<UIView>& view : std::vector(MainGameScene::S()->Open()))
                if (view) view->Hide(), idle = 0;
            Driver::Pass(0.1);
        }
    }
    // An event of a week has begun some days ago.
    static void Run(EventLoopSave& slot, EventType event, double days) {
        slot.CurrentEvent = static_cast<int>(event);
        // The slot holds Unix seconds. With `days` = 3 the event began three days ago and has four
        // left; with 8 it ended yesterday. Nothing but the event and its two times is written, so
        // what was bought in the slot before stays bought.
        slot.CurentEventBeginTime = DateTimeExtensions::ToUnixTime(DateTimeStatic::UtcNow().AddDays(-days));
        slot.CurrentEventLastTime = slot.CurentEventBeginTime + 7 * 86400;
        slot.Save();
    }

    // All that is sold at a laid table; bundles lie in the shops of their events.
    static std::vector<OnOffer> Windows() {
        // The double profit and one card of special staff are put in by hand, as the loops below
        // go only through the package and offer tables. A type that has a row there and a look of
        // its own would be listed twice if it were added here as well.
        std::vector<OnOffer> all{PackageType::X2Profit, StaffOffer{18, "com.tavrin.zestoria.character_pack"}};
        // A package is taken if the look found for it carries its own name. One that gets a look
        // under another name has no window of its own to open here and is left out.
        for (PackageType type : DataManager::Base->Package.Dictionary.Keys())
            if (PackageLook::Of(std::string(EnumName(type))).Name == EnumName(type)) all.push_back(type);
        for (OfferType type : DataManager::Base->Offer.Dictionary.Keys()) all.push_back(type);
        return all;
    }
    // Tells how many times an offer can be bought before its window has no buy button left. A card
    // of special staff has no end, so it gets 4, which is also where the buying loop of
    // EachOfferGivesWhatItPromisesUntilItIsSoldOut stops; the two numbers have to change together.
    static int LimitOf(const OnOffer& type) {
        if (const auto* box = std::get_if<OfferType>(&type))
            return DataManager::Base->Offer.Dictionary.Find(*box)->Limit;
        const auto* package = std::get_if<PackageType>(&type);
        if (!package) return 4;  // there are always more cards
        const PackageEntity* row = DataManager::Base->Package.Dictionary.Find(*package);
        // The whole chain of `||` is the condition of the `?`, so `row->Limit` is read only when
        // there is a row. Packages without a row, those that empty a pot and the Black Friday
        // packs can be bought once, whatever limit their row gives.
        return !row || Package::PotOf(*package) || row->Product.ends_with("blackfriday") ? 1 : row->Limit;
    }

    std::shared_ptr<FakeStore> store;
};

// What the player has of it.
struct Belongings : Owner {
    // Cards of special staff have no balance to read, so they are added up from the events that
    // announce them. The count starts at construction: create this before the first purchase that
    // is to be measured.
    Belongings() {
        RegisterListener<EventID::LootSpecial>(Callback<const EarnSpecialResourceEvent&>(
            this, [this](const EarnSpecialResourceEvent& given) { cards += given.Value; }));
    }
    // Gives a total and not a gain, so callers read it before and after a purchase and compare the
    // difference. Whatever is neither a currency nor a key is answered with the number of cards.
    double Of(const LootData& reward) const {
        const UserSave& user = DataManager::Save->User;
        if (const auto* currency = reward.As<CurrencyData>()) return user.Balance(currency->Type);
        if (const auto* key = reward.As<KeyData>()) return *user.Keys.Find(key->Type);
        return cards;
    }

  private:
    double cards = 0;  // of special staff, since now
};

// The product of the payment tests. It brings the quantity of the first row in the gem table,
// which is why they compare with `Gem.List[0]`.
const std::string Gems = "com.tavrin.zestoria.gem_0";
}  // namespace

TEST_F(Shop, ShowsWhatItSellsInEachLanguage) {
    Learn(Lesson::StarterPack);
    Learn(Lesson::Chest);
    // The three pots are filled before the windows open, so that the piggy banks are pictured with
    // something in them.
    Records().User.Currency[CurrencyType::Piggy] = 640;
    Records().User.Currency[CurrencyType::Piggy_Universe] = 500;
    Records().User.Currency[CurrencyType::Piggy_UniverseSpecial] = 1000;
    Records().Shop.ShowPiggyBank = true;  // does not come up by itself
    Run(Records().EventLoop, EventType::ThanksGiving, 3);
    Run(Records().EventLoopSpecial, EventType::Lotto, 3);
    for (const std::string language : {"English", "German"}) {
        Terms::SetLanguage(language);
        for (ShopStatus status : EnumValues<ShopStatus>()) {
            // These two values of the enum are not opened as sections; the loop takes the rest
            // from the enum itself, so a new section is pictured without a change here.
            if (status == ShopStatus::None || status == ShopStatus::Resource) continue;
            MainGameScene::S()->Show<UIShop>({status});
            Driver::Pass(1);
            Picture(language + "_shop_" + std::string(EnumName(status)));
        }
        MainGameScene::S()->Hide<UIShop>();
        for (const OnOffer& type : Windows()) {
            // Not each offer opens under the same name: the starter pack comes as UIStarterPack
            // and Black Friday as UIOfferBlackFriday. The paths of the buttons are therefore built
            // from the name of the view that Show returns.
            const std::string window = MainGameScene::S()->Show<UIPackageItem>({type})->Name();
            Driver::Pass(0.5);
            Picture(language + "_package_" + PackageOffer::Of(type).Name);
            EXPECT_TRUE(Driver::Sees(window + "/btnBuy"));
            Driver::Tap(window + "/btnClose");
            Driver::Pass(0.5);
            EXPECT_FALSE(Driver::Sees(window + "/btnBuy"));
        }
        MainGameScene::S()->Show<UIPopupGem1>();
        Driver::Pass(0.5);
        Picture(language + "_gem1");
        MainGameScene::S()->Hide<UIPopupGem1>();
        MainGameScene::S()->Show<UIOfflineReward>({.Coins = 4000, .Minutes = 90, .Cap = 300});
        Driver::Pass(0.5);
        Picture(language + "_offline");
        CloseAll();
    }
    // The language is set by a static call and not through this test's own state. Other tests
    // compare English texts such as "Offers" or "Bought", so German must not be left behind.
    Terms::SetLanguage("English");
}

// A scroll position of 1 is the top of the list and 0 its end. The tab is read right after
// SetPosition with no time between, so it has to follow within the same call and not in a later
// frame.
TEST_F(Shop, ItsTabsFollowWhoScrollsByHand) {
    MainGameScene::S()->Show<UIShop>({ShopStatus::Package});
    Driver::Pass(1);
    EXPECT_EQ(Driver::Read("UIShop/tabs"), "Offers");
    auto* scroll = Driver::Find("UIShop/sc").Get<ScrollView>();
    scroll->SetPosition(0);
    EXPECT_EQ(Driver::Read("UIShop/tabs"), "Gifts");
    // Half a second is given in which a tab that answered its own change by scrolling to its
    // section would have moved the list away from 0.
    Driver::Pass(0.5);
    EXPECT_EQ(scroll->Position(), 0);  // they don't move the list
    scroll->SetPosition(1);
    EXPECT_EQ(Driver::Read("UIShop/tabs"), "Offers");
}

TEST_F(Shop, KeepsUpWhileItIsOpen) {
    Learn(Lesson::Chest);
    // Without keys the first chest shows its price. Once two keys arrive the same cell has to swap
    // that button for the key button, although the shop stays open and is not shown again.
    for (auto& key : Records().User.Keys) key.Value = 0;
    MainGameScene::S()->Show<UIShop>({ShopStatus::Chest});
    EXPECT_TRUE(Driver::Sees("UIShop/chests/cell1/btnBuy"));
    GetService<IPurchaseService>()->Purchase("com.tavrin.zestoria.smallbox");  // with two keys
    Driver::Pass(0.5);
    EXPECT_TRUE(Driver::Sees("UIShop/chests/cell1/buttonKey"));
    EXPECT_FALSE(Driver::Sees("UIShop/chests/cell1/btnBuy"));
    // One gift of the day counts as taken, which shows the mark of completion. NextDay must remove
    // it from the open window at once: no time passes between that call and the check.
    Records().Shop.CountPremiumExclusive = 1;
    MainGameScene::S()->Show<UIShop>({ShopStatus::PremiumExclusive});
    EXPECT_TRUE(Driver::Sees("UIShop/premium/objComplete"));
    Records().NextDay();
    EXPECT_FALSE(Driver::Sees("UIShop/premium/objComplete"));
    CloseAll();
    // The offer ends in two seconds. After one second its window still stands, after three it must
    // have closed itself.
    Records().Shop.Packages[PackageType::StarterPack].LastTime = DateTimeStatic::UtcNow().AddSeconds(2);
    MainGameScene::S()->Show<UIPackageItem>({PackageType::StarterPack});
    Driver::Pass(1);
    EXPECT_TRUE(MainGameScene::S()->IsShow<UIPackageItem>());
    Driver::Pass(2);
    EXPECT_FALSE(MainGameScene::S()->IsShow<UIPackageItem>()) << "its time is over";
    // One star follows the other, whether the shop notices first or the main screen.
    for (int moment = 0; moment < 8; moment++) {
        CloseAll();
        // The extra 0.13 seconds shift the start of each round against whatever checks the time at
        // intervals, so that over eight rounds different sides get to notice the end of the season
        // first.
        Driver::Pass(0.13);
        Records().Chest.SetLastSeasonTime(2);
        Records().Chest.Season = 0;
        MainGameScene::S()->Show<UIShop>({ShopStatus::RecruitmentSeason});
        Driver::Pass(4);
        // The season had two seconds left and four have passed. Exactly 1 is expected: 0 would
        // mean that nobody moved on, 2 that the shop and the main screen both did.
        EXPECT_EQ(Records().Chest.Season, 1);
    }
}

TEST_F(Shop, DiamondsAndOffersAreSoldFromTheirShelves) {
    Learn(Lesson::StarterPack);
    const auto& gems = DataManager::Base->Gem.List;
    double owned = Diamonds();
    // Waits before the tap because a button that has just come takes none, and after it so that
    // the purchase can be finished before anything is compared.
    const auto buy = [](const char* button) {
        Driver::Pass(1);
        Driver::Tap(button);
        Driver::Pass(0.5);
    };
    MainGameScene::S()->Show<UIShop>({ShopStatus::Gem});
    buy("UIShop/gems/cell2/btnBuy");
    // The sum is raised inside the check, which evaluates its arguments once. `owned` then holds
    // the new balance for the piggy bank further down.
    EXPECT_EQ(Diamonds(), owned += gems[2].Quantity);
    CloseAll();

    // The first offer of the shop is remembered before anything is touched, because a touch on the
    // card must open the window of this very offer and its buy button must order this very
    // product.
    const OnOffer card = PackageOffer::InShop().front();
    const std::string sold = PackageOffer::Of(card).Product;
    MainGameScene::S()->Show<UIShop>({ShopStatus::Package});
    Driver::Pass(1);
    Touch(CanvasPlace(Driver::Find("UIShop/packages/sc")));
    ASSERT_TRUE(MainGameScene::S()->IsShow<UIPackageItem>());
    EXPECT_EQ(MainGameScene::S()->View<UIPackageItem>()->Asked.Type, card);
    MainGameScene::S()->Hide<UIPackageItem>();
    // The silent store keeps the order open, so that it can still be read from Orders. An order
    // that was paid leaves that list.
    store->Next = FakeStore::Does::StaysSilent;
    buy("UIShop/packages/btnBuy");
    EXPECT_EQ(Records().Shop.Orders.back().Product, sold);
    // The store has to sell again before the next part, or the diamonds bought from the small
    // window at the end would not arrive.
    store->Next = FakeStore::Does::Sells;
    CloseAll();

    // With 100 in the bank the touch on its button must leave the diamonds as they were.
    Records().User.Currency[CurrencyType::Piggy] = 100;
    MainGameScene::S()->Show<UIShop>({ShopStatus::PiggyBank});
    Driver::Pass(1);
    Touch(Driver::Find("UIShop/piggy/btnBuy"));
    EXPECT_EQ(Diamonds(), owned) << "it is not half full yet";
    CloseAll();

    MainGameScene::S()->Show<UIPopupGem1>();
    buy("UIPopupGem1/btnBuy");
    EXPECT_EQ(Diamonds(), owned + gems[0].Quantity);
    EXPECT_FALSE(MainGameScene::S()->IsShow<UIPopupGem1>());
    CloseAll();
    MainGameScene::S()->Show<UIPopupGem1>();
    buy("UIPopupGem1/GotoShop");
    EXPECT_EQ(Driver::Read("UIShop/tabs"), "Diamonds");
}

// Opens three kinds of chest, first for diamonds and then with a key, and checks that one way of
// paying leaves the other untouched.
TEST_F(Shop, EachChestIsPaidWithItsPriceOrItsKey) {
    for (int lesson : {Lesson::Chest, Lesson::Collection}) Learn(lesson);
    // The keys start at zero, so the one given in a round with a key is the only one of its kind.
    // After the chest is open the count must be 0 in both kinds of round: spent in one, not there
    // in the other.
    for (auto& key : Records().User.Keys) key.Value = 0;
    // Only the first row spells out std::tuple; the others are bare braces that are converted to
    // its type. A row with a value of another kind therefore doesn't compile.
    for (const auto& [chest, key, section, shelf] :
         {std::tuple{ChestType::Silver, KeyType::Silver, ShopStatus::Chest, "UIShop/chests/cell1"},
          {ChestType::Golden, KeyType::Golden, ShopStatus::Chest, "UIShop/chests/cell2"},
          {ChestType::Season, KeyType::Season, ShopStatus::RecruitmentSeason, "UIShop/season"}})
        for (bool hasKey : {false, true}) {
            SCOPED_TRACE(shelf);
            // Diamonds() gives a reference to the balance, so it can be assigned. Setting it anew
            // in each round keeps earlier prices out of the sum: with a key 1000 must remain,
            // without one 1000 less the price in the table.
            Diamonds() = 1000;
            if (hasKey) Records().User.IncreaseKey(key, 1);
            MainGameScene::S()->Show<UIShop>({section});
            Driver::Pass(1);
            Driver::Tap(std::string(shelf) + (hasKey ? "/buttonKey" : "/btnBuy"));
            const double price = DataManager::Base->Chest.Dictionary.Find(chest)->Own.Price->Value;
            EXPECT_EQ(Diamonds(), hasKey ? 1000 : 1000 - price);
            EXPECT_EQ(Records().User.Keys[key], 0);
            EXPECT_EQ(MainGameScene::S()->View<UIChest>()->Asked.Type, chest);
            CloseAll();
        }
}

// Runs the lesson that recruits the first star. All lessons are learned and just this one is taken
// back before the game opens, so no other lesson gets in the way when it is started by hand.
TEST_F(Shop, TheFirstStarIsFreeOnce) {
    LiveIn(0, 3);
    KnowAllLessons();
    Forget(Lesson::Recruit);
    Open();
    OpenFirstStation();
    Driver::Pass(2);
    CloseAll();
    // Read after the game has opened and its first windows are closed, so that the comparison
    // covers the lesson alone.
    const double before = Diamonds();
    ASSERT_TRUE(Tutorials::S().Init(Lesson::Recruit, true));
    Driver::Pass(1);
    Driver::Tap("btnShop");
    Driver::Pass(1);
    Driver::Tap("UIShop/season/btnFree");
    EXPECT_TRUE(MainGameScene::S()->IsShow<UIChest>());
    EXPECT_TRUE(Tutorials::S().IsComplete(Lesson::Recruit));
    EXPECT_EQ(Diamonds(), before);
    CloseAll();
    Driver::Pass(1);
    Driver::Tap("btnSeason");
    EXPECT_EQ(Driver::Read("UIShop/tabs"), "Star");
    // The lesson is complete by now, so coming back to the same section by its own button must no
    // longer offer a free star.
    EXPECT_FALSE(Driver::Sees("UIShop/season/btnFree"));
}

// Follows the button of the wooden chest through its states: free because the time has come,
// opened with a key, offered for an ad while the time runs, and gone when there are no ads left
// either.
TEST_F(Shop, AWoodenChestIsFreeEveryThreeHours) {
    for (int lesson : {Lesson::Chest, Lesson::Collection}) Learn(lesson);
    auto open = [] {
        MainGameScene::S()->Show<UIShop>({ShopStatus::Chest});
        Driver::Pass(1);
    };
    Records().User.Keys[KeyType::Wooden] = 0;
    Records().Chest.Ads = 0;
    // In spite of its name LastOpenTime holds the moment from which the next chest is free, as the
    // steps below show. A moment that has already passed makes this one free at once.
    Records().Chest.SetLastOpenTime(-1);
    Forget(Lesson::UseRecruit);  // there is no special staff yet
    open();
    Driver::Tap("UIShop/chests/btnFree");
    Driver::Pass(0.5);
    EXPECT_TRUE(MainGameScene::S()->IsShow<UIChest>());
    MainGameScene::S()->Hide<UIChest>();
    // Closing the chest must lead back to the shop it was opened from.
    EXPECT_TRUE(Driver::PassUntil([] { return MainGameScene::S()->IsShow<UIShop>(); }, 5));
    CloseAll();
    // A key opens one in between, and changes nothing for the free one.
    const DateTime free = Records().Chest.LastOpenTime;
    Records().User.IncreaseKey(KeyType::Wooden, 1);
    open();
    Driver::Tap("UIShop/chests/btnFree");
    Driver::Pass(0.5);
    EXPECT_TRUE(MainGameScene::S()->IsShow<UIChest>());
    EXPECT_EQ(Records().User.Keys[KeyType::Wooden], 0);
    // The key is gone, but the time of the next free chest must be the same as before: a chest
    // opened with a key doesn't start the three hours again.
    EXPECT_EQ(Records().Chest.LastOpenTime, free);
    CloseAll();
    open();
    EXPECT_EQ(Driver::Read("UIShop/chests/btnFree"), "🎬 Free");
    // Three seconds are left. `open` itself lets one pass and three more follow, so the time is
    // over while the shop is open, and its button has to drop the sign of the ad by itself.
    Records().Chest.LastOpenTime = DateTimeStatic::UtcNow().AddSeconds(3);
    open();
    Driver::Pass(3);
    EXPECT_EQ(Driver::Read("UIShop/chests/btnFree"), "Free") << "no ad for what is free by now";
    // The waiting time is put back and the ads are set to 0. With neither a free chest nor an ad
    // to offer, the button has to go and just the countdown stays.
    Records().Chest.LastOpenTime = free;
    Records().Chest.Ads = 0;
    Records().Chest.Save();
    open();
    EXPECT_FALSE(Driver::Sees("UIShop/chests/btnFree"));
    // Three hours less the few seconds played since the free chest begin with 02:59. The seconds
    // are cut off, as they depend on how long the steps above took.
    EXPECT_EQ(Driver::Read("UIShop/chests/txtTime").substr(0, 5), "02:59");
}

TEST_F(Shop, ItsButtonTellsOfChestsThatWait) {
    for (int lesson : {Lesson::Chest, Lesson::Collection}) Learn(lesson);
    Forget(Lesson::Recruit);
    const auto tells = [] { return Driver::Sees("btnShop/objNoti"); };
    // Gives one key, looks at the mark and takes the key away again, so one question leaves
    // nothing behind for the next. No time passes between, which means that the mark has to answer
    // a change of keys at once.
    const auto tellsOf = [&](KeyType key) {
        Records().User.IncreaseKey(key, 1);
        const bool told = tells();
        Records().User.DecreaseKey(key, 1);
        return told;
    };
    for (auto& key : Records().User.Keys) key.Value = 0;
    Records().User.Save();
    // The wooden chest is free only in a minute, so for now the mark can come from a key alone.
    // Later the same minute runs out within the 70 seconds allowed, with no key there, and the
    // mark must appear.
    Records().Chest.SetLastOpenTime(60);
    EXPECT_TRUE(tellsOf(KeyType::Wooden));
    EXPECT_TRUE(tellsOf(KeyType::Silver));
    EXPECT_TRUE(tellsOf(KeyType::Golden));
    EXPECT_FALSE(tellsOf(KeyType::Season)) << "nobody can be recruited yet";
    Learn(Lesson::Recruit);
    EXPECT_TRUE(tellsOf(KeyType::Season));
    EXPECT_FALSE(tells());
    EXPECT_TRUE(Driver::PassUntil(tells, 70)) << "it has become free meanwhile";
    // The free chest is put off once more, so that the season key is the one thing waiting. The
    // shop must then open at the section where that key is used.
    Records().Chest.SetLastOpenTime(60);
    Records().Chest.Save();
    Records().User.IncreaseKey(KeyType::Season, 1);
    Records().User.Save();
    Driver::Tap("btnShop");
    EXPECT_EQ(Driver::Read("UIShop/tabs"), "Star");
}

// One pack or two, as long as they are on sale; for all others there is one a day.
TEST_F(Shop, BeginnersFindTheirOwnOfferFirst) {
    using enum PackageType;
    auto& packages = Records().Shop.Packages;
    // std::get throws when the first offer is not a package, so a card of staff or a box in front
    // would fail the test and not pass unnoticed.
    const auto first = [] { return std::get<PackageType>(PackageOffer::InShop().front()); };
    // `own` is the pack that has to stand first and `sold` the one whose purchase ends that. In
    // variant b these differ: buying the small pack also removes the big one from the front.
    for (const auto& [variant, own, sold] :
         {std::tuple{"a", StarterPack, StarterPack}, {"b", StarterPackBig, StarterPackSmall}}) {
        RemoteValues::Set(RemoteConfigKey::ab_stater_pack, variant);
        EXPECT_EQ(first(), own);
        packages[sold].Count = 1;
        EXPECT_EQ(first(), Daily);
        // The purchase is taken back so that the next check has one cause only: a pack whose last
        // moment is now has to give way to the daily one although nobody bought it.
        packages[sold].Count = 0;
        packages[own].LastTime = DateTimeStatic::UtcNow();
        EXPECT_EQ(first(), Daily);
    }
    Records().Shop.Save();
    // The variant is forgotten again, so that it doesn't decide which starter pack later tests
    // see.
    RemoteValues::Forget(RemoteConfigKey::ab_stater_pack);
}

// Turns the pages of the offer window by touch, by waiting and under another window. A page may
// lie in a view of another name, so the checks look for the table of one view and the absence of
// the other.
TEST_F(Shop, OneOfferLeadsToAllOthers) {
    Learn(Lesson::StarterPack);
    Records().User.Currency[CurrencyType::Piggy] = 900;
    Records().User.Save();
    Driver::Pass(2);
    Records().Shop.Packages[PackageType::StarterPack].ShowFirst = false;
    MainGameScene::S()->Show<UIPackageItem>({PackageOffer::OfStart(), true});
    Driver::Pass(0.5);
    Picture("pages");
    const Vec2 middle = CanvasPlace(Driver::Find("UIStarterPack/navigation"));
    // There is no button to name here, so the touch goes 230 to the right of the middle of the
    // navigation for the next page, and the same distance to the left to go back.
    Touch(middle + Vec2{230, 0});
    EXPECT_FALSE(Driver::Sees("UIStarterPack/table"));
    EXPECT_TRUE(Driver::Sees("UIPackageItem/table"));  // the piggy bank
    Picture("pages2");
    Touch(middle - Vec2{230, 0});
    EXPECT_FALSE(Driver::Sees("UIPackageItem/table"));
    for (const char* next : {"UIPackageItem/table", "UIStarterPack/table"})  // by themselves
        EXPECT_TRUE(Driver::PassUntil([next] { return Driver::Sees(next); }, 11));
    ShowInfoEntityReward(CurrencyData{CurrencyType::Diamond, 0});  // none covers what is read
    // Twelve seconds are longer than the eleven within which a page turned before. The information
    // must still lie on top, so pages have to stand still while something covers them.
    Driver::Pass(12);
    EXPECT_EQ(MainGameScene::S()->Open().back()->Name(), "UIGiftInfomation");
    MainGameScene::S()->Hide<UIGiftInfomation>();
    Driver::Tap("UIStarterPack/btnClose");
    Driver::Pass(0.6);
    Picture("pages3");
    // The same eleven seconds again, now after closing: the turning must have ended with the
    // window, or the next page would open it anew.
    EXPECT_FALSE(Driver::PassUntil([] { return MainGameScene::S()->IsShow<UIPackageItem>(); }, 11));
}

// Late in an event its packs come, and go as soon as one of them is bought.
TEST_F(Shop, BlackFridayIsSoldOnceInTheLastDaysOfThanksgiving) {
    EventLoopSave& slot = Records().EventLoopSpecial;
    // Starts the event `days` ago and tells of the small and the big pack whether they are on
    // offer. The slot is really changed by this, so the last call decides in which state the test
    // goes on.
    const auto offered = [&](double days) {
        Run(slot, EventType::ThanksGiving, days);
        return std::pair(PackageOffer::Of(PackageType::SmallBlackFriday).Stands(),
                         PackageOffer::Of(PackageType::BigBlackFriday).Stands());
    };
    // The packs come between 1.9 and 2.1 days after the start and are gone at 7.1, when the seven
    // days are over. The middle case is asked last because the purchase below needs the event at
    // that point.
    EXPECT_EQ(offered(1.9), std::pair(false, false));
    EXPECT_EQ(offered(7.1), std::pair(false, false));
    EXPECT_EQ(offered(2.1), std::pair(true, true));
    MainGameScene::S()->Show<UIPackageItem>({PackageType::SmallBlackFriday});
    Driver::Pass(0.5);
    Picture("black_friday");
    // Buying the second pack must close the window and take both packs away. Asking again with 2.1
    // days starts the event afresh, but what was bought stays recorded and keeps them away.
    Driver::Tap("UIOfferBlackFriday/second/btnBuy");
    Driver::Pass(0.5);
    EXPECT_FALSE(MainGameScene::S()->IsShow<UIPackageItem>());
    EXPECT_EQ(offered(2.1), std::pair(false, false));
}

TEST_F(Shop, TheFaceOfHalloweenIsOfferedAsLongAsItLasts) {
    Learn(Lesson::Events);
    // The order 1, 8 matters: when the second slot has its turn, the first one holds an event that
    // ended a day ago, so a card found then comes from the second slot alone.
    for (EventLoopSave* slot : std::vector<EventLoopSave*>{&Records().EventLoop, &Records().EventLoopSpecial})
        for (double days : {1, 8}) {
            Run(*slot, EventType::Halloween, days);
            EXPECT_EQ(
                std::ranges::any_of(UIButtonPackage::Now(),
                                    [](auto& offer) { return std::holds_alternative<StaffOffer>(offer); }),
                days < 7);
        }
}

TEST_F(Shop, AnOfferComesByItselfOnceADay) {
    // Waits up to two seconds for a window that nobody asked for and gives its name, or an empty
    // text if none came. It closes everything, so the next call starts from a clear screen.
    const auto comes = [] {
        const bool shown = Driver::PassUntil([] { return MainGameScene::S()->IsShow<UIPackageItem>(); }, 2);
        const std::string name = shown ? MainGameScene::S()->View<UIPackageItem>()->Name() : "";
        CloseAll();
        return name;
    };
    // Restarts the whole game at a given day and hour. The clock is set before the start, because
    // it is at the start that the game decides whether today's offer is still due.
    const auto start = [&](int day, int hour) {
        Engine::Reset();
        Driver::SetClock(DateTime::Utc(2026, 5, day, hour));
        Zestoria::Start();
        EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnTap2Play"); }, 10));
        Driver::Tap("btnTap2Play");
        return comes();
    };
    // The first one when their button comes.
    LiveIn(0, 2);
    // Everything but the lesson of the starter pack is learned, so its button is not there yet and
    // nothing may come. Marking the lesson below brings the button and with it the first offer.
    for (int lesson = 1; lesson < 400; lesson++)
        if (lesson != Lesson::StarterPack) Learn(lesson);
    Open();
    EXPECT_EQ(comes(), "");
    Tutorials::S().Mark(Lesson::StarterPack);
    EXPECT_EQ(comes(), "UIStarterPack");
    Driver::Tap("btnPackage");
    EXPECT_NE(comes(), "");

    // Both remote values are kept aside and set back at the end, as the test replaces them with
    // its own calendar and switches.
    const std::string switches = RemoteValues::Get("feature_remote"),
                      calendar = RemoteValues::Get("EventLoop");
    // The event begins at midnight of the day before the first start. At `start(5, 9)` it is one
    // day and nine hours old, too early for Black Friday; at `start(6, 9)` it is two days and nine
    // hours old, and the packs take the first place.
    RemoteValues::Keep("EventLoop", R"({"StartDate":"04-05-2026 00:00:00",)"
                                    R"("Events":[{"Name":"ThanksGiving","Priority":1,"Duration":15}]})");
    EXPECT_EQ(start(5, 9), "UIStarterPack");
    // Three hours later on the same day the game starts again and must stay quiet.
    EXPECT_EQ(start(5, 12), "");
    EXPECT_EQ(start(6, 9), "UIOfferBlackFriday");
    // With the pack switched off remotely, the next day falls back to the starter pack, and the
    // list behind the button must not hold it either.
    RemoteValues::Keep("feature_remote", R"({"Packages":[{"Name":"SmallBlackFriday","IsOn":false}]})");
    EXPECT_EQ(start(7, 9), "UIStarterPack");
    EXPECT_EQ(std::ranges::count(UIButtonPackage::Now(), OnOffer(PackageType::SmallBlackFriday)), 0);
    RemoteValues::Set("feature_remote", switches);
    RemoteValues::Set("EventLoop", calendar);
}

TEST_F(Shop, WhoBoughtAdsAwayGetsThreeGiftsADay) {
    // A false Reward means that ads have been bought away, which is what brings the gifts. Near
    // the end it is set to true to see the shop offer that purchase in place of the gift.
    Records().General.Reward = false;
    const double before = Diamonds();
    // A gift that nobody takes goes, and comes again.
    for (bool waits : {true, false})
        EXPECT_TRUE(Driver::PassUntil([waits] { return Driver::Sees("btnAdsPremium") == waits; }, 300));
    for (double worth : DataManager::Live->GameConfig.DiamonRewardsShops) {
        ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnAdsPremium"); }, 300));
        Driver::Tap("btnAdsPremium");
        Driver::Pass(0.5);
        Picture("premium");
        const double now = Diamonds();
        // The button is pressed twice directly, without the checks of a tap on the screen. The sum
        // below allows for one gift, so the second press must give nothing.
        for (int twice = 0; twice < 2; twice++) Driver::Find("UIRewardNoads/btnReceive").Get<Button>()->Tap();
        Driver::Pass(0.5);
        EXPECT_EQ(Diamonds(), now + worth);
        CloseAll();
    }
    // The gifts grow: the first gives 5, the third 15, and together they make 30. A fourth must
    // not come within 300 seconds.
    EXPECT_EQ(Diamonds(), before + 30);
    EXPECT_FALSE(Driver::PassUntil([] { return Driver::Sees("btnAdsPremium"); }, 300));
    Records().Shop.CountPremiumExclusive = 2;
    MainGameScene::S()->Show<UIRewardNoads>();
    EXPECT_EQ(Driver::Read("UIRewardNoads/currency"), "Currency/Diamond\n15");
    // The window was opened for the third gift and stays open over midnight. It must then show the
    // first gift of the new day, not the amount it was opened with.
    Records().NextDay();
    EXPECT_EQ(Driver::Read("UIRewardNoads/currency"), "Currency/Diamond\n5") << "what it gives now";
    // The same gifts in the shop.
    CloseAll();
    MainGameScene::S()->Show<UIShop>({ShopStatus::PremiumExclusive});
    Driver::Pass(1);
    Driver::Tap("UIShop/premium/Claim");
    Driver::Pass(0.5);
    EXPECT_TRUE(Driver::Sees("UIShop/premium/objComplete"));
    EXPECT_FALSE(Driver::Sees("UIShop/premium/Claim")) << "the next one comes later";
    EXPECT_FALSE(Driver::Sees("UIShop/premium/Get"));
    CloseAll();
    Records().General.Reward = true;
    MainGameScene::S()->Show<UIShop>({ShopStatus::PremiumExclusive});
    Driver::Pass(1);
    Driver::Tap("UIShop/premium/Get");
    EXPECT_TRUE(MainGameScene::S()->IsShow<UIRemoveAllAdsPackage>());
}

TEST_F(Shop, ATelevisionBringsDiamondsForAnAdOnce) {
    LiveIn(0, 4);
    Open();
    CloseAll();
    ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("tivi"); }, 200));
    Driver::Pass(6);
    Picture("television");
    const double before = Diamonds();
    // The second touch falls on a television that may still be there. Either it has gone and the
    // loop ends, or the touch must bring nothing, because the sum allows for one reward.
    for (int twice = 0; twice < 2 && Driver::Sees("tivi"); twice++) {
        Touch(Driver::Find("tivi"));
        Driver::Pass(0.2);
    }
    EXPECT_EQ(Diamonds(), before + DataManager::Live->GameConfig.TiviDiamondValue);
    EXPECT_FALSE(Driver::Sees("tivi"));
    // The next one leaves by itself, while its ad still runs.
    ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("tivi"); }, 200));
    Driver::Pass(6);
    // The ad stays without an answer while the television leaves. The reward is reported a second
    // after that and must still be paid, so paying cannot depend on the television being there.
    ads->Next = FakeAds::Does::StaysSilent;
    Touch(Driver::Find("tivi"));
    ASSERT_TRUE(Driver::PassUntil([] { return !Driver::Sees("tivi"); }, 40));
    Driver::Pass(1);
    ads->Tell(AdNews::Rewarded);
    Driver::Pass(0.2);
    EXPECT_EQ(Diamonds(), before + 2 * DataManager::Live->GameConfig.TiviDiamondValue);
}

TEST_F(Shop, EachOfferGivesWhatItPromisesUntilItIsSoldOut) {
    for (int lesson : {Lesson::StarterPack, Lesson::Events}) Learn(lesson);
    LiveIn(0, 4);
    // Has to exist before the first purchase, because it counts cards of special staff from here
    // on.
    const Belongings owned;
    Run(Records().EventLoop, EventType::ThanksGiving, 3);
    using enum PackageType;
    const auto offered = [](const OnOffer& offer) {
        return std::ranges::count(UIButtonPackage::Now(), offer);
    };
    // A sold Black Friday lets the ordinary pack of the event appear in its place. The mark is
    // taken back at once, so that the full list below is compared with Black Friday on offer.
    Records().Shop.Packages[SmallBlackFriday].BuySuccess = true;
    EXPECT_TRUE(offered(PackageType::ThanksGiving));  // takes the place of a sold Black Friday
    Records().Shop.Packages[SmallBlackFriday].BuySuccess = false;
    Run(Records().EventLoopSpecial, EventType::Lotto, 3);
    // The comparison includes the order of the offers. The extra brackets around the vector are
    // needed, as the commas between its braces would otherwise split the arguments of the macro.
    EXPECT_TRUE(UIButtonPackage::Now() == (std::vector<OnOffer>{StarterPack, X2Profit, RemoveAllAds,
                                                                PackageType::Lotto, SmallBlackFriday}));
    for (OnOffer type : Windows()) {
        const std::string name = PackageOffer::Of(type).Name;
        SCOPED_TRACE(name);
        const auto* package = std::get_if<PackageType>(&type);
        // A pack that empties a pot needs something in it to be on sale. It is filled once per
        // offer and not per purchase, so after one sale the pot is empty and the loop ends, in
        // line with LimitOf.
        if (package && Package::PotOf(*package)) Records().User.Currency[*Package::PotOf(*package)] = 640;
        std::string window;
        // Opens the window anew before each purchase and tells whether it still has a buy button.
        // The name is stored outside, since the tap needs it afterwards.
        const auto show = [&] {
            window = MainGameScene::S()->Show<UIPackageItem>({type})->Name();
            Driver::Pass(0.5);  // a button that has just come takes no tap
            return Driver::Sees(window + "/table/btnBuy");
        };
        Records().Shop.Packages[PackageType::SmallBlackFriday].BuySuccess = false;  // would end both
        int bought = 0;
        // The loop ends when the button is missing, or after four purchases for an offer without
        // an end. A pack with a limit of 2, for instance, leaves `bought` at 2, and a button that
        // came a third time would fail the comparison with LimitOf.
        for (; bought < 4 && show(); bought++) {
            if (package) EXPECT_FALSE(Records().Shop.NotiOf(*package));
            // The promise is read before the tap, as the purchase may change what the offer holds.
            // Balances are taken at the same moment and compared reward by reward.
            const std::vector<LootData> promised = PackageOffer::Of(type).Rewards;
            std::vector<double> before;
            for (const LootData& reward : promised) before.push_back(owned.Of(reward));
            Driver::Tap(window + "/table/btnBuy");
            Driver::Pass(0.3);
            EXPECT_FALSE(MainGameScene::S()->IsShow<UIPackageItem>());
            for (size_t i = 0; i < promised.size(); i++)
                EXPECT_EQ(owned.Of(promised[i]), before[i] + promised[i].GetValue()) << i;
            // Once the goods are handed over the store must have no payment left open, or it would
            // report the purchase again at the next start.
            EXPECT_TRUE(store->Paid.empty());
            CloseAll();
        }
        EXPECT_EQ(bought, LimitOf(type));
        EXPECT_FALSE(offered(type));
        CloseAll();
    }
    // The removal of ads was among the offers sold above, so both switches must be off by now.
    // With every offer of the button sold out, the button itself has to go.
    EXPECT_FALSE(Records().General.Reward);
    EXPECT_FALSE(Records().General.Ads);
    Driver::Pass(1);
    EXPECT_FALSE(Driver::Sees("btnPackage"));
}

TEST_F(Shop, WhatWasPaidIsGivenOnceHoweverTheGameEnds) {
    const double before = Diamonds(), pack = DataManager::Base->Gem.List[0].Quantity;
    store->Next = FakeStore::Does::StaysSilent;
    GetService<IPurchaseService>()->Purchase(Gems);
    Driver::Pass(1);
    // Killed while the store was busy: the payment is reported at the next start, then again as if the
    // answer had never reached the store.
    const std::pair paid(Gems, std::string(R"({"TransactionID":"late"})"));
    for (int start = 0; start < 2; start++) {
        // The payment lies ready before the game opens, as it is the start that collects it. Both
        // rounds carry the same TransactionID: the first pays one pack, the second must pay
        // nothing and still settle with the store, which empties Paid.
        store->Paid = {paid};
        Open();
        Driver::Pass(2);
        EXPECT_EQ(Diamonds(), before + pack);
        EXPECT_TRUE(store->Paid.empty());
    }
}

// A bank or the parents may take days. Meanwhile the same product is tapped for somebody else, and declined.
TEST_F(Shop, ALatePaymentBringsWhatItWasFor) {
    const std::string all = "com.tavrin.zestoria.";
    LiveIn(2, 0);
    Records().GrowthPack.Init();
    Records().User.Currency[CurrencyType::Piggy] = 640;
    const Belongings owned;
    // Level -1 stands for special staff that the player does not have yet.
    const auto met = [](int special) { return Records().Special->Dictionary[special].Level != -1; };
    // `wanted` is what the order is for: a country for the growth track, a member of special staff
    // for the cards, or -1 where the product needs no choice. `declined` is the choice of the
    // second order for the same product, which must never be served.
    for (const auto& [product, wanted, declined] : {std::tuple{"gem_0", -1, -1},
                                                    {"daily", -1, -1},
                                                    {"closet_pack", -1, -1},
                                                    {"piggybank", -1, -1},
                                                    {"smallbox", -1, -1},
                                                    {"lotto0", -1, -1},
                                                    {"allprofit", -1, -1},
                                                    {"growth_vip_0", 1, 2},
                                                    {"character_pack", 7, 18},
                                                    {"character_helper", 8, 19}}) {
        SCOPED_TRACE(product);
        // The promise is worked out before the day changes, because the daily and the closet pack
        // hold something else after midnight. The player must get what was in them when the order
        // was made.
        const std::vector<LootData> promised =
            PurchaseRewardFactory::CreateReward({.Product = all + product, .Wanted = wanted})->Rewards;
        store->Next = FakeStore::Does::StaysSilent;
        GetService<IPurchaseService>()->Purchase(all + product, wanted);
        Driver::Pass(0.1);
        // The second order for the same product fails while the first still waits. It may take its
        // own entry from the list, but not that of the first, or the payment below would find no
        // target.
        store->Next = FakeStore::Does::Declines;
        GetService<IPurchaseService>()->Purchase(all + product, declined);
        Driver::Pass(0.1);
        Records().NextDay();
        // Taken after midnight, so that whatever the new day brings by itself is not counted as
        // part of the purchase.
        std::vector<double> before;
        for (const LootData& reward : promised) before.push_back(owned.Of(reward));
        // The name of the product goes into the TransactionID, which makes each receipt different.
        // With one and the same receipt, payments after the first would be taken for repetitions
        // and bring nothing.
        store->OnPaid(all + product, std::string(R"({"TransactionID":"late )") + product + "\"}");
        Driver::Pass(0.1);
        for (size_t i = 0; i < promised.size(); i++) {
            EXPECT_EQ(owned.Of(promised[i]), before[i] + promised[i].GetValue()) << i;
            if (const auto* card = promised[i].As<SpecialRwData>()) EXPECT_TRUE(met(card->Id));
        }
        CloseAll();
    }
    EXPECT_FALSE(met(18));
    EXPECT_FALSE(met(19));
    EXPECT_TRUE(Records().GrowthPack.DicArea[1].BoughtVip);
    EXPECT_FALSE(Records().GrowthPack.DicArea[2].BoughtVip);
    EXPECT_EQ(Records().Shop.CountAllProfit, 1);
    // Paid and declined orders must both have left the list; one that stayed could hand its choice
    // to a later payment.
    EXPECT_TRUE(Records().Shop.Orders.empty());
    for (PackageType today : {PackageType::Daily, PackageType::ClosetPack})
        EXPECT_TRUE(Records().Shop.CanBuy(today)) << "that was yesterday's";
}

// The game was killed under the question of an earlier order, which nobody ever pays for.
TEST_F(Shop, AnOrderThatDiedAtTheCheckoutTakesNothingFromTheNextOne) {
    const std::string card = "com.tavrin.zestoria.character_pack";
    const auto met = [](int special) { return Records().Special->Dictionary[special].Level != -1; };
    store->Next = FakeStore::Does::StaysSilent;
    // This order is left in the records when the game starts again. Two orders for the same
    // product then exist, for 7 and for 8, and the payment names neither.
    GetService<IPurchaseService>()->Purchase(card, 7);
    Open();
    store->Next = FakeStore::Does::StaysSilent;
    GetService<IPurchaseService>()->Purchase(card, 8);
    Driver::Pass(0.1);
    // The store reports that the payment is put off, and then that it is made. Both messages have
    // to be matched with the order of this session, so 8 is met and 7 is not.
    store->OnDeferred(card);
    store->OnPaid(card, R"({"TransactionID":"paid by the parents"})");
    Driver::Pass(1);
    EXPECT_TRUE(met(8));
    EXPECT_FALSE(met(7));
}

TEST_F(Shop, APaymentIsKnownByItsReceipt) {
    const double before = Diamonds(), pack = DataManager::Base->Gem.List[0].Quantity;
    // Of the four payments the first and the last count. The second repeats a receipt, and the one
    // without a receipt is refused with an error in the log, so the diamonds grow by two packs.
    for (const char* receipt : {R"({"Payload":"a"})", R"({"Payload":"a"})", "", R"({"Payload":"b"})"}) {
        store->OnPaid(Gems, receipt);
        Driver::Pass(0.1);
    }
    EXPECT_EQ(Diamonds(), before + 2 * pack);
    EXPECT_EQ(Log::Errors(), Gems + " was paid without a receipt\n");
    Log::ClearErrors();
}

TEST_F(Shop, WhatIsPaidForAnEventWaitsForItsReturn) {
    const auto& user = Records().User;
    // Hands the reward over directly, without store or order, since the question here is only
    // where it goes.
    const auto pay = [](const char* product) {
        PurchaseRewardFactory::CreateReward({.Product = std::string("com.tavrin.zestoria.") + product})
            ->Collect();
    };
    // Easter runs and uses the same currency as the hearts of Valentine. Paid hearts must
    // therefore not go into the balance now, where they would count for the wrong event.
    Run(Records().EventLoop, EventType::Easter, 1);
    // The same product appears twice because an event can run in either of two slots, each with a
    // currency of its own: 300 hearts become Point in one and Point2 in the other.
    for (const auto& [product, event, special, currency, amount] :
         {std::tuple{"valentine_hearts_bundle_1", EventType::Valentine, false, CurrencyType::Point, 300},
          {"valentine_hearts_bundle_1", EventType::Valentine, true, CurrencyType::Point2, 300},
          {"front_runner_pack", EventType::Moon, true, CurrencyType::TicketMachine_UniverseSpecial, 100},
          {"hollyjolly_socks_bundle", EventType::Noel_New, false, CurrencyType::Sock, 250},
          {"lotto0", EventType::Lotto, false, CurrencyType::Ticket, 60}}) {
        SCOPED_TRACE(product);
        pay(product);
        EXPECT_EQ(user.Balance(CurrencyType::Point), 0) << "hearts are no carrots";
        // The start of the event pays out what was waiting. The second start of the same event
        // empties the balance and must find nothing waiting any more, so the amount comes once.
        Records().RemoteConfig.ResetEvent(event, special);
        EXPECT_EQ(user.Balance(currency), amount);
        Records().RemoteConfig.ResetEvent(event, special);
        EXPECT_EQ(user.Balance(currency), 0) << "once";
    }
    // This event is running, so its currency goes straight into the balance.
    pay("easter_carrot_bundle_1");
    EXPECT_EQ(user.Balance(CurrencyType::Point), 300);

    ShopSave& shop = Records().Shop;
    for (const auto& [type, event] : {std::pair{PackageType::Carrot_Bundle_1, EventType::Easter},
                                      {PackageType::Shovel_HelloSummer_3, EventType::HelloSummer},
                                      {PackageType::BigBlackFriday, EventType::ThanksGiving},
                                      {PackageType::Socks_Bundle, EventType::Noel_New},
                                      {PackageType::Lotto, EventType::Lotto}}) {
        shop.Packages[type].Count = 3;
        // The return of another event must leave a sold out pack as it is; the pack opens again
        // when its own event returns.
        Records().RemoteConfig.ResetEvent(EventType::Valentine, true);
        EXPECT_FALSE(shop.CanBuy(type));
        Records().RemoteConfig.ResetEvent(event, true);
        EXPECT_TRUE(shop.CanBuy(type)) << "sold out for ever";
    }
    shop.Offers[OfferType::SmallBoxFarm].Count = 3;
    Records().RemoteConfig.ResetEvent(EventType::Farm, true);
    EXPECT_EQ(shop.Offers[OfferType::SmallBoxFarm].Count, 0);
    // The removal of ads belongs to no event. Clearing the packs of "None" must not touch it, or
    // the end of an event would put a lasting purchase on sale again.
    shop.Packages[PackageType::RemoveAllAds].Count = 1;
    Records().RemoteConfig.ResetEvent(EventType::None, true);  // one has ended, and none follows
    EXPECT_FALSE(shop.CanBuy(PackageType::RemoveAllAds));
}

TEST_F(Shop, APaymentOnTheWayIsSeenOnArrival) {
    // The move to the next level has begun when the payment comes in. The loot has to be shown on
    // the new level, and not on the scene that is about to go.
    ASSERT_TRUE(MainGameManager::S()->NextLevel());
    store->OnPaid(Gems, R"({"TransactionID":"on the way"})");
    // While the levels change there may be no scene, so its pointer is tested before the window is
    // asked for.
    EXPECT_TRUE(Driver::PassUntil(
        [] { return Records().Map.Level == 1 && MainGameScene::S() && MainGameScene::S()->IsShow<UILoot>(); },
        20));
}

TEST_F(Shop, TheStarOfTheDayChangesAtMidnight) {
    GetService<IPurchaseService>()->Purchase("com.tavrin.zestoria.closet_pack");
    Driver::Pass(0.5);
    CloseAll();
    MainGameScene::S()->Show<UIPackageItem>({PackageType::ClosetPack});
    Driver::Pass(0.5);
    EXPECT_FALSE(Driver::Sees("UIPackageItem/table/btnBuy"));
    // The marks of two lasting offers are cleared as if they had been seen today, and the next day
    // has to set them again. The closet window stays open meanwhile and gets its buy button back
    // without being opened anew.
    for (PackageType lasting : {PackageType::X2Profit, PackageType::RemoveAllAds})
        Records().Shop.SetNoti(lasting, false);
    Records().NextDay();
    Driver::Pass(0.1);
    EXPECT_TRUE(Driver::Sees("UIPackageItem/table/btnBuy"));
    for (PackageType lasting : {PackageType::X2Profit, PackageType::RemoveAllAds})
        EXPECT_TRUE(Records().Shop.NotiOf(lasting));  // pointed out once a day
}

// Two records know it.
TEST_F(Shop, AdsStayBoughtAwayWhenARecordIsLost) {
    // A reference, so that the check after Fix reads the current count and not the one from the
    // start.
    const auto& bought = Records().Shop.Packages[PackageType::RemoveAllAds].Count;
    // First the general record says that ads are gone while the shop knows of no purchase: Fix
    // must count one. Then the general record is the wrong one, and the count in the shop has to
    // put it right.
    Records().General.Reward = false;
    Records().Shop.Fix();
    EXPECT_EQ(bought, 1);
    Records().General.Reward = true;
    Records().Shop.Fix();
    Records().Shop.Save();
    EXPECT_FALSE(Records().General.Reward);
}

TEST_F(Shop, TicketsPaidOnAJourneyAreForThatJourney) {
    const std::string tickets = "com.tavrin.zestoria.front_runner_pack";
    store->Next = FakeStore::Does::StaysSilent;
    for (bool special : {true, false}) {
        // Changes the mode as travelling would. The order is made on the journey and paid after
        // the return to normal play, so the mode at the time of payment can't tell which tickets
        // are meant.
        const auto go = [](GameMode mode) {
            Records().Mode = mode;
            Records().UpdateGameMode();
        };
        const UniverseSlot& journey = UniverseSlot::Of(special);
        const double before = Records().User.Balance(journey.Ticket);
        go(journey.Mode);
        GetService<IPurchaseService>()->Purchase(tickets);
        go(GameMode::Normal);
        // The receipts end in 1 and 0 for the two journeys. They have to differ, or the second
        // payment would be taken for the first one come again.
        store->OnPaid(tickets, R"({"TransactionID":"late)" + std::to_string(special) + "\"}");
        Driver::Pass(0.1);
        EXPECT_EQ(Records().User.Balance(journey.Ticket), before + 100);
    }
}

TEST_F(Shop, TheClosetPackHoldsWhoWasInItWhenItWasPaid) {
    const auto special = [] {
        return Package::Rewards(PackageType::ClosetPack).front().As<SpecialRwData>()->Id;
    };
    const int paid = special();
    // If the player already had this special the last check of the payment would prove nothing, so
    // the test stops here in that case. The same goes for the change of the star after midnight.
    ASSERT_EQ(Records().Special->Dictionary[paid].Level, -1);
    store->Next = FakeStore::Does::StaysSilent;
    GetService<IPurchaseService>()->Purchase("com.tavrin.zestoria.closet_pack");
    Records().NextDay();
    ASSERT_NE(special(), paid);
    store->OnPaid("com.tavrin.zestoria.closet_pack", R"({"TransactionID":"late"})");
    Driver::Pass(0.1);
    EXPECT_NE(Records().Special->Dictionary[paid].Level, -1);
    // An event has a star of its own, here and in the chests of the season.
    Run(Records().EventLoop, EventType::ThanksGiving, 3);
    // Run writes just the slot of the event, so the closet is told by hand to choose again. The
    // season chest is asked directly and must name the same star.
    Records().Shop.UpdateCloset();
    for (int star : {special(), Records().Chest.GetSeason().Id}) EXPECT_EQ(star, 19);
}

// The game's own store, as it is played in the window.
TEST_F(Shop, TheLocalStoreAsksBeforeItSells) {
    // Replaces the fake store of SetUp, and the game is opened again afterwards so that it starts
    // with this one.
    Vendors::Get().Store = std::make_shared<LocalStore>();
    Open();
    Driver::Pass(1);
    const double before = Diamonds();
    // Closing the question and declining must both leave the balance alone, and the waiting screen
    // has to go after each of the three answers; otherwise the next round could not ask again.
    for (const std::string answer : {"btnClose", "Decline", "Pay"}) {
        GetService<IPurchaseService>()->Purchase(Gems);
        Driver::Pass(0.5);
        Picture("checkout");
        EXPECT_EQ(Driver::Read("UICheckout/txtProduct"), "80 Diamonds");
        EXPECT_EQ(Driver::Read("UICheckout/txtPrice"), "$0.99");
        Tutorials::S().UI().ShowLock(LockType::Black);  // a lesson in the shop leaves its goods bright
        Driver::Tap("UICheckout/" + answer);
        Tutorials::S().UI().ShowLock(LockType::None);
        Driver::Pass(0.5);
        EXPECT_FALSE(Driver::Sees("UIWaitting/progress"));
        EXPECT_EQ(Diamonds(), before + (answer == "Pay" ? DataManager::Base->Gem.List[0].Quantity : 0));
    }
    // They belong to the player, but the purse counts them once they were looked at.
    Driver::Pass(3);
    // The record already holds the paid diamonds, yet the number on the screen must still be the
    // old one until the loot is collected.
    EXPECT_EQ(Driver::Read("diamonds"), MathExtension::Show(before));
    Driver::Tap("UILoot/Collect");
    Driver::Pass(3);
    EXPECT_EQ(Driver::Read("diamonds"), MathExtension::Show(Diamonds()));
    // The parents take some minutes.
    const double paid = Diamonds();
    GetService<IPurchaseService>()->Purchase(Gems);
    Driver::Pass(0.5);
    Driver::Tap("UICheckout/AskParents");
    Driver::Pass(0.5);
    EXPECT_FALSE(Driver::Sees("UIWaitting/progress"));
    EXPECT_EQ(Diamonds(), paid);
    // The purchase ends for the player right after asking, with no waiting screen and no diamonds.
    // They arrive later, while the game simply goes on.
    EXPECT_TRUE(Driver::PassUntil([paid] { return Diamonds() > paid; }, 200));
}

// What changes more than the shop is seen at once.
TEST_F(Shop, ClosesWhenAdsAreBoughtAwayOrProfitsDoubled) {
    for (PackageType lasting : {PackageType::RemoveAllAds, PackageType::X2Profit}) {
        MainGameScene::S()->Show<UIShop>({ShopStatus::PremiumExclusive});
        Driver::Pass(0.5);
        GetService<IPurchaseService>()->Purchase(PackageOffer::Of(lasting).Product);
        Driver::Pass(0.5);
        EXPECT_FALSE(MainGameScene::S()->IsShow<UIShop>());
        Picture("lasting");
        CloseAll();
    }
    EXPECT_EQ(Driver::Read("toasts"), "Bought");  // there is nothing to collect
    EXPECT_FLOAT_EQ(Registry::Stats[Stat::FoodProfit], 2);
    // The doubled profit must be 2 after a new start as well: 1 would mean that it was not saved,
    // 4 that it was applied on top of itself.
    Open();
    EXPECT_FLOAT_EQ(Registry::Stats[Stat::FoodProfit], 2);
}

TEST_F(Shop, AStoreThatStaysSilentKeepsNobodyFromPlaying) {
    const double before = Diamonds(), pack = DataManager::Base->Gem.List[0].Quantity;
    store->Next = FakeStore::Does::StaysSilent;
    GetService<IPurchaseService>()->Purchase(Gems);
    // A payment for another product comes in while the player waits for diamonds. It must not end
    // the waiting, as the answer to the open question is still to come.
    store->OnPaid("com.tavrin.zestoria.allprofit", R"({"TransactionID":"old"})");
    Driver::Pass(0.1);
    EXPECT_TRUE(Driver::Sees("UIWaitting/progress")) << "it was not the awaited one";
    // The waiting screen has to give up by itself within 100 seconds. The order must outlive it,
    // because the payment that follows is still to bring one pack.
    EXPECT_TRUE(Driver::PassUntil([] { return !Driver::Sees("UIWaitting/progress"); }, 100));
    store->OnPaid(Gems, R"({"TransactionID":"late"})");
    Driver::Pass(0.1);
    EXPECT_EQ(Diamonds(), before + pack);
}

TEST_F(Shop, ADeclinedPaymentGivesNothing) {
    const double before = Diamonds();
    store->Next = FakeStore::Does::Declines;
    GetService<IPurchaseService>()->Purchase(Gems);
    Driver::Pass(0.1);
    EXPECT_EQ(Driver::Read("toasts"), "Purchase Failed");
    EXPECT_EQ(Diamonds(), before);
    // Nobody waits any more.
    store->Next = FakeStore::Does::Sells;
    GetService<IPurchaseService>()->Purchase(Gems);
    Driver::Pass(0.5);
    EXPECT_GT(Diamonds(), before);
}

TEST_F(Shop, AfterAnAdItTellsHowThereAreNoMoreOfThem) {
    Learn(Lesson::StarterPack);
    LiveIn(0, 4);
    Driver::Pass(2);
    // The hook sits in a shared manager and is emptied on the last line, so that ads watched in
    // other tests don't bring up this window.
    AdsManager::S().OfferRemoveAds = OfferRemoveAds;
    // Watches one ad to its end with a reward that does nothing, and tells whether the window
    // about removing ads followed within half a second.
    auto watch = [] {
        AdsManager::S().ShowRewardedAd({DataManager::Save, [] {}}, "R_Test");
        Driver::Pass(0.5);
        return MainGameScene::S()->IsShow<UIRemoveAllAdsPackage>();
    };
    GameManager::S()->IsShowPackage = true;
    Records().Shop.ShowOffer = false;
    EXPECT_FALSE(watch());  // that of the day is about to come
    GameManager::S()->IsShowPackage = false;
    EXPECT_TRUE(watch());
    CloseAll();
    EXPECT_FALSE(watch());  // once in a while
    // Clears the time of the last showing, so the pause between two showings no longer holds the
    // window back. What holds it back next is the open chest, and it must come by itself once that
    // is closed.
    Records().RewardsAds.SetLastTimeShowRemoveAds(0);
    Records().Chest.ReciveReward({ChestType::Wooden, 1});
    MainGameScene::S()->Show<UIChest>({ChestType::Wooden});
    EXPECT_FALSE(watch());  // first its content is shown
    MainGameScene::S()->Hide<UIChest>();
    Driver::Pass(1);
    EXPECT_TRUE(MainGameScene::S()->IsShow<UIRemoveAllAdsPackage>());
    AdsManager::S().OfferRemoveAds = {};
}

TEST_F(Shop, TheGrowthPassPaysOnTheTracksThatWereBought) {
    LiveIn(0, 3);
    Learn(Lesson::GrowthPack);
    Open();
    OpenFirstStation();
    Driver::Pass(2);
    const auto* badge = Driver::Find("btnGrowthPack").Get<UINoti>();
    Driver::Tap("btnGrowthPack");
    Driver::Pass(0.5);
    Picture("growth_countries");
    Driver::Tap("UIAreaPack/cell0");
    Driver::Pass(0.5);
    Picture("growth");
    const double before = Diamonds();
    // Touches the gift at a level of a track, given by the track's horizontal position. Rows lie
    // 172 apart: level 0 of track 404 is 136 left and 334 above the middle of the list, level 3 is
    // 182 below it. Each gift is touched twice, so a second payment for the same level would show
    // in the sums.
    auto tap = [](float track, int level) {
        const Vec2 at = CanvasPlace(Driver::Find("UIGrowthPack/tracks")) +
                        Vec2{track - 540, 712 + 172 * static_cast<float>(level) - 1046};
        for (int twice = 0; twice < 2; twice++) Touch(at);
        Driver::Pass(1);
    };
    tap(404, 0);
    EXPECT_EQ(Diamonds(), before + 5);
    tap(656, 0);  // not bought
    EXPECT_EQ(Diamonds(), before + 5);
    // A choice left over from before points to another country. The purchase made in the window of
    // country 0 must count for that one, which the second look at its window confirms.
    Records().GrowthPack.Buying = 1;  // the country that the player asked for before
    Driver::Tap("UIGrowthPack/btnNormal");
    MainGameScene::S()->Show<UIGrowthPack>({0});
    Driver::Pass(1);
    EXPECT_FALSE(Driver::Sees("UIGrowthPack/btnNormal"));
    EXPECT_TRUE(Driver::Sees("UIGrowthPack/btnVip"));
    tap(908, 0);  // the third track is still to be bought
    EXPECT_EQ(Diamonds(), before + 5);
    tap(656, 0);
    tap(656, 3);
    tap(656, 4);  // not reached
    // 5 from the free track and 60 and 90 from levels 0 and 3 of the bought one. Level 4 is
    // touched too but adds nothing, as the player has not got that far.
    EXPECT_EQ(Diamonds(), before + 5 + 60 + 90);
    Picture("growth_bought");
    // The mark goes with the last gift that is open.
    for (int level : {1, 2, 3}) tap(404, level);
    // The free track is now taken up to level 3, and of the bought one levels 1 and 2 are left.
    // The mark must stand before each of these two touches and be gone after the second.
    for (int level : {1, 2}) {
        EXPECT_TRUE(badge->IsNoti);
        tap(656, level);
    }
    EXPECT_FALSE(badge->IsNoti);
    const double free = Diamonds();
    Driver::Tap("UIGrowthPack/btnVip");
    Driver::Pass(1);
    EXPECT_TRUE(badge->IsNoti);
    // The loot of the purchase lies over the tracks and would catch the touch.
    MainGameScene::S()->Hide<UILoot>();
    tap(908, 0);
    EXPECT_EQ(Diamonds(), free + 150);
}

TEST_F(Shop, ATrackPaidTwiceCountsInTwoCountriesAndIsThenPaidBack) {
    const auto pay = [] {
        PurchaseRewardFactory::CreateReward({.Product = "com.tavrin.zestoria.growth_vip_0"})->Collect();
    };
    // The player is in the second country before the records are set up, so that there are two, 0
    // and 1, for which the track can be bought.
    Records().Map.Zone = 1;
    Records().Map.Save();
    Records().GrowthPack.Init();
    // The payment names no country. It must go to 0 in the first round and to 1 in the second,
    // which is the first one still without the track.
    for (int zone : {0, 1}) {
        EXPECT_FALSE(Records().GrowthPack.DicArea[zone].BoughtVip);
        EXPECT_TRUE(Records().GrowthPack.HasGift(zone));
        // With the free gifts marked as taken nothing is open in this country. The payment has to
        // bring gifts back, and they can only come from the bought track.
        for (MissionGrowthSave& level : Records().GrowthPack.DicArea[zone].List) level.Free = true;
        EXPECT_FALSE(Records().GrowthPack.HasGift(zone));
        pay();
        EXPECT_TRUE(Records().GrowthPack.HasGift(zone));
        Open();  // killed
        EXPECT_TRUE(Records().GrowthPack.DicArea[zone].BoughtVip);
    }
    const double before = Diamonds();
    pay();
    EXPECT_EQ(Diamonds(), before + DataManager::Base->Gem.List[3].Quantity);  // for $9.99, too
}

TEST_F(Shop, PricesReadAsTheStoreGivesThem) {
    EXPECT_EQ(GetService<IPurchaseService>()->GetPriceString(Gems), "$0.99");
    EXPECT_EQ(GetService<IPurchaseService>()->GetPriceString("com.tavrin.zestoria.starterpack", 60), "$4.98");
    // An unknown product must give a price text too, as a button has to show something.
    EXPECT_EQ(GetService<IPurchaseService>()->GetPriceString("nothing"), "$0");
}

TEST_F(Shop, EveryProductGivesSomethingWhereverThePlayerIs) {
    // No restaurant runs, and no screen is there.
    Engine::Reset();
    // Brings up the game's services and records without a scene, so a reward that needs a screen
    // in order to be handed over would show itself here.
    Game::Instance();
    DatasaveManager& records = Records();
    // All that the player has, but for the list of purchases.
    const auto belongings = [&] {
        // Writes the state down as text. The shop and the analytic record are left out, because
        // they note the purchase itself and would make even a product without effect look useful.
        // The count of profit packs is added by hand, since it lies in the shop record and would
        // otherwise be missed.
        std::string text = std::to_string(records.Shop.CountAllProfit);
        for (const auto& record : records.All())
            if (record->key != "Shop" && record->key != "UserAnalytic")
                text += DatasaveManager::GetFileRawData(*record);
        return text;
    };
    for (GameMode mode : {GameMode::Normal, GameMode::Universe, GameMode::UniverseSpecial}) {
        records.Mode = mode;
        records.UpdateGameMode();
        // Set for each mode anew: once ads are bought away in one round, buying them away again
        // would change nothing and fail the next.
        records.General.Reward = true;
        int sold = 0;
        for (PurchaseProductKey key : EnumValues<PurchaseProductKey>()) {
            const ProductData product = GetService<IPurchaseService>()->GetProductData(IdOf(key));
            EXPECT_GT(product.Dollars(), 0) << IdOf(key);
            // Products without a reward are passed over here, but they are missing from the count
            // at the end of the round.
            if (!PurchaseRewardFactory::CreateReward({.Product = product.Id})) continue;
            for (CurrencyType pot :
                 {CurrencyType::Piggy, CurrencyType::Piggy_Universe, CurrencyType::Piggy_UniverseSpecial})
                records.User.Currency[pot] = 640;
            const std::string before = belongings();
            PurchaseRewardFactory::CreateReward({.Product = product.Id})->Collect();
            EXPECT_NE(belongings(), before) << product.Id;
            sold++;
        }
        // Holds for each of the three modes, so a product that gives something in normal play
        // alone is noticed. The number has to follow when a product is added or dropped.
        EXPECT_EQ(sold, 59);
    }
    records.Mode = GameMode::Normal;
    records.UpdateGameMode();
}

TEST_F(Shop, APiggyBankHoldsWhatItHeldAndIsEmptyThen) {
    Records().User.Currency[CurrencyType::Piggy] = 640;
    const double before = Diamonds();
    PurchaseRewardFactory::CreateReward({.Product = "com.tavrin.zestoria.piggybank"})->Collect();
    EXPECT_EQ(Diamonds(), before + 640);
    EXPECT_EQ(Records().User.Currency[CurrencyType::Piggy], 0);
    // Paid when it was half full, and emptied before the store has answered.
    PurchaseRewardFactory::CreateReward({.Product = "com.tavrin.zestoria.piggybank"})->Collect();
    EXPECT_EQ(Diamonds(), before + 640 + 500);
    // A product that the factory has no reward for gives a null pointer, which callers have to
    // test before they collect.
    EXPECT_EQ(PurchaseRewardFactory::CreateReward({.Product = "com.tavrin.zestoria.battle_moon"}), nullptr);
}

TEST_F(Shop, ParentsPayForTheirStarWhileTheStoreAsksAboutAnother) {
    Vendors::Get().Store = std::make_shared<LocalStore>();
    const std::string card = "com.tavrin.zestoria.character_pack";
    const auto met = [](int special) { return Records().Special->Dictionary[special].Level != -1; };
    int star = 7;
    for (const std::string answer : {"btnClose", "Pay", "AskParents", "killed"}) {
        SCOPED_TRACE(answer);
        Open();
        Driver::Pass(1);
        // Takes the next two stars in each round: 7 and 8, then 9 and 10, and so on. The check
        // below makes sure that neither is there yet, since a star met earlier would prove
        // nothing.
        const int first = star++, second = star++;
        ASSERT_FALSE(met(first) || met(second));
        GetService<IPurchaseService>()->Purchase(card, first);
        Driver::Pass(0.5);
        Driver::Tap("UICheckout/AskParents");
        Driver::Pass(100);
        GetService<IPurchaseService>()->Purchase(card, first);  // it is being paid already
        EXPECT_FALSE(Driver::Sees("UICheckout/Pay"));
        // The question about the second star is open while the parents' payment for the first
        // arrives. Both have the same product, so the payment must be matched with the order that
        // was put off and not with the one on the screen.
        GetService<IPurchaseService>()->Purchase(card, second);
        Driver::Pass(100);
        EXPECT_TRUE(met(first));
        EXPECT_FALSE(met(second));
        if (answer == "killed") {
            Open();
            Driver::Pass(2);
        } else {
            Driver::Tap("UICheckout/" + answer);
            // Parents need up to 200 seconds for the second star as well; the other answers take
            // effect at once. After closing or a restart the second star must not come, while the
            // first stays in every case.
            Driver::Pass(answer == "AskParents" ? 200 : 1);
        }
        EXPECT_TRUE(met(first));
        EXPECT_EQ(met(second), answer == "Pay" || answer == "AskParents");
        CloseAll();
    }
}
