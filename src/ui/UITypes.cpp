/*
 * Registers component types of the interface, each under a string name. RegisterUITypes first
 * calls one function for each group that registers its own types, then registers further types one
 * by one. It keeps no state of its own and checks no result, so a type that is left out is not
 * noticed here. It has to run before templates that name these types are used.
 */
#include "ui/UITypes.h"

#include "ui/books/BookTypes.h"
#include "ui/cloud/CloudTypes.h"
#include "ui/dialogs/Component_NGUI_GenericPopup.h"
#include "ui/dialogs/Component_NGUI_ModalConfirmPurchase.h"
#include "ui/dialogs/Component_NGUI_ModalConfirmStarterPackPurchase.h"
#include "ui/dialogs/Component_NGUI_ModalDialog1ButtonPlain.h"
#include "ui/dialogs/Component_NGUI_ModalDialog2ButtonPlain.h"
#include "ui/dialogs/Component_VictoryPopup.h"
#include "ui/dragons/DragonScreenTypes.h"
#include "ui/events/CompetitionTypes.h"
#include "ui/events/EventScreenTypes.h"
#include "ui/events/ScorePuzzleTypes.h"
#include "ui/friends/FriendScreenTypes.h"
#include "ui/hud/Component_NGUI_Button_ScrollLock.h"
#include "ui/hud/Component_NGUI_GoalProgressPopup.h"
#include "ui/hud/HudTypes.h"
#include "ui/hud/PurseTypes.h"
#include "ui/levels/LevelScreenTypes.h"
#include "ui/map/MapTypes.h"
#include "ui/onboard/Component_ConfirmButton.h"
#include "ui/onboard/Component_ProgressMeter.h"
#include "ui/onboard/Component_SpeedUpButton.h"
#include "ui/onboard/FloatingText.h"
#include "ui/onboard/FloatingTextManager.h"
#include "ui/onboard/MeterWords.h"
#include "ui/onboard/ProgressMeter_TimeDown.h"
#include "ui/onboard/QLDailyChestView.h"
#include "ui/quests/QuestTypes.h"
#include "ui/settings/SettingsTypes.h"
#include "ui/shops/ShopTypes.h"
#include "ui/tips/TipTypes.h"
#include "ui/toolkit/Component_NGUI_CloseWithExternalTap.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_IsModal.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"
#include "ui/toolkit/Component_Spinner.h"
#include "ui/toolkit/DeveloperErrorOverlay.h"
#include "ui/toolkit/FreeView.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/LoadTransitionScreen.h"
#include "ui/toolkit/ScrollView_StartItemsFlushAtOrigin.h"
#include "ui/toolkit/ToggleButton.h"
#include "ui/toolkit/UIPanelManager.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterUITypes() {
    // These functions register the types of their own areas; a new component there belongs in its
    // area's function, one without such a function in the list below.
    RegisterBookTypes();
    // Three functions serve ui/events: this one, RegisterEventScreenTypes and
    // RegisterScorePuzzleTypes.
    RegisterCompetitionTypes();
    RegisterDragonScreenTypes();
    RegisterEventScreenTypes();
    RegisterFriendScreenTypes();
    RegisterHudTypes();
    RegisterLevelScreenTypes();
    RegisterTipTypes();
    // PurseTypes.h is in ui/hud beside HudTypes.h, but the purse needs this call besides
    // RegisterHudTypes.
    RegisterPurseTypes();
    RegisterScorePuzzleTypes();
    RegisterMapTypes();
    RegisterCloudTypes();
    RegisterQuestTypes();
    RegisterSettingsTypes();
    RegisterShopTypes();
    // The compiler checks the class in the angle brackets but not the string, so a misspelt name
    // still builds. The list is in alphabetical order whatever folder a header is in, which makes
    // a gap or a double entry easy to see.
    ComponentType::Register<Component_ConfirmButton>("Component_ConfirmButton");
    // The header is in ui/hud, yet the type is registered here, as is
    // Component_NGUI_GoalProgressPopup.
    ComponentType::Register<Component_NGUI_Button_ScrollLock>("Component_NGUI_Button_ScrollLock");
    // Component_ConfirmButton looks for this one on its own object, so a template with that button
    // needs both if a tap beside it is to dismiss it.
    ComponentType::Register<Component_NGUI_CloseWithExternalTap>("Component_NGUI_CloseWithExternalTap");
    ComponentType::Register<Component_NGUI_DrawnObjectIcon>("Component_NGUI_DrawnObjectIcon");
    ComponentType::Register<Component_NGUI_GenericPopup>("Component_NGUI_GenericPopup");
    ComponentType::Register<Component_NGUI_GoalProgressPopup>("Component_NGUI_GoalProgressPopup");
    ComponentType::Register<Component_NGUI_IsModal>("Component_NGUI_IsModal");
    ComponentType::Register<Component_NGUI_ModalConfirmPurchase>("Component_NGUI_ModalConfirmPurchase");
    ComponentType::Register<Component_NGUI_ModalConfirmStarterPackPurchase>(
        "Component_NGUI_ModalConfirmStarterPackPurchase");
    ComponentType::Register<Component_NGUI_ModalDialog1ButtonPlain>("Component_NGUI_ModalDialog1ButtonPlain");
    ComponentType::Register<Component_NGUI_ModalDialog2ButtonPlain>("Component_NGUI_ModalDialog2ButtonPlain");
    ComponentType::Register<Component_NGUI_UITransition>("Component_NGUI_UITransition");
    ComponentType::Register<Component_ProgressMeter>("Component_ProgressMeter");
    // No header above bears this name, nor that of CoversBoard or StaysReadable: each comes in
    // through another header, so an include that seems unused may be needed.
    ComponentType::Register<Component_ProgressMeterRider>("Component_ProgressMeterRider");
    ComponentType::Register<Component_SpeedUpButton>("Component_SpeedUpButton");
    ComponentType::Register<Component_Spinner>("Component_Spinner");
    ComponentType::Register<Component_VictoryPopup>("Component_VictoryPopup");
    ComponentType::Register<CoversBoard>("CoversBoard");
    ComponentType::Register<DeveloperErrorOverlay>("DeveloperErrorOverlay");
    ComponentType::Register<FloatingText>("FloatingText");
    ComponentType::Register<FloatingTextManager>("FloatingTextManager");
    // A component like the others, though InWorldInterface calls its static ErrorMessage without
    // an object.
    ComponentType::Register<GuiManager>("GuiManager");
    ComponentType::Register<LoadTransitionScreen>("LoadTransitionScreen");
    ComponentType::Register<MeterWords>("MeterWords");
    ComponentType::Register<ProgressMeter_TimeDown>("ProgressMeter_TimeDown");
    ComponentType::Register<QLDailyChestView>("QLDailyChestView");
    ComponentType::Register<ScrollView_StartItemsFlushAtOrigin>("ScrollView_StartItemsFlushAtOrigin");
    ComponentType::Register<StaysReadable>("StaysReadable");
    ComponentType::Register<ToggleButton>("ToggleButton");
    ComponentType::Register<UIPanelManager>("UIPanelManager");
}

}  // namespace Quorlan::Velmora
