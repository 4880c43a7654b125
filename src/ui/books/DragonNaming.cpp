#include "ui/books/DragonNaming.h"

#include <algorithm>
#include <string_view>

#include "creatures/Monster.h"
#include "text/ProfanityCheck.h"

namespace Quorlan::Velmora {

std::string DragonNaming::Quoted(const std::string& typed) {
    constexpr std::string_view k_opening[] = {"\"", "„", "“", "”"};
    constexpr std::string_view k_closing[] = {"\"", "“", "”"};
    if (typed.empty()) return "";
    const bool isOpened =
        std::ranges::any_of(k_opening, [&](std::string_view mark) { return typed.starts_with(mark); });
    std::string name = isOpened ? typed : '"' + typed;
    const bool isClosed =
        std::ranges::any_of(k_closing, [&](std::string_view mark) { return name.ends_with(mark); });
    return isClosed ? name : name + '"';
}

bool DragonNaming::TryName(Monster& dragon, const std::string& typed) {
    const std::string name = Quoted(typed);
    // The game itself has given some that it wouldn't take.
    const bool isNew = name != Quoted(dragon.FirstName);
    if (isNew && ProfanityCheck::IsProfane(name)) return false;
    if (dragon.Selected()) dragon.SetLabel(name);
    dragon.FirstName = name;
    return true;
}

}  // namespace Quorlan::Velmora
