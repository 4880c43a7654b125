#include "analytics/InnerMetrics.h"

#include "engine/core/StaticState.h"

namespace Quorlan::Velmora {

namespace {

std::optional<SaveData_InnerMetrics> s_data;

const StaticState::Registration s_resetInnerMetrics(StaticState::Lifetime::Player, "inner metrics",
                                                    [] { s_data.reset(); });

}  // namespace

void InnerMetrics::Init(std::optional<SaveData_InnerMetrics> data) {
    s_data = data ? std::move(data) : SaveData_InnerMetrics();
}

SaveData_InnerMetrics& InnerMetrics::Data() {
    if (!s_data) s_data.emplace();
    return *s_data;
}

}  // namespace Quorlan::Velmora
