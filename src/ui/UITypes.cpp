#include "ui/UITypes.h"

#include "ui/Component_ConfirmButton.h"
#include "ui/Component_NGUI_Button_ScrollLock.h"
#include "ui/Component_NGUI_CloseWithExternalTap.h"
#include "ui/Component_NGUI_DrawnObjectIcon.h"
#include "ui/Component_NGUI_GenericPopup.h"
#include "ui/Component_NGUI_GoalProgressPopup.h"
#include "ui/Component_NGUI_IsModal.h"
#include "ui/Component_NGUI_ModalConfirmPurchase.h"
#include "ui/Component_NGUI_ModalDialog1ButtonPlain.h"
#include "ui/Component_NGUI_ModalDialog2ButtonPlain.h"
#include "ui/Component_NGUI_UITransition.h"
#include "ui/Component_ProgressMeter.h"
#include "ui/Component_SpeedUpButton.h"
#include "ui/Component_Spinner.h"
#include "ui/DeveloperErrorOverlay.h"
#include "ui/FloatingText.h"
#include "ui/FloatingTextManager.h"
#include "ui/GuiManager.h"
#include "ui/ProgressMeter_TimeDown.h"
#include "ui/ScrollView_StartItemsFlushAtOrigin.h"
#include "ui/ToggleButton.h"
#include "ui/UIPanelManager.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterUITypes() {
    ComponentType::Register<Component_ConfirmButton>("Component_ConfirmButton");
    ComponentType::Register<Component_NGUI_Button_ScrollLock>("Component_NGUI_Button_ScrollLock");
    ComponentType::Register<Component_NGUI_CloseWithExternalTap>("Component_NGUI_CloseWithExternalTap");
    ComponentType::Register<Component_NGUI_DrawnObjectIcon>("Component_NGUI_DrawnObjectIcon");
    ComponentType::Register<Component_NGUI_GenericPopup>("Component_NGUI_GenericPopup");
    ComponentType::Register<Component_NGUI_GoalProgressPopup>("Component_NGUI_GoalProgressPopup");
    ComponentType::Register<Component_NGUI_IsModal>("Component_NGUI_IsModal");
    ComponentType::Register<Component_NGUI_ModalConfirmPurchase>("Component_NGUI_ModalConfirmPurchase");
    ComponentType::Register<Component_NGUI_ModalDialog1ButtonPlain>("Component_NGUI_ModalDialog1ButtonPlain");
    ComponentType::Register<Component_NGUI_ModalDialog2ButtonPlain>("Component_NGUI_ModalDialog2ButtonPlain");
    ComponentType::Register<Component_NGUI_UITransition>("Component_NGUI_UITransition");
    ComponentType::Register<Component_ProgressMeter>("Component_ProgressMeter");
    ComponentType::Register<Component_ProgressMeterRider>("Component_ProgressMeterRider");
    ComponentType::Register<Component_SpeedUpButton>("Component_SpeedUpButton");
    ComponentType::Register<Component_Spinner>("Component_Spinner");
    ComponentType::Register<DeveloperErrorOverlay>("DeveloperErrorOverlay");
    ComponentType::Register<FloatingText>("FloatingText");
    ComponentType::Register<FloatingTextManager>("FloatingTextManager");
    ComponentType::Register<GuiManager>("GuiManager");
    ComponentType::Register<ProgressMeter_TimeDown>("ProgressMeter_TimeDown");
    ComponentType::Register<ScrollView_StartItemsFlushAtOrigin>("ScrollView_StartItemsFlushAtOrigin");
    ComponentType::Register<ToggleButton>("ToggleButton");
    ComponentType::Register<UIPanelManager>("UIPanelManager");
}

}  // namespace Quorlan::Velmora
