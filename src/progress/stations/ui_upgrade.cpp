/*
 * Sells levels of an open station and shows what the next one brings. While the button is pressed,
 * its listener asks ConditionUpgrade and runs ActionUpgrade, which pays, raises the station, fills
 * the window again and tells the listeners. An ad goes through Earned instead and raises several
 * levels without payment. Levels and the milestone index in Reward count from zero, with Reward at
 * -1 before the first milestone, so much of the arithmetic here adds one.
 */
#include "progress/stations/ui_upgrade.h"

#include "app/blocks/button_long_press_listener.h"
#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/specials.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "platform/drawing/particles.h"
#include "platform/resource_manager.h"
#include "platform/screen/terms.h"
#include "platform/world/templates.h"
#include "progress/paying.h"
#include "progress/stations/active.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/base_skill.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "save/deeds.h"
#include "save/events/remote_config_save.h"
#include "save/machines_save.h"
#include "save/purse/currency_utils.h"
#include "save/purse/deal.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
std::string Glyph(CurrencyType type) {
    return ResourceManager::LoadSpriteAsset("Currency", Utils::GetCurrency(type));
}
// Whether the skill of a special helps this station just now.
bool Helps(int special, const Machines& station) {
    // There is no skill to ask while the special is not playing; that counts as no help.
    const BaseSkill* skill = Registry::Workers.IsSpecialPlaying(special);
    return skill && skill->HelpedDish() == station.Data.Dish.Id;
}
}  // namespace

void UIUpgrade::OnCreate() {
    StationPopup::OnCreate();
    const GameConfig& config = DataManager::Live->GameConfig;
    hold = btnUpgrade->Host().Add<ButtonLongPressListener>();
    hold->SetTime(config.TimeDelayPress.x, config.TimeDelayPress.y, config.DecreaseDelayPress);
    hold->Set({this, &UIUpgrade::ActionUpgrade}, [this] { return ConditionUpgrade(); });
    imgDish->Round = true;
    evtShowUpgrade.AddListener({this, &StationPopup::Open});
    evtShowBonus.AddListener({this, &UIUpgrade::Bonus});
    LookAgain({evtUpdateStar}, {this, &UIUpgrade::UpdateStar});
}

void UIUpgrade::Teach() {
    StationPopup::Teach();
    Tutorials::S().UI().ShowText(Terms::Translate("Upgrade your oven!"), &Frame());
}

void UIUpgrade::Fill() {
    MachineData& data = Station().Data;
    const auto& milestones = data.Entity->Milestone;
    // Reward is the index of the last milestone reached: -1 gives 0, the first one. Past the end
    // of the list the station is at its best.
    const auto next = static_cast<size_t>(data.Reward + 1);
    const bool best = next >= milestones.size();
    imgDish->Set("Upgrade", DishName());
    txtName->SetTerm("Dish/" + DishName());
    txtLevel->Set(Terms::Translate("Level") + " " + std::to_string(data.Level + 1));

    data.UpdatePrice();
    // RatePrice is a factor, so a rate of 1.05 on a price of 100 is a gain of 5, written with at
    // most one decimal.
    double price = data.Dish.Base, gain = price * (data.Entity->RatePrice - 1);
    // Rounded up, a small gain would promise more than comes.
    std::string more = gain < 10 ? Format("{0:0.#}", {gain}) : MathExtension::Show(gain);
    txtPrice->Set((Helps(SpecialStaff::Gullet, Station()) ? "⬆️" : Glyph(coin)) + " " +
                  MathExtension::Show(price) + (best ? "" : " <color=#2F7D1E>+" + more + "</color>"));
    txtTime->Set((Helps(SpecialStaff::Emberly, Station()) ? "🔥 " : "⏰ ") +
                 Format("{0:0.#}s", {data.GetCookingTime()}));

    // The bar runs from the last milestone to the next. With milestones 9 and 24, Reward 0 and
    // Level 14 it shows 5 / 15, and the label names level 25, since players count from one. At the
    // best level it starts from -1, so Level 24 gives 25 / 25, a full bar.
    const int from = best              ? -1
                     : data.Reward < 0 ? 0
                                       : milestones[next - 1],
              to = best ? milestones.back() : milestones[next], done = data.Level - from, all = to - from;
    barMilestone->Set(static_cast<float>(done) / static_cast<float>(all));
    barMilestone->SetPaint(best ? Theme::Green : Theme::Yellow);
    barMilestone->SetLabel(Terms::Translate(best ? "Maximum level" : "Next star at level {0}", {to + 1}));
    barMilestone->SetText(Format("{0} / {1}", {done, all}));
    const std::vector<CurrencyData> gifts = Gifts();
    barMilestone->SetReward(gifts.empty() ? "⭐" : Glyph(gifts.front().Type));
    btnTip->SetActive(!gifts.empty());
    // A tip left open would still list the gifts of the milestone before.
    txtTip->SetActive(false);
    UpdateStar();
    UpdateFace();
}

