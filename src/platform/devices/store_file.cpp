#include "platform/devices/store_file.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <csignal>
#include <filesystem>
#include <stdexcept>

#include "platform/devices/store.h"
#include "platform/log.h"

namespace fs = std::filesystem;

namespace {
// Runs a text and keeps the first cell of its last row.
int Ask(sqlite3* database, const std::string& text, std::string* answer = nullptr) {
    auto read = [](void* to, int, char** row, char**) {
        if (to) *static_cast<std::string*>(to) = row[0] ? row[0] : "";
        return 0;
    };
    return sqlite3_exec(database, text.c_str(), read, answer, nullptr);
}

struct Opened {
    ::Database Database;
    std::string Damage;  // why it can't be played on; empty: it can
};

// Throws when the file may be sound, but can't be used now.
Opened OpenFile(const std::string& path, bool readOnly = false) {
    sqlite3* database = nullptr;
    int result = sqlite3_open_v2(path.empty() ? ":memory:" : path.c_str(), &database,
                                 readOnly ? SQLITE_OPEN_READONLY : SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE,
                                 nullptr);
    Opened opened{Database(database), {}};
    auto ask = [&](const std::string& text, std::string* answer = nullptr) {
        if (result == SQLITE_OK) result = Ask(database, text, answer);
    };
    sqlite3_busy_timeout(database, 2000);
    std::string tables, version = "0", sound, order = "ok";
    ask("SELECT count(*) FROM sqlite_schema", &tables);
    if (result == SQLITE_OK && tables != "0") {
        if (Ask(database, "SELECT key, value FROM entry LIMIT 1") == SQLITE_ERROR) {
            opened.Damage = "it holds something else";
            return opened;
        }
        ask("PRAGMA user_version", &version);
        if (std::stoi(version) > Store::Format)
            throw std::runtime_error("Your progress in " + path +
                                     " was stored by a newer version of Zestoria: please start that one.");
    }
    if (!readOnly)
        ask("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;"
            "CREATE TABLE IF NOT EXISTS entry (key TEXT PRIMARY KEY, value) WITHOUT ROWID");
    ask("PRAGMA quick_check(1)", &sound);
    if (!readOnly && sound == "ok") ask("PRAGMA integrity_check(1)", &order);
    // A damaged key hides those behind it: in their order they are found again.
    if (order != "ok")
        ask("BEGIN; CREATE TEMP TABLE found AS SELECT * FROM entry; DELETE FROM entry;"
            "INSERT OR IGNORE INTO entry SELECT * FROM found; DROP TABLE found; COMMIT");
    // Whoever plays must not find out later that nothing was kept.
    if (result == SQLITE_OK && !readOnly && sqlite3_db_readonly(database, nullptr) == 1)
        result = access(path.c_str(), W_OK) == 0 ? SQLITE_CORRUPT : SQLITE_READONLY;
    if (result == SQLITE_OK && !readOnly && std::stoi(version) < Store::Format)
        ask("PRAGMA user_version = " + std::to_string(Store::Format));
    switch (result) {
        case SQLITE_OK:
            if (sound != "ok") opened.Damage = sound.substr(sound.rfind('\n') + 1);
            break;
        case SQLITE_ERROR:
        case SQLITE_CORRUPT:
        case SQLITE_NOTADB:
            opened.Damage = sqlite3_errmsg(database);
            break;
        default:
            throw std::runtime_error("Your progress in " + path +
                                     " can't be opened: " + sqlite3_errstr(result) + ".");
    }
    return opened;
}

bool IsEmpty(sqlite3* database) {
    std::string entries;
    return Ask(database, "SELECT count(*) FROM entry", &entries) != SQLITE_OK || entries == "0";
}
}  // namespace

void CloseDatabase::operator()(sqlite3* database) const {
    sqlite3_close_v2(database);
}

// Where no lock file can be made the game starts without: opening the store tells what is wrong. A program
// that is started from the game, say a browser, must not inherit the lock.
FileLock::FileLock(const std::string& path) : file(open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644)) {
    if (file >= 0 && flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        close(file);
        throw std::runtime_error("Zestoria is already running.");
    }
}

