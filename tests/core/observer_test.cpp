/*
 * Checks whom a posted event reaches, and in what order, when listeners come, go, fail or die.
 * Listeners append their letter to one shared log, so a single string shows who was called and
 * when. Post clears that log first, which makes each result stand for one event.
 */
#include "core/observer.h"

#include <gtest/gtest.h>

#include <functional>

namespace {
struct Listener : Owner {
    Listener(std::string& out, char letter) : out(out), letter(letter) {}
    void OnCurrency(CurrencyType type) {
        out += letter;
        out += EnumName(type);
        // Runs after the letter is written, so a listener that changes the list or throws here
        // still shows in the log.
        if (Then) Then();
    }
    void OnAny() { out += letter; }
    std::string& out;
    char letter;
    std::function<void()> Then;
};

class ObserverTest : public testing::Test {
  protected:
    void TearDown() override { Engine::Reset(); }
    std::string Post(CurrencyType type) {
        log.clear();
        PostEvent<EventID::ChangeCurrency>(type);
        return log;
    }
    // Declared before the listeners, which keep a reference to it.
    std::string log;
    Listener a{log, 'a'}, b{log, 'b'};
    Callback<CurrencyType> onA{&a, &Listener::OnCurrency}, onB{&b, &Listener::OnCurrency};
};

TEST_F(ObserverTest, ReachesWhoListenedWhenItWasPosted) {
    RegisterListener<EventID::ChangeCurrency>(onA);
    RegisterListener(EventID::ChangeCurrency, {&b, &Listener::OnAny});
    RegisterListener<EventID::ChangeCurrency>(onB);
    // In order of registration: aCoin, then b alone from OnAny, which gets no currency, then
    // bCoin.
    EXPECT_EQ(Post(CurrencyType::Coin), "aCoinbbCoin");

    a.Then = [&] {
        a.Then = nullptr;
        RemoveListener<EventID::ChangeCurrency>(onB);
        RemoveListener(EventID::ChangeCurrency, {&b, &Listener::OnAny});
        RegisterListener<EventID::ChangeCurrency>(onA);
    };
    // While this event is under way, a removes both entries of b and adds itself again. The event
    // still goes to those who listened when it was posted; the change shows with the next one,
    // where a answers twice.
    EXPECT_EQ(Post(CurrencyType::Coin), "aCoinbbCoin");
    EXPECT_EQ(Post(CurrencyType::Piggy), "aPiggyaPiggy");
    // Takes away one of the two entries of a, so it still answers once.
    RemoveListener<EventID::ChangeCurrency>(onA);
    EXPECT_EQ(Post(CurrencyType::Piggy), "aPiggy");
}

TEST_F(ObserverTest, AFailingOrDeadListenerStopsNobody) {
    auto gone = std::make_unique<Listener>(log, 'c');
    RegisterListener<EventID::ChangeCurrency>({gone.get(), &Listener::OnCurrency});
    RegisterListener<EventID::ChangeCurrency>(onA);
    RegisterListener<EventID::ChangeCurrency>(onB);
    // Destroyed while still registered. It must be skipped, so no c appears in the log.
    gone.reset();
    a.Then = [] { throw std::runtime_error("no purse"); };
    // The exception of a does not keep b from its turn; it ends up in the error log.
    EXPECT_EQ(Post(CurrencyType::Coin), "aCoinbCoin");
    EXPECT_NE(Log::Errors().find("no purse"), std::string::npos);
}
}  // namespace
