#include <algorithm>

#include "board/Board.h"
#include "board/Component_FilledWithDeath.h"
#include "engine/core/Time.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "text/ScriptTerms.h"
#include "ui/onboard/Component_ProgressMeter.h"

namespace Quorlan::Velmora {

void Component_FilledWithDeath::UpdateRendererSetAndAlignVisuals() {
    if (!m_root || !m_deadLevel) return;
    for (Engine::SpriteRenderer* renderer :
         m_root->GetComponentsBelow<Engine::SpriteRenderer>(Engine::Search::InactiveToo)) {
        const bool isKnown = std::ranges::any_of(
            m_spriteRenderers, [=](const GreyRenderer& grey) { return grey.renderer == renderer; });
        if (!isKnown) m_spriteRenderers.push_back({renderer, renderer->SharedMaterial()});
    }
    ShowAs(m_deadLevel->Level);
}

void Component_FilledWithDeath::ShowAs(std::int32_t level) {
    Velmora::DeadLevel* grade = level > 0 ? DeadLevels.Find(NearestDeadLevelBelow(level)) : nullptr;
    for (const GreyRenderer& grey : m_spriteRenderers) {
        if (!grey.renderer) continue;
        // The grade's look keeps the hue that the thing has in life.
        grey.renderer->SetSharedMaterial(grey.living);
        if (!grade) continue;
        grey.renderer->SetSharedMaterial(
            DeadLevel::GetSharedMaterialForSpriteAtDeadLevel(*grey.renderer, *grade));
    }
}

void Component_FilledWithDeath::Flash() {
    m_flashStep = 0;
    m_flashFrameTimer.Set(0);
}

void Component_FilledWithDeath::UpdateFlash() {
    if (m_flashStep > DeadLevelValue()) return;
    m_flashFrameTimer.Update(Engine::Time::Delta());
    if (m_flashFrameTimer.Going()) return;
    ShowAs(m_flashStep);
    ++m_flashStep;
    m_flashFrameTimer.Set(k_secondsPerFlashStep);
}

bool Component_FilledWithDeath::IsShowingInfoPopup() const {
    return static_cast<bool>(m_infoPopup);
}

void Component_FilledWithDeath::StartMeterTimeout(float seconds) {
    isInfoTimerActive = true;
    m_meterTimeoutTimer.Set(seconds);
}

void Component_FilledWithDeath::UpdateMeterTimeout() {
    if (!isInfoTimerActive) return;
    m_meterTimeoutTimer.Update(Engine::Time::Delta());
    if (m_meterTimeoutTimer.Done()) TryDestroyMeter();
}

void Component_FilledWithDeath::TryDestroyMeter() {
    isInfoTimerActive = false;
    if (auto* popup = dynamic_cast<IDetachable*>(m_infoPopup.Get())) popup->Detach();
    m_infoPopup = nullptr;
}

void Component_FilledWithDeath::TryShowMeter() {
    if (IsShowingInfoPopup()) {
        isInfoTimerActive = false;
        return;
    }
    if (IsImmune()) {
        const Engine::SceneObject* text = ShowNote(PrefabDB::kPrefabName_ImmuneLand, 0);
        if (text) m_infoPopup = text->GetComponent<Component_Detachable>();
        return;
    }
    auto& meter = Object().AddComponent<Component_ProgressMeter>();
    m_infoPopup = &meter;
    meter.Init(
        Object(), PrefabDB::kPrefabName_ProgressBar_InWorld_HealLand, 0.3f,
        [this](Engine::Slider& bar, Engine::Label* label) { UpdateMeter(bar, label); }, true);
    if (Engine::Slider* bar = meter.ProgressBarSlider()) FitMeterToGrade(*bar);
}

void Component_FilledWithDeath::FitMeterToGrade(Engine::Slider& bar) const {
    auto* widget = bar.Object().GetComponent<Engine::Widget>();
    if (!widget) return;
    const auto whole = static_cast<std::int32_t>(widget->Size().x);
    const std::int32_t perGrade = (whole - k_minDynamicMeterWidth_healLand) / DeadLevel::s_MaxDeadLevel;
    const std::int32_t width = perGrade * m_startingDeadLevel + k_minDynamicMeterWidth_healLand;
    widget->SetSize({static_cast<float>(width), widget->Size().y});
}

void Component_FilledWithDeath::UpdateMeter(Engine::Slider& bar, Engine::Label* label) const {
    bar.SetValue(1 - m_HP / m_maxHP);
    if (!label) return;
    label->SetText(ScriptLocalization::Script::HealingLandLabel() + " " +
                   std::to_string(static_cast<int>(m_maxHP - m_HP)) + "/" +
                   std::to_string(static_cast<int>(m_maxHP)));
}

void Component_FilledWithDeath::TryShowMeterFromPlayerTouch() {
    if (IsImmune()) {
        TryDestroyMeter();
        if (!m_immunePopup) m_immunePopup = ShowNote(PrefabDB::kPrefabName_ImmuneLand_Popup, 0.4f);
        return;
    }
    TryShowMeter();
    StartMeterTimeout(k_METER_TIMEOUT_TAPPED_BY_PLAYER);
}

Engine::SceneObject* Component_FilledWithDeath::ShowNote(const std::string& templateName, float lift) const {
    const float top = Globals::GetTotalBounds(Object()).Max().y;
    return Board::CreateInWorldUI(templateName, {Object().Position().x, top + lift, 0});
}

}  // namespace Quorlan::Velmora
