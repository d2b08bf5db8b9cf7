/*
 * Shows a shop where event points buy presents, shared by two events that differ in their row of
 * Shops. PresentsOf joins the common table with the player's record of bought rows, and both the
 * badge and the window build on its result. Fill sets title, time and stall, then calls Changed,
 * which also runs after a sale and rebuilds the goods from the record.
 */
#include "features/events/holidays/point_shop.h"

#include <algorithm>

#include "app/hud/ui_fix_main.h"
#include "app/screens/main_game_scene.h"
#include "core/constant.h"
#include "core/specials.h"
#include "platform/drawing/hex.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "tables/database_manager.h"

namespace {
// What sets the two events apart.
struct PointShop {
    EventType Event;
    const char* Location;  // as the analytics know it
    bool Forever;          // it has offers that can be bought again and again
    StallLook Look;
};
const PointShop Shops[]{{EventType::Noel,
                         "Noel",
                         false,
                         {Theme::Red,
                          Hex(0x2F5D8C),
                          Hex(0xA9D0EA),
                          PersonLook::Of(SpecialStaff::Niklas),
                          {"🎄", "🎁", "🧸", "⛄"}}},
                        {EventType::Jerwelry,
                         "Jewelry",
                         true,
                         {Theme::Plum,
                          Hex(0x5B2E86),
                          Hex(0xE2A6E8),
                          {.Head = "👸", .Skin = 1, .Shirt = Theme::Pink},
                          {"👑", "💍", "📿", "💎"}}}};

// Dereferences the search result unchecked, as PointOf does, so the event must have both a row in
// Shops and an entry in Event2Point.
const PointShop& ShopOf(EventType event) {
    return *std::ranges::find(Shops, event, &PointShop::Event);
}
Point PointOf(EventType event) {
    return *Constant::Event2Point.Find(event);
}

struct Present {
    int Row;
    PointShopEntity What;
    bool Forever;
};
// What the player can still buy.
std::vector<Present> PresentsOf(EventType event) {
    // Both events sell from this one table, and the record knows a present by its row index.
    // Moving a row would therefore mark other goods as bought. A present is endless only if its
    // shop and its row both say so: for Noel, a row marked Forever still sells once.
    const auto& rows = DataManager::Base->Jerwelry.List;
    const std::vector<int>& had = DataManager::Save->User.PointRewards(PointOf(event));
    std::vector<Present> left;
    for (int i = 0; i < static_cast<int>(rows.size()); i++)
        if (const PointShopEntity& row = rows[static_cast<size_t>(i)]; std::ranges::count(had, i) == 0)
            left.push_back({i, row, ShopOf(event).Forever && row.Forever});
    return left;
}
}  // namespace

bool PresentWaits(EventType event) {
    const double points = DataManager::Save->User.Balance(Utils::GetPointType(PointOf(event)));
    // Endless presents don't count, or the badge would stay lit for as long as the points suffice
    // for one.
    return std::ranges::any_of(PresentsOf(event), [points](const Present& present) {
        return !present.Forever && present.What.Price <= points;
    });
}

void UIPointShop::OnShow() {
    // Adds the event's points to the currencies on display; OnHide takes them away again, so the
    // two must stay paired.
    MainGameScene::S()->Fix->ShowExtraCurrency(Utils::GetPointType(PointOf(Asked.Event)));
}

void UIPointShop::OnHide() {
    MainGameScene::S()->Fix->RemoveExtraCurrency();
}

void UIPointShop::Fill() {
    txtTitle->SetTerm("Title " + std::string(EnumName(Asked.Event)));
    SetTime(DataManager::Save->RemoteConfig.LastEventTime(Asked.Event));
    stall->Set(ShopOf(Asked.Event).Look);
    Changed();
}

// Builds the whole list anew, so a present bought once drops out and the text for an empty shop
// appears after the last one.
void UIPointShop::Changed() {
    const Point point = PointOf(Asked.Event);
    UserSave& user = DataManager::Save->User;
    std::vector<StallGood> goods;
    for (const Present& present : PresentsOf(Asked.Event))
        goods.push_back({.Deal = {.Price = CurrencyData{Utils::GetPointType(point), present.What.Price},
                                  .Rewards = {present.What.Reward},
                                  .Location = ShopOf(Asked.Event).Location},
                         .Change =
                             [&user, row = present.Row, point, forever = present.Forever] {
                                 // Row and point are captured by value, because this runs at the
                                 // sale, long after the loop's present is gone. An endless present
                                 // is not recorded and so stays on offer.
                                 if (!forever) user.RewardPoint(row, point);
                             },
                         .Sold = {this, &UIPointShop::Changed}});
    txtNone->SetActive(goods.empty());
    items->Set(std::move(goods));
}

void UIPointShop::Infor() {
    MainGameScene::S()->Show<UIInforEvent>({Asked.Event});
}
