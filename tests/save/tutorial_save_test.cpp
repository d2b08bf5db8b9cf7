/*
 * Checks which lessons the tutorial record counts as done. One test sets a zone and level, empties
 * the list, saves, starts again and looks at what was filled in. The other begins with a full list
 * and follows which numbers three resets take out, each working on what the last one left.
 */
#include "save/tutorial_save.h"

#include "save/events/remote_config_save.h"
#include "save/events/rookie_save.h"
#include "save/fixture.h"
#include "save/map_save.h"

using Lessons = RecordsTest;

TEST_F(Lessons, OfMapsThatThePlayerHasLeftCountAsDone) {
    struct Case {
        // A number in neither list is not checked for that level.
        int Zone, Level;
        std::vector<int> Done, Due;
    };
    const Case cases[] = {
        {0, 0, {61, 62, 7}, {1, 2, 3, 5, 8, 31, 32, 41, 42}},
        {0, 1, {1, 2, 3, 5, 31, 32, 41, 42, 7}, {611, 8, 11, 15, 33}},
        {0, 2, {8, 611, 11, 15, 33}, {9, 10, 101, 12, 91, 94}},
        {0, 3, {10, 101, 102, 12, 91, 94}, {13, 131, 132, 14, 95, 133}},
        {0, 4, {13, 131, 132, 14, 95, 133}, {16, 161}},
        {0, 6, {16, 161}, {}},
        {1, 0, {1, 9, 15, 32, 42, 133, 161}, {20}},
        {1, 1, {20, 161}, {21}},
        {2, 0, {20, 161}, {21}},
    };
    TutorialSave& record = Records().Tutorial;
    for (const Case& one : cases) {
        SCOPED_TRACE(testing::Message() << one.Zone << "." << one.Level);
        // Counts instead of searching, so a lesson entered twice fails too.
        auto done = [&](int tut) { return std::ranges::count(record.Complete, tut); };
        record.Complete.clear();
        // Set to a lesson under way, so that the 0 below can only come from the start.
        record.CurTut = 1;
        Records().Map.Zone = one.Zone;
        Records().Map.Level = one.Level;
        Records().Save();
        Start();
        EXPECT_EQ(record.CurTut, 0);
        for (int tut : one.Done) EXPECT_EQ(done(tut), 1) << tut;
        // Rookie opens together with lesson 15: still closed at 0.1, open at 0.2.
        EXPECT_EQ(Records().Rookie.IsOpen, done(15) == 1);
        for (int tut : one.Due) EXPECT_EQ(done(tut), 0) << tut;
    }
}

TEST_F(Lessons, OfEventsBeginAnewWithTheirSlot) {
    TutorialSave& record = Records().Tutorial;
    const std::vector<int> all{23, 27, 28, 203, 281, 1001, 1011};
    record.Complete = all;
    // Takes out 281 alone; NextUniverse then drops 1001, and the last call 27, 203 and 1011.
    Records().RemoteConfig.ResetEvent(EventType::Easter, true);
    EXPECT_EQ(record.Complete, std::vector({23, 27, 28, 203, 1001, 1011}));
    record.NextUniverse();
    EXPECT_EQ(record.Complete, std::vector({23, 27, 28, 203, 1011}));
    record.ClearUniverseSpecial();
    EXPECT_EQ(record.Complete, std::vector({23, 28}));
}
