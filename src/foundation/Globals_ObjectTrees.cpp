#include <algorithm>

#include "engine/core/DeveloperErrors.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/picking/Collider.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"

namespace Quorlan::Velmora {

namespace {

using Engine::Renderer;
using Engine::SceneObject;
using Engine::Search;
using Engine::SpriteRenderer;

constexpr float k_depthOfAnOrder = 0.5f;

template <typename T>
Engine::Bounds BoundsAround(const SceneObject& obj, const char* problem) {
    if (!obj.IsActive()) return {{}, {0.5f, 0.5f, 0.5f}};
    std::vector<T*> parts = obj.GetComponentsBelow<T>();
    // Sparks and smoke come and go: what stands above a thing must not move with them.
    std::erase_if(parts, [](const T* part) { return dynamic_cast<const Engine::ParticleSystem*>(part); });
    if (parts.empty()) {
        Engine::DeveloperErrors::Report(problem + obj.Name());
        return {};
    }
    Engine::Bounds bounds = parts.front()->WorldBounds();
    for (const T* part : parts) bounds.Include(part->WorldBounds());
    return bounds;
}

}  // namespace

std::vector<SceneObject*> Globals::GetChildren(const SceneObject* parent) {
    return parent ? parent->Children() : std::vector<SceneObject*>();
}

void Globals::SetVisibility(SceneObject& obj, VisibilityID visibility) {
    for (SpriteRenderer* renderer : obj.GetComponentsBelow<SpriteRenderer>()) {
        renderer->SetEnabled(visibility == VisibilityID::Visible);
    }
}

void Globals::SetLayerOnAll(SceneObject& obj, int layer) {
    obj.SetLayerOnAll(layer);
}

void Globals::SetSortingLayerOnAll(SceneObject& root, const std::string& sortingLayerName,
                                   bool transferOrderInLayer_to_Z) {
    for (SpriteRenderer* renderer : root.GetComponentsBelow<SpriteRenderer>(Search::InactiveToo)) {
        renderer->SetSortingLayerName(sortingLayerName);
        if (!transferOrderInLayer_to_Z) continue;
        SceneObject& object = renderer->Object();
        const float depth = k_depthOfAnOrder * static_cast<float>(renderer->SortingOrder());
        object.SetPosition(object.Position() - Engine::Vec3(0, 0, depth));
        renderer->SetSortingOrder(0);
    }
}

Engine::MaterialRef Globals::SetMaterialOnAll(SceneObject& replaceOn,
                                              const Engine::MaterialRef& targetMaterial,
                                              MaterialTypeID materialTypeToReturn,
                                              MaterialTypeID materialTypeToSet) {
    Engine::MaterialRef before;
    for (SpriteRenderer* renderer : replaceOn.GetComponentsBelow<SpriteRenderer>(Search::InactiveToo)) {
        if (!before) {
            if (materialTypeToReturn == MaterialTypeID::InstancedMaterial) renderer->OwnMaterial();
            before = renderer->SharedMaterial();
        }
        renderer->SetSharedMaterial(targetMaterial);
        if (materialTypeToSet == MaterialTypeID::InstancedMaterial) renderer->OwnMaterial();
    }
    return before;
}

Engine::Bounds Globals::GetTotalBounds(const SceneObject& obj) {
    return BoundsAround<Renderer>(obj,
                                  "Trying to get the bounds of something with no sprite or mesh renderers: ");
}

Engine::Bounds Globals::GetTotalColliderBounds(const SceneObject& obj) {
    return BoundsAround<Engine::Collider>(
        obj, "Trying to get the collider bounds of something with no colliders: ");
}

void Globals::SetLocalScaleToXOnLargestSide(SceneObject& obj, float largestSideTargetSize) {
    const Renderer* renderer = obj.GetComponent<Renderer>();
    const Engine::Vec3 size = renderer ? renderer->WorldBounds().Size() : Engine::Vec3();
    if (size.x == 0 || size.y == 0) {
        obj.SetLocalScale({1, 1, 1});
        return;
    }
    const float factor = largestSideTargetSize / std::max(size.x, size.y);
    const Engine::Vec3 scale = obj.LocalScale();
    obj.SetLocalScale(InfinityAndNaNCheck(Engine::Vec3(factor * scale.x, factor * scale.y, scale.z)));
}

}  // namespace Quorlan::Velmora
