#include "ui/cloud/CloudSaveComparison.h"

#include "analytics/QLAnalyticsHelper.h"
#include "foundation/VLConsts.h"
#include "framework/TimeUtils.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/map/WorldMap_UIEventHandler.h"

namespace Quorlan::Velmora {

using TextFormat::Replaced;

namespace {

/// "18/12/2026" and "9:05" in place of "2026-12-18T09:05:10". Nothing for any other text.
std::string When(const std::string& date) {
    constexpr std::size_t k_lengthToSeconds = 19;
    const std::string local = date.substr(0, k_lengthToSeconds);
    if (!Framework::TimeUtils::FromIso8601(local + "Z")) return "";
    const std::string day = local.substr(8, 2) + "/" + local.substr(5, 2) + "/" + local.substr(0, 4);
    const std::string time = std::to_string(std::stoi(local.substr(11, 2))) + local.substr(13, 3);
    return Replaced(Replaced(Script::CloudSave_SaveFound_When(), "{DATE}", day), "{TIME}", time);
}

std::string Stars(const QLSaveMetaData& data) {
    return Replaced(Script::CloudSave_StarProgress(), "{STARCOUNT}", std::to_string(data.stars));
}
std::string DragonPower(const QLSaveMetaData& data) {
    return Replaced(Script::CloudSave_DragonPowerProgress(), "{DPCOUNT}", std::to_string(data.dragonPower));
}

bool IsFurtherAlong(const QLSaveMetaData& data, const QLSaveMetaData& than) {
    return data.stars > than.stars && data.dragonPower > than.dragonPower;
}

std::string Marked(const std::string& header, bool isFurther) {
    return isFurther ? header + " " + Script::CloudSave_SaveFound_MostProgress() : header;
}

}  // namespace

void CloudSaveComparison::ShowFigures() {
    const QLSaveMetaData& local = mismatchData->localMetadata;
    const std::optional<QLSaveMetaData>& remote = mismatchData->remoteMetadata;
    m_label_dateTime->SetText(remote ? When(remote->date) : "");
    m_label_starProgress_cloud->SetText(remote ? Stars(*remote) : "");
    m_label_starProgress_local->SetText(Stars(local));
    m_label_dragonPowerProgress_cloud->SetText(remote ? DragonPower(*remote) : "");
    m_label_dragonPowerProgress_local->SetText(DragonPower(local));
    m_label_save_localHeader->SetText(
        Marked(Script::CurrentGame(), remote && IsFurtherAlong(local, *remote)));
    m_label_save_cloudHeader->SetText(Marked(Script::CloudSave(), remote && IsFurtherAlong(*remote, local)));
}

std::string CloudSaveComparison::RemoteAppVersion() const {
    return mismatchData->remoteMetadata ? mismatchData->remoteMetadata->appVersion : "";
}

void CloudSaveComparison::KeepLocalSave() {
    QLAnalyticsHelper::SendCloudSaveEvent(VLConsts::CLOUD_FUNNEL_EVENT_TYPE__KEEP_LOCAL_SAVE,
                                          VLConsts::CLOUD_FUNNEL_SCREEN__SAVE_FOUND);
    if (mismatchData) WorldMap_UIEventHandler::ShowCloudSaveUploadChoiceDialog(*mismatchData);
    mismatchData.reset();
}

}  // namespace Quorlan::Velmora
