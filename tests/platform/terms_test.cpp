/*
 * Checks how numbers are put into texts and how the texts of a language are read and looked up.
 * The reader is held against a full YAML parse of the same files, made-up ones and those under
 * content/terms, so the working directory must contain that folder. The lookup test writes its own
 * language files, then loads, chooses and translates in that order; the chosen language and the
 * listeners are shared by the whole program.
 */
#include "platform/screen/terms.h"

#include <gtest/gtest.h>
#include <yaml-cpp/yaml.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "platform/devices/documents.h"
#include "platform/log.h"

TEST(Format, NumbersAndPlaces) {
    struct Case {
        std::string_view Format;
        FormatValue Value;
        std::string_view Text;
    };
    // Halves are rounded away from zero: 3.25 with one place gives 3.3, and 2.675 gives 2.68
    // although the nearest double lies a little below it. A value that rounds to nothing loses its
    // minus sign.
    const Case cases[] = {
        {"{0}", 12, "12"},
        {"{0}", 1234567, "1234567"},
        {"{0}", 0.5, "0.5"},
        {"{0}", 12345678.f, "1.234568E+07"},
        {"{0}s", "3", "3s"},
        {"{0:0.#}s", 3.25, "3.3s"},
        {"{0:0.#}", 3.0, "3"},
        {"{0:0.##}%", 12.345, "12.35%"},
        {"{0:0.##}", 2.675, "2.68"},
        {"{0:0.##}", -0.001, "0"},
        {"{0:N0}", 1234567.5, "1,234,568"},
        {"{0:N0}", 999, "999"},
        {"{0:N}", -1234.5, "-1,234.50"},
        {"{0:F1}", 1234.56, "1234.6"},
        {"{0:00}", 7, "07"},
        {"{1} {0} {", 7, "{1} 7 {"},
    };
    // One value is passed, so {1} and the lone brace have nothing to stand for and stay as they
    // are.
    for (const Case& c : cases) EXPECT_EQ(Format(c.Format, {c.Value}), c.Text) << c.Format;
}

// Plain lines are read by themselves.
TEST(Terms, AreReadAsTheirFilesMeanThem) {
    auto folder = std::filesystem::temp_directory_path() / ("texts" + std::to_string(getpid()));
    std::filesystem::create_directory(folder);
    std::ofstream(folder / "Odd.yaml") << R"(# A remark: no text
Dish/Pizza: Pizza  # the first one
"Level {0}": 'Level ''{0}'''
Said: "\"Yes\": \u00e4\n"
Wait ...: Wait ...
Time: 12:30
Colon: "One: two"
Hash: no#remark
Empty:
)";
    std::ofstream(folder / "Folded.yaml") << "Plain: one\nLong: one line\n  and another\nLast: >\n  a\n  b\n";
    for (const std::filesystem::path& file :
         {folder / "Odd", folder / "Folded", std::filesystem::path("content/terms/English"),
          std::filesystem::path("content/terms/German")}) {
        const std::string from = file.parent_path(), name = file.filename();
        Texts meant;
        ReadDocument(from, name, "terms", [&](const YAML::Node& document) {
            for (const auto& line : document) meant[line.first.Scalar()] = line.second.as<std::string>("");
        });
        // Two empty results would be equal too; Folded has three entries and just passes.
        EXPECT_GT(meant.size(), 2u);
        EXPECT_EQ(ReadTexts(from, name, "terms"), meant) << file;
    }
    std::filesystem::remove_all(folder);
}

TEST(Terms, FollowTheLanguageAndReportWhatIsMissingOnce) {
    auto folder = std::filesystem::temp_directory_path() / ("terms" + std::to_string(getpid()));
    std::filesystem::create_directory(folder);
    std::ofstream(folder / "German.yaml") << "Claim: Abholen\n\"Level {0}\": \"Stufe {0}\"\n";
    std::ofstream(folder / "English.yaml") << "Claim: Claim\n\"Level {0}\": \"Level {0}\"\nDish/1: Soup\n";
    // The list is not closed, so this file can be named among the languages but not read.
    std::ofstream(folder / "Spanish.yaml") << "Claim: [\n";
    Terms::Load(folder);
    EXPECT_EQ(Terms::Languages(), (std::vector<std::string>{"English", "German", "Spanish"}));
    int changes = 0;
    Owner owner;
    Callback<> count(&owner, [&] { changes++; });
    Terms::OnChange().push_back(count);
    Terms::SetLanguage("German");
    EXPECT_EQ(Terms::Translate("Level {0}", {3}), "Stufe 3");

    EXPECT_EQ(Terms::Translate("Dish/1"), "Soup");
    Log::ClearErrors();
    EXPECT_EQ(Terms::Translate("Coming soon"), "Coming soon");
    Terms::Translate("Coming soon");
    EXPECT_EQ(std::ranges::count(Log::Errors(), '\n'), 1);
    Terms::SetLanguage("Klingon");
    EXPECT_EQ(Terms::Language(), "German");
    EXPECT_THROW(Terms::SetLanguage("Spanish"), std::runtime_error);  // read when it is chosen
    EXPECT_EQ(Terms::Translate("Claim"), "Abholen");
    Terms::SetLanguage("English");
    EXPECT_EQ(Terms::Translate("Claim"), "Claim");
    // German and English count; the unknown language and the unreadable one keep the old choice
    // and tell nobody.
    EXPECT_EQ(changes, 2);
    // The callback refers to locals of this test, so it must leave the shared list before they go.
    std::erase(Terms::OnChange(), count);
    std::filesystem::remove_all(folder);
}
