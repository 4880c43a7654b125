#pragma once

#include <functional>
#include <stdexcept>
#include <string>

namespace Quorlan::Velmora {

/// Why a request to the game backend failed. Modules hand it to the request's error callback.
class GameBackendServiceException : public std::runtime_error {
  public:
    explicit GameBackendServiceException(const std::string& message, std::string rawAsJSON_ = "")
        : std::runtime_error(message), rawAsJSON(std::move(rawAsJSON_)) {}

    /// The backend's answer as it came, if there was one.
    std::string rawAsJSON;
};

/// Each request calls its success callback or this one, once, on the main thread.
using GameBackendErrorHandler = std::function<void(const GameBackendServiceException&)>;

}  // namespace Quorlan::Velmora
