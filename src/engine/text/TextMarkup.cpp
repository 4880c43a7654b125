#include "engine/text/TextMarkup.h"

#include <charconv>

namespace Quorlan::Engine {

bool TextMarkup::TryRead(std::string_view& text) {
    if (text.front() != '[') return false;
    const std::size_t close = text.find(']');
    if (close == std::string_view::npos) return false;
    const std::string_view tag = text.substr(1, close - 1);
    if (tag == "s" || tag == "/s")
        m_isStruck = tag == "s";
    else if (tag == "-") {
        if (m_colors.size() > 1) m_colors.pop_back();
    } else if (!TryReadColor(tag)) {
        return false;
    }
    text.remove_prefix(close + 1);
    return true;
}

bool TextMarkup::TryReadColor(std::string_view tag) {
    constexpr std::size_t k_digits = 6;
    unsigned number = 0;
    if (tag.size() != k_digits) return false;
    const auto [end, error] = std::from_chars(tag.data(), tag.data() + tag.size(), number, 16);
    if (error != std::errc() || end != tag.data() + tag.size()) return false;
    const auto part = [&](unsigned shift) { return float(number >> shift & 0xffu) / 255; };
    m_colors.push_back({part(16), part(8), part(0), m_colors.front().a});
    return true;
}

}  // namespace Quorlan::Engine
