#pragma once

#include <any>
#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/core/Random.h"

namespace Quorlan::Framework {

namespace ArrayExtensions {

/// In place, every order equally likely.
template <class T>
void Shuffle(std::vector<T>& array) {
    for (std::size_t n = array.size(); n > 1; --n) {
        const auto pick = static_cast<std::size_t>(Engine::Random::Int(0, static_cast<std::int64_t>(n) - 1));
        std::swap(array[n - 1], array[pick]);
    }
}

}  // namespace ArrayExtensions

namespace ObjectArrayExtensions {

/// Throws std::invalid_argument for a missing object, std::bad_any_cast for one of another type.
template <class T>
T ConvertTo(const std::any& object) {
    if (!object.has_value()) throw std::invalid_argument("Can't convert!");
    return std::any_cast<T>(object);
}

/// The elements of this type, in their order.
template <class T>
std::vector<T> As(const std::vector<std::any>& array) {
    std::vector<T> converted;
    for (const std::any& object : array) {
        if (const T* value = std::any_cast<T>(&object)) converted.push_back(*value);
    }
    return converted;
}

}  // namespace ObjectArrayExtensions

}  // namespace Quorlan::Framework
