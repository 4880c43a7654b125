#include "devtools/ScreenshotSetCapture.h"

#include "devtools/DeveloperTools.h"
#include "devtools/ScreenshotSet.h"
#include "engine/core/Time.h"
#include "game/Game.h"
#include "ui/books/HUD_Button_Discovery.h"
#include "ui/hud/Component_NGUI_Button_ScrollLock.h"
#include "ui/hud/Discuss_Button.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

template <class Part>
Engine::SceneObject* ObjectOf() {
    const Part* part = InterfaceParts::Find<Part>();
    return part ? &part->Object() : nullptr;
}

}  // namespace

void ScreenshotSetCapture::Hide(Engine::SceneObject* object) {
    if (!object || !object->IsActiveSelf()) return;
    object->SetActive(false);
    m_hidden.push_back(object);
}

void ScreenshotSetCapture::OnStart() {
    m_timeScale = Engine::Time::Scale();
    Engine::Time::SetScale(0);
    if (Discuss_Button::Exists()) Hide(Discuss_Button::Instance()->ButtonContainerObj.Get());
    if (!Game::InLevelOrHome() || !InLevel_UIEventHandler::Exists()) return;
    Hide(ObjectOf<HUD_Button_Discovery>());
    Hide(InLevel_UIEventHandler::Instance()->Obj_PointsArea.Get());
    Hide(ObjectOf<Component_NGUI_Button_ScrollLock>());
    Hide(ObjectOf<DevelopersOnly>());
}

void ScreenshotSetCapture::OnUpdate() {
    ScreenshotSet& set = *ScreenshotSet::Instance();
    if (set.IsBusy()) return;
    if (m_isStarted) return Object().Destroy();
    m_isStarted = true;
    set.StartCapture();
}

void ScreenshotSetCapture::OnDestroy() {
    Engine::Time::SetScale(m_timeScale);
    for (const auto& object : m_hidden) {
        if (object) object->SetActive(true);
    }
}

}  // namespace Quorlan::Velmora
