/*
 * Checks the toolbox helpers one group at a time: numbers, lists, texts, colours, stored
 * preferences, random draws, jobs, injection and more. Most checks are a call and its expected
 * value, chosen at an edge such as a half, a reversed range, an empty list or unreadable text.
 * Tests that use the Store open it themselves, and those that load tables work on the game's own
 * content. Random draws are checked by their bounds or by a count with a tolerance rather than by
 * exact values.
 */
#include <gmock/gmock.h>
#include <unistd.h>

#include <set>

#include "app/boot/program.h"
#include "tables/shop_tables.h"
#include "toolbox/collections.h"
#include "toolbox/colors.h"
#include "toolbox/completion.h"
#include "toolbox/dates.h"
#include "toolbox/developer.h"
#include "toolbox/draws.h"
#include "toolbox/injection.h"
#include "toolbox/jobs.h"
#include "toolbox/numbers.h"
#include "toolbox/objects.h"
#include "toolbox/patterns.h"
#include "toolbox/player_prefs.h"
#include "toolbox/purchases.h"
#include "toolbox/saving.h"
#include "toolbox/settings.h"
#include "toolbox/singletons.h"
#include "toolbox/utils.h"
#include "toolbox/vectors.h"
#include "toolbox/words.h"

using namespace foundation;

namespace {
struct Bell {
    int Rings = 0;
};
// Steps sits beside the injected member so that Resolve, which goes by the members listed below,
// also meets one it has nothing to fill with.
struct Door {
    Inject<Bell> Front;
    int Steps = 3;
};
MEMBERS(Door, Front, Steps)
}  // namespace

TEST(Foundation, Numbers) {
    EXPECT_TRUE(IsBetween(5, 5, 10));
    EXPECT_FALSE(IsBetweenExclusive(5, 5, 10));
    // The last two arguments say whether the lower and the upper bound belong to the range, so
    // here 10 itself is outside.
    EXPECT_FALSE(IsBetween(10, 5, 10, true, false));
    // The sign is dropped first: 5 goes up to 8. Zero stays zero.
    EXPECT_EQ(NextPowerOfTwo(-5), 8u);
    EXPECT_EQ(NextPowerOfTwo(0), 0u);
    EXPECT_EQ(Snap(2.5f, 1.f), 2);
    EXPECT_EQ(NumDigits(-1000), 4);
    // Bits count from 0. Toggling bit 9 leaves the 5 as it was, while setting bit 7 of 1 gives
    // 129.
    EXPECT_EQ(ToggleBit(5, 9), 5);
    EXPECT_EQ(ToBinaryString(SetBit(1, 7)), "10000001");
    EXPECT_EQ(BytesToHumanReadable(512), "512 bytes");
    EXPECT_EQ(BytesToHumanReadable(-2048), "-2 KB");
    EXPECT_EQ(SecondsToHumanReadable(3725), "01:02:05");
    EXPECT_EQ(GetMask({0, 3}), 9u);
    // One sum checks three roundings: -2.5 goes to -2, 0.1 goes up to 1 and counts 10, and -0.1
    // goes down to -1 and counts -100, which makes -92.
    EXPECT_EQ(ToIntRound(-2.5f) + ToIntCeil(0.1f) * 10 + ToIntFloor(-0.1f) * 100, -92);
    EXPECT_EQ(ToInvariantCulture(0.1f), "0.1");
    // The chord of a half turn is 2, the versine of 0 is 0 and the secant of 0 is 1.
    EXPECT_NEAR(MathUtils::Crd(MathConstants::Pi) + MathUtils::Ver(0) + MathUtils::Sec(0), 3, 1e-5);
}

