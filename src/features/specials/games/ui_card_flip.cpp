/*
 * Runs a draw of one prize from three cards. Deal picks the prizes and shows them face up, Shuffle
 * turns and moves the cards, Open settles the prize, and Reveal shows it and then the others.
 * `mayDraw` opens the short time in which a tap counts, and `over` allows leaving. After an ad the
 * same round runs once more with `again` set, and the window then closes by itself.
 */
#include "features/specials/games/ui_card_flip.h"

#include "app/blocks/ui_item.h"
#include "app/services/audio_manager.h"
#include "core/math_extension.h"
#include "platform/random.h"
#include "platform/world/tween.h"
#include "restaurant/floor/registries.h"
#include "save/purse/currency_utils.h"

namespace {
constexpr int Cards = 3;
}

void UICardFlip::Init() {
    items->SetCount(Cards);
    for (Panel* card : items->Cells()) static_cast<UICardItem*>(card)->OnPick = {this, &UICardFlip::Open};
    btnAgain->SellForAd("R_SpecialSkillWatchAd", {this, &UICardFlip::WatchAdToOpen});
}

// Not OnShow: an ad may open the window once more, and then only deals.
void UICardFlip::Show() {
    UIView::Show();
    Begin(Asked.Special);
    again = false;
    Deal();
}

CurrencyData UICardFlip::DrawPrize() const {
    // Each card is drawn on its own, so the same prize can lie there twice.
    CurrencyData prize = Random::PickBy(Asked.Rewards, &RateCurrencyData::Rate)->Currency;
    if (prize.Type == CurrencyType::Coin)
        prize = {Utils::SetCurrency(), prize.Value * Registry::Machines.AllCurrency()};
    return prize;
}

void UICardFlip::SetText(const char* term) {
    decsTxt->SetTerm(term);
}

void UICardFlip::Deal() {
    // Taps and going back are both blocked from here on; Shuffle gives back the first, Reveal the
    // second.
    mayDraw = over = false;
    btnClaim->SetActive(false);
    btnAgain->SetActive(false);
    dealt.clear();
    for (int i = 0; i < Cards; i++) {
        dealt.push_back(DrawPrize());
        (*items)[i]->Show(SpriteOf(dealt.back()), MathExtension::Show(dealt.back().Value));
        (*items)[i]->Turn(true, 0);
    }
    SetText("One of these is yours!");
    Routines::StartFor(this, Shuffle(), Segment::Real);
}

// Into one pile and out again, so that nobody can follow a card.
Routine UICardFlip::Shuffle() {
    constexpr float move = 0.22f;
    co_yield Seconds(1.2);
    for (int i = 0; i < Cards; i++) (*items)[i]->Turn(false);
    co_yield Seconds(0.4);
    AudioManager::Play("Card_Common");
    std::vector<Vec2> places;
    // The places are read before the first move, since the cards share one place during the pile.
    for (int i = 0; i < Cards; i++) places.push_back((*items)[i]->Host().Place);
    const Vec2 middle = places[Cards / 2];
    for (int round = 0; round < 2; round++) {
        for (int i = 0; i < Cards; i++) Tweens::Move(&(*items)[i]->Host(), middle, move).RealTime();
        // Waits slightly longer than the tween, 0.28 seconds for 0.22, so that a move has ended
        // before the next begins.
        co_yield Seconds(move + 0.06);
        for (int i = 0; i < Cards; i++)
            Tweens::Move(&(*items)[i]->Host(), places[static_cast<size_t>(i)], move)
                .Ease(Ease::OutBack)
                .RealTime();
        co_yield Seconds(move + 0.06);
    }
    SetText("Draw one!");
    mayDraw = true;
}

// Whichever card the player takes, each of the three prizes is as likely.
void UICardFlip::Open(int card) {
    // The first tap takes the permission away, so a quick second tap cannot win another prize.
    if (!std::exchange(mayDraw, false)) return;
    // The prizes are mixed here, not during the animation, in which each card returns to its own
    // place. The faces are therefore out of date until Reveal sets them again.
    Random::Shuffle(dealt);
    const CurrencyData& prize = dealt[static_cast<size_t>(card)];
    // The prize goes to Win before the reveal starts, so the animation has no part in deciding it.
    Win(prize, again);
    source = &(*items)[card]->Host();
    Routines::StartFor(this, Reveal(card), Segment::Real);
}

Routine UICardFlip::Reveal(int card) {
    auto show = [this](int i) {
        const CurrencyData& prize = dealt[static_cast<size_t>(i)];
        (*items)[i]->Show(SpriteOf(prize), MathExtension::Show(prize.Value));
        (*items)[i]->Turn(true);
    };
    show(card);
    (*items)[card]->Shine(true);
    SetText("This one is yours!");
    AudioManager::Play("SoundSpecial");
    co_yield Seconds(0.7);
    for (int i = 0; i < Cards; i++)
        if (i != card) show(i);
    co_yield Seconds(0.8);
    over = true;
    // After the ad round, or when GoesOn() says so, no buttons are offered.
    if (again || GoesOn()) {
        Hide();
        co_return;
    }
    btnAgain->SetActive(OffersAds());
    btnClaim->SetActive(true);
}

void UICardFlip::WatchAdToOpen() {
    if (!IsShow()) UIView::Show();  // the player had left before the ad came
    again = true;
    Deal();
}

void UICardFlip::Claim() {
    Hide();
}
// Nobody leaves without a prize.
void UICardFlip::Back() {
    if (over) Hide();
}
