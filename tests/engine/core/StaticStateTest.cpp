#include "engine/core/StaticState.h"

#include "tests/engine/EngineTest.h"

using namespace Quorlan::Engine;
using StaticState::Lifetime;
using testing::ElementsAre;

namespace {

std::vector<std::string> s_resets;
/// What is registered stays for the tests that follow.
bool s_isWatching = false;

void Note(Lifetime lifetime, const char* name) {
    StaticState::Register(lifetime, name, [name] {
        if (s_isWatching) s_resets.push_back(name);
    });
}

using StaticStateTest = EngineTest;

}  // namespace

TEST_F(StaticStateTest, ALifetimeEndsAfterTheShorterOnesAndInOrderOfRegistration) {
    s_isWatching = true;
    Note(Lifetime::Process, "process");
    Note(Lifetime::Player, "player");
    Note(Lifetime::Scene, "first of the scene");
    Note(Lifetime::Scene, "second of the scene");
    const auto resetsOf = [](Lifetime lifetime) {
        s_resets.clear();
        StaticState::Reset(lifetime);
        return s_resets;
    };
    EXPECT_THAT(resetsOf(Lifetime::Scene), ElementsAre("first of the scene", "second of the scene"));
    EXPECT_THAT(resetsOf(Lifetime::Player),
                ElementsAre("first of the scene", "second of the scene", "player"));
    EXPECT_THAT(resetsOf(Lifetime::Process),
                ElementsAre("first of the scene", "second of the scene", "player", "process"));
    s_resets.clear();
    StaticState::ResetOnly(Lifetime::Player);
    EXPECT_THAT(s_resets, ElementsAre("player")) << "the scene goes on with another player";
    s_isWatching = false;
}
