#pragma once

#include <filesystem>
#include <string>

/// Where the running test program was built, and from what. Not given by the compiler's command line, so that
/// objects can be shared between checkouts.
namespace TestPaths {

inline std::string Build() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path().string();
}
inline std::string Source() {
    return std::filesystem::path(Build()).parent_path().parent_path().string();
}

}  // namespace TestPaths
