#pragma once
// Special staff: their cards, what their skills ask or pay, and those who come to help for a while.
#include "app/screens/requests/request.h"
#include "core/cells.h"
#include "platform/owner.h"
#include "save/staff/helper_save.h"
#include "save/staff/humans_save.h"

// --- Cards.

// One of the special staff, with the skill and all stars.
template <>
struct Request<class UIIntroduceSpecial> {
    int Id;
    int MilestoneStar = 0, Star = 0;
    Callback<> Invite{};    // sends an invitation to help; none: can't be invited
    std::string Name{};     // the name of a helper
    bool ShowOnly = false;  // above all other windows
};

// A card that the player has got, as it was then. Somebody without a star is introduced first.
struct OpenSpecial {
    HumanSave Card;
    bool Skip = false;  // what is still to be shown can be skipped
};
template <>
struct Request<class UIOpenSpecialNew> : OpenSpecial {};
template <>
struct Request<class UIOpenSpecialOld> : OpenSpecial {};

// --- Skills. The callback ends the skill, or goes on with it, when the window has closed.

template <>
struct Request<class UIPopupMarenka> {
    int Special;
    Callback<> Closed;
};
struct SkillCoins {
    int Special;
    double Coins;
    Callback<> Closed;
};
template <>
struct Request<class UIPopupSkill> : SkillCoins {};
template <>
struct Request<class UIPopupSpider> : SkillCoins {};
template <>
struct Request<class UIOpenChestSkill> {
    int Special;
    CurrencyData Prize;
    Callback<> Closed;
};
template <>
struct Request<class UICardFlip> {
    int Special;
    std::vector<RateCurrencyData> Rewards;  // coins as multiples of the income
    Callback<> Closed;
};
template <>
struct Request<class UIMiniGame> {
    int Special;
    float Seconds, Ratio;
    std::vector<int> Cards;  // two of each dish, and -1 for a diamond
    Callback<> Closed;
};
template <>
struct Request<class UIMiniGameReward> {
    int Special;
    double Coins, Diamonds;
    Callback<> Closed;
};
template <>
struct Request<class UIMiniGameEasterEgg> {
    Callback<> Closed;
};

// The player chooses a dish for the skill, or nothing.
template <>
struct Request<class UIChoose> {
    Ref<class DishSkill> Skill;
    Callback<int> Chosen;
    Callback<> Nothing;
};
// What the skill does to that dish, and how long.
template <>
struct Request<class UIApply> {
    Ref<class DishSkill> Skill;
};

// --- Helpers.

template <>
struct Request<class UIHelper> {
    Callback<> Closed;  // nobody was invited
};
// A helper who would like to stay.
template <>
struct Request<class UIInfoHelper> {
    HelperData Helper;
    Callback<> Closed;  // the helper leaves
};
