#pragma once

#include <string>
#include <string_view>

namespace Quorlan::Velmora::RightToLeft {

/// Puts the letters of right-to-left text in the order in which a left-to-right renderer has to draw them.
/// Latin words, numbers, "{0}" and "[ff0000]" inside keep their own order. Lines are broken at spaces after
/// `maxLineLength` characters, 0 for never. `ignoreNumbers` treats digits like letters.
std::string ToDrawingOrder(std::string_view text, int maxLineLength, bool ignoreNumbers);

}  // namespace Quorlan::Velmora::RightToLeft
