#pragma once
// The few cryptographic building blocks that stored records need.
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

using Bytes = std::vector<uint8_t>;

namespace Crypto {
Bytes Random(size_t count);  // unpredictable
std::string ToBase64(std::span<const uint8_t> bytes);
std::optional<Bytes> FromBase64(std::string_view text);
std::string ToHex(std::span<const uint8_t> bytes);  // in lower case
std::string Sha256(std::string_view text);          // as hex
// PBKDF2 with HMAC-SHA1.
Bytes DeriveKey(std::string_view password, std::span<const uint8_t> salt, int iterations, size_t length);

// Rijndael with blocks and keys of 256 bits (not AES, whose blocks have 128), in CBC mode with PKCS #7
// padding.
class Rijndael256 {
  public:
    static constexpr size_t Block = 32;

    explicit Rijndael256(std::span<const uint8_t> key);  // 32 bytes
    Bytes Encrypt(std::span<const uint8_t> plain, std::span<const uint8_t> iv) const;
    // None: no whole number of blocks, or a wrong key or damaged data as the padding tells.
    std::optional<Bytes> Decrypt(std::span<const uint8_t> cipher, std::span<const uint8_t> iv) const;

  private:
    static constexpr int Rounds = 14, Words = 8;
    using State = uint32_t[Words];
    void EncryptBlock(State& state) const;
    void DecryptBlock(State& state) const;
    uint32_t keys[Rounds + 1][Words], inverse[Rounds + 1][Words];
};
}  // namespace Crypto
