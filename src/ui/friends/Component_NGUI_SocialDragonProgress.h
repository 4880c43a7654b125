#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

/// Four invitations earn a dragon, nine times. Shows how far the player is, and gives him the dragon.
class Component_NGUI_SocialDragonProgress : public Engine::Component {
  public:
    static constexpr std::int32_t k_mostDragons = 9;

    static void Describe(Engine::TypeDescriber<Component_NGUI_SocialDragonProgress>& type);

    void Init(std::int32_t invitesSent, bool isInCooldown, std::string rewardId, std::int32_t dragonsLeft);
    void OnSocialDragonClicked();

    void OnEnable() override;

  private:
    void TryClaimDragon();
    void AwardDragon();
    /// Asks for an invitation, or tells when the next one counts.
    void ShowPrompt(bool isInCooldown);
    Engine::Task CountDown();

    Engine::Handle<Component_NGUI_DrawnObjectIcon> RewardIcon;
    Engine::Handle<Engine::Label> ProgressLabel;
    Engine::Handle<Engine::SpriteWidget> ProgressFill;
    Engine::Handle<Engine::Label> DragonsLeft;

    std::string m_rewardId;
};

}  // namespace Quorlan::Velmora
