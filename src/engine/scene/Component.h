#pragma once

#include <functional>
#include <nlohmann/json_fwd.hpp>
#include <string>

#include "engine/core/Guard.h"
#include "engine/scene/Handle.h"
#include "engine/scene/Task.h"

namespace Quorlan::Engine {

class SceneObject;
class ComponentType;

/// A behaviour attached to a scene object. Override the hooks you need; the others cost nothing.
///
/// In order: created (inside the creating call, once the object is active for the first time), enabled,
/// started (in the next frame, before its first update, parents before children), updated once a frame,
/// late-updated, disabled, destroyed.
class Component : public Referable {
  public:
    ~Component() override;

    SceneObject& Object() const { return *m_object; }
    const ComponentType& Type() const { return *m_type; }

    /// The switch of this component alone.
    bool IsEnabled() const { return m_enabled; }
    virtual void SetEnabled(bool enabled);
    /// Enabled, and its object active: it gets its calls.
    bool IsLive() const { return m_live; }
    bool IsGoing() const { return m_going; }

    /// At the end of the frame; the object stands on.
    void Destroy();
    void DestroyNow();

    /// Runs the task's first step now, then one a frame. It ends for good with this component, or when its
    /// object is deactivated; on an inactive object it doesn't begin.
    TaskHandle StartTask(std::string name, Task task);
    /// Calls once, after so many seconds of game time, unless the object is deactivated before.
    TaskHandle CallAfter(float seconds, std::function<void()> call);

    virtual void OnCreate() {}
    virtual void OnEnable() {}
    virtual void OnStart() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    /// This object, or one above it, has got another parent. Only for notes: the tree must stay as it is.
    virtual void OnMoveInTree() {}
    virtual void OnPause(bool /*paused*/) {}
    virtual void OnQuit() {}
    virtual void OnSceneLoaded() {}
    /// The place in the world changed since it was last read. Only make a note here.
    virtual void OnMoved() {}
    /// What this component tells about itself in a dump of the scene.
    virtual void OnDump(nlohmann::ordered_json& /*out*/) const {}

    /// A call into this component. An error in it is reported, and whoever comes next still gets his call.
    template <class Call>
    void Guarded(const char* hook, const Call& call) const {
        Guard([this, hook] { return NameOfCall(hook); }, call);
    }

  private:
    friend class SceneObject;
    friend class World;

    std::string NameOfCall(const char* hook) const;
    void RefreshLive();
    void RunDestroyHook();
    void TearDown();

    SceneObject* m_object = nullptr;
    const ComponentType* m_type = nullptr;
    bool m_enabled = true;
    bool m_created = false;
    bool m_live = false;
    bool m_started = false;
    bool m_going = false;
    bool m_gone = false;
};

}  // namespace Quorlan::Engine
