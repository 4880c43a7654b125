/*
 * Decides by the stored end time whether a start goes on with the last session, and keeps index,
 * start and end in the DictionaryFile.
 */
#include "framework/analytics/Session.h"

#include "framework/analytics/DictionaryFile.h"
#include "framework/analytics/Util.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

Session::Session(DictionaryFile& persistence)
    : _persistence(&persistence),
      _sessionIndex(persistence.GetLong(SESSION_INDEX_KEY, 0)),
      _sessionStart(persistence.GetLong(SESSION_START_KEY, 0)) {
    // On a new installation the stored end is 0, so the gap is far above 300 seconds and the index
    // goes from 0 to 1. A missing start time forces a new session too.
    if (!IsAdjacentSession() || _sessionStart < 1) {
        ++_sessionIndex;
        _sessionStart = Util::GetTime();
        persistence.SetLong(SESSION_START_KEY, _sessionStart, false);
    }
    persistence.SetLong(SESSION_INDEX_KEY, _sessionIndex, true);
}

void Session::EndSession() {
    _persistence->SetLong(LAST_SESSION_ENDTIME, Util::GetTime(), true);
}

std::int64_t Session::GetSessionTime() const {
    return Util::GetTime() - _sessionStart;
}

bool Session::IsAdjacentSession() const {
    return Util::GetTime() - _persistence->GetLong(LAST_SESSION_ENDTIME, 0) < IS_NEW_SESSION_AFTER_SECS;
}

}  // namespace Quorlan::Framework::QLAnalytics::SDK
