#include "ui/settings/SettingsTypes.h"

#include "engine/scene/ComponentType.h"
#include "ui/settings/Modal_Battery.h"
#include "ui/settings/Modal_CRMCodeRedeemPopup.h"
#include "ui/settings/Modal_ChildModeEntry.h"
#include "ui/settings/Modal_ChildModeToggle.h"
#include "ui/settings/Modal_Settings.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterSettingsTypes() {
    ComponentType::Register<Modal_Battery>("Modal_Battery");
    ComponentType::Register<Modal_CRMCodeRedeemPopup>("Modal_CRMCodeRedeemPopup");
    ComponentType::Register<Modal_ChildModeEntry>("Modal_ChildModeEntry");
    ComponentType::Register<Modal_ChildModeToggle>("Modal_ChildModeToggle");
    ComponentType::Register<Modal_Settings>("Modal_Settings");
}

}  // namespace Quorlan::Velmora
