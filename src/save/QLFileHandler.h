#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Whole files. What goes wrong is logged and told by the result.
namespace Quorlan::Velmora::QLFileHandler {

/// A crash leaves the old file or the new one, never half of one.
bool Write(const std::string& path, std::string_view bytes);
/// As Write, and not even a power cut takes it back.
bool WriteForGood(const std::string& path, std::string_view bytes);
std::optional<std::string> Read(const std::string& path);
/// A file that isn't there counts as deleted.
bool Delete(const std::string& path);
/// One that holds anything only goes with `recursive`.
bool DeleteFolder(const std::string& folder, bool recursive);
/// Fails where the target is there already.
bool Move(const std::string& from, const std::string& to);
/// Replaces the target.
bool Copy(const std::string& from, const std::string& to);

bool Exists(const std::string& path);
bool ExistsFolder(const std::string& folder);
/// With all above it. One that is there already counts as created.
bool CreateFolder(const std::string& folder);
/// Full paths, by name; none when the folder can't be read.
std::vector<std::string> GetAllFiles(const std::string& folder);

}  // namespace Quorlan::Velmora::QLFileHandler