void UIUpgrade::UpdateFace() {
    bool best = Station().IsMaxLevel();
    btnUpgrade->SetLabel(Terms::Translate(best ? "Max" : "Upgrade"));
    // Near the top an ad brings less than its full number: with 5 levels for an ad and 2 left, the
    // button promises +2.
    btnAd->SetLabel(Terms::Translate("Watch ad") + " +" +
                    std::to_string(std::min(DataManager::Live->GameConfig.LevelUpgradeWithAd,
                                            Station().Data.Entity->Milestone.back() - Station().Data.Level)));
    SetPrice(best ? 0 : Station().Data.GetUpgrade());
    // Comes after SetPrice, so that the price with the arrow is the one that stays on the button.
    if (!best && Helps(SpecialStaff::Hush, Station()))
        btnUpgrade->SetPrice("IconCurrency", "ArrowDown", MathExtension::Show(Station().Data.GetUpgrade()));
    btnAd->SetActive(Active::OffersAd(Station()));
    // This also runs when the purse changes, so a hold that had run out of coins can continue once
    // the next level is affordable.
    if (!best && Paying::Has(coin) >= Station().Data.GetUpgrade()) hold->GoOn();
}

// Stars stand in rows; a full row gives way to the next, if there is one.
void UIUpgrade::UpdateStar() {
    if (!IsShow()) return;
    // With 7 milestones and rows of 3, reaching 3 moves on to row 1 with none of its stars lit,
    // and reaching 7 shows row 2 with its single star lit. Capping at all - 1 keeps the last row
    // in view when every star is reached; the lower bound of 1 on the length prevents a division
    // by zero.
    int all = static_cast<int>(Station().Data.Entity->Milestone.size()), reached = Station().Data.Reward + 1;
    int length = std::max(DataManager::Live->GameConfig.MaxStars, 1),
        row = std::min(reached, all - 1) / length;
    stars->Set(row, std::min(length, all - row * length), reached - row * length);
    AudioManager::Play("Upgrade_A");
}

// A bonus floats up from the station with a sign that tells how it counts: a Profit of 2 reads x2,
// a Machine of 1 reads +1, other types show the bare number.
void UIUpgrade::Bonus(const UpgradeMachineData& data) {
    if (!IsShow()) return;
    std::string sign = data.Type == UpgradeMachineType::Profit    ? "x"
                       : data.Type == UpgradeMachineType::Machine ? "+"
                                                                  : "";
    FloatUp(sign + Format("{0} ", {data.Value}) + Terms::Translate(EnumName(data.Type)));
}

// Outside the normal mode the gift is a fixed number of socks, and that only while the event is
// on. In the normal mode the diamonds of the next milestone are collected, and event points join
// them only if there are any diamonds. An empty list hides the tip button and puts a star on the
// bar.
std::vector<CurrencyData> UIUpgrade::Gifts() const {
    const auto next = static_cast<size_t>(Station().Data.Reward + 1);
    const auto& rewards = Station().Data.Entity->Reward;
    if (next >= rewards.size()) return {};
    if (DataManager::Save->Mode != GameMode::Normal) {
        if (!DataManager::Save->RemoteConfig.CheckGameModeEventUniverse(Universe::Noel_New)) return {};
        return {{CurrencyType::Sock, static_cast<double>(DataManager::Live->GameConfig.ValuePointNoel_New)}};
    }
    std::vector<CurrencyData> gifts;
    for (const UpgradeMachineData& reward : rewards[next])
        if (reward.Type == UpgradeMachineType::Diamond)
            gifts.push_back({CurrencyType::Diamond, static_cast<double>(reward.Value)});
    if (!gifts.empty()) std::ranges::copy(Machines::EventPoints(), std::back_inserter(gifts));
    return gifts;
}

