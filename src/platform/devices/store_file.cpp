#include "platform/devices/store_file.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "platform/devices/store.h"
#include "platform/log.h"

namespace fs = std::filesystem;

namespace {
// A new file for SQLite, which lets everybody read those that it makes itself. What it lays beside one gets
// the same rights.
void Create(const std::string& path) {
    if (int file = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600); file >= 0) close(file);
}
// What belongs to a file is for whoever may read that.
void CreateBeside(const std::string& original, const std::string& path) {
    Create(path);
    std::error_code ignored;
    const fs::file_status status = fs::status(original, ignored);
    if (fs::exists(status)) fs::permissions(path, status.permissions(), ignored);
}

// Runs a text and keeps the first cell of its last row.
int Ask(sqlite3* database, const std::string& text, std::string* answer = nullptr) {
    auto read = [](void* to, int, char** row, char**) {
        if (to) *static_cast<std::string*>(to) = row[0] ? row[0] : "";
        return 0;
    };
    int result = sqlite3_exec(database, text.c_str(), read, answer, nullptr);
    if (result != SQLITE_OK && !sqlite3_get_autocommit(database))
        sqlite3_exec(database, "ROLLBACK", nullptr, nullptr, nullptr);
    return result;
}

struct Opened {
    ::Database Database;
    ::Database Contents;  // all that it holds, in memory
    std::string Damage;   // why it can't be played on; empty: it can
};

// A check of the file itself takes a read that fails for damage; a copy in memory can always be read.
int ReadAll(sqlite3* database, Database& contents) {
    sqlite3* memory = nullptr;
    sqlite3_open(":memory:", &memory);
    contents.reset(memory);
    sqlite3_backup* all = sqlite3_backup_init(memory, "main", database, "main");
    if (!all) return sqlite3_errcode(memory);
    sqlite3_backup_step(all, -1);
    return sqlite3_backup_finish(all);
}

std::string Refusal(const std::string& path, int result) {
    const std::string progress = "Your progress in " + path;
    constexpr uintmax_t little = 1 << 16;  // less than SQLite needs beside the file
    std::error_code ignored;
    if (result == SQLITE_FULL ||
        (result == SQLITE_IOERR && fs::space(fs::path(path).parent_path(), ignored).available < little))
        return progress + " can't be opened, because the disk is full: please free some space on it.";
    if (result == SQLITE_IOERR)
        return progress + " can't be read now, because the disk reports errors. Nothing in it was changed.";
    if (result == SQLITE_CANTOPEN || result == SQLITE_READONLY)
        return progress + " can't be opened, because this folder can't be written to.";
    return progress + " can't be opened: " + sqlite3_errstr(result) + ".";
}

