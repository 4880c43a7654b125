#include "backend/QLServices.h"
#include "engine/core/Time.h"
#include "framework/app/QLApp.h"
#include "save/QLCloudSaveManager.h"
#include "save/QLSaveLoad.h"
#include "tests/ui/Screens.h"
#include "ui/cloud/Modal_CloudSaveFound.h"
#include "ui/cloud/Modal_CloudSaveSettings.h"
#include "ui/cloud/Modal_CloudSaveUploadChoice.h"
#include "ui/cloud/Modal_CloudSaveVersionIncompatible.h"
#include "ui/settings/Modal_CRMCodeRedeemPopup.h"

namespace Quorlan::Velmora {
namespace {

QLCloudSaveMismatch Mismatch(const char* version) {
    return {{"2026-12-20T09:05:10", 120, 4350, "1.9.2"},
            QLSaveMetaData{"2026-12-18T21:30:00", 98, 3120, version},
            {}};
}

template <class Dialog, class... Arguments>
Engine::SceneObject* Open(const char* name, const Arguments&... arguments) {
    if (!Framework::QLApp::Initialized()) QLServices::Init();
    Engine::SceneObject* screen = ShowScreen(name);
    screen->GetComponent<Dialog>()->Show(arguments...);
    return screen;
}

Engine::SceneObject* OpenSettings(bool isConnected) {
    if (!Framework::QLApp::Initialized()) QLServices::Init();
    QLSaveLoad::cloudManager = std::make_unique<QLCloudSaveManager>();
    QLSaveLoad::cloudManager->SetActive(isConnected);
    QLSaveLoad::cloudManager->lastSuccessfullSync =
        QLCloudSaveManager::SyncInfo{Engine::Time::Utc() - 200, false};
    QLSaveLoad::cloudManager->lastSync = QLCloudSaveManager::SyncInfo{0, true};
    return Open<Modal_CloudSaveSettings>("UI_CloudSettings");
}

const Screen s_disconnected("cloud save", [] { return OpenSettings(false); });
const Screen s_connected("cloud save failed", [] { return OpenSettings(true); });
const Screen s_found("cloud save found",
                     [] { return Open<Modal_CloudSaveFound>("UI_CloudFound", Mismatch("0.1.0")); });
const Screen s_foundNewer("cloud save found newer",
                          [] { return Open<Modal_CloudSaveFound>("UI_CloudFound", Mismatch("99.10.0")); });
const Screen s_incompatible("cloud save incompatible", [] {
    return Open<Modal_CloudSaveVersionIncompatible>("UI_CloudVersionIncompatible", Mismatch("99.10.0"));
});
const Screen s_upload("cloud save upload", [] {
    return Open<Modal_CloudSaveUploadChoice>("UI_CloudUploadChoice", Mismatch("0.1.0"));
});
const Screen s_redeem("redeem", [] { return Open<Modal_CRMCodeRedeemPopup>("UI_RedeemCode"); });
const Screen s_redeemed("redeem failed", [] {
    Engine::SceneObject* screen = Open<Modal_CRMCodeRedeemPopup>("UI_RedeemCode");
    screen->GetComponent<Modal_CRMCodeRedeemPopup>()->OnClick_OKButton();
    return screen;
});

}  // namespace
}  // namespace Quorlan::Velmora
