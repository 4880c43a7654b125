#pragma once

#include <cstdint>
#include <string_view>

namespace Quorlan::Velmora {

class Component_FogArea;
class FogMap;
class PremiumCurrencyPackDefinition;

/// A part of the camp under golden fog. Strong dragons win the right to it, and then it is there for the
/// asking.
struct PremiumLand {
    /// Null for an unknown id, and for packs that are no land.
    static const PremiumLand* Find(std::string_view id);
    static const PremiumLand* Of(const PremiumCurrencyPackDefinition& pack);

    const char* id;
    const PremiumCurrencyPackDefinition* (*pack)();
    /// A sprite.
    const char* preview;
    /// That lie there, by the camp's maps.
    std::int32_t gems;
    /// Null once it is gone.
    Component_FogArea* (FogMap::*fogArea)() const;

    /// It is the player's, and its fog goes.
    void Grant() const;
};

}  // namespace Quorlan::Velmora
