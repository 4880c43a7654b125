/*
 * Reads hue, saturation and value from a material and writes them back. The overloads build on
 * each other: from an object to its sprite's shared material, from the material to the three
 * channels, and from a channel to one named property. A property that the material lacks yields
 * the channel's default.
 */
#include "foundation/HSV.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

std::optional<HSV> HSV::ExtractFrom(const Engine::SceneObject& object) {
    const auto* renderer = object.GetComponentBelow<Engine::SpriteRenderer>(Engine::Search::InactiveToo);
    if (!renderer) return std::nullopt;
    // A missing sprite is a quiet result, but a sprite without a material is reported.
    if (!renderer->SharedMaterial()) {
        Engine::DeveloperErrors::Report("HSV::ExtractFrom() spriteRenderers[0].sharedMaterial is null.");
        return std::nullopt;
    }
    // Passing false lets sprites with other materials through: without the three properties the
    // result is (0, 1, 1).
    return ExtractFrom(*renderer->SharedMaterial(), false);
}

HSV HSV::ExtractFrom(const Engine::Material& material, bool errorIfNotHSVMaterial) {
    return {ExtractFrom(material, HSVChannelID::H, errorIfNotHSVMaterial),
            ExtractFrom(material, HSVChannelID::S, errorIfNotHSVMaterial),
            ExtractFrom(material, HSVChannelID::V, errorIfNotHSVMaterial)};
}

float HSV::ExtractFrom(const Engine::Material& material, HSVChannelID channel, bool errorIfNotHSVMaterial) {
    const char* property = GetMaterialPropertyName(channel);
    if (material.HasProperty(property)) return material.GetFloat(property);
    if (errorIfNotHSVMaterial) {
        Engine::DeveloperErrors::Report(
            "Trying to extract HSV values from an HSV material, but it's not actually an HSV material. "
            "Material: " +
            material.Name() + ". Property: " + property + ".");
    }
    return DefaultValue(channel);
}

const char* HSV::GetMaterialPropertyName(HSVChannelID channel) {
    switch (channel) {
        case HSVChannelID::H:
            return k_PROPERTYNAME_HSV_HUE;
        case HSVChannelID::S:
            return k_PROPERTYNAME_HSV_SATURATION;
        case HSVChannelID::V:
            // V shares the return after the switch, so each path through the function returns a
            // name.
            break;
    }
    return k_PROPERTYNAME_HSV_VALUE;
}

void HSV::ApplyTo(Engine::Material& material) const {
    material.SetFloat(k_PROPERTYNAME_HSV_HUE, H);
    material.SetFloat(k_PROPERTYNAME_HSV_SATURATION, S);
    material.SetFloat(k_PROPERTYNAME_HSV_VALUE, V);
}

}  // namespace Quorlan::Velmora
