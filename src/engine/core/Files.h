#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Quorlan::Engine::Files {

/// Where saves, settings and logs live; created on first use. `--data DIR` sets it.
const std::string& DataFolder();
void SetDataFolder(const std::string& folder);
/// Until this process ends, however it ends. False when another one has it: two games would overwrite each
/// other's files. Where nobody can have a lock, as in a folder that can't be written to, this is true.
bool LockDataFolder();

std::optional<std::string> Read(const std::string& path);
/// Written beside and renamed over: a crash leaves the old file or the new one, never half of one.
bool WriteAtomically(const std::string& path, std::string_view content);
/// After this, not even a power cut takes back what was written, renamed or removed in the folder.
bool SyncFolder(const std::string& folder);

}  // namespace Quorlan::Engine::Files
