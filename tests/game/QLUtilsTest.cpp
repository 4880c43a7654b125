#include "game/QLUtils.h"

#include <nlohmann/json.hpp>

#include "engine/core/Utf8.h"
#include "foundation/QLJson.h"
#include "framework/app/AppSettings.h"
#include "tests/foundation/GameTest.h"
#include "text/LanguageManager.h"

namespace Quorlan::Velmora {
namespace {

using QLUtilsTest = GameTest;

TEST_F(QLUtilsTest, VersionsCompareFromTheLeft) {
    // Each is lower than the next.
    const char* const versions[] = {"0.7", "0.7.0", "0.7.0.5", "0.10", "1.2", "1.2.0", "1.2.3"};
    for (std::size_t i = 0; i < std::size(versions); ++i) {
        for (std::size_t j = 0; j < std::size(versions); ++j) {
            const int order = QLUtils::CompareAppVersions(versions[i], versions[j]);
            EXPECT_EQ((order > 0) - (order < 0), (i > j) - (i < j)) << versions[i] << " " << versions[j];
        }
    }
    EXPECT_EQ(QLUtils::CompareAppVersions("", Framework::AppSettings::version), 0);
    for (const char* const wrong : {"1", "1.", "1.x", "1.2.3.4.5", "1.-2", "."}) {
        EXPECT_THROW(QLUtils::CompareAppVersions(wrong, "1.0"), std::invalid_argument) << wrong;
    }
}

TEST_F(QLUtilsTest, PlayerNamesAreCutBetweenLetters) {
    ProvideFile("texts", "languages.json", R"([{"name": "English", "code": "en"}])");
    std::string names = "{";
    for (int i = 0; i <= 277; ++i) {
        names += (i > 0 ? "," : "") + ("\"DragonName/Name_" + std::to_string(i)) +
                 R"(": "\"Öööööööööööööööööööööööööö\"")";
    }
    ProvideFile("texts", "en.json", names + "}");
    LanguageManager::Initialize();
    EXPECT_EQ(Engine::Utf8::Decode(QLUtils::GenerateRandomPlayerName()), U"Ö" + std::u32string(19, U'ö'));
}

TEST_F(QLUtilsTest, TheFrameCounterTellsTheRate) {
    EXPECT_EQ(QLUtils::GetFramesPerSecond(), "");
    QLUtils::CreateFPSCounter();
    Step(60, 1 / 50.0f);
    EXPECT_EQ(QLUtils::GetFramesPerSecond(), "50.0");
}

TEST_F(QLUtilsTest, BadJsonGivesNothing) {
    using Numbers = std::vector<int>;
    EXPECT_EQ(QLJson::Deserialize<Numbers>(QLJson::Serialize(Numbers{1, 2}).value()), (Numbers{1, 2}));
    EXPECT_EQ(QLJson::Deserialize<Numbers>("[1, \"two\"]"), std::nullopt);
    EXPECT_EQ(QLJson::Deserialize<Numbers>("[1, "), std::nullopt);
    EXPECT_EQ(QLJson::Serialize(std::string("\xFF")), std::nullopt);
}

}  // namespace
}  // namespace Quorlan::Velmora
