#include "foundation/DevMessage.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <span>
#include <string_view>
#include <vector>

namespace Quorlan::Velmora {

namespace {

constexpr std::size_t k_mostCalls = 64;
constexpr std::size_t k_mostShown = 12;
/// Whoever called it found the problem.
constexpr std::string_view k_reporter = "Engine::DeveloperErrors::Report";
constexpr std::string_view k_ourNames = "Quorlan::";

/// Without arguments. Empty for what the compiler made of templates and lambdas, and for other libraries.
std::string NameOfCall(const void* address) {
    Dl_info info{};
    if (dladdr(address, &info) == 0 || !info.dli_sname) return "";
    char* name = abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, nullptr);
    std::string text = name ? name : "";
    std::free(name);
    if (!text.starts_with(k_ourNames)) return "";
    text = text.substr(k_ourNames.size(), text.find('(') - k_ourNames.size());
    return text.find('<') == std::string::npos ? text : "";
}

/// From the inside out. Functions that only their own file knows have no name, and are left out.
std::string GetStackTrace() {
    std::array<void*, k_mostCalls> addresses{};
    const int count = backtrace(addresses.data(), static_cast<int>(addresses.size()));
    std::vector<std::string> calls;
    for (const void* address : std::span(addresses).first(static_cast<std::size_t>(count))) {
        const std::string name = NameOfCall(address);
        if (name == k_reporter) {
            calls.clear();
        } else if (!name.empty()) {
            calls.push_back(name);
        }
    }
    std::string text = "\n\n------------------------------\n\n";
    calls.resize(std::min(calls.size(), k_mostShown));
    for (const std::string& call : calls) text += call + "\n";
    return text;
}

}  // namespace

DevMessage::DevMessage(const std::string& message, bool showTrace)
    : m_message(message + (showTrace ? GetStackTrace() : "")) {}

DevMessage::DevMessage(const std::exception& e, const std::string& message, bool showTrace)
    : DevMessage(message.empty() ? e.what() : std::string("Exception: ") + e.what() + "\n\n" + message,
                 showTrace) {}

}  // namespace Quorlan::Velmora
