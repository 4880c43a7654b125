#pragma once

#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Announces a live event or competition before it starts.
class Modal_EventEntry : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Modal_EventEntry>& type);

    /// `secondsLeft` until it starts.
    void Show(const std::string& eventName, double secondsLeft, const std::string& spriteName);
    void Hide() { m_transitioner->Hide(); }

    void OnUpdate() override { ShowTimeLeft(); }

  private:
    void ShowTimeLeft();

    double m_begin = 0;
    Engine::Handle<Engine::Label> titleLabel;
    Engine::Handle<Engine::Label> timeLabel;
    Engine::Handle<Engine::Label> EventDescription;
    Engine::Handle<Engine::SpriteWidget> TeaserImage;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
};

}  // namespace Quorlan::Velmora
