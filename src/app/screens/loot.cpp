/*
 * Rewards are checked and given inside one store batch; cards then go into their own collection,
 * unless the options leave them out. Showing is separate: each card, dish or chest leaves a
 * callback with the scene, which runs once no window is open, and those for cards and dishes ask
 * the save what comes next. Without a scene all is still given and kept, but nothing is queued to
 * be shown.
 */
#include "app/screens/loot.h"

#include <algorithm>

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/board.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/specials.h"
#include "platform/devices/store.h"
#include "save/creative_save.h"
#include "save/datasave_manager.h"
#include "save/purse/currency_utils.h"
#include "save/purse/granting.h"
#include "save/staff/collection_save.h"
#include "save/staff/special_save.h"

namespace {
void ShowNextCard(bool skip) {
    CollectionSave& collection = *DataManager::Save->Collection;
    // -1 means that no card is waiting: then nothing is stored or opened.
    int id = collection.GetReward();
    if (id == -1) return;
    collection.Save();
    MainGameScene::S()->Show<UIInforEquipment>({id, true, false, skip});
}

template <class Save, class Card>
void Keep(Save& save, const Card& card, bool isNew) {
    save.ReciveReward(card.Id, {card.Rarity, static_cast<int>(card.Value), isNew});
}

// Cards and chests wait until nothing else is open.
void Announce(const std::vector<Given>& given, LootOptions options) {
    MainGameScene* scene = MainGameScene::S();
    for (const auto& [reward, isNew, diamonds, staff] : given) {
        if (const auto* card = reward.As<EquipmentData>(); card && options.IsEquip) {
            Keep(*DataManager::Save->Collection, *card, isNew);
            // The callback names no card: two cards leave two callbacks, and each takes whichever
            // the save hands out next.
            if (scene) scene->WhenClear({scene, [skip = options.Skip] { ShowNextCard(skip); }});
        }
        if (const auto* card = reward.As<SpecialRwData>(); card && options.IsSpecial) {
            Keep(*DataManager::Save->Special, *card, isNew);
            if (scene) scene->WhenClear({scene, [skip = options.Skip] { Loot::ShowNextSpecial(skip); }});
        }
        if (const auto* dish = reward.As<DishCrData>()) {
            Keep(DataManager::Save->CollectionDish, *dish, isNew);
            if (scene) scene->WhenClear({scene, &Loot::ShowNextDish});
        }
        if (reward.Type == LootType::Chest && scene)
            scene->WhenClear({scene, [scene] { scene->Show<UIUnlockChest>(); }});
        evtLootReward.Raise(reward.Type);
    }
}

std::vector<LootData> GiveAll(std::vector<LootData> rewards, const std::string& location,
                              const std::string& locationId, LootOptions options) {
    // Converted first, so that the check, the gift and the answer all see the same amounts.
    if (options.AllCurrencyMachine) std::ranges::transform(rewards, rewards.begin(), Granting::OfIncome);
    Granting::Check(rewards);  // before anything changes
    // Opened after the check and held to the end, so that Also, the gifts and the cards kept by
    // Announce fall into one batch.
    Store::Batch all;
    if (options.Also) options.Also();
    Announce(Granting::Give(rewards, location, locationId), options);
    return rewards;
}
}  // namespace

std::vector<LootData> Loot::Give(const std::vector<LootData>& rewards, const std::string& location,
                                 const std::string& locationId, LootOptions options) {
    return GiveAll(Utils::Extract(rewards), location, locationId, options);
}

std::vector<LootData> Loot::Reward(const std::vector<LootData>& rewards, const std::string& location,
                                   const std::string& locationId, LootOptions options) {
    // Spans the batch inside GiveAll as well, so that the list set below is stored along with the
    // gifts it names.
    Store::Batch all;
    std::vector<LootData> given = GiveAll(Granting::Prepare(rewards), location, locationId, options);
    CollectionSave& collection = *DataManager::Save->Collection;
    // Comes after the cards are announced, yet in time: WhenClear lets at least one frame pass
    // before it shows the first of them.
    collection.SetRewards({given, false, location, locationId, false});
    collection.Save();
    return given;
}

std::vector<LootData> Loot::Bought(const std::vector<Given>& given) {
    std::vector<LootData> rewards;
    for (const Given& each : given) rewards.push_back(each.Reward);
    // Only keeps the cards and queues their windows, with the default options: one by one, without
    // skipping.
    Announce(given, {});
    return rewards;
}

void Loot::ShowNextSpecial(bool skip) {
    SpecialSave& cards = *DataManager::Save->Special;
    const int id = cards.GetReward();
    if (id == -1) return;
    cards.Save();
    ShowSpecial(*cards.Dictionary.Find(id), skip);
}

void Loot::ShowNextDish() {
    CollectionDishSave& book = DataManager::Save->CollectionDish;
    const auto [id, isNew] = book.GetReward();
    if (id == -1) return;
    book.Save();
    MainGameScene::S()->Show<UIOpenDish>({id, isNew});
}

void Loot::ShowSpecial(const HumanSave& card, bool skip) {
    // Both must be 0 for the first window; Star 0 with MilestoneStar 1 already opens the other.
    if (card.Star == 0 && card.MilestoneStar == 0)
        MainGameScene::S()->Show<UIOpenSpecialNew>({{card, skip}});
    else
        MainGameScene::S()->Show<UIOpenSpecialOld>({{card, skip}});
}

void Loot::SkipCards() {
    SpecialSave& special = *DataManager::Save->Special;
    CollectionSave& collection = *DataManager::Save->Collection;
    Store::Batch both;
    special.SkipRewawds();
    special.Save();
    collection.SkipRewards();
    collection.Save();
    if (const auto& all = collection.TargetRewards)
        MainGameScene::S()->Show<UILoot>({.Rewards = all->Rewards, .IsShowVfx = false});
}
