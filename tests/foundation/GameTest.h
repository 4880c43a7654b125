#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/Random.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"

namespace Quorlan::Velmora {

/// Starts each test with fresh static state, a fixed seed and a fixed clock, and fails on every developer
/// error that the test did not take.
class GameTest : public testing::Test {
  protected:
    /// Noon, UTC, of a day in 2026.
    static constexpr double k_noon = 1780315200;

    GameTest() {
        Engine::StaticState::Reset(Engine::StaticState::Lifetime::Process);
        Engine::Time::Reset();
        Engine::Time::SetWallClock(k_noon);
        Engine::Time::SetLocalOffsetSeconds(0);
        Engine::Random::Seed(7);
        Engine::DeveloperErrors::Take();
    }
    ~GameTest() override { EXPECT_THAT(TakeErrors(), testing::IsEmpty()) << "unexpected developer errors"; }

    static std::vector<std::string> TakeErrors() { return Engine::DeveloperErrors::Take(); }
};

}  // namespace Quorlan::Velmora
