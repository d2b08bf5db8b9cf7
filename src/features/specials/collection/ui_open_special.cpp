#include "features/specials/collection/ui_open_special.h"

#include "app/screens/loot.h"
#include "app/services/audio_manager.h"
#include "platform/drawing/particles.h"
#include "platform/world/tween.h"
#include "save/special_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

const SpecialEntity& UIOpenSpecial::Row() const {
    return *DataManager::Base->Special.Dictionary.Find(Asked.Card.Special);
}

void UIOpenSpecial::Show() {
    UIView::Show();
    btnContinue->SetActive(false);
    btnAll->SetActive(Asked.Skip);
    AudioManager::Play("SoundSpecial");
    telling.Kill();
    telling = Routines::StartFor(this, Tell(), Segment::Real);
}

void UIOpenSpecial::Fill() {
    const std::string number = std::to_string(Asked.Card.Special);
    txtName->Set(NameOfSpecial(Asked.Card.Special));
    container->Set(Asked.Card.Special);
    container->Plays(true);
    txtRarity->SetTerm(std::string(EnumName(Row().Rarity)));
    txtRarity->SetColor(PaintOf(Row().Rarity).Lip);
    txtNameSkill->Set(NameOfSkill(Asked.Card.Special));
    txtDesc->SetTerm("Desc_Special/" + number);
    txtStat->SetActive(false);
    ShowCards();
}

void UIOpenSpecial::ShowCards() {
    const HumanSave& card = Asked.Card;
    const bool max = SpecialSave::IsMax(card);
    const int needed = SpecialSave::CardsForStar(card);
    std::string stars;
    for (int i = 0; i < card.Star; i++) stars += "⭐";
    imgProgress->SetActive(true);
    imgProgress->SetLabel(stars.empty() ? Terms::Translate("Next star") : stars);
    imgProgress->SetText(max ? Terms::Translate("Max") : Format("{0}/{1}", {card.Count, needed}));
    imgProgress->Set(max ? 1 : std::min(1.f, static_cast<float>(card.Count) / static_cast<float>(needed)));
}

Routine UIOpenSpecial::Tell() {
    co_yield Seconds(1);
    btnContinue->SetActive(true);
}

void UIOpenSpecial::Continue() {
    Next();
}

void UIOpenSpecial::Back() {
    if (btnContinue->Host().ActiveSelf()) Next();
}

void UIOpenSpecial::SkipAll() {
    Loot::SkipCards();
    Hide();
}

void UIOpenSpecial::Hide() {
    if (!IsShow()) return;
    telling.Kill();
    UIView::Hide();
    Loot::ShowNextSpecial(Asked.Skip);
}

// --- Somebody new.

void UIOpenSpecialNew::Fill() {
    UIOpenSpecial::Fill();
    story = true;
    txtNameSkill->SetActive(false);
    imgProgress->SetActive(false);
    txtDesc->SetTerm("External_Desc_Special/" + std::to_string(Asked.Card.Special));
}

void UIOpenSpecialNew::Next() {
    if (!std::exchange(story, false)) return Hide();
    UIOpenSpecial::Fill();
    txtNameSkill->SetActive(true);
    txtStat->Set(Terms::Translate("Stat_Special/Working") +
                 Format(": +{0:0.##}%", {(Row().CookingSpeed - 1) * 100}));
    txtStat->SetActive(true);
    AudioManager::Play("Btn_Click");
}

// --- More cards.

void UIOpenSpecialOld::Fill() {
    UIOpenSpecial::Fill();
    txtNameSkill->SetActive(false);
    txtDesc->SetActive(false);
}

Routine UIOpenSpecialOld::Tell() {
    const HumanSave& card = Asked.Card;
    const bool spare = SpecialSave::HasSpare(card), star = card.Count == 0;
    const float grow = DataManager::Live->GameConfig.AnimProgressStar;
    if (!spare) {
        // It ended on a star, or came nearer to the next one.
        const float needed = static_cast<float>(SpecialSave::CardsForStar(card));
        imgProgress->Set(star ? 1 - 1 / needed : static_cast<float>(card.Count - 1) / needed);
        co_yield Seconds(0.1);
        imgProgress->Set(star ? 1 : static_cast<float>(card.Count) / needed, grow);
        co_yield Seconds(grow);
    }
    if (star) {
        const StarTierEntity& gained = Row().Tier[static_cast<size_t>(
            DataManager::Base->Special.GetIndexTier(Asked.Card.Special, card.Star, card.MilestoneStar))];
        const float value = gained.Active ? gained.Skill.Value * 100 : gained.Skill.Value;
        txtStat->Set(Terms::Translate(
            "Desc_TitleStar/" + std::to_string(Asked.Card.Special) + "_" + std::to_string(gained.Index),
            {Format("{0:0.##}", {value})}));
        txtStat->SetActive(true);
        ::Object* stars = ::Object::New("stars", &container->Host());
        ParticleRule rule = ParticleRule::Confetti();
        rule.Glyphs = {"⭐"};
        rule.RealTime = true;
        stars->Add<Particles>(rule);
        Tweens::Fade(stars, 1, rule.Life).RealTime().OnComplete({stars, &::Object::Destroy});
        AudioManager::Play("SoundSpecial");
        ShowCards();
    }
    if (spare) {
        txtStat->Set(
            Format("+{0} 💎", {DataManager::Base->Rarity.Dictionary.Find(Row().Rarity)->DiamondSpecial}));
        txtStat->SetActive(true);
    }
    btnContinue->SetActive(true);
}
