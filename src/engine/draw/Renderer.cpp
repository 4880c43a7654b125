#include "engine/draw/Renderer.h"

#include <cmath>

#include "engine/scene/SceneObject.h"

namespace Quorlan::Engine {

namespace {

std::vector<Renderer*> s_liveRenderers;

const Renderer* FindVeil(const SceneObject& object) {
    for (const SceneObject* above = object.Parent(); above; above = above->Parent()) {
        const auto* renderer = above->GetComponent<Renderer>();
        if (renderer && renderer->IsVeiling()) return renderer;
    }
    return nullptr;
}

}  // namespace

const std::vector<Renderer*>& Renderer::Live() {
    return s_liveRenderers;
}

SortKey Renderer::Key() const {
    return {m_sortingLayer, m_sortingOrder, DrawnMaterial().RenderQueue(), Object().Position().z};
}

Bounds Renderer::BoundsOf(const Rect& localArea) const {
    const Affine& toWorld = Object().ToWorld();
    const Vec3 x = toWorld.xAxis * (localArea.width / 2);
    const Vec3 y = toWorld.yAxis * (localArea.height / 2);
    return {toWorld.Point(Vec3(localArea.Center())),
            {std::abs(x.x) + std::abs(y.x), std::abs(x.y) + std::abs(y.y), std::abs(x.z) + std::abs(y.z)}};
}

void Renderer::SetSharedMaterial(MaterialRef material) {
    m_material = std::move(material);
    m_ownsMaterial = false;
}

Material& Renderer::OwnMaterial() {
    if (!m_ownsMaterial) {
        m_material = DrawnMaterial().Copy();
        m_ownsMaterial = true;
    }
    return *m_material;
}

void Renderer::SetMaterialName(const std::string& name) {
    MaterialRef material = Material::Find(name);
    if (!material) throw FieldError("there is no material \"" + name + "\"");
    SetSharedMaterial(std::move(material));
}

void Renderer::OnEnable() {
    m_liveIndex = s_liveRenderers.size();
    s_liveRenderers.push_back(this);
    Renderer::OnMoveInTree();
}

void Renderer::OnDisable() {
    // The last one takes the free place; who draws above whom doesn't depend on this order.
    s_liveRenderers[m_liveIndex] = s_liveRenderers.back();
    s_liveRenderers[m_liveIndex]->m_liveIndex = m_liveIndex;
    s_liveRenderers.pop_back();
}

void Renderer::OnMoveInTree() {
    m_veiledBy = IsVeiling() ? nullptr : FindVeil(Object());
}

}  // namespace Quorlan::Engine
