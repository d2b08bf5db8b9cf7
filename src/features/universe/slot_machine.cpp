/*
 * Draws three rows of the pay table at random, judges them by their equal symbols and turns them
 * into rewards converted for the world being played. Pull ties this together: symbols, line and
 * rewards are fixed first, then the price is paid, and after that the race moves on and the
 * rewards are given. The outcome is complete when Pull returns, so a scene has nothing left to
 * decide.
 */
#include "features/universe/slot_machine.h"

#include <algorithm>

#include "platform/devices/store.h"
#include "platform/random.h"
#include "save/datasave_manager.h"
#include "save/journeys/race_event_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/currency_utils.h"
#include "save/purse/deal.h"
#include "save/purse/user_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
const std::vector<RewardsSlotMachineEntity>& PayTable() {
    return DataManager::Base->RewardsSlotMachine.List;
}
// Sums grow with what the restaurant earns.
LootData OfHere(const LootData& reward) {
    LootData here = reward;
    Utils::ConvertCurrencyUniverse(here);
    const auto* currency = here.As<CurrencyData>();
    // Universe sums and plain coins both count as money and grow with income; other rewards, such
    // as clovers, leave with just the conversion above.
    const bool coins =
        currency && (currency->Type == CurrencyType::Universe || currency->Type == CurrencyType::Coin);
    return coins ? Granting::OfIncome(Utils::GetCoinToUniverse(here)) : here;
}
}  // namespace

LootData SlotMachine::Symbol(int symbol) {
    const LootData& pair = PayTable()[static_cast<size_t>(symbol)].Double;
    const auto* currency = pair.As<CurrencyData>();
    const bool coins = currency && currency->Type == CurrencyType::Universe;
    return coins ? CurrencyData{UniverseSlot::Played().Coin, 1} : pair;
}

double SlotMachine::Cost(int times) {
    return DataManager::Live->GameConfig.BuyTicketMachine * times;
}

bool SlotMachine::CanPull() {
    return DataManager::Save->User.Balance(UniverseSlot::Played().Ticket) >= Cost(1);
}

std::array<int, 3> SlotMachine::Draw() {
    std::array<int, 3> symbols{};
    for (int& symbol : symbols) symbol = Random::IntBelow(0, static_cast<int>(PayTable().size()));
    return symbols;
}

int SlotMachine::LineOf(const std::array<int, 3>& symbols) {
    const auto [a, b, c] = symbols;
    // 4, 2, 4 is a pair by a == c and gives 4; 1, 2, 2 gives 2; three different symbols give -1.
    return a == b || a == c ? a : b == c ? b : -1;
}

std::vector<LootData> SlotMachine::TallyScore(const std::array<int, 3>& symbols) {
    const auto [a, b, c] = symbols;
    const int line = LineOf(symbols);
    if (a == b && b == c) return {OfHere(PayTable()[static_cast<size_t>(a)].Trippel)};
    std::vector<LootData> rewards;
    // Two clovers would be the line themselves, so at most one is paid here: 5, 2, 2 brings a
    // clover and the pair of 2.
    if (line != LeafClover && std::ranges::count(symbols, LeafClover))
        rewards.push_back(OfHere(CurrencyData{CurrencyType::LeafClover, 1}));
    if (line >= 0) rewards.push_back(OfHere(PayTable()[static_cast<size_t>(line)].Double));
    if (rewards.empty()) rewards.push_back(OfHere(CurrencyData{CurrencyType::Universe, 1}));
    return rewards;
}

std::optional<Pulled> SlotMachine::Pull(int times) {
    const UniverseSlot& slot = UniverseSlot::Played();
    Pulled pulled;
    pulled.Symbols = Draw();
    pulled.Line = LineOf(pulled.Symbols);
    const std::vector<LootData> won = Granting::Prepare(Utils::Multiple(TallyScore(pulled.Symbols), times));
    const Deal pull{
        .Price = CurrencyData{slot.Ticket, Cost(times)}, .Location = "Universe", .LocationId = "SlotMachine"};
    Store::Batch all;
    // A payment that fails leaves before the race and the rewards are touched, and the draw is
    // dropped.
    if (!pull.Close()) return std::nullopt;
    slot.Race.CalculatorYou(times);
    slot.Race.Save();
    pulled.Won = Granting::Give(won, "SlotMachine", "SlotMachine");
    return pulled;
}
