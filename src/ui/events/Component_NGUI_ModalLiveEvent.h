#pragma once

#include <functional>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"
#include "ui/events/EventTierBar.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// A live event that runs: its rewards, how far the player is, and how long there is time.
class Component_NGUI_ModalLiveEvent : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalLiveEvent>& type);

    /// Leads into the current event; without `enterLevel` it only informs.
    void Show(std::function<void()> enterLevel = {}, std::function<void()> cancelled = {});
    void Hide() { transitioner->Hide(); }
    bool IsShowing() const { return transitioner->IsShowing(); }

    void OnAffirmativeButtonClick();
    void OnCancelButtonClick();

    void OnUpdate() override;

  private:
    void Init();

    Engine::Handle<Engine::Label> titleLabel;
    Engine::Handle<Engine::Label> buttonLabel;
    Engine::Handle<Engine::Label> timeLeftLabel;
    Engine::Handle<Engine::SpriteWidget> resourceIcon;
    Engine::Handle<EventTierBar> tiers;
    Engine::Handle<Component_NGUI_UITransition> transitioner;

    std::function<void()> enterLevelCallback;
    std::function<void()> cancelCallback;
};

}  // namespace Quorlan::Velmora
