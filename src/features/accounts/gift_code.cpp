/*
 * Turns a code into rewards. Redeem covers the screen with the waiting window and starts Ask,
 * which fetches the code's value and either collects it as a purchase product or reads it as a
 * list of rewards and gives them. Messages and windows are skipped when no main scene exists, but
 * the giving is not.
 */
#include "features/accounts/gift_code.h"

#include <algorithm>
#include <stdexcept>

#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/accounts.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/ui_toast.h"
#include "app/services/cloud/cloud_save_manager.h"
#include "app/services/purchases/purchase_reward.h"
#include "app/services/purchases/purchase_service.h"
#include "platform/devices/store.h"
#include "save/purse/currency_utils.h"
#include "save/purse/granting.h"

namespace {
constexpr const char* Failed = "That did not work. Please try again later.";

void Say(const std::string& text) {
    if (auto* scene = MainGameScene::S()) scene->Toast->Show(text);
}

// Chests are opened one by one, all else is shown together.
void Give(std::vector<LootData> rewards) {
    std::vector<LootData> chests;
    std::ranges::copy_if(rewards, std::back_inserter(chests),
                         [](const LootData& reward) { return reward.Type == LootType::Chest; });
    std::vector<LootData> got;
    {
        // The batch spans both grants and ends with this block, before any window is shown.
        Store::Batch all;
        got = Loot::Reward(rewards, "GiftCode", "");
        Loot::Give(chests, "GiftCode", "");
    }
    auto* scene = MainGameScene::S();
    if (!scene) return;
    scene->Hide<UIGiftCode>();
    if (!got.empty()) scene->Show<UILoot>({got});
}

// The code is taken by value because the routine outlives the call that started it.
Routine Ask(std::string code) {
    const GiftCodeDataResponse answer = co_await CloudSaveManager::S()->GetGiftCode(code);
    // The scene is looked up again after the wait, as it may have gone meanwhile. The waiting
    // window goes whatever the answer was.
    if (auto* scene = MainGameScene::S()) scene->Hide<UIWaitting>();
    if (answer.status == 404) co_return Toast("Nobody knows this code. Is it typed right?");
    if (!answer.Ok()) co_return answer.message.empty() ? Toast(Failed) : Say(answer.message);
    try {
        const std::string value = answer.data ? answer.data->value : "";
        const auto product = PurchaseRewardFactory::CreateReward({.Product = value});
        // Read throws before Give is entered, so one bad piece means that nothing of the list is
        // given.
        if (!product) co_return Give(GiftCode::Read(value));
        if (auto* scene = MainGameScene::S()) scene->Hide<UIGiftCode>();
        product->Collect();
    } catch (const std::invalid_argument&) {
        Toast(Failed);
    }
}
}  // namespace

std::vector<LootData> GiftCode::Read(const std::string& value) {
    std::vector<LootData> rewards;
    for (std::string_view piece : Split(value, '|')) rewards.emplace_back(piece, UnknownNames::AreErrors);
    rewards = Utils::Extract(rewards);
    Granting::Check(rewards);
    return rewards;
}

void GiftCode::Redeem(const std::string& code) {
    MainGameScene::S()->Show<UIWaitting>();
    // The routine belongs to the save manager and not to the window, so closing the window doesn't
    // stop it.
    Routines::StartFor(CloudSaveManager::S(), Ask(code), Segment::Real);
}
