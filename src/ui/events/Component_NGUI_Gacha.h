#pragma once

#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Offers the three chests of a live event.
class Component_NGUI_Gacha : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_Gacha>& type);

    void Show();
    void Hide() { transition->Hide(); }
    /// 0 is the small one.
    void OnGachaClicked(int level);

    void OnUpdate() override;

  private:
    void ShowTier(int level);

    Engine::Handle<Component_NGUI_UITransition> transition;
    Engine::Handle<Engine::Label> TitlePopup;
    // One for each size, the small one first.
    std::vector<Engine::Handle<Component_NGUI_DrawnObjectIcon>> gachaItemIcons;
    std::vector<Engine::Handle<Engine::Label>> resourceRewardCountLabels;
    std::vector<Engine::Handle<Engine::SpriteWidget>> resourceIcons;
    std::vector<Engine::Handle<Engine::Label>> costLabels;
    /// Two for each size.
    std::vector<Engine::Handle<Component_NGUI_DrawnObjectIcon>> possibleRewardIcons;
};

/// On the button that opens the chests: when the next one is free.
class Component_NGUI_GachaCountdown : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_GachaCountdown>& type) {
        type.Required("CountdownText", &Component_NGUI_GachaCountdown::CountdownText);
        type.Required("GachaFreeUIContainer", &Component_NGUI_GachaCountdown::GachaFreeUIContainer);
    }

    void OnUpdate() override;

  private:
    Engine::Handle<Engine::Label> CountdownText;
    /// Shown while one is free.
    Engine::Handle<Engine::SceneObject> GachaFreeUIContainer;
};

}  // namespace Quorlan::Velmora
