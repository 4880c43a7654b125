#include "events/PuzzleEventMagicButton.h"

#include "events/QLBoostersController.h"
#include "events/QLScorePuzzleLevelController.h"

namespace Quorlan::Velmora {

void PuzzleEventMagicButton::Describe(Engine::TypeDescriber<PuzzleEventMagicButton>& type) {
    type.Required("ActiveStateContainer", &PuzzleEventMagicButton::ActiveStateContainer);
    type.Required("TapArrow", &PuzzleEventMagicButton::TapArrow);
}

void PuzzleEventMagicButton::OnUpdate() {
    // A picture of it in a dialog stands in no puzzle, or beside the true one.
    const bool isPlaying = QLScorePuzzleLevelController::Exists() && Instance() == this;
    const bool isActive = isPlaying && (QLScorePuzzleLevelController::Instance()->IsPlayAreaFree() ||
                                        QLBoostersController::Instance()->IsBombSelected());
    ActiveStateContainer->SetActive(isActive);
    if (isActive) {
        ShowActive();
    } else {
        TapArrow->SetActive(false);
    }
}

void PuzzleEventMagicButton::ShowActive() {
    const QLBoostersController& boosters = *QLBoostersController::Instance();
    if (boosters.IsAnyBoosterSelected() && !boosters.IsBombSelected()) {
        TapArrow->SetActive(false);
    } else if (boosters.IsBombSelected() || !ShowedTapArrowThisSession) {
        TapArrow->SetActive(true);
        ShowedTapArrowThisSession = true;
    }
}

}  // namespace Quorlan::Velmora