FileLock::~FileLock() {
    if (file >= 0) close(file);
}

StoreFile::StoreFile(const std::string& path) : path(path) {
    if (path.empty()) {
        database = OpenFile(path).Database;
        return;
    }
    // Where files may not grow any further that is a full disk, not the end of the game.
    std::signal(SIGXFSZ, SIG_IGN);
    std::error_code ignored;  // opening tells what is wrong
    fs::create_directories(fs::path(path).parent_path(), ignored);
    lock = std::make_unique<FileLock>(path + ".lock");
    // Whoever took the file away wants to begin anew.
    if (!fs::exists(path, ignored)) RemoveCopy();
    Opened opened = OpenFile(path);
    if (opened.Damage.empty() && IsEmpty(opened.Database.get()) && OpenCopy()) opened.Damage = "it is empty";
    if (!opened.Damage.empty()) {
        opened.Database.reset();
        TakeCopy(opened.Damage);
        opened = OpenFile(path);
        copyTaken = true;
    }
    database = std::move(opened.Database);
    // The game must not stand still while another program holds the file: what can't be written now is
    // written later.
    sqlite3_busy_timeout(database.get(), 50);
}

bool StoreFile::MakeCopy() {
    if (path.empty()) return false;
    const std::string fresh = CopyPath() + ".new";
    std::error_code error;
    fs::remove(fresh, error);
    char* text = sqlite3_mprintf("VACUUM INTO %Q", fresh.c_str());
    int result = Ask(database.get(), text);
    sqlite3_free(text);
    if (result == SQLITE_OK) fs::rename(fresh, CopyPath(), error);
    if (result == SQLITE_OK && !error) return true;
    fs::remove(fresh, error);
    return false;
}

Database StoreFile::OpenCopy() const {
    std::error_code error;
    if (path.empty() || !fs::exists(CopyPath(), error)) return nullptr;
    try {
        Opened copy = OpenFile(CopyPath(), true);
        if (copy.Damage.empty() && !IsEmpty(copy.Database.get())) return std::move(copy.Database);
    } catch (const std::exception& failure) {
        Log::Error(failure.what());
    }
    return nullptr;
}

void StoreFile::RemoveCopy() {
    std::error_code error;
    if (!path.empty()) fs::remove(CopyPath(), error);
}

std::string StoreFile::FreeName() const {
    std::error_code error;
    for (int number = 1;; number++)
        if (std::string name = path + ".damaged" + std::to_string(number); !fs::exists(name, error))
            return name;
}

void StoreFile::SetAside() {
    if (path.empty()) return;
    char* text = sqlite3_mprintf("VACUUM INTO %Q", FreeName().c_str());
    Ask(database.get(), text);
    sqlite3_free(text);
}

// At each moment there is a file, or a killed game would begin anew.
void StoreFile::TakeCopy(const std::string& damage) {
    if (!OpenCopy())
        throw std::runtime_error(
            "Your progress in " + path + " is damaged (" + damage +
            "), and there is no copy of it. To begin anew, move this file away and start "
            "Zestoria again.");
    const std::string fresh = path + ".new", aside = FreeName();
    std::error_code error, ignored;
    fs::copy_file(CopyPath(), fresh, fs::copy_options::overwrite_existing, error);
    if (!error) fs::create_hard_link(path, aside, ignored);
    if (ignored) fs::copy_file(path, aside, error);
    // What was written last belongs to the damaged file.
    fs::rename(path + "-wal", aside + "-wal", ignored);
    fs::remove(path + "-shm", ignored);
    if (!error) fs::rename(fresh, path, error);
    if (error)
        throw std::runtime_error("Your progress in " + path +
                                 " is damaged, and its copy can't be taken: " + error.message() + ".");
    Log::Error("Your progress was damaged (" + damage + "): its copy took its place, the damaged file is " +
               aside + ".");
}
