#pragma once

#include <functional>
#include <type_traits>
#include <utility>

#include "backend/GameBackendServiceException.h"

/// What the friends service does with the callbacks it is given, which may be left out.
namespace Quorlan::Velmora::Answers {

template <class... Args>
void Call(const std::function<void(Args...)>& callback, const std::type_identity_t<Args>&... args) {
    if (callback) callback(args...);
}

/// Why a request failed is nobody's business on the screens.
inline GameBackendErrorHandler Forward(std::function<void()> error) {
    return [error = std::move(error)](const GameBackendServiceException&) { Call(error); };
}

}  // namespace Quorlan::Velmora::Answers
