#pragma once

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

class DrawnObject;
class MatchObjectDefinition;
class WorkableOn;

/// Dragons work on it until it becomes the next monument of its chain; the last one stays.
class ZozedaviMonument : public Engine::Component {
  public:
    bool HasNextMonument() const { return m_nextMonumentDef != nullptr; }
    /// Offers to send all dragons to work here.
    void Tapped();
    void Event_SendConfirmed();

    void OnStart() override;
    void OnUpdate() override;

  private:
    /// In units of work.
    float WorkNeeded() const;

    Engine::Handle<DrawnObject> m_owner;
    Engine::Handle<WorkableOn> m_workComponent;
    const MatchObjectDefinition* m_nextMonumentDef = nullptr;
};

}  // namespace Quorlan::Velmora
