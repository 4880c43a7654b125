#pragma once

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// Old effect templates carry it; effects end by themselves now, so it only keeps those templates loadable.
class TimedObjectDestructor : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<TimedObjectDestructor>& type) {
        type.Field("timeOut", &TimedObjectDestructor::timeOut);
        type.Field("detachChildren", &TimedObjectDestructor::detachChildren);
    }

  private:
    float timeOut = 1;
    bool detachChildren = false;
};

}  // namespace Quorlan::Velmora
