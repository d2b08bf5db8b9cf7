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

const PointShop& ShopOf(EventType event) {
    return *std::ranges::find(Shops, event, &PointShop::Event);
}
Point PointOf(EventType event) {
    return *Constant::Event2Point.Find(event);
}
}  // namespace

void UIPointShop::OnShow() {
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

void UIPointShop::Changed() {
    const PointShop& shop = ShopOf(Asked.Event);
    const Point point = PointOf(Asked.Event);
    const auto& rows = DataManager::Base->Jerwelry.List;
    UserSave& user = DataManager::Save->User;
    std::vector<StallGood> goods;
    for (int i = 0; i < static_cast<int>(rows.size()); i++) {
        const PointShopEntity& row = rows[static_cast<size_t>(i)];
        if (std::ranges::count(user.PointRewards(point), i) > 0) continue;
        const bool forever = shop.Forever && row.Forever;
        goods.push_back({.Deal = {.Price = CurrencyData{Utils::GetPointType(point), row.Price},
                                  .Rewards = {row.Reward},
                                  .Location = shop.Location},
                         .Change =
                             [&user, i, point, forever] {
                                 if (!forever) user.RewardPoint(i, point);
                             },
                         .Sold = {this, &UIPointShop::Changed}});
    }
    txtNone->SetActive(goods.empty());
    items->Set(std::move(goods));
}

void UIPointShop::Infor() {
    MainGameScene::S()->Show<UIInforEvent>({Asked.Event});
}
