#include "ui/events/QLScorePuzzleBannerView.h"

#include "text/TextFormat.h"
#include "ui/events/Component_NGUI_ModalStickyRewards.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

void QLScorePuzzleBannerView::Describe(Engine::TypeDescriber<QLScorePuzzleBannerView>& type) {
    using Self = QLScorePuzzleBannerView;
    type.Required("currentScore", &Self::currentScore);
    type.Required("bestScore", &Self::bestScore);
    type.Required("newRecord", &Self::newRecord);
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Method("OnNextClicked", &Self::OnNextClicked);
}

void QLScorePuzzleBannerView::Show(std::int32_t score, std::int32_t best) {
    currentScore->SetText(TextFormat::Grouped(score));
    bestScore->SetText(TextFormat::Grouped(best));
    newRecord->SetActive(best == score);
    m_transitioner->Show(false);
}

void QLScorePuzzleBannerView::OnNextClicked() {
    if (!m_transitioner->IsShowing()) return;
    m_transitioner->Hide();
    InterfaceParts::Find<Component_NGUI_ModalStickyRewards>()->Show();
}

}  // namespace Quorlan::Velmora
