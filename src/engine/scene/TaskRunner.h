#pragma once

#include <string>

#include "engine/scene/Task.h"

namespace Quorlan::Engine {

class Component;

/// Advances all running tasks once a frame, in the order in which they were started.
class TaskRunner {
  public:
    static TaskHandle Start(Component& owner, std::string name, Task task);
    static void StopAllOf(const Component& owner);
    static void StepAll();

  private:
    static void Step(const std::shared_ptr<TaskHandle::State>& state);
};

}  // namespace Quorlan::Engine
