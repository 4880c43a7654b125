#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "events/Boosters.h"

namespace Quorlan::Velmora {

/// A booster's button: how many the player has, and, while it is chosen, what it does.
class QLBoosterButton_View : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<QLBoosterButton_View>& type);

    void OnUpdate() override;

  private:
    QLBoosterType m_booster = QLBoosterType::None;
    Engine::Handle<Engine::SceneObject> SelectedState;
    /// There is none left.
    Engine::Handle<Engine::SceneObject> PurchaseButton;
    Engine::Handle<Engine::Label> Quantity;
};

}  // namespace Quorlan::Velmora
