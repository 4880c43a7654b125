#include "backend/GameBackendService.h"

#include <algorithm>

#include "backend/AuthenticationModule.h"
#include "backend/CommonModule.h"
#include "backend/GameBackend.h"
#include "backend/GameBackendConsts.h"
#include "backend/GameBackendServiceUtils.h"
#include "framework/context/Context.h"

namespace Quorlan::Velmora {

using namespace GameBackendServiceConsts;

bool GameBackendService::IsAuthenticated() const {
    const AuthenticationGBSModule* authentication = GameBackend::AuthenticationModule();
    return authentication && authentication->IsAuthenticated();
}

bool GameBackendService::IsAvailable() const {
    return GameBackendServiceUtils::IsAvailable();
}

void GameBackendService::AddModule(const GameBackendModuleType& type) {
    if (GetModule(type.type)) return;
    std::shared_ptr<IGameBackendServiceModule> module = type.make();
    module->SetLogger(GetLogger());
    module->Awake();
    module->Start();
    m_modules.emplace_back(type.type, std::move(module));
}

std::shared_ptr<IGameBackendServiceModule> GameBackendService::GetModule(std::type_index type) const {
    for (const auto& [moduleType, module] : m_modules) {
        if (moduleType == type) return module;
    }
    return nullptr;
}

void GameBackendService::RemoveModule(std::type_index type) {
    std::erase_if(m_modules, [&](const auto& entry) { return entry.first == type; });
}

void GameBackendService::Awake() {
    GameBackend::Init(*this);
}

void GameBackendService::Start() {
    Log(GameBackendServiceConsts::SDK_VERSION);
    AddModule<AuthenticationGBSModule>();
    AddModule<CommonGBSModule>();
    for (const GameBackendModuleType& type :
         Framework::Context::GetInstance().Get<std::vector<GameBackendModuleType>>(
             Context::NAME, Context::KEY__ENABLED_MODULES, {})) {
        AddModule(type);
    }
    GameBackend::AuthenticationModule()->Authenticate(
        [] { Log("GameSparks authentication succeeded."); },
        [](const GameBackendServiceException& error) {
            Log(std::string("GameSparks authentication failed. Error details: ") + error.what());
        });
}

void GameBackendService::Destroy() {
    for (const auto& [type, module] : m_modules) module->Destroy();
    m_modules.clear();
}

Framework::LogWriter GameBackendService::GetLogger() {
    return Framework::QLLogger::GetLogWriter(LOG_WRITER_CATEGORY);
}

void GameBackendService::Log(const std::string& text) {
    GetLogger().Log(Framework::LogLevel::Custom, text);
}

void GameBackendService::LogMock(const std::string& text) {
    GetLogger().Log(Framework::LogLevel::Custom, text, Framework::QLLogger::DEFAULT_MOCK_LOG_COLOR);
}

}  // namespace Quorlan::Velmora
