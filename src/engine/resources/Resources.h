#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The game's content, found by name. A name is a file's path below its folder, without the ending:
/// "Levels/Level_Home" in "maps". Names from outside are only ever looked up in the index, never joined to
/// a path.
namespace Quorlan::Engine::Resources {

/// Indexes a content folder in place of the one before.
void SetRoot(const std::string& folder);

/// The path of a resource, or none. Files that differ only in their ending are told apart by giving it.
std::optional<std::string> FindPath(std::string_view folder, std::string_view name);
/// The text of a resource, or none.
std::optional<std::string> ReadText(std::string_view folder, std::string_view name);
/// All names in a folder, sorted.
std::vector<std::string> Names(std::string_view folder);

}  // namespace Quorlan::Engine::Resources
