/*
 * Runs names through the profanity check, with the built content set as the root before the first
 * is asked about.
 */
#include "text/ProfanityCheck.h"

#include "engine/resources/Resources.h"
#include "tests/TestPaths.h"
#include "tests/foundation/GameTest.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;

TEST(ProfanityCheckTest, NamesAreRefusedForWhatTheySayHoweverItIsWritten) {
    Engine::Resources::SetRoot(TestPaths::Build() + "/content");
    // Digits count as the letters they resemble, and "overkill" is refused for its ending, but a
    // space inside a word breaks the match.
    const struct {
        const char* name;
        bool refused;
    } cases[] = {
        {"\"Ember\"", false},    {"Barf", true},    {"b4rf", true},    {"K1LL", true}, {"overkill", true},
        {"ki ll", false},        {"Sky", true},     {"ky", false},     {"", false},    {"Cassandra", false},
        {"\xE7\xAB\x9C", false}, {"Butter!", true}, {"Hassan", false},
    };
    for (const auto& [name, refused] : cases) EXPECT_EQ(ProfanityCheck::IsProfane(name), refused) << name;
}
