#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "economy/BundleItem.h"

namespace Quorlan::Velmora {

enum class BundleType : std::int32_t { STARTER_BUNDLE, ENABLE_BY_RULE };
enum class BundlePurchaseType : std::int32_t { FREE, GEM, IAP };
enum class BundleEnableAction : std::int32_t { STATIC_ON_MAP, FALL_FROM_SKY };
enum class BundleEnableRuleType : std::int32_t { CAMP_STARS, MANUALLY_TRIGGERED };
enum class BundleStatus : std::int32_t { DEACTIVE, ACTIVE, PURCHASED, EXPIRED };

/// Its price, and for how long it can be had.
struct BundleConfig {
    BundlePurchaseType PurchaseType = BundlePurchaseType::FREE;
    std::int32_t GemCost = 0;
    /// Its row among the premium packs.
    std::string PremiumPackID;
    /// The chest that holds it on the board.
    std::string InGameItemID;
    /// Below 0 it has no countdown.
    double ExpireSeconds = -1;
    /// What the player gets instead when time has run out; empty for nothing.
    std::string ExpiredBundleId;
};

/// How it comes to the player.
struct BundleEnableConfig {
    BundleEnableAction EnableAction = BundleEnableAction::STATIC_ON_MAP;
    BundleEnableRuleType EnableRuleType = BundleEnableRuleType::MANUALLY_TRIGGERED;
    /// The game statistic, and the very value of it, at which that happens.
    std::string StatKey;
    std::int32_t StatValue = 0;
};

/// Several things that are had together.
struct BundleData {
    /// In lower case.
    std::string ID;
    /// Terms; no bundle has a name of its own so far.
    std::string NameLocKey;
    std::string DescriptionLocKey;
    BundleType Type = BundleType::ENABLE_BY_RULE;
    BundleConfig Config;
    BundleEnableConfig EnableConfig;
    /// One for each copy.
    std::vector<BundleItem> BundleItems;
};

}  // namespace Quorlan::Velmora
