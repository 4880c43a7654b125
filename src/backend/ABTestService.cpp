/*
 * Runs one A/B-test flow per start, from stored state through server answers to the program's
 * callbacks. Awake loads the test implementations, the last register time and the current test;
 * Start then finishes at once, asks for the status of the current test, or registers for a new
 * one. The answer handlers update m_currentInstance, store it and end in one of the Finish
 * methods, each of which calls bootFlowCompleted last. m_isABTestLoading marks a flow that is
 * still open, so that a late notify answer doesn't finish it a second time.
 */
#include "backend/ABTestService.h"

#include <any>

#include "backend/ABTestConsts.h"
#include "backend/AnalyticsService.h"
#include "framework/TimeUtils.h"
#include "framework/TypeNames.h"
#include "framework/app/QLApp.h"
#include "framework/context/Context.h"
#include "framework/errors/QLException.h"

namespace Quorlan::Velmora {

using namespace ABTestServiceConsts;
using Framework::QLApp;
using Framework::TimeUtils::GetEpochTimestamp;

namespace {

// ACCEPTED and REJECTED are sent to the server. ASSIGNED is kept locally: it marks a test whose
// acceptance the server has yet to confirm.
constexpr const char* k_accepted = "ACCEPTED";
constexpr const char* k_assigned = "ASSIGNED";
constexpr const char* k_rejected = "REJECTED";

// What is stored, in the words of the log.
constexpr const char* k_configuration = "ab test service configuration";
constexpr const char* k_instance = "test instance";
constexpr const char* k_history = "test instance history";

Framework::Context& ABTestContext() {
    return Framework::Context::GetInstance();
}

// T is also the type the setting is read as. Where a call leaves it out, the fallback decides:
// false reads a bool, k_timeout a float.
template <class T>
T Setting(const char* key, T fallback) {
    return ABTestContext().Get<T>(Config::NAME, key, std::move(fallback));
}

class ABTestServiceContextDef : public Framework::ISubContextDef {
  public:
    void Init() override {
        ABTestContext().PutData(Config::NAME, Config::KEY__SDK_VERSION, SDK_VERSION, false);
    }

    std::optional<std::string> Validate() const override {
        if (!ABTestContext().HasContext(Config::NAME))
            return std::string("Context ") + Config::NAME + "is missing.";
        // Problems are collected, not returned one by one, so a single message lists them all.
        std::string problems;
        if (Setting<std::string>(Config::KEY__SDK_VERSION, "").empty()) {
            problems += std::string("Missing:") + Config::KEY__SDK_VERSION + ",";
        }
        problems += Check<std::int64_t>(Config::KEY__REGISTER_TIME_LIMIT);
        problems += Check<bool>(Config::KEY__FORCE_DISABLE);
        problems += Check<ABTestImplementations>(Config::KEY__TEST_IMPLEMENTATIONS);
        if (problems.empty()) return std::nullopt;
        return std::string("Problem on context parameters : [") + Config::NAME + "]: " + problems;
    }

