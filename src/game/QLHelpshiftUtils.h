#pragma once

#include <nlohmann/json.hpp>

namespace Quorlan::Velmora {

/// Prepares what the support desk is told of a player who asks for help.
class QLHelpshiftUtils {
  public:
    using Json = nlohmann::ordered_json;

    static Json GetMetadataMap();
    static void ShowHelpshift();
};

}  // namespace Quorlan::Velmora
