#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "backend/ABTestApi.h"
#include "framework/services/AbstractService.h"
#include "framework/services/IAnalyticsService.h"
#include "framework/services/IUserService.h"
#include "framework/storage/IPersistencyService.h"

namespace Quorlan::Velmora {

/// Whether a test is accepted that no ITestImpl of ours knows.
enum class EnumTestImplPolicy { WEAK, STRICT };

/// What this program does for one test.
class ITestImpl {
  public:
    virtual ~ITestImpl() = default;
    /// The test's name on the server.
    virtual std::string TestSlug() const = 0;
    virtual void RegisterSuccessHandler(const ABTestInstanceData& instance) = 0;
    virtual void ExitTestHandler(const std::string& testKey) = 0;
};

using ABTestImplementations = std::vector<std::shared_ptr<ITestImpl>>;

class IABTestService : public Framework::IService {
  public:
    /// None while the player is in no test.
    virtual const ABTestInstanceData* GetRegisteredTest() const = 0;
    virtual bool IsInABTest() const = 0;
    virtual bool IsABTestLoading() const = 0;
    virtual bool IsABTestLoaded() const = 0;
};

/// All four are required.
struct ABTestCallbacks {
    std::function<void(const ABTestInstanceData&)> registerSuccess;
    std::function<void(int errorCode, const std::string& errorMessage)> registerError;
    std::function<void(const std::string& testKey)> exitTest;
    /// Ends every start of the service, whatever happened.
    std::function<void()> bootFlowCompleted;
};

/// Finds out, once a start, whether the player takes part in a test: one who does is checked, one who doesn't
/// asks to be let in, at most once in twelve hours.
class ABTestService : public Framework::AbstractService, public IABTestService {
  public:
    /// Throws a QLException when a callback is missing. Without an adapter it speaks to the real server.
    explicit ABTestService(ABTestCallbacks callbacks, std::unique_ptr<IABTestAPIAdapter> adapter = nullptr);

    const ABTestInstanceData* GetRegisteredTest() const override {
        return m_currentInstance ? &*m_currentInstance : nullptr;
    }
    bool IsInABTest() const override { return m_currentInstance && !m_currentInstance->TestKey.empty(); }
    bool IsABTestLoading() const override { return m_isABTestLoading; }
    bool IsABTestLoaded() const override { return m_isABTestLoaded; }

    void Awake() override;
    void Start() override;
    void Destroy() override;

  private:
    ABTestRequest MakeRequest() const;
    void Register();
    void NotifyStatus(const std::string& testKey, const char* status, std::optional<std::string> reason);
    void GetTestStatus();

    void OnRegistered(const RegisterResponse& response);
    void OnNotified(const NotifyStatusResponse& response);
    void OnTestStatus(const GetTestStatusResponse& response);
    /// Tells the server why we don't take the test, then ends with an error.
    void Reject(const std::string& testKey, int errorCode, const char* reason);
    void LeaveTest(const std::string& status);

    bool IsAccepted() const;
    bool HasImplementationFor(const std::string& slug) const;
    ITestImpl* ImplementationOf(const ABTestInstanceData& instance) const;
    std::string ReadStored(const char* key, const char* what) const;
    void Store(const char* key, const char* what, const std::string& text);
    void StoreInstance();
    void MoveCurrentTestToHistory();
    /// From now on every analytics event names the test.
    void SetAnalyticsPayload();
    void ClearAnalyticsPayload();

    /// Each start ends in one of these.
    void FinishSilently();
    void FinishWithSuccess();
    void FinishWithError(int errorCode, const std::string& errorMessage);
    void FinishWithExitTest(const ABTestInstanceData& left);
    void EndFlow(const char* how);

    ABTestCallbacks m_callbacks;
    std::unique_ptr<IABTestAPIAdapter> m_adapter;
    Framework::IPersistencyService* m_persistenceService = nullptr;
    Framework::IUserService* m_userService = nullptr;
    Framework::IAnalyticsService* m_analyticsService = nullptr;
    std::map<std::string, std::shared_ptr<ITestImpl>> m_testImplMap;
    std::optional<ABTestInstanceData> m_currentInstance;
    std::int64_t m_lastRegisterCalledTimestamp = -1;
    bool m_isABTestLoading = false;
    bool m_isABTestLoaded = false;
};

}  // namespace Quorlan::Velmora
