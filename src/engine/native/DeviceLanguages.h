#pragma once

#include <string>
#include <vector>

namespace Quorlan::Engine::Native {

/// The languages the player has set on the device, most wanted first: "de-AT", "en".
std::vector<std::string> DeviceLanguages();

}  // namespace Quorlan::Engine::Native
