#include "ui/cloud/HUD_Button_CloudSettings.h"

#include "save/QLCloudSaveManager.h"
#include "save/QLSaveLoad.h"

namespace Quorlan::Velmora {

void HUD_Button_CloudSettings::Describe(Engine::TypeDescriber<HUD_Button_CloudSettings>& type) {
    using Self = HUD_Button_CloudSettings;
    type.Required("Container_Connected", &Self::Container_Connected);
    type.Required("Container_Disconnected", &Self::Container_Disconnected);
    type.Required("Container_Spinner", &Self::Container_Spinner);
    type.Required("Container_SyncFailed", &Self::Container_SyncFailed);
}

void HUD_Button_CloudSettings::RefreshVisualState() {
    const QLCloudSaveManager* cloud = QLSaveLoad::cloudManager.get();
    const bool isActive = cloud && cloud->isActive();
    Container_Connected->SetActive(isActive);
    Container_Disconnected->SetActive(!isActive);
    Container_Spinner->SetActive(cloud && cloud->isSyncing);
    Container_SyncFailed->SetActive(cloud && cloud->IsOutOfReach());
}

}  // namespace Quorlan::Velmora
