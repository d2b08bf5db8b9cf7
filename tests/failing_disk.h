#pragma once
// The disk below SQLite, which fails where a test wants it to.
#include <sqlite3.h>

#include <atomic>
#include <limits>
#include <map>

class FailingDisk {
  public:
    static constexpr int Never = std::numeric_limits<int>::max();

    FailingDisk() {
        real = sqlite3_vfs_find(nullptr);
        disk = *real;
        disk.zName = "failing";
        disk.xOpen = &Open;
        disk.xSleep = [](sqlite3_vfs*, int) { return 0; };  // nobody waits in a test
        sqlite3_vfs_register(&disk, 1);
    }
    ~FailingDisk() {
        sqlite3_vfs_unregister(&disk);
        sqlite3_vfs_register(real, 1);
    }
    FailingDisk(const FailingDisk&) = delete;
    FailingDisk& operator=(const FailingDisk&) = delete;

    // Of the next calls the first `sound` work, then `failing` ones fail.
    static void Fail(int sound, int failing = 1) {
        calls = 0;
        first = sound;
        count = failing;
    }
    static bool HasFailed() { return calls > first; }

  private:
    static bool Fails() {
        const int call = calls++;
        return call >= first && call - first < count;
    }
    static int Open(sqlite3_vfs*, const char* name, sqlite3_file* file, int flags, int* opened) {
        int result = real->xOpen(real, name, file, flags, opened);
        if (!file->pMethods) return result;
        // The file stays the system's own; only its reads and writes are asked here first.
        sound = file->pMethods;
        sqlite3_io_methods& methods = changed[sound];
        methods = *sound;
        methods.xRead = [](sqlite3_file* at, void* to, int size, sqlite3_int64 from) {
            return Fails() ? SQLITE_IOERR_READ : sound->xRead(at, to, size, from);
        };
        methods.xWrite = [](sqlite3_file* at, const void* what, int size, sqlite3_int64 to) {
            return Fails() ? SQLITE_IOERR_WRITE : sound->xWrite(at, what, size, to);
        };
        methods.xFileSize = [](sqlite3_file* at, sqlite3_int64* size) {
            return Fails() ? SQLITE_IOERR_FSTAT : sound->xFileSize(at, size);
        };
        file->pMethods = &methods;
        return result;
    }

    static inline sqlite3_vfs* real = nullptr;
    static inline sqlite3_vfs disk{};
    static inline const sqlite3_io_methods* sound = nullptr;
    static inline std::map<const sqlite3_io_methods*, sqlite3_io_methods> changed;  // by kind of file
    static inline std::atomic<int> calls = 0;  // also from the thread that syncs
    static inline std::atomic<int> first = Never, count = 0;
};
