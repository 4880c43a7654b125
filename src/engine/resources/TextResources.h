#pragma once

#include <optional>
#include <string>
#include <string_view>

/// The texts that come with the game: data sheets and tile maps, by their path below content/sheets or
/// content/maps without the ending. Names are looked up in an index, never joined to a path.
namespace Quorlan::Engine::TextResources {

/// Indexes the built content folder, in place of what was known before.
void Open(const std::string& contentFolder);
std::optional<std::string> Load(std::string_view name);

/// A text that comes before the file of that name; for tests.
void Provide(std::string_view name, std::string text);

}  // namespace Quorlan::Engine::TextResources
