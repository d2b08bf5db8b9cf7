// Starts the program as a player does, lets a script play it and reads what it reports.
#include <gtest/gtest.h>
#include <sqlite3.h>
#include <sys/mount.h>
#include <sys/stat.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <filesystem>
#include <fstream>

namespace {
namespace fs = std::filesystem;

// Runs the built program as a child process and judges it by its exit code and output. Scripts and
// saved progress lie in a temporary folder that goes away with the test. The process id in its
// name keeps test processes that run side by side apart.
class Program : public testing::Test {
  protected:
    Program() { fs::create_directories(folder); }
    ~Program() override { fs::remove_all(folder); }

    struct Result {
        int Code;
        std::string Text;  // all it wrote, errors too
    };
    // With the settings before its name, in a folder with a content of its own if there is one.
    std::string Line(const std::string& script, const std::string& settings = "SDL_VIDEODRIVER=dummy") {
        // The program runs where its content folder lies: in the test's folder if the test made a
        // copy there, else in the current one. The exec lets the program take over the shell's
        // process id, which Running relies on. The settings are arguments of env, so they can also
        // remove variables with -u.
        std::string where = fs::exists(folder / "content") ? folder.string() : fs::current_path().string();
        return "cd '" + where + "' && exec env " + settings + " SDL_AUDIODRIVER=dummy ZESTORIA_DATA='" +
               data.string() + "' '" ZESTORIA "' --script '" + (folder / script).string() + "' 2>&1";
    }
    Result Run(const std::string& script, const std::string& settings = "SDL_VIDEODRIVER=dummy") {
        // The temporary stream is closed at the end of this statement, so the script is complete
        // before the program starts.
        std::ofstream(folder / "script") << script;
        return Follow(Line("script", settings));
    }
    static Result Follow(const std::string& line) {
        // The output is read to its end before pclose waits for the program, which could otherwise
        // block on a full pipe.
        FILE* output = popen(line.c_str(), "r");
        Result result;
        char part[4096];
        while (size_t count = std::fread(part, 1, sizeof part, output)) result.Text.append(part, count);
        result.Code = WEXITSTATUS(pclose(output));
        return result;
    }

    // One that is told its steps while it runs, and killed in the end.
    class Running {
      public:
        explicit Running(Program& test) {
            // The pipe takes the place of the script file, so the program reads steps as they are
            // written. It has to exist before the program starts.
            const fs::path pipe = test.folder / "steps";
            mkfifo(pipe.c_str(), 0600);
            output = popen(("echo $$; " + test.Line("steps")).c_str(), "r");
            // The first line is the shell's process id from the echo. It is the program's too,
            // thanks to the exec in Line().
            process = std::stoi(Read());
            // Opening a pipe for writing blocks until somebody reads from it, so this must come
            // after the program was started.
            steps.open(pipe);
        }
        ~Running() {
            // Has to come first: pclose waits for the program to end, and one that waits for more
            // steps would not.
            kill(process, SIGKILL);
            pclose(output);
        }
        // Does the steps, the last of which reads something.
        std::string Do(const std::string& text) {
            // endl flushes, else the steps could stay in the buffer. The answer is one line, so
            // text without a reading step would wait here for output that doesn't come.
            steps << text << std::endl;
            return Read();
        }

      private:
        std::string Read() {
            // Skips the warnings that come while the disk is full, as they can appear between the
            // answers. An empty string means that the output has ended.
            char line[4096];
            while (std::fgets(line, sizeof line, output))
                if (std::string text = line; !text.starts_with("Progress can't be stored")) return text;
            return "";
        }
        FILE* output;
        pid_t process;
        std::ofstream steps;
    };

    // folder must be declared before data, which is built from it. data itself isn't created here,
    // so a test can put something else in its place.
    fs::path folder = fs::temp_directory_path() / ("zestoria-test-" + std::to_string(getpid())),
             data = folder / "data";
};

const std::string Open = "pass 5\ntap btnTap2Play\n";
}  // namespace

// Both runs use the same data folder, and the second reads what the first one saved.
TEST_F(Program, GoesFromTheTitleToTheTenthPaymentAndKeepsThePurse) {
    // The first station takes 50 of 100 coins, each pizza brings 10.
    Result first =
               Run(Open + "pass 25\ntap station0/btnUnlock\npass 0.5\ntap btnUnlock\npass 150\nread coins\n"),
           again = Run(Open + "pass 0.5\nread coins\n");
    EXPECT_EQ(first.Code, 0) << first.Text;
    EXPECT_EQ(again.Code, 0) << again.Text;
    double earned = std::atof(first.Text.c_str());
    // 100 coins less 50 for the station leave 50, and ten payments of 10 make it 150.
    EXPECT_GE(earned, 150) << first.Text;
    // The last payment may still have been counted up.
    EXPECT_NEAR(std::atof(again.Text.c_str()), earned, 10);
}

