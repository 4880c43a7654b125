#pragma once

#include "framework/services/AbstractService.h"
#include "framework/services/IUserService.h"
#include "framework/storage/IPersistencyService.h"

namespace Quorlan::Framework::inline Services::inline User {

namespace UserServiceConsts {

inline constexpr const char* SDK_VERSION = "2.0.4";
inline constexpr const char* PERSISTENCY__USER_ID_KEY = "userService_UserId";

}  // namespace UserServiceConsts

class UserService : public AbstractService, public IUserService {
  public:
    /// The device's own identifier by default.
    UserService();
    explicit UserService(std::string deviceIdentifier);

    std::string GetUserID() override;
    std::string GetIDFA() override { return ""; }
    bool IsFirstInstall() override { return m_firstInstallFlag; }
    std::string GetGeneratedUserID() override;

    void Awake() override {}
    void Start() override;
    void Destroy() override {}

  private:
    std::string GenerateUserId() const;
    void ReadOrMakeUserId();

    std::string m_deviceIdentifier;
    std::string m_userID;
    std::string m_generatedUserID;
    bool m_firstInstallFlag = false;
    IPersistencyService* m_dataStoreProvider = nullptr;
};

}  // namespace Quorlan::Framework::inline Services::inline User
