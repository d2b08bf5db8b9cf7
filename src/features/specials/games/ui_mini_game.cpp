/*
 * Runs a memory game against the clock and then shows its reward. OnShow mixes the cards and
 * starts the countdown; Open compares two cards at a time and counts pairs and diamonds. The game
 * ends when the time is up or shortly after the last card is found, and both ways hide the window.
 * OnHide turns the counts into coins and passes them with the closing callback to the reward
 * window, or calls it directly if nothing was won.
 */
#include "features/specials/games/ui_mini_game.h"

#include <algorithm>

#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "core/math_extension.h"
#include "platform/random.h"
#include "platform/resource_manager.h"
#include "platform/world/tween.h"
#include "restaurant/floor/registries.h"
#include "save/purse/currency_utils.h"
#include "tables/datalive_manager.h"

void UIMiniGame::Init() {
    items->SetCount(static_cast<int>(Asked.Cards.size()));
    for (Panel* card : items->Cells()) static_cast<UICardWoman*>(card)->OnPick = {this, &UIMiniGame::Open};
}

void UIMiniGame::OnShow() {
    cards.clear();
    for (int id : Asked.Cards) cards.push_back({id});
    Random::Shuffle(cards);
    // Holds the index of a turned card that waits for its partner, or -1 when the next tap begins
    // a new pair.
    late = -1;
    couples = 0;
    diamonds = 0;
    locked = false;
    txtHint->SetTerm("Find the pairs, and the diamond!");
    for (size_t i = 0; i < cards.size(); i++) {
        const int id = cards[i].Id;
        UICardWoman& card = *(*items)[static_cast<int>(i)];
        // The id -1 stands for the diamond; the others are dish types.
        card.Show(id == -1 ? ResourceManager::LoadSprite("Currency", "Diamond")
                           : ResourceManager::LoadSprite("Upgrade", static_cast<DishType>(id)));
        card.Turn(false, 0);
    }
    countdown.Kill();
    countdown = Routines::StartFor(this, Countdown(), Segment::Real);
}

Routine UIMiniGame::Countdown() {
    const float warning = DataManager::Live->GameConfig.TimeWarning;
    // Parts of a second are cut off, so 30.8 counts down from 30. With 0 or less the window hides
    // at once.
    for (int left = static_cast<int>(Asked.Seconds); left > 0; left--) {
        txtTime->Set(MathExtension::ShowTime(TimeSpan::FromSeconds(left)));
        const bool hurry = static_cast<float>(left) <= warning;
        txtTime->SetColor(hurry ? Theme::Red.Top : Theme::Green.Top);
        if (hurry) Tweens::Scale(&txtTime->Host(), {1, 1}, 0.5f).From({1.4f, 1.4f}).RealTime();
        co_yield Seconds(1);
    }
    Hide();
}

void UIMiniGame::Open(int card) {
    DataMiniGame& data = cards[static_cast<size_t>(card)];
    UICardWoman& turned = *(*items)[card];
    // A card already face up is ignored; otherwise tapping the same card twice would make a pair
    // with itself.
    if (locked || turned.Up() || data.isOpen) return;
    turned.Turn(true);
    AudioManager::Play("Card_Common");
    if (late == -1) {
        // The diamond has no partner and counts at once when it is the first card of a move.
        // Turned as the second, it differs from the waiting card and both go back.
        if (data.Id != -1) {
            late = card;
            return;
        }
        data.isOpen = true;
        turned.Shine(true);
        diamonds = DataManager::Live->GameConfig.BaseDiamondWonder;
        AudioManager::Play("SoundSpecial");
        return Finish();
    }
    // The waiting card is released before the comparison, so the next tap starts a new pair
    // whatever the result.
    const int first = std::exchange(late, -1);
    DataMiniGame& other = cards[static_cast<size_t>(first)];
    if (data.Id != other.Id) {
        Routines::StartFor(this, TurnBack(first, card), Segment::Real);
        return;
    }
    data.isOpen = other.isOpen = true;
    couples++;
    for (int found : {first, card}) (*items)[found]->Shine(true);
    AudioManager::Play("Levelup");
    Finish();
}

Routine UIMiniGame::TurnBack(int first, int second) {
    // While two wrong cards lie open, other taps are ignored, so no third card joins them.
    locked = true;
    co_yield Seconds(DataManager::Live->GameConfig.TimeFlipCard);
    for (int card : {first, second}) (*items)[card]->Turn(false);
    locked = false;
}

void UIMiniGame::Finish() {
    if (!std::ranges::all_of(cards, &DataMiniGame::isOpen)) return;
    // The countdown is stopped so that it cannot hide the window before the last card is seen. Its
    // handle is used again, which lets OnHide stop this routine as well.
    countdown.Kill();
    countdown = Routines::StartFor(this, ShowAll(), Segment::Real);
}

// The last card has to be seen.
Routine UIMiniGame::ShowAll() {
    co_yield Seconds(1);
    Hide();
}

void UIMiniGame::OnHide() {
    countdown.Kill();
    const GameConfig& config = DataManager::Live->GameConfig;
    // The base sum is paid even without a pair. With a base of 100, an upgrade value of 50, 3
    // pairs, a coin ratio of 2 and a request ratio of 1.5, it is (100 + 300) * 1.5 = 600.
    const double coins =
        (config.BaseCoinWonder + Registry::Machines.AllCurrencyUpgrade() * couples * config.RatioCoinWonder) *
        Asked.Ratio;
    // The callback is taken out once and then either travels on to the reward window or is called
    // here, never both.
    Callback<> closed = std::exchange(Asked.Closed, {});
    if (coins > 0 || diamonds > 0)
        MainGameScene::S()->Show<UIMiniGameReward>({Asked.Special, coins, diamonds, closed});
    else
        closed();
}

// --- The reward.

void UIMiniGameReward::Init() {
    btnTriple->SellForAd("R_SpecialSkillWatchAd", {this, &UIMiniGameReward::Triple});
}

void UIMiniGameReward::OnShow() {
    // Begin comes before the two prizes, as in the card draw. They are passed to Win on showing,
    // so Claim has nothing left to do but hide.
    Begin(Asked.Special);
    Win({Utils::SetCurrency(), Asked.Coins});
    Win({CurrencyType::Diamond, Asked.Diamonds});
    AudioManager::Play("SoundSpecial");
}

void UIMiniGameReward::Fill() {
    txtDesc->SetTerm("Well remembered!");
    currency->Set(Utils::SetCurrency());
    // The first Set gives the currency, this one the amount.
    currency->Set(Asked.Coins);
    diamond->SetActive(Asked.Diamonds > 0);
    diamond->Set(CurrencyType::Diamond);
    diamond->Set(Asked.Diamonds);
    btnTriple->SetActive(OffersAds());
    btnTriple->SetLabel(Terms::Translate("Claim") + " X3");
}

// Only the diamonds of this game are logged as those of an ad.
const char* UIMiniGameReward::LocationOfMore(const CurrencyData& prize) const {
    return prize.Type == CurrencyType::Diamond ? UIPrize::LocationOfMore(prize) : "SkillSpecial";
}

void UIMiniGameReward::Claim() {
    Hide();
}