TEST_F(Program, TellsInOneSentenceWhyItCantStart) {
    // The first line break has to be the last character, so the whole output is a single line.
    auto expect = [](const Result& result, const std::string& named) {
        EXPECT_EQ(result.Code, 1) << result.Text;
        EXPECT_NE(result.Text.find(named), std::string::npos) << result.Text;
        EXPECT_EQ(result.Text.find('\n'), result.Text.size() - 1) << result.Text;
    };
    expect(Run("", "-u SDL_VIDEODRIVER -u DISPLAY -u WAYLAND_DISPLAY"), "display");
    // A plain file where the folder should be keeps the program from storing anything. It is
    // removed again to make room for a real folder with a damaged database.
    std::ofstream(data) << "no folder";
    expect(Run(""), "progress");
    fs::remove(data);
    fs::create_directory(data);
    std::ofstream(data / "progress.db") << "no progress";
    expect(Run(""), "move this file away");
    fs::remove_all(data);

    // From here on Line() finds this copy and starts the program there, so files can be broken
    // without touching the real content.
    fs::copy("content", folder / "content", fs::copy_options::recursive);
    const std::pair<const char*, const char*> broken[] = {
        {"sprites/Gem.yaml", "Gem: ["}, {"remote/values.yaml", "ab: ["}, {"scenes/Zone0.yaml", "Maps: ["},
        {"scenes/Measures.yaml", ""},   {"terms/English.yaml", ""},      {"tables/ZoneB.tsv", nullptr}};
    for (auto [name, text] : broken) {  // nullptr: it is missing
        fs::path file = folder / "content" / name;
        fs::remove(file);
        if (text) std::ofstream(file) << text;
        expect(Run(""), file.filename());
        // copy_file refuses to replace an existing file, so the broken one goes first. Restoring
        // it means that just one file is wrong in each round. Removing one that is already missing
        // does no harm.
        fs::remove(file);
        fs::copy_file(fs::path("content") / name, file);
    }
}

TEST_F(Program, OpensNoGameForAnOptionThatItDoesNotKnow) {
    // Asking for help is a success, while a misspelt option and --script without its file are
    // errors. The usage is printed in all three cases, the complaint only with the errors.
    for (auto [option, code] : {std::pair{"--help", 0}, {"--hepl", 1}, {"--script", 1}}) {
        const Result result = Follow("'" ZESTORIA "' " + std::string(option) + " 2>&1");
        EXPECT_EQ(result.Code, code) << option;
        EXPECT_NE(result.Text.find("--script FILE"), std::string::npos) << result.Text;
        EXPECT_EQ(result.Text.find("understand") != std::string::npos, code == 1) << result.Text;
    }
}

// While it is full the file stays as it was; as soon as there is space again, all is there.
TEST_F(Program, ADiskThatWasFullForAWhileLosesNothing) {
    fs::create_directory(data);
    // A small file system of its own can be filled quickly without harming the real disk. Mounting
    // needs rights that not every machine grants, hence the skip.
    if (mount("tmpfs", data.c_str(), "tmpfs", 0, "size=6m") != 0) GTEST_SKIP() << "Mounting is not allowed.";
    auto play = [&](bool killedWhileFull) {
        Running game(*this);
        // The program is started while there is still space, so the disk fills up under a running
        // game.
        game.Do("pass 5\nread btnTap2Play");
        std::ofstream filler(data / "filler");
        // Each block is flushed, so the stream fails as soon as the disk takes no more, which ends
        // the loop.
        while (filler << std::string(4096, 'x') << std::flush) {
        }
        filler.close();
        std::string notice = game.Do("tap btnTap2Play\npass 0.5\nread toast");
        EXPECT_NE(notice.find("can't be saved"), notice.npos) << notice;
        std::string coins =
            game.Do("pass 25\ntap station0/btnUnlock\npass 0.5\ntap btnUnlock\npass 60\nread coins");
        // Makes space again. If the game is to be killed while full, it gets no further steps and
        // ends when this function returns.
        fs::remove(data / "filler");
        if (!killedWhileFull) {
            usleep(1'100'000);  // it tries once a second
            coins = game.Do("pass 1.5\nread coins");
        }
        return std::atof(coins.c_str());
    };
    const std::string look = Open + "pass 0.5\nread coins\nread station0\n";
    // Unlocking leaves 50 of the 100 coins, so more than 50 shows that guests have paid, though
    // nothing could be stored.
    EXPECT_GT(play(true), 50);
    Result before = Run(look);
    // The file is as it was before: the purse is back at 100 and the station shows its price of 50
    // again.
    EXPECT_EQ(std::atof(before.Text.c_str()), 100) << before.Text;
    EXPECT_NE(before.Text.find("50"), before.Text.npos) << before.Text;
    double earned = play(false);
    Result after = Run(look);
    EXPECT_NEAR(std::atof(after.Text.c_str()), earned, 20) << after.Text;
    // 100 is what a new game starts with, so with that amount the comparison above would prove
    // nothing.
    EXPECT_NE(earned, 100);
    // The folder can't be removed while something is mounted in it, so this comes before the
    // destructor.
    umount(data.c_str());
}

TEST_F(Program, OnlyOnePlaysAtATimeAndIsToldWhatWasDamaged) {
    {
        // Lives until the end of the block, so the program is gone before the database is changed
        // below.
        Running first(*this);
        first.Do(Open + "pass 1\nread coins");
        Result second = Run("");
        EXPECT_EQ(second.Code, 1);
        EXPECT_EQ(second.Text, "Zestoria is already running.\n");
    }
    sqlite3* database = nullptr;
    sqlite3_open((data / "progress.db").c_str(), &database);
    // Spoils just the entries whose key ends in /User. The program must still start and name what
    // was lost.
    sqlite3_exec(database, "UPDATE entry SET value = 'damaged' WHERE key LIKE '%/User'", nullptr, nullptr,
                 nullptr);
    sqlite3_close(database);
    Result told = Run(Open + "pass 1\nread UIRecovery\n");
    EXPECT_NE(told.Text.find("money"), told.Text.npos) << told.Text;
}
