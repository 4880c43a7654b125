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

    /// The game's own words, in whatever language the player reads them.
    static void ShowTerm(DrawnObject& drawnObject, const std::string& term);
    static void ShowRecorded(DrawnObject& drawnObject, const std::string& text);

    /// What records keep: for a term its key, as the language may change until they are loaded.
    const std::string& Text() const { return m_text; }
    void SetLabel(const std::string& newLabel);

    void OnDestroy() override;

  private:
    void SetPosition();

    std::string m_text;
    /// Above the object; the text stands there, or beside it if that is taken.
    Engine::Handle<Engine::SceneObject> m_place;
    Engine::Handle<Localization_TextObjectToggler> m_textObjectToggler;
};

}  // namespace Quorlan::Velmora
