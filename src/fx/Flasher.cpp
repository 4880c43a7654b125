/*
 * Runs a colour flash as a component that is added for its length and then destroys itself. The
 * static calls read the object's own HSV and choose the start colour; Init puts all sprites below
 * the object on one shared material copy. OnUpdate blends that copy towards the target, and
 * OnDestroy gives the sprites their former materials back.
 */
#include "fx/Flasher.h"

#include "engine/core/Time.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

using Engine::SceneObject;
using Engine::SpriteRenderer;

namespace {

SceneObject* ObjectOf(const Engine::Component* component) {
    return component ? &component->Object() : nullptr;
}

}  // namespace

void Flasher::FlashWhite(SceneObject* object) {
    if (!object || IsFlashing(*object)) return;
    const std::optional<HSV> own = HSV::ExtractFrom(*object);
    // Hue and saturation stay; only the value starts at white and falls back.
    if (own) Flash(object, {own->H, own->S, HSV::V_WHITE}, *own, k_FLASH_FAST);
}

void Flasher::NudgeHue(SceneObject* object, bool flashAlso) {
    constexpr float k_oppositeHue = 180;
    constexpr float k_brighter = 0.5f;
    if (!object || IsFlashing(*object)) return;
    const std::optional<HSV> own = HSV::ExtractFrom(*object);
    if (!own) return;
    const float value = flashAlso ? own->V + k_brighter : own->V;
    // A hue of 40 starts at 220 and returns to 40; with `flashAlso` a value of 1 starts at 1.5.
    Flash(object, {own->H + k_oppositeHue, own->S, value}, *own, k_FLASH_FAST);
}

void Flasher::FlashWhite(const Component* boardObject) {
    FlashWhite(ObjectOf(boardObject));
}

void Flasher::NudgeHue(const Component* boardObject, bool flashAlso) {
    NudgeHue(ObjectOf(boardObject), flashAlso);
}

bool Flasher::IsFlashing(const SceneObject& object) {
    return object.GetComponent<Flasher>() != nullptr;
}

// Doesn't look for a running flash, as its callers above do. A second Flasher would take the first
// one's material for the sprites' own and keep that as the original.
void Flasher::Flash(SceneObject* object, const HSV& start, const HSV& target, float seconds) {
    if (object && HSV::HSV_Material()) object->AddComponent<Flasher>().Init(start, target, seconds);
}

void Flasher::Init(const HSV& start, const HSV& target, float seconds) {
    m_start = m_current = start;
    m_end = target;
    m_totalTargetDuration = seconds;
    // One copy serves all sprites, so a single ApplyTo in each update colours them together. Flash
    // has made sure that the material exists.
    m_sharedHSVMaterial = HSV::HSV_Material()->Copy();
    start.ApplyTo(*m_sharedHSVMaterial);
    for (SpriteRenderer* renderer :
         Object().GetComponentsBelow<SpriteRenderer>(Engine::Search::InactiveToo)) {
        // The old material must be noted before the next line replaces it, or OnDestroy would have
        // nothing to give back.
        m_spriteRenderers.push_back({renderer, renderer->SharedMaterial()});
        renderer->SetSharedMaterial(m_sharedHSVMaterial);
    }
}

void Flasher::OnUpdate() {
    // The end was reached in the update before. Waiting this one turn lets the exact target colour
    // show before the materials change back.
    if (m_done) {
        SetEnabled(false);
        Destroy();
        return;
    }
    m_secondsElapsed += Engine::Time::Delta();
    m_done = m_secondsElapsed >= m_totalTargetDuration;
    // The last step takes the target itself, because time may overshoot: two steps of 0.1 seconds
    // reach 0.2 in a flash of 0.15.
    m_current =
        m_done ? m_end : HSV::GetLerpSnapshot(m_start, m_end, m_secondsElapsed, m_totalTargetDuration);
    m_current.ApplyTo(*m_sharedHSVMaterial);
}

void Flasher::OnDestroy() {
    for (const FlashedSprite& sprite : m_spriteRenderers) {
        // Whoever gave the sprite another material in the meantime wants to keep it.
        if (sprite.renderer && sprite.renderer->SharedMaterial() == m_sharedHSVMaterial)
            sprite.renderer->SetSharedMaterial(sprite.originalSharedMaterial);
    }
}

}  // namespace Quorlan::Velmora
