#include "text/Localization_TextObjectToggler.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/TextMesh.h"
#include "text/ScriptLocalization.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

namespace {

constexpr std::string_view k_REPLACE_NUMBER_SIGN = "{#}";

bool IsSeen(const Engine::TextMesh* mesh) {
    return mesh && mesh->Object().IsActive();
}

/// Names that players gave are shown here.
void ReadNoMarkup(Engine::TextMesh& mesh) {
    Engine::TextStyle style = mesh.Style();
    style.markup = false;
    mesh.SetStyle(style);
}

}  // namespace

void Localization_TextObjectToggler::Describe(Engine::TypeDescriber<Localization_TextObjectToggler>& type) {
    type.Field("m_textMeshPro", &Localization_TextObjectToggler::m_textMeshPro);
    type.Field("m_engineTextObjs", &Localization_TextObjectToggler::m_engineTextObjs);
    type.Field("m_pollForLanguageUpdate", &LanguagePoller::m_pollForLanguageUpdate);
}

void Localization_TextObjectToggler::OnCreate() {
    const char* missing = nullptr;
    if (m_engineTextObjs.empty()) {
        missing =
            "Localization_TextObjectToggler has no m_engineTextObjs set. This needs at least one Engine "
            "Text Mesh.";
    } else if (!m_textMeshPro) {
        missing = "Localization_TextObjectToggler has a null m_textMeshPro set. This is required to be set.";
    }
    if (missing) {
        Engine::DeveloperErrors::Report(missing);
        Object().SetActive(false);
        return;
    }
    for (const Engine::Handle<Engine::TextMesh>& mesh : m_engineTextObjs) {
        if (mesh) ReadNoMarkup(*mesh);
    }
    LanguagePoller::OnCreate();
}

void Localization_TextObjectToggler::SetText_ByLocKey(const std::string& locKey,
                                                      const std::string& unlocalizedPrepend,
                                                      const std::string& unlocalizedAppend,
                                                      const std::string& unlocalizedReplace) {
    m_locKey = locKey;
    if (locKey.empty()) return;
    m_unlocalizedPrepend = unlocalizedPrepend;
    m_unlocalizedAppend = unlocalizedAppend;
    m_unlocalizedReplace = unlocalizedReplace;
    Compose();
}

void Localization_TextObjectToggler::SetText(const std::string& text, const std::string& unlocalizedPrepend,
                                             const std::string& unlocalizedAppend) {
    m_unlocalizedPrepend = unlocalizedPrepend;
    m_unlocalizedAppend = unlocalizedAppend;
    Show(unlocalizedPrepend + text + unlocalizedAppend);
}

std::string Localization_TextObjectToggler::GetText() const {
    if (m_textMeshPro) return m_textMeshPro->Text();
    const Engine::TextMesh* mesh = FirstEngineText();
    return mesh ? mesh->Text() : "";
}

bool Localization_TextObjectToggler::IsTextMeshProActive() const {
    return IsSeen(m_textMeshPro.Get());
}

bool Localization_TextObjectToggler::IsEngineTextMeshActive() const {
    return IsSeen(FirstEngineText());
}

Engine::SceneObject* Localization_TextObjectToggler::GetActiveTextGameObject() const {
    if (IsTextMeshProActive()) return &m_textMeshPro->Object();
    return IsEngineTextMeshActive() ? &FirstEngineText()->Object() : nullptr;
}

void Localization_TextObjectToggler::UpdateForNewLanguage() {
    if (m_textMeshPro) m_textMeshPro->Object().SetActive(false);
    for (const Engine::Handle<Engine::TextMesh>& mesh : m_engineTextObjs) {
        if (mesh) mesh->Object().SetActive(true);
    }
    Compose();
}

void Localization_TextObjectToggler::Compose() {
    if (m_locKey.empty()) return;
    std::string text = m_unlocalizedPrepend + ScriptLocalization::Get(m_locKey) + m_unlocalizedAppend;
    if (!m_unlocalizedReplace.empty()) {
        text = TextFormat::Replaced(text, k_REPLACE_NUMBER_SIGN, m_unlocalizedReplace);
    }
    Show(text);
}

void Localization_TextObjectToggler::Show(const std::string& text) {
    if (m_textMeshPro) m_textMeshPro->SetText(text);
    for (const Engine::Handle<Engine::TextMesh>& mesh : m_engineTextObjs) {
        if (mesh) mesh->SetText(text);
    }
}

Engine::TextMesh* Localization_TextObjectToggler::FirstEngineText() const {
    return m_engineTextObjs.empty() ? nullptr : m_engineTextObjs.front().Get();
}

}  // namespace Quorlan::Velmora
