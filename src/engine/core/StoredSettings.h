#pragma once

#include <string>
#include <string_view>

/// The platform's small store: text keys to whole numbers, floats or texts. It lives in the data folder
/// and is read on first use. Writing happens at Save.
namespace Quorlan::Engine::StoredSettings {

bool Has(std::string_view key);
int GetInt(std::string_view key, int fallback = 0);
float GetFloat(std::string_view key, float fallback = 0);
std::string GetString(std::string_view key, std::string_view fallback = "");

void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void SetString(std::string_view key, std::string_view value);

void Delete(std::string_view key);
void DeleteAll();
bool Save();

/// Forgets what is in memory; the next call reads the file again.
void Reload();

}  // namespace Quorlan::Engine::StoredSettings