TEST(Foundation, Lists) {
    std::vector<int> list{1, 2, 2, 3};
    // The numbers are values, not positions: one of the two 2s and the 1 go, and the 9, which is
    // not there, is passed over.
    RemoveRange(list, {2, 9, 1});
    EXPECT_THAT(list, testing::ElementsAre(2, 3));
    // The expected order is fixed though no seed is set, so a shuffle of two elements must swap
    // them each time.
    Shuffle(list);
    EXPECT_THAT(list, testing::ElementsAre(3, 2));
    // Append leaves the list itself alone: it still has two elements when Fill makes it 0, 5
    // below. Fill does change it, which is why Reverse then gives 5, 0.
    EXPECT_EQ(IndexOf(Append(list, {7}), 7), 2);
    EXPECT_EQ(IndexOf(list, [](int i) { return i < 3; }), 1);
    EXPECT_THAT(Remove(RemoveAt(std::vector{1, 2, 3, 2}, 0), 2), testing::ElementsAre(3, 2));
    EXPECT_THAT(Sub(Fill(list, [](int i) { return i * 5; }), 1, 1), testing::ElementsAre(5));
    Reverse(list, 0, 2);
    EXPECT_THAT(list, testing::ElementsAre(5, 0));
    Clear(list, 0, 1);
    EXPECT_FALSE(Contains(list, 5));
    // An empty list has no greatest element, and the answer is 0 instead of an error.
    EXPECT_EQ(Max(std::vector<int>{}), 0);
}

TEST(Foundation, Texts) {
    EXPECT_TRUE(ToBoolean("YES"));
    EXPECT_EQ(ToNumber<int>(" 12 "), 12);
    // A text that is a number only in part counts as none, so this is 0 and not 12.
    EXPECT_EQ(ToNumber<int>("12abc"), 0);
    EXPECT_EQ(ToVector2("1.5f,2f"), (Vec2{1.5f, 2}));
    EXPECT_EQ(ToVector2(ToString(Vec2{0.1f, -3})), (Vec2{0.1f, -3}));
    // A wrong count of parts gives the zero vector. A bad colour is treated differently and
    // throws, as with #FF below.
    EXPECT_EQ(ToVector2("1,2,3"), Vec2{});
    EXPECT_EQ(ToColor("#FF000080"), (Color{255, 0, 0, 128}));
    EXPECT_EQ(ToHex(ToColor("0xFF8000")), "#FF8000");
    // Parts in brackets are fractions of 255, so 0.5 becomes 128. The alpha is not given and ends
    // up 0, whereas a hex colour without one is opaque.
    EXPECT_EQ(ToColor("(0.5,0.5,0.5)"), (Color{128, 128, 128, 0}));
    EXPECT_THROW(ToColor("#FF"), std::invalid_argument);
    EXPECT_EQ(ToCamelCase("open-golden_chest"), "OpenGoldenChest");
    EXPECT_EQ(ToWords("openGoldenChest"), "Open Golden Chest");
    EXPECT_EQ(Xor(Xor("Pizza", "key"), "key"), "Pizza");
    EXPECT_THROW(Xor("Pizza", ""), std::invalid_argument);
    EXPECT_EQ(GenerateRandomString(20).size(), 20u);
    EXPECT_NE(GenerateRandomString(20), GenerateRandomString(20));
    EXPECT_THROW(GenerateRandomString(0), std::invalid_argument);
    // Two edits lead from flaw to lawn: drop the f and add an n. From an empty text it takes one
    // for each letter, here 4.
    EXPECT_EQ(Similarity("flaw", "lawn"), 2);
    EXPECT_EQ(Similarity("", "abcd"), 4);
}

