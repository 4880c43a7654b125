#include "objects/Component_Constructible.h"

#include "analytics/Track.h"
#include "economy/BuildMenu_ItemDefinition.h"
#include "economy/Purchase.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Slider.h"
#include "foundation/EnumText.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/Tween.h"
#include "save/SaveData_DrawnObject.h"
#include "text/ScriptTerms.h"
#include "ui/onboard/Component_ProgressMeter.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

/// What is left of a building's time once the player has paid for it.
constexpr float k_secondsOncePaid = 1;

}  // namespace

void Component_Constructible::OnCreate() {
    m_foundation = Object().GetComponent<DrawnObject>();
}

void Component_Constructible::Init(const BuildMenu_ItemDefinition& buildMenuData) {
    m_targetPrefabName = buildMenuData.ObjectDef->PrefabName;
    m_speedUpCost = buildMenuData.SpeedUpCost;
    m_timeLeft =
        Timer(buildMenuData.BuildTime_Hours, buildMenuData.BuildTime_Mins, buildMenuData.BuildTime_Seconds);
}

void Component_Constructible::OnUpdate() {
    m_meter.Update();
    // Who has paid doesn't wait for another dragon when the first is called away.
    const bool goesOn = m_spedUp && m_foundation->AvailableForGeneralUse() && !Game::IsSimulationPaused();
    if (goesOn) AddProgress(Engine::Time::Delta());
}

void Component_Constructible::AddProgress(float secondsOfProgress) {
    if (m_done) return;
    const auto fill = [this](Engine::Slider& bar, Engine::Label*) {
        bar.SetValue(m_timeLeft.PercentElapsed());
    };
    if (Component_ProgressMeter* newMeter = m_meter.WorkGoesOn(*m_foundation, fill)) {
        newMeter->TryInitSpeedUpButton([this] { Event_SpeedUpClicked(); });
        if (m_spedUp) newMeter->ActivateSpeedUp();
    }
    m_timeLeft.Update(secondsOfProgress);
    if (m_timeLeft.Done()) FinishBuilding();
}

void Component_Constructible::FinishBuilding() {
    m_done = true;
    m_meter.Hide();
    const MatchObjectDefinition* building = MatchObjectDefinition::Find(m_targetPrefabName);
    if (!building) {
        Report("The site " + m_foundation->ToString() + " can't become \"" + m_targetPrefabName +
               "\": there is no such thing.");
        return;
    }
    m_foundation->DestroyAndReplaceWith(*building, true);
    Sounds::Play(&AudioManager::SFX_BuildingFinished);
    if (m_spedUp) Tween::ShakeCamera();
}

void Component_Constructible::Event_SpeedUpClicked() {
    const Engine::Handle<Component_Constructible> self(this);
    GuiManager::ShowModal_PurchaseConfirmation(
        ScriptLocalization::Script::Dialog_SpeedUpConstruction_Title(),
        ScriptLocalization::Script::Dialog_SpeedUpConstruction_Body(), CurrencyID::Premium, m_speedUpCost,
        false,
        [self] {
            if (self) self->Event_SpeedUpConfirmed();
        },
        nullptr, "", false);
}

void Component_Constructible::Event_SpeedUpConfirmed() {
    // While the dialog stood open it may have been finished, or paid in another one.
    if (m_done || m_spedUp || m_foundation->IsDying()) return;
    const Purchase speedUp{CurrencyID::Premium, m_speedUpCost, EnumEconSpendType::SPEEDUP,
                           m_foundation->Definition, static_cast<std::int64_t>(m_foundation->GUID())};
    const auto finishSoon = [this] {
        m_spedUp = true;
        m_timeLeft.TimeTravelTo(k_secondsOncePaid);
        if (m_meter.Meter()) m_meter.Meter()->ActivateSpeedUp();
        return true;
    };
    if (speedUp.Make(finishSoon) == PurchaseResult::NotAffordable) {
        Report("Somehow confirmed a speed up when the player can't afford it. Cost: " +
               std::to_string(m_speedUpCost) + " " + EnumText::Of(CurrencyID::Premium));
        return;
    }
    Track::SpendGems(Game::CurrentLevel->ID(), m_speedUpCost, Track::k_SpendLocation_BuildSpeedUp);
    Track::SpendGems_SpeedUpBuild(m_speedUpCost);
    Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Particles_SpeedUp, m_foundation->DrawnObjectPosition());
    Sounds::PlayAt(&AudioManager::SFX_SpeedUpBuild, m_foundation->Position());
}

void Component_Constructible::WriteTo(SaveData_DrawnObject& record) const {
    record.m_constructibleData =
        SaveData_Constructible{m_targetPrefabName, m_timeLeft.GetSaveDataObject(), m_speedUpCost};
}

bool Component_Constructible::ReadFrom(const SaveData_DrawnObject& record) {
    if (!record.m_constructibleData) {
        Report(
            "Destroying object marked as Constructible in its definition, but the save data for it had no "
            "Constructible entry: " +
            m_foundation->ToString());
        return false;
    }
    m_targetPrefabName = record.m_constructibleData->m_targetPrefabName;
    m_timeLeft = Timer(record.m_constructibleData->m_timeLeft);
    m_speedUpCost = record.m_constructibleData->m_speedUpCost;
    // The record doesn't say so, and nobody shall pay for this twice.
    m_spedUp = m_timeLeft.TimeLeft() <= k_secondsOncePaid;
    return true;
}

}  // namespace Quorlan::Velmora
