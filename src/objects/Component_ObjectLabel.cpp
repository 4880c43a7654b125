#include "objects/Component_ObjectLabel.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "objects/DrawnObject.h"
#include "text/Localization_TextObjectToggler.h"
#include "text/ScriptLocalization.h"

namespace Quorlan::Velmora {

Component_ObjectLabel& Component_ObjectLabel::Create(DrawnObject& drawnObject, const std::string& newLabel) {
    auto& label = drawnObject.Object().AddComponent<Component_ObjectLabel>();
    if (Engine::SceneObject* place = Globals::CreateFromPrefab(PrefabDB::kPrefabName_ObjectLabel1)) {
        label.m_place = place;
        label.m_textObjectToggler = place->GetComponentBelow<Localization_TextObjectToggler>();
    }
    label.SetLabel(newLabel);
    label.SetPosition();
    return label;
}

void Component_ObjectLabel::ShowTerm(DrawnObject& drawnObject, const std::string& term) {
    drawnObject.SetLabel(term);
    if (const auto& toggler = drawnObject.ObjectLabel->m_textObjectToggler) toggler->SetText_ByLocKey(term);
}

void Component_ObjectLabel::ShowRecorded(DrawnObject& drawnObject, const std::string& text) {
    if (ScriptLocalization::Get(text).empty()) {
        drawnObject.SetLabel(text);
    } else {
        ShowTerm(drawnObject, text);
    }
}

void Component_ObjectLabel::SetLabel(const std::string& newLabel) {
    m_text = newLabel;
    if (m_textObjectToggler) {
        m_textObjectToggler->SetText(newLabel);
    } else {
        Engine::DeveloperErrors::Report("Null Text Object Toggler in Component_ObjectLabel for text: " +
                                        newLabel);
    }
}

void Component_ObjectLabel::SetPosition() {
    if (!m_place) return;
    const auto* owner = Object().GetComponent<DrawnObject>();
    m_place->SetPosition({owner->X(), owner->TopAtRest() + k_verticalSpacer, owner->Z()});
    m_place->SetParent(owner->LocalPositionAnimTarget());
}

void Component_ObjectLabel::OnDestroy() {
    if (m_place) m_place->Destroy();
}

}  // namespace Quorlan::Velmora
