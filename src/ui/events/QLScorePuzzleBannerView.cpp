#include "ui/events/QLScorePuzzleBannerView.h"

#include "events/QLScorePuzzleLevelController.h"
#include "text/TextFormat.h"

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
    m_transitioner->Hide();
    QLScorePuzzleLevelController::Instance()->CompleteLevel();
}

}  // namespace Quorlan::Velmora
