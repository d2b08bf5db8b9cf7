/*
 * Tests small building blocks of the platform: enumerations and structs that know their own names,
 * callbacks tied to an owner, the order of a dictionary and the calendar. The sample types at the
 * top are described with the macros under test, and the tests share no state.
 */
#include "platform/describe.h"

#include <gtest/gtest.h>

#include <string>

#include "platform/datetime.h"
#include "platform/dictionary.h"
#include "platform/owner.h"

namespace {
ENUM(Fruit, Apple, Pear = 1000, Plum)
struct Base {
    int A = 1;
};
MEMBERS(Base, A)
struct Basket : Base {
    ::std::string Name = "x";
    double Weight = 2;
};
MEMBERS_OF(Basket, Base, Name, Weight)
struct Empty {};
MEMBERS(Empty)

struct Counter : Owner {
    int Sum = 0;
    void Add(int n) { Sum += n; }
    void Tick() { Sum++; }
};
}  // namespace

TEST(Describe, EnumerationsKnowTheirNamesAndValues) {
    EXPECT_EQ(EnumName(Fruit::Plum), "Plum");
    EXPECT_EQ(EnumParse<Fruit>("Plum"), Fruit(1001));
    EXPECT_EQ(EnumParse<Fruit>("Fig"), std::nullopt);
    // 7 lies in the gap between Apple, 0, and Pear, 1000; a value without a name gives an empty
    // text.
    EXPECT_EQ(EnumName(Fruit(7)), "");
    EXPECT_EQ(EnumValues<Fruit>().size(), EnumCount<Fruit>);
    static_assert(EnumCount<Fruit> == 3);
}

TEST(Describe, MembersAreVisitedBaseFirst) {
    std::string names;
    ForEachMember<Basket>([&](std::string_view name, auto member) {
        Basket basket;
        (void)(basket.*member);
        names += std::string(name) + ",";
    });
    EXPECT_EQ(names, "A,Name,Weight,");
    EXPECT_EQ(TypeName<Basket>(), "Basket");
    // No members is still a description; Counter has no such line and therefore is not Described.
    static_assert(Described<Empty> && !Described<Counter>);
}

TEST(Owner, CallbacksAreEqualByOwnerAndMemberAndDieWithTheOwner) {
    auto counter = std::make_unique<Counter>();
    Ref<Counter> ref = counter.get();
    // Tick takes no number, yet fits a Callback<int>, which drops the argument. So add(5) and
    // tick(5) make 5 + 1 = 6.
    Callback<int> add(counter.get(), &Counter::Add), tick(counter.get(), &Counter::Tick);
    EXPECT_EQ(add, Callback<int>(counter.get(), &Counter::Add));
    EXPECT_FALSE(add == tick);
    int captured = 0;
    Callback<int> lambda(counter.get(), [&captured](int n) { captured += n; });
    EXPECT_FALSE(lambda == add);
    add(5), tick(5), lambda(3);
    EXPECT_EQ(counter->Sum, 6);
    EXPECT_EQ(captured, 3);
    counter.reset();
    EXPECT_FALSE(ref);
    EXPECT_TRUE(add.Expired());
    // Calling after the owner's end is allowed and does nothing: captured stays 3.
    add(5), lambda(3);
    EXPECT_EQ(captured, 3);
}

TEST(Dictionary, RefillsFreedSlotsLastFirst) {
    Dictionary<int, std::string> words;
    for (int i = 0; i < 4; i++) words.Add(i, std::to_string(i));
    // Slot 2 is freed last and refilled first: 7 goes there, 8 into slot 1, and 9 to the end,
    // which reads 0, 8, 7, 3, 9.
    words.Remove(1), words.Remove(2);
    words[7] = "7";
    words[8] = "8";
    words[9] = "9";
    std::string order;
    for (auto& entry : words) order += entry.Value;
    EXPECT_EQ(order, "08739");
    EXPECT_FALSE(words.Add(7, "again"));

    std::string* kept = words.Find(7);
    // 90 more entries must not move the old ones, so pointers from Find stay valid while the
    // dictionary grows.
    for (int i = 10; i < 100; i++) words[i];
    EXPECT_EQ(words.Find(7), kept);
}

TEST(DateTime, CountsFromYearOne) {
    EXPECT_EQ(DateTime::Utc(1, 1, 1).Ticks, 0);
    EXPECT_EQ(DateTime::Utc(1970, 1, 1).Ticks, DateTime::UnixEpoch);
    // The last second of a leap day, the 366th day of a leap year that 400 divides, and the day
    // after February in a common year.
    for (DateTime day :
         {DateTime::Utc(2024, 2, 29, 23, 59, 59), DateTime::Utc(2000, 12, 31), DateTime::Utc(1, 3, 1)}) {
        auto [y, m, d, h, min, s] = day.Split();
        EXPECT_EQ(DateTime::Utc(y, m, d, h, min, s), day);
    }
}
