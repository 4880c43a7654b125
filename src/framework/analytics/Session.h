#pragma once

#include <cstdint>

namespace Quorlan::Framework::QLAnalytics::SDK {

class DictionaryFile;

/// One stretch of play. Who comes back within five minutes, even after a new start of the program, goes on
/// with the old one.
class Session {
  public:
    static constexpr std::int64_t IS_NEW_SESSION_AFTER_SECS = 300;
    static constexpr const char* SESSION_INDEX_KEY = "lastSessionIndex";
    static constexpr const char* SESSION_START_KEY = "lastSessionStartTime";
    static constexpr const char* LAST_SESSION_ENDTIME = "lastSessionEndTime";

    explicit Session(DictionaryFile& persistence);
    /// Its index and time can still be asked for.
    void EndSession();

    /// Seconds since its start.
    std::int64_t GetSessionTime() const;
    /// From 1 on a new installation.
    std::int64_t GetIndex() const { return _sessionIndex; }
    bool IsAdjacentSession() const;

  private:
    DictionaryFile* _persistence;
    std::int64_t _sessionIndex = 0;
    std::int64_t _sessionStart = 0;
};

}  // namespace Quorlan::Framework::QLAnalytics::SDK
