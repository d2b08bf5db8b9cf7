#include "features/rewards/ui_loot.h"

#include <algorithm>

#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "features/rewards/ui_button_chest.h"
#include "features/rewards/ui_chest.h"
#include "features/rewards/ui_collection.h"
#include "features/rewards/ui_infor_chest.h"
#include "features/rewards/ui_infor_equipment.h"
#include "features/rewards/ui_unlock_chest.h"
#include "platform/devices/store.h"
#include "save/collection_save.h"
#include "save/currency_utils.h"
#include "save/datasave_manager.h"
#include "save/granting.h"

void UILootItem::onUpdateItem(int index) {
    Set(Above<UILoot>()->Rewards()[static_cast<size_t>(index)]);
}

void OfferRewards() {
    UIMainGame::Offer<UIButtonFreeChest>("btnFreeChest");
    UIMainGame::Offer<UIButtonCollection, UINotiCollection>("btnCollection");
    MainGameScene::Offer<UILoot, UIChest, UIUnlockChest, UIInforChest, UICollection, UIInforEquipment>();
    MainGameScene::OfferPart([](MainGameScene& scene) { scene.Loot = scene.Made<UILoot>(); });
    // Chests that he has not opened yet.
    MainGameScene::OfferStart(MainGameScene::Start::Reward,
                              [](MainGameScene& scene) { scene.Show<UIUnlockChest>(); });
}

// --- Giving.

// Cards and chests are looked at one by one, once nothing else is shown.
void UILoot::Give(const LootData& reward, const std::string& location, const std::string& locationId,
                  LootOptions options) {
    Granting::Give({reward}, location, locationId);
    evtLootReward.Raise(reward.Type);
    MainGameScene* scene = MainGameScene::S();
    if (reward.Type == LootType::Chest) scene->WhenClear({this, &UILoot::ShowChest});
    if (const auto* card = reward.As<EquipmentData>(); card && options.IsEquip) {
        DataManager::Save->Collection->ReciveReward(card->Id, {card->Rarity, static_cast<int>(card->Value)});
        skip = options.Skip;
        scene->WhenClear({this, &UILoot::ShowEquipment});
    }
}
void UILoot::ShowChest() {
    MainGameScene::S()->Show<UIUnlockChest>();
}
void UILoot::ShowEquipment() {
    CollectionSave& collection = *DataManager::Save->Collection;
    int id = collection.GetReward();
    if (id == -1) return;
    collection.Save();
    MainGameScene::S()->Show<UIInforEquipment>({id, true, false, skip});
}

void UILoot::Loot(const LootData& reward, const std::string& location, const std::string& locationId,
                  LootOptions options) {
    Store::Batch all;
    for (const LootData& drawn : Utils::Extract({reward})) {
        LootData given = options.AllCurrencyMachine ? Granting::OfIncome(drawn) : drawn;
        Give(given, location, locationId, options);
        Fly(given, nullptr);
    }
}

void UILoot::Loot(const std::vector<LootData>& rewards, const std::string& location,
                  const std::string& locationId, LootOptions options) {
    Store::Batch all;
    for (const LootData& reward : rewards) Loot(reward, location, locationId, options);
}

void UILoot::Reward(const std::vector<LootData>& rewards, const std::string& location,
                    const std::string& locationId, LootOptions options) {
    std::vector<LootData> prepared = Granting::Prepare(rewards);
    Store::Batch all;
    Remember(prepared, location, locationId);
    Loot(prepared, location, locationId, options);
}

void UILoot::Remember(const std::vector<LootData>& rewards, const std::string& location,
                      const std::string& locationId) {
    CollectionSave& collection = *DataManager::Save->Collection;
    collection.TargetRewards = {rewards, false, location, locationId, false};
    collection.Save();
}

bool UILoot::Keeps(const LootData& reward) const {
    return Granting::Keeps(reward);
}

// --- Showing.

void UILoot::Add(const UILootData& request, bool vfxAfterClose) {
    std::vector<LootData> rewards = Granting::Prepare(request.Rewards);
    if (request.AllCurrencyMachine) std::ranges::transform(rewards, rewards.begin(), Granting::OfIncome);
    if (request.ShowInfor) {
        Store::Batch all;
        Remember(rewards, request.Location, request.LocationId);
        for (const LootData& reward : rewards) Give(reward, request.Location, request.LocationId, {});
    }
    queue.push_back({std::move(rewards), request.HideCallback, request.ShowInfor, vfxAfterClose});
    if (queue.size() == 1) Display();
}

void UILoot::Display() {
    UIView::Show();
    const Request& shown = queue.front();
    listItems->SetCount(static_cast<int>(shown.Rewards.size()));
    Arrange();  // icons start from where the cells stand
    if (!shown.IsShowVfx || shown.IsShowVfxAfterClose) return;
    for (size_t i = 0; i < shown.Rewards.size(); i++) {
        Panel* cell = listItems->CellAt(static_cast<int>(i));
        Fly(shown.Rewards[i], cell ? &cell->Host() : nullptr);
    }
}

void UILoot::Collect() {
    Hide();
}

void UILoot::Hide() {
    if (!IsShow()) return;
    UIView::Hide();
    Callback<> hidden = queue.front().HideCallback;
    hidden();  // what it asks for waits behind the others
    Request closed = std::move(queue.front());
    queue.pop_front();
    if (closed.IsShowVfx && closed.IsShowVfxAfterClose)
        for (const LootData& reward : closed.Rewards) Fly(reward, nullptr);
    if (!queue.empty()) Display();
}

void UILoot::Fly(const LootData& reward, Object* from) {
    UIFixMain* bar = MainGameScene::S()->Fix;
    if (const auto* key = reward.As<KeyData>())
        if (auto* main = UIMainGame::S()) {  // to where the chests are
            UIButton* shop = main->Find("btnShop");
            if (!shop) shop = main->Find("btnFreeChest");
            if (shop) bar->Fly(key->Value, std::string(EnumName(key->Type)), {from, &shop->Pos()});
        }
    if (const auto* currency = reward.As<CurrencyData>()) bar->Fly(*currency, {.Start = from});
}
