#include "platform/devices/store.h"

#include <sqlite3.h>

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <mutex>
#include <optional>
#include <stdexcept>
#include <thread>

#include "platform/log.h"

namespace {
using Database = std::unique_ptr<sqlite3, decltype([](sqlite3* database) { sqlite3_close_v2(database); })>;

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

// Binds the arguments, runs the statement, and lets `read` look at its row if there is one.
class Run {
  public:
    explicit Run(Statement& statement) : at(statement.statement) {}
    ~Run() {
        sqlite3_reset(at);
        sqlite3_clear_bindings(at);
    }
    Run& operator<<(const std::string& text) {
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
    bool Row() {
        int result = sqlite3_step(at);
        if (result != SQLITE_ROW && result != SQLITE_DONE)
            Log::Error(std::string("Progress can't be stored: ") + sqlite3_errmsg(sqlite3_db_handle(at)));
        return result == SQLITE_ROW;
    }

    sqlite3_stmt* at;

  private:
    int bound = 0;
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
        while (!wake.wait_for(lock, stop, std::chrono::seconds(1), [&] { return stop.stop_requested(); }))
            if (dirty.exchange(false))
                sqlite3_wal_checkpoint_v2(database.get(), nullptr, SQLITE_CHECKPOINT_PASSIVE, nullptr,
                                          nullptr);
    }
    Database database;
    std::atomic<bool> dirty = false;
    std::jthread thread;
};

struct Open {
    explicit Open(sqlite3* opened) : database(opened) {}
    Database database;
    Statement get{database.get(), "SELECT value FROM entry WHERE key = ?"};
    Statement set{database.get(),
                  "INSERT INTO entry VALUES (?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value"};
    Statement remove{database.get(), "DELETE FROM entry WHERE key = ?"};
    Statement erase{database.get(), "DELETE FROM entry"};
    Statement begin{database.get(), "BEGIN IMMEDIATE"};
    Statement commit{database.get(), "COMMIT"};
    std::optional<Syncer> syncer;
    int batches = 0;
};
std::unique_ptr<Open> open;

Open& Opened() {
    if (!open) throw std::logic_error("The store is used before it is opened.");
    return *open;
}

void Changed() {
    if (open->syncer) open->syncer->Changed();
}

template <class Value>
void Write(const std::string& key, const Value& value) {
    (Run(Opened().set) << key << value).Row();
    Changed();
}

// The value under a key, when it is of that kind.
template <class Read>
auto Value(const std::string& key, std::initializer_list<int> kinds, Read read) {
    Run run(Opened().get);
    run << key;
    std::optional<decltype(read(run.at))> value;
    if (run.Row())
        for (int kind : kinds)
            if (sqlite3_column_type(run.at, 0) == kind) value = read(run.at);
    return value;
}
}  // namespace

std::string Store::DefaultPath() {
    auto variable = [](const char* name) {
        const char* value = std::getenv(name);
        return std::string(value ? value : "");
    };
    std::filesystem::path folder = variable("ZESTORIA_DATA");
    if (folder.empty()) {
        folder = variable("XDG_DATA_HOME");
        if (folder.empty()) folder = std::filesystem::path(variable("HOME")) / ".local/share";
        folder /= "zestoria";
    }
    return folder / "progress.db";
}

void Store::Open(const std::string& path) {
    Close();
    std::error_code ignored;  // opening tells what is wrong
    if (!path.empty())
        std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    sqlite3* database = nullptr;
    int result = sqlite3_open_v2(path.empty() ? ":memory:" : path.c_str(), &database,
                                 SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
    Database owner(database);
    char* error = nullptr;
    if (result == SQLITE_OK) {
        sqlite3_busy_timeout(database, 2000);
        result = sqlite3_exec(database,
                              "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;"
                              "CREATE TABLE IF NOT EXISTS entry (key TEXT PRIMARY KEY, value) WITHOUT ROWID",
                              nullptr, nullptr, &error);
    }
    // Whoever plays must not find out later that nothing was kept.
    bool sound = false;
    auto check = [](void* isSound, int, char** row, char**) {
        *static_cast<bool*>(isSound) = std::strcmp(row[0], "ok") == 0;
        return 0;
    };
    if (result == SQLITE_OK) result = sqlite3_exec(database, "PRAGMA quick_check(1)", check, &sound, &error);
    if (result == SQLITE_OK && !sound) result = SQLITE_CORRUPT;
    if (result == SQLITE_OK && sqlite3_db_readonly(database, nullptr) == 1) result = SQLITE_READONLY;
    if (result != SQLITE_OK) {
        std::string why = error ? error : sqlite3_errstr(result);
        sqlite3_free(error);
        throw std::runtime_error("Your progress in " + path + " can't be opened: " + why + ".");
    }
    open = std::make_unique<::Open>(owner.release());
    if (!path.empty()) open->syncer.emplace(path);
}

void Store::Close() {
    open.reset();
}
bool Store::IsOpen() {
    return open != nullptr;
}

std::string Store::GetText(const std::string& key, const std::string& otherwise) {
    return Value(key, {SQLITE_TEXT},
                 [](sqlite3_stmt* row) {
                     auto text = reinterpret_cast<const char*>(sqlite3_column_text(row, 0));
                     return std::string(text, static_cast<size_t>(sqlite3_column_bytes(row, 0)));
                 })
        .value_or(otherwise);
}

int64_t Store::GetInt(const std::string& key, int64_t otherwise) {
    return Value(key, {SQLITE_INTEGER},
                 [](sqlite3_stmt* row) { return int64_t{sqlite3_column_int64(row, 0)}; })
        .value_or(otherwise);
}

double Store::GetFloat(const std::string& key, double otherwise) {
    return Value(key, {SQLITE_FLOAT, SQLITE_INTEGER},
                 [](sqlite3_stmt* row) { return sqlite3_column_double(row, 0); })
        .value_or(otherwise);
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
    return (Run(Opened().get) << key).Row();
}

void Store::Remove(const std::string& key) {
    (Run(Opened().remove) << key).Row();
    Changed();
}

void Store::EraseAll() {
    Run(Opened().erase).Row();
    Changed();
}

Store::Batch::Batch() {
    if (Opened().batches++ == 0) Run(open->begin).Row();
}

Store::Batch::~Batch() {
    if (open && --open->batches == 0) Run(open->commit).Row();
}
