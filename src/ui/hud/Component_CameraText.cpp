#include "ui/hud/Component_CameraText.h"

#include <array>
#include <cstdio>

#include "foundation/Debug.h"
#include "foundation/EnumText.h"
#include "game/CameraManager.h"

namespace Quorlan::Velmora {

void Component_CameraText::Describe(Engine::TypeDescriber<Component_CameraText>& type) {
    type.Required("Label_Debug_CameraText", &Component_CameraText::Label_Debug_CameraText);
    type.Required("Label_Debug_CameraState", &Component_CameraText::Label_Debug_CameraState);
}

void Component_CameraText::OnUpdate() {
    const bool hasCamera = CameraManager::Exists();
    const bool showsPlace = hasCamera && DEBUG::CameraDebugCoordsEnabled;
    const bool showsState = hasCamera && DEBUG::CameraDebugStateEnabled;
    Label_Debug_CameraText->Object().SetActive(showsPlace);
    Label_Debug_CameraState->Object().SetActive(showsState);
    if (showsPlace) {
        const CameraManager& camera = *CameraManager::Instance();
        std::array<char, 64> text{};
        std::snprintf(text.data(), text.size(), "(%.2f, %.2f) Zoom: %.2f", static_cast<double>(camera.X()),
                      static_cast<double>(camera.Y()), static_cast<double>(camera.Zoom()));
        Label_Debug_CameraText->SetText(text.data());
    }
    if (showsState) Label_Debug_CameraState->SetText(EnumText::Of(CameraManager::Instance()->State));
}

}  // namespace Quorlan::Velmora
