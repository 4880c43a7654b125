#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/dragons/Component_NGUI_MasteryHUD.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// What the player's stars are worth to the dragons; also celebrates each new level.
class Component_NGUI_ModalMastery : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalMastery>& type);

    void ShowMasteryInfoPanel();
    /// The level has just been reached.
    void ShowMasteryLevelUp();

    /// The stamina is that of the whole camp.
    void Init(const Mastery& mastery, std::int32_t prevStamina, std::int32_t newStamina);
    void Init(const Mastery& mastery, std::int32_t stamina);

  private:
    void SetUIAsLevelUp(bool isLevelUp);
    void SetStarStats();

    Engine::Handle<Engine::Label> Title;
    Engine::Handle<Component_NGUI_MasteryHUD> Bar;
    Engine::Handle<Engine::SceneObject> LevelUpDetail;
    Engine::Handle<Engine::SceneObject> StaminaLevelUpContainer;
    Engine::Handle<Engine::Label> StaminaLabel;
    Engine::Handle<Engine::Label> OldStaminaLabel;
    Engine::Handle<Engine::Label> NewStaminaLabel;
    Engine::Handle<Engine::Label> TotalStarCount;
    Engine::Handle<Engine::Label> CampStarCount;
    Engine::Handle<Engine::Label> LevelStarCount;
    Engine::Handle<Engine::Label> TotalOutOf;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
};

}  // namespace Quorlan::Velmora
