#pragma once

#include <string>
#include <string_view>

/// What the build supplies and the repository must not hold: secrets, tokens, addresses, store links. They
/// come from one JSON file outside it, named by the environment variable VELMORA_SETTINGS or by Load;
/// settings.sample.json shows every entry. Without a file everything is empty and the game still starts.
namespace Quorlan::Framework::BuildSettings {

/// From now on this file holds. False, with an error that names the file, when it can't be read.
bool Load(const std::string& path);

/// The text under this name, empty when the build doesn't supply it. A slash leads into a group:
/// "AttributionEventTokens/event_day_7".
std::string Get(std::string_view name);

}  // namespace Quorlan::Framework::BuildSettings
