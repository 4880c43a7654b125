#include "engine/core/Guard.h"

#include <exception>
#include <set>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"

namespace Quorlan::Engine {

namespace {

/// What fails in each frame would fill the log.
std::set<std::string> s_reported;

const StaticState::Registration s_resetReportedExceptions(StaticState::Lifetime::Scene, "reported exceptions",
                                                          [] { s_reported.clear(); });

std::string TextOfException() {
    try {
        throw;
    } catch (const std::exception& error) {
        return error.what();
    } catch (...) {
        return "unknown";
    }
}

}  // namespace

void ReportException(const std::string& source) {
    if (!s_reported.insert(source).second) return;
    DeveloperErrors::Report(source + " ended with an error: " + TextOfException());
}

}  // namespace Quorlan::Engine
