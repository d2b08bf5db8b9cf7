#pragma once
// The file below the store: one program at a time opens it, it is checked, and when it is damaged its copy
// takes its place.
#include <memory>
#include <string>

struct sqlite3;

struct CloseDatabase {
    void operator()(sqlite3* database) const;
};
using Database = std::unique_ptr<sqlite3, CloseDatabase>;

// Keeps a second program away as long as it lives; with a killed program it ends, too.
class FileLock {
  public:
    explicit FileLock(const std::string& path);  // throws when another program has it
    ~FileLock();
    FileLock(const FileLock&) = delete;
    FileLock& operator=(const FileLock&) = delete;

  private:
    int file;
};

class StoreFile {
  public:
    // Opens a store in memory for an empty path. Throws one clear sentence when it can't be opened.
    explicit StoreFile(const std::string& path);

    sqlite3* Get() const { return database.get(); }
    const std::string& Path() const { return path; }
    bool CopyTaken() const { return copyTaken; }  // it was damaged

    // All that was in it when it was opened, in memory: later the disk may fail.
    Database TakeContents() { return std::move(contents); }

    bool MakeCopy();
    // Reads the copy into memory. None: there is none, or it is damaged. Throws when it can't be read now.
    Database ReadCopy() const;
    void RemoveCopy();
    // Keeps what is there now under a name of its own, for whoever looks into it later.
    void SetAside();

  private:
    std::string CopyPath() const { return path + ".copy"; }
    std::string FreeName() const;
    void TakeCopy(const std::string& damage);

    std::string path;
    std::unique_ptr<FileLock> lock;
    Database database, contents;
    bool copyTaken = false;
};
