#pragma once

#include <cstdint>

namespace Quorlan::Velmora {

/// Tells screens that something they show may have changed: what the player holds or may hold, has bought,
/// can buy, or must pay. Rules call Tell and know no screen. A screen keeps a Reader and asks it in each
/// frame, so that dozens of coins that arrive at once make it draw anew only once:
///
///     if (m_news.HasNews()) RefreshRows();
class EconomyNews {
  public:
    static void Tell() { ++s_latest; }

    class Reader {
      public:
        /// True once after something changed, and the first time.
        bool HasNews() {
            if (m_seen == s_latest) return false;
            m_seen = s_latest;
            return true;
        }

      private:
        std::uint64_t m_seen = 0;
    };

  private:
    static inline std::uint64_t s_latest = 1;
};

}  // namespace Quorlan::Velmora
