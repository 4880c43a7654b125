#pragma once

#include <vector>

#include "economy/BundleData.h"

namespace Quorlan::Velmora {

/// All bundles that the game knows.
std::vector<BundleData> MakeBundleCatalogue();

}  // namespace Quorlan::Velmora
