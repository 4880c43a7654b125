#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/ComponentType.h"
#include "foundation/Timer.h"
#include "objects/WorkMeter.h"
#include "save/RecordedPart.h"

namespace Quorlan::Velmora {

class BuildMenu_ItemDefinition;
class DrawnObject;

/// A build site: creatures work off its time, and then the building takes its place.
class Component_Constructible : public Engine::Component, public RecordedPart {
  public:
    /// Whoever places the site says what it becomes.
    void Init(const BuildMenu_ItemDefinition& buildMenuData);
    /// Once a frame from each creature that builds here.
    void AddProgress(float secondsOfProgress);
    bool Done() const { return m_done; }
    float SecondsLeft() const { return m_timeLeft.TimeLeft(); }

    void Event_SpeedUpClicked();
    void Event_SpeedUpConfirmed();

    void OnCreate() override;
    void OnUpdate() override;
    void WriteTo(SaveData_DrawnObject& record) const override;
    bool ReadFrom(const SaveData_DrawnObject& record) override;

  private:
    void FinishBuilding();

    Engine::Handle<DrawnObject> m_foundation;
    std::string m_targetPrefabName;
    Timer m_timeLeft;
    std::int32_t m_speedUpCost = 99;
    bool m_spedUp = false;
    bool m_done = false;
    WorkMeter m_meter;
};

}  // namespace Quorlan::Velmora
