/*
 * Looks up a stored term and writes its text on the Label of the same object whenever the term or
 * the language changes or the component is enabled.
 */
#include "text/LocalizedLabel.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "text/ScriptLocalization.h"

namespace Quorlan::Velmora {

void LocalizedLabel::Describe(Engine::TypeDescriber<LocalizedLabel>& type) {
    type.Required("term", &LocalizedLabel::m_term);
}

void LocalizedLabel::SetTerm(const std::string& term) {
    m_term = term;
    // While the component is not live only the term changes; OnEnable shows it later.
    if (IsLive()) Show();
}

void LocalizedLabel::OnLanguageChanged() {
    if (IsLive()) Show();
}

void LocalizedLabel::Show() {
    if (Engine::Label* label = Object().GetComponent<Engine::Label>()) {
        label->SetText(ScriptLocalization::Get(m_term));
    } else {
        Engine::DeveloperErrors::Report("\"" + Object().Name() + "\" has a LocalizedLabel but no Label");
    }
}

}  // namespace Quorlan::Velmora
