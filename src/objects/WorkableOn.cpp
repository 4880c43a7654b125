/*
 * Adds up work on an object, shows it through a WorkMeter and saves it. Only the work done is
 * recorded; the amount needed has to come from Init() again.
 */
#include "objects/WorkableOn.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Slider.h"
#include "objects/DrawnObject.h"
#include "save/SaveData_DrawnObject.h"

namespace Quorlan::Velmora {

void WorkableOn::OnCreate() {
    m_owner = Object().GetComponent<DrawnObject>();
}

void WorkableOn::AddWorkProgress(float progress) {
    WorkProgress += progress;
    // Finished work no longer feeds the meter, so the bar runs out by itself.
    if (Done()) return;
    m_meter.WorkGoesOn(*m_owner,
                       [this](Engine::Slider& bar, Engine::Label*) { bar.SetValue(PercentDone()); });
}

void WorkableOn::WriteTo(SaveData_DrawnObject& record) const {
    // Nothing is written for 0, which ReadFrom() restores from the missing value.
    if (WorkProgress > 0) record.m_workProgress = WorkProgress;
}

bool WorkableOn::ReadFrom(const SaveData_DrawnObject& record) {
    WorkProgress = record.m_workProgress.value_or(0);
    return true;
}

}  // namespace Quorlan::Velmora
