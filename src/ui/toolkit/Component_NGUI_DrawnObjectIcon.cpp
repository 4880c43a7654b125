#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

#include <cmath>
#include <utility>

#include "engine/core/Time.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/SideAnchor.h"
#include "foundation/Globals.h"
#include "objects/DrawnObject.h"
#include "objects/motion/Component_BaseAnimTween.h"
#include "objects/motion/Component_LocalPositionFixer.h"
#include "objects/motion/ObjectAnim.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using Engine::Bounds;
using Engine::SceneObject;
using Engine::Vec3;

namespace {

constexpr const char* k_holderName = "SuperRootForAnchor";

SceneObject* CreateIcon(ObjectTemplate prefab) {
    if (!prefab->GetComponentBelow<DrawnObject>(Engine::Search::InactiveToo)) {
        return Engine::Templates::Create(prefab->TemplateName());
    }
    const DrawnObject* icon = DrawnObject::CreateIcon_ForInWorld(prefab);
    return icon ? icon->Root() : nullptr;
}

bool IsInList(const SceneObject& slot) {
    for (const SceneObject* above = slot.Parent(); above; above = above->Parent()) {
        const auto* panel = above->GetComponent<Engine::Panel>();
        if (panel && panel->Clips()) return true;
    }
    return false;
}

void StopIdleMotion(const SceneObject& object) {
    for (IdleMotion* motion : object.GetComponentsBelow<IdleMotion>(Engine::Search::InactiveToo)) {
        motion->SetEnabled(false);
    }
}

void Blacken(const SceneObject& object) {
    for (auto* sprite : object.GetComponentsBelow<Engine::SpriteRenderer>(Engine::Search::InactiveToo)) {
        sprite->SetTint({0, 0, 0, 1});
    }
}

/// It moves in proportion to the picture, and comes back whatever moves the panel.
void KeepIdleMotionInPlace(const SceneObject& object) {
    for (auto* motion : object.GetComponentsBelow<Component_BaseAnimTween>(Engine::Search::InactiveToo)) {
        motion->ScaleMovementWithRoot();
        motion->Object().AddComponent<Component_LocalPositionFixer>();
    }
}

}  // namespace

void Component_NGUI_DrawnObjectIcon::Describe(Engine::TypeDescriber<Component_NGUI_DrawnObjectIcon>& type) {
    type.Field("m_drawInFrontOf", &Component_NGUI_DrawnObjectIcon::m_drawInFrontOf);
    type.Field("m_scale", &Component_NGUI_DrawnObjectIcon::m_scale);
}

void Component_NGUI_DrawnObjectIcon::ShowObject(ObjectTemplate prefab, const IconLook& look) {
    if (m_drawnObject) m_drawnObject->Parent()->Destroy();
    m_drawnObject = nullptr;
    m_started = false;
    m_awaited = prefab;
    m_prefabName = prefab ? prefab->TemplateName() : "";
    m_look = look;
    if (!IsInList(Object())) MakeObject();
}

void Component_NGUI_DrawnObjectIcon::MakeObject() {
    const ObjectTemplate prefab = std::exchange(m_awaited, nullptr);
    SceneObject* picture = prefab ? CreateIcon(prefab) : nullptr;
    if (!picture) return;
    if (m_look.moves) {
        KeepIdleMotionInPlace(*picture);
    } else {
        StopIdleMotion(*picture);
    }
    if (m_isSilhouette) Blacken(*picture);
    SceneObject& holder = SceneObject::Create(k_holderName);
    holder.SetParent(&Object());
    picture->SetParent(&holder);
    Globals::SetLayerOnAll(holder, Object().Layer());
    Globals::SetSortingLayerOnAll(*picture, "Default", true);
    // Unseen until it stands in its place.
    Globals::SetVisibility(*picture, VisibilityID::Invisible);
    m_drawnObject = picture;
    TryStart();
}

SceneObject* Component_NGUI_DrawnObjectIcon::DrawnObj() {
    if (m_awaited) MakeObject();
    return m_drawnObject.Get();
}

