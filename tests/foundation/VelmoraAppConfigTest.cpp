/*
 * Checks that the switches of VelmoraAppConfig read the settings context anew at each call: data
 * is put there first, and the getters must then answer from it.
 */
#include "foundation/VelmoraAppConfig.h"

#include "framework/context/Context.h"
#include "tests/framework/FrameworkTest.h"

using namespace Quorlan;
using Quorlan::Velmora::VelmoraAppConfig;

using VelmoraAppConfigTest = FrameworkTest;

TEST_F(VelmoraAppConfigTest, SwitchesFollowTheSettingsAtEveryCall) {
    EXPECT_FALSE(VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE());
    EXPECT_EQ(VelmoraAppConfig::CUSTOM_CHALICE_DATA(), nullptr);
    const auto variants = [](int version) {
        Framework::ContextBuilder::Create()
            .BeginContext(VelmoraAppConfig::k_settingsContext)
            .PutData("sttg/dragonsleepingversion", version, true);
        return std::pair(VelmoraAppConfig::GetWorkCapacityVariant(),
                         VelmoraAppConfig::GetSleepingTimeVariant());
    };
    // This pair stands for versions outside 1 to 12, though version 6 gives it as well.
    const std::pair<int, int> undefined(1, 2);
    EXPECT_EQ(variants(0), undefined);
    EXPECT_EQ(variants(13), undefined);
    for (int version = 1; version <= 12; ++version) {
        // Version 5 gives 4 / 3 = 1 and 4 % 3 = 1; three sleeping times follow each other for each
        // work capacity.
        EXPECT_EQ(variants(version), std::pair((version - 1) / 3, (version - 1) % 3)) << version;
    }
    EXPECT_TRUE(VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE());
}
