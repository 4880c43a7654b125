#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class DrawnObject;
class MatchObjectDefinition;

/// Tells about the selected thing, and offers what can be done with it. The player can fold it away.
class Component_ObjectInfoBar : public Engine::Component {
  public:
    static constexpr Engine::Color Color_NothingSelected{1, 1, 1, 0.4f};

    static void Describe(Engine::TypeDescriber<Component_ObjectInfoBar>& type);

    void ShowFor(DrawnObject& object);
    /// Of a kind of thing; what is selected stays so.
    void ShowForDefinition(const MatchObjectDefinition& definition);
    void ObjectDeselected();
    void UpdateVisibilityOfInfoBarBasedOnCurrentState(bool playSound);

    // --- buttons ---
    void TryTriggerObjectAction();
    void ShowHideButtonPressed();
    void DragonPowerClicked();
    void TrashSellButtonClicked();
    void ObjectChainInfoButtonClicked();

    void OnUpdate() override;

  private:
    /// Who drags a thing looks for its place on the board, also below the bar.
    void MakeWayForDrags();
    void UpdateActionButtonState();
    void ShowGround(bool isSmall);
    void ShowName(const MatchObjectDefinition& definition);
    void ShowDescription(const std::string& text);
    void ShowSellButton(const DrawnObject& object);
    void ShowChainButton(const MatchObjectDefinition& definition);
    void HideButtons();

    Engine::Handle<Component_NGUI_UITransition> ObjectInfoPanel;
    Engine::Handle<Engine::SceneObject> Ground;
    /// Without a selection: it leaves the board free, also for taps.
    Engine::Handle<Engine::SceneObject> SmallGround;
    Engine::Handle<Engine::Label> ObjectName;
    Engine::Handle<Engine::Label> ObjectDesc;
    Engine::Handle<Engine::Button> Button_Action;
    Engine::Handle<Engine::Label> Button_Action_Text;
    Engine::Handle<Engine::SceneObject> Button_Sell;
    /// With the price; what is worth nothing goes into the bin.
    Engine::Handle<Engine::SceneObject> SellIcon;
    Engine::Handle<Engine::SceneObject> TrashIcon;
    Engine::Handle<Engine::Label> Button_Sell_Amount;
    Engine::Handle<Engine::SceneObject> DragonPowerContainer;
    Engine::Handle<Engine::Label> Label_DragonPower;
    /// With a picture for dragons and one for all else.
    Engine::Handle<Engine::SceneObject> Button_Chain;
    Engine::Handle<Engine::SceneObject> ChainIcon_Dragon;
    Engine::Handle<Engine::SceneObject> ChainIcon_Thing;
    Engine::Handle<Engine::SceneObject> ShowHideButton_LeftArrow;
    Engine::Handle<Engine::SceneObject> ShowHideButton_RightArrow;
    Engine::Handle<DrawnObject> m_activeInfoObject;
};

}  // namespace Quorlan::Velmora
