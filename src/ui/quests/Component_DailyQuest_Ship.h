#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/picking/Collider.h"
#include "engine/scene/ComponentType.h"
#include "ui/quests/Component_NGUI_DailyQuest_Progress.h"

namespace Quorlan::Velmora {

class DrawnObject;
struct SaveData_Camera;

/// Duze's ship. While he has a quest it lies before its portal, with a sign beside it; at other times only
/// the portal is there. As a picture it just lies there.
class Component_DailyQuest_Ship : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_DailyQuest_Ship>& type);

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override;

  private:
    /// A camp has one.
    bool IsTheFirstShip() const;
    void ShowAsNow();
    void SetShipVisibility(bool visible);
    void SpawnAnimation();
    void CreatePopup();
    void RefreshMarks();
    void PutColliderUnderSign();
    /// The ship may lie outside a view that the player can't move yet.
    Engine::Task Introduce();
    /// From the ship, once he has seen it: he can't move a fixed view himself.
    static Engine::Task ReturnTo(SaveData_Camera view);

    Engine::Handle<Engine::SceneObject> newQuestIndicator;
    Engine::Handle<DrawnObject> drawnObject;
    Engine::Handle<Engine::SpriteRenderer> shipRenderer;
    Engine::Handle<Engine::Collider> shipCollider;
    /// A tap on the sign counts as one on the ship, and a drag moves the view.
    Engine::Handle<Engine::BoxCollider> signCollider;
    Engine::Handle<Engine::SceneObject> duze;
    Engine::Handle<Engine::SceneObject> vortexOff;
    Engine::Handle<Engine::SceneObject> vortexOn;
    Engine::Handle<Component_NGUI_DailyQuest_Progress> progressPopup;
    bool m_isShown = false;
    bool checkedForDupes = false;
};

}  // namespace Quorlan::Velmora