void UIUpgrade::ClickToolTip() {
    std::string text;
    // Built anew at each tap, for example two gifts side by side with one space between them; the
    // same tap then opens or closes the tip.
    for (const CurrencyData& gift : Gifts())
        text += (text.empty() ? "" : " ") + Glyph(gift.Type) + Format(" {0}", {gift.Value});
    txtTip->Set(text);
    txtTip->SetActive(!txtTip->Host().ActiveSelf());
}

// Asked before a level is bought. False refuses the purchase; at the highest level it also tells
// the player and posts an event.
bool UIUpgrade::ConditionUpgrade() {
    if (!IsShow()) return false;
    const double price = Station().Data.GetUpgrade();
    // A finger that has bought levels is not told that there is no money for another.
    if (!Station().IsMaxLevel())
        return hold->Acted() > 0 ? Paying::Has(coin) >= price : Paying::Check(coin, price);
    Toast("Maximum upgrade");
    PostEvent<EventID::MaxUpdateMachine>();
    return false;
}

void UIUpgrade::ActionUpgrade() {
    Machines& station = Station();
    auto& records = *DataManager::Save;
    // The price is read before the station rises, since the next level has a price of its own.
    Deal deal{.Price = CurrencyData{coin, station.Data.GetUpgrade()},
              .Location = "MachineInMap",
              .LocationId = Paying::LocationId("Upgrade", station.Data.Entity->Id)};
    // The level is raised and flushed as part of the deal. If Close returns false, the window, the
    // lesson and the listeners hear nothing of it.
    auto rise = [&] {
        station.Upgrade(false);
        records.Machine->Flush();
    };
    if (!deal.Close(rise)) return;
    Fill();
    // The count is not zero just when the new level is itself a milestone, and then confetti flies
    // instead of sparkles.
    ShowEffect(std::ranges::count(station.Data.Entity->Milestone, station.Data.Level));
    Tutorials::S().Next(Lesson::RaiseStation, {2});
    evtUpgradeMachine.Raise(station.Data);
    records.Happened(Deed::ImproveStation);
}

void UIUpgrade::ShowEffect(bool milestone) {
    // Quick presses would pile up effects, so a new one replaces the last. The reference is empty
    // if that one has already gone.
    if (effect) effect->Destroy();
    effect = ::Object::New("effect", &imgDish->Host());
    effect->Add<Particles>(milestone ? ParticleRule::Confetti() : ParticleRule::Sparkles());
    PoolManager::Despawn(effect, 3);
}

void UIUpgrade::UpgradeWithAd() {
    WatchAd("R_UpgradeWatchAd");
}

void UIUpgrade::UpgradeMachineByLevel(Machines& station, int levels) {
    // Stops at the highest level even if levels remain: 5 offered with 2 left makes two rounds.
    // The event goes out once for each level, so listeners can follow them one by one.
    for (; levels > 0 && !station.IsMaxLevel(); levels--) {
        station.Upgrade(false);
        evtUpgradeMachine.Raise(station.Data);
    }
}

void UIUpgrade::UpdateMax() {
    // The last milestone is used as a number of levels large enough from any start; the loop
    // itself stops at the top.
    UpgradeMachineByLevel(Station(), Station().Data.Entity->Milestone.back());
}

// Works on the station the ad was watched for, not on the one shown. The batch holds the new
// levels and the mark for the ad together, and the window closes only if it still shows this
// station.
void UIUpgrade::Earned(Machines& station) {
    Store::Batch all;
    UpgradeMachineByLevel(station, DataManager::Live->GameConfig.LevelUpgradeWithAd);
    station.Save()->SetLevelUpWithAd();
    DataManager::Save->Machine->Save();
    if (station.IsMaxLevel()) {
        Toast("Maximum upgrade");
        PostEvent<EventID::MaxUpdateMachine>();
    }
    if (IsShow() && &station == &Station()) Hide();
}
