/*
 * Carries records to a saver and back. Save serializes, closes the text with a digest and encodes
 * it; Load undoes these steps in reverse order and accepts a record only when decoding, digest and
 * deserializing all succeed. The digest covers the plain text, so it must be added before encoding
 * and tested after decoding.
 */
#include "core/save_service.h"

#include "platform/devices/crypto.h"
#include "platform/devices/files.h"
#include "platform/devices/store.h"
#include "platform/log.h"

namespace {
constexpr size_t SaltSize = 32, IvSize = Crypto::Rijndael256::Block, HeaderSize = SaltSize + IvSize;

Crypto::Rijndael256 CipherOf(const std::string& password, std::span<const uint8_t> salt) {
    constexpr int iterations = 1000;
    return Crypto::Rijndael256(Crypto::DeriveKey(password, salt, iterations, Crypto::Rijndael256::Block));
}

// The last member of a stored record: a digest of all before it. A damaged text may well be decoded and read,
// with other contents.
constexpr std::string_view SumBegins = ",\"$sum\":\"", SumEnds = "\"}";
// Nine characters of SumBegins, 16 digits and two of SumEnds make 27.
constexpr size_t SumDigits = 16, SumSize = SumBegins.size() + SumDigits + SumEnds.size();

std::string SumOf(std::string_view text) {
    return std::string(SumBegins) + Crypto::Sha256(text).substr(0, SumDigits) + std::string(SumEnds);
}

// Reopens the object to append the sum as its last member: {"a":1} becomes {"a":1,"$sum":"…"},
// with the digest taken over {"a":1 without the brace. A text that doesn't end in a brace stays
// without a sum.
void AddSum(std::string& text) {
    if (!text.ends_with('}')) return;
    text.pop_back();
    text += SumOf(text);
}

// Records of old versions have no sum. One whose name is damaged is still known by the most of it.
bool IsSound(std::string_view text) {
    // Too short to hold a sum. Without this test the subtraction below would wrap round.
    if (text.size() < SumSize) return true;
    std::string_view sum = text.substr(text.size() - SumSize);
    size_t alike = 0;
    for (size_t i = 0; i < SumBegins.size(); i++) alike += sum[i] == SumBegins[i];
    // Six or more of the nine characters alike mean that a sum was written, and then the whole
    // ending must match. A name damaged to "$sxm" still has eight alike, so the text is refused;
    // with five or fewer it passes as a record without a sum.
    return alike < SumBegins.size() - 3 || sum == SumOf(text.substr(0, text.size() - SumSize));
}
}  // namespace

std::string SimpleEncoder::Encode(const std::string& data) const {
    // Salt and IV are drawn anew for each call and stored in front, where Decode finds them by the
    // same offsets.
    Bytes record = Crypto::Random(HeaderSize);
    std::span header(record);
    Bytes cipher =
        CipherOf(password, header.first(SaltSize))
            .Encrypt({reinterpret_cast<const uint8_t*>(data.data()), data.size()}, header.last(IvSize));
    // The header is a view into the record, so encryption has to be finished before this
    // insertion, which may move the bytes.
    record.insert(record.end(), cipher.begin(), cipher.end());
    return Crypto::ToBase64(record);
}

std::optional<std::string> SimpleEncoder::Decode(const std::string& data) const {
    auto record = Crypto::FromBase64(data);
    if (!record || record->size() <= HeaderSize) return std::nullopt;
    std::span bytes(*record);
    auto plain = CipherOf(password, bytes.first(SaltSize))
                     .Decrypt(bytes.subspan(HeaderSize), bytes.subspan(SaltSize, IvSize));
    if (!plain) return std::nullopt;
    return std::string(plain->begin(), plain->end());
}

void PlayerPrefsSaver::Save(const std::string& key, const std::string& data) {
    Store::Set(key, data);
}
std::string PlayerPrefsSaver::Load(const std::string& key) const {
    return Store::GetText(key);
}
bool PlayerPrefsSaver::Exists(const std::string& key) const {
    return Store::Has(key);
}
void PlayerPrefsSaver::DeleteAll() {
    Store::EraseAll();
}

std::string IOSaver::Load(const std::string& key) const {
    return Files::Read(key).value_or("");
}
bool IOSaver::Exists(const std::string& key) const {
    return Files::Exists(key);
}

bool SaveService::Save(const std::string& identifier, const Owner& record) {
    std::string text;
    try {
        text = serializer->Serialize(record);
    } catch (const std::exception& error) {
        Log::Error("The record " + identifier + " can't be written: " + error.what());
    }
    // A failed serialization ends here too, before the saver is touched.
    if (text.empty()) return false;
    AddSum(text);
    saver->Save(FilePath(identifier), encoder->Encode(text));
    return true;
}

bool SaveService::Load(const std::string& identifier, Owner& record) {
    std::string key = FilePath(identifier);
    if (saver->Exists(key)) {
        std::string stored = saver->Load(key);
        auto text = encoder->Decode(stored);
        if (text && IsSound(*text) && serializer->Deserialize(*text, record)) return true;
        Log::Error("The stored record " + identifier + " can't be read.");
        SetAside(key, stored);
    }
    // A failed deserialization may have filled part of the record.
    RecordType::Of(record).Reset(record);
    return false;
}

// Keeps the text under a name that is free: an earlier one may hold more.
void SaveService::SetAside(const std::string& key, const std::string& stored) {
    std::string aside = key + ".unreadable";
    // Tries .unreadable, .unreadable2, .unreadable3 and so on. A copy with equal text ends the
    // search, so loading the same damaged record again adds no further copy.
    for (int number = 2; saver->Exists(aside) && saver->Load(aside) != stored; number++)
        aside = key + ".unreadable" + std::to_string(number);
    saver->Save(aside, stored);
}
