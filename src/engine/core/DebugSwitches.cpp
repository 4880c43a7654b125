#include "engine/core/DebugSwitches.h"

#include <set>
#include <string>

namespace Quorlan::Engine::DebugSwitches {

namespace {

std::set<std::string, std::less<>>& OnSwitches() {
    static std::set<std::string, std::less<>> switches;
    return switches;
}

}  // namespace

bool IsOn(std::string_view name) {
    return OnSwitches().contains(name);
}

void Set(std::string_view name, bool on) {
    if (on) {
        OnSwitches().emplace(name);
        return;
    }
    if (const auto found = OnSwitches().find(name); found != OnSwitches().end()) OnSwitches().erase(found);
}

}  // namespace Quorlan::Engine::DebugSwitches
