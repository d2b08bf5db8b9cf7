/*
 * Follows rows through a pool by comparing pointers and by counting how often the maker runs.
 */
#include "toolbox/pooling.h"

#include <gtest/gtest.h>

#include "platform/world/engine.h"

namespace {
struct Row : Component {};

TEST(Pooling, ReusesRowsAndNeverHandsOneOutTwice) {
    int made = 0;
    Pooling<Row> pool;
    EXPECT_EQ(pool.Get(), nullptr);
    Object* list = Object::New("list");
    pool.Set([&](Object* parent) { return Object::New(std::to_string(made++), parent)->Add<Row>(); }, list);

    Row *a = pool.Get(), *b = pool.Get(), *c = pool.Get();
    // One row, a, stays in use; c is then handed out before b.
    pool.Release(1);
    EXPECT_EQ(pool.Count(), 1);
    EXPECT_FALSE(c->Host().ActiveSelf());
    EXPECT_EQ(pool.Get(), c);
    EXPECT_EQ(pool.Get(), b);

    pool.Release(a);
    pool.Release(a);
    EXPECT_EQ(pool.Get(), a);
    // Had the double release listed a twice, this would be a again.
    Row* d = pool.Get();
    EXPECT_NE(d, a);
    // d is the fourth row, at index 3. Index 4 has no row, and with -1 none is made.
    EXPECT_EQ(pool.Get(3, -1), d);
    EXPECT_EQ(pool.Get(4, -1), nullptr);

    // Rows that went with something else are forgotten.
    pool.Release(d);
    d->Host().Destroy();
    EXPECT_NE(pool.Get(), d);
    EXPECT_EQ(made, 5);

    pool.Clear();
    Engine::Step();
    EXPECT_TRUE(list->Children().empty());
    Engine::Reset();
}
}  // namespace
