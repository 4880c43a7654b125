#include "ui/onboard/Component_ProgressMeter.h"

#include <cmath>

#include "board/Board.h"
#include "engine/scene/Templates.h"
#include "foundation/Globals.h"
#include "levels/Level.h"
#include "ui/onboard/Component_SpeedUpButton.h"
#include "ui/toolkit/FreeView.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using Engine::SceneObject;
using Engine::Vec2;
using Engine::Vec3;

void Component_ProgressMeter::Init(SceneObject& positionRelativeTo, const std::string& barPrefabName,
                                   float verticalDisplacement, Delegate_UpdateProgress progressDelegate,
                                   bool searchForLabelToUpdate) {
    SceneObject* bar = Engine::Templates::Create(barPrefabName);
    if (!bar) return;
    Init(positionRelativeTo, *bar, verticalDisplacement, std::move(progressDelegate), searchForLabelToUpdate);
}

void Component_ProgressMeter::Init(SceneObject& positionRelativeTo, SceneObject& progressBar,
                                   float verticalDisplacement, Delegate_UpdateProgress progressDelegate,
                                   bool searchForLabelToUpdate) {
    m_progressBar = &progressBar;
    m_positionRelativeTo = &positionRelativeTo;
    m_verticalDisplacement = verticalDisplacement;
    m_belongsToSign = positionRelativeTo.GetComponent<StaysReadable>() != nullptr;
    progressBar.SetActive(true);
    Board::PutIntoWorldUI(progressBar);
    m_progressBarSlider = progressBar.GetComponentBelow<Engine::Slider>(Engine::Search::InactiveToo);
    if (searchForLabelToUpdate) m_optionalLabelToUpdate = progressBar.GetComponentBelow<Engine::Label>();
    if (progressDelegate) OnUpdateProgressRequest.push_back(std::move(progressDelegate));
    // Filled before it is first drawn.
    if (m_progressBarSlider) RequestProgress();
    Position();
}

void Component_ProgressMeter::RequestProgress() {
    const std::vector<Delegate_UpdateProgress> delegates = OnUpdateProgressRequest;
    for (const Delegate_UpdateProgress& update : delegates) {
        if (m_progressBarSlider) update(*m_progressBarSlider, m_optionalLabelToUpdate.Get());
    }
}

Vec2 Component_ProgressMeter::WayBesideSigns(Vec3 place) const {
    // Further away it would be taken for a neighbour's.
    constexpr float k_farthest = 0.8f;
    // Bars are shorter, and to measure each would take long.
    constexpr float k_reach = 2;
    // For its icon, which is higher than the bar.
    constexpr float k_icon = 0.1f;
    for (const Component_ProgressMeter* other : s_live) {
        if (!other->m_belongsToSign || !other->m_progressBar || !other->m_positionRelativeTo) continue;
        if (Engine::Distance(other->m_progressBar->Position().XY(), place.XY()) > k_reach) continue;
        const Engine::Rect taken = Globals::GetTotalBounds(*other->m_progressBar).Front();
        Engine::Rect bar = Globals::GetTotalBounds(m_progressBarSlider->Object()).Front();
        bar.x += place.x - m_progressBar->Position().x;
        bar.y += place.y - m_progressBar->Position().y;
        const float left = taken.x - bar.Right();
        const float right = taken.Right() - bar.x;
        const float aside = -left < right ? left : right;
        if (bar.Overlaps(taken) && std::abs(aside) < k_farthest) return {aside, 0};
        const Engine::Rect sign = other->m_positionRelativeTo->GetComponent<StaysReadable>()->AreaOnBoard();
        const float down = sign.y - bar.Top() - k_icon;
        const bool staysOnItsThing = -down < m_verticalDisplacement;
        if (bar.Overlaps(sign) && staysOnItsThing) return {0, down};
    }
    return {};
}

void Component_ProgressMeter::Position() {
    constexpr float k_gap = 0.3f;
    if (!m_positionRelativeTo || !m_progressBar) return;
    Vec3 target =
        m_positionRelativeTo->Position() + Vec3{0, m_verticalDisplacement + k_gap, k_meterZAddition};
    // Signs keep clear of a meter that has a button.
    const bool givesWay = m_progressBarSlider && !m_belongsToSign && !m_speedUpComponent;
    if (givesWay) target = target + Vec3(WayBesideSigns(target));
    if (target == m_lastPosition) return;
    m_progressBar->SetPosition(target);
    m_lastPosition = target;
}

bool Component_ProgressMeter::CheckBar() {
    if (m_progressBar && m_progressBarSlider) return true;
    Destroy();
    return false;
}

void Component_ProgressMeter::OnUpdate() {
    if (CheckBar()) RequestProgress();
}

void Component_ProgressMeter::OnLateUpdate() {
    if (CheckBar()) Position();
}

void Component_ProgressMeter::DetachProgressBar() {
    if (!m_progressBar) return;
    m_progressBar->Destroy();
    Destroy();
}

void Component_ProgressMeter::TryInitSpeedUpButton(std::function<void()> clicked) {
    auto* button =
        m_progressBar ? m_progressBar->GetComponentBelow<Component_SpeedUpButton>(Engine::Search::InactiveToo)
                      : nullptr;
    if (!button) {
        GuiManager::ErrorMessage(
            "Calling Init for a speed up button on a progress meter that doesn't have a speed up button.");
        return;
    }
    m_Event_SpeedUpButtonClicked = std::move(clicked);
    m_speedUpComponent = button;
    button->Init(*this);
    if (m_positionRelativeTo) button->Object().GetComponent<StaysReadable>()->BelongTo(*m_positionRelativeTo);
    // No speed-ups before there is a camp.
    button->Object().SetActive(Level::HasSaveFile(Globals::k_homeLevelID));
}

void Component_ProgressMeter::SpeedUpButtonClicked() {
    if (m_Event_SpeedUpButtonClicked) m_Event_SpeedUpButtonClicked();
}

void Component_ProgressMeter::ActivateSpeedUp() {
    if (m_speedUpComponent) {
        m_speedUpComponent->Object().SetActive(false);
    } else {
        GuiManager::ErrorMessage("Could not find the speed up button when trying to hide it.");
    }
}

}  // namespace Quorlan::Velmora
