/*
 * Wraps OpenSSL for MD5, Base64, AES in CBC mode and random identifiers, and converts bytes to and
 * from hexadecimal. Encrypt and Decrypt do their own padding and share RunAes, which handles whole
 * blocks only. Failures of the library become std::runtime_error, unsuitable input
 * std::invalid_argument.
 */
#include "framework/Cryptography.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <charconv>
#include <memory>
#include <stdexcept>

namespace Quorlan::Framework {

namespace {

constexpr std::size_t k_aesBlock = 16;

const unsigned char* Bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}
unsigned char* Bytes(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}

std::string RandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(Bytes(bytes), static_cast<int>(count)) != 1) {
        throw std::runtime_error("the system has no random bytes to give");
    }
    return bytes;
}

const EVP_CIPHER* AesForKey(std::string_view key) {
    if (key.size() == 16) return EVP_aes_128_cbc();
    if (key.size() == 24) return EVP_aes_192_cbc();
    if (key.size() == 32) return EVP_aes_256_cbc();
    throw std::invalid_argument("an AES key has 16, 24 or 32 bytes, not " + std::to_string(key.size()));
}

// The output is as long as the input, because OpenSSL's own padding is switched off. With whole
// blocks the update step delivers everything, so no final step is needed. The input must therefore
// be a multiple of 16 bytes, which both callers see to.
std::string RunAes(std::string_view input, std::string_view key, std::string_view iv, bool encrypt) {
    const EVP_CIPHER* cipher = AesForKey(key);
    if (iv.size() != k_aesBlock) {
        throw std::invalid_argument("an AES initialisation vector has 16 bytes, not " +
                                    std::to_string(iv.size()));
    }
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  &EVP_CIPHER_CTX_free);
    std::string output(input.size(), '\0');
    int length = 0;
    const bool good =
        EVP_CipherInit_ex(context.get(), cipher, nullptr, Bytes(key), Bytes(iv), encrypt) == 1 &&
        EVP_CIPHER_CTX_set_padding(context.get(), 0) == 1 &&
        EVP_CipherUpdate(context.get(), Bytes(output), &length, Bytes(input),
                         static_cast<int>(input.size())) == 1;
    if (!good) throw std::runtime_error("the AES cipher failed");
    output.resize(static_cast<std::size_t>(length));
    return output;
}

}  // namespace

std::string MD5Tool::CalculateMD5Hash(std::string_view text) {
    // Room for the largest digest OpenSSL has; the resize below cuts it to the 16 bytes of MD5.
    std::string digest(EVP_MAX_MD_SIZE, '\0');
    unsigned int length = 0;
    if (EVP_Digest(text.data(), text.size(), Bytes(digest), &length, EVP_md5(), nullptr) != 1) {
        throw std::runtime_error("the MD5 digest failed");
    }
    digest.resize(length);
    return ToHex(digest);
}

std::string Base64::Encode(std::string_view bytes) {
    // Four characters for every three bytes begun, plus one for the null that EVP_EncodeBlock
    // writes at the end. Four bytes need (4 + 2) / 3 * 4 + 1 = 9, and the resize leaves 8.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(
        static_cast<std::size_t>(EVP_EncodeBlock(Bytes(text), Bytes(bytes), static_cast<int>(bytes.size()))));
    return text;
}

std::string Base64::Decode(std::string_view text) {
    const std::size_t end = text.find('=');
    // Counts everything from the first equals sign on: "TQ==" gives 2. More than two can't be
    // padding and is refused below.
    const std::size_t padding = end == std::string_view::npos ? 0 : text.size() - end;
    std::string bytes(text.size() / 4 * 3, '\0');
    const int length = text.size() % 4 != 0 || padding > 2
                           ? -1
                           : EVP_DecodeBlock(Bytes(bytes), Bytes(text), static_cast<int>(text.size()));
    if (length < 0 || static_cast<std::size_t>(length) != bytes.size()) {
        throw std::invalid_argument("this text is no Base64");
    }
    // The decoder turns padding characters into zero bytes and counts them, so they are cut off
    // here: "TQ==" decodes to 3 bytes, of which 1 remains.
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string AesCbc::Encrypt(std::string_view plain, std::string_view key, std::string_view iv) {
    // Between 1 and 16, never 0: 20 bytes get 12 more, and 16 bytes get a whole block. So the last
    // byte is always a count, and Decrypt can rely on it. The initialisation vector is not part of
    // the result; the caller must keep it for decrypting.
    const std::size_t padding = k_aesBlock - plain.size() % k_aesBlock;
    std::string padded(plain);
    padded += RandomBytes(padding - 1);
    padded += static_cast<char>(padding);
    return RunAes(padded, key, iv, true);
}

std::string AesCbc::Decrypt(std::string_view cipher, std::string_view key, std::string_view iv) {
    if (cipher.empty() || cipher.size() % k_aesBlock != 0) {
        throw std::invalid_argument("a cipher text is a whole number of blocks");
    }
    std::string plain = RunAes(cipher, key, iv, false);
    // Read as unsigned, so that a byte above 127 becomes a large number and is refused. Only this
    // count can be checked, since the filling before it is random.
    const std::size_t padding = static_cast<unsigned char>(plain.back());
    if (padding == 0 || padding > k_aesBlock)
        throw std::invalid_argument("the cipher text has no sound padding");
    plain.resize(plain.size() - padding);
    return plain;
}

std::string Guid::New() {
    std::string bytes = RandomBytes(16);
    // These two lines set the version digit to 4 and the variant bits to binary 10, as a random
    // UUID requires; the other 122 bits stay random.
    bytes[6] = static_cast<char>((bytes[6] & 0x0f) | 0x40);
    bytes[8] = static_cast<char>((bytes[8] & 0x3f) | 0x80);
    std::string text = ToHex(bytes);
    // The positions already include the hyphens put in before them, so they must be inserted in
    // ascending order. The result has 36 characters.
    for (const std::size_t at : {8, 13, 18, 23}) text.insert(at, 1, '-');
    return text;
}

std::string ToHex(std::string_view bytes) {
    constexpr char k_digits[] = "0123456789abcdef";
    std::string digits;
    digits.reserve(bytes.size() * 2);
    // Unsigned, because a negative char would shift to a negative index.
    for (const unsigned char byte : bytes) {
        digits += k_digits[byte >> 4];
        digits += k_digits[byte & 15];
    }
    return digits;
}

std::string FromHex(std::string_view digits) {
    std::string bytes;
    bytes.reserve(digits.size() / 2);
    for (std::size_t at = 0; at < digits.size(); at += 2) {
        const std::string_view pair = digits.substr(at, 2);
        unsigned char byte = 0;
        const std::from_chars_result read = std::from_chars(pair.data(), pair.data() + pair.size(), byte, 16);
        // Catches a single digit left over at the end, and a pair such as "1g", where reading
        // stops after the first character.
        if (pair.size() != 2 || read.ptr != pair.data() + 2) {
            throw std::invalid_argument("hexadecimal bytes are pairs of digits");
        }
        bytes += static_cast<char>(byte);
    }
    return bytes;
}

}  // namespace Quorlan::Framework
