#pragma once

#include <string>
#include <string_view>

namespace Quorlan::Framework {

/// Enciphers single texts with AES into Base64. Key and initialisation vector come from whoever makes it.
class Crypter {
  public:
    /// The key in hexadecimal digits, the vector as 16 bytes. Throws std::invalid_argument for a key that is
    /// none.
    Crypter(std::string_view i_key, std::string i_iv);

    /// The empty text for one that is empty or only white space.
    std::string encrypt(const std::string& i_value) const;
    /// As above; throws std::invalid_argument for a text that was not enciphered here.
    std::string decrypt(const std::string& i_value) const;

  private:
    std::string m_key;
    std::string m_iv;
};

}  // namespace Quorlan::Framework
