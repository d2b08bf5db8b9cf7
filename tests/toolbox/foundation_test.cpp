#include <gmock/gmock.h>
#include <unistd.h>

#include "core/texts.h"
#include "toolbox/build_info.h"
#include "toolbox/collections.h"
#include "toolbox/developer.h"
#include "toolbox/numbers.h"
#include "toolbox/patterns.h"
#include "toolbox/player_prefs.h"
#include "toolbox/settings.h"
#include "toolbox/singletons.h"

using namespace foundation;

TEST(Foundation, Numbers) {
    EXPECT_TRUE(IsBetween(5, 5, 10));
    EXPECT_FALSE(IsBetweenExclusive(5, 5, 10));
    EXPECT_FALSE(IsBetween(10, 5, 10, true, false));
    EXPECT_EQ(NextPowerOfTwo(-5), 8u);
    EXPECT_EQ(NextPowerOfTwo(0), 0u);
    EXPECT_EQ(Snap(2.5f, 1.f), 2);
    EXPECT_EQ(NumDigits(-1000), 4);
    EXPECT_EQ(ToggleBit(5, 9), 5);
    EXPECT_EQ(ToBinaryString(SetBit(1, 7)), "10000001");
    EXPECT_EQ(BytesToHumanReadable(512), "512 bytes");
    EXPECT_EQ(BytesToHumanReadable(-2048), "-2 KB");
    EXPECT_EQ(SecondsToHumanReadable(3725), "01:02:05");
}

TEST(Foundation, Lists) {
    std::vector<int> list{1, 2, 2, 3};
    RemoveRange(list, {2, 9, 1});
    EXPECT_THAT(list, testing::ElementsAre(2, 3));
    Shuffle(list);
    EXPECT_THAT(list, testing::ElementsAre(3, 2));
    EXPECT_EQ(IndexOf(Append(list, {7}), 7), 2);
}

TEST(Foundation, Texts) {
    EXPECT_TRUE(ToBoolean("YES"));
    EXPECT_EQ(ToNumber<int>(" 12 "), 12);
    EXPECT_EQ(ToNumber<int>("12abc"), 0);
    EXPECT_EQ(ToVector2("1.5f,2f"), (Vec2{1.5f, 2}));
    EXPECT_EQ(ToVector2(ToString(Vec2{0.1f, -3})), (Vec2{0.1f, -3}));
    EXPECT_EQ(ToVector2("1,2,3"), Vec2{});
    EXPECT_EQ(ToColor("#FF000080"), (Color{255, 0, 0, 128}));
    EXPECT_EQ(ToHex(ToColor("0xFF8000")), "#FF8000");
    EXPECT_THROW(ToColor("#FF"), std::invalid_argument);
    EXPECT_EQ(ToCamelCase("open-golden_chest"), "OpenGoldenChest");
    EXPECT_EQ(ToWords("openGoldenChest"), "Open Golden Chest");
    EXPECT_EQ(Xor(Xor("Pizza", "key"), "key"), "Pizza");
    EXPECT_THROW(Xor("Pizza", ""), std::invalid_argument);
    EXPECT_EQ(GenerateRandomString(20).size(), 20u);
    EXPECT_NE(GenerateRandomString(20), GenerateRandomString(20));
    EXPECT_THROW(GenerateRandomString(0), std::invalid_argument);
    EXPECT_EQ(Similarity("flaw", "lawn"), 2);
    EXPECT_EQ(Similarity("", "abcd"), 4);
}

