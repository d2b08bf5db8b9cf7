// The order of the house, read from the sources: which folder may use which, and that a name means one thing.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <sstream>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Texts = std::vector<std::string>;
using Sources = std::map<std::string, std::string>;  // a file's path below src/, and what stands in it

// The path is relative, so the test has to run from the folder that holds src. Keys such as
// "app/hud/moment.h" have the form in which includes are written, which lets WrongIncludes look up
// both in the same way.
Sources TheHouse() {
    Sources sources;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("src"))
        if (entry.is_regular_file())
            sources[entry.path().lexically_relative("src").string()] =
                (std::stringstream() << std::ifstream(entry.path()).rdbuf()).str();
    return sources;
}

// "features/rewards/ui_chest.h" lies in folder 0 "features" and 1 "rewards"; empty when there is none.
std::string Folder(std::string path, int number) {
    // Each round cuts off one leading folder. Without a slash, find gives npos, and npos + 1 is 0,
    // so nothing is erased: "zestoria.cpp" stays whole and ends as "".
    for (; number > 0; --number) path.erase(0, path.find('/') + 1);
    return path.find('/') == path.npos ? "" : path.substr(0, path.find('/'));
}

// Gives each folder a floor number and lets a file include only from its own floor or lower ones,
// with two further rules for features and the restaurant. Complaints come in the order of the file
// paths.
Texts WrongIncludes(const Sources& sources) {
    std::stringstream names(HOUSE_FLOORS);  // from the ground up, as CMakeLists.txt has them
    std::map<std::string, size_t> floors;
    // The size is taken before the name goes in, so the floors are numbered 0, 1, 2 from the
    // ground up.
    for (std::string name; names >> name;) floors.emplace(name, floors.size());
    const auto floorOf = [&](const std::string& file) {
        // The two-folder name is tried first, so "app/hud" and "app/boot" can lie on different
        // floors while "core" is one floor as a whole.
        auto room = floors.find(Folder(file, 0) + "/" + Folder(file, 1));
        return room == floors.end() ? floors.find(Folder(file, 0)) : room;
    };

    Texts wrong;
    const std::set<std::string> screens{"screens", "hud", "blocks"};
    static const std::regex include("#include \"([^\"]+)\"");
    for (const auto& [file, text] : sources) {
        auto own = floorOf(file);
        if (own == floors.end()) continue;  // zestoria.cpp and its like put all together
        for (std::sregex_iterator found(text.begin(), text.end(), include), end; found != end; ++found) {
            std::string used = (*found)[1], what = file + " includes " + used;
            auto other = floorOf(used);
            // This case has to come first, since the ones after it read through the iterator.
            // Features that share one floor pass the comparison of floors, so they are told apart
            // by their second folder.
            if (other == floors.end())
                wrong.push_back(what + ", which lies in none of the folders.");
            else if (other->second > own->second)
                wrong.push_back(what + ", but " + own->first + "/ lies below " + other->first + "/.");
            else if (own->first == "features" && other == own && Folder(file, 1) != Folder(used, 1))
                wrong.push_back(what + ", but no feature uses another.");
            else if (own->first == "restaurant" && screens.contains(Folder(used, 1)))
                wrong.push_back(what + ", but the restaurant knows no screen.");
        }
    }
    return wrong;
}

// The code without comments, preprocessor lines, and what stands in quotes or in braces: heads of definitions
// end with "{", all other statements with ";".
Texts Heads(const std::string& text) {
    // One empty head to begin with, so that back() is valid from the first letter on.
    Texts heads(1);
    int depth = 0;
    bool lineStart = true;
    for (size_t at = 0; at < text.size(); ++at) {
        char letter = text[at];
        bool digits = letter == '\'' && at > 0 && isalnum(text[at - 1]);  // 10'000
        if (text.compare(at, 2, "//") == 0) {
            // Every skip leaves the index on the last letter skipped, as the loop itself moves on
            // by one; here that is the line's end.
            at = text.find('\n', at);
        } else if (text.compare(at, 2, "/*") == 0) {
            at = text.find("*/", at) + 1;
        } else if (letter == '#' && lineStart) {
            // A directive goes on in the next line as long as a backslash stands before the line's
            // end.
            do at = text.find('\n', at + 1);
            while (text[at - 1] == '\\');
        } else if (letter == '"' || (letter == '\'' && !digits)) {
            // A backslash takes the letter after it along, so an escaped quote does not end the
            // text. Braces in quotes never reach the count of depth.
            for (++at; text[at] != letter; ++at) at += text[at] == '\\';
        } else {
            // A closing brace counts before the tests for depth 0 and an opening one after them,
            // so "{" still ends its own head. "struct A { int a; };" gives "struct A {", then ";"
            // and a last empty head. What stands inside a namespace is deeper than 0 and is left
            // out too.
            depth -= letter == '}';
            if (depth == 0 && letter != '}') heads.back() += isspace(letter) ? ' ' : letter;
            if (depth == 0 && (letter == '{' || letter == ';')) heads.emplace_back();
            depth += letter == '{';
            // Stays true over leading spaces, so an indented directive is recognized as well.
            lineStart = letter == '\n' || (lineStart && letter == ' ');
            continue;
        }
        lineStart = text[at] == '\n';
    }
    return heads;
}

