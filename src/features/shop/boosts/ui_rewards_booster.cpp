/*
 * Offers a boost of the profit in a popup, for diamonds or for an ad. CheckRewardsBooster opens it
 * only if the player is away, has something open that earns, and ShowBooster is not set; OnShow
 * sets that flag, so merely seeing the offer uses it up. Begin books the time in the save, and
 * Bought only closes the window and lets the booster fly.
 */
#include "features/shop/boosts/ui_rewards_booster.h"

#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "platform/drawing/sprites.h"
#include "platform/drawing/visual.h"
#include "platform/resource_manager.h"
#include "platform/world/tween.h"
#include "save/datasave_manager.h"
#include "save/journeys/universe_slot.h"
#include "save/machines_save.h"
#include "save/shop/shop_save.h"
#include "tables/database_manager.h"

namespace {
constexpr int Row = 1;  // of the boost table

const BoostEntity& Booster() {
    return DataManager::Base->Boost.List[Row];
}
ShopSave& Saved() {
    return DataManager::Save->Shop;
}
void Begin() {
    Saved().Boosts[Row].Buy(Booster().Time);
    Saved().Save();
}

class BoosterVisual : public Visual {
  public:
    void Draw(Painter& painter) override {
        ResourceManager::LoadSprite("Currency", "BoosterX2")->Draw(painter, {}, 260);
    }
};

// The booster pops up in the middle and leaves through the upper edge.
void Rise(MainGameScene& scene) {
    Object* sky = scene.NewLayer("booster", Layer::Flying);
    Object* icon = Object::New("icon", sky);
    icon->Add<BoosterVisual>();
    Tweens::Scale(icon, {1, 1}, 0.5f).From({0, 0}).Delay(0.3f).Ease(Ease::OutBack).RealTime();
    // The icon has its full size after 0.3 + 0.5 = 0.8 s and so rests for 0.3 s before it leaves.
    // The layer is destroyed at the end, and the icon goes with it.
    Tweens::Move(icon, {0, -CanvasSize.y}, 3.2f)
        .Delay(1.1f)  // so that the prize is seen
        .Ease(Ease::OutBack)
        .RealTime()
        .OnComplete({sky, &Object::Destroy});
}
}  // namespace

void UIRewardsBooster::CheckRewardsBooster(MainGameScene& scene) {
    const bool earns = DataManager::Save->Machine->CountOpen() > 0;  // else there is nothing to double
    if (UniverseSlot::IsAway() && earns && !Saved().ShowBooster) scene.Show<UIRewardsBooster>();
}

void UIRewardsBooster::Init() {
    btnAds->SellForAd("R_Booster", {this, &UIRewardsBooster::Watched});
}

void UIRewardsBooster::OnShow() {
    Saved().SetShowBooster(true);
}

void UIRewardsBooster::Fill() {
    imgIcon->Set("Currency", "BoosterX2");
    txtDesc->Set(Terms::Translate("X2 profit in", {Terms::Translate("{0}M", {Booster().Time / 60})}));
    btnBuy->Sell({.Price = CurrencyData{CurrencyType::Diamond, Booster().Price},
                  .Location = "Boost",
                  .LocationId = "BoostX2"},
                 {this, &UIRewardsBooster::Bought}, &Begin);
}

void UIRewardsBooster::Watched() {
    // The sale for diamonds is handed Begin together with Bought; after an ad it has to be called
    // here.
    Begin();
    Bought();
}

void UIRewardsBooster::Bought() {
    AudioManager::Play("Expense_Coin");
    Hide();
    Rise(*MainGameScene::S());
}
