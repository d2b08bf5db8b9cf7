/*
 * Deals rewards among a grid of twenty eggs and lets the player smash as many as there are
 * hammers. Each opening of the window draws one nest, pads it with blanks and shuffles it. A click
 * goes from the egg to the window's Hit, which spends a hammer, gives the reward and only then
 * starts the egg's breaking routine, so the picture lags behind the purse. At zero hammers the
 * counter gives way to the claim button.
 */
#include "features/specials/games/ui_mini_game_easter_egg.h"

#include "app/blocks/burst.h"
#include "app/blocks/ui_item.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "art/pen.h"
#include "core/math_extension.h"
#include "platform/random.h"
#include "platform/world/time.h"
#include "save/purse/currency_utils.h"
#include "save/purse/granting.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
constexpr int EGG_AMOUNT = 20;

// One of the nests of a group.
const std::vector<LootData>& DrawNest() {
    // The group is picked before the nest, so Rate weighs a nest only against the others of its
    // own group.
    const auto& groups = DataManager::Base->MiniGameEasterEgg.DictEgg;
    const auto& nests = *groups.Find(*Random::Pick(groups.Keys()));
    return Random::PickBy(nests, &MiniGameEggEntity::Rate)->Rewards;
}
}  // namespace

// --- An egg.

void UIMiniGameItemEgg::SetData(std::optional<LootData> newReward) {
    reward = std::move(newReward);
    // The same eggs are dealt again at the next opening, so a smashed one has to become whole
    // here.
    broken = cracked = false;
    hit = -1;
}

void UIMiniGameItemEgg::OnClick() {
    OnHit(getIndex());
}

// The two flags split the hit in time: broken shuts out a second tap at once, while cracked
// switches the picture 0.7 seconds later, after the shake, the sound and the shells.
Routine UIMiniGameItemEgg::Break() {
    broken = true;
    hit = Time::Real();
    co_yield Seconds(0.5);
    AudioManager::Play("EggCrack");
    ParticleRule shells = ParticleRule::Confetti();
    shells.Count = 14;
    Burst(Host(), shells);
    co_yield Seconds(0.2);
    cracked = true;
    found.Fly(&Host());
}

std::string UIMiniGameItemEgg::Says() const {
    return !cracked ? "egg" : reward ? reward->Text() : "";
}

void UIMiniGameItemEgg::Draw(Painter& painter) {
    constexpr std::array colors{Paint{Color::Hex(0xF7B7D0), Color::Hex(0xE98BB0), Color::Hex(0xFFF3C4)},
                                Paint{Color::Hex(0x8FE0E8), Color::Hex(0x4FB8C8), Color::Hex(0xFFFFFF)},
                                Paint{Color::Hex(0xFFE070), Color::Hex(0xF7A81B), Color::Hex(0xF2564D)},
                                Paint{Color::Hex(0xC6E89A), Color::Hex(0x7EBB48), Color::Hex(0xFFD447)}};
    // Four colours repeat over the grid: egg 5 takes entry 1, as do eggs 1 and 9.
    const Paint& paint = colors[static_cast<size_t>(getIndex()) % colors.size()];
    // All sizes below are for an egg 150 wide; a cell of 300 doubles them.
    Painter::Zoom size(painter, Host().Size.x / 150);
    Pen pen(painter);
    pen.Oval(0, 74, 110, 22, Theme::Ink.Faded(0.15f));
    if (!cracked) {
        // Has a meaning only once the egg is hit. The shake then swings between -10 and 10 about
        // eight times a second, and the hammer slides from x 44 to 14 within a sixth of a second.
        const float since = static_cast<float>(Time::Real() - hit);
        float shaken = broken ? 10 * std::sin(since * 50) : 0;
        Painter::Scope egg(painter, {}, {1, 1}, shaken);
        pen.Oval(0, 0, 116, 144, {paint.Top, paint.Bottom});
        pen.Box(-56, -8, 112, 16, paint.Lip);
        for (float x : {-32.f, 0.f, 32.f}) pen.Disc(x, 34, 8, paint.Lip);
        pen.Disc(-20, -40, 9, Theme::White.Faded(0.7f));
        if (broken) painter.Glyph("🔨", {44 - 30 * std::min(since * 6, 1.f), -50}, 90);
        return;
    }
    pen.Oval(0, 46, 116, 60, {paint.Top, paint.Bottom});
    pen.Oval(0, 30, 104, 30, Darker(paint.Bottom));
    if (!reward) return;
    DrawReward(painter, *reward, {0, -8}, 84);
    painter.Write(MathExtension::Show(reward->GetValue()), {0, 56},
                  {.Size = 34, .Ink = Theme::White, .Outline = 4, .OutlineColor = Theme::Ink});
}

// --- The game.

void UIMiniGameEasterEgg::Init() {
    grid->SetCount(EGG_AMOUNT);
    for (Panel* egg : grid->Cells())
        static_cast<UIMiniGameItemEgg*>(egg)->OnHit = {this, &UIMiniGameEasterEgg::Hit};
}

void UIMiniGameEasterEgg::OnShow() {
    hammers = DataManager::Live->GameConfig.HammerNumber;
    std::vector<std::optional<LootData>> hidden;
    // Each reward is a copy, because DrawNest hands out the tables' own list and the currency type
    // is rewritten below.
    for (LootData reward : DrawNest()) {
        auto* currency = reward.As<CurrencyData>();
        if (currency && currency->Type == CurrencyType::Coin) currency->Type = Utils::SetCurrency();
        hidden.emplace_back(Granting::OfIncome(std::move(reward)));
    }
    // A nest of 6 gets 14 blanks. One with more than twenty rewards stays whole until the shuffle,
    // so that chance decides which are left out.
    hidden.resize(std::max(hidden.size(), static_cast<size_t>(EGG_AMOUNT)));
    Random::Shuffle(hidden);
    for (int i = 0; i < EGG_AMOUNT; i++) (*grid)[i]->SetData(hidden[static_cast<size_t>(i)]);
    ShowHammers();
}

void UIMiniGameEasterEgg::ShowHammers() {
    currencyTxt->Set("🔨 " + std::to_string(hammers));
    currencyTxt->SetActive(hammers > 0);
    btnClaim->SetActive(hammers == 0);
}

void UIMiniGameEasterEgg::Hit(int egg) {
    UIMiniGameItemEgg& target = *(*grid)[egg];
    // Asked before the hammers are counted, so tapping a smashed egg costs nothing and brings no
    // message.
    if (target.Broken()) return;
    if (hammers < 1) return Toast("You're out of hammer");
    hammers--;
    ShowHammers();
    // The reward is given before the routine starts, so it doesn't depend on the breaking being
    // played to its end.
    if (const auto& reward = target.Reward()) target.Find(Loot::Give({*reward}, "EasterEggSkill", "Special"));
    Routines::StartFor(&target, target.Break(), Segment::Real);
}

void UIMiniGameEasterEgg::Claim() {
    Hide();
}

void UIMiniGameEasterEgg::OnHide() {
    // The callback is taken out before it runs, so the same request can't be answered twice.
    std::exchange(Asked.Closed, {})();
}
