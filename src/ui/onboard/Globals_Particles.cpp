#include "engine/particles/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Widget.h"
#include "foundation/Globals.h"
#include "fx/Component_RenderQueueModifier.h"
#include "ui/onboard/Component_FollowUITarget.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using Engine::SceneObject;

namespace {

/// Effects are made for the board; this is how large they are among widgets.
constexpr float k_pointsPerUnit = 144;
/// The same in the world of the effects camera, where 720 points are a unit.
constexpr float k_effectScale = 0.2f;
/// What only that camera sees.
constexpr int k_effectsLayer = 6;

/// Into the widget's own place in the drawing order, so that what opens later covers them. Their order among
/// each other goes into their depth.
void SortWith(const Engine::Widget& widget, const SceneObject& particles) {
    for (auto* system : particles.GetComponentsBelow<Engine::ParticleSystem>(Engine::Search::InactiveToo)) {
        const float nearer = 0.001f * static_cast<float>(system->SortingOrder());
        system->Object().SetLocalPosition(system->Object().LocalPosition() - Engine::Vec3{0, 0, nearer});
        system->SetSortingLayer(widget.SortingLayer());
        system->SetSortingOrder(widget.SortingOrder());
    }
}

}  // namespace

SceneObject* Globals::CreateParticlesOverUI(std::string_view particlesPrefabName,
                                            Engine::Widget& uiToCreateParticlesOver,
                                            SceneObject& parentParticlesTo) {
    SceneObject* particles = CreateFromPrefab(particlesPrefabName);
    if (!particles) return nullptr;
    particles->SetLayerOnAll(uiToCreateParticlesOver.Object().Layer());
    particles->SetParent(&parentParticlesTo);
    particles->SetLocalPosition({});
    particles->SetLocalScale({k_pointsPerUnit, k_pointsPerUnit, 1});
    SortWith(uiToCreateParticlesOver, *particles);
    particles->AddComponent<Component_RenderQueueModifier>().Init(&uiToCreateParticlesOver,
                                                                  RenderQueueModifierID::FRONT);
    return particles;
}

SceneObject* Globals::CreateUIParticles(std::string_view particlePrefabName, SceneObject& uiToAttachTo) {
    SceneObject* particles = CreateFromPrefabAt(
        particlePrefabName, GuiManager::GetUIParticleWorldSpacePositionOfGUI(uiToAttachTo));
    if (!particles) return nullptr;
    particles->SetLayerOnAll(k_effectsLayer);
    particles->SetLocalScale({k_effectScale, k_effectScale, 1});
    particles->AddComponent<Component_FollowUITarget>().Init(*particles, uiToAttachTo);
    return particles;
}

void Globals::RemoveAllParticleSystemsFrom(SceneObject& obj) {
    for (Engine::ParticleSystem* particles :
         obj.GetComponentsBelow<Engine::ParticleSystem>(Engine::Search::InactiveToo)) {
        particles->Object().Destroy();
    }
}

}  // namespace Quorlan::Velmora