TEST(Foundation, CommandsAreUndoneAndDoneAgain) {
    struct Counter : ICommandReceiver<int> {
        // The result tells the invoker whether the action took place; one that returns false is
        // logged here but must not enter the history.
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
    // Nothing has been done yet, so this must leave no mark in the log.
    invoker.Undo();
    EXPECT_TRUE(execute(1));
    EXPECT_TRUE(execute(2));
    EXPECT_FALSE(execute(0));
    invoker.Undo();
    invoker.Undo();
    // Undoing took back 2 and then 1, so the next to be done again is 1. Executing 3 then discards
    // the undone 2, and the last Redo finds nothing: the log reads 1, 2, 0, u, u, 1, 3.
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
            // Adds an observer while the publisher is still going through its list, so that loop
            // must bear a list that grows under it.
            if (value == 1 && Then) Bell->AddObserver(Then);
        }
        int Sum = 0;
        struct Bell* Bell = nullptr;
        Guest* Then = nullptr;
    } late, guest;
    guest.Bell = &bell;
    guest.Then = &late;
    // Added twice and removed once, the guest is still there once. It gets 1, and so does the late
    // one within the same Notify: 1 + 10 * 1 = 11.
    bell.AddObservers({&guest, &guest});
    bell.RemoveObserver(&guest);
    bell.Notify(1);
    EXPECT_EQ(guest.Sum + 10 * late.Sum, 11);

    struct Price : Decorable<int, int> {
    } price;
    struct Half : IDecorator<int, int> {
        int Operation(int value) override { return value / 2; }
    } half;
    // Without a decorator the result is the default value 0, not the 8 passed in.
    EXPECT_EQ(price.Operation(8), 0);
    price.Decorator = &half;
    EXPECT_EQ(price.Operation(8), 4);
}

TEST(Foundation, PreferencesKeepTheirKind) {
    namespace Prefs = PlayerPrefsUtils;
    Store::Open("");
    Prefs::SetInt("count", 2);
    EXPECT_EQ(Store::GetInt("Zestoria.count"), 2);
    // The stored 2 does not count as true. The default is no help here either, as it stands in
    // only for a missing key.
    EXPECT_FALSE(Prefs::GetBool("count", true));
    EXPECT_TRUE(Prefs::GetBool("missing", true));

    const DateTime time = DateTime::Utc(2026, 12, 31, 23, 59, 58), other = DateTime::Utc(2000, 1, 1);
    Prefs::SetDateTime("time", time);
    EXPECT_EQ(Prefs::GetString("time"), "12/31/2026 23:59:58");
    EXPECT_EQ(Prefs::GetDateTime("time"), time);
    // None of these is a whole, real date: there is no 31 February, and text after a good date
    // spoils it too. Each must give the fallback.
    for (const char* text : {"", "soon", "02/31/2026 00:00:00", "12/31/2026 23:59:58 or so"}) {
        Prefs::SetString("time", text);
        EXPECT_EQ(Prefs::GetDateTime("time", other), other) << text;
    }
    Prefs::SetColor("color", {1, 2, 3, 4});
    EXPECT_EQ(Prefs::GetColor("color"), (Color{1, 2, 3, 4}));
    EXPECT_EQ(Prefs::GetVector2("place", {1, 2}), (Vec2{1, 2}));
    // At 90 and -90 degrees about the first axis the other two angles run into one, and many
    // triples mean the same turn. So the turns are compared here, not the angles.
    for (const Vector3& angles : {Vector3{{30, 200, 300}}, {{90, 40, 70}}, {{-90, 200, 30}}}) {
        const Quaternion turn = Quaternion::Euler(angles);
        Prefs::SetQuaternion("turn", turn);
        EXPECT_TRUE(NearlyEquals(Prefs::GetQuaternion("turn"), turn, 1e-5f)) << Prefs::GetString("turn");
    }
    EXPECT_EQ(Prefs::GetVector4("none", {{1, 2, 3, 4}}), (Vector4{{1, 2, 3, 4}}));
    Store::Close();
}

TEST(Foundation, HelpsDevelopers) {
    EXPECT_EQ(SlackApi::ValidateChannel("  ##news "), "#news");
    EXPECT_EQ(SlackApi::ValidateChannel(""), "#");
    // Each number comes out one lower, other text stays as it is, and each line ends with a line
    // break.
    EXPECT_EQ(TestStat::Log("2|3\n10|x"), "1|2\n9|x\n");
    // The è takes two bytes in UTF-8, so this text has 8 bytes but 7 characters. It is the
    // characters that count.
    EXPECT_FALSE(TextAtLeast8Chars("crème!!"));
    EXPECT_TRUE(TextNotEmpty("x") && TextAtLeast8Chars("crème!!!"));
}

