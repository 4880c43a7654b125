#pragma once

#include <string>

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

class DrawnObject;
class Localization_TextObjectToggler;

/// A text that stays above a board object: an amount, a name.
class Component_ObjectLabel : public Engine::Component {
  public:
    static constexpr float k_verticalSpacer = 0.05f;

    static Component_ObjectLabel& Create(DrawnObject& drawnObject, const std::string& newLabel);

    const std::string& Text() const { return m_text; }
    void SetLabel(const std::string& newLabel);

    void OnDestroy() override;

  private:
    void SetPosition();

    std::string m_text;
    Engine::Handle<Localization_TextObjectToggler> m_textObjectToggler;
};

}  // namespace Quorlan::Velmora
