#include "economy/BundleService.h"

#include <algorithm>
#include <utility>

#include "analytics/QLAnalyticsHelper.h"
#include "backend/GameStatsService.h"
#include "backend/ITimerService.h"
#include "backend/QLServices.h"
#include "economy/BundleCatalogue.h"
#include "foundation/PrefabDB.h"
#include "foundation/VelmoraAppConfig.h"
#include "framework/StringUtils.h"
#include "framework/TimeUtils.h"
#include "framework/storage/IPersistencyService.h"
#include "fx/Sounds.h"
#include "levels/LootBundle.h"
#include "objects/DrawnObject.h"
#include "save/SaveSet.h"

namespace Quorlan::Velmora {

using Framework::StringUtils::ToLower;

namespace {

constexpr const char* k_campStars = "hometotalstar";

std::string StoreKey(const std::string& bundleId) {
    return "bundlestatus/" + bundleId;
}

}  // namespace

BundleService::BundleService() {
    DependsOn(m_store);
    DependsOn(m_stats);
}

void BundleService::Start() {
    RefreshBundleData();
    m_stats->TrackStat(k_campStars, {this, &BundleService::StatValueChanged});
}

void BundleService::RefreshBundleData() {
    m_bundles.clear();
    m_statuses.clear();
    for (BundleData& bundle : MakeBundleCatalogue()) AddBundle(std::move(bundle));
}

void BundleService::AddBundle(BundleData bundle) {
    if (bundle.ID.empty()) return;
    m_statuses[bundle.ID] = static_cast<BundleStatus>(
        m_store->GetInt(StoreKey(bundle.ID), static_cast<std::int32_t>(BundleStatus::ACTIVE)));
    const auto known = std::find_if(m_bundles.begin(), m_bundles.end(),
                                    [&](const auto& other) { return other.ID == bundle.ID; });
    if (known == m_bundles.end())
        m_bundles.push_back(std::move(bundle));
    else
        *known = std::move(bundle);
}

const BundleData* BundleService::GetBundle(const std::string& bundleId) const {
    const std::string id = ToLower(bundleId);
    const auto found =
        std::find_if(m_bundles.begin(), m_bundles.end(), [&](const auto& bundle) { return bundle.ID == id; });
    return found == m_bundles.end() ? nullptr : &*found;
}

BundleStatus BundleService::GetBundleStatus(const std::string& bundleId) const {
    const auto found = m_statuses.find(ToLower(bundleId));
    return found == m_statuses.end() ? BundleStatus::EXPIRED : found->second;
}

void BundleService::SetBundleStatus(const std::string& bundleId, BundleStatus status) {
    const auto found = m_statuses.find(ToLower(bundleId));
    if (found == m_statuses.end()) return;
    found->second = status;
    m_store->SetInt(StoreKey(found->first), static_cast<std::int32_t>(status), true);
}

void BundleService::StartBundleTimer(const std::string& bundleId, bool listen) {
    const BundleData* bundle = GetBundle(bundleId);
    if (!bundle) return;
    QLServices::GetTimerService().AddTimer({.ID = bundle->ID,
                                            .ActivationTime = Framework::TimeUtils::GetCurrentDate(),
                                            .Duration = bundle->Config.ExpireSeconds},
                                           true);
    if (!listen) return;
    QLServices::GetTimerService().AddListener(
        bundle->ID, [this](const std::string& id, double, double remaining, EnumTimerStatus status) {
            if (status == EnumTimerStatus::EXPIRED) Expire(id, remaining);
        });
}

void BundleService::StopBundleTimer(const std::string& bundleId) {
    if (!bundleId.empty()) QLServices::GetTimerService().StopTimer(ToLower(bundleId));
}

void BundleService::Expire(const std::string& timerId, double remaining) {
    SetBundleStatus(timerId, BundleStatus::EXPIRED);
    using Words = AnalyticsWords;
    const std::string starterPack = Words::EVENT_DATA_VALUE__OFFER_STARTER_PACK;
    const bool isStarterPack = timerId.starts_with(starterPack);
    QLAnalyticsHelper::SendTimedBundleEvent(
        isStarterPack ? starterPack : Words::EVENT_DATA_VALUE__OFFER_TIMED_BUNDLE,
        Words::EVENT_DATA_VALUE__OFFER_EXPIRED, isStarterPack ? starterPack : timerId, remaining);
    StopBundleTimer(timerId);
}

void BundleService::StatValueChanged(const std::string& statKey, int value) {
    for (const BundleData& bundle : m_bundles) {
        if (IsDue(bundle, statKey, value)) Drop(bundle);
    }
}

bool BundleService::IsDue(const BundleData& bundle, const std::string& statKey, int value) const {
    const bool withMoney = VelmoraAppConfig::TIMED_BUNDLE_CHESTS_ENABLED();
    if (!withMoney && VelmoraAppConfig::PREMIUM_TIMED_BUNDLE_CHESTS_STATE() == 0) return false;
    return bundle.Type == BundleType::ENABLE_BY_RULE && bundle.EnableConfig.StatKey == statKey &&
           bundle.EnableConfig.StatValue == value &&
           bundle.Config.PurchaseType == (withMoney ? BundlePurchaseType::IAP : BundlePurchaseType::GEM);
}

void BundleService::Drop(const BundleData& bundle) {
    if (bundle.EnableConfig.EnableAction == BundleEnableAction::FALL_FROM_SKY) {
        const DrawnObject* chest = DrawnObject::CreateInFreeCell(
            PrefabDB::GetPrefab(bundle.Config.InGameItemID),
            {.particles = PrefabDB::GetPrefab(PrefabDB::kPrefabName_Particles_EarthImpact),
             .shakeCamera = true});
        if (!chest) return;
        Sounds::PlayAt(&AudioManager::SFX_StarImpact, chest->DrawnObjectPosition());
        // Together with the star that it falls for, and not in the middle of the merge that earns it.
        SaveSet::SaveSoon();
    }
    SetBundleStatus(bundle.ID, BundleStatus::ACTIVE);
    // A chest that was killed before it was saved left its countdown behind.
    StopBundleTimer(bundle.ID);
    StartBundleTimer(bundle.ID, true);
}

void BundleService::CreateLootContentsFromBundle(const BundleData& bundle, DrawnObject& chest) {
    chest.AssignedBundleID = bundle.ID;
    LootBundle& loot = chest.CustomLootBundle();
    loot.Clear();
    for (const BundleItem& item : bundle.BundleItems) {
        if (item.Type != BundleItemType::IN_GAME_ITEM && item.Type != BundleItemType::MONSTER) continue;
        if (const ObjectTemplate prefab = PrefabDB::GetPrefab(item.BundleItemID)) loot.AddGift(prefab);
    }
}

}  // namespace Quorlan::Velmora
