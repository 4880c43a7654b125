#include "start/QLABTestUtils.h"

#include <algorithm>
#include <cctype>
#include <optional>
#include <string>
#include <string_view>

#include "backend/ABTestService.h"
#include "backend/QLServices.h"
#include "economy/ChaliceTestManager.h"
#include "foundation/Numbers.h"
#include "foundation/VLConsts.h"
#include "foundation/VelmoraAppConfig.h"
#include "framework/context/Context.h"
#include "framework/logging/QLLogger.h"
#include "game/Game.h"
#include "ui/hud/InLevel_UIEventHandler.h"

namespace Quorlan::Velmora {

using namespace VLConsts;

namespace {

enum class SettingType { Int, Bool };

struct Setting {
    std::string_view variable;
    const char* key;
    SettingType type;
};

/// Read back at every start.
constexpr Setting k_settings[] = {
    {AB_TEST_KEY__STARTER_PACK_ENABLED, SETTINGS__KEY__STARTER_PACK_ENABLED, SettingType::Bool},
    {AB_TEST_KEY__PREMIUM_LAND_ENABLED, SETTINGS__KEY__PREMIUM_LAND_ENABLED, SettingType::Bool},
    {AB_TEST_KEY__LOCAL_NOTIF_ENABLED, SETTINGS__KEY__LOCAL_NOTIF_ENABLED, SettingType::Bool},
    {AB_TEST_KEY__REWARDED_VIDEO_ENABLED, SETTINGS__KEY__REWARDED_VIDEO_ENABLED, SettingType::Bool},
    {AB_TEST_KEY__ALARM_BONUSES_ENABLED, SETTINGS__KEY__ALARM_BONUSES_ENABLED, SettingType::Bool},
    {AB_TEST_KEY__RETENTION_CHESTS_ENABLED, SETTINGS__KEY__RETENTION_CHESTS_ENABLED, SettingType::Bool},
    {AB_TEST_KEY__QUEST_ENABLED, SETTINGS__KEY__QUEST_ENABLED, SettingType::Bool},
    {AB_TEST_KEY__TIMED_BUNDLES_ENABLED, SETTINGS__KEY__TIMED_BUNDLES_ENABLED, SettingType::Bool},
    {AB_TEST_KEY__PREMIUM_TIMED_BUNDLE_CHESTS_STATE, SETTINGS__KEY__PREMIUM_TIMED_BUNDLE_CHESTS_STATE,
     SettingType::Int},
    {AB_TEST_KEY__CHALLENGE_LEVELS_ENABLED, SETTINGS__KEY__CHALLENGE_LEVELS_ENABLED, SettingType::Bool},
    {AB_TEST_KEY__PREMIUM_LAND_2_STATE, SETTINGS__KEY__PREMIUM_LAND_2_STATE, SettingType::Int},
    {AB_TEST_KEY__PREMIUM_SHOP_2_STATE, SETTINGS__KEY__PREMIUM_SHOP_2_STATE, SettingType::Int},
    {AB_TEST_KEY__CHALLENGE_VERSION_2, SETTINGS__KEY__CHALLENGE_LEVEL_2_VARIANT, SettingType::Int},
    {AB_TEST_KEY__DRAGON_SLEEPING_VARIANT, SETTINGS__KEY__DRAGON_SLEEPING_VARIANT, SettingType::Int},
    {AB_TEST_KEY__LOCKED_CHEST_MERGE_VARIANT, SETTINGS__KEY__LOCKED_CHEST_MERGE_VARIANT, SettingType::Int},
    {AB_TEST_KEY__PURPLE_STAR_DROP_RATE, SETTINGS__KEY__PURPLE_STAR_DROP_RATE, SettingType::Int},
};

/// Only for the run in which the test is entered.
constexpr Setting k_remoteBundles{AB_TEST_KEY__REMOTE_TIMED_BUNDLES_ENABLED,
                                  AB_TEST_KEY__REMOTE_TIMED_BUNDLES_ENABLED, SettingType::Bool};

void PutInt(const char* key, int value) {
    Framework::Context::GetInstance().PutData(VelmoraAppConfig::k_settingsContext, key, value, true);
}
void PutBool(const char* key, bool value) {
    Framework::Context::GetInstance().PutData(VelmoraAppConfig::k_settingsContext, key, value, true);
}

void PutChaliceData() {
    Framework::Context::GetInstance().PutData(VelmoraAppConfig::k_settingsContext,
                                              SETTINGS__KEY__CHALICE_DATA,
                                              ChaliceTestManager::GetChaliceData(), true);
}

void StoreInt(const char* key, int value) {
    QLServices::GetDB().SetInt(key, value, true);
    PutInt(key, value);
}
void StoreBool(const char* key, bool value) {
    QLServices::GetDB().SetBool(key, value, true);
    PutBool(key, value);
}

bool IsTrue(std::string_view text) {
    constexpr std::string_view k_true = "true";
    return std::equal(text.begin(), text.end(), k_true.begin(), k_true.end(),
                      [](char a, char b) { return std::tolower(static_cast<unsigned char>(a)) == b; });
}

/// What doesn't parse counts as 0 or false.
void Store(const Setting& setting, const std::string& value) {
    if (setting.type == SettingType::Bool) {
        StoreBool(setting.key, IsTrue(value));
    } else {
        StoreInt(setting.key, Numbers::ParseInt(value).value_or(0));
    }
}

void StoreVariable(const std::string& name, const std::string& value) {
    if (name == AB_TEST_KEY__INITIAL_GEM_AMOUNT) {
        if (const auto amount = Numbers::ParseInt(value))
            StoreInt(SETTINGS__KEY__INITIAL_GEM_AMOUNT, *amount);
        return;
    }
    if (name == AB_TEST_KEY__CHALICE_DATA) {
        ChaliceTestManager::SetChaliceData(value);
        PutChaliceData();
    }
    if (name == k_remoteBundles.variable) Store(k_remoteBundles, value);
    for (const Setting& setting : k_settings) {
        if (name == setting.variable) Store(setting, value);
    }
}

Framework::LogWriter Logger() {
    return Framework::QLLogger::GetLogWriter("QLABTestUtils");
}

}  // namespace

void QLABTestUtils::PersistAndLoadToContextABTestConfigOnRegisterSuccess() {
    Logger().Info("Persisting ABTest configuration on Register success and loading it to Context.");
    if (const ABTestInstanceData* test = QLServices::GetABTestService().GetRegisteredTest()) {
        for (const auto& [name, value] : test->VariandDataAsDict()) {
            if (name.empty()) continue;
            if (value) StoreVariable(name, *value);
            StoreBool(SETTINGS__KEY__TESSEL_ENABLED, false);
        }
    }
    // The answer may find the player in his camp.
    if (Game::GameState == GameStateID::InLevel && Game::InAHomeArea() && InLevel_UIEventHandler::Exists())
        InLevel_UIEventHandler::Instance()->ShowHowDragonsSleep();
    Logger().Info("Persisting ABTest configuration on Register success and loading it to Context completed.");
}

void QLABTestUtils::ReadPersistedABTestConfigToContext() {
    Logger().Info("Reading persisted ABTest configuration to Context.");
    const Framework::IPersistencyService& store = QLServices::GetDB();
    for (const Setting& setting : k_settings) {
        if (setting.type == SettingType::Bool) {
            PutBool(setting.key, store.GetBool(setting.key));
        } else {
            PutInt(setting.key, store.GetInt(setting.key));
        }
    }
    StoreBool(SETTINGS__KEY__TESSEL_ENABLED, false);
    if (ChaliceTestManager::HasChaliceData()) PutChaliceData();
    if (const int gems = store.GetInt(SETTINGS__KEY__INITIAL_GEM_AMOUNT, -1); gems != -1)
        PutInt(SETTINGS__KEY__INITIAL_GEM_AMOUNT, gems);
    Logger().Info("Reading persisted ABTest configuration to Context completed.");
}

}  // namespace Quorlan::Velmora
