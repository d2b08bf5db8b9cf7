/*
 * Keeps all entries in memory and carries the changes to an SQLite file. The shared state is
 * `open`, made by Store::Open and dropped by Store::Close; Opened throws without it. A Set runs
 * Write, which notes the old value if a batch is open, then Put, which changes the memory and
 * marks the key, then Flush, which writes the marked keys. A failed Flush leaves them marked for a
 * later try. Batches hold Flush back until the outermost ends. The Syncer works beside all this in
 * its own thread, with its own connection.
 */
#include "platform/devices/store.h"

#include <sqlite3.h>

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <mutex>
#include <optional>
#include <set>
#include <stdexcept>
#include <thread>
#include <utility>

#include "platform/devices/store_file.h"
#include "platform/log.h"

namespace {
using Value = Store::Value;

// A prepared statement, reset after each use.
class Statement {
  public:
    Statement(sqlite3* database, const char* text) {
        if (sqlite3_prepare_v3(database, text, -1, SQLITE_PREPARE_PERSISTENT, &statement, nullptr) !=
            SQLITE_OK)
            throw std::runtime_error(sqlite3_errmsg(database));
    }
    ~Statement() { sqlite3_finalize(statement); }
    Statement(const Statement&) = delete;
    Statement& operator=(const Statement&) = delete;

    sqlite3_stmt* statement = nullptr;
};

// Binds the arguments and runs the statement; reads its rows if there are any.
class Run {
  public:
    explicit Run(Statement& statement) : at(statement.statement) {}
    // Without this the statement couldn't be bound again, and its bindings would point to strings
    // that are gone.
    ~Run() {
        sqlite3_reset(at);
        sqlite3_clear_bindings(at);
    }
    Run& operator<<(const std::string& text) {
        // SQLite doesn't copy the text, so it must live as long as this Run. Parameters are
        // counted from 1.
        sqlite3_bind_text(at, ++bound, text.data(), static_cast<int>(text.size()), SQLITE_STATIC);
        return *this;
    }
    Run& operator<<(int64_t value) {
        sqlite3_bind_int64(at, ++bound, value);
        return *this;
    }
    Run& operator<<(double value) {
        sqlite3_bind_double(at, ++bound, value);
        return *this;
    }
    bool Row() { return (result = sqlite3_step(at)) == SQLITE_ROW; }
    bool Done() { return !Row() && result == SQLITE_DONE; }

    std::string Text(int column) {
        auto text = reinterpret_cast<const char*>(sqlite3_column_text(at, column));
        return text ? std::string(text, static_cast<size_t>(sqlite3_column_bytes(at, column))) : "";
    }
    Value Cell(int column) {
        switch (sqlite3_column_type(at, column)) {
            case SQLITE_INTEGER:
                return int64_t{sqlite3_column_int64(at, column)};
            case SQLITE_FLOAT:
                return sqlite3_column_double(at, column);
            case SQLITE_TEXT:
                return Text(column);
            default:
                return {};
        }
    }

  private:
    sqlite3_stmt* at;
    int bound = 0, result = SQLITE_OK;
};

// Brings what was written safely onto the disk, once a second, while the game goes on.
class Syncer {
  public:
    explicit Syncer(const std::string& path) {
        sqlite3* opened = nullptr;
        sqlite3_open_v2(path.c_str(), &opened, SQLITE_OPEN_READWRITE, nullptr);
        database.reset(opened);
        thread = std::jthread([this](std::stop_token stop) { Work(stop); });
    }
    void Changed() { dirty = true; }

  private:
    void Work(const std::stop_token& stop) {
        std::mutex mutex;
        std::unique_lock lock(mutex);
        std::condition_variable_any wake;
        // Ends at once when a stop is asked for. `dirty` is cleared before the checkpoint, so a
        // change made meanwhile counts for the next one.
        while (!wake.wait_for(lock, stop, std::chrono::seconds(1), [&] { return stop.stop_requested(); }))
            if (dirty.exchange(false))
                sqlite3_wal_checkpoint_v2(database.get(), nullptr, SQLITE_CHECKPOINT_PASSIVE, nullptr,
                                          nullptr);
    }
    Database database;
    std::atomic<bool> dirty = false;
    // Declared last, so that it is stopped and joined before the connection it uses is closed.
    std::jthread thread;
};

Store::Entries ReadAll(sqlite3* database) {
    Store::Entries entries;
    Statement all(database, "SELECT key, value FROM entry");
    for (Run run(all); run.Row();) entries[run.Text(0)] = run.Cell(1);
    return entries;
}

struct Open {
    explicit Open(const std::string& path) : file(path), entries(ReadAll(file.TakeContents().get())) {
        if (!path.empty()) syncer.emplace(path);
    }

