#pragma once

#include <functional>
#include <string>

#include "engine/scene/Handle.h"

namespace Quorlan::Engine {
class Label;
class SceneObject;
class Slider;
}  // namespace Quorlan::Engine

namespace Quorlan::Velmora {

class Component_ProgressMeter;
class DrawnObject;

/// The bar above a board object. There is one at most: whoever comes first shows what it has to show.
class ObjectMeter {
  public:
    using FillBar = std::function<void(Engine::Slider& bar, Engine::Label* label)>;

    /// Filled each frame. Above the object itself, unless something else is named. When there is a meter
    /// already, that is reported, and given back.
    Component_ProgressMeter* AttachProgressBar(const std::string& barPrefabName, FillBar fill,
                                               bool lookForLabel = false, float verticalOffset = 0,
                                               Engine::SceneObject* positionReference = nullptr);
    void DetachProgressBar();
    bool HasProgressMeter() const;

  private:
    Engine::Handle<Component_ProgressMeter> m_meter;
};

}  // namespace Quorlan::Velmora
