/*
 * Makes random bytes, encodes and hashes bytes, derives keys from passwords, and encrypts with a
 * block cipher of 256 bits. OpenSSL does the random bytes, Base64 and hashing; the cipher is
 * written out here. Its tables are computed at compile time, the constructor expands a key once
 * for both directions, and Encrypt and Decrypt then chain blocks of 32 bytes through the same
 * round code. To get a text back, Decrypt needs the key and the iv that Encrypt had.
 */
#include "platform/devices/crypto.h"

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <openssl/sha.h>

#include <algorithm>
#include <array>
#include <bit>
#include <cstring>
#include <stdexcept>

Bytes Crypto::Random(size_t count) {
    Bytes bytes(count);
    // Anything but 1 is a failure. Throwing keeps the zeros that the buffer began with from
    // passing as random bytes.
    if (RAND_bytes(bytes.data(), static_cast<int>(count)) != 1)
        throw std::runtime_error("The system gives no random numbers.");
    return bytes;
}

std::string Crypto::ToBase64(std::span<const uint8_t> bytes) {
    // Every three bytes begun take four characters: 4 bytes give (4 + 2) / 3 * 4 = 8.
    // EVP_EncodeBlock writes a zero after them, which lands on the string's own terminator.
    std::string text((bytes.size() + 2) / 3 * 4, '\0');
    EVP_EncodeBlock(reinterpret_cast<uint8_t*>(text.data()), bytes.data(), static_cast<int>(bytes.size()));
    return text;
}

std::optional<Bytes> Crypto::FromBase64(std::string_view text) {
    if (text.size() % 4 != 0) return std::nullopt;
    Bytes bytes(text.size() / 4 * 3);
    if (text.empty()) return bytes;
    if (EVP_DecodeBlock(bytes.data(), reinterpret_cast<const uint8_t*>(text.data()),
                        static_cast<int>(text.size())) < 0)
        return std::nullopt;
    // EVP_DecodeBlock counts the "=" signs as zero bytes. "TQ==" decodes to three bytes, of which
    // the last two are cut off here.
    bytes.resize(bytes.size() - static_cast<size_t>(text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0));
    return bytes;
}

std::string Crypto::ToHex(std::span<const uint8_t> bytes) {
    std::string hex;
    for (uint8_t byte : bytes) {
        hex += "0123456789abcdef"[byte >> 4];
        hex += "0123456789abcdef"[byte & 15];
    }
    return hex;
}

std::string Crypto::Sha256(std::string_view text) {
    std::array<uint8_t, 32> digest;
    EVP_Digest(text.data(), text.size(), digest.data(), nullptr, EVP_sha256(), nullptr);
    return ToHex(digest);
}

namespace {
using Digest = std::array<uint8_t, SHA_DIGEST_LENGTH>;

// HMAC-SHA1. A key is derived by thousands of them, and what follows from the password alone is the same in
// all: it is hashed once and copied.
class PasswordHash {
  public:
    // HMAC wants a key of exactly one hash block, 64 bytes. A longer password is replaced by its
    // SHA-1, a shorter one is filled up with zeros.
    explicit PasswordHash(std::string_view password) {
        std::array<uint8_t, SHA_CBLOCK> key{};
        auto* bytes = reinterpret_cast<const uint8_t*>(password.data());
        if (password.size() > key.size())
            SHA1(bytes, password.size(), key.data());
        else
            std::copy_n(bytes, password.size(), key.begin());
        inner = Begun(key, 0x36);
        outer = Begun(key, 0x5C);
    }
    // The inner hash runs over the text, the outer one over the 20 bytes that come out. Both go on
    // from states that have already taken in the padded key.
    Digest Of(std::span<const uint8_t> text) const { return Ended(outer, Ended(inner, text)); }

  private:
    // The key comes as a copy, so the pad of the inner state is not still in it when the outer one
    // is begun.
    static SHA_CTX Begun(std::array<uint8_t, SHA_CBLOCK> key, uint8_t pad) {
        for (uint8_t& byte : key) byte ^= pad;
        SHA_CTX state;
        SHA1_Init(&state);
        SHA1_Update(&state, key.data(), key.size());
        return state;
    }
    // The state is a copy as well: SHA1_Final uses it up, while the members stay ready for the
    // next text.
    static Digest Ended(SHA_CTX state, std::span<const uint8_t> text) {
        Digest digest;
        SHA1_Update(&state, text.data(), text.size());
        SHA1_Final(digest.data(), &state);
        return digest;
    }
    SHA_CTX inner, outer;
};
}  // namespace