    // Declared before the statements, so that they are finalized before their database goes.
    StoreFile file;
    Statement set{file.Get(),
                  "INSERT INTO entry VALUES (?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value"};
    Statement remove{file.Get(), "DELETE FROM entry WHERE key = ?"};
    Statement erase{file.Get(), "DELETE FROM entry"};
    Statement begin{file.Get(), "BEGIN IMMEDIATE"};
    Statement commit{file.Get(), "COMMIT"};
    Statement rollback{file.Get(), "ROLLBACK"};
    std::optional<Syncer> syncer;
    int batches = 0;
    std::vector<std::pair<std::string, Value>> replaced;  // by the changes of an open batch
    bool undone = false;

    // What the game reads, whatever becomes of the disk while it runs.
    Store::Entries entries;
    // What is not in the file yet: the changes of an open batch, and whatever could not be written. All of it
    // goes there in one step, so the file never holds a part of it.
    std::set<std::string> changed;
    // Anything but Kept empties the table before the changed keys are written.
    enum class Before { Kept, Replaced, Erased } before = Before::Kept;  // the entries that were there
    bool behind = false;
    std::chrono::steady_clock::time_point nextTry;
};
std::unique_ptr<Open> open;
std::function<void()> companion;

Open& Opened() {
    if (!open) throw std::logic_error("The store is used before it is opened.");
    return *open;
}

Value Read(const std::string& key) {
    auto entry = Opened().entries.find(key);
    return entry == open->entries.end() ? Value() : entry->second;
}

// No value: removed.
void Put(const std::string& key, Value value) {
    // Removed keys are marked too: WriteChanges finds no value for them and deletes the row.
    open->changed.insert(key);
    if (value.index() == 0)
        open->entries.erase(key);
    else
        open->entries[key] = std::move(value);
}

bool WriteChanges() {
    auto write = [](const std::string& key) {
        // Read now, not when the key was marked, so a key set three times is written once, with
        // its last value.
        const Value value = Read(key);
        if (value.index() == 0) return (Run(open->remove) << key).Done();
        Run run(open->set);
        run << key;
        if (auto text = std::get_if<std::string>(&value)) run << *text;
        if (auto whole = std::get_if<int64_t>(&value)) run << *whole;
        if (auto number = std::get_if<double>(&value)) run << *number;
        return run.Done();
    };
    bool kept = open->before == Open::Before::Kept;
    if (kept && open->changed.size() == 1) return write(*open->changed.begin());
    if (!Run(open->begin).Done()) return false;
    bool done = kept || Run(open->erase).Done();
    for (const std::string& key : open->changed) done = done && write(key);
    // A false result may leave the transaction open, for Flush to roll back.
    return done && Run(open->commit).Done();
}

// While nothing can be written each try may take its time, so there is one a second.
void Flush(bool now = false) {
    auto time = std::chrono::steady_clock::now();
    if (open->batches > 0 || (open->changed.empty() && open->before == Open::Before::Kept)) return;
    if (open->behind && !now && time < open->nextTry) return;
    if (companion) {
        // Counted as a batch, so that what the companion sets joins this very flush instead of
        // starting another. None of it is to be undone later, hence the clearing.
        open->batches++;
        companion();
        open->batches--;
        open->replaced.clear();
    }
    // A copy must not bring back what is erased.
    if (open->before == Open::Before::Erased) open->file.RemoveCopy();
    if (WriteChanges()) {
        if (std::exchange(open->behind, false)) Log::Info("Progress is stored again, all of it.");
        open->changed.clear();
        open->before = Open::Before::Kept;
        if (open->syncer) open->syncer->Changed();
        return;
    }
    // Taken before the rollback, which would replace the message.
    std::string why = sqlite3_errmsg(open->file.Get());
    // Some failures make SQLite roll back by itself, and then there is nothing left to end. The
    // keys stay marked.
    if (!sqlite3_get_autocommit(open->file.Get())) Run(open->rollback).Done();
    open->nextTry = time + std::chrono::seconds(1);
    if (!std::exchange(open->behind, true))
        Log::Error("Progress can't be stored: " + why + ". It is kept, and stored as soon as that works.");
}

void Write(const std::string& key, Value value) {
    if (Opened().batches > 0) open->replaced.emplace_back(key, Read(key));
    Put(key, std::move(value));
    Flush();
}
}  // namespace

std::string Store::DefaultPath() {
    auto variable = [](const char* name) {
        const char* value = std::getenv(name);
        return std::string(value ? value : "");
    };
    // This one names the folder itself; the others lead to one that programs share, so a folder of
    // its own is added there. An unset and an empty variable count the same.
    std::filesystem::path folder = variable("ZESTORIA_DATA");
    if (folder.empty()) {
        folder = variable("XDG_DATA_HOME");
        if (folder.empty()) folder = std::filesystem::path(variable("HOME")) / ".local/share";
        folder /= "zestoria";
    }
    return folder / "progress.db";
}

void Store::Open(const std::string& path) {
    // Stores what the last one still holds; if the new one can't be opened, none is open.
    Close();
    open = std::make_unique<::Open>(path);
}

