#include "text/TextFormat.h"

namespace Quorlan::Velmora::TextFormat {

std::string Fill(std::string_view term, std::initializer_list<std::string_view> values) {
    std::string filled;
    while (!term.empty()) {
        const std::size_t index = term.size() > 2 && term[0] == '{' && term[2] == '}' ? term[1] - '0' : -1;
        if (index < values.size()) {
            filled += values.begin()[index];
            term.remove_prefix(3);
        } else {
            filled += term.front();
            term.remove_prefix(1);
        }
    }
    return filled;
}

std::string Replaced(std::string_view text, std::string_view what, std::string_view with) {
    std::string replaced;
    for (std::size_t found; !what.empty() && (found = text.find(what)) != text.npos;) {
        replaced.append(text.substr(0, found)).append(with);
        text.remove_prefix(found + what.size());
    }
    return replaced.append(text);
}

}  // namespace Quorlan::Velmora::TextFormat
