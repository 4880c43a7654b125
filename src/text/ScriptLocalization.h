#pragma once

#include <string>
#include <string_view>

/// Where the game's code reads its texts: by key here, or by name,
/// `ScriptLocalization::Script::Button_Okay()`, with text/ScriptTerms.h. Every read looks the term up, so it
/// follows a change of language at once.
namespace Quorlan::Velmora::ScriptLocalization {

/// The text of a term in the current language; empty when there is none. Text written right to left comes in
/// the order in which it is drawn.
std::string Get(std::string_view term);
/// Lines of right-to-left text are broken after `maxLineLengthForRTL` characters, 0 for never.
/// `ignoreNumbers` turns the digits of a number about like letters.
std::string Get(std::string_view term, bool fixForRTL, int maxLineLengthForRTL = 0,
                bool ignoreNumbers = false);

}  // namespace Quorlan::Velmora::ScriptLocalization