std::string Component_NGUI_DrawnObjectIcon::PrefabNameOfDrawnObject() const {
    return HasDrawnObject() ? m_prefabName : "";
}

void Component_NGUI_DrawnObjectIcon::OnEnable() {
    m_frameOfEnabling = Engine::Time::FrameCount();
    Punch();
}

void Component_NGUI_DrawnObjectIcon::Punch() {
    if (m_started && m_drawnObject) ObjectAnim::PlayNewUIIconObjectAppear(*m_drawnObject->Parent());
}

void Component_NGUI_DrawnObjectIcon::OnUpdate() {
    if (m_awaited && IsNearView()) MakeObject();
    TryStart();
}

/// Rows know their place only at the end of their first frame: until then all of them lie on the first one.
bool Component_NGUI_DrawnObjectIcon::IsNearView() const {
    const Engine::Widget* slot = Object().GetComponent<Engine::Widget>();
    if (!slot || Engine::Time::FrameCount() <= m_frameOfEnabling + 1) return false;
    const std::optional<Engine::Rect> view = slot->ClipArea();
    if (!view) return true;
    const Bounds bounds = slot->WorldBounds();
    const Vec3 distance = bounds.center - Vec3(view->Center());
    // A little ahead, so that rows don't scroll in empty.
    return std::abs(distance.x) < view->width / 2 + 2 * bounds.extents.x &&
           std::abs(distance.y) < view->height / 2 + 2 * bounds.extents.y;
}

void Component_NGUI_DrawnObjectIcon::TryStart() {
    Engine::Widget* slot = Object().GetComponent<Engine::Widget>();
    if (m_started || !m_drawnObject || !slot || !Object().IsActive()) return;
    m_started = true;
    m_drawnObject->Parent()->AddComponent<Engine::SideAnchor>().Init(*slot, {0.5f, 0.5f});
    Fit();
    Center();
    Engine::Widget* relative = m_drawInFrontOf ? m_drawInFrontOf.Get() : slot;
    m_drawnObject->AddComponent<Component_RenderQueueModifier>().Init(relative, m_look.renderQueueModifier);
    Globals::SetVisibility(*m_drawnObject, VisibilityID::Visible);
}

void Component_NGUI_DrawnObjectIcon::Fit() {
    const Engine::Vec2 box = Object().GetComponent<Engine::Widget>()->Size() * m_scale;
    const auto shrink = [this](float factor) {
        const Vec3 scale = m_drawnObject->LocalScale();
        m_drawnObject->SetLocalScale({scale.x / factor, scale.y / factor, scale.z});
    };
    const auto size = [this] {
        const Vec3 units = Globals::GetTotalBounds(*m_drawnObject).Size();
        return Engine::Vec2{units.x / GuiManager::k_NGUI_UIRootScale.x,
                            units.y / GuiManager::k_NGUI_UIRootScale.y};
    };
    const float width = size().x / box.x;
    if (width > 0) {
        shrink(width);
    } else {
        GuiManager::ErrorMessage(
            "Trying to initialize a DrawnObject Icon using a width of 0! That's bad. Object: " +
            m_drawnObject->Name());
    }
    const float height = size().y / box.y;
    if (height > 1) shrink(height);
}

void Component_NGUI_DrawnObjectIcon::Center() {
    const Bounds bounds = Globals::GetTotalBounds(*m_drawnObject);
    const Vec3 middle = m_drawnObject->Parent()->Position();
    const float boxHeight = Object().GetComponent<Engine::Widget>()->Height() * m_scale;
    const float drop =
        m_look.alignToBottom ? boxHeight / 2 * GuiManager::k_NGUI_UIRootScale.y - bounds.extents.y : 0;
    const Vec3 place = m_drawnObject->Position();
    m_drawnObject->SetPosition(
        {place.x + middle.x - bounds.center.x, place.y + middle.y - bounds.center.y - drop, place.z});
}

}  // namespace Quorlan::Velmora
