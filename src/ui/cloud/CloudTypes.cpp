#include "ui/cloud/CloudTypes.h"

#include "engine/scene/ComponentType.h"
#include "ui/cloud/HUD_Button_CloudSettings.h"
#include "ui/cloud/Modal_CloudSaveFound.h"
#include "ui/cloud/Modal_CloudSaveSettings.h"
#include "ui/cloud/Modal_CloudSaveUploadChoice.h"
#include "ui/cloud/Modal_CloudSaveVersionIncompatible.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterCloudTypes() {
    ComponentType::Register<HUD_Button_CloudSettings>("HUD_Button_CloudSettings");
    ComponentType::Register<Modal_CloudSaveFound>("Modal_CloudSaveFound");
    ComponentType::Register<Modal_CloudSaveSettings>("Modal_CloudSaveSettings");
    ComponentType::Register<Modal_CloudSaveUploadChoice>("Modal_CloudSaveUploadChoice");
    ComponentType::Register<Modal_CloudSaveVersionIncompatible>("Modal_CloudSaveVersionIncompatible");
}

}  // namespace Quorlan::Velmora