// What a file defines for everybody: types, functions and variables, but neither members nor declarations.
std::set<std::string> GlobalNames(const std::string& text) {
    // These patterns have to fit a whole head, except for enumeration, macro and ahead, which
    // search in it. Function wants a "{" at the end, which leaves out declarations. Function and
    // variable want a space, * or & right before the name, which leaves out members such as
    // Panel::Count.
    static const std::regex enumeration(R"(\bENUM\((\w+))"), macro(R"([A-Z_]+\([^()]*\))"),
        ahead(R"(^ *(template ?<.*?> (?=\w+ |\w+::))?(\[\[.*?\]\] )?)"),
        type(R"((?:struct|class|union|enum|enum class) (\w+)(?: final)?(?: :[^:].*)? ?\{)"),
        alias(R"(using (\w+) =.*)"), function(R"([^(=]*[ *&](\w+)\(.*\{)"),
        variable(R"((?!extern )[^(=]*[ *&](\w+)(?:\[[^=]*\])?(?: =.*|;| ?\{))"),
        none(R"((?:namespace|using|friend|struct|class|union|enum)\b.*|.*\boperator\b.*)");
    std::set<std::string> names;
    for (std::string head : Heads(text)) {
        // Has to run before the macros are cut out. ENUM(Kind, One, Two) ends with no semicolon,
        // so it shares a head with the class after it: Kind is taken here, then the macro goes and
        // Panel is found below.
        for (std::sregex_iterator found(head.begin(), head.end(), enumeration), end; found != end; ++found)
            names.insert((*found)[1]);
        head = std::regex_replace(std::regex_replace(head, macro, ""), std::regex(" +"), " ");
        head = std::regex_replace(head, ahead, "");
        std::smatch name;
        // Types and aliases are tried before none, which would turn away their heads as well. It
        // is there for what the last two patterns could mistake for a function or variable, such
        // as friends and operators.
        if (std::regex_match(head, name, type) || std::regex_match(head, name, alias) ||
            (!std::regex_match(head, none) &&
             (std::regex_match(head, name, function) || std::regex_match(head, name, variable))))
            names.insert(name[1]);
    }
    return names;
}

// A header and its .cpp count as one: there, a name that stands twice is a choice.
Texts NamesTwice(const Sources& sources) {
    // From a name to the paths without their ending, and from there to the file. "a/b.h" and
    // "a/b.cpp" share the key "a/b" and count as one place; two keys make a complaint, which names
    // the first and the last.
    std::map<std::string, std::map<std::string, std::string>> places;
    for (const auto& [file, text] : sources)
        for (const auto& name : GlobalNames(text)) places[name].emplace(file.substr(0, file.find('.')), file);
    Texts twice;
    for (const auto& [name, files] : places)
        if (files.size() > 1)
            twice.push_back(name + " is defined in " + files.begin()->second + " and in " +
                            files.rbegin()->second + ".");
    return twice;
}

TEST(House, KeepsItsOrder) {
    EXPECT_THAT(WrongIncludes(TheHouse()), IsEmpty());
    EXPECT_THAT(NamesTwice(TheHouse()), IsEmpty());
}

// One wrong include for each rule, beside allowed ones such as core/timer.h from core. The
// expected texts are sorted by file, as Sources is a map, and depend on the real HOUSE_FLOORS.
TEST(House, TellsWhoBreaksIt) {
    EXPECT_THAT(
        WrongIncludes({{"app/hud/moment.h", "#include \"app/boot/game.h\"\n"},
                       {"core/utils.h", "#include \"save/purse/user_save.h\"\n#include \"core/timer.h\"\n"},
                       {"features/shop/ui_shop.cpp", "#include \"features/lotto/ui_lotto.h\"\n"},
                       {"restaurant/stations/tip.cpp", "#include \"app/screens/ui_toast.h\"\n"},
                       {"save/purse/user_save.h", "#include \"platform/owner.h\"\n#include \"old/x.h\"\n"},
                       {"zestoria.cpp", "#include \"features/shop/ui_shop.h\"\n"}}),
        ElementsAre(
            "app/hud/moment.h includes app/boot/game.h, but app/hud/ lies below app/boot/.",
            "core/utils.h includes save/purse/user_save.h, but core/ lies below save/.",
            "features/shop/ui_shop.cpp includes features/lotto/ui_lotto.h, but no feature uses "
            "another.",
            "restaurant/stations/tip.cpp includes app/screens/ui_toast.h, but the restaurant knows no "
            "screen.",
            "save/purse/user_save.h includes old/x.h, which lies in none of the folders."));
}

// The first two groups must yield nothing: declarations, the insides of namespaces, members,
// operators and macros. The brace in quotes within Own would upset the depth if it counted. The
// names come sorted out of a set, and a statement yields only its first one: Many, but not Few.
TEST(House, KnowsWhatIsDefinedForEverybody) {
    auto defined = [](const std::string& text) { return GlobalNames(text); };
    EXPECT_THAT(
        defined("#pragma once\nstruct Known;\nextern int Far;\nvoid Told(int a = 1);\n"
                "namespace Names {\nstruct Inner {};\n}\nnamespace {\nint Own() { return '{'; }\n}\n"),
        IsEmpty());
    EXPECT_THAT(defined("void Panel::Show() {}\nint Panel::Count = 0;\nbool operator==(A a, A b) {}\n"
                        "using namespace std;\nRECORD(UserSave)\nMEMBERS(Order, Id, Name)\n"),
                IsEmpty());
    EXPECT_THAT(
        defined("// class Not {\nENUM(Kind, One, Two)\nclass Panel final : public Widget {\n  int a;\n};\n"
                "template <class T, int N = 3>\nstruct Box {};\nusing Price = double;\n"),
        ElementsAre("Box", "Kind", "Panel", "Price"));
    EXPECT_THAT(
        defined("template <class T>\nstd::vector<T> Sorted(const std::vector<T>& all,\n    int by) {}\n"
                "inline Order* Next{nullptr};\nconstexpr int Many = 10'000, Few = 2;\nint Row[3] = {1};\n"
                "[[nodiscard]] bool Open() {}\n"),
        ElementsAre("Many", "Next", "Open", "Row", "Sorted"));
}
}  // namespace
