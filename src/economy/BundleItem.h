#pragma once

#include <cstdint>
#include <string>

namespace Quorlan::Velmora {

enum class BundleItemType : std::int32_t { IN_GAME_ITEM, COIN, STONE, GEM, MONSTER };

/// One thing in a pack or bundle.
struct BundleItem {
    /// An object template; that of a currency stands for it.
    std::string BundleItemID;
    BundleItemType Type = BundleItemType::IN_GAME_ITEM;
    /// Of currency, or of copies that a pack gives. Things in a bundle stand there once for each copy.
    std::int32_t Amount = 0;
};

}  // namespace Quorlan::Velmora
