/*
 * Checks the way of a record into the store and back: JsonSerializer turns it into text,
 * SimpleEncoder encrypts that, and PlayerPrefsSaver keeps it under a key. The ciphers, the JSON
 * reader and the date functions are first tested alone, then the SaveChain tests run the whole
 * chain. Those tests share only the Store, which is opened before and closed after each of them.
 * Several write straight into the Store between a save and a load to imitate damage.
 */
#include "core/save_service.h"

#include <gtest/gtest.h>

#include "core/enums.h"
#include "core/record.h"
#include "core/rewards.h"
#include "platform/devices/crypto.h"
#include "platform/devices/store.h"
#include "platform/log.h"

namespace {
struct Inner {
    int Level = 0;
    std::string Name = "new";
};
// The names listed here become the names in the JSON text, in this order, so reordering the list
// for Rec would change the text expected below.
MEMBERS(Inner, Level, Name)

struct Rec : Owner {
    // The defaults differ from what the tests store, so a member that was read can be told from
    // one that was left alone.
    int A = 3;
    double B = 3;
    float C = 0.1f;
    std::vector<int> List{7, 8, 9};
    Dictionary<int, double> ById;
    Dictionary<HumanType, int> ByType;
    std::optional<Inner> Maybe;
    LootData Loot{CurrencyData{CurrencyType::Diamond, 5}};
    DateTime Date;
    uint64_t Big = 0;
    std::vector<bool> Flags;
};
MEMBERS(Rec, A, B, C, List, ById, ByType, Maybe, Loot, Date, Big, Flags)
RECORD(Rec)

struct Bare : Owner {
    int A = 1;
};
MEMBERS(Bare, A)
RECORD(Bare)

Bytes Hex(std::string_view text) {
    Bytes bytes;
    for (size_t i = 0; i < text.size(); i += 2)
        bytes.push_back(static_cast<uint8_t>(std::stoi(std::string(text.substr(i, 2)), nullptr, 16)));
    return bytes;
}

// Errors are cleared after each test because the log outlives the fixture, and a later test that
// searches it would find old ones.
class SaveChain : public testing::Test {
  protected:
    void SetUp() override { Store::Open(""); }
    void TearDown() override {
        Store::Close();
        Log::ClearErrors();
    }
    // Builds a new chain at each call. A save through one and a load through the next therefore
    // have nothing but the Store in common, as after a restart. A different password gives a
    // reader that cannot decode what the first one wrote.
    SaveService Service(const std::string& password = "ABC") {
        return {std::make_unique<PlayerPrefsSaver>("com.tavrin.zestoria"), std::make_unique<JsonSerializer>(),
                std::make_unique<SimpleEncoder>(password)};
    }
};
}  // namespace

// The values published for blocks and keys of 256 bits.
TEST(Crypto, RijndaelMatchesItsPublishedValues) {
    Crypto::Rijndael256 cipher(Hex("2b7e151628aed2a6abf7158809cf4f3c762e7160f38b4da56a784d9045190cfe"));
    Bytes plain = Hex("3243f6a8885a308d313198a2e03707344a4093822299f31d0082efa98ec4e6c8"), none(32);
    Bytes encrypted = cipher.Encrypt(plain, none);
    // Only the first 32 bytes are the encrypted plain text; the other 32 come from the padding.
    EXPECT_EQ(Bytes(encrypted.begin(), encrypted.begin() + 32),
              Hex("a49406115dfb30a40418aafa4869b7c6a886ff31602a7dd19c889dc64f7e4e7a"));
    EXPECT_EQ(encrypted.size(), 64u);  // a full block of padding
    EXPECT_EQ(cipher.Decrypt(encrypted, none), plain);
}

