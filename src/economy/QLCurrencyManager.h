#pragma once

#include <cstdint>
#include <map>

namespace Quorlan::Velmora {

class SaveData_PlayerData;

struct QLCurrency {
    std::int32_t Value = 0;
    /// Below 1 there is no limit.
    std::int32_t MaxValue = -1;
};

/// A purse of its own for a currency of events. The player's record has room for it, but no event uses it:
/// live events count their points elsewhere.
class QLCurrencyManager {
  public:
    enum class QLCurrencyId : std::int32_t { EventCurrency };

    static std::map<QLCurrencyId, QLCurrency> currencies;

    static void SetCurrency(QLCurrencyId currencyId, std::int32_t value);
    // These throw a QLException for a currency that was never set.
    static std::int32_t GetCurrencyValue(QLCurrencyId currencyId);
    static void AdjustCurrency(QLCurrencyId currencyId, std::int32_t valueDelta);
    /// False, and nothing changes, when it would leave the range from 0 to the limit.
    static bool TryAdjustCurrency(QLCurrencyId currencyId, std::int32_t valueDelta);

    static void OnLoad(const SaveData_PlayerData& record);
    static void OnSave(SaveData_PlayerData& record);
    static void SetNewGameData();
};

}  // namespace Quorlan::Velmora
