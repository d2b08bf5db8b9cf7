/*
 * Gives each test a temporary folder for its tables: the constructor points the static
 * Table::Folder there and clears the logged errors, and the destructor puts the old folder back
 * and deletes the new one.
 */
#pragma once
// Tables of a test's own, in place of the game's.
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "platform/log.h"
#include "tables/table.h"

class TablesTest : public testing::Test {
  protected:
    TablesTest() {
        std::filesystem::create_directories(folder);
        Table::Folder = folder.string() + "/";
        Log::ClearErrors();
    }
    ~TablesTest() override {
        Table::Folder = shipped;
        std::filesystem::remove_all(folder);
    }
    void Write(const std::string& table, std::string_view text) {
        std::ofstream(Table::Folder + table + ".tsv", std::ios::binary) << text;
    }

  private:
    // Initialised before the constructor's body runs, so it holds the folder from before the
    // switch.
    std::string shipped = Table::Folder;
    // The process number keeps tests in parallel processes apart.
    std::filesystem::path folder =
        std::filesystem::temp_directory_path() /
        ("zestoria-" + std::string(testing::UnitTest::GetInstance()->current_test_info()->name()) +
         std::to_string(getpid()));
};
