#pragma once

#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Widget.h"
#include "foundation/ObjectTemplate.h"
#include "fx/Component_RenderQueueModifier.h"

namespace Quorlan::Velmora {

/// How a thing shows in a slot.
struct IconLook {
    /// It stands on the slot's lower edge, else it lies in its middle.
    bool alignToBottom = false;
    /// Else it stands still.
    bool moves = true;
    RenderQueueModifierID renderQueueModifier = RenderQueueModifierID::FRONT;
};

/// A slot of the interface that shows a board object: as wide as the slot's own widget, or as high if it is a
/// tall one. In a list the object is only made when its row comes into view.
class Component_NGUI_DrawnObjectIcon : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_DrawnObjectIcon>& type);

    /// In place of what it showed; null empties the slot.
    void ShowObject(ObjectTemplate prefab, const IconLook& look = {});

    /// What it shows from now on is black: the player has yet to earn it. Needs a new ShowObject.
    void ShowAsSilhouette(bool isSilhouette) { m_isSilhouette = isSilhouette; }

    bool HasDrawnObject() const { return m_drawnObject || m_awaited; }
    /// Makes it now if nobody has seen it yet.
    Engine::SceneObject* DrawnObj();
    /// Empty without an object.
    std::string PrefabNameOfDrawnObject() const;

    /// Draws the eye to it, as it does by itself each time that the slot shows again.
    void Punch();

    void OnEnable() override;
    void OnUpdate() override;

  private:
    bool IsNearView() const;
    void MakeObject();
    void TryStart();
    void Fit();
    void Center();

    Engine::Handle<Engine::Widget> m_drawInFrontOf;
    float m_scale = 1;
    /// The picture; it hangs on an object of its own that stays in the middle of the slot.
    Engine::Handle<Engine::SceneObject> m_drawnObject;
    /// What will be shown once somebody looks.
    ObjectTemplate m_awaited = nullptr;
    std::int64_t m_frameOfEnabling = 0;
    std::string m_prefabName;
    IconLook m_look;
    bool m_isSilhouette = false;
    bool m_started = false;
};

}  // namespace Quorlan::Velmora
