#pragma once

#include <string>
#include <string_view>

/// The game's texts in every language there is, and which of them is spoken. The content's "texts" folder
/// holds "languages" (names and codes, in order) and, for each code, the texts "CODE" and any "*.CODE" by
/// term key.
namespace Quorlan::Velmora::Terms {

/// Finds the languages and speaks the one last chosen, else the first of the device's that there is, else
/// the first of all.
void Load();

/// Empty before the first Load.
const std::string& CurrentCode();
/// There are texts in the language of that code.
bool Knows(std::string_view code);
/// Speaks another language from now on and remembers it for the next run. False, and nothing changes, when
/// it is spoken already or there is none of that code.
bool SetCurrentCode(std::string_view code);
/// The current language is written right to left.
bool IsRightToLeft();

/// "English" also finds "English (Canada)", and the other way round; -1 when there is no such language.
int IndexOfLanguage(std::string_view name);

/// The text of a term in the current language, or none.
const std::string* Find(std::string_view key);
const std::string* Find(std::string_view key, int language);

}  // namespace Quorlan::Velmora::Terms
