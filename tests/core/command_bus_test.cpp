/*
 * Checks that a command bus answers with what the registered handler returns, and with 0 both when
 * there is no handler and when the handler throws, so the failure does not reach the caller.
 */
#include "core/command_bus.h"

#include <gtest/gtest.h>

namespace {
struct Add : ICommand<int> {
    int A, B;
    Add(int a, int b) : A(a), B(b) {}
};
struct Adder : ICommandHandler<Add> {
    int Execute(const Add& add) override {
        if (add.A < 0) throw std::runtime_error("too small");
        return add.A + add.B;
    }
};

TEST(CommandBus, OneHandlerAnswersAndItsFailureIsItsOwn) {
    CommandBus bus;
    EXPECT_EQ(bus.Execute(Add(1, 2)), 0);
    bus.Register<Add>(std::make_shared<Adder>());
    EXPECT_EQ(bus.Execute(Add(1, 2)), 3);
    EXPECT_EQ(bus.Execute(Add(-1, 2)), 0);
}
}  // namespace
