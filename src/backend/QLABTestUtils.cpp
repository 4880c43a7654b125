/*
 * Copies the variables of an A/B test into the game's settings. On entering a test, its values go
 * both to the persistent store and to the settings context; at a later start the stored values are
 * read back into the context. A table links a test's variable names to setting keys and types, and
 * both directions walk it, so a new setting normally needs just one more row. The initial gem
 * amount is handled apart, because it may be absent.
 */
#include "backend/QLABTestUtils.h"

#include <algorithm>
#include <cctype>
#include <optional>
#include <string>
#include <string_view>

#include "backend/ABTestService.h"
#include "foundation/Numbers.h"
#include "framework/context/Context.h"
#include "framework/logging/QLLogger.h"
#include "game/QLServices.h"
#include "game/VelmoraAppConfig.h"

namespace Quorlan::Velmora {

namespace {

enum class SettingType { Int, Bool };

// One key serves for the store and the context alike. The type picks the setter and the getter, so
// changing it for an existing key would read a value back as another type than it was written.
struct Setting {
    std::string_view variable;
    const char* key;
    SettingType type;
};

// Not in the table below: a row there would turn a missing or unreadable amount into a number and
// so override the context's own.
constexpr const char* k_initialGems = "sttg/initialgemamount";
constexpr const char* k_tessel = "sttg/tesselenabled";

/// Read back at every start.
constexpr Setting k_settings[] = {
    {"sp_enabled", "sttg/starterpackenabled", SettingType::Bool},
    {"pl_enabled", "sttg/premiumlandenabled", SettingType::Bool},
    {"ln_enabled", "sttg/localnotifenabled", SettingType::Bool},
    {"rv_enabled", "sttg/rewardedenabled", SettingType::Bool},
    {"abonus_enabled", "sttg/alarmbonusenabled", SettingType::Bool},
    {"retention_chests_enabled", "sttg/retentionchestsenabled", SettingType::Bool},
    {"dq_enabled", "sttg/questenabled", SettingType::Bool},
    {"timed_bundle_chests_enabled", "sttg/timedchestbundlesenabled", SettingType::Bool},
    {"premium_timed_bundle_chests_state", "sttg/premiumtimedbundlecheststate", SettingType::Int},
    {"challenge_levels_enabled", "sttg/challengelevelsenabled", SettingType::Bool},
    {"premium_land_2_state", "sttg/premiumland2state", SettingType::Int},
    {"premium_shop_2_state", "sttg/premiumshop2state", SettingType::Int},
    {"challenge_version_2", "sttg/challengeversion2", SettingType::Int},
    {"dragon_sleeping_variant", "sttg/dragonsleepingversion", SettingType::Int},
    {"local_chest_merge_variant", "sttg/lockedchestmerge", SettingType::Int},
    {"purple_star_drop_rate", "sttg/purplestardroprate", SettingType::Int},
};

/// Only for the run in which the test is entered.
constexpr Setting k_remoteBundles{"remote_bundles_enabled", "remote_bundles_enabled", SettingType::Bool};

void PutInt(const char* key, int value) {
    Framework::Context::GetInstance().PutData(VelmoraAppConfig::k_settingsContext, key, value, true);
}
void PutBool(const char* key, bool value) {
    Framework::Context::GetInstance().PutData(VelmoraAppConfig::k_settingsContext, key, value, true);
}

// The store keeps the value for later starts, the context makes it count in this run.
void StoreInt(const char* key, int value) {
    QLServices::GetDB().SetInt(key, value, true);
    PutInt(key, value);
}
void StoreBool(const char* key, bool value) {
    QLServices::GetDB().SetBool(key, value, true);
    PutBool(key, value);
}

// Compares the whole text, ignoring case: "True" and "TRUE" are true, while "1", "yes", "true "
// and an empty text are false. The four-iterator form of std::equal also makes texts of different
// length unequal.
bool IsTrue(std::string_view text) {
    constexpr std::string_view k_true = "true";
    // The cast matters because std::tolower is undefined for negative char values other than EOF.
    return std::equal(text.begin(), text.end(), k_true.begin(), k_true.end(),
                      [](char a, char b) { return std::tolower(static_cast<unsigned char>(a)) == b; });
}

/// What doesn't parse counts as 0 or false.
void Store(const Setting& setting, const std::string& value) {
    if (setting.type == SettingType::Bool) {
        StoreBool(setting.key, IsTrue(value));
    } else {
        // For premium_land_2_state, "2" stores 2 and "abc" stores 0, replacing what was there.
        StoreInt(setting.key, Numbers::ParseInt(value).value_or(0));
    }
}

void StoreVariable(const std::string& name, const std::string& value) {
    if (name == "initial_gem_amount") {
        // Unlike the table's settings, an amount that doesn't parse is dropped and an earlier one
        // stays: "500" stores 500, "many" changes nothing.
        if (const auto amount = Numbers::ParseInt(value)) StoreInt(k_initialGems, *amount);
        return;
    }
    if (name == k_remoteBundles.variable) Store(k_remoteBundles, value);
    // Names must match exactly, and a variable without a row is ignored.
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
    // Null when no test is registered; store and context then stay as they are.
    if (const ABTestInstanceData* test = QLServices::GetABTestService().GetRegisteredTest()) {
        for (const auto& [name, value] : test->VariandDataAsDict()) {
            if (name.empty()) continue;
            // A variable can come without a value, and its setting then keeps what it had.
            if (value) StoreVariable(name, *value);
            StoreBool(k_tessel, false);
        }
    }
    Logger().Info("Persisting ABTest configuration on Register success and loading it to Context completed.");
}

void QLABTestUtils::ReadPersistedABTestConfigToContext() {
    Logger().Info("Reading persisted ABTest configuration to Context.");
    const Framework::IPersistencyService& store = QLServices::GetDB();
    for (const Setting& setting : k_settings) {
        // Must mirror the choice in Store, so that a key is read as the type it was written with.
        if (setting.type == SettingType::Bool) {
            PutBool(setting.key, store.GetBool(setting.key));
        } else {
            PutInt(setting.key, store.GetInt(setting.key));
        }
    }
    StoreBool(k_tessel, false);
    // Here -1 stands for no stored amount. With 500 in the store the context gets 500; with
    // nothing there, the context's own amount is left alone.
    if (const int gems = store.GetInt(k_initialGems, -1); gems != -1) PutInt(k_initialGems, gems);
    Logger().Info("Reading persisted ABTest configuration to Context completed.");
}

}  // namespace Quorlan::Velmora
