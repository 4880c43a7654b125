#include "ui/hud/HudTypes.h"

#include "engine/scene/ComponentType.h"
#include "ui/hud/Component_CameraText.h"
#include "ui/hud/Component_DropTargetInfo.h"
#include "ui/hud/Component_FogGoalPanel.h"
#include "ui/hud/Component_GoalInfoPanel.h"
#include "ui/hud/Component_GoalStar.h"
#include "ui/hud/Component_LevelDisplay.h"
#include "ui/hud/Component_ObjectInfoBar.h"
#include "ui/hud/Component_StarTally.h"
#include "ui/hud/Component_ToWinPanel.h"
#include "ui/hud/Discuss_Button.h"
#include "ui/hud/HUDButtonSpotManager.h"
#include "ui/hud/HUD_Button_Ad.h"
#include "ui/hud/HUD_HelpshiftMailPip.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/hud/ScoreBackdrop.h"
#include "ui/hud/Twitter_Button.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterHudTypes() {
    ComponentType::Register<Component_CameraText>("Component_CameraText");
    ComponentType::Register<Component_DropTargetInfo>("Component_DropTargetInfo");
    ComponentType::Register<Component_FogGoalPanel>("Component_FogGoalPanel");
    ComponentType::Register<Component_GoalInfoPanel>("Component_GoalInfoPanel");
    ComponentType::Register<Component_GoalStar>("Component_GoalStar");
    ComponentType::Register<Component_LevelDisplay>("Component_LevelDisplay");
    ComponentType::Register<Component_ObjectInfoBar>("Component_ObjectInfoBar");
    ComponentType::Register<Component_StarTally>("Component_StarTally");
    ComponentType::Register<Component_ToWinPanel>("Component_ToWinPanel");
    ComponentType::Register<Component_ToWinStar>("Component_ToWinStar");
    ComponentType::Register<Discuss_Button>("Discuss_Button");
    ComponentType::Register<HUDButtonSpotManager>("HUDButtonSpotManager");
    ComponentType::Register<HUD_HelpshiftMailPip>("HUD_HelpshiftMailPip");
    ComponentType::Register<HUD_Button_Ad>("HUD_Button_Ad");
    ComponentType::Register<InLevel_UIEventHandler>("InLevel_UIEventHandler");
    ComponentType::Register<ScoreBackdrop>("ScoreBackdrop");
    ComponentType::Register<Twitter_Button>("Twitter_Button");
}

}  // namespace Quorlan::Velmora
