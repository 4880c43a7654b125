#pragma once

#include "engine/scene/ComponentType.h"
#include "objects/WorkMeter.h"
#include "save/RecordedPart.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// Something that creatures put work into, in units of work. What happens when enough is done is up to
/// whoever asked for it.
class WorkableOn : public Engine::Component, public RecordedPart {
  public:
    void Init(float workNeededToFinish) { TotalWorkNeededToFinish = workNeededToFinish; }
    /// Once a frame from each creature that works here.
    void AddWorkProgress(float progress);
    /// Goes beyond 1.
    float PercentDone() const { return WorkProgress / TotalWorkNeededToFinish; }
    bool Done() const { return WorkProgress >= TotalWorkNeededToFinish; }

    float WorkProgress = 0;
    float TotalWorkNeededToFinish = 1;

    void OnCreate() override;
    void OnUpdate() override { m_meter.Update(); }
    void WriteTo(SaveData_DrawnObject& record) const override;
    bool ReadFrom(const SaveData_DrawnObject& record) override;

  private:
    Engine::Handle<DrawnObject> m_owner;
    WorkMeter m_meter;
};

}  // namespace Quorlan::Velmora
