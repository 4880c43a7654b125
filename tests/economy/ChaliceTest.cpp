#include "economy/ChaliceTestManager.h"

#include "backend/QLServices.h"
#include "economy/Currencies.h"
#include "foundation/Globals.h"
#include "foundation/VelmoraAppConfig.h"
#include "tests/backend/ServiceTest.h"

namespace Quorlan::Velmora {
namespace {

using ChaliceTest = ServiceTest;

TEST_F(ChaliceTest, ATestChangesOnlyWhatItNamesAndIsRememberedForTheNextStarts) {
    const auto start = [] {
        QLServices::Init();
        Globals::CurrencyBaseStorageAmounts.Item(CurrencyID::Energy, 30);
    };
    start();
    EXPECT_EQ(ChaliceTestManager::GetChaliceCap(), 30);
    EXPECT_EQ(ChaliceTestManager::GetChaliceStartingCount(), 38);

    ChaliceTestManager::SetChaliceData(
        R"({"chaliceCap": 40, "startingChaliceCount": null, "chaliceRefreshDurationSeconds": 0,
            "chaliceCostByLevelId": {"a": 3}})");
    for (const char* nonsense : {"", "12", "\"text\"", "{", "{\"chaliceCap\": \"many\"}"})
        ChaliceTestManager::SetChaliceData(nonsense);
    Restart();
    start();
    EXPECT_EQ(ChaliceTestManager::GetChaliceCap(), 40);
    EXPECT_EQ(ChaliceTestManager::GetChaliceStartingCount(), 38);
    EXPECT_EQ(ChaliceTestManager::GetChaliceRefreshDurationInSeconds(300), 1) << "never in no time";
    EXPECT_EQ(ChaliceTestManager::GetChaliceCostForLevel("a", 5), 3);
    EXPECT_EQ(ChaliceTestManager::GetChaliceCostForLevel("b", 5), 5);
    EXPECT_TRUE(VelmoraAppConfig::CUSTOM_CHALICE_DATA());
    Currencies::Init();
    EXPECT_EQ(Currencies::CurrencyCaps.Item(CurrencyID::Energy), 40);
}

}  // namespace
}  // namespace Quorlan::Velmora
