#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

struct ItemAmountPair {
    /// The name of an object template.
    std::string ItemID;
    std::int32_t Count = 1;
};

/// A fixed list of things that are given out all together.
class LootListDefinition {
  public:
    static UberDictionary<std::string, LootListDefinition> Definitions;

    std::vector<ItemAmountPair> Items;

    static void LoadPredefinedBundles();
};

}  // namespace Quorlan::Velmora
