#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

/// Where bad data and impossible situations are reported. Every report is logged, in release builds too;
/// the developer overlay shows the queue, and a test fails on any report that it did not take.
namespace Quorlan::Engine::DeveloperErrors {

/// Equal texts are logged once and kept once, however often they come.
void Report(std::string_view text);

/// All reports since the last call, oldest first; the queue is empty afterwards.
std::vector<std::string> Take();
const std::vector<std::string>& Pending();
/// The oldest has been read.
void DismissFirst();

/// Called for each new report as it is made; the overlay uses it.
void SetListener(std::function<void(const std::string&)> listener);

}  // namespace Quorlan::Engine::DeveloperErrors
