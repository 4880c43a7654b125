/*
 * Turns the total of earned stars into a mastery level, a progress text and a bar. OnUpdate
 * watches the total and calls SetInfo only when it has changed; a click opens the mastery panel.
 */
#include "ui/dragons/Component_NGUI_MasteryHUD.h"

#include <algorithm>
#include <utility>

#include "creatures/SleepingTimeData.h"
#include "levels/LevelDataManager.h"
#include "ui/dragons/Component_NGUI_ModalMastery.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

void Component_NGUI_MasteryHUD::Describe(Engine::TypeDescriber<Component_NGUI_MasteryHUD>& type) {
    using Self = Component_NGUI_MasteryHUD;
    type.Required("MasteryValue", &Self::MasteryValue);
    type.Required("MasteryProgress", &Self::MasteryProgress);
    type.Required("ProgressFill", &Self::ProgressFill);
    type.Method("OnMasteryHUDClicked", &Self::OnMasteryHUDClicked);
}

void Component_NGUI_MasteryHUD::OnUpdate() {
    const std::int32_t stars = LevelDataManager::TotalStarsEarned();
    // The exchange stores the new total and gives back the old one in a single step. m_shownStars
    // starts at -1, so a total of 0 is drawn the first time too.
    if (std::exchange(m_shownStars, stars) == stars) return;
    SetInfo(SleepingTimeData::GetMasteryLevelDataFromStarCount(stars));
}

void Component_NGUI_MasteryHUD::SetInfo(const Mastery& mastery) {
    constexpr float k_fullWidth = 146;
    // Levels count from 0 in the data and from 1 on the screen.
    MasteryValue->SetText(std::to_string(mastery.level + 1));
    MasteryProgress->SetText(std::to_string(mastery.progressInTier) + "/" +
                             std::to_string(mastery.pointsInTier));
    // At the top there is nothing left to fill.
    const float fraction = mastery.pointsInTier == 0 ? 1
                                                     : static_cast<float>(mastery.progressInTier) /
                                                           static_cast<float>(mastery.pointsInTier);
    // 3 of 8 gives 0.375 * 146 = 54.75, cut to a width of 54.
    const auto width = static_cast<std::int32_t>(std::clamp(fraction, 0.0f, 1.0f) * k_fullWidth);
    ProgressFill->SetWidth(static_cast<float>(width));
}

void Component_NGUI_MasteryHUD::OnMasteryHUDClicked() {
    if (auto* dialog = InterfaceParts::Find<Component_NGUI_ModalMastery>()) dialog->ShowMasteryInfoPanel();
}

}  // namespace Quorlan::Velmora
