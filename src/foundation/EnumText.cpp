#include "foundation/EnumText.h"

#include <algorithm>
#include <cctype>
#include <deque>

namespace Quorlan::Velmora::EnumText {

namespace {

// A value without a name is spelled as a number or as a cast: "(Fruit)7".
std::string_view MemberName(std::string_view spelled) {
    if (spelled.empty() || spelled[0] == '(' || spelled[0] == '-' || std::isdigit(spelled[0])) return {};
    const std::size_t qualifier = spelled.rfind("::");
    return qualifier == std::string_view::npos ? spelled : spelled.substr(qualifier + 2);
}

const char* Keep(std::string_view name) {
    static std::deque<std::string> kept;
    return kept.emplace_back(name).c_str();
}

}  // namespace

std::vector<const char*> NamesFromSignature(std::string_view signature) {
    constexpr std::string_view k_before = "Values = ";
    constexpr std::string_view k_after = "}]";
    const std::size_t begin = signature.rfind(k_before) + k_before.size() + 1;
    std::string_view rest = signature.substr(begin, signature.size() - k_after.size() - begin);
    std::vector<const char*> names;
    std::size_t used = 0;
    while (!rest.empty()) {
        const std::size_t comma = rest.find(", ");
        const std::string_view name = MemberName(rest.substr(0, comma));
        names.push_back(name.empty() ? "" : Keep(name));
        if (!name.empty()) used = names.size();
        rest = comma == std::string_view::npos ? "" : rest.substr(comma + 2);
    }
    names.resize(used);
    return names;
}

std::string TypeFromSignature(std::string_view signature) {
    constexpr std::string_view k_before = "E = ";
    const std::size_t begin = signature.find(k_before) + k_before.size();
    return std::string(MemberName(signature.substr(begin, signature.find_first_of(";,", begin) - begin)));
}

std::string NameOrNumber(const std::vector<const char*>& names, long long value) {
    const bool isNamed = value >= 0 && value < static_cast<long long>(names.size()) && *names[value];
    return isNamed ? names[value] : std::to_string(value);
}

std::optional<long long> FindName(const std::vector<const char*>& names, std::string_view name) {
    const auto found = name.empty() ? names.end() : std::find(names.begin(), names.end(), name);
    if (found == names.end()) return std::nullopt;
    return found - names.begin();
}

}  // namespace Quorlan::Velmora::EnumText
