#include "features/universe/ui_universe_levels.h"

#include "app/boot/main_game_manager.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/services/analytics/analytics.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "features/universe/journey.h"
#include "features/universe/ui_event_universe.h"
#include "progress/renovation/renovation.h"
#include "save/currency_utils.h"
#include "save/datasave_manager.h"
#include "save/remote_config_save.h"
#include "save/universe_save.h"
#include "tables/database_manager.h"

namespace {
const UniverseSave& Place() {
    return *DataManager::Save->Universe;
}
std::string WorldName() {
    return std::string(EnumName(Player().CurrentUniverse().Universe));
}
}  // namespace

void UIWelcomeUniverse::Show() {
    UniverseSave& place = UniverseSlot::Of(Asked.Special).Progress;
    place.Wellcome();
    place.Save();
    if (!Asked.Special) Analytics::Log(FirebaseTracking::map_universe{WorldName(), std::to_string(place.Level)});
    UIView::Show();
}
void UIWelcomeUniverse::Fill() {
    txtTitle->Set(
        Terms::Translate("Welcome to", {Terms::Translate(Format("{0}_{1}", {WorldName(), Place().Level}))}));
    picture->Set({Place().Zone, Place().Level});
    txtHint->SetTerm("Your own restaurant is waiting at home. Build one here, too!");
}
void UIWelcomeUniverse::Go() {
    Hide();
}

void UIInfoRewardUniverse::Fill() {
    const std::string world(EnumName(Asked.World));
    txtTitle->SetTerm(world);
    txtDesc->SetTerm("Build a shop on the " + world);
    txtHint->SetTerm(
        "All that you earn there fills the milestones. When the event ends, or you renovate, you get "
        "every gift you have reached and the prize for your place.");
}

void UIRenovateUniverse::Init() {
    evtClaimLeaderBoard.AddListener(Callback<>(this, [this] {
        if (IsShow()) Fill();
    }));
    RegisterListener<EventID::ChangeCurrency>({this, &UIRenovateUniverse::OnChangeCurrency});
}
void UIRenovateUniverse::Show() {
    UIView::Show();
    PostEvent<EventID::HideLeanUI>();
}
void UIRenovateUniverse::OnChangeCurrency(CurrencyType type) {
    if (IsShow() && type == UniverseSlot::Played().Coin) Fill();
}

void UIRenovateUniverse::Fill() {
    const UniverseSave& place = Place();
    const LevelEntity* next = DataManager::Base->ZoneB.FindLevel(place.Zone, place.Level + 1);
    txtTitle->Set(RestaurantName(place.Zone, place.Level));
    if (next) {
        foodAfter->Set({place.Zone, place.Level + 1});
        afterName->Set(Terms::Translate("Next: {0}", {RestaurantName(place.Zone, place.Level + 1)}));
        dishs->Set(*next);
    }
    progress->Set(Renovation::Progress());
    progress->SetText(Format("{0} %", {static_cast<int>(Renovation::Progress() * 100)}));
    const bool ready = Renovation::Ready(), claimed = place.ClaimedLeaderboard();
    btnClaim->SetActive(!claimed);
    btnClaim->SetPaint(ready ? Theme::Green : Theme::Grey);
    btnClaim->SetLabel(ready ? Words::Term("Claim") : Words());
    btnClaim->SetPrice("Currency", Utils::GetCurrency(UniverseSlot::Played().Coin),
                       ready ? "" : MathExtension::Show(DataManager::Base->ZoneB.Level().Renovate));
    btnNextLevel->SetActive(claimed);
    btnFactory->SetActive(UniverseSlot::Played().Theme() == Universe::Noel_New);
}

void UIRenovateUniverse::ClampUniverse() {
    if (!Renovation::Ready()) return Renovation::LeadOn(*this);
    MainGameScene::S()->Show<UIEventUniverse>({{UniverseSlot::Played().Special()}, JourneyState::NextLevel});
}

void UIRenovateUniverse::NextLevel() {
    if (const std::vector<LootData> won = Loot::Bought(Journey::Leave(UniverseSlot::Played())); !won.empty())
        return void(MainGameScene::S()->Show<UILoot>({won, {this, &UIRenovateUniverse::NextLevel}}));
    if (MainGameManager::S()->NextLevelUniverse()) Hide();
}

void UIRenovateUniverse::ShowFactory() {
    MainGameScene::S()->Show<UISantaFactory>({UniverseSlot::Played().Special()});
}

void UIFactoryItem::Set(const int& level) {
    const auto& view = *Above<UISantaFactory>();
    const int reached = UniverseSlot::Of(view.Asked.Special).Progress.Level;
    ShowRestaurant(*iconMap, static_cast<int>(Universe::Noel_New) * 100, level);
    factoryNameText->SetTerm(Format("SantaFactory_{0}_Title", {level}));
    infoText->SetActive(level > reached);
    infoText->SetTerm(Format("SantaFactory_{0}_Popup1_Desc", {level}));
    descText->Set(Terms::Translate(Format("SantaFactory_{0}_Popup2_Title", {level})) + ": " +
                  Terms::Translate(Format("SantaFactory_{0}_Popup2_Desc", {level})));
    btnEnter->SetActive(level == reached);
    objTick->SetActive(level < reached);
    objLock->SetActive(level > reached);
}
void UIFactoryItem::OnEnterFactory() {
    const bool special = Above<UISantaFactory>()->Asked.Special;
    MainGameScene::S()->Hide<UISantaFactory>();
    MainGameScene::S()->Show<UIEventUniverse>({{special}});
}

void UISantaFactory::Show() {
    UIView::Show();
    closing.Set(*this, UniverseSlot::Of(Asked.Special).Event.Ends());
}
void UISantaFactory::Fill() {
    const auto* village = DataManager::Base->ZoneB.FindZone(static_cast<int>(Universe::Noel_New) * 100);
    factoryItems->Set(village ? village->Dictionary.Keys() : std::vector<int>{});
}
