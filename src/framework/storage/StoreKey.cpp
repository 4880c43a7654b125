/*
 * Turns a key into text: a truth value becomes \"True\" or \"False\", a text stays as it is.
 */
#include "framework/storage/StoreKey.h"

namespace Quorlan::Framework {

std::string StoreKey::Text() const {
    if (const bool* flag = std::get_if<bool>(&m_key)) return *flag ? "True" : "False";
    return std::get<std::string>(m_key);
}

}  // namespace Quorlan::Framework
