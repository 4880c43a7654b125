#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "fx/Component_GameObjBaseAnimTween.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

/// One kind in the discovery book: unknown, waiting for the tap that reveals it, or known.
class ScrollItem_ItemDiscovered : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<ScrollItem_ItemDiscovered>& type);

    void SetInfo(MatchObjectDefinition& kind, bool isLastInChain);
    void Event_Clicked();

    const MatchObjectDefinition& Kind() const { return *m_def; }

  private:
    using Part = Engine::Handle<Engine::SceneObject>;
    using Text = Engine::Handle<Engine::Label>;

    void ShowAsLocked();
    void ShowAsDiscovered(bool withRays);
    void UpdateDescriptionState();
    void TriggerUnlock();
    void TryPlayAudioCueForDiscovery() const;

    Part m_lockedStateContainer;
    Part m_unlockedStateContainer;
    Engine::Handle<Engine::Widget> m_particleBurstLocatorWidget;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_drawnIcon_main;
    Text m_labelName;
    Text m_itemDesc;
    Text m_labelLevel;
    Text m_labelRarity;
    Text m_questionMarks;
    Part m_tapToUnlock;
    /// Towards the next card.
    Part m_arrow;
    Part m_rays;
    Engine::Handle<Component_GameObjBaseAnimTween> m_baubelPulser;

    MatchObjectDefinition* m_def = nullptr;
};

}  // namespace Quorlan::Velmora
