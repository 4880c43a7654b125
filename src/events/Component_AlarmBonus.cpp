#include "events/Component_AlarmBonus.h"

#include <algorithm>

#include "analytics/AnalyticsWords.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "events/QLAlarmClockManager.h"
#include "foundation/PrefabDB.h"
#include "foundation/Ticks.h"
#include "save/SaveData_DrawnObject.h"

namespace Quorlan::Velmora {

bool Component_AlarmBonus::IsOnCell() const {
    return drawnObject->HasSavablePosition() && !drawnObject->IsDying() && drawnObject->m_metaCell;
}

void Component_AlarmBonus::WriteTo(SaveData_DrawnObject& record) const {
    record.m_alarmBonus = {alarmClock ? alarmClock->id : "", startingTime};
}

bool Component_AlarmBonus::ReadFrom(const SaveData_DrawnObject& record) {
    if (!record.m_alarmBonus) return true;
    alarmClock = QLAlarmClockManager::GetAlarmClockWithId(record.m_alarmBonus->id);
    startingTime = record.m_alarmBonus->startingTime;
    return true;
}

void Component_AlarmBonus::OnStart() {
    constexpr float k_aLittleLower = -0.15f;
    if (!IsOnCell()) return;
    const QLAlarmClock* next = alarmClock ? nullptr : QLAlarmClockManager::GetNextAlarmClock();
    if (next) Init(*next);
    if (!alarmClock) return;
    drawnObject->AttachProgressBar(
        PrefabDB::kPrefabName_ProgressBar_AlarmBonus,
        [this](Engine::Slider& bar, Engine::Label* label) {
            bar.SetValue(GetTimeRemaining() / static_cast<float>(alarmClock->timeout));
            if (label) label->SetText(Timer::GetDisplayString(GetTimeRemaining(), false));
        },
        true, k_aLittleLower);
}

void Component_AlarmBonus::Init(const QLAlarmClock& clock) {
    alarmClock = &clock;
    startingTime = Ticks::LocalNow();
    QLAlarmClockManager::SendFunnelEvent(AnalyticsWords::EVENT_DATA_VALUE__ALARM_GET, clock);
}

float Component_AlarmBonus::GetTimeRemaining() const {
    if (!alarmClock) return 0;
    const auto seconds = static_cast<float>((Ticks::LocalNow() - startingTime) / Ticks::k_perSecond);
    return std::max(static_cast<float>(alarmClock->timeout) - seconds, 0.0f);
}

void Component_AlarmBonus::OnUpdate() {
    if (alarmClock && IsOnCell() && GetTimeRemaining() == 0)
        drawnObject->TrySetToSetToDying(DeathReasonID::LifeTimedOut);
}

void Component_AlarmBonus_Merged::OnStart() {
    const auto* clock = Object().GetComponent<DrawnObject>();
    if (clock && clock->HasSavablePosition()) QLAlarmClockManager::OnAlarmsMerge();
}

}  // namespace Quorlan::Velmora
