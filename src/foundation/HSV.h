#pragma once

#include <optional>

#include "engine/core/Vectors.h"
#include "engine/draw/Material.h"

namespace Quorlan::Engine {
class SceneObject;
}

namespace Quorlan::Velmora {

enum class HSVChannelID { H, S, V };

/// How a picture's colours are changed when it is drawn: hue in degrees, saturation and value as factors.
struct HSV {
    static constexpr const char* k_PROPERTYNAME_HSV_HUE = "_Hue";
    static constexpr const char* k_PROPERTYNAME_HSV_SATURATION = "_Saturation";
    static constexpr const char* k_PROPERTYNAME_HSV_VALUE = "_Value";
    static constexpr const char* k_HSV_MaterialName = "Resource_Material_HSV";
    static constexpr float V_WHITE = 10;
    static constexpr float V_BLACKOUT = -1;
    static const HSV BrightWhite;
    static const HSV Blackout;

    float H = 0;
    float S = 1;
    float V = 1;

    constexpr HSV() = default;
    constexpr HSV(float hue, float saturation, float brightness) : H(hue), S(saturation), V(brightness) {}
    constexpr explicit HSV(Engine::Vec3 hsv) : HSV(hsv.x, hsv.y, hsv.z) {}
    constexpr bool operator==(const HSV&) const = default;

    /// The shared material that shows colours as they are; null when the content lacks it.
    static Engine::MaterialRef HSV_Material() { return Engine::Material::Find(k_HSV_MaterialName); }

    /// Neither is clamped.
    static constexpr HSV GetLerpSnapshot(const HSV& start, const HSV& end, float percentComplete) {
        return {Engine::Lerp(start.H, end.H, percentComplete), Engine::Lerp(start.S, end.S, percentComplete),
                Engine::Lerp(start.V, end.V, percentComplete)};
    }
    static constexpr HSV GetLerpSnapshot(const HSV& start, const HSV& end, float lerpTimeElapsed,
                                         float totalLerpTime) {
        return GetLerpSnapshot(start, end, lerpTimeElapsed / totalLerpTime);
    }

    /// Of the first sprite on or below the object; nothing without a sprite.
    static std::optional<HSV> ExtractFrom(const Engine::SceneObject& object);
    /// What the material doesn't have has no effect.
    static HSV ExtractFrom(const Engine::Material& material, bool errorIfNotHSVMaterial);
    static float ExtractFrom(const Engine::Material& material, HSVChannelID channel,
                             bool errorIfNotHSVMaterial);

    static const char* GetMaterialPropertyName(HSVChannelID channel);
    static constexpr float DefaultValue(HSVChannelID channel) { return channel == HSVChannelID::H ? 0 : 1; }

    void ApplyTo(Engine::Material& material) const;
};

inline constexpr HSV HSV::BrightWhite{0, 1, HSV::V_WHITE};
inline constexpr HSV HSV::Blackout{0, 0, HSV::V_BLACKOUT};

}  // namespace Quorlan::Velmora
