#include "text/LanguagePoller.h"

#include "text/LanguageManager.h"

namespace Quorlan::Velmora {

void LanguagePoller::OnUpdate() {
    if (!m_pollForLanguageUpdate) return;
    if (m_currentPollStep < k_pollEveryNUpdates) {
        ++m_currentPollStep;
        return;
    }
    m_currentPollStep = 0;
    CheckLanguage();
}

void LanguagePoller::OnLanguageChanged() {
    // Only live components poll. Without this, what was hidden for one language would never come back.
    const bool wasCreated = !m_thisObjectsMostRecentLanguageCode.empty();
    if (m_pollForLanguageUpdate && wasCreated && !IsLive()) CheckLanguage();
}

void LanguagePoller::CheckLanguage() {
    const std::string& code = LanguageManager::CurrentLangaugeCode();
    if (code == m_thisObjectsMostRecentLanguageCode) return;
    m_thisObjectsMostRecentLanguageCode = code;
    UpdateForNewLanguage();
}

}  // namespace Quorlan::Velmora
