/*
 * Makes digests of texts, packs them with zlib and closes them with a passphrase, and undoes the
 * last two. Compress and Decompress share one layout inside the Base64: four bytes of plain
 * length, lowest first, then a gzip stream. Encrypt and Decrypt run the same cipher routine in
 * opposite directions and swap two Base64 signs outside it. Input that can't be undone ends in an
 * exception, not in a partial text.
 */
#include "toolbox/words.h"

#include <openssl/evp.h>
#include <zlib.h>

#include <array>
#include <memory>

namespace {
using Digest = std::array<uint8_t, 16>;

Digest Md5(std::string_view text) {
    Digest digest{};
    if (EVP_Digest(text.data(), text.size(), digest.data(), nullptr, EVP_md5(), nullptr) != 1)
        throw std::runtime_error("MD5 is not there");
    return digest;
}

// Works with two keys, each block for itself.
std::string TripleDes(std::string_view text, std::string_view passphrase, bool encrypt) {
    // The 16 bytes of the digest are just the two 8-byte keys that the cipher takes, so a
    // passphrase of any length fits.
    const Digest key = Md5(passphrase);
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                                 &EVP_CIPHER_CTX_free);
    // Padding adds one to eight bytes: 5 become 8, but 8 become 16. Hence the room for one more
    // block.
    std::string out(text.size() + 8, '\0');
    auto* at = reinterpret_cast<uint8_t*>(out.data());
    int first = 0, last = 0;
    // The order counts: the final call writes behind what the update wrote. When opening, it also
    // checks the padding, which is how a wrong passphrase usually shows.
    const bool done =
        EVP_CipherInit_ex(cipher.get(), EVP_des_ede(), nullptr, key.data(), nullptr, encrypt) == 1 &&
        EVP_CipherUpdate(cipher.get(), at, &first, reinterpret_cast<const uint8_t*>(text.data()),
                         static_cast<int>(text.size())) == 1 &&
        EVP_CipherFinal_ex(cipher.get(), at + first, &last) == 1;
    if (!done) throw std::invalid_argument("another passphrase, or a damaged text");
    out.resize(static_cast<size_t>(first + last));
    return out;
}

std::string Replaced(std::string text, std::string_view from, std::string_view to) {
    // Goes on behind what was put in, so that is not searched again. The searched text must not be
    // empty, as it would be found everywhere.
    for (size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size())
        text.replace(at, from.size(), to);
    return text;
}
constexpr int Gzip = 15 + 16;  // zlib's name for that format
}  // namespace

std::string foundation::ToMD5(std::string_view text) {
    return Crypto::ToHex(Md5(text));
}

std::string foundation::Compress(std::string_view text) {
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, Gzip, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::runtime_error("zlib is not there");
    const auto length = static_cast<uint32_t>(text.size());
    std::string packed;
    // A length of 300 is stored as 2C 01 00 00.
    for (int i = 0; i < 4; i++) packed += static_cast<char>(length >> 8 * i);
    // The bound covers the worst case, so the single call with Z_FINISH has room for the whole
    // stream.
    packed.resize(4 + deflateBound(&stream, text.size()));
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
    stream.avail_in = length;
    stream.next_out = reinterpret_cast<Bytef*>(packed.data() + 4);
    stream.avail_out = static_cast<uInt>(packed.size() - 4);
    deflate(&stream, Z_FINISH);
    packed.resize(4 + stream.total_out);
    deflateEnd(&stream);
    return ToBase64(packed);
}

std::string foundation::Decompress(std::string_view text) {
    const std::string packed = FromBase64(text);
    uint32_t length = 0;
    // The inner cast keeps a byte from 0x80 up from spreading its sign over the higher bits.
    for (size_t i = 0; i < 4 && i < packed.size(); i++)
        length |= static_cast<uint32_t>(static_cast<uint8_t>(packed[i])) << 8 * i;
    // No text shrinks to less than a thousandth: what claims more is no such text.
    if (packed.size() <= 4 || length / 1100 > packed.size()) throw std::invalid_argument("no packed text");
    z_stream stream{};
    if (inflateInit2(&stream, Gzip) != Z_OK) throw std::runtime_error("zlib is not there");
    std::string plain(length, '\0');
    Bytef none = 0;
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data() + 4));
    stream.avail_in = static_cast<uInt>(packed.size() - 4);
    // An empty text still needs a real output pointer, as inflate refuses null. If the stream
    // yields a byte after all, the length check below fails.
    stream.next_out = length ? reinterpret_cast<Bytef*>(plain.data()) : &none;
    stream.avail_out = length ? length : 1;
    const int result = inflate(&stream, Z_FINISH);
    const bool whole = result == Z_STREAM_END && stream.total_out == length;
    inflateEnd(&stream);
    if (!whole) throw std::invalid_argument("no packed text");
    return plain;
}

std::string foundation::Encrypt(std::string_view text, std::string_view passphrase) {
    std::string closed = ToBase64(TripleDes(text, passphrase, true));
    return Replaced(Replaced(std::move(closed), "+", "-"), "/", "_");
}
std::string foundation::Decrypt(std::string closed, std::string_view passphrase) {
    // A text that still has the usual + and / passes unchanged.
    closed = Replaced(Replaced(std::move(closed), "-", "+"), "_", "/");
    return TripleDes(FromBase64(closed), passphrase, false);
}
