#include "ui/hud/HUD_HelpshiftMailPip.h"

#include "backend/QLHelpshiftDelegate.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Widget.h"

namespace Quorlan::Velmora {

void HUD_HelpshiftMailPip::OnStart() {
    for (auto* widget : Object().GetComponentsBelow<Engine::Widget>(Engine::Search::InactiveToo)) {
        renderers.emplace_back(widget);
    }
    HideSprites();
    if (!QLHelpshiftDelegate::Exists()) return;
    QLHelpshiftDelegate::Instance()->SubscribeToNotificationCountChange(
        *this, [this](std::int32_t count) { Event_HasNumberOfMessagesChanged(count); });
}

void HUD_HelpshiftMailPip::ToggleSprites(bool on) {
    for (const auto& renderer : renderers) {
        if (renderer) renderer->SetEnabled(on);
    }
}

void HUD_HelpshiftMailPip::Event_HasNumberOfMessagesChanged(std::int32_t numMessages) {
    if (numMessages > 0) return ShowSprites();
    HideSprites();
    Destroy();
}

}  // namespace Quorlan::Velmora