// The key is built in parts of 20 bytes and then cut: for 32 bytes two parts are made, and 8 of
// their 40 bytes are dropped. Each part costs all the iterations.
Bytes Crypto::DeriveKey(std::string_view password, std::span<const uint8_t> salt, int iterations,
                        size_t length) {
    const PasswordHash hash(password);
    Bytes key, first(salt.begin(), salt.end());
    first.resize(salt.size() + 4);  // and the number of the part
    for (uint32_t part = 1; key.size() < length; part++) {
        // The number follows the salt with its highest byte first, so part 1 ends in 0, 0, 0, 1.
        // Counting from 0 or turning the bytes round would give other keys.
        for (size_t i = 0; i < 4; i++) first[salt.size() + i] = static_cast<uint8_t>(part >> (24 - 8 * i));
        Digest last = hash.Of(first), sum = last;
        // Starts at 1 because the first HMAC is already in the sum. Each further one hashes the
        // one before it, and all are combined by XOR.
        for (int i = 1; i < iterations; i++) {
            last = hash.Of(last);
            for (size_t byte = 0; byte < sum.size(); byte++) sum[byte] ^= last[byte];
        }
        key.insert(key.end(), sum.begin(), sum.end());
    }
    key.resize(length);
    return key;
}

// The cipher as its designers published it: a state of eight columns, a column a 32-bit word with its first
// byte on top. A round is one table look-up a byte (substitution and column mixing in one), taken from
// shifted columns.
namespace {
// Multiplies by shifting and adding, where adding is XOR. A bit pushed out at the top is folded
// back by 0x1B: Times(0x80, 2) shifts to 0x100 and gives 0x1B.
constexpr uint8_t Times(uint8_t a, uint8_t b) {  // in the field of 256 elements
    uint8_t product = 0;
    for (; b; b >>= 1, a = static_cast<uint8_t>(a << 1 ^ (a & 0x80 ? 0x1B : 0)))
        if (b & 1) product ^= a;
    return product;
}
constexpr uint32_t Column(uint8_t a, uint8_t b, uint8_t c, uint8_t d) {
    return uint32_t{a} << 24 | uint32_t{b} << 16 | uint32_t{c} << 8 | d;
}

struct Tables {
    std::array<uint8_t, 256> Box{}, Back{};
    std::array<uint32_t, 256> Mix{}, Unmix{};  // for the top byte; the others are turned

    constexpr Tables() {
        uint8_t p = 1, q = 1;  // q is always the inverse of p
        // The powers of 3 pass through all 255 elements except zero before p is 1 again. 0xF6 is
        // the inverse of 3, which keeps q the inverse of p.
        do {
            p = Times(p, 3);
            q = Times(q, 0xF6);
            uint8_t s = static_cast<uint8_t>(q ^ std::rotl(q, 1) ^ std::rotl(q, 2) ^ std::rotl(q, 3) ^
                                             std::rotl(q, 4) ^ 0x63);
            Box[p] = s;
        } while (p != 1);
        // Zero has no inverse and the loop does not reach it. This is what the formula gives for q
        // = 0.
        Box[0] = 0x63;
        for (int i = 0; i < 256; i++) Back[Box[static_cast<size_t>(i)]] = static_cast<uint8_t>(i);
        for (size_t i = 0; i < 256; i++) {
            uint8_t s = Box[i], r = Back[i];
            // What one byte of the top row adds to its whole column: substituted first, then times
            // 2, 1, 1 and 3. Unmix does the same for the way back, with the inverse box and its
            // own factors.
            Mix[i] = Column(Times(s, 2), s, s, Times(s, 3));
            Unmix[i] = Column(Times(r, 14), Times(r, 9), Times(r, 13), Times(r, 11));
        }
    }
};
constexpr Tables tables;

constexpr int Shifts[4] = {0, 1, 3, 4};  // of the rows, for eight columns

constexpr uint8_t ByteOf(uint32_t column, int row) {
    return static_cast<uint8_t>(column >> (24 - 8 * row));
}

uint32_t Substituted(uint32_t column) {
    return Column(tables.Box[ByteOf(column, 0)], tables.Box[ByteOf(column, 1)], tables.Box[ByteOf(column, 2)],
                  tables.Box[ByteOf(column, 3)]);
}
// Unmix also undoes the substitution. Sending each byte through Box first cancels that, and just
// the mixing is left.
uint32_t Unmixed(uint32_t column) {  // the inverse column mixing alone
    uint32_t mixed = 0;
    for (int row = 0; row < 4; row++)
        mixed ^= std::rotr(tables.Unmix[tables.Box[ByteOf(column, row)]], 8 * row);
    return mixed;
}

// All rounds of one direction: rows are taken from columns shifted by `turn` times their shift.
template <int turn>
void Cipher(uint32_t (&state)[8], const uint32_t (*keys)[8], int rounds, const std::array<uint32_t, 256>& mix,
            const std::array<uint8_t, 256>& box) {
    // A new column reads four old ones, so the state can't be overwritten before all eight are
    // done.
    uint32_t next[8];
    for (int i = 0; i < 8; i++) state[i] ^= keys[0][i];
    for (int round = 1; round <= rounds; round++) {
        for (int i = 0; i < 8; i++) {
            uint8_t b[4];
            // Adding 8 keeps the index from being negative when turn is -1: for column 0 and row 3
            // it is (0 - 4 + 8) % 8 = 4.
            for (int row = 0; row < 4; row++) b[row] = ByteOf(state[(i + turn * Shifts[row] + 8) % 8], row);
            // The last round substitutes and shifts but does not mix columns, so it takes the
            // plain box instead of the mixing table.
            next[i] =
                keys[round][i] ^ (round == rounds ? Column(box[b[0]], box[b[1]], box[b[2]], box[b[3]])
                                                  : mix[b[0]] ^ std::rotr(mix[b[1]], 8) ^
                                                        std::rotr(mix[b[2]], 16) ^ std::rotr(mix[b[3]], 24));
        }
        std::memcpy(state, next, sizeof(next));
    }
}

void Load(uint32_t (&state)[8], const uint8_t* bytes) {
    for (int i = 0; i < 8; i++, bytes += 4) state[i] = Column(bytes[0], bytes[1], bytes[2], bytes[3]);
}
void Store(const uint32_t (&state)[8], uint8_t* bytes) {
    for (uint32_t column : state)
        for (int row = 0; row < 4; row++) *bytes++ = ByteOf(column, row);
}
}  // namespace

