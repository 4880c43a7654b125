#pragma once

#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Widget.h"
#include "foundation/PrefabDB.h"
#include "fx/Component_RenderQueueModifier.h"

namespace Quorlan::Velmora {

/// A slot of the interface that shows a board object: as wide as the slot's own widget, or as high if it is a
/// tall one.
class Component_NGUI_DrawnObjectIcon : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_DrawnObjectIcon>& type);

    /// In place of what it showed; null empties the slot. Without `moves` the object stands still.
    void ShowObject(ObjectTemplate prefab, bool alignToBottom, bool moves = true,
                    RenderQueueModifierID renderQueueModifier = RenderQueueModifierID::FRONT);

    bool HasDrawnObject() const { return static_cast<bool>(m_drawnObject); }
    Engine::SceneObject* DrawnObj() const { return m_drawnObject.Get(); }
    /// Empty without an object.
    std::string PrefabNameOfDrawnObject() const;

    void OnUpdate() override { TryStart(); }

  private:
    void TryStart();
    void Fit();
    void Center();

    Engine::Handle<Engine::Widget> m_drawInFrontOf;
    float m_scale = 1;
    /// The picture; it hangs on an object of its own that stays in the middle of the slot.
    Engine::Handle<Engine::SceneObject> m_drawnObject;
    std::string m_prefabName;
    bool m_alignToBottom = true;
    RenderQueueModifierID m_renderQueueModifier = RenderQueueModifierID::FRONT;
    bool m_started = false;
};

}  // namespace Quorlan::Velmora
