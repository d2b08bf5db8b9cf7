#pragma once
// The road of a record into the store and back: a serializer makes it a text, an encoder protects the text, a
// saver keeps it under a key.
#include <memory>
#include <optional>
#include <string>

#include "core/json_serializer.h"

class IEncoder {
  public:
    virtual ~IEncoder() = default;
    virtual std::string Encode(const std::string& data) const = 0;
    virtual std::optional<std::string> Decode(
        const std::string& data) const = 0;  // none: it can't be decoded
};

// Salt, IV and the text encrypted with a key derived from the password, in Base64. Hides the records from a
// curious eye; the password lies beside the game, so it is no protection against anybody determined.
class SimpleEncoder : public IEncoder {
  public:
    explicit SimpleEncoder(std::string password) : password(std::move(password)) {}
    std::string Encode(const std::string& data) const override;
    std::optional<std::string> Decode(const std::string& data) const override;

  private:
    std::string password;
};

class NullEncoder : public IEncoder {
  public:
    std::string Encode(const std::string& data) const override { return data; }
    std::optional<std::string> Decode(const std::string& data) const override { return data; }
};

class ISaver {
  public:
    virtual ~ISaver() = default;
    virtual std::string Path() const = 0;  // under which the keys are formed
    virtual void Save(const std::string& key, const std::string& data) = 0;
    virtual std::string Load(const std::string& key) const = 0;  // "" when absent
    virtual bool Exists(const std::string& key) const = 0;
    virtual void DeleteAll() = 0;
};

// Keeps the texts in the program's store.
class PlayerPrefsSaver : public ISaver {
  public:
    explicit PlayerPrefsSaver(std::string path) : path(std::move(path)) {}
    std::string Path() const override { return path; }
    void Save(const std::string& key, const std::string& data) override;
    std::string Load(const std::string& key) const override;
    bool Exists(const std::string& key) const override;
    void DeleteAll() override;  // whatever else the store holds, too

  private:
    std::string path;
};

// Reads the files of an old installation, and never changes them.
class IOSaver : public ISaver {
  public:
    explicit IOSaver(std::string folder) : folder(std::move(folder)) {}
    std::string Path() const override { return folder; }
    void Save(const std::string&, const std::string&) override {}
    std::string Load(const std::string& key) const override;
    bool Exists(const std::string& key) const override;
    void DeleteAll() override {}

  private:
    std::string folder;
};

class SaveService {
  public:
    SaveService(std::unique_ptr<ISaver> saver, std::unique_ptr<ISerializer> serializer,
                std::unique_ptr<IEncoder> encoder = std::make_unique<NullEncoder>())
        : saver(std::move(saver)), serializer(std::move(serializer)), encoder(std::move(encoder)) {}

    // False, and the stored text stays as it is, when the record can't be written.
    bool Save(const std::string& identifier, const Owner& record);
    // False, and the record is as new, when nothing usable is stored. What can't be read is set aside, for
    // whoever may still mend it, before the record's next save takes its place.
    bool Load(const std::string& identifier, Owner& record);
    bool Exists(const std::string& identifier) const { return saver->Exists(FilePath(identifier)); }
    void DeleteAll() { saver->DeleteAll(); }
    const ISerializer& Serializer() const { return *serializer; }
    // The key under which a record lies.
    std::string FilePath(const std::string& identifier) const {
        return saver->Path() + "/Save/" + identifier;
    }

  private:
    void SetAside(const std::string& key, const std::string& stored);

    std::unique_ptr<ISaver> saver;
    std::unique_ptr<ISerializer> serializer;
    std::unique_ptr<IEncoder> encoder;
};