// Throws when the file may be sound, but can't be used now.
Opened TryFile(const std::string& path, bool readOnly) {
    Opened opened;
    int result = SQLITE_OK, patience = 20;
    // What fails on a disk may well work a moment later.
    auto insist = [&](auto&& step) {
        if (result != SQLITE_OK) return;
        while ((result = step() & 0xff) == SQLITE_IOERR && patience-- > 0) sqlite3_sleep(100);
    };
    auto ask = [&](Database& database, const std::string& text, std::string* answer = nullptr) {
        insist([&] { return Ask(database.get(), text, answer); });
    };
    insist([&] {
        sqlite3* database = nullptr;
        int tried = sqlite3_open_v2(
            path.empty() ? ":memory:" : path.c_str(), &database,
            readOnly ? SQLITE_OPEN_READONLY : SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
        opened.Database.reset(database);
        sqlite3_busy_timeout(database, 2000);
        return tried;
    });
    Database &file = opened.Database, &contents = opened.Contents;
    std::string tables, version = "0", twin = "0", sound, order = "ok";
    ask(file, "SELECT count(*) FROM sqlite_schema", &tables);
    if (result == SQLITE_OK && tables != "0") {
        ask(file, "SELECT key, value FROM entry LIMIT 1");
        if (result == SQLITE_ERROR) {
            opened.Damage = "it holds something else";
            return opened;
        }
        ask(file, "PRAGMA user_version", &version);
        ask(file, "PRAGMA application_id", &twin);
        // A single damaged bit must not look like a newer version.
        if (std::stoi(version) > Store::Format && (twin == "0" || std::stoi(twin) > Store::Format))
            throw std::runtime_error("Your progress in " + path +
                                     " was stored by a newer version of Zestoria: please start that one.");
    }
    if (!readOnly)
        ask(file,
            "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;"
            "CREATE TABLE IF NOT EXISTS entry (key TEXT PRIMARY KEY, value) WITHOUT ROWID");
    insist([&] { return ReadAll(file.get(), contents); });
    ask(contents, "PRAGMA quick_check(1)", &sound);
    if (!readOnly && sound == "ok") ask(contents, "PRAGMA integrity_check(1)", &order);
    // A damaged key hides those behind it: in their order they are found again.
    if (order != "ok") {
        ask(file,
            "BEGIN; CREATE TEMP TABLE found AS SELECT * FROM entry; DELETE FROM entry;"
            "INSERT OR IGNORE INTO entry SELECT * FROM found; DROP TABLE found; COMMIT");
        insist([&] { return ReadAll(file.get(), contents); });
    }
    // Whoever plays must not find out later that nothing was kept.
    if (result == SQLITE_OK && !readOnly && sqlite3_db_readonly(file.get(), nullptr) == 1)
        result = access(path.c_str(), W_OK) == 0 ? SQLITE_CORRUPT : SQLITE_READONLY;
    if (!readOnly && sound == "ok") ask(file, "BEGIN IMMEDIATE; COMMIT");
    const std::string format = std::to_string(Store::Format);
    if (!readOnly && sound == "ok" && (version != format || twin != format))
        ask(file,
            "BEGIN; PRAGMA user_version = " + format + "; PRAGMA application_id = " + format + "; COMMIT");
    switch (result) {
        case SQLITE_OK:
            if (sound != "ok") opened.Damage = sound.substr(sound.rfind('\n') + 1);
            break;
        case SQLITE_ERROR:
        case SQLITE_CORRUPT:
        case SQLITE_NOTADB:
            opened.Damage = sqlite3_errstr(result);
            break;
        default:
            throw std::runtime_error(Refusal(path, result));
    }
    return opened;
}

// Every page of the file, and of what was written last.
bool CanBeRead(const std::string& path) {
    for (const char* part : {"", "-wal"}) {
        int file = open((path + part).c_str(), O_RDONLY | O_CLOEXEC);
        if (file < 0) continue;
        char page[4096];
        ssize_t got = 0;
        while ((got = read(file, page, sizeof(page))) > 0) {
        }
        close(file);
        if (got < 0) return false;
    }
    return true;
}

// SQLite also calls a file damaged when reads of it fail in between. So damage counts only when the disk
// reads all of it, and it is found again.
Opened OpenFile(const std::string& path, bool readOnly = false) {
    Opened opened = TryFile(path, readOnly);
    if (opened.Damage.empty()) return opened;
    opened = {};
    if (!CanBeRead(path)) throw std::runtime_error(Refusal(path, SQLITE_IOERR));
    return TryFile(path, readOnly);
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
FileLock::FileLock(const std::string& path) : file(open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600)) {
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
        Opened opened = OpenFile(path);
        database = std::move(opened.Database);
        contents = std::move(opened.Contents);
        return;
    }
    // Where files may not grow any further that is a full disk, not the end of the game.
    std::signal(SIGXFSZ, SIG_IGN);
    std::error_code ignored;  // opening tells what is wrong
    // Progress is nobody else's business. But a folder that the player has chosen may hold other things, too,
    // and whoever shares it with others has let them read the files.
    const auto hide = [&](const fs::path& file) {
        fs::permissions(file, fs::perms::group_all | fs::perms::others_all, fs::perm_options::remove,
                        ignored);
    };
    const fs::path folder = fs::path(path).parent_path();
    const char* chosen = std::getenv("ZESTORIA_DATA");
    const bool usual = path == Store::DefaultPath(), shared = usual && chosen && *chosen;
    if (fs::create_directories(folder, ignored) || (usual && !shared)) hide(folder);
    if (shared)
        CreateBeside(path, path + ".lock");  // it keeps the others away, too
    else
        for (const char* part : {"", "-wal", "-shm", ".copy"}) hide(path + part);
    lock = std::make_unique<FileLock>(path + ".lock");
    // Whoever took the file away wants to begin anew.
    if (!fs::exists(path, ignored)) RemoveCopy();
    Create(path);
    // What SQLite made beside a file that was read-only for a while still is, and nothing would be kept.
    for (const char* beside : {"-wal", "-shm"})
        fs::permissions(path + beside, fs::perms::owner_write, fs::perm_options::add, ignored);
    Opened opened = OpenFile(path);
    if (opened.Damage.empty() && IsEmpty(opened.Contents.get()) && ReadCopy()) opened.Damage = "it is empty";
    if (!opened.Damage.empty()) {
        opened.Database.reset();
        TakeCopy(opened.Damage);
        opened = OpenFile(path);
        copyTaken = true;
    }
    database = std::move(opened.Database);
    contents = std::move(opened.Contents);
    // The game must not stand still while another program holds the file: what can't be written now is
    // written later.
    sqlite3_busy_timeout(database.get(), 50);
}

bool StoreFile::MakeCopy() {
    if (path.empty()) return false;
    const std::string fresh = CopyPath() + ".new";
    std::error_code error;
    fs::remove(fresh, error);
    CreateBeside(path, fresh);
    char* text = sqlite3_mprintf("VACUUM INTO %Q", fresh.c_str());
    int result = Ask(database.get(), text);
    sqlite3_free(text);
    if (result == SQLITE_OK) fs::rename(fresh, CopyPath(), error);
    if (result == SQLITE_OK && !error) return true;
    fs::remove(fresh, error);
    return false;
}

Database StoreFile::ReadCopy() const {
    std::error_code error;
    if (path.empty() || !fs::exists(CopyPath(), error)) return nullptr;
    Opened copy = OpenFile(CopyPath(), true);
    return copy.Damage.empty() && !IsEmpty(copy.Contents.get()) ? std::move(copy.Contents) : nullptr;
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
    const std::string aside = FreeName();
    CreateBeside(path, aside);
    char* text = sqlite3_mprintf("VACUUM INTO %Q", aside.c_str());
    Ask(database.get(), text);
    sqlite3_free(text);
}

// At each moment there is a file, or a killed game would begin anew.
void StoreFile::TakeCopy(const std::string& damage) {
    if (!ReadCopy())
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
