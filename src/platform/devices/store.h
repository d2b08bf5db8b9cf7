#pragma once
// What the program keeps from one start to the next: values under keys, in one file. Every change is there
// after a kill at any moment; pulling the plug costs at most the last second.
//
// What can't be written, say because the disk is full, is kept in memory and goes into the file in one step
// as soon as that works. So the file is always as the player once left it, never a mixture.
#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <variant>
#include <vector>

namespace Store {
// The version of what is stored. Raise it whenever an older version would lose or misread something, say a
// new record or member: it then refuses the store instead.
constexpr int Format = 3;

// Lies in the player's data folder, unless ZESTORIA_DATA names another one. Made when it is missing.
std::string DefaultPath();
// Opens the file, or one in memory for an empty path. When it is damaged, its copy takes its place. Throws
// one clear sentence when it can't be opened, or another program has it.
void Open(const std::string& path);
void Close();  // writes what could not be written before
bool IsOpen();
const std::string& Path();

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
std::vector<std::string> Keys();
void Remove(const std::string& key);
void EraseAll();

// Something could not be written and is still to come. It is tried again at each change and each Retry, once
// a second at most.
bool IsBehind();
void Retry();

// Runs before each write, and what it stores goes into the file in the same step: for what is put off, but
// belongs to other changes.
void SetCompanion(std::function<void()> companion);

// --- The copy beside the file. Erasing all removes it, too.
using Value = std::variant<std::monostate, std::string, int64_t, double>;
using Entries = std::map<std::string, Value>;
bool MakeCopy();  // false: not now
// Empty when there is no sound one. One that the disk can't read just now is logged, or with `needed` thrown
// as one clear sentence.
Entries ReadCopy(bool needed = false);
void TakeCopy();   // in place of all entries; those are set aside in a file of their own
bool CopyTaken();  // the file was damaged when it was opened

// All changes made while it lives become one: after a kill either all are there or none. Batches may nest;
// the outermost counts. When one ends by an exception, its changes are not stored.
class Batch {
  public:
    Batch();
    ~Batch();
    Batch(const Batch&) = delete;
    Batch& operator=(const Batch&) = delete;

  private:
    size_t begun;  // changes before it
    int exceptions;
};
// True once after that: what the game holds in memory is ahead of the store, in parts of a whole.
bool TakeUndone();
}  // namespace Store
