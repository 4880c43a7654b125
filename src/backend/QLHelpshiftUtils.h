#pragma once

#include <functional>
#include <nlohmann/json.hpp>

namespace Quorlan::Velmora {

/// Prepares what the support desk is told of a player who asks for help.
class QLHelpshiftUtils {
  public:
    using Json = nlohmann::ordered_json;

    /// Opens the desk with this configuration. Empty where there is no desk: nobody is offered one then.
    static inline std::function<void(const Json&)> OpenDesk;

    static Json GetMetadataMap();
    static void ShowHelpshift();
};

}  // namespace Quorlan::Velmora
