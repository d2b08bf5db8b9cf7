#pragma once
// What the program keeps from one start to the next: values under keys, in one file. Every change is there
// after a kill at any moment; pulling the plug costs at most the last second.
#include <cstdint>
#include <string>

namespace Store {
// In the player's data folder, unless ZESTORIA_DATA names another one. Made when it is missing.
std::string DefaultPath();
// Opens the file, or one in memory for an empty path. Throws one clear sentence when that can't be done.
void Open(const std::string& path);
void Close();
bool IsOpen();

// A key that is missing, or holds a value of another kind, answers the default.
std::string GetText(const std::string& key, const std::string& otherwise = {});
int64_t GetInt(const std::string& key, int64_t otherwise = 0);
double GetFloat(const std::string& key, double otherwise = 0);
void Set(const std::string& key, const std::string& text);
void Set(const std::string& key, const char* text);
void Set(const std::string& key, int64_t value);
void Set(const std::string& key, int value);
void Set(const std::string& key, double value);
bool Has(const std::string& key);
void Remove(const std::string& key);
void EraseAll();

// All changes made while it lives become one: after a kill either all are there or none. Batches may nest;
// the outermost counts.
class Batch {
  public:
    Batch();
    ~Batch();
    Batch(const Batch&) = delete;
    Batch& operator=(const Batch&) = delete;
};
}  // namespace Store
