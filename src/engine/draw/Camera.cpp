#include "engine/draw/Camera.h"

#include <algorithm>

#include "engine/draw/DrawList.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Engine {

namespace {

std::vector<Camera*> s_liveCameras;

}  // namespace

void Camera::Describe(TypeDescriber<Camera>& type) {
    type.Field("size", &Camera::m_size);
    type.Field("narrowest", &Camera::m_narrowest);
    type.Field("depth", &Camera::m_depth);
    type.Field("background", &Camera::m_background);
    type.Field("viewport", &Camera::m_viewport);
    type.Property("layers", &Camera::SetLayers);
}

const std::vector<Camera*>& Camera::Live() {
    std::ranges::sort(s_liveCameras, [](const Camera* a, const Camera* b) {
        return std::pair(a->m_depth, a->InstanceId()) < std::pair(b->m_depth, b->InstanceId());
    });
    return s_liveCameras;
}

Camera* Camera::Main() {
    return Live().empty() ? nullptr : s_liveCameras.front();
}

Camera* Camera::ForLayer(int layer) {
    Camera* last = nullptr;
    for (Camera* camera : Live()) {
        if (camera->Sees(layer)) last = camera;
    }
    return last;
}

void Camera::SetLayers(const std::vector<int>& layers) {
    m_cullingMask = 0;
    for (int layer : layers) {
        if (layer < 0 || layer > 31) throw FieldError("layers go from 0 to 31");
        m_cullingMask |= 1u << layer;
    }
}

Rect Camera::PixelRect() const {
    const Vec2 screen = Input::ScreenSize();
    return {m_viewport.x * screen.x, m_viewport.y * screen.y, m_viewport.width * screen.x,
            m_viewport.height * screen.y};
}

float Camera::Aspect() const {
    const Rect pixels = PixelRect();
    return pixels.height > 0 ? pixels.width / pixels.height : 1;
}

float Camera::HalfHeight() const {
    return m_size * std::max(m_narrowest / Aspect(), 1.0f);
}

Rect Camera::WorldRect() const {
    const Vec3 center = Object().Position();
    const float halfHeight = HalfHeight();
    const float halfWidth = halfHeight * Aspect();
    return {center.x - halfWidth, center.y - halfHeight, 2 * halfWidth, 2 * halfHeight};
}

Vec3 Camera::WorldToScreen(Vec3 point) const {
    const Rect pixels = PixelRect();
    const Rect world = WorldRect();
    return {pixels.x + (point.x - world.x) / world.width * pixels.width,
            pixels.y + (point.y - world.y) / world.height * pixels.height, point.z - Object().Position().z};
}

Vec3 Camera::ScreenToWorld(Vec3 screen) const {
    const Rect pixels = PixelRect();
    const Rect world = WorldRect();
    return {world.x + (screen.x - pixels.x) / pixels.width * world.width,
            world.y + (screen.y - pixels.y) / pixels.height * world.height, screen.z + Object().Position().z};
}

void Camera::Collect(DrawList& list) const {
    const Rect view = WorldRect();
    list.Begin(view);
    for (Renderer* renderer : Renderer::Live()) {
        if (!Sees(renderer->Object().Layer()) || !renderer->WorldBounds().Front().Overlaps(view)) continue;
        const Veil veil = renderer->VeilOver();
        if (veil.alpha <= 0 || (veil.clip && !renderer->WorldBounds().Front().Overlaps(*veil.clip))) continue;
        list.BeginObject(renderer->Object());
        list.SetVeil(veil);
        renderer->Submit(list);
    }
    list.Finish();
}

void Camera::OnEnable() {
    s_liveCameras.push_back(this);
}

void Camera::OnDisable() {
    std::erase(s_liveCameras, this);
}

}  // namespace Quorlan::Engine