void Store::Close() {
    if (!open) return;
    // Batches still open lose their hold: their changes are written now, and a destructor that
    // runs later finds nothing to undo.
    open->batches = 0;
    Flush(true);
    // What fails on a disk may well work a moment later, and this is the last chance.
    for (int patience = 20; open->behind && patience > 0; patience--) {
        sqlite3_sleep(100);
        Flush(true);
    }
    open.reset();
}
bool Store::IsOpen() {
    return open != nullptr;
}

const std::string& Store::Path() {
    return Opened().file.Path();
}

std::string Store::GetText(const std::string& key, const std::string& otherwise) {
    Value value = Read(key);
    auto text = std::get_if<std::string>(&value);
    return text ? std::move(*text) : otherwise;
}

int64_t Store::GetInt(const std::string& key, int64_t otherwise) {
    Value value = Read(key);
    auto whole = std::get_if<int64_t>(&value);
    return whole ? *whole : otherwise;
}

double Store::GetFloat(const std::string& key, double otherwise) {
    Value value = Read(key);
    // Set(key, 1) takes the overload for int and stores a whole number, which is a good answer
    // here. The other way round, GetInt gives `otherwise` for a stored fraction.
    if (auto whole = std::get_if<int64_t>(&value)) return static_cast<double>(*whole);
    auto number = std::get_if<double>(&value);
    return number ? *number : otherwise;
}

void Store::Set(const std::string& key, const std::string& text) {
    Write(key, text);
}
void Store::Set(const std::string& key, const char* text) {
    Write(key, std::string(text));
}
void Store::Set(const std::string& key, int64_t value) {
    Write(key, value);
}
void Store::Set(const std::string& key, int value) {
    Write(key, int64_t{value});
}
void Store::Set(const std::string& key, double value) {
    Write(key, value);
}

bool Store::Has(const std::string& key) {
    return Read(key).index() != 0;
}

std::vector<std::string> Store::Keys() {
    std::vector<std::string> keys;
    for (auto& [key, value] : Opened().entries) keys.push_back(key);
    return keys;
}

void Store::Remove(const std::string& key) {
    Write(key, {});
}

// Inside a batch the file is erased only when the batch ends, yet an exception doesn't bring the
// entries back.
void Store::EraseAll() {
    Opened().entries.clear();
    open->changed.clear();
    open->replaced.clear();  // for good
    open->before = Open::Before::Erased;
    Flush();
}

void Store::SetCompanion(std::function<void()> newCompanion) {
    companion = std::move(newCompanion);
}

bool Store::IsBehind() {
    return open && open->behind;
}

void Store::Retry() {
    // Without `now`, so it may be called in each frame and still tries once a second at most.
    if (IsBehind()) Flush();
}

bool Store::MakeCopy() {
    // The file is complete only when nothing waits in memory.
    return !Opened().behind && open->batches == 0 && open->file.MakeCopy();
}

Store::Entries Store::ReadCopy(bool needed) {
    // The erasing hasn't reached the file yet, so a copy may still lie there that no longer
    // counts.
    if (Opened().before == ::Open::Before::Erased) return {};
    try {
        if (Database copy = open->file.ReadCopy()) return ReadAll(copy.get());
    } catch (const std::exception& failure) {
        if (needed) throw;
        Log::Error(failure.what());
    }
    return {};
}

void Store::TakeCopy() {
    Entries entries = ReadCopy();
    open->file.SetAside();
    open->entries = std::move(entries);
    // The table is emptied first, so all entries have to be written, not only those that differ.
    for (auto& [key, value] : open->entries) open->changed.insert(key);
    open->before = ::Open::Before::Replaced;
    Flush();
}

bool Store::CopyTaken() {
    return Opened().file.CopyTaken();
}

// `begun` is where its own part of `replaced` starts. The count of exceptions is remembered
// because a batch may be made while one is already in flight, which says nothing of the batch's
// own success.
Store::Batch::Batch() : begun(Opened().replaced.size()), exceptions(std::uncaught_exceptions()) {
    open->batches++;
}

Store::Batch::~Batch() {
    if (!open || open->batches == 0) return;
    auto& replaced = open->replaced;
    // Newest first: if x was 1 and was set to 2, then 3, `replaced` holds 1 and 2, and x goes back
    // to 2, then to 1. Changes from before this batch stay. Put marks the keys again, so the file
    // gets the old values.
    if (std::uncaught_exceptions() > exceptions)
        for (open->undone = true; replaced.size() > begun; replaced.pop_back()) {
            auto& [key, value] = replaced.back();
            Put(key, std::move(value));
        }
    // An inner batch leaves its old values in `replaced`, as the outer one may still have to undo
    // them.
    if (--open->batches > 0) return;
    replaced.clear();
    Flush();
}

bool Store::TakeUndone() {
    return open && std::exchange(open->undone, false);
}
