#include "ui/tips/NGUI_TomeTipDialog.h"

#include <algorithm>
#include <cmath>

#include "engine/input/Input.h"
#include "engine/widgets/InterfaceInput.h"
#include "engine/widgets/InterfaceRoot.h"
#include "foundation/PrefabDB.h"
#include "game/CameraManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/Tween.h"
#include "text/ScriptLocalization.h"
#include "ui/tips/TomeTip.h"

namespace Quorlan::Velmora {

void NGUI_TomeTipDialog::Describe(Engine::TypeDescriber<NGUI_TomeTipDialog>& type) {
    using Self = NGUI_TomeTipDialog;
    type.Required("m_drawnSpeaker", &Self::m_drawnSpeaker);
    type.Required("m_drawnFocalObject", &Self::m_drawnFocalObject);
    type.Required("m_label_focusObject", &Self::m_label_focusObject);
    type.Required("m_label_textWide", &Self::m_label_textWide);
    type.Required("m_label_textNarrow", &Self::m_label_textNarrow);
    type.Required("m_label_header", &Self::m_label_header);
    type.Required("m_label_pageCount", &Self::m_label_pageCount);
    type.Required("m_obj_nextArrow", &Self::m_obj_nextArrow);
    type.Required("m_obj_doneCheckmark", &Self::m_obj_doneCheckmark);
    type.Required("m_obj_prevArrow", &Self::m_obj_prevArrow);
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Field("m_lowPlace", &Self::m_lowPlace);
    type.Field("m_highPlace", &Self::m_highPlace);
    type.Method("Tapped", &Self::Tapped);
    type.Method("PreviousTapped", &Self::PreviousTapped);
    type.Method("Skipped", &Self::Skipped);
}

void NGUI_TomeTipDialog::Show(TomeTip& tip) {
    m_currentTomeTip = &tip;
    m_transitioner->Show(false);
    SetData();
}

void NGUI_TomeTipDialog::Hide() {
    if (IsShowing()) m_transitioner->HideWithParams(false);
}

void NGUI_TomeTipDialog::SetData() {
    const TomeTip& tip = *m_currentTomeTip;
    const TomeTipStep& page = tip.CurrentStep();
    ShowSpeaker();
    ShowFocalObject();
    m_label_header->SetText(ScriptLocalization::Get(tip.m_locKey_header));
    m_label_pageCount->Object().SetActive(tip.HasMultiplePages());
    m_label_pageCount->SetText(std::to_string(page.PageNumber) + "/" + std::to_string(tip.NumPages()));
    m_obj_prevArrow->SetActive(page.PageNumber > 1);
    m_obj_nextArrow->SetActive(!tip.OnLastPage());
    m_obj_doneCheckmark->SetActive(tip.OnLastPage());

    const bool isNarrow = !page.FocalObjectPrefab.empty();
    m_label_textNarrow->Object().SetActive(isNarrow);
    m_label_textWide->Object().SetActive(!isNarrow);
    (isNarrow ? m_label_textNarrow : m_label_textWide)->SetText(page.Text());

    constexpr float k_growth = 0.025f;
    Tween::PunchScale(Object(), "Punch TomeTip", 1, k_growth);
    BouncingArrow::Enable(page.ArrowID);
}

void NGUI_TomeTipDialog::ShowSpeaker() {
    const std::string& name = m_currentTomeTip->CurrentStep().SpeakerPrefab;
    Engine::SceneObject& slot = m_drawnSpeaker->Object();
    slot.SetActive(!name.empty());
    if (name.empty() || name == m_drawnSpeaker->PrefabNameOfDrawnObject()) return;
    m_drawnSpeaker->ShowObject(PrefabDB::GetPrefab(name), {.alignToBottom = true});
    // Dragons look left by nature, away from what they say.
    const MatchObjectDefinition* definition = MatchObjectDefinition::Find(name);
    slot.SetLocalScale({definition && definition->IsAMonsterDef() ? -1.0f : 1.0f, 1, 1});
}

void NGUI_TomeTipDialog::ShowFocalObject() {
    const std::string& name = m_currentTomeTip->CurrentStep().FocalObjectPrefab;
    const MatchObjectDefinition* definition = MatchObjectDefinition::Find(name);
    m_drawnFocalObject->Object().SetActive(!name.empty());
    m_label_focusObject->Object().SetActive(definition != nullptr);
    if (definition) m_label_focusObject->SetText(definition->Name());
    if (!name.empty()) m_drawnFocalObject->ShowObject(PrefabDB::GetPrefab(name));
    KeepClearOfThings();
}

void NGUI_TomeTipDialog::OnUpdate() {
    if (m_screen != Engine::Input::ScreenSize()) KeepClearOfThings();
}

void NGUI_TomeTipDialog::KeepClearOfThings() {
    m_screen = Engine::Input::ScreenSize();
    const auto* kind = MatchObjectDefinition::Find(m_currentTomeTip->CurrentStep().FocalObjectPrefab);
    const DrawnObject::List* things = kind ? DrawnObject::DrawnObjectLists.Find(kind) : nullptr;
    const CameraManager* camera = CameraManager::Exists() ? CameraManager::Instance() : nullptr;
    const float halfScreen = Engine::InterfaceRoot::SizeOn(m_screen).y / 2;
    const auto numCoveredAt = [&](float place) {
        if (!things || !camera) return std::ptrdiff_t{0};
        return std::ranges::count_if(*things, [&](const DrawnObject* thing) {
            constexpr float k_reach = 270;
            const Engine::Vec2 center = thing->DrawnCenter().XY();
            const float height =
                (center.y - camera->Y()) / camera->ScreenSizeInWorldCoords().y * 2 * halfScreen;
            return !thing->Dead() && camera->Shows(center) && std::abs(height - place) < k_reach;
        });
    };
    const float low = m_lowPlace - halfScreen;
    const float high = halfScreen - m_highPlace;
    // The arrow that this one speaks of lies at the lower edge.
    const bool isAboutInfoBar = m_currentTomeTip == TomeTip::GetTip(GameTipTypeID::Tip_InfoBar);
    const bool isHigh = isAboutInfoBar || numCoveredAt(high) < numCoveredAt(low);
    Object().SetLocalPosition({0, isHigh ? high : low, 0});
}

void NGUI_TomeTipDialog::Tapped() {
    // It may still fade when the finger comes again.
    if (!m_currentTomeTip || m_currentTomeTip->DialogComplete) return;
    // Nobody has seen yet what comes next: a page, or what lies behind the last one.
    Engine::InterfaceInput::DropSecondClick();
    m_currentTomeTip->Advance();
    if (m_currentTomeTip->DialogComplete) {
        Finish();
    } else {
        SetData();
    }
}

void NGUI_TomeTipDialog::PreviousTapped() {
    if (!m_currentTomeTip || m_currentTomeTip->DialogComplete) return;
    m_currentTomeTip->GoBackOnePage();
    SetData();
}

void NGUI_TomeTipDialog::Skipped() {
    if (!m_currentTomeTip || m_currentTomeTip->DialogComplete) return;
    m_currentTomeTip->Complete();
    Finish();
}

void NGUI_TomeTipDialog::Finish() {
    m_transitioner->HideWithParams(false);
    m_currentTomeTip->TomeTipFinishedShowing();
}

}  // namespace Quorlan::Velmora