  private:
    /// A setting may be absent, but not of another type.
    template <class T>
    static std::string Check(const char* key) {
        const std::any value = ABTestContext().GetData(Config::NAME, key);
        // any_cast on a pointer gives null unless the type matches exactly, without conversions. A
        // time limit put in as a plain 32-bit int is therefore reported as
        // "Invalid:registertestcalltimelimit,".
        const bool isGood = !value.has_value() || std::any_cast<T>(&value);
        return isGood ? "" : std::string("Invalid:") + key + ",";
    }
};

std::string Now() {
    return std::to_string(GetEpochTimestamp());
}
std::string BuildNumber() {
    return std::to_string(QLApp::AppBuildNumber());
}

}  // namespace

ABTestService::ABTestService(ABTestCallbacks callbacks, std::unique_ptr<IABTestAPIAdapter> adapter)
    : AbstractService(std::make_unique<ABTestServiceContextDef>()),
      m_callbacks(std::move(callbacks)),
      m_adapter(std::move(adapter)) {
    // Checked once here, because the Finish methods call these functions without testing them, and
    // an empty std::function would throw in the middle of a flow.
    if (!m_callbacks.registerSuccess || !m_callbacks.registerError || !m_callbacks.exitTest ||
        !m_callbacks.bootFlowCompleted) {
        throw Framework::QLExceptionHelper::CreateException(
            Framework::QLCoreErrors::SDK_NOT_CONFIGURED_PROPERLY_TO_RUN, typeid(QLApp),
            {Framework::FullTypeName(typeid(ABTestService))});
    }
    // The three pointers start as null and are set nowhere else in this class. Awake already reads
    // through m_persistenceService, so they must be filled before it runs.
    DependsOn(m_persistenceService);
    DependsOn(m_userService);
    DependsOn(m_analyticsService);
}

void ABTestService::Awake() {
    for (const std::shared_ptr<ITestImpl>& test :
         Setting<ABTestImplementations>(Config::KEY__TEST_IMPLEMENTATIONS, {})) {
        // If two implementations share a slug, the later one in the list replaces the earlier.
        m_testImplMap[test->TestSlug()] = test;
    }
    // An adapter given to the constructor is kept. The default one is built only now because it
    // needs the timeout from the settings.
    if (!m_adapter) {
        m_adapter =
            std::make_unique<QuorlanABTestAPIAdapter>(std::make_unique<Framework::HttpAdapterEngineImpl>(
                std::make_shared<Framework::CoroutineContollerImpl>(),
                Setting(Config::KEY__TIMEOUT, Config::k_timeout)));
    }
    // Stays -1 when nothing usable is stored, which Start takes as "never called".
    m_lastRegisterCalledTimestamp =
        ABTestRecords::ReadLastRegisterCall(ReadStored(StoreKey::CONFIG, k_configuration));
    m_currentInstance = ABTestRecords::ReadInstance(ReadStored(StoreKey::INSTANCE, k_instance));
}

void ABTestService::Start() {
    // Set before anything else, since OnNotified ignores answers while it is false and a failed
    // notification would then not end the flow.
    m_isABTestLoading = true;
    if (Setting(Config::KEY__FORCE_DISABLE, false)) {
        Logger().Info("AB test service forced to disable by the application...");
        FinishSilently();
        return;
    }
    if (m_currentInstance) {
        Logger().Info(
            "User is already in an AB test, skipping AB Test service \"register\" API call. [TestKey:" +
            m_currentInstance->TestKey + " | VariantKey:" + m_currentInstance->VariantKey + "]");
        // Done before the server is asked, so events sent while waiting already name the test. A
        // test that is only assigned is not named yet.
        if (IsAccepted()) SetAnalyticsPayload();
        GetTestStatus();
        return;
    }
    const std::int64_t limit = Setting(Config::KEY__REGISTER_TIME_LIMIT, Config::k_registerTimeLimit);
    // Seconds left until the next call is allowed. With a last call at 100000, the limit 43200 and
    // the time now 110000, it is 33200, so the call is skipped; from 143200 on it is zero or less
    // and Register runs.
    const std::int64_t wait = m_lastRegisterCalledTimestamp + limit - GetEpochTimestamp();
    if (m_lastRegisterCalledTimestamp != -1 && wait > 0) {
        Logger().Info("AB test register call is throttled (for another " + std::to_string(wait) +
                      " seconds)...");
        FinishSilently();
        return;
    }
    Register();
}

// Answers may still be on their way, so everything they need stays.
void ABTestService::Destroy() {
    m_isABTestLoading = m_isABTestLoaded = false;
}

ABTestRequest ABTestService::MakeRequest() const {
    return {QLApp::AppID(), QLApp::AppVersion(), QLApp::PlatformStr(), m_userService->GetUserID()};
}

void ABTestService::Register() {
    // Read here for the log alone; HasImplementationFor reads the setting again when the answer
    // arrives.
    const bool isStrict = Setting(Config::KEY__TEST_IMPLEMENTATION_POLICY, EnumTestImplPolicy::STRICT) ==
                          EnumTestImplPolicy::STRICT;
    Logger().Info(
        std::string("User is not in an AB test, calling AB Test service \"register\" API call! [SDK Test "
                    "Implementaiton policy: ") +
        (isStrict ? "STRICT" : "WEAK") + "]");
    // Counted from the call, whatever its answer, and so written before it.
    m_lastRegisterCalledTimestamp = GetEpochTimestamp();
    // Stored as well as kept in memory, so the limit also holds after a restart of the program.
    Store(StoreKey::CONFIG, k_configuration,
          ABTestRecords::WriteLastRegisterCall(m_lastRegisterCalledTimestamp));
    // The handlers capture this without owning it, so the service must outlive every answer. The
    // same goes for the two calls below.
    m_adapter->Register(
        {MakeRequest(), m_userService->IsFirstInstall() ? "NEW_USER" : "EXISTING_USER"},
        [this](const RegisterResponse& response, const std::string& raw) {
            Logger().Info("Register API call returned SUCCESS. [" + raw + "]");
            OnRegistered(response);
        },
        [this](const ABTestErrorResponse& error, const std::string& raw) {
            Logger().Info("Register API call returned ERROR. [" + raw + "]");
            FinishWithError(error.ErrorCode, error.ErrorMessage);
        });
}

void ABTestService::NotifyStatus(const std::string& testKey, const char* status,
                                 std::optional<std::string> reason) {
    m_adapter->NotifyStatus(
        {MakeRequest(), testKey, status, std::move(reason)},
        [this](const NotifyStatusResponse& response, const std::string& raw) {
            Logger().Info("NotifyStatus API call returned SUCCESS. [" + raw + "]");
            OnNotified(response);
        },
        [this](const ABTestErrorResponse&, const std::string& raw) {
            Logger().Info("NotifyStatus API call returned ERROR. [" + raw + "]");
            // After a rejection the flow has already ended, and finishing again would call
            // bootFlowCompleted twice. For an acceptance that failed, the stored test stays
            // ASSIGNED and the next start can try again.
            if (m_isABTestLoading) FinishSilently();
        });
}

// Needs a current test, because the key is read without a check; Start calls it only when there is
// one.
void ABTestService::GetTestStatus() {
    m_adapter->GetTestStatus(
        {MakeRequest(), m_currentInstance->TestKey},
        [this](const GetTestStatusResponse& response, const std::string& raw) {
            Logger().Info("GetTestStatus API call returned SUCCESS. [" + raw + "]");
            OnTestStatus(response);
        },
        [this](const ABTestErrorResponse&, const std::string& raw) {
            Logger().Info("GetTestStatus API call returned ERROR. [" + raw + "]");
            if (IsAccepted()) SetAnalyticsPayload();
            FinishSilently();
        });
}

// Checks the offered test in order: status, implementation, variant data. Only a test that passes
// all three becomes the current one, so a rejected offer leaves nothing stored, and the next start
// registers again once the time limit allows.
void ABTestService::OnRegistered(const RegisterResponse& response) {
    const ABTestInstanceData& test = response.TestData;
    if (response.ResponseStatus != "ok") {
        Reject(test.TestKey, ClientErrorCodes::INVALID_JSON, "INVALID_JSON");
        return;
    }
    if (!HasImplementationFor(test.TestSlug)) {
        Reject(test.TestKey, ClientErrorCodes::NO_CLIENT_TEST_INSTANCE_IMPL, "NO_CLIENT_TEST_INSTANCE_IMPL");
        return;
    }
    if (test.VariantData.empty()) {
        Reject(test.TestKey, ClientErrorCodes::INVALID_VARIANT, "INVALID_VARIANT");
        return;
    }
    m_currentInstance = test;
    // The client's own time, version and build replace whatever the server sent in these members.
    m_currentInstance->RegisterTimestamp = Now();
    m_currentInstance->RegisterAppVersion = QLApp::AppVersion();
    m_currentInstance->RegisterBuildNumber = BuildNumber();
    // The server already counts the player in, so no notification is needed and the flow ends
    // here.
    if (IsAccepted()) {
        StoreInstance();
        FinishWithSuccess();
        return;
    }
    // Stored before the server is told. If the program ends before the answer, the next start
    // finds an ASSIGNED test, asks for its status and, if that is "PUBLISHED", sends the
    // acceptance again.
    m_currentInstance->TestInstanceStatus = k_assigned;
    StoreInstance();
    NotifyStatus(test.TestKey, k_accepted, std::nullopt);
}

// The flow ends first and the server is told afterwards, so the program doesn't wait for that
// answer, and OnNotified drops it because loading is over. Without a test key there is nothing to
// name, and the server isn't told.
void ABTestService::Reject(const std::string& testKey, int errorCode, const char* reason) {
    FinishWithError(errorCode, reason);
    if (!testKey.empty()) NotifyStatus(testKey, k_rejected, reason);
}

void ABTestService::OnNotified(const NotifyStatusResponse& response) {
    if (!m_isABTestLoading) return;
    // All parts must agree: an "ok" for another test or with another instance status doesn't
    // confirm this one. The test then stays ASSIGNED in storage.
    const bool isConfirmed = m_currentInstance && response.ResponseStatus == "ok" &&
                             response.TestKey == m_currentInstance->TestKey &&
                             response.TestInstanceStatus == k_accepted;
    if (!isConfirmed) {
        FinishSilently();
        return;
    }
    m_currentInstance->TestInstanceStatus = k_accepted;
    // Storage and member are updated before the handlers run, so they see an accepted test.
    StoreInstance();
    if (ITestImpl* test = ImplementationOf(*m_currentInstance))
        test->RegisterSuccessHandler(*m_currentInstance);
    FinishWithSuccess();
}

// Handles the status of a test from an earlier start. "ABORTED" and "USERS_RELEASED" take the
// player out, "PUBLISHED" resends an acceptance still open, and all else keeps the test and ends
// silently.
void ABTestService::OnTestStatus(const GetTestStatusResponse& response) {
    const std::string& status = response.TestStatus;
    if (status == "ABORTED" || status == "USERS_RELEASED") {
        LeaveTest(status);
        return;
    }
    if (status == "PUBLISHED" && m_currentInstance->TestInstanceStatus == k_assigned) {
        NotifyStatus(m_currentInstance->TestKey, k_accepted, std::nullopt);
        return;
    }
    // A published test that is accepted was already named to analytics in Start. With another
    // status, even a test that is only assigned is named here.
    if (status != "PUBLISHED") SetAnalyticsPayload();
    FinishSilently();
}

void ABTestService::LeaveTest(const std::string& status) {
    Logger().Info("Test this user currently in changed status to " + status +
                  ". So releasing user from test \"" + m_currentInstance->TestKey + "\"");
    ClearAnalyticsPayload();
    // A copy, because MoveCurrentTestToHistory resets m_currentInstance while the exit handlers
    // still need the slug and the key.
    const ABTestInstanceData left = *m_currentInstance;
    MoveCurrentTestToHistory();
    FinishWithExitTest(left);
}

bool ABTestService::IsAccepted() const {
    return m_currentInstance && m_currentInstance->TestInstanceStatus == k_accepted;
}

bool ABTestService::HasImplementationFor(const std::string& slug) const {
    const EnumTestImplPolicy policy =
        Setting(Config::KEY__TEST_IMPLEMENTATION_POLICY, EnumTestImplPolicy::STRICT);
    // WEAK lets any slug through, even an empty one. STRICT needs a slug that is in the map filled
    // by Awake.
    return policy == EnumTestImplPolicy::WEAK || (!slug.empty() && m_testImplMap.contains(slug));
}

ITestImpl* ABTestService::ImplementationOf(const ABTestInstanceData& instance) const {
    const auto found = m_testImplMap.find(instance.TestSlug);
    // Null is a normal result, for instance under the WEAK policy, so callers must check it. The
    // map keeps ownership.
    return found == m_testImplMap.end() || instance.TestSlug.empty() ? nullptr : found->second.get();
}

std::string ABTestService::ReadStored(const char* key, const char* what) const {
    std::string text = m_persistenceService->GetString(key);
    if (!text.empty()) Logger().Info(std::string("Local persisted ") + what + " data read [" + text + "]");
    return text;
}

void ABTestService::Store(const char* key, const char* what, const std::string& text) {
    m_persistenceService->SetString(key, text);
    Logger().Info(std::string("Local persisted ") + what + " data updated [" + text + "]");
}

void ABTestService::StoreInstance() {
    Store(StoreKey::INSTANCE, k_instance, ABTestRecords::WriteInstance(m_currentInstance));
}

void ABTestService::MoveCurrentTestToHistory() {
    std::vector<ABTestInstanceHistoryData> history =
        ABTestRecords::ReadHistory(ReadStored(StoreKey::HISTORY, k_history));
    // The entry copies what it needs from the current test, so it must be made before the reset
    // below.
    history.emplace_back(*m_currentInstance, Now(), QLApp::AppVersion(), BuildNumber());
    m_currentInstance.reset();
    // With no current test this writes "null", which the next Awake reads as none.
    StoreInstance();
    Store(StoreKey::HISTORY, k_history, ABTestRecords::WriteHistory(history));
}

void ABTestService::SetAnalyticsPayload() {
    auto* analytics = dynamic_cast<AnalyticsService*>(m_analyticsService);
    // Does nothing without a current test, or when the analytics service is of another class, for
    // which the cast gives null.
    if (!m_currentInstance || !analytics) return;
    // The lambdas hold their own copies of the keys, so they stay valid after m_currentInstance is
    // reset.
    analytics->AddConfigFromContext("test_key", [key = m_currentInstance->TestKey] { return key; });
    analytics->AddConfigFromContext("variant_key", [key = m_currentInstance->VariantKey] { return key; });
}

void ABTestService::ClearAnalyticsPayload() {
    auto* analytics = dynamic_cast<AnalyticsService*>(m_analyticsService);
    if (!analytics) return;
    analytics->RemoveConfigFromContext("test_key");
    analytics->RemoveConfigFromContext("variant_key");
}

// Runs before the callbacks in every Finish method, so a callback that asks finds the service
// loaded and no longer loading.
void ABTestService::EndFlow(const char* how) {
    m_isABTestLoading = false;
    m_isABTestLoaded = true;
    Logger().Info(std::string("Finishing AB Test flow with ") + how);
}

void ABTestService::FinishSilently() {
    EndFlow("silently");
    m_callbacks.bootFlowCompleted();
}

void ABTestService::FinishWithSuccess() {
    // Needs a current test, which is dereferenced below. Analytics is set up first, so events sent
    // from the callbacks already name the test.
    SetAnalyticsPayload();
    EndFlow("success");
    m_callbacks.registerSuccess(*m_currentInstance);
    m_callbacks.bootFlowCompleted();
}

void ABTestService::FinishWithError(int errorCode, const std::string& errorMessage) {
    EndFlow("error");
    m_callbacks.registerError(errorCode, errorMessage);
    m_callbacks.bootFlowCompleted();
}

void ABTestService::FinishWithExitTest(const ABTestInstanceData& left) {
    EndFlow("exit test");
    // The test's own handler, if there is one, runs before the program's general callback. By now
    // the test is in the history and GetRegisteredTest gives null.
    if (ITestImpl* test = ImplementationOf(left)) test->ExitTestHandler(left.TestKey);
    m_callbacks.exitTest(left.TestKey);
    m_callbacks.bootFlowCompleted();
}

}  // namespace Quorlan::Velmora