TEST(Foundation, SellsFromAListOfItsOwn) {
    // The content is loaded once per process, and another test may have done it already.
    if (!DataManager::Base) Program::LoadContent();
    Store::Open("");
    DatasaveManager::Init();
    const IAPSetting setting{{{.Id = "pan", .Price = "$4.99"}, {.Id = "pot", .Price = "soon"}}};
    // The manager gets the address of the setting, which is declared first and so outlives it.
    IAPManager manager(&setting);
    std::string bought;
    const Callback<PurchaseState, const ProductData&> note{
        &manager, [&](PurchaseState, const ProductData& product) { bought += product.Id; }};
    // An id that is not in the list sells nothing: the advertisements stay on and no id is added
    // to bought.
    manager.BuyProduct("lid", note);
    EXPECT_TRUE(DataManager::Save->General.Ads);
    manager.BuyProduct("pan", note);
    EXPECT_EQ(bought, "pan");
    EXPECT_FALSE(DataManager::Save->General.Ads);
    EXPECT_EQ(manager.GetPrice("pan"), 4.99);
    // A price without a readable number and a product that is not listed both give 0.
    EXPECT_EQ(manager.GetPrice("pot") + manager.GetPrice("lid"), 0);
}

TEST(Foundation, DrawsStayWithinTheirBounds) {
    Random::Seed(5);
    // With the bounds reversed the first one is returned.
    EXPECT_EQ(MathExtension::RandomTo(7, 3), 7);
    EXPECT_EQ(MathExtension::RandomIndex(std::vector<int>{}), 0);
    EXPECT_EQ(MathExtension::RandomOf(std::vector<int>{}), 0);
    EXPECT_EQ(
        MathExtension::GetRandomValueSatisfyingCondition(std::vector{1, 2, 3}, [](int i) { return i > 2; }),
        3);
    EXPECT_EQ(MathExtension::Sum(std::vector{1, 2, 3}), 6);
    // Running sums of the weights: 3, 3 + 0, 3 + 0 + 2. The second entry has no weight and its sum
    // adds nothing to the one before, so a draw must never land on index 1.
    const std::vector<int> sums = MathExtension::ToRateArray(std::vector{3, 0, 2});
    EXPECT_THAT(sums, testing::ElementsAre(3, 3, 5));
    int yes = 0;
    for (int i = 0; i < 3000; i++) {
        EXPECT_NE(MathExtension::RandomIndexRateArray(sums), 1);
        yes += MathExtension::RandomBool();
    }
    // Yes comes up once in three, so about 1000 of 3000 are expected. The usual spread is about
    // 26, which leaves the 100 plenty of room.
    EXPECT_NEAR(yes, 1000, 100);
}

TEST(Foundation, Moments) {
    using namespace DateTimeExtensions;
    const DateTime late = UnixEpoch().AddSeconds(-0.5), moment = DateTime::Utc(2024, 3, 5, 7, 8, 9);
    // Part of a day is cut off towards zero, so -1.5 gives -1 and not -2.
    EXPECT_EQ(TotalDaysForTime(UnixEpoch().AddDays(-1.5), UnixEpoch()), -1);
    EXPECT_EQ(TotalSecondsForTime(moment.AddSeconds(59.9), moment), 59);
    // The start belongs to the range and the end does not.
    EXPECT_TRUE(InRange(late, late, UnixEpoch()));
    EXPECT_FALSE(InRange(UnixEpoch(), late, UnixEpoch()));
    EXPECT_EQ(ToShortDatePattern(moment) + " " + ToLongTimePattern(moment), ToPattern(moment));
    EXPECT_EQ(ToShortTimePattern(moment), "07:08");
}

