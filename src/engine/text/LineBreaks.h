#pragma once

/// Where a line of text may end.
namespace Quorlan::Engine::LineBreaks {

/// Swallowed at the end of a line.
bool IsSpace(char32_t code);
/// Of two neighbours: the second one may begin a line.
bool IsAllowed(char32_t before, char32_t code);
/// Japanese has no spaces, but its words have a shape.
bool IsKana(char32_t code);
/// Of three letters in a row, the last one.
bool BeginsJapaneseWord(char32_t first, char32_t before, char32_t code);

}  // namespace Quorlan::Engine::LineBreaks
