#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "text/LanguagePoller.h"

namespace Quorlan::Engine {
class SceneObject;
class TextMesh;
}  // namespace Quorlan::Engine

namespace Quorlan::Velmora {

/// Shows a term, framed by fixed texts, on the labels of a board object, a floating text or a place on the
/// map. The plain labels draw it in every language; the rich one holds the same text, out of sight.
class Localization_TextObjectToggler : public LanguagePoller {
  public:
    Engine::Handle<Engine::TextMesh> m_textMeshPro;
    std::vector<Engine::Handle<Engine::TextMesh>> m_engineTextObjs;

    static void Describe(Engine::TypeDescriber<Localization_TextObjectToggler>& type);

    /// Every "{#}" in the whole becomes `unlocalizedReplace`, unless that is empty. Without a key the label
    /// keeps its text, and from then on through all changes of language.
    void SetText_ByLocKey(const std::string& locKey, const std::string& unlocalizedPrepend = "",
                          const std::string& unlocalizedAppend = "",
                          const std::string& unlocalizedReplace = "");
    /// Until the language changes: then the last key's text comes back, in this new frame.
    void SetText(const std::string& text, const std::string& unlocalizedPrepend = "",
                 const std::string& unlocalizedAppend = "");
    std::string GetText() const;

    bool IsTextMeshProActive() const;
    bool IsEngineTextMeshActive() const;
    /// The object whose label can be seen, or none.
    Engine::SceneObject* GetActiveTextGameObject() const;

    void OnCreate() override;

  private:
    void UpdateForNewLanguage() override;
    void Compose();
    void Show(const std::string& text);
    Engine::TextMesh* FirstEngineText() const;

    std::string m_locKey;
    std::string m_unlocalizedPrepend;
    std::string m_unlocalizedAppend;
    std::string m_unlocalizedReplace;
};

}  // namespace Quorlan::Velmora
