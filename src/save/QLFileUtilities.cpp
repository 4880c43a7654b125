/*
 * Takes file names apart and puts them together as text, without looking at the disk.
 */
#include "save/QLFileUtilities.h"

#include <algorithm>
#include <filesystem>

namespace Quorlan::Velmora::QLFileUtilities {

std::string GetFilename(const std::string& fullPath) {
    return std::filesystem::path(fullPath).stem().string();
}

std::string AddExtension(const std::string& path, const std::string& extension) {
    return path + "." + extension;
}

bool HasExtension(const std::string& fullPath, std::string_view extension) {
    std::string own = std::filesystem::path(fullPath).extension().string();
    std::transform(own.begin(), own.end(), own.begin(), [](unsigned char c) { return std::tolower(c); });
    // The one extra character is the dot: "txt" has 3, ".txt" has 4. Without the size check
    // ".mytxt" would pass as well. `extension` has to come in lower case.
    return own.size() == extension.size() + 1 && own.ends_with(extension);
}

bool HasSuffix(const std::string& fullPath, std::string_view suffix) {
    return GetFilename(fullPath).ends_with(suffix);
}

}  // namespace Quorlan::Velmora::QLFileUtilities
