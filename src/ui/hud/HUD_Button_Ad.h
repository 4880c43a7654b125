#pragma once

#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "foundation/ObjectTemplate.h"
#include "ui/hud/HUDButtonSpotManager.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

/// Offers an egg for watching an advertisement, whenever there is one.
class HUD_Button_Ad : public Engine::Component, public IHUDSpotButton {
  public:
    static void Describe(Engine::TypeDescriber<HUD_Button_Ad>& type) {
        type.Required("PossibleRewardPrefabs", &HUD_Button_Ad::PossibleRewardPrefabs);
        type.Required("m_drawnButtonIcon", &HUD_Button_Ad::m_drawnButtonIcon);
        type.Method("Event_Pressed", &HUD_Button_Ad::Event_Pressed);
    }

    HUDButtonSharedSpotIDs SpotID() const override { return HUDButtonSharedSpotIDs::Ad; }
    bool WantsToShow() const override;
    void OnStart() override { SetPrefabForReward(); }
    void Event_Pressed();
    void Event_TriggerAd() const;

  private:
    /// Shows one of the rewards.
    void SetPrefabForReward();
    ObjectTemplate RandomReward() const;

    std::vector<std::string> PossibleRewardPrefabs;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_drawnButtonIcon;
};

}  // namespace Quorlan::Velmora
