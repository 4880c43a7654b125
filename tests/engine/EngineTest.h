#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/Random.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/TaskRunner.h"
#include "engine/scene/World.h"

/// A fresh engine for each test. A test fails on any developer error that it did not take.
class EngineTest : public testing::Test {
  protected:
    EngineTest() {
        Quorlan::Engine::StaticState::Reset(Quorlan::Engine::StaticState::Lifetime::Process);
        Quorlan::Engine::DeveloperErrors::Take();
        Quorlan::Engine::Time::Reset();
        Quorlan::Engine::Random::Seed(1);
    }
    ~EngineTest() override {
        Quorlan::Engine::World::Clear();
        EXPECT_THAT(Quorlan::Engine::DeveloperErrors::Take(), testing::IsEmpty());
    }

    /// Frames without input and drawing.
    static void Step(int frames = 1, float seconds = 1 / 60.0f) {
        for (int i = 0; i < frames; ++i) {
            Quorlan::Engine::Time::Advance(seconds);
            Quorlan::Engine::World::RunStarts();
            Quorlan::Engine::World::RunUpdates();
            Quorlan::Engine::TaskRunner::StepAll();
            Quorlan::Engine::World::RunLateUpdates();
            Quorlan::Engine::World::FinishFrame();
        }
    }
};
