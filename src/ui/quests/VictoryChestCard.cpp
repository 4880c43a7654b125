#include "ui/quests/VictoryChestCard.h"

#include <algorithm>

#include "objects/kinds/MatchObjectDefinition.h"
#include "text/FormatTimeSpan.h"
#include "text/ScriptTerms.h"

namespace Quorlan::Velmora {

void VictoryChestCard::OnUpdate() {
    if (&CurrentLook() != m_shownLook || Chest().Kind() != m_shownKind || chestIndex != m_shownIndex)
        SetChest();
    ShowTime();
}

void VictoryChestCard::SetChest() {
    m_shownLook = &CurrentLook();
    m_shownIndex = chestIndex;
    const bool isSameChest = std::exchange(m_shownKind, Chest().Kind()) == Chest().Kind();
    for (const Look* look : AllLooks()) {
        for (const auto& part : *look) part->SetActive(IsShown(*part));
    }
    if (!m_shownKind) return;
    labelName->SetText(m_shownKind->Name());
    labelGemCost->SetText(std::to_string(m_shownKind->OnTapGemCost));
    if (!isSameChest) drawnObjectIcon->ShowObject(m_shownKind->Prefab(), {.moves = false});
    drawnObjectIcon->Punch();
}

bool VictoryChestCard::IsShown(const Engine::SceneObject& part) const {
    return std::ranges::any_of(*m_shownLook, [&](const auto& shown) { return shown.Get() == &part; });
}

void VictoryChestCard::ShowTime() {
    constexpr float k_leastFill = 0.01f;
    const VictoryChestVO& chest = Chest();
    const VictoryChestState state = chest.GetState();
    const bool isLocked = state == VictoryChestState::Locked;
    if (state == VictoryChestState::Ready) {
        labelProgressBar->SetText(ScriptLocalization::Script::Victory_Chest_Misc_5());
    } else {
        labelProgressBar->SetText(isLocked ? FormatShortCountdown(chest.TimeToUnlockFromDefinition())
                                           : chest.GetFormattedTimeRemaining());
    }
    slider->SetValue(isLocked ? 0 : chest.GetRemainingTimePercentage() + k_leastFill);
}

}  // namespace Quorlan::Velmora
