#include "engine/core/StaticState.h"

#include <vector>

namespace Quorlan::Engine::StaticState {

namespace {

struct Entry {
    Lifetime lifetime;
    const char* name;
    std::function<void()> reset;
};

std::vector<Entry>& Entries() {
    static std::vector<Entry> entries;
    return entries;
}

}  // namespace

void Register(Lifetime lifetime, const char* name, std::function<void()> reset) {
    Entries().push_back({lifetime, name, std::move(reset)});
}

void ResetOnly(Lifetime lifetime) {
    // A reset may touch a class for the first time and so register more state: walk by index.
    for (std::size_t i = 0; i < Entries().size(); ++i) {
        if (Entries()[i].lifetime != lifetime) continue;
        const std::function<void()> reset = Entries()[i].reset;
        reset();
    }
}

void Reset(Lifetime lifetime) {
    ResetOnly(Lifetime::Scene);
    if (lifetime == Lifetime::Scene) return;
    ResetOnly(Lifetime::Player);
    if (lifetime == Lifetime::Player) return;
    ResetOnly(Lifetime::Process);
}

}  // namespace Quorlan::Engine::StaticState
