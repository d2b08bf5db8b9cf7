// Starts the program as a player does, lets a script play it and reads what he would have read.
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>

namespace {
namespace fs = std::filesystem;

class Program : public testing::Test {
  protected:
    Program() { fs::create_directories(folder); }
    ~Program() override { fs::remove_all(folder); }

    struct Result {
        int Code;
        std::string Text;  // all it wrote, errors too
    };
    // With the settings before its name, in a folder with a content of its own if there is one.
    Result Run(const std::string& script, const std::string& settings = "SDL_VIDEODRIVER=dummy") {
        std::ofstream(folder / "script") << script;
        std::string where = fs::exists(folder / "content") ? folder.string() : fs::current_path().string();
        std::string line = "cd '" + where + "' && env " + settings +
                           " SDL_AUDIODRIVER=dummy ZESTORIA_DATA='" + (folder / "data").string() +
                           "' '" ZESTORIA "' --script '" + (folder / "script").string() + "' 2>&1";
        FILE* output = popen(line.c_str(), "r");
        Result result;
        char part[4096];
        while (size_t count = std::fread(part, 1, sizeof part, output)) result.Text.append(part, count);
        result.Code = WEXITSTATUS(pclose(output));
        return result;
    }

    fs::path folder = fs::temp_directory_path() / ("zestoria-test-" + std::to_string(getpid()));
};
}  // namespace

TEST_F(Program, GoesFromTheTitleToTheTenthPaymentAndKeepsThePurse) {
    const std::string open = "pass 5\ntap btnTap2Play\n";
    // The first station takes 50 of 100 coins, each pizza brings 10.
    Result first =
               Run(open + "pass 25\ntap station0/btnUnlock\npass 0.5\ntap btnUnlock\npass 150\nread coins\n"),
           again = Run(open + "pass 0.5\nread coins\n");
    EXPECT_EQ(first.Code, 0) << first.Text;
    EXPECT_EQ(again.Code, 0) << again.Text;
    double earned = std::atof(first.Text.c_str());
    EXPECT_GE(earned, 150) << first.Text;
    // The last payment may still have been counted up.
    EXPECT_NEAR(std::atof(again.Text.c_str()), earned, 10);
}

TEST_F(Program, TellsInOneSentenceWhyItCantStart) {
    auto expect = [](const Result& result, const std::string& named) {
        EXPECT_EQ(result.Code, 1) << result.Text;
        EXPECT_NE(result.Text.find(named), std::string::npos) << result.Text;
        EXPECT_EQ(result.Text.find('\n'), result.Text.size() - 1) << result.Text;
    };
    expect(Run("", "-u SDL_VIDEODRIVER -u DISPLAY -u WAYLAND_DISPLAY"), "display");
    std::ofstream(folder / "data") << "no folder";
    expect(Run(""), "progress");

    fs::copy("content", folder / "content", fs::copy_options::recursive);
    const std::pair<const char*, const char*> broken[] = {
        {"sprites/Gem.yaml", "Gem: ["}, {"remote/values.yaml", "ab: ["}, {"scenes/Zone0.yaml", "Maps: ["},
        {"scenes/Measures.yaml", ""},   {"terms/English.yaml", ""},      {"tables/ZoneB.tsv", nullptr}};
    for (auto [name, text] : broken) {  // nullptr: it is missing
        fs::path file = folder / "content" / name;
        fs::remove(file);
        if (text) std::ofstream(file) << text;
        expect(Run(""), file.filename());
        fs::remove(file);
        fs::copy_file(fs::path("content") / name, file);
    }
}
