#include "board/DeadLevel.h"

#include <algorithm>
#include <map>
#include <tuple>

#include "engine/core/StaticState.h"
#include "engine/draw/Renderer.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "foundation/HSV.h"

namespace Quorlan::Velmora {

UberDictionary<std::int32_t, DeadLevel> DeadLevelTable::DeadLevels("DeadLevels", "ComponentFilledWithDeath");
std::vector<DeadLevel*> DeadLevelTable::LowToHighDeadLevels;

namespace {

/// By hue, saturation and brightness.
std::map<std::tuple<float, float, float>, Engine::MaterialRef> s_sharedDeadMaterials;

const StaticState::Registration s_resetDeadLevel(StaticState::Lifetime::Process, "DeadLevel", [] {
    DeadLevelTable::LowToHighDeadLevels.clear();
    DeadLevelTable::DeadLevels.Clear();
    DeadLevel::s_MaxDeadLevel = 0;
    s_sharedDeadMaterials.clear();
});

Engine::MaterialRef MakeDeadMaterial(float hue, float saturation, float brightness) {
    const Engine::MaterialRef living = HSV::HSV_Material();
    Engine::MaterialRef dead = (living ? living : Engine::Material::Default())->Copy();
    dead->SetFloat(HSV::k_PROPERTYNAME_HSV_HUE, hue);
    dead->SetFloat(HSV::k_PROPERTYNAME_HSV_SATURATION, saturation);
    dead->SetFloat(HSV::k_PROPERTYNAME_HSV_VALUE, brightness);
    return dead;
}

}  // namespace

DeadLevel::DeadLevel(std::int32_t level, std::int32_t hp, float saturation, float brightness,
                     std::int32_t revivalScore)
    : Level(level),
      HP(hp),
      DeadSaturation(saturation),
      DeadBrightness(brightness),
      RevivalScore(revivalScore) {
    s_MaxDeadLevel = std::max(s_MaxDeadLevel, level);
    SharedMaterial(0);
}

Engine::MaterialRef DeadLevel::SharedMaterial(float hue) {
    Engine::MaterialRef& material = s_sharedDeadMaterials[{hue, DeadSaturation, DeadBrightness}];
    if (material) return material;
    material = MakeDeadMaterial(hue, DeadSaturation, DeadBrightness);
    ThisDeadLevelSharedMaterials.insert(material);
    if (DEBUG::PrintSharedDeadMaterialCounts) {
        Globals::LogDebugMessage("Total Shared Dead Materials: " +
                                 std::to_string(s_sharedDeadMaterials.size()));
    }
    return material;
}

Engine::MaterialRef DeadLevel::GetSharedMaterialForSpriteAtDeadLevel(const Engine::Renderer& renderer,
                                                                     DeadLevel& level) {
    const Engine::Material& living = renderer.DrawnMaterial();
    return level.SharedMaterial(
        living.HasProperty(HSV::k_PROPERTYNAME_HSV_VALUE) ? living.GetFloat(HSV::k_PROPERTYNAME_HSV_HUE) : 0);
}

bool DeadLevel::UsesMaterial(const Engine::MaterialRef& material) const {
    return ThisDeadLevelSharedMaterials.contains(material);
}

void DeadLevelTable::AddDeadLevel(std::int32_t deadLevelValue, std::int32_t deadHP, float deadSaturation,
                                  float deadBrightness, std::int32_t revivalScore) {
    const bool isNew = !DeadLevels.ContainsKey(deadLevelValue);
    DeadLevels.Add(deadLevelValue,
                   DeadLevel(deadLevelValue, deadHP, deadSaturation, deadBrightness, revivalScore));
    if (isNew) LowToHighDeadLevels.push_back(DeadLevels.Find(deadLevelValue));
}

}  // namespace Quorlan::Velmora
