/*
 * Shows the gifts for watched videos and hands them out. The variant from the remote config picks
 * the table, and a gift is known by its index there, in the save as in the window. Waiting joins
 * the table with the saved points, and both the button's news and Claim rely on it. Claim marks
 * the gifts, saves, grants them, fills the window anew and then shows what was given.
 */
#include "features/rookie/ui_rewards_ads.h"

#include <algorithm>

#include "app/blocks/ui_item.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "core/constant.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/shop/rewards_ads_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
RewardsAdsSave& Saved() {
    return DataManager::Save->RewardsAds;
}
// Which gifts there are is tuned from outside.
std::string Variant() {
    return DataManager::Save->RemoteConfig.AdRewardConfigValue();
}
const std::vector<RewardsAdsEntity>& Gifts() {
    const DatabaseManager& tables = *DataManager::Base;
    // Only "2" has a table of its own; any other value falls back to the first.
    return Variant() == "2" ? tables.RewardsAds_2.List : tables.RewardsAds.List;
}
bool Taken(int gift) {
    return std::ranges::count(Saved().Rewarded, gift) > 0;
}
std::vector<int> Waiting() {
    std::vector<int> gifts;
    for (int i = 0; i < static_cast<int>(Gifts().size()); i++)
        if (!Taken(i) && Gifts()[static_cast<size_t>(i)].Point <= Saved().Point) gifts.push_back(i);
    return gifts;
}
}  // namespace

// Turns points into a share of the bar that follows the milestones, so the distance between two of
// them on screen need not match their points. The milestones must be in ascending order for the
// search.
float UIItemAds::FullAt(int point) const {
    const std::vector<int>& miles = DataManager::Live->GameConfig.PoinAdsMilestone;
    const auto next = std::ranges::upper_bound(miles, point);
    // Below the first milestone the bar is empty and from the last one on it is full. This also
    // keeps next[-1] and *next below inside the list.
    if (next == miles.begin() || next == miles.end()) return next == miles.begin() ? 0 : 1;
    const auto mile = static_cast<int>(next - miles.begin());
    const float from = Constant::Even2Ads.Get(mile - 1), to = Constant::Even2Ads.Get(mile, 1);
    // Between milestones at 2 and 5, a point of 3 lies a third of the way from one position to the
    // other.
    return from + (to - from) * static_cast<float>(point - next[-1]) / static_cast<float>(*next - next[-1]);
}

void UIItemAds2::Draw(Painter& painter) {
    // Not every number has a gift. Without one the search ends at end(), so gift may be used only
    // where reward is true.
    const auto gift = std::ranges::find(Gifts(), point, &RewardsAdsEntity::Point);
    const bool reached = point <= Saved().Point, reward = gift != Gifts().end();
    const Vec2 size = Host().Size - Vec2{8, 8};
    const Paint& paint =
        reached ? (reward ? Theme::Yellow : Theme::Green) : (reward ? Theme::Red : Theme::Cream);
    painter.Fill({}, Theme::SmallShadow(Shape::Box(size, 26, paint.Top, paint.Bottom)));
    if (reward)
        DrawReward(painter, gift->Rewards, {0, -14}, 76);
    else
        painter.Glyph("🎬", {0, -14}, 60);
    painter.Write(Says(), {0, size.y / 2 - 26}, {.Size = 32});
    // The distance from the start of the table is the index that the save knows the gift by.
    if (reward && Taken(static_cast<int>(gift - Gifts().begin())))
        Theme::DrawDone(painter, {size.x / 2 - 20, 20 - size.y / 2}, 40);
}

void UIRewardsAds::Init() {
    rewards->OnGift = Callback<int>(this, [](int gift) {
        MainGameScene::S()->Show<UIGiftInfomation>({Gifts()[static_cast<size_t>(gift)].Rewards});
    });
    LookAgain({EventID::TrackingRewardsAds, EventID::NextDay});
}

void UIRewardsAds::Show() {
    Saved().ShowFirts();
    UIView::Show();
    PostEvent<EventID::HideLeanUI>();
}

void UIRewardsAds::Fill() {
    std::vector<PassGift> gifts;
    for (int i = 0; i < static_cast<int>(Gifts().size()); i++) {
        const RewardsAdsEntity& row = Gifts()[static_cast<size_t>(i)];
        gifts.push_back({row.Point, row.Rewards, Taken(i)});
    }
    rewards->Set(Saved().Point, std::move(gifts));
    txtDay->RunDay();
    txtHint->SetTerm("Every video that you watch brings you closer to a gift.");
    std::vector<int> points;
    // One cell for each number of videos up to the last gift: if that lies at 10, there are ten.
    // The last row must therefore have the highest point. In other variants the list stays empty,
    // which hides the cells.
    for (int i = 1; Variant() == "2" && i <= Gifts().back().Point; i++) points.push_back(i);
    itemAds2->SetActive(!points.empty());
    itemAds2->Set(std::move(points));
    btnClaim->SetPaint(Waiting().empty() ? Theme::Grey : Theme::Green);
}

void UIRewardsAds::Claim() {
    const std::vector<int> waiting = Waiting();
    // Two reasons for an empty list: all gifts are taken, or the next one needs more videos.
    if (waiting.empty())
        return Toast(Saved().Rewarded.size() == Gifts().size() ? "Successfully received gifts"
                                                               : "Watch more ads to receive gifts");
    std::vector<LootData> got;
    {
        // The inner block ends the batch once the gifts are granted, before the window is filled
        // again.
        Store::Batch all;
        for (int gift : waiting) {
            Saved().Reward(gift);
            got.push_back(Gifts()[static_cast<size_t>(gift)].Rewards);
        }
        Saved().Save();
        // What was granted replaces the table's list, and the popup shows this result.
        got = Loot::Reward(got, "GrowthAds", "");
    }
    // The gifts are marked as taken by now, so this updates their look and the colour of the
    // button.
    Fill();
    MainGameScene::S()->Show<UILoot>({got});
}

// The button belongs to variants "0" and "2" and to the normal mode. It has news while isOpen is
// not set or a gift waits, and looks again at a watched video, a new day and the start of the
// game.
UIButtonRewardsAds::UIButtonRewardsAds()
    : UIButton({.Icon = "🎁",
                .Side = HudSide::Right,
                .Rank = 1,
                .Paint = Theme::Green,
                .Modes = {GameMode::Normal},
                .Lesson = Lesson::AdGifts,
                .Condition = [] { return Variant() == "0" || Variant() == "2"; },
                .News = [] { return !Saved().isOpen || !Waiting().empty(); },
                .NewsAt = {EventID::TrackingRewardsAds, EventID::NextDay, EventID::StartGameSuccess},
                .Open = [] { MainGameScene::S()->Show<UIRewardsAds>(); }}) {}
