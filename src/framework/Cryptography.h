#pragma once

#include <string>
#include <string_view>

/// Digests, ciphers and identifiers. Bytes travel as std::string; text is UTF-8.
namespace Quorlan::Framework {

struct MD5Tool {
    /// 32 lower-case hexadecimal digits.
    static std::string CalculateMD5Hash(std::string_view text);
};

namespace Base64 {

/// Standard alphabet, with padding, without line breaks.
std::string Encode(std::string_view bytes);
/// Throws std::invalid_argument for a text that is no Base64.
std::string Decode(std::string_view text);

}  // namespace Base64

namespace AesCbc {

/// The key has 16, 24 or 32 bytes, the initialisation vector 16. The last block is filled with random bytes,
/// the final one telling their number. Wrong lengths throw std::invalid_argument.
std::string Encrypt(std::string_view plain, std::string_view key, std::string_view iv);
/// Throws std::invalid_argument for what is no whole number of blocks or has no sound padding.
std::string Decrypt(std::string_view cipher, std::string_view key, std::string_view iv);

}  // namespace AesCbc

namespace Guid {

/// A new random identifier: 32 lower-case hexadecimal digits and four hyphens. Never from the seeded chance:
/// two players who start with the same seed must not share one.
std::string New();

}  // namespace Guid

/// Two lower-case digits a byte.
std::string ToHex(std::string_view bytes);
/// Throws std::invalid_argument for anything but pairs of hexadecimal digits.
std::string FromHex(std::string_view digits);

}  // namespace Quorlan::Framework
