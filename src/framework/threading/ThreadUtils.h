#pragma once

#include <functional>
#include <thread>

namespace Quorlan::Framework::ThreadUtils {

/// The caller joins or detaches the thread.
[[nodiscard]] inline std::thread runOnThread(std::function<void()> action) {
    return std::thread(std::move(action));
}

}  // namespace Quorlan::Framework::ThreadUtils
