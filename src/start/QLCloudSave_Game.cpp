#include "analytics/QLAnalyticsHelper.h"
#include "engine/core/Time.h"
#include "foundation/VLConsts.h"
#include "framework/TimeUtils.h"
#include "framework/app/QLApp.h"
#include "levels/LevelDataManager.h"
#include "save/QLCloudHandler.h"
#include "save/QLCloudSaveManager.h"

namespace Quorlan::Velmora {

QLSaveMetaData QLCloudHandler::CreateMetaData() {
    const double localNow = Engine::Time::Utc() + static_cast<double>(Engine::Time::LocalOffsetSeconds());
    constexpr std::size_t k_lengthToSeconds = 19;
    return {Framework::TimeUtils::ToIso8601(localNow).substr(0, k_lengthToSeconds),
            LevelDataManager::TotalStarsEarned(), LevelDataManager::GetTotalDragonPowerInAllCamps(),
            Framework::QLApp::AppVersion()};
}

void QLCloudSaveManager::Deactivate() {
    SetActive(false);
    Log("Deactivated cloud save");
    QLAnalyticsHelper::SendCloudSaveEvent(VLConsts::CLOUD_FUNNEL_EVENT_TYPE__CLOUD_DEACTIVATE,
                                          QLAnalyticsHelper::GetCurrentScreenId());
}

}  // namespace Quorlan::Velmora
