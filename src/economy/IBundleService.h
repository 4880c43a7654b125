#pragma once

#include <string>

#include "economy/BundleData.h"
#include "framework/services/IService.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// The game's bundles: what is in them, whether they can still be had, and the chests in which some of them
/// fall into the camp. Ids are found in any letter case.
class IBundleService : public Framework::IService {
  public:
    /// In place of one with the same id; none without an id.
    virtual void AddBundle(BundleData bundle) = 0;
    /// Null when there is none.
    virtual const BundleData* GetBundle(const std::string& bundleId) const = 0;
    /// EXPIRED when there is none.
    virtual BundleStatus GetBundleStatus(const std::string& bundleId) const = 0;
    /// Remembered across runs.
    virtual void SetBundleStatus(const std::string& bundleId, BundleStatus status) = 0;
    /// Builds the catalogue anew and reads what is remembered of it.
    virtual void RefreshBundleData() = 0;

    /// One that runs already goes on. With `listen` the bundle expires by itself when it ends in this run.
    virtual void StartBundleTimer(const std::string& bundleId, bool listen) = 0;
    virtual void StopBundleTimer(const std::string& bundleId) = 0;

    /// Its things become the chest's only loot. Currency doesn't: whoever opens the chest credits it.
    virtual void CreateLootContentsFromBundle(const BundleData& bundle, DrawnObject& chest) = 0;
};

}  // namespace Quorlan::Velmora
