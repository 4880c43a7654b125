#pragma once

#include "engine/scene/ComponentType.h"
#include "foundation/Singleton.h"

namespace Quorlan::Velmora {

/// On the generator of a score puzzle: shows when a tap on it does something.
class PuzzleEventMagicButton : public Singleton<PuzzleEventMagicButton> {
  public:
    static void Describe(Engine::TypeDescriber<PuzzleEventMagicButton>& type);

    void OnUpdate() override;

  private:
    void ShowActive();

    Engine::Handle<Engine::SceneObject> ActiveStateContainer;
    Engine::Handle<Engine::SceneObject> TapArrow;
    /// Once is enough, unless the bomb needs it.
    bool ShowedTapArrowThisSession = false;
};

}  // namespace Quorlan::Velmora