TEST(Foundation, WhatCompletesAnEvent) {
    // The dish may be left out, as in the second case, where the 12 after the type is read as the
    // level. Unknown or empty parts fall back to Unlock, Pizza and 0.
    for (auto [text, type, dish, level] :
         std::initializer_list<std::tuple<const char*, EventCompleteType, DishType, int>>{
             {"Upgrade;Sushi;5", EventCompleteType::Upgrade, DishType::Sushi, 5},
             {"AllUpgrade;12", EventCompleteType::AllUpgrade, DishType::Pizza, 12},
             {"Nothing;Nowhere", EventCompleteType::Unlock, DishType::Pizza, 0},
             {"", EventCompleteType::Unlock, DishType::Pizza, 0}}) {
        const CompleteEventData cell(text);
        EXPECT_EQ(std::tuple(cell.Type, cell.Dish, cell.Level), std::tuple(type, dish, level)) << text;
    }
    EXPECT_FALSE((CountData{2, 3}.IsFull()));
    EXPECT_TRUE((CountData{3, 3}.IsFull()));
}

TEST(Foundation, TimesByPattern) {
    const TimeSpan span{TimeSpan::Day + 7 * TimeSpan::Hour + 5 * TimeSpan::Minute + TimeSpan::Second / 2};
    // A backslash makes the next character plain text, so the second pattern shows the days, a
    // letter d and the hours. A backslash at the very end has nothing to guard and is shown
    // itself.
    for (auto [pattern, text] : std::initializer_list<std::pair<const char*, const char*>>{
             {"hh\\:mm\\:ss", "07:05:00"}, {"d\\d h", "1d 7"}, {"s\\.f", "0.5"}, {"", ""}, {"\\", "\\"}})
        EXPECT_EQ(MathExtension::Show(span, pattern), text);
}

