#pragma once

#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <typeindex>
#include <vector>

namespace Quorlan::Framework {

namespace QLCoreErrors {

inline constexpr std::int32_t GENERIC_EXCEPTION = 10000;
inline constexpr std::int32_t CONTEXT_NOT_CONFIGURED = 10001;
inline constexpr std::int32_t SERVICE_NOT_READY = 10002;
inline constexpr std::int32_t DEPENDENCY_NOT_READY = 10003;
inline constexpr std::int32_t SDK_NOT_CONFIGURED_PROPERLY_TO_RUN = 10004;
inline constexpr std::int32_t SDK_SUB_CONTEXT_CANNOT_BE_VALIDATED = 10005;

}  // namespace QLCoreErrors

/// A failure of the framework itself, told apart by its code.
class QLException : public std::runtime_error {
  public:
    QLException(std::int32_t code, const std::string& message)
        : std::runtime_error(message), ErrorCode(code) {}

    const std::int32_t ErrorCode;
};

namespace QLExceptionHelper {

/// The text comes from the table of core errors; `{0}` in it is replaced by the first argument.
QLException CreateException(std::int32_t code, std::optional<std::type_index> source,
                            const std::vector<std::string>& args = {});
QLException CreateException(std::int32_t code, const std::string& message,
                            const std::vector<std::string>& args = {});

}  // namespace QLExceptionHelper

}  // namespace Quorlan::Framework
