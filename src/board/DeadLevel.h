#pragma once

#include <cstdint>
#include <set>
#include <vector>

#include "engine/draw/Material.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Engine {
class Renderer;
}

namespace Quorlan::Velmora {

/// A grade of dead land: how much healing it takes, what that is worth, and how grey things look on it.
class DeadLevel {
  public:
    std::int32_t Level;
    std::int32_t HP;
    float DeadSaturation;
    float DeadBrightness;
    std::int32_t RevivalScore;

    /// The highest grade there is.
    static inline std::int32_t s_MaxDeadLevel = 0;

    DeadLevel(std::int32_t level, std::int32_t hp, float saturation, float brightness,
              std::int32_t revivalScore);

    /// Things of one hue and look share a material, also across grades.
    Engine::MaterialRef SharedMaterial(float hue);
    /// The same for the hue that the renderer's living material has.
    static Engine::MaterialRef GetSharedMaterialForSpriteAtDeadLevel(const Engine::Renderer& renderer,
                                                                     DeadLevel& level);
    /// This grade was the first to need the material.
    bool UsesMaterial(const Engine::MaterialRef& material) const;

  private:
    std::set<Engine::MaterialRef> ThisDeadLevelSharedMaterials;
};

/// The grades that the land tile set defines; the component of dead land takes them from here.
struct DeadLevelTable {
    static UberDictionary<std::int32_t, DeadLevel> DeadLevels;
    /// In the order of the sheet.
    static std::vector<DeadLevel*> LowToHighDeadLevels;

    static void AddDeadLevel(std::int32_t deadLevelValue, std::int32_t deadHP, float deadSaturation,
                             float deadBrightness, std::int32_t revivalScore);
};

}  // namespace Quorlan::Velmora
