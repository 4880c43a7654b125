/*
 * Shifts a layer by a share of the camera's distance from an origin point and carries children
 * left behind around to the other side. OnStart keeps the local position that shifts are measured
 * from and, if the layer wraps, the extent of its children. Each late update moves the layer
 * first, then centres that extent on the camera and wraps the children, so that they are tested at
 * their places in this frame.
 */
#include "fx/ParallaxLayer.h"

#include <algorithm>
#include <cmath>

#include "engine/core/DeveloperErrors.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

namespace {

/// How far to move what lies outside of [low, high] so that it comes back on the far side.
float WayAround(float place, float low, float high, bool fromLow, bool fromHigh) {
    // Must be above zero, as it divides below. Moving by whole multiples of it keeps the
    // children's spacing.
    const float size = high - low;
    // From -10 to 10 the size is 20: a child at -13 moves by 20 to 7, and one at -35 by 40 to 5,
    // so even a long jump of the camera takes one step.
    if (place < low && fromLow) return size * (std::trunc((low - place) / size) + 1);
    if (place > high && fromHigh) return -size * (std::trunc((place - high) / size) + 1);
    return 0;
}

}  // namespace

void ParallaxLayer::Describe(Engine::TypeDescriber<ParallaxLayer>& type) {
    type.Field("m_cameraOriginPoint", &ParallaxLayer::m_cameraOriginPoint);
    type.Field("m_parallaxType", &ParallaxLayer::m_parallaxType);
    type.Field("m_movementFactor", &ParallaxLayer::m_movementFactor);
    type.Field("m_lockX", &ParallaxLayer::m_lockX);
    type.Field("m_lockY", &ParallaxLayer::m_lockY);
    type.Field("m_wrapX", &ParallaxLayer::m_wrapX);
    type.Field("m_limitWrappingToRegionX", &ParallaxLayer::m_limitWrappingToRegionX);
    type.Field("m_wrapLimitLeft", &ParallaxLayer::m_wrapLimitLeft);
    type.Field("m_wrapLimitRight", &ParallaxLayer::m_wrapLimitRight);
    type.Field("m_wrapY", &ParallaxLayer::m_wrapY);
    type.Field("m_limitWrappingToRegionY", &ParallaxLayer::m_limitWrappingToRegionY);
    type.Field("m_wrapLimitBottom", &ParallaxLayer::m_wrapLimitBottom);
    type.Field("m_wrapLimitTop", &ParallaxLayer::m_wrapLimitTop);
}

Engine::Vec3 ParallaxLayer::MainCameraPosition() {
    const Engine::Camera* camera = Engine::Camera::Main();
    // Without a main camera the layer behaves as if the camera stood at zero.
    return camera ? camera->Object().Position() : Engine::Vec3();
}

bool ParallaxLayer::MayWrapX(float edge) const {
    // The limits themselves still count as inside: from 0 to 50, an edge at 50 may wrap and one at
    // 51 may not.
    return !m_limitWrappingToRegionX || (m_wrapLimitLeft <= edge && edge <= m_wrapLimitRight);
}

bool ParallaxLayer::MayWrapY(float edge) const {
    return !m_limitWrappingToRegionY || (m_wrapLimitBottom <= edge && edge <= m_wrapLimitTop);
}

void ParallaxLayer::OnStart() {
    if (!m_cameraOriginPoint) {
        Engine::DeveloperErrors::Report("Parallax Layer's Origin Point is not set. (" + Object().Name() +
                                        ")");
        Destroy();
        return;
    }
    // Later shifts start from this place and not from the last one, so rounding errors don't add
    // up.
    m_startingLocalPosition = Object().LocalPosition();
    if (m_wrapX || m_wrapY) MeasureChildren();
}

void ParallaxLayer::MeasureChildren() {
    const auto& children = Object().Children();
    if (children.empty()) {
        // With no children there is no outermost one to read below, so wrapping is switched off.
        m_wrapX = m_wrapY = false;
        return;
    }
    const auto byX = [](const Engine::SceneObject* child) { return child->Position().x; };
    const auto byY = [](const Engine::SceneObject* child) { return child->Position().y; };
    const auto [left, right] = std::ranges::minmax_element(children, {}, byX);
    const auto [bottom, top] = std::ranges::minmax_element(children, {}, byY);
    constexpr float k_margin = k_wrapBuffer / 2;
    // Half the buffer on each side makes the extent one buffer wider than the children's span.
    // With children from 0 to 30, the one at 0 wraps to 30 plus the buffer and so keeps that gap
    // to its new neighbour.
    m_bounds = {byX(*left) - k_margin, byX(*right) + k_margin, byY(*bottom) - k_margin, byY(*top) + k_margin};
}

void ParallaxLayer::OnLateUpdate() {
    if (!m_cameraOriginPoint) return;
    const Engine::Vec3 camera = MainCameraPosition();
    FollowCamera(camera);
    if (!m_wrapX && !m_wrapY) return;
    // The extent travels with the camera, so a child that drops out behind it returns on the side
    // it is heading for.
    m_bounds.CenterOn(camera.x, camera.y);
    for (Engine::SceneObject* child : Object().Children()) Wrap(*child);
}

void ParallaxLayer::FollowCamera(Engine::Vec3 camera) {
    const Engine::Vec3 offset = camera - m_cameraOriginPoint->Position();
    // A background goes along with the camera and so seems far away; other layers go against it.
    // With a factor of 0.2 and the camera 10 away, that is 2 or -2.
    const float factor = m_parallaxType == ParallaxTypeID::Background ? m_movementFactor : -m_movementFactor;
    Object().SetLocalPosition({m_startingLocalPosition.x + (m_lockX ? 0 : offset.x * factor),
                               m_startingLocalPosition.y + (m_lockY ? 0 : offset.y * factor),
                               m_startingLocalPosition.z});
}

void ParallaxLayer::Wrap(Engine::SceneObject& child) const {
    const Engine::Vec3 place = child.Position();
    Engine::Vec3 way;
    if (m_wrapX)
        way.x =
            WayAround(place.x, m_bounds.Left, m_bounds.Right, OkayToWrap_FromLeft(), OkayToWrap_FromRight());
    if (m_wrapY)
        way.y =
            WayAround(place.y, m_bounds.Bottom, m_bounds.Top, OkayToWrap_FromBottom(), OkayToWrap_FromTop());
    // The way is measured in world units but added to the local position, so the layer must be
    // neither turned nor scaled. Children that stay have a way of exactly zero and aren't written.
    if (way.XY() != Engine::Vec2()) child.SetLocalPosition(child.LocalPosition() + way);
}

}  // namespace Quorlan::Velmora