TEST(Crypto, KeysAndDigestsMatchTheirPublishedValues) {
    Bytes salt{'s', 'a', 'l', 't'};
    // 4096 rounds, and 20 bytes of key, which are 40 hex digits.
    EXPECT_EQ(Crypto::DeriveKey("password", salt, 4096, 20), Hex("4b26e5f19ecd8cad1b1bff6b7839d8b12183b633"));
    EXPECT_EQ(Crypto::Sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST(JsonSerializer, WritesTheStoredDialect) {
    Rec rec;
    rec.ById.Set(1, 2);
    rec.ByType.Set(HumanType::Waiter, 2);
    rec.Maybe = Inner{4, "\xC3\xA9\t\"\xF0\x9F\x8D\x95"};
    rec.Date = DateTime::Utc(2026, 12, 23, 1, 2, 3);
    rec.Flags = {true, false};
    // The text starts with a byte order mark. A double keeps a fraction even when whole (3.0), an
    // int does not. A dictionary with number keys becomes a list of Key and Value pairs, one with
    // enum keys an object with their names. The type name comes last.
    EXPECT_EQ(
        JsonSerializer().Serialize(rec),
        "\xEF\xBB\xBF{\"A\":3,\"B\":3.0,\"C\":0.1,\"List\":[7,8,9],\"ById\":[{\"Key\":1,\"Value\":2.0}],"
        "\"ByType\":{\"Waiter\":2},\"Maybe\":{\"Level\":4,\"Name\":\"\\u00e9\\t\\\"\\ud83c\\udf55\"},"
        "\"Loot\":{\"Type\":\"Currency\",\"Data\":{\"Type\":\"Diamond\",\"Value\":5.0,\"$type\":"
        "\"CurrencyData\"}},"
        "\"Date\":\"2026-12-23T01:02:03.0000000Z\",\"Big\":0,\"Flags\":[true,false],\"$type\":\"Rec\"}");
    // With false the serializer leaves out "$type".
    EXPECT_EQ(JsonSerializer(false).Serialize(Bare()), "\xEF\xBB\xBF{\"A\":1}");

    Rec back;
    ASSERT_TRUE(JsonSerializer().Deserialize(JsonSerializer().Serialize(rec), back));
    EXPECT_EQ(JsonSerializer().Serialize(back), JsonSerializer().Serialize(rec));
}

TEST(JsonSerializer, WritesNumbersWithFifteenDigits) {
    const std::pair<double, const char*> cases[] = {{1e20, "1E+20"},
                                                    {123456789.123456789, "123456789.123457"},
                                                    {9e307, "9E+307"},
                                                    {-0.00001, "-1E-05"},
                                                    {INFINITY, "Infinity"}};
    for (auto [value, text] : cases) {
        EXPECT_EQ(Json::NumberText(value), text);
        // Compared with the written text and not with the value, since digits after the fifteenth
        // are lost: 123456789.123456789 comes back as 123456789.123457.
        EXPECT_EQ(Json::Parse(text)->Number(), std::stod(text));
    }
}

TEST(JsonSerializer, ReadsNumbersBeyondAllAsTheLargest) {
    constexpr double most = std::numeric_limits<double>::max();
    for (auto [text, value] :
         {std::pair{"1E+309", most}, {"-2E+400", -most}, {"1E-400", 0.}, {"9E+307", 9e307}})
        EXPECT_EQ(Json::Parse(text)->Number(), value) << text;
}

TEST(JsonSerializer, DatesKeepTheirMomentInAnyTimeZone) {
    // In TZ the sign is reversed: -5:30 means a zone five and a half hours ahead of UTC.
    setenv("TZ", "XXX-5:30", 1);
    tzset();
    // A moment in UTC, one without a zone and one with the local offset each come back letter for
    // letter, down to the seventh digit of the second.
    for (std::string text :
         {"2026-03-01T02:00:00.0000001Z", "2026-03-01T02:00:00.5000000", "2026-03-01T02:00:00.0000000+05:30"})
        EXPECT_EQ(records::DateText(*records::ReadDate(text)), text);
    // A foreign offset is turned into local time: 17:30 at -03:00 is 20:30 UTC, which is 02:00 of
    // the next day at +05:30.
    EXPECT_EQ(records::DateText(*records::ReadDate("2026-02-28T17:30:00-03:00")),
              "2026-03-01T02:00:00.0000000+05:30");
    // In UTC this lies seven hours before the first day of year 1, so the date counts as not set.
    EXPECT_FALSE(records::ReadDate("0001-01-01T00:00:00.0000000+07:00")->Set());
    // The zone belongs to the whole process; without this the tests that follow would run in it.
    unsetenv("TZ");
    tzset();
}

// What a stored text lacks keeps its default; lists are written over, dictionaries merged, odd members
// skipped.
TEST(JsonSerializer, ReadsOverTheDefaults) {
    Rec rec;
    rec.A = 99;  // nothing of the old contents survives
    ASSERT_TRUE(
        JsonSerializer().Deserialize("{ \"B\": 5, \"List\": [1, 2], \"ById\": {}, \"ByType\": {\"Chef\": "
                                     "1.0, \"Nobody\": 2}, \"Maybe\": {\"Level\": 2},"
                                     " \"C\": \"text\", \"Unknown\": [[]], \"Loot\": {\"Data\": {\"$type\": "
                                     "\"KeyData\", \"Value\": 2}}, \"Date\": \"soon\"}",
                                     rec));
    EXPECT_EQ(rec.A, 3);
    EXPECT_EQ(rec.B, 5);
    // A value of the wrong kind leaves the default and does not fail the read.
    EXPECT_FLOAT_EQ(rec.C, 0.1f);
    // The stored 1 and 2 replace 7 and 8, while the 9 beyond them stays.
    EXPECT_EQ(rec.List, (std::vector{1, 2, 9}));
    // "Nobody" is no HumanType and is dropped; "Chef" is kept, its 1.0 being read into an int.
    EXPECT_EQ(rec.ByType.Count(), 1u);
    EXPECT_EQ(rec.Maybe->Name, "new");
    // Loot has no "Type" of its own in the text, so the "$type" inside its data decides the kind.
    EXPECT_EQ(rec.Loot.As<KeyData>()->Value, 2);
    EXPECT_FALSE(rec.Date.Set());
}

TEST(JsonSerializer, ReadsWhatStandsInFullElsewhere) {
    Rec rec;
    // The object with id 7 stands in a member that Rec does not have, yet must be found. The
    // reference to 8 has no target, and the read still succeeds.
    ASSERT_TRUE(JsonSerializer().Deserialize(
        R"({"Unknown":[{"$id":"7","Level":4,"Name":"Ann"}],"Maybe":{"$ref":"7"},"Loot":{"$ref":"8"}})", rec));
    EXPECT_EQ(rec.Maybe->Level, 4);
    EXPECT_EQ(rec.Maybe->Name, "Ann");
    ASSERT_TRUE(JsonSerializer().Deserialize(
        R"({"Unknown":[{"$id":"1","Level":5},{"$id":"2","In":{"$ref":"1"}},{"$ref":"2"}],"Maybe":{"$ref":"1"}})",
        rec));
    EXPECT_EQ(rec.Maybe->Level, 5);
    EXPECT_TRUE(JsonSerializer().Deserialize(R"({"$id":"1","Maybe":{"$ref":"1"}})", rec));  // itself

    // Each object refers twice to the one before, so writing all references out would give 2^59
    // copies of the first by the last object. The test ends only if they are not copied out.
    std::string doubling = R"({"Unknown":[{"$id":"0"})";
    for (int i = 1; i < 60; i++)
        doubling += Format(R"(,{"$id":"{0}","A":{"$ref":"{1}"},"B":{"$ref":"{1}"}})", {i, i - 1});
    EXPECT_TRUE(JsonSerializer().Deserialize(doubling + "]}", rec));
}

TEST(Json, MalformedTextIsRefused) {
    for (std::string text : {"", "{", "{\"a\"}", "[1,]", "\"\\u12", "{\"a\":1} x", "nul", "1.2.3"})
        EXPECT_FALSE(Json::Parse(text)) << text;
    // A reader that called itself for each bracket without a limit could run out of stack here.
    EXPECT_FALSE(Json::Parse(std::string(100000, '[')));
    JsonValue object = MiniJson::JsonDecode("{\"i\":1.0,\"b\":true,\"n\":null,\"t\":\"x\"}");
    EXPECT_EQ(MiniJson::GetInt(object, "i"), 1);
    EXPECT_TRUE(MiniJson::GetBool(object, "b"));
    EXPECT_FALSE(MiniJson::GetBool(object, "t"));
    EXPECT_EQ(MiniJson::GetString(object, "n", "none"), "none");
    // MiniJson is more lenient than Json::Parse: an unknown word as a member's value becomes null
    // and the members after it are still read. A malformed number gives 0 and not the fallback of
    // 5, because the member is there.
    object = MiniJson::JsonDecode("{\"odd\":maybe,\"number\":1.2.3,\"good\":7}");
    EXPECT_TRUE(object.Find("odd") && object.Find("odd")->IsNull());
    EXPECT_EQ(MiniJson::GetInt(object, "number", 5), 0);
    EXPECT_EQ(MiniJson::GetInt(object, "good"), 7);
    for (const char* text : {"{", "{\"a\":}", "[maybe]"}) EXPECT_TRUE(MiniJson::JsonDecode(text).IsNull());
}

TEST_F(SaveChain, KeepsRecordsAcrossAStart) {
    Bare bare;
    bare.A = 42;
    EXPECT_FALSE(Service().Exists("Bare"));
    ASSERT_TRUE(Service().Save("Bare", bare));
    std::string stored = Store::GetText("com.tavrin.zestoria/Save/Bare");
    EXPECT_EQ(Crypto::FromBase64(stored)->size(), 64u + 64u);  // 48 letters, the mark and the sum
    Bare loaded;
    ASSERT_TRUE(Service().Load("Bare", loaded));
    EXPECT_EQ(loaded.A, 42);
}

TEST_F(SaveChain, SetsEachUnreadableTextAside) {
    const std::string key = "com.tavrin.zestoria/Save/Bare";
    Service().Save("Bare", Bare());
    std::string other = Store::GetText(key);
    // The second and the fourth text are equal, so the fourth finds its copy in .unreadable2 and
    // takes no new number; the last one therefore gets 4 and not 5.
    const std::pair<std::string, std::string> cases[] = {{"not base64", ".unreadable"},
                                                         {other, ".unreadable2"},
                                                         {other.substr(0, 88), ".unreadable3"},
                                                         {other, ".unreadable2"},
                                                         {"", ".unreadable4"}};
    for (auto& [stored, aside] : cases) {
        Store::Set(key, stored);
        Bare bare;
        bare.A = 5;
        EXPECT_FALSE(Service("XYZ").Load("Bare", bare));
        // A failed load still resets the record: the 5 gives way to the default.
        EXPECT_EQ(bare.A, 1);
        EXPECT_NE(Log::Errors().find("Bare"), std::string_view::npos);
    }
    // Looked at only after the loop, so a later text that overwrote an earlier copy would show.
    // The fallback "none" tells a missing copy from a kept one.
    for (auto& [stored, aside] : cases) EXPECT_EQ(Store::GetText(key + aside, "none"), stored);
}

// A damaged text may be decoded and read all the same. Texts without a sum are those of old versions.
TEST_F(SaveChain, ASumTellsOtherContents) {
    const std::string key = "com.tavrin.zestoria/Save/Bare";
    SimpleEncoder encoder("ABC");
    Service().Save("Bare", Bare());
    // Cutting the text before its sum and closing the brace again gives the form of an old
    // version.
    std::string text = *encoder.Decode(Store::GetText(key)), old = text.substr(0, text.find(",\"$sum")) + "}";
    // Changes one part of the plain text, encrypts it again and loads it, so that only the sum can
    // notice. The part must occur in the text, or replace throws.
    auto loads = [&](std::string stored, std::string_view part, std::string_view by) {
        if (!part.empty()) stored.replace(stored.find(part), part.size(), by);
        Store::Set(key, encoder.Encode(stored));
        Bare bare;
        return Service().Load("Bare", bare);
    };
    EXPECT_TRUE(loads(text, "", ""));
    EXPECT_FALSE(loads(text, "\"A\":1", "\"A\":3"));
    // Renaming the sum does not turn a changed text into an old one without a sum.
    EXPECT_FALSE(loads(text, "\"A\":1,\"$type\":\"Bare\",\"$sum", "\"A\":3,\"$type\":\"Bare\",\"$rum"));
    EXPECT_TRUE(loads(old, "\"A\":1", "\"A\":3"));
}

TEST_F(SaveChain, ARecordThatCannotBeWrittenLeavesTheStoredOne) {
    // Has neither MEMBERS nor RECORD, so the serializer does not know it and the save has to fail
    // before the store is touched.
    struct Unknown : Owner {
    } unknown;
    Service().Save("Bare", Bare());
    EXPECT_FALSE(Service().Save("Bare", unknown));
    Bare bare;
    EXPECT_TRUE(Service().Load("Bare", bare));
}
