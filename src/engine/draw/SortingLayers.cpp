#include <algorithm>

#include "engine/core/DeveloperErrors.h"
#include "engine/draw/SortKey.h"

namespace Quorlan::Engine::SortingLayers {

const std::vector<std::string>& All() {
    static const std::vector<std::string> layers{"Background", "Default", "Fog", "Flying Objects", "Overlay"};
    return layers;
}

int Find(std::string_view name) {
    const auto found = std::ranges::find(All(), name);
    if (found != All().end()) return int(found - All().begin());
    DeveloperErrors::Report("There is no sorting layer \"" + std::string(name) + "\".");
    return k_default;
}

const std::string& NameOf(int layer) {
    return All()[std::size_t(std::clamp(layer, 0, int(All().size()) - 1))];
}

}  // namespace Quorlan::Engine::SortingLayers
