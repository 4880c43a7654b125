#include "text/Localization_ObjectHiderShower.h"

#include "engine/scene/SceneObject.h"
#include "text/LanguageManager.h"

namespace Quorlan::Velmora {

void Localization_ObjectHiderShower::Describe(Engine::TypeDescriber<Localization_ObjectHiderShower>& type) {
    type.Field("m_pollForLanguageUpdate", &LanguagePoller::m_pollForLanguageUpdate);
    type.Field("m_showInEnglish", &Localization_ObjectHiderShower::m_showInEnglish);
    type.Field("m_showInNonEnglish", &Localization_ObjectHiderShower::m_showInNonEnglish);
}

void Localization_ObjectHiderShower::UpdateForNewLanguage() {
    const bool show = LanguageManager::CurrentLanguageIsEnglish() ? m_showInEnglish : m_showInNonEnglish;
    if (show == Object().IsActiveSelf()) return;
    // What others have switched off stays off.
    if (show && !m_hidItsObject) return;
    m_hidItsObject = !show;
    Object().SetActive(show);
}

}  // namespace Quorlan::Velmora
