#include "engine/core/DeveloperErrors.h"

#include <algorithm>
#include <utility>

#include "engine/core/Log.h"

namespace Quorlan::Engine::DeveloperErrors {

namespace {

std::vector<std::string>& Queue() {
    static std::vector<std::string> queue;
    return queue;
}

std::function<void(const std::string&)>& Listener() {
    static std::function<void(const std::string&)> listener;
    return listener;
}

}  // namespace

void Report(std::string_view text) {
    std::vector<std::string>& queue = Queue();
    if (std::find(queue.begin(), queue.end(), text) != queue.end()) return;
    Log::Error(text);
    queue.emplace_back(text);
    if (Listener()) Listener()(std::string(text));
}

std::vector<std::string> Take() {
    return std::exchange(Queue(), {});
}

const std::vector<std::string>& Pending() {
    return Queue();
}

void DismissFirst() {
    if (!Queue().empty()) Queue().erase(Queue().begin());
}

void SetListener(std::function<void(const std::string&)> listener) {
    Listener() = std::move(listener);
}

}  // namespace Quorlan::Engine::DeveloperErrors
