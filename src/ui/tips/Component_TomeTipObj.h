#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

class DrawnObject;
class TomeTip;

/// A thing of the board that tells the level's tip when it is tapped. A question mark stands over it until
/// the tip has been read.
class Component_TomeTipObj : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_TomeTipObj>& type);

    void DrawnObjectTapped();
    void UpdateQuestionMarkAndEffectsState();
    void CompletedTheTip();

    void OnStart() override;

  private:
    bool IsNews() const;

    Engine::Handle<Engine::SceneObject> m_bouncingArrow;
    Engine::Handle<Engine::SceneObject> m_blockAllInputObject;
    Engine::Handle<DrawnObject> m_drawnObject;
    /// Null in a level without a tip.
    TomeTip* m_tomeTip = nullptr;
};

}  // namespace Quorlan::Velmora
