/*
 * Shows one card of a special that was just received, then hands over to the next when the window
 * hides. OnShow locks the continue button and starts the Tell routine, which unlocks it at its
 * end. Fill is the shared part for a new special and for a repeated one; the subclasses add their
 * texts to it, and the repeated one replaces Tell to move the progress bar. Closing by any button
 * here leads through OnHide, which stops the routine and asks Loot for the next card.
 */
#include "features/specials/collection/ui_open_special.h"

#include "app/blocks/burst.h"
#include "app/screens/loot.h"
#include "app/services/audio_manager.h"
#include "features/specials/collection/ui_introduce_special.h"
#include "save/staff/special_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

const SpecialEntity& UIOpenSpecial::Row() const {
    return *DataManager::Base->Special.Dictionary.Find(Asked.Card.Special);
}

void UIOpenSpecial::OnShow() {
    LetGoOn(false);
    btnAll->SetActive(Asked.Skip);
    AudioManager::Play("SoundSpecial");
    // A routine left from an earlier showing would unlock the button too early.
    telling.Kill();
    telling = Routines::StartFor(this, Tell(), Segment::Real);
}

void UIOpenSpecial::Fill() {
    txtName->Set(NameOfSpecial(Asked.Card.Special));
    container->SpawnSkin(Asked.Card.Special);
    container->Plays(true);
    ShowRarity(*txtRarity, Row().Rarity);
    ShowCards(Asked.Card);
}

void UIOpenSpecial::ShowCards(const HumanSave& card) {
    const bool max = SpecialSave::IsMax(card);
    const int needed = SpecialSave::CardsForStar(card);
    std::string stars;
    for (int i = 0; i < card.Star; i++) stars += "⭐";
    imgProgress->SetActive(true);
    imgProgress->SetLabel(stars.empty() ? Terms::Translate("Next star") : stars);
    imgProgress->SetText(max ? Terms::Translate("Max") : Format("{0}/{1}", {card.Count, needed}));
    // A card at its maximum gets a full bar without the division. Otherwise 3 cards of 4 give
    // 0.75, and more cards than needed stop at 1.
    imgProgress->Set(max ? 1 : std::min(1.f, static_cast<float>(card.Count) / static_cast<float>(needed)));
}

// A button that is still to come keeps its place, so that the window stands still.
void UIOpenSpecial::LetGoOn(bool may) {
    btnContinue->SetInteractable(may);
    btnContinue->Host().Alpha = may ? 1 : 0;
}

Routine UIOpenSpecial::Tell() {
    co_yield Seconds(1);
    LetGoOn(true);
}

void UIOpenSpecial::Continue() {
    Hide();
}

void UIOpenSpecial::Back() {
    // Going back is bound to the same lock as the button, so it cannot cut Tell short.
    if (btnContinue->Interactable()) Hide();
}

void UIOpenSpecial::SkipAll() {
    // The cards are skipped before Hide, since hiding asks for the next one.
    Loot::SkipCards();
    Hide();
}

void UIOpenSpecial::OnHide() {
    telling.Kill();
    Loot::ShowNextSpecial(Asked.Skip);
}

// --- Somebody new.

void UIOpenSpecialNew::Fill() {
    UIOpenSpecial::Fill();
    const std::string number = std::to_string(Asked.Card.Special);
    txtStory->SetTerm("External_Desc_Special/" + number);
    txtNameSkill->Set(NameOfSkill(Asked.Card.Special));
    txtDesc->SetTerm("Desc_Special/" + number);
    // The speed is a factor: 1.3 reads as "+30%".
    txtStat->Set(Terms::Translate("Stat_Special/Working") +
                 Format(": +{0:0.##}%", {(Row().CookingSpeed - 1) * 100}));
}

// --- More cards.

void UIOpenSpecialOld::Fill() {
    UIOpenSpecial::Fill();
    const HumanSave& card = Asked.Card;
    // A count of 0 is read as a star just completed, as its cards have been used up.
    const bool star = card.Count == 0;
    txtStat->SetActive(star || SpecialSave::HasSpare(card));
    // The text is invisible until Tell reaches its end, so it does not give away the result before
    // the bar has moved.
    txtStat->Host().Alpha = 0;
    if (!star)
        return txtStat->Set(
            Format("+{0} 💎", {DataManager::Base->Rarity.Dictionary.Find(Row().Rarity)->DiamondSpecial}));
    const int row = DataManager::Base->Special.GetIndexTier(card.Special, card.Star, card.MilestoneStar);
    txtStat->Set(StarLine{card.Special, row, true}.Says());
    // The save already holds the new star, so a copy is set back for the start of the show: one
    // star fewer, with exactly the cards that star needed. From 3 stars the window starts with 2
    // and a full count.
    HumanSave before = card;
    before.Star--;
    before.Count = SpecialSave::CardsForStar(before);
    ShowCards(before);
}

Routine UIOpenSpecialOld::Tell() {
    const HumanSave& card = Asked.Card;
    const bool star = card.Count == 0;
    const float grow = DataManager::Live->GameConfig.AnimProgressStar;
    // Spare cards bring no star nearer, so the bar stays where Fill has put it.
    if (!SpecialSave::HasSpare(card)) {
        // The card has completed a star, or came nearer to the next one.
        const float needed = static_cast<float>(SpecialSave::CardsForStar(card));
        imgProgress->Set(star ? 1 - 1 / needed : static_cast<float>(card.Count - 1) / needed);
        co_yield Seconds(0.1);
        // The bar grows by the one card received. With 3 cards of 5 it starts at 0.4 and moves to
        // 0.6; a completed star ends at 1.
        imgProgress->Set(star ? 1 : static_cast<float>(card.Count) / needed, grow);
        co_yield Seconds(grow);
    }
    if (star) {
        ParticleRule stars = ParticleRule::Confetti();
        stars.Glyphs = {"⭐"};
        Burst(container->Host(), stars);
        AudioManager::Play("SoundSpecial");
        // Replaces the set-back copy with the true state, so the new star appears together with
        // the burst.
        ShowCards(card);
    }
    txtStat->Host().Alpha = 1;
    LetGoOn(true);
}
