#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Engine {

/// On the content of a scroll view: after each drag the child nearest to the middle glides there.
class CenterOnChild : public Component {
  public:
    static void Describe(TypeDescriber<CenterOnChild>& type) {
        type.Field("onCenter", &CenterOnChild::onCenter);
    }

    /// Another child comes to the middle.
    Event onCenter;

    SceneObject* CenteredChild() const { return m_centered.Get(); }
    void CenterOn(SceneObject& child);
    void CenterOnNearest();

  private:
    Handle<SceneObject> m_centered;
};

}  // namespace Quorlan::Engine
