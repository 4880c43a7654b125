#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/TouchListener.h"
#include "game/CameraManager.h"

namespace Quorlan::Velmora {

/// On what can be tapped on the map: a finger that drags moves the map, wherever it began.
class MapDragHandle : public Engine::Component, public Engine::TouchListener {
  public:
    bool WantsDrags() const override { return CameraManager::Exists(); }
    void OnDrag(Engine::Vec2 from, Engine::Vec2 to) override {
        if (CameraManager::Exists()) CameraManager::Instance()->DragBy(from - to);
    }
};

}  // namespace Quorlan::Velmora