Crypto::Rijndael256::Rijndael256(std::span<const uint8_t> key) {
    if (key.size() != Block) throw std::invalid_argument("The key must have 32 bytes.");
    Load(keys[0], key.data());
    // The round keys are filled as one run of 8 * 15 = 120 words. The first eight are the key
    // itself, and each later one is the word eight places back, XORed with the one just before,
    // which is altered at every fourth place.
    uint32_t* words = &keys[0][0];
    uint8_t constant = 1;
    for (int i = Words; i < Words * (Rounds + 1); i++) {
        uint32_t last = words[i - 1];
        if (i % Words == 0) {
            last = Substituted(std::rotl(last, 8)) ^ uint32_t { constant } << 24;
            // Doubled in the field and not by a plain shift: 14 constants are needed, and after
            // 0x80 comes 0x1B.
            constant = Times(constant, 2);
        } else if (i % Words == 4) {
            last = Substituted(last);
        }
        words[i] = words[i - Words] ^ last;
    }
    // Decryption takes the round keys from last to first. Those between the two ends are unmixed
    // beforehand, which lets Cipher run its steps in the same order both ways.
    for (int round = 0; round <= Rounds; round++)
        for (int i = 0; i < Words; i++) {
            uint32_t word = keys[Rounds - round][i];
            inverse[round][i] = round == 0 || round == Rounds ? word : Unmixed(word);
        }
}

void Crypto::Rijndael256::EncryptBlock(State& state) const {
    Cipher<1>(state, keys, Rounds, tables.Mix, tables.Box);
}
void Crypto::Rijndael256::DecryptBlock(State& state) const {
    Cipher<-1>(state, inverse, Rounds, tables.Unmix, tables.Back);
}

// The iv must hold at least 32 bytes, as Load reads that many.
Bytes Crypto::Rijndael256::Encrypt(std::span<const uint8_t> plain, std::span<const uint8_t> iv) const {
    // From 1 to 32, never 0: 30 bytes get two bytes of value 2, and 32 bytes get a whole block
    // more. So there is always a last byte that tells how much to remove.
    size_t padding = Block - plain.size() % Block;
    Bytes bytes(plain.begin(), plain.end());
    bytes.resize(plain.size() + padding, static_cast<uint8_t>(padding));
    State chain, state;
    Load(chain, iv.data());
    for (size_t at = 0; at < bytes.size(); at += Block) {
        Load(state, &bytes[at]);
        // Chain holds the iv or the cipher block before. With the plain block mixed in and
        // encrypted, it is both the output and the link to the next block.
        for (int i = 0; i < Words; i++) chain[i] ^= state[i];
        EncryptBlock(chain);
        Store(chain, &bytes[at]);
    }
    return bytes;
}

std::optional<Bytes> Crypto::Rijndael256::Decrypt(std::span<const uint8_t> cipher,
                                                  std::span<const uint8_t> iv) const {
    if (cipher.empty() || cipher.size() % Block != 0) return std::nullopt;
    Bytes bytes(cipher.size());
    State chain, state, next;
    Load(chain, iv.data());
    for (size_t at = 0; at < bytes.size(); at += Block) {
        Load(state, &cipher[at]);
        // DecryptBlock works in place, so the cipher block is kept first: the next block needs it
        // as its link.
        std::memcpy(next, state, sizeof(state));
        DecryptBlock(state);
        for (int i = 0; i < Words; i++) state[i] ^= chain[i];
        Store(state, &bytes[at]);
        std::memcpy(chain, next, sizeof(next));
    }
    // The last byte gives the length of the padding, and each byte of the padding must have that
    // same value.
    size_t padding = bytes.back();
    if (padding == 0 || padding > Block) return std::nullopt;
    for (size_t i = bytes.size() - padding; i < bytes.size(); i++)
        if (bytes[i] != padding) return std::nullopt;
    bytes.resize(bytes.size() - padding);
    return bytes;
}
