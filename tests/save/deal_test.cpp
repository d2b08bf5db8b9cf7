/*
 * Checks that a deal takes its price and gives its rewards together, or leaves the player's purse
 * as it was. One test runs a table of deals from the same stored balances and compares the purse
 * as text, first right after Close and then once the records have been loaded again, so memory and
 * store must agree. The other closes a single deal and looks at what it returns and at the events
 * it raises.
 */
#include "save/purse/deal.h"

#include "core/observer.h"
#include "save/fixture.h"
#include "save/purse/user_save.h"
#include "save/shop/chests_save.h"
#include "save/staff/collection_save.h"

namespace {
using Deals = RecordsTest;

// What the player owns, in memory and after a kill.
std::string Purse() {
    // The casts cut off fractions, so a balance that is wrong by less than one would not show
    // here.
    auto& user = DataManager::Save->User;
    const EquipmentSave& piece = DataManager::Save->Collection->Equipment[6];
    return std::to_string(static_cast<int>(user.Currency[CurrencyType::Diamond])) + " diamonds, " +
           std::to_string(static_cast<int>(user.Keys[KeyType::Golden])) + " keys, " +
           std::to_string(piece.Count) + " cards";
}
}  // namespace

TEST_F(Deals, AreDoneAsAWholeOrNotAtAll) {
    // Lacks is compared just for deals that do not throw, while After must hold for all of them.
    // Fails makes the deal's own callback throw.
    struct Case {
        const char *Price, *Reward, *After, *Lacks;
        bool Throws = false, Fails = false;
    };
    const char* before = "100 diamonds, 2 keys, 0 cards";
    for (const Case& deal : std::initializer_list<Case>{
             {"Currency;Diamond;60", "Key;Golden;1", "40 diamonds, 3 keys, 0 cards", ""},
             {"Currency;Diamond;100", "Equipment;6;4", "0 diamonds, 2 keys, 4 cards", ""},
             {"Key;Golden;2", "Currency;Diamond;5", "105 diamonds, 0 keys, 0 cards", ""},
             {"Currency;Diamond;0", "Key;Golden;1", "100 diamonds, 3 keys, 0 cards", ""},
             {"Currency;Diamond;101", "Key;Golden;1", before, "You don't have enough diamond"},
             {"Currency;Universe;1", "Key;Golden;1", before, "You don't have enough coin"},
             {"Currency;Ticket;1", "Key;Golden;1", before, "You don't have enough ticket"},
             {"Key;Golden;3", "Key;Golden;9", before, "You don't have enough key"},
             {"Currency;Diamond;60", "Equipment;999;1", before, "", true},
             {"Currency;Diamond;60", "Special;999;1", before, "", true},
             {"Currency;Diamond;60", "Currency;Diamond;-5", before, "", true},
             {"Currency;Diamond;60", "Dish;999;1", before, "", true},
             {"Currency;Diamond;-60", "Key;Golden;1", before, "", true},
             {"Chest;Golden;0", "Key;Golden;1", before, "", true},
             {"Currency;Diamond;60", "Key;Golden;1", before, "", true, true},
         }) {
        // The row before has changed both memory and store, so each row sets the balances and
        // saves them; otherwise the reload below would bring back older ones.
        UserSave& user = Records().User;
        user.Currency[CurrencyType::Diamond] = 100;
        user.Keys[KeyType::Golden] = 2;
        Records().Collection->Clear();
        Records().Collection->Fix();
        Records().Save();
        const std::string what = std::string(deal.Price) + " for " + deal.Reward;

        // A reward of zero keys comes first and must change nothing: the first row goes from 2
        // keys to 3, not further.
        Deal offer{.Price = LootData(deal.Price),
                   .Rewards = {LootData("Key;Golden;0"), LootData(deal.Reward)}};
        auto change = [&] {
            // The write comes before the throw, so the check on "half" shows that it is undone
            // along with the price.
            if (deal.Fails) Store::Set("half", 1), throw std::runtime_error("The station does not open");
        };
        if (deal.Throws) {
            EXPECT_ANY_THROW(offer.Close(change)) << what;
        } else {
            // Lacks has to be asked before Close, which changes the balance it looks at. An empty
            // text starts with the null character, so !*deal.Lacks is true exactly when nothing is
            // lacking.
            EXPECT_EQ(offer.Lacks(), deal.Lacks) << what;
            EXPECT_EQ(offer.Close(change).has_value(), !*deal.Lacks) << what;
        }
        EXPECT_EQ(Purse(), deal.After) << what;
        EXPECT_FALSE(Store::Has("half"));
        Start();
        EXPECT_EQ(Purse(), deal.After) << what << ", after a kill";
    }
}

// Cards that are named by their rarity only are drawn, and the analytics hear of both sides.
TEST_F(Deals, TellWhatCameOfThem) {
    std::string heard;
    Callback<const SpendResourceEvent&> spend(&owner, [&](auto& event) { heard += "-" + event.Location; });
    Callback<const EarnResourceEvent&> earn(&owner, [&](auto& event) { heard += "+" + event.LocationId; });
    RegisterListener<EventID::SpendResource>(spend);
    RegisterListener<EventID::EarnResource>(earn);
    Records().User.Currency[CurrencyType::Diamond] = 10;
    auto given = Deal{.Price = LootData("Currency;Diamond;10"),
                      .Rewards = {LootData("Equipment;Common;1"), LootData("Currency;Diamond;1")},
                      .Location = "Shop",
                      .LocationId = "Pack"}
                     .Close();
    // Two rewards are returned but one "+" is heard, so the drawn card raises no earn event. The
    // returned card carries the Id that was drawn, which makes the lookup by Id possible.
    ASSERT_EQ(given->size(), 2u);
    EXPECT_TRUE(given->front().New);
    EXPECT_EQ(Records().Collection->Equipment[given->front().Reward.As<EquipmentData>()->Id].Count, 1);
    EXPECT_EQ(heard, "-Shop+Pack");
}
