#pragma once

#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"

namespace Quorlan::Velmora {

/// Opens the chest room, and shows how its three chests are.
class Component_NGUI_VictoryChestsEntryButton : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_VictoryChestsEntryButton>& type);

    /// In a level the button only shows on demand, as the place to which a won chest flies. It can't be
    /// pressed then.
    static void ShowChestHUD(bool shouldShowInLevel);
    /// Null without a button.
    static Engine::SceneObject* GetChestTransform();

    void Event_Pressed();
    void OnUpdate() override;

  private:
    using Marks = std::vector<Engine::Handle<Engine::SceneObject>>;

    void ShowSlots() const;
    void ShowTimer();

    // --- a mark for each slot ---
    Marks m_victoryChestsReady;
    Marks m_victoryChestsIdleLocked;
    Marks m_victoryChests_Unlocking;

    Engine::Handle<Engine::Slider> slider;
    Engine::Handle<Engine::Label> labelTimer;
    Engine::Handle<Engine::SceneObject> labelNew;
    Engine::Handle<Engine::SceneObject> labelReady;
    bool isButtonActive = true;
    bool wasJustUnlocking = false;
};

}  // namespace Quorlan::Velmora
