#pragma once

#include <map>
#include <vector>

#include "economy/IBundleService.h"
#include "framework/services/AbstractService.h"

namespace Quorlan::Framework::inline Services::inline Database {
class IPersistencyService;
}

namespace Quorlan::Velmora {

class IGameStatsService;

class BundleService : public Framework::AbstractService, public IBundleService {
  public:
    BundleService();

    void AddBundle(BundleData bundle) override;
    const BundleData* GetBundle(const std::string& bundleId) const override;
    BundleStatus GetBundleStatus(const std::string& bundleId) const override;
    void SetBundleStatus(const std::string& bundleId, BundleStatus status) override;
    void RefreshBundleData() override;
    void StartBundleTimer(const std::string& bundleId, bool listen) override;
    void StopBundleTimer(const std::string& bundleId) override;
    void CreateLootContentsFromBundle(const BundleData& bundle, DrawnObject& chest) override;

    void Awake() override {}
    void Start() override;
    void Destroy() override {}

  private:
    /// The camp's stars have changed: chests whose time has come fall from the sky.
    void StatValueChanged(const std::string& statKey, int value);
    bool IsDue(const BundleData& bundle, const std::string& statKey, int value) const;
    void Drop(const BundleData& bundle);
    void Expire(const std::string& timerId, double remaining);

    /// In the order in which they were added.
    std::vector<BundleData> m_bundles;
    std::map<std::string, BundleStatus> m_statuses;

    Framework::IPersistencyService* m_store = nullptr;
    IGameStatsService* m_stats = nullptr;
};

}  // namespace Quorlan::Velmora
