/*
 * Sends a balloon through the restaurant at intervals during the summer event and hands out melons
 * in its popup. The component's routine waits, checks the event and spawns a balloon; a tap on it
 * opens the popup. There an ad or diamonds lead through their own callbacks to Claim, which closes
 * the popup and lets the rewards fly.
 */
#include "features/events/summer_balloon.h"

#include "app/hud/ui_fix_main.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "core/math_extension.h"
#include "features/events/season.h"
#include "restaurant/scenery/balloon.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/general_save.h"
#include "save/purse/user_save.h"
#include "tables/config.h"

namespace {
constexpr const char* Place = "BallonHelloSummer";

// The labels and the rewards both take their amounts from here, so what is promised and what is
// given agree: once for the ad, twice for diamonds.
CurrencyData Melons(double times) {
    return {Season::Of(EventType::HelloSummer).Currency(), Config().BallonRewardValue * times};
}
bool Summer() {
    const RemoteConfigSave& remote = DataManager::Save->RemoteConfig;
    return remote.EnableEvent() && remote.CurrentEvent() == EventType::HelloSummer;
}

class UIBallonEventHelloSummer : public Balloon {
    void OnClick() override {
        MoveOut();
        MainGameScene::S()->Show<UIPopupBallonSummer>();
    }
};
}  // namespace

std::vector<Vec2> UICollectionBallon::GetWayPoints() {
    return {{0, -1100}, {-300, -560}, {280, -180}, {-260, 160}, {240, 460}};
}

Routine UICollectionBallon::CreateBallon() {
    while (true) {
        // Read anew in every round, so a change of General.Reward counts from the next pause on.
        const float pause = DataManager::Save->General.Reward ? Config().BallonTimeCoolDownShowNoAds
                                                              : Config().BallonTimeCoolDownShow;
        co_yield Seconds(pause + Config().BallonTimeExist);
        // Outside the summer the routine goes on waiting instead of ending, so it notices an event
        // that begins later.
        if (Summer()) SpawnBallon();
    }
}

void UICollectionBallon::SpawnBallon() {
    MainGameScene::S()
        ->NewLayer("balloon", Layer::Around - 1)
        ->Add<UIBallonEventHelloSummer>()
        ->MoveIn("🍉", GetWayPoints(), Config().TiviTimeExist);
}

void UIMelonBalloon::DrawThing(Painter& painter, const Sprite& thing) const {
    Painter::Scope above(painter, {0, -36});
    DrawBalloon(painter, thing.Glyph);
}

void UIPopupBallonSummer::Fill() {
    const Season& summer = Season::Of(EventType::HelloSummer);
    closing.Set(*this, summer.Ends());
    txtTitle->Plate = summer.Look.Accent;
    imgIcon->Of = &summer;
    imgIcon->Set("Currency", "HelloSummer");
    rewardValueTxt->Set("+" + MathExtension::Show(Melons(1).Value));
    txtTwice->Set(Terms::Translate("For diamonds you get {0}.", {Melons(2).Value}));
    btnWatch->SellForAd("R_BallonHelloSummer", {this, &UIPopupBallonSummer::OnClaimAd});
    btnBuy->Sell({.Price = CurrencyData{CurrencyType::Diamond, Config().BallonCurrencyCost},
                  .Rewards = {Melons(2)},
                  .Location = Place,
                  .LocationId = ""},
                 {this, &UIPopupBallonSummer::OnClaimCurrency});
}

void UIPopupBallonSummer::Buy() {
    // Too few diamonds leave the popup open, and the ad can still be chosen.
    if (DataManager::Save->User.Currency[CurrencyType::Diamond] < Config().BallonCurrencyCost)
        return Toast("No enough resources");
    btnBuy->Pay();
}

void UIPopupBallonSummer::OnClaimAd() {
    Claim(Loot::Give({Melons(1)}, Place, ""));
}
void UIPopupBallonSummer::OnClaimCurrency() {
    // The rewards come from the button, which was given them in Fill, and aren't put together a
    // second time.
    Claim(Loot::Bought(btnBuy->Got()));
}

void UIPopupBallonSummer::Claim(const std::vector<LootData>& got) {
    Hide();
    Loot::Fly(got);
}
