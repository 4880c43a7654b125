#include "economy/BundleCatalogue.h"

#include "foundation/VelmoraAppConfig.h"
#include "framework/StringUtils.h"

namespace Quorlan::Velmora {

namespace {

struct Copies {
    int count;
    const char* prefab;
};

struct TimedBundle {
    /// Also the template of its chest.
    const char* id;
    int seconds;
    int stars;
    int gemCost;
    std::vector<Copies> items;
};

std::vector<BundleItem> Items(const std::vector<Copies>& list) {
    std::vector<BundleItem> items;
    for (const auto& [count, prefab] : list) items.insert(items.end(), count, {prefab});
    return items;
}

std::vector<TimedBundle> TimedBundles() {
    return {
        {"TimedBundleChest_1",
         1200,
         10,
         100,
         {{1, "Dreamflower_5"},
          {4, "Dragon_Grass_Nest"},
          {1, "Dragon_Butterfly_1_Root"},
          {1, "MonsterHouse_4"}}},
        {"TimedBundleChest_2",
         3600,
         25,
         250,
         {{1, "Green_Tree_4"},
          {6, "Dragon_Green_Nest"},
          {1, "Dragon_Pegasus_1_Root"},
          {1, "ChestOfStones_1"}}},
        {"TimedBundleChest_3",
         900,
         40,
         150,
         {{1, "PileOfRiches_2"},
          {4, "Dragon_Crimson_Nest"},
          {1, "Dragon_Butterfly_1_Root"},
          {1, "GoldStorage_5"}}},
        {"TimedBundleChest_4",
         540,
         62,
         150,
         {{3, "Dragon_Moon_0"},
          {4, "Dragon_Rock_Nest"},
          {1, "Dragon_Pegasus_1_Root"},
          {1, "StoneStorage_5"}}},
        {"TimedBundleChest_5",
         2700,
         95,
         250,
         {{3, "Dragon_Skeleton_0"},
          {4, "Dragon_Spotted_Nest"},
          {1, "Dragon_Butterfly_2_Root"},
          {1, "CloudyMountain_1"}}},
        {"TimedBundleChest_6",
         7200,
         130,
         150,
         {{3, "Dragon_Wood_0"}, {4, "Dragon_Sharp_Nest"}, {1, "Dragon_Pegasus_1_Root"}, {4, "Idol_Kattryx"}}},
        {"TimedBundleChest_7",
         660,
         148,
         300,
         {{5, "Dragon_Nature_0"},
          {4, "Dragon_Tribal_Nest"},
          {1, "Dragon_MidasDuck_2_Root"},
          {4, "Idol_Gromblin"}}},
        {"TimedBundleChest_8",
         1500,
         176,
         250,
         {{3, "Dragon_Sun_0"},
          {5, "Dragon_Cosmos_Nest"},
          {1, "Dragon_MidasDuck_2_Root"},
          {3, "Mystery_Egg_1_Nest"}}},
        {"TimedBundleChest_9",
         12000,
         201,
         400,
         {{3, "Dragon_Ice_0"}, {1, "Dragon_Sentinal_Nest"}, {1, "Dragon_Life_2_Root"}, {1, "Fallen_Star_4"}}},
    };
}

BundleData FallingFromTheSky(const TimedBundle& timed) {
    const std::string id = Framework::StringUtils::ToLower(timed.id);
    return {
        id,
        "",
        "",
        BundleType::ENABLE_BY_RULE,
        {BundlePurchaseType::GEM, timed.gemCost, id, timed.id, static_cast<double>(timed.seconds), ""},
        {BundleEnableAction::FALL_FROM_SKY, BundleEnableRuleType::CAMP_STARS, "hometotalstar", timed.stars},
        Items(timed.items)};
}

/// Switched on from afar.
BundleData RemoteOffer(std::vector<BundleItem> items) {
    const std::string id = "remotetimedbundle_test";
    return {id,
            "",
            "",
            BundleType::ENABLE_BY_RULE,
            {BundlePurchaseType::GEM, 150, id, id, 120000, ""},
            {},
            std::move(items)};
}

BundleData Starter(const char* id, BundleConfig config, const std::vector<Copies>& items) {
    return {id, "", "", BundleType::STARTER_BUNDLE, std::move(config), {}, Items(items)};
}

BundleData StarterPack() {
    BundleData pack =
        Starter("starter_pack_bundle",
                {BundlePurchaseType::IAP, 0, "starter_pack_2", "", 600, "starter_pack_expired_bundle"},
                {{2, "Dragon_Crimson_Nest"}, {1, "GoldStorage_5"}, {3, "Dragon_Pegasus_Nest"}});
    pack.BundleItems.push_back({"Premium_2_Root", BundleItemType::GEM, 250});
    return pack;
}

BundleData StarterGoldChest() {
    std::vector<Copies> items{{1, "Magic_Coin_4_Root"}, {1, "Dragon_Pegasus_0"}, {1, "Dragon_Grass_Chest"}};
    if (VelmoraAppConfig::STARTER_PACK_ENABLED()) items.push_back({1, "Gold_Vault_1"});
    return Starter("starter_pack_goldchest_bundle", {}, items);
}

}  // namespace

std::vector<BundleData> MakeBundleCatalogue() {
    std::vector<BundleData> bundles{
        StarterPack(),
        Starter("starter_pack_expired_bundle", {}, {{4, "Bones 1"}, {1, "NullSkull1"}, {1, "NullSkull2"}}),
        StarterGoldChest(),
    };
    for (const TimedBundle& timed : TimedBundles()) bundles.push_back(FallingFromTheSky(timed));
    bundles.push_back(RemoteOffer(bundles.back().BundleItems));
    return bundles;
}

}  // namespace Quorlan::Velmora
