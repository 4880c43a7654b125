#pragma once

#include <exception>
#include <string>

namespace Quorlan::Velmora {

/// What developers read when something went wrong: a text, what an exception said, and who called.
class DevMessage {
  public:
    explicit DevMessage(const std::string& message, bool showTrace = false);
    explicit DevMessage(const std::exception& e, const std::string& message = "", bool showTrace = true);

    const std::string& Message() const { return m_message; }
    bool operator==(const DevMessage&) const = default;

  private:
    std::string m_message;
};

}  // namespace Quorlan::Velmora
