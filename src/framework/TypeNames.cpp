/*
 * Turns the ABI's mangled type names into readable ones with dots.
 */
#include "framework/TypeNames.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace Quorlan::Framework {

std::string FullTypeName(std::type_index type) {
    int status = 0;
    // __cxa_demangle allocates its result with malloc, so free has to release it.
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
    std::string text = status == 0 ? name.get() : type.name();
    for (std::size_t at = text.find("::"); at != std::string::npos; at = text.find("::", at)) {
        text.replace(at, 2, ".");
    }
    return text;
}

std::string ShortTypeName(std::type_index type) {
    const std::string name = FullTypeName(type);
    // Without a dot, rfind gives npos, and npos + 1 wraps to 0, which keeps the whole name.
    return name.substr(name.rfind('.') + 1);
}

}  // namespace Quorlan::Framework
