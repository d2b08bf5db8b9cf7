/*
 * Fills two windows about a skill: one introduces a special and holds back its button for half a
 * second, the other pays out coins and offers to double them for an ad. The first calls
 * Asked.Closed itself when it hides; the second leaves winning, doubling and closing to UIPrize.
 */
#include "features/specials/games/ui_popups.h"

#include "app/services/audio_manager.h"
#include "save/purse/currency_utils.h"
#include "tables/database_manager.h"

// --- Marenka.

void UIPopupMarenka::Fill() {
    txtName->Set(NameOfSpecial(Asked.Special));
    container->SpawnSkin(Asked.Special);
    container->Plays(true);
    ShowRarity(*txtRarity, DataManager::Base->Special.Dictionary.Find(Asked.Special)->Rarity);
    txtDesc->SetTerm("Desc_Special/" + std::to_string(Asked.Special));
}

void UIPopupMarenka::OnShow() {
    btnContinue->SetActive(false);
    AudioManager::Play("SoundSpecial");
    // A routine left from an earlier showing would bring the button too soon.
    revealing.Kill();
    revealing = Routines::StartFor(this, Reveal(), Segment::Real);
}

Routine UIPopupMarenka::Reveal() {
    co_yield Seconds(0.5);
    btnContinue->SetActive(true);
}

void UIPopupMarenka::Continue() {
    Hide();
}
void UIPopupMarenka::Back() {
    // Back waits for the button, so neither way out skips the half second.
    if (btnContinue->Host().ActiveSelf()) Hide();
}

void UIPopupMarenka::OnHide() {
    revealing.Kill();
    std::exchange(Asked.Closed, {})();
}

// --- Coins.

void UISkillCoins::Init() {
    btnDouble->SellForAd("R_SkillReward", {this, &UISkillCoins::Double});
}

void UISkillCoins::OnShow() {
    Begin(Asked.Special);
    Win({Utils::SetCurrency(), Asked.Coins});
}

void UISkillCoins::Fill() {
    txtName->Set(NameOfSpecial(Asked.Special));
    figure->SpawnSkin(Asked.Special);
    figure->Plays(true);
    txtDesc->SetTerm("Desc_Special/" + std::to_string(Asked.Special));
    uiCurrency->Set(Utils::SetCurrency());
    uiCurrency->Set(Asked.Coins);
    btnDouble->SetLabel(Terms::Translate("Claim") + " X2");
}

void UISkillCoins::Claim() {
    Hide();
}
