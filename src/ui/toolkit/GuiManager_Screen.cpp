#include <cmath>

#include "engine/core/Log.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/widgets/EdgeAnchors.h"
#include "engine/widgets/InterfaceRoot.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using Engine::Camera;
using Engine::Rect;
using Engine::SceneObject;
using Engine::Vec2;
using Engine::Vec3;

namespace {

constexpr const char* k_effectsCameraName = "UIVFX_Camera";
constexpr float k_backdropOverhang = 5;
/// A little narrower than 16:9 counts as such, too.
constexpr float k_narrowest16x9 = 1.6777778f;

Vec3 ThroughCameras(const SceneObject& object, const Camera* from, const Camera* to) {
    if (!from || !to) return object.Position();
    return to->ScreenToWorld(from->WorldToScreen(object.Position()));
}

float Whole(float value) {
    return std::trunc(value);
}

}  // namespace

SceneObject* GuiManager::UIRoot() {
    static Engine::Handle<SceneObject> s_uiRoot;
    if (s_uiRoot) return s_uiRoot.Get();
    auto* root = Engine::World::Find<Engine::InterfaceRoot>();
    if (!root) {
        Engine::Log::Error("The scene has no interface root.");
        return nullptr;
    }
    s_uiRoot = &root->Object();
    return s_uiRoot.Get();
}

Camera* GuiManager::UICamera() {
    static Engine::Handle<Camera> s_uiCamera;
    if (s_uiCamera) return s_uiCamera.Get();
    const SceneObject* root = UIRoot();
    Camera* camera = root ? root->GetComponentBelow<Camera>(Engine::Search::InactiveToo) : nullptr;
    if (!camera) Engine::Log::Error("There is no camera below the interface root.");
    s_uiCamera = camera;
    return camera;
}

Camera* GuiManager::UIVFX_Camera() {
    static Engine::Handle<Camera> s_effectsCamera;
    if (s_effectsCamera) return s_effectsCamera.Get();
    const SceneObject* object = Engine::World::FindObject(k_effectsCameraName);
    Camera* camera = object ? object->GetComponent<Camera>() : nullptr;
    s_effectsCamera = camera;
    return camera ? camera : UICamera();
}

bool GuiManager::Aspect16x9() {
    const Camera* camera = Camera::Main();
    return !camera || camera->Aspect() >= k_narrowest16x9;
}

float GuiManager::DPI() {
    return Engine::Input::DotsPerInch();
}

Vec3 GuiManager::GetWorldPositionOfGUI(const SceneObject& interfaceObject) {
    return ThroughCameras(interfaceObject, UICamera(), Camera::Main());
}

Vec3 GuiManager::GetUIParticleWorldSpacePositionOfGUI(const SceneObject& interfaceObject) {
    return ThroughCameras(interfaceObject, UICamera(), UIVFX_Camera());
}

float GuiManager::GuiPixelsToScreenPixels(std::int32_t pixels) {
    // Its cameras have no size yet while a scene loads.
    const Vec2 screen = Engine::Input::ScreenSize();
    return static_cast<float>(pixels) * screen.y / Engine::InterfaceRoot::SizeOn(screen).y;
}

Vec3 GuiManager::GetScreenCenterInScreenSpace() {
    return Vec3(Engine::Input::ScreenSize() / 2);
}

Vec3 GuiManager::GetScreenCenterInWorldSpace() {
    const Camera* camera = Camera::Main();
    return camera ? camera->ScreenToWorld(GetScreenCenterInScreenSpace()) : Vec3{};
}

Rect GuiManager::GetScreenSpaceRectOfSize(std::int32_t width, std::int32_t height) {
    const Vec2 screen = Engine::Input::ScreenSize();
    const auto start = [](float all, std::int32_t size) {
        return static_cast<float>(std::max(0, (static_cast<std::int32_t>(all) - size) / 2));
    };
    return {start(screen.x, width), start(screen.y, height), static_cast<float>(width),
            static_cast<float>(height)};
}

Rect GuiManager::GetScreenSpaceRectByRatio(float startX, float startY, float endX, float endY) {
    const Vec2 screen = Engine::Input::ScreenSize();
    return {Whole(screen.x * startX), Whole(screen.y * startY), Whole((endX - startX) * screen.x),
            Whole((endY - startY) * screen.y)};
}

Rect GuiManager::GetWorldSpaceRectOfScreenByRatio(float startX, float startY, float endX, float endY) {
    const Camera* camera = Camera::Main();
    if (!camera) return {};
    const Rect area = GetScreenSpaceRectByRatio(startX, startY, endX, endY);
    const Vec3 first = camera->ScreenToWorld({area.x, area.y});
    const Vec3 second = camera->ScreenToWorld({area.Right(), area.Top()});
    return {first.x, first.y, second.x - first.x, second.y - first.y};
}

void GuiManager::StretchBackdropSpriteAcrossScreen(Engine::Widget& sprite, Engine::Widget& frame) {
    auto* anchors = sprite.Object().GetComponent<Engine::EdgeAnchors>();
    if (!anchors) anchors = &sprite.Object().AddComponent<Engine::EdgeAnchors>();
    anchors->Stretch(frame, k_backdropOverhang);
}

}  // namespace Quorlan::Velmora
