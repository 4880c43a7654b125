#include "framework/storage/Crypter.h"

#include "framework/Cryptography.h"

namespace Quorlan::Framework {

namespace {

bool IsBlank(const std::string& text) {
    return text.find_first_not_of(" \t\r\n\f\v") == std::string::npos;
}

}  // namespace

Crypter::Crypter(std::string_view i_key, std::string i_iv) : m_key(FromHex(i_key)), m_iv(std::move(i_iv)) {}

std::string Crypter::encrypt(const std::string& i_value) const {
    return IsBlank(i_value) ? "" : Base64::Encode(AesCbc::Encrypt(i_value, m_key, m_iv));
}

std::string Crypter::decrypt(const std::string& i_value) const {
    return IsBlank(i_value) ? "" : AesCbc::Decrypt(Base64::Decode(i_value), m_key, m_iv);
}

}  // namespace Quorlan::Framework
