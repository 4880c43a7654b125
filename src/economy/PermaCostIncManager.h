#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "save/SaveData_Shop.h"

namespace Quorlan::Velmora {

/// By how much prices have risen for good, because the player bought. Rows of the shop's catalogue with the
/// same tag rise together.
class PermaCostIncManager {
  public:
    static std::int32_t GetIncrementValue(std::string_view tag);
    static void ItemPurchasedWithIncrementTag(const std::string& tag, std::int32_t incrementAmount);

    static const SaveData_PermaCostIncs& GetSaveDataObject();
    static void InitFromSaveData(SaveData_PermaCostIncs data);
};

}  // namespace Quorlan::Velmora
