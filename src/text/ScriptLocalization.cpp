/*
 * Copies a term's text out of Terms and, when asked or when the current language runs right to
 * left, puts it in drawing order on the way.
 */
#include "text/ScriptLocalization.h"

#include "text/RightToLeft.h"
#include "text/Terms.h"

namespace Quorlan::Velmora::ScriptLocalization {

std::string Get(std::string_view term) {
    return Get(term, Terms::IsRightToLeft());
}

std::string Get(std::string_view term, bool fixForRTL, int maxLineLengthForRTL, bool ignoreNumbers) {
    const std::string* text = Terms::Find(term);
    if (!text) return "";
    return fixForRTL ? RightToLeft::ToDrawingOrder(*text, maxLineLengthForRTL, ignoreNumbers) : *text;
}

}  // namespace Quorlan::Velmora::ScriptLocalization
