#include "levels/LevelView.h"

#include <algorithm>

#include "game/CameraManager.h"
#include "levels/LevelData.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void LevelView::Update(const LevelData& level) {
    CameraManager* camera = CameraManager::Exists() ? CameraManager::Instance() : nullptr;
    // A camp is larger than any view of it; a cinematic returns to the one with which it began.
    if (!camera || !level.HasStartCameraVars || level.IsAHomeArea || camera->ViewAfterCinematic) return;
    const bool isNarrow = GuiManager::Aspect4x3();
    const float before = level.StartZoom(!isNarrow);
    const float now = level.StartZoom(isNarrow);
    if (!m_isNarrow) m_isNarrow = isNarrow != (camera->Zoom() == before);
    if (m_isNarrow == isNarrow) return;
    m_isNarrow = isNarrow;
    camera->zoomMax = std::max(camera->zoomMax, now);
    camera->SetZoom(std::clamp(camera->Zoom() * now / before, camera->zoomMin, camera->zoomMax));
}

}  // namespace Quorlan::Velmora
