#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

/// Something that the guide says. It goes by itself, or earlier if somebody hides it.
class SpeechBubble : public Engine::Component {
  public:
    /// Anew with each call.
    void ShowFor(float seconds);

  private:
    Engine::TaskHandle m_end;
};

/// What wins the level, and how many of it.
class QLGoalSpeechBubble : public SpeechBubble {
  public:
    static void Describe(Engine::TypeDescriber<QLGoalSpeechBubble>& type);
    void SetInfo(std::int32_t count);

  private:
    Engine::Handle<Component_NGUI_DrawnObjectIcon> icon;
    Engine::Handle<Engine::Label> countLabel;
};

/// A picture, a text and perhaps a line more.
class QLGenericSpeechBubble : public SpeechBubble {
  public:
    static void Describe(Engine::TypeDescriber<QLGenericSpeechBubble>& type);
    void SetInfo(const std::string& iconName, const std::string& text, const std::string& info);

  private:
    Engine::Handle<Engine::SpriteWidget> iconSprite;
    Engine::Handle<Engine::Label> textLabel;
    Engine::Handle<Engine::Label> infoLabel;
};

}  // namespace Quorlan::Velmora
