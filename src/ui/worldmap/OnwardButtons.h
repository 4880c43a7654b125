#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"

namespace Quorlan::Velmora {

class LevelData;

/// Lead from the world map to the next level that isn't won yet, and to the camp once that is open.
class OnwardButtons : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<OnwardButtons>& type);
    void OnStart() override;

    void PlayClicked();
    void CampClicked();

  private:
    /// The last one once all are won.
    static const LevelData* GetNextLevel();

    Engine::Handle<Engine::Label> NextLevelName;
    Engine::Handle<Engine::SceneObject> Obj_CampButton;
};

}  // namespace Quorlan::Velmora
