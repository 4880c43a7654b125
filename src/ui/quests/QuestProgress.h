#pragma once

#include <cmath>
#include <cstdint>
#include <string>

#include "events/DailyQuestManager.h"
#include "text/ScriptTerms.h"

/// How far the daily quest is, as the dialog and the sign at the ship show it.
namespace Quorlan::Velmora::QuestProgress {

/// "3/5".
inline std::string Text() {
    if (DailyQuestManager::IsCompleted()) return ScriptLocalization::Script::Daily_Quest_Complete();
    return std::to_string(DailyQuestManager::GetCollectedItemCount()) + "/" +
           std::to_string(DailyQuestManager::GetRequestItemCount());
}

/// Of a bar that is so wide when all is done, in whole points.
inline float Width(std::int32_t fullWidth) {
    return std::floor(static_cast<float>(DailyQuestManager::GetCollectedItemCount() * fullWidth) /
                      static_cast<float>(DailyQuestManager::GetRequestItemCount()));
}

}  // namespace Quorlan::Velmora::QuestProgress
