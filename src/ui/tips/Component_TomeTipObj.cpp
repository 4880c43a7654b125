#include "ui/tips/Component_TomeTipObj.h"

#include "engine/core/DeveloperErrors.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/Component_ObjectContainer.h"
#include "objects/DrawnObject.h"
#include "ui/tips/TomeTip.h"

namespace Quorlan::Velmora {

void Component_TomeTipObj::Describe(Engine::TypeDescriber<Component_TomeTipObj>& type) {
    type.Required("m_bouncingArrow", &Component_TomeTipObj::m_bouncingArrow);
    type.Required("m_blockAllInputObject", &Component_TomeTipObj::m_blockAllInputObject);
}

void Component_TomeTipObj::OnStart() {
    m_drawnObject = Object().GetComponent<DrawnObject>();
    // A picture of it tells nothing.
    if (!m_drawnObject || m_drawnObject->IsIcon || !Game::CurrentLevel) return;
    const LevelData& level = Game::CurrentLevel->Data();
    if (level.TomeTipID.empty()) {
        Engine::DeveloperErrors::Report(
            "TomeTipObj is reporting that there is no TomeTip set for this level in Level Data!");
        SetEnabled(false);
        return;
    }
    m_tomeTip = TomeTip::Tips.Find(level.TomeTipID);
    m_bouncingArrow->SetActive(m_tomeTip && IsNews() && level.ShowArrowOnTomeTip);
    UpdateQuestionMarkAndEffectsState();
}

bool Component_TomeTipObj::IsNews() const {
    return !m_tomeTip->EverViewed && m_tomeTip->IsWelcome();
}

void Component_TomeTipObj::UpdateQuestionMarkAndEffectsState() {
    if (!m_tomeTip) return;
    const bool isNews = IsNews();
    if (m_drawnObject->ObjContainer) m_drawnObject->ObjContainer->SetActive(isNews);
    m_blockAllInputObject->SetActive(isNews && m_tomeTip->LockInput);
}

void Component_TomeTipObj::DrawnObjectTapped() {
    if (!m_tomeTip) return;
    m_tomeTip->Show(this, true);
    BouncingArrow::Disable(HelpArrowTypeID::TomeTipPointer);
}

void Component_TomeTipObj::CompletedTheTip() {
    m_drawnObject->Deselect();
    if (m_tomeTip->DeleteOnDone) m_drawnObject->DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
}

}  // namespace Quorlan::Velmora
