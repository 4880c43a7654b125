#pragma once

#include <cstdint>

#include "engine/scene/ComponentType.h"
#include "objects/DrawnObject.h"
#include "save/RecordedPart.h"

namespace Quorlan::Velmora {

struct QLAlarmClock;

/// An alarm on the camp's board. It offers a clock until its time is up, also while the game is closed.
class Component_AlarmBonus : public Engine::Component, public RecordedPart {
  public:
    static void Describe(Engine::TypeDescriber<Component_AlarmBonus>& type) {
        type.Required("drawnObject", &Component_AlarmBonus::drawnObject);
    }

    const DrawnObject& BoardObject() const { return *drawnObject; }
    bool IsOnCell() const;
    /// Null when all clocks were taken or offered as it came.
    const QLAlarmClock* AlarmClock() const { return alarmClock; }
    /// In seconds.
    float GetTimeRemaining() const;
    /// Its clock is the player's.
    void Remove() { drawnObject->DestroyDrawnObject(DeathReasonID::PurposeFulfilled); }

    void WriteTo(SaveData_DrawnObject& record) const override;
    bool ReadFrom(const SaveData_DrawnObject& record) override;

    void OnStart() override;
    void OnUpdate() override;

  private:
    void Init(const QLAlarmClock& clock);

    Engine::Handle<DrawnObject> drawnObject;
    const QLAlarmClock* alarmClock = nullptr;
    /// Local time, in units of 100 nanoseconds since the year 1.
    std::int64_t startingTime = 0;
};

/// On the clock that all others merge into.
class Component_AlarmBonus_Merged : public Engine::Component {
  public:
    void OnStart() override;
};

}  // namespace Quorlan::Velmora