TEST(Foundation, CommandsAreUndoneAndDoneAgain) {
    struct Counter : ICommandReceiver<int> {
        bool DoAction(int value) override {
            Log += std::to_string(value);
            return value > 0;
        }
        void UndoAction() override { Log += 'u'; }
        std::string Log;
    } counter;
    CommandInvoker invoker;
    auto execute = [&](int value) {
        return invoker.Execute(std::make_shared<Command<int>>(&counter, value));
    };
    invoker.Undo();
    EXPECT_TRUE(execute(1));
    EXPECT_TRUE(execute(2));
    EXPECT_FALSE(execute(0));
    invoker.Undo();
    invoker.Undo();
    invoker.Redo();
    EXPECT_TRUE(execute(3));
    invoker.Redo();
    EXPECT_EQ(counter.Log, "120uu13");
}

TEST(Foundation, APublisherReachesThoseAddedMeanwhileAndADecoratorIsOptional) {
    struct Bell : Publisher<int> {
        using Publisher::Notify;
    } bell;
    struct Guest : IObserver<int> {
        void OnNotify(int value) override {
            Sum += value;
            if (value == 1 && Then) Bell->AddObserver(Then);
        }
        int Sum = 0;
        struct Bell* Bell = nullptr;
        Guest* Then = nullptr;
    } late, guest;
    guest.Bell = &bell;
    guest.Then = &late;
    bell.AddObservers({&guest, &guest});
    bell.RemoveObserver(&guest);
    bell.Notify(1);
    EXPECT_EQ(guest.Sum + 10 * late.Sum, 11);

    struct Price : Decorable<int, int> {
    } price;
    struct Half : IDecorator<int, int> {
        int Operation(int value) override { return value / 2; }
    } half;
    EXPECT_EQ(price.Operation(8), 0);
    price.Decorator = &half;
    EXPECT_EQ(price.Operation(8), 4);
}

TEST(Foundation, PreferencesKeepTheirKind) {
    namespace Prefs = PlayerPrefsUtils;
    Store::Open("");
    Prefs::SetInt("count", 2);
    EXPECT_EQ(Store::GetInt("Zestoria.count"), 2);
    EXPECT_FALSE(Prefs::GetBool("count", true));
    EXPECT_TRUE(Prefs::GetBool("missing", true));

    const DateTime time = DateTime::Utc(2026, 12, 31, 23, 59, 58), other = DateTime::Utc(2000, 1, 1);
    Prefs::SetDateTime("time", time);
    EXPECT_EQ(Prefs::GetString("time"), "12/31/2026 23:59:58");
    EXPECT_EQ(Prefs::GetDateTime("time"), time);
    for (const char* text : {"", "soon", "02/31/2026 00:00:00", "12/31/2026 23:59:58 or so"}) {
        Prefs::SetString("time", text);
        EXPECT_EQ(Prefs::GetDateTime("time", other), other) << text;
    }
    Prefs::SetColor("color", {1, 2, 3, 4});
    EXPECT_EQ(Prefs::GetColor("color"), (Color{1, 2, 3, 4}));
    EXPECT_EQ(Prefs::GetVector2("place", {1, 2}), (Vec2{1, 2}));
    Store::Close();
}

TEST(Foundation, TheBuildIsKnownOnceItsFileIsThere) {
    BuildInfo::Path = testing::TempDir() + "build_info" + std::to_string(getpid()) + ".json";
    EXPECT_EQ(BuildInfo::Instance(), nullptr);
    EXPECT_NE(Log::Errors().find("Build info settings"), std::string_view::npos);
    Log::ClearErrors();
    ASSERT_TRUE(Files::Write(BuildInfo::Path, "{\"Version\":\"1.2\",\"BuildId\":\"77\"}"));
    ASSERT_TRUE(BuildInfo::Instance());
    EXPECT_EQ(BuildInfo::Instance()->BuildId, "77");
    std::remove(BuildInfo::Path.c_str());
}

TEST(Foundation, HelpsDevelopers) {
    EXPECT_EQ(SlackApi::ValidateChannel("  ##news "), "#news");
    EXPECT_EQ(SlackApi::ValidateChannel(""), "#");
    EXPECT_EQ(CountFromZero("2|3\n10|x"), "1|2\n9|x\n");
}
