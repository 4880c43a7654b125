#pragma once

#include <string>
#include <string_view>

/// Texts are UTF-8 everywhere; what has to count or turn about letters works on code points.
namespace Quorlan::Engine::Utf8 {

/// Takes one letter off the front.
char32_t Next(std::string_view& text);
/// Bytes that are no UTF-8 become U+FFFD, one for one.
std::u32string Decode(std::string_view text);
std::string Encode(std::u32string_view text);
/// The first letters of a text, at most `count` of them.
std::string Truncated(std::string_view text, std::size_t count);

}  // namespace Quorlan::Engine::Utf8
