// Skills that end with a window: a box to open, a game to play.
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/specials.h"
#include "features/specials/skills/lights.h"
#include "features/specials/skills/signs.h"
#include "features/specials/skills/skills.h"
#include "platform/random.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/worker.h"
#include "save/purse/currency_utils.h"
#include "tables/config.h"

// --- A box.

GiftSkill::GiftSkill(Worker& worker, const std::vector<RateCurrencyData>& rewards, float base)
    : BaseSkill(worker), rewards(rewards), base(base) {}

// Star 4 moves chance about and adds none: what diamonds gain is taken from the other rewards in
// equal parts, so the sum of the rates stays the same. With rates of 10 for diamonds and 60 and 30
// for the rest, a star of 0.5 makes them 15, 57.5 and 27.5.
void GiftSkill::FavourDiamonds() {
    RegisterApplyStar(4, Callback<const SkillData&>(this, [this](const SkillData& star) {
                          float gained = 0, others = 0;
                          for (RateCurrencyData& reward : rewards) {
                              if (reward.Currency.Type != CurrencyType::Diamond) {
                                  others++;
                                  continue;
                              }
                              // Summed before the rate grows, or the gain would be reckoned from
                              // the new rate.
                              gained += reward.Rate * star.Value;
                              reward.Rate *= 1 + star.Value;
                          }
                          for (RateCurrencyData& reward : rewards)
                              if (reward.Currency.Type != CurrencyType::Diamond)
                                  reward.Rate -= gained / others;
                      }));
}

void GiftSkill::Play() {
    BaseSkill::Play();
    ShowChat(true);
    PutLight(loan, *worker,
             {Color::Hex(0x143C2A), Color::Hex(0x5A1F30), {Color::Hex(0xF2564D), Color::Hex(0x7ED04B)}});
    // The prize is drawn now and copied into the lambda below, as the box is tapped after Play has
    // returned. Coins are scaled: a value of 2, with 100 from AllCurrency(), a ratio of 1.5 and a
    // base of 50, gives 350.
    CurrencyData prize = Random::PickBy(rewards, &RateCurrencyData::Rate)->Currency;
    if (prize.Type == CurrencyType::Coin)
        prize = {Utils::SetCurrency(), prize.Value * Registry::Machines.AllCurrency() * ratioValue + base};
    PutBox(loan, worker->Host().Position() + Vec2{0.9f, 0},
           loan.Then<Object&>([this, prize] { Open(prize); }));
    loan.Start(Expire());
}

// Nobody has opened the box.
Routine GiftSkill::Expire() {
    co_yield Seconds(ExitTime());
    Complete();
}

void GiftSkill::Open(const CurrencyData& prize) {
    // The loan goes back before the window opens; from then on the window's callback ends the
    // skill.
    loan.Return();
    MainGameScene::S()->Show<UIOpenChestSkill>({Id(), prize, {this, &BaseSkill::Complete}});
}

SpecialSkill3::SpecialSkill3(Worker& worker) : GiftSkill(worker, Config().RewardKorrin, Config().BaseKorrin) {
    FavourDiamonds();
}
SpecialSkill11::SpecialSkill11(Worker& worker)
    : GiftSkill(worker, Config().RewardSanta, Config().BaseSanta) {}

// --- Games.

SpecialSkill6::SpecialSkill6(Worker& worker) : GiftSkill(worker, Config().RewardShiba, 0) {
    FavourDiamonds();
}

// Goes past GiftSkill::Play to the base, so there is no box, no light and no Expire. The window
// gets the whole list of rewards instead of one prize.
void SpecialSkill6::Play() {
    BaseSkill::Play();
    MainGameScene::S()->Show<UICardFlip>({Id(), rewards, {this, &BaseSkill::Complete}});
}

void SpecialSkill10::Play() {
    BaseSkill::Play();
    std::vector<int> dishes, cards;
    for (DishType type : EnumValues<DishType>())
        if (Sprites::Has("Upgrade", EnumName(type))) dishes.push_back(static_cast<int>(type));
    Random::Shuffle(dishes);
    // Nine cards in all: if the shuffle puts 7, 2, 9 and 4 in front, they are 7 7 2 2 9 9 4 4 -1.
    // At least four dishes need an Upgrade sprite, as the first four entries are read.
    constexpr size_t pairs = 4;
    for (size_t i = 0; i < pairs; i++) cards.insert(cards.end(), 2, dishes[i]);
    cards.push_back(-1);  // a diamond
    MainGameScene::S()->Show<UIMiniGame>({Id(), ExitTime(), ratioValue, cards, {this, &BaseSkill::Complete}});
}

void SpecialSkill23::Play() {
    BaseSkill::Play();
    MainGameScene::S()->Show<UIMiniGameEasterEgg>({{this, &BaseSkill::Complete}});
}