TEST(Foundation, Jobs) {
    // The same seed gives the same draw; all lie between their bounds.
    int drawn = 0, again = 0;
    for (int* result : {&drawn, &again}) {
        JobRandomInt job;
        job.Init(3, 9, 12345, result);
        job.Execute();
    }
    EXPECT_EQ(drawn, again);
    EXPECT_EQ(JobRandom::Execute(7, 3), 7);
    // The bounds lie 4,000,000,000 apart, more than an int can hold, so their distance must be
    // worked out in a wider type.
    for (int draws = 0; draws < 20; draws++)
        EXPECT_LE(std::abs(JobRandom::Execute(-2'000'000'000, 2'000'000'000)), 2'000'000'000);
    std::set<int> seen;
    for (int i = 0; i < 300; i++) {
        // Whole numbers include both bounds, so 1, 2 and 3 must each turn up in 300 draws. For
        // float and double the upper bound is left out.
        seen.insert(JobRandom::Execute(1, 3));
        const float part = JobRandom::Execute(0.f, 1.f);
        const double wide = JobRandom::Execute(-2., 2.);
        EXPECT_TRUE(part >= 0 && part < 1 && wide >= -2 && wide < 2) << part << " " << wide;
    }
    EXPECT_THAT(seen, testing::ElementsAre(1, 2, 3));

    const std::vector<int> weights{3, 0, 2};
    std::vector<int> sums(3);
    int total = 0;
    JobRateArrayInt{weights, sums}.Execute();
    JobSumInt{weights, &total}.Execute();
    EXPECT_THAT(sums, testing::ElementsAre(3, 3, 5));
    EXPECT_EQ(total, 5);
    // The direction (-1, 0) is at 180 degrees and 3 * 3 + 4 * 4 is 25, together 205.
    EXPECT_EQ(JobAngle::Execute(-1, 0) + JobSqrMagnitude::Execute(3, 4), 205);
    EXPECT_EQ(JobShow::Execute(12345), "12.3k");
}

TEST(Foundation, MembersAreFilledInByType) {
    Bell bell, other;
    DependencyContainer first, second;
    first.Register(&bell);
    // A type is held once per container, and the first object registered for it stays.
    first.Register(&other);  // too late
    second.Register(&other);
    Injector injector;
    Door door;
    injector.Resolve(door);
    // With no container added yet the member stays empty, and that is not an error.
    EXPECT_FALSE(door.Front);
    injector.AddContainer(&first);
    injector.AddContainer(&second);
    injector.Resolve(door);
    // The member points to the registered object itself, so ringing it here changes bell. It came
    // from the first container, as they are asked in the order they were added.
    door.Front->Rings++;
    EXPECT_EQ(bell.Rings, 1);
    first.Remove(typeid(Bell));
    // Resolving again replaces a member that was already filled, now from the second container.
    injector.Resolve(door);
    EXPECT_EQ(door.Front.Get(), &other);
    EXPECT_THROW(first.Get(typeid(Bell)), std::invalid_argument);
}

TEST(Foundation, ASampleIsSavedAndNullKeepsNothing) {
    Store::Open("");
    // The first round starts with nothing saved. The second finds what the first one saved, since
    // resetting the engine leaves the open store alone.
    for (bool again : {false, true}) {
        Engine::Reset();
        const int before = Store::GetText("com.tavrin.sample/Save/SampleSave").empty() ? 0 : 1;
        EXPECT_EQ(before, again);
        Object::New("sample")->Add<SaveSample>();
        Engine::Step(0.1);
    }
    Engine::Reset();
    Store::Close();
    NullSaver nothing;
    nothing.Save("a", "b");
    EXPECT_FALSE(nothing.Exists("a"));
}

TEST(Foundation, Utilities) {
    EXPECT_EQ(Utils::FindLayer({LayerBit::Dish}), 65536u);
    // A name that is no colour gives a fully transparent one rather than an error.
    EXPECT_EQ(Utils::HtmlToColor("no colour").a, 0);
    EXPECT_EQ(Utils::HtmlToColor("Red"), Color::Hex(0xFF0000));
    // Only the last index has any weight, so the draw is certain.
    EXPECT_EQ(Core::Utility::RandomIndexWeighted({0, 0, 5}), 2);
    EXPECT_EQ(Core::Utility::RandomIndexWeighted({}), 0);
    EXPECT_EQ(Core::Utility::GenerateSHA256NonceFromRawNonce("").substr(0, 8), "e3b0c442");
    EXPECT_EQ(Utils::Parse<SampleSaveData>(*Json::Parse("{\"id\":5}")).id, 5);
    EXPECT_TRUE(IsPointVisible(Camera::Position));
    EXPECT_FLOAT_EQ(OrthographicVisibleRect().h, 2 * Camera::HalfHeight);
}

TEST(Foundation, VectorsAndDirections) {
    EXPECT_EQ(ToVector<3>("1.5f,2,3"), (Vector3{{1.5f, 2, 3}}));
    EXPECT_EQ(ToVector<3>("1,2"), Vector3{});
    EXPECT_EQ(ToVector<3>(ToString(Vector3{{1, -2.5f, 3}})), (Vector3{{1, -2.5f, 3}}));
    // Halves go to the even neighbour: 2.5 and 1.5 both become 2, and -0.5 becomes 0.
    EXPECT_EQ(Rounded(Vector3{{2.5f, -0.5f, 1.5f}}), (Vector3{{2, 0, 2}}));
    // A quaternion and its negative stand for the same turn.
    EXPECT_TRUE(NearlyEquals(Quaternion(0, 0, 0, 1), Quaternion(0, 0, 0, -1), 1e-6f));
    EXPECT_EQ(ToQuaternion(""), Quaternion());
    EXPECT_EQ(Clamp01(Rounded(Vec2{1.5f, -0.5f})), (Vec2{1, 0}));
    for (int i = 0; i < 100; i++) {
        EXPECT_NEAR(Magnitude(Rand::Rotation()), 1, 1e-5);
        const Vector3 at = Rand::OnUnitSphere();
        EXPECT_NEAR(at[0] * at[0] + at[1] * at[1] + at[2] * at[2], 1, 1e-5);
    }
    struct Case {
        Vec2 From, To;
    };
    // The longer side becomes 1 or -1 and the other is divided by its length, as 2, 1 gives 1,
    // 0.5. For very short vectors the divisor is 0.1, so 0.02 becomes 0.2, and the zero vector
    // gives 0, -1.
    for (const auto& [from, to] : std::initializer_list<Case>{
             {{2, 1}, {1, 0.5f}}, {{0.05f, 0.02f}, {1, 0.2f}}, {{-3, 3}, {-1, 1}}, {{0, 0}, {0, -1}}}) {
        EXPECT_NEAR(AngleExtension::MaxNormalized(from).x, to.x, 1e-5f);
        EXPECT_NEAR(AngleExtension::MaxNormalized(from).y, to.y, 1e-5f);
    }
    EXPECT_EQ(AngleExtension::AngleTo({0, 1}), 90);
    EXPECT_EQ(AngleExtension::AngleTo({0, 0}), 0);
    // Halfway from 0 to 2 the curve is at its full height of 3. A time past 1, as in the next
    // check, stops at the end point.
    EXPECT_EQ(Parabola::ParabolaX({0, 0}, {2, 0}, 3, 0.5f), (Vec2{1, 3}));
    EXPECT_EQ(Parabola::ParabolaY({0, 0}, {2, 0}, 3, 7), (Vec2{2, 0}));
}

TEST(Foundation, Colours) {
    constexpr Color brick{200, 100, 50, 255};
    EXPECT_EQ(Hsv::Of(brick).ToColor(), brick);
    // The brightest channel, 200, stays, and the others rise to it.
    EXPECT_EQ(SetSaturation(brick, 0), (Color{200, 200, 200, 255}));
    // The hue goes from 0 to 1 round the circle, so a third of the way from red is green.
    EXPECT_EQ(SetHue({255, 0, 0, 255}, 1 / 3.f), (Color{0, 255, 0, 255}));
    EXPECT_EQ(ChangeBrightness(brick, 0), brick);
    EXPECT_EQ(ChangeBrightness(brick, -1), (Color{0, 0, 0, 255}));
    EXPECT_EQ(Invert(Invert(brick)), brick);
}

TEST(Foundation, WordsAndPackedTexts) {
    EXPECT_EQ(ToMD5("pizza"), "7cf2db5ec261a0fa27a502d3196a6f60");
    EXPECT_EQ(FromCamelCase("openGoldenChest"), "Open golden chest");
    // Each letter of the second text is replaced by the one at the same place in the third: a by o
    // and p by P.
    EXPECT_EQ(ReplaceChars("pasta", "ap", "oP"), "Posto");
    EXPECT_EQ(CalculateHash(""), 3074457345618258791u);
    EXPECT_TRUE(IsValidLatinUsername("ab1", 2));
    // A digit may not come first, though it may follow a letter.
    EXPECT_FALSE(IsValidLatinUsername("1ab", 2));
    EXPECT_TRUE(IsValidEmail("cook@zestoria.example"));
    EXPECT_FALSE(IsValidEmail("cook"));
    std::string mixed;
    // The square stays within an int, and the cast keeps its lowest byte, which yields varied
    // bytes, zeros among them.
    for (int i = 0; i < 20000; i++) mixed += static_cast<char>(i * i / 7);
    // An empty text, one with letters of several bytes, one that packs very well and one of mixed
    // bytes must all come back unchanged.
    for (const std::string& text :
         {std::string(), std::string("Crème brûlée"), std::string(50000, 'x'), mixed}) {
        EXPECT_EQ(Decompress(Compress(text)), text);
        EXPECT_EQ(Decrypt(Encrypt(text, "salt"), "salt"), text);
    }
    // Texts that did not come from Compress must end in this one kind of exception, not in a wrong
    // or partial result.
    for (const char* odd : {"", "####", "AAAA", "/////w==", "/////x+LCAAAAAAA"})
        EXPECT_THROW(Decompress(odd), std::invalid_argument) << odd;
    EXPECT_THROW(Decrypt("AAAA", "salt"), std::invalid_argument);
}

TEST(Foundation, AnyTableRowByRow) {
    // The filter reads the cell as a number, so rows are compared by value and not as text.
    const auto days = DB_DailyLotto::FindEntities([](const Row& row) { return row.Get<int>("Day") < 3; });
    EXPECT_EQ(days.size(), 2u);
    EXPECT_GE(DB_RookieMission::FindEntity()->Get<std::vector<int>>("Point").size(), 7u);
}
