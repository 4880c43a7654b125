#include "framework/services/UserService.h"

#include "engine/native/NativeServices.h"
#include "framework/BuildSettings.h"
#include "framework/Cryptography.h"
#include "framework/app/CoreAppContext.h"
#include "framework/context/Context.h"

namespace Quorlan::Framework::inline Services::inline User {

namespace {

/// Empty when the device has none. Only a digest of it may leave the device.
std::string DigestOfDevice() {
    const std::string device = Engine::Native::TheServices().device->Identifier();
    return device.empty() ? "" : MD5Tool::CalculateMD5Hash("velmora:" + device);
}

/// Tells one id from another in the log without giving it away.
std::string ForLog(const std::string& id) {
    return MD5Tool::CalculateMD5Hash("log:" + id).substr(0, 8);
}

bool IsSetting(const char* name, const std::string& value) {
    return !value.empty() && value == BuildSettings::Get(name);
}

}  // namespace

UserService::UserService() : UserService(DigestOfDevice()) {}

UserService::UserService(std::string deviceIdentifier) : m_deviceIdentifier(std::move(deviceIdentifier)) {
    DependsOn(m_dataStoreProvider);
}

std::string UserService::GetUserID() {
    if (m_userID.empty()) m_userID = GenerateUserId();
    return m_userID;
}

std::string UserService::GetGeneratedUserID() {
    if (m_generatedUserID.empty()) m_generatedUserID = GenerateUserId();
    return m_generatedUserID;
}

void UserService::Start() {
    Logger().Info("UserID generation for user_id_sync event -- START");
    m_generatedUserID = GenerateUserId();
    Logger().Info("UserID generation for user_id_sync event -- END");
    ReadOrMakeUserId();
    ContextBuilder::Create()
        .BeginContext(CoreAppConsts::Context::NAME)
        .PutData(CoreAppConsts::Context::KEY__USER_ID, m_userID, false);
}

std::string UserService::GenerateUserId() const {
    const bool isBlocked = m_deviceIdentifier.empty() || IsSetting("BlockedDeviceId", m_deviceIdentifier);
    if (isBlocked) {
        Logger().Info("Device id is blacklisted not using for user id generation [deviceID:" +
                      ForLog(m_deviceIdentifier) + "]");
    }
    const std::string id = MD5Tool::CalculateMD5Hash(isBlocked ? Guid::New() : m_deviceIdentifier);
    Logger().Info("Generated Id for user: " + ForLog(id));
    return id;
}

void UserService::ReadOrMakeUserId() {
    const StoreKey key = UserServiceConsts::PERSISTENCY__USER_ID_KEY;
    m_firstInstallFlag = !m_dataStoreProvider->HasKey(key);
    m_userID = m_dataStoreProvider->GetString(key);
    if (!m_firstInstallFlag) {
        Logger().Info("User found in data storage. Reading userId from database: " + ForLog(m_userID));
    }
    const bool isDuplicate = IsSetting("KnownDuplicateUserId", m_userID);
    if (m_userID.empty() || isDuplicate) {
        const std::string old = m_userID;
        m_userID = GenerateUserId();
        Logger().Info(isDuplicate
                          ? "User id is in known duplicate user id's map, so regenerating [oldUserId:" +
                                ForLog(old) + ", newUserId:" + ForLog(m_userID) + "]"
                          : "User cannot be found in data storage (firstInstall:true). Generating userId: " +
                                ForLog(m_userID));
    }
    m_dataStoreProvider->SetString(key, m_userID, true);
}

}  // namespace Quorlan::Framework::inline Services::inline User
