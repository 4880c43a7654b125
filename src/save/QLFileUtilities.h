#pragma once

#include <string>
#include <string_view>

/// Parts of file names.
namespace Quorlan::Velmora::QLFileUtilities {

/// Without folder and extension.
std::string GetFilename(const std::string& fullPath);
std::string AddExtension(const std::string& path, const std::string& extension);
/// Whatever the case of the path's own.
bool HasExtension(const std::string& fullPath, std::string_view extension);
/// The name without its extension ends so.
bool HasSuffix(const std::string& fullPath, std::string_view suffix);

}  // namespace Quorlan::Velmora::QLFileUtilities
