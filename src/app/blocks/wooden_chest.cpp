/*
 * Decides how the wooden chest can be opened at this moment, describes that on a button, and
 * carries it out. Now is the one place that ranks the ways; Label, Next and Take all ask it, so
 * text and action follow the same rule. Nothing is cached here: each call reads the player's
 * records and the clock afresh.
 */
#include "app/blocks/wooden_chest.h"

#include <algorithm>

#include "app/services/ads_manager.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/purse/user_save.h"
#include "save/shop/chests_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

WoodenChest::Way WoodenChest::Now() {
    const ChestsSave& chests = DataManager::Save->Chest;
    const DateTime now = DateTimeStatic::UtcNow();
    // The first match wins: a free chest spares the key, and a key goes before an ad. The lesson
    // makes the chest free even before its time has come.
    return Tutorials::S().Current() == Lesson::Chest || chests.LastOpenTime <= now ? Way::Free
           : DataManager::Save->User.Keys[KeyType::Wooden] >= 1                    ? Way::Key
           : chests.Ads >= 1 && chests.LastOpenAdsTime <= now                      ? Way::Ad
                                                                                   : Way::None;
}

Words WoodenChest::Label() {
    switch (Now()) {
        case Way::Key:
            return Words("🗝️ " + MathExtension::Show(DataManager::Save->User.Keys[KeyType::Wooden]) +
                         "/1");
        case Way::Ad:
            return Words((DataManager::Save->General.IsShowRewardAds() ? "🎬 " : "") +
                         Terms::Translate("Free"));
        // Also the text for Way::None, when Take does nothing.
        default:
            return Words::Term("Free");
    }
}

DateTime WoodenChest::Next() {
    const ChestsSave& chests = DataManager::Save->Chest;
    // The ad's time matters only when nothing is open now and an ad is left. With the free chest
    // due in 3 hours and the ad in 1, Next gives the ad's time; with no ads left, the 3 hours.
    const bool adComes = Now() == Way::None && chests.Ads >= 1;
    return adComes ? std::min(chests.LastOpenTime, chests.LastOpenAdsTime) : chests.LastOpenTime;
}

std::string WoodenChest::Level() {
    // Levels are stored from 0 and shown from 1.
    return Terms::Translate("Level {0}", {DataManager::Save->Chest.Level + 1});
}

void WoodenChest::ShowLevel(ProgressBar& bar) {
    const ChestsSave& chests = DataManager::Save->Chest;
    const int needed = DataManager::Live->GameConfig.MilestoneChestWooden;
    // The last entry of the list is the top level: with 10 entries that is 9.
    const bool max = chests.Level >= static_cast<int>(DataManager::Base->Chest.List.size()) - 1;
    bar.SetText(max ? Terms::Translate("Max") : Format("{0}/{1}", {chests.Count, needed}));
    bar.Set(max ? 1 : static_cast<float>(chests.Count) / static_cast<float>(needed));
}

void WoodenChest::Take(Callback<> won) {
    const Way way = Now();
    DatasaveManager& records = *DataManager::Save;
    // Holds `won` by value, because the ad's callback runs after Take has returned.
    const auto open = [won](ChestsSave& chests) {
        chests.ReciveReward({ChestType::Wooden, 1});
        won();
    };
    if (way == Way::None) return;
    if (way == Way::Ad)
        return AdsManager::S().ShowRewardedAd({&records.Chest,
                                               [open, &chests = records.Chest] {
                                                   // The batch begins only when the ad has been
                                                   // watched. Until then no record changes, so an ad
                                                   // broken off costs nothing.
                                                   Store::Batch all;
                                                   chests.OpenAds();
                                                   open(chests);
                                               }},
                                              "R_UnlockChest");
    Store::Batch all;
    if (way == Way::Free) {
        records.Chest.TimesNotiChest();
        records.Chest.NextOpenTime();
    } else {  // a key does not delay the next free chest
        records.User.DecreaseKey(KeyType::Wooden, 1);
        records.User.Save();
    }
    records.Chest.ReciveChest();
    open(records.Chest);
}
