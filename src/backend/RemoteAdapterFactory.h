#pragma once

#include <memory>
#include <string>

#include "backend/GameBackendConsts.h"
#include "backend/GameBackendService.h"

namespace Quorlan::Velmora {

/// The one place where a module's adapter is chosen. There is no remote backend yet, so every name gets the
/// adapter that answers inside the process; only the shipped name gets it without a word. `what` ends the
/// sentence in the log: "[LiveEventRemoteAdapterFactory] Using the mock adapter for the live event."
template <class Interface, class InProcess>
std::unique_ptr<Interface> MakeInProcessAdapter(const std::string& adapterName, const char* factory,
                                                const char* what) {
    if (adapterName != GameBackendServiceConsts::Adapter::GAMESPARKS) {
        GameBackendService::LogMock(std::string("[") + factory + "] Using the mock adapter for " + what +
                                    ".");
    }
    return std::make_unique<InProcess>();
}

}  // namespace Quorlan::Velmora
