#pragma once

#include <memory>
#include <string>
#include <vector>

#include "backend/GameBackendConsts.h"
#include "backend/GameBackendModule.h"
#include "framework/context/Context.h"
#include "framework/services/ServiceLocator.h"
#include "framework/storage/PersistencyService.h"
#include "framework/storage/PlayerPrefsAdapter.h"
#include "tests/framework/FrameworkTest.h"

/// Starts services over a store that survives a restart.
class ServiceTest : public FrameworkTest {
  protected:
    /// A new process: the store, then what `add` adds.
    template <class Add>
    void Boot(Add add) {
        Restart();
        Quorlan::Framework::ServiceMap services;
        services.Add<Quorlan::Framework::IPersistencyService>(
            std::make_unique<Quorlan::Framework::PersistencyService>(
                std::vector<std::shared_ptr<Quorlan::Framework::IDataStoreAdapter>>{
                    std::make_shared<Quorlan::Framework::PlayerPrefsAdapter>()}));
        add(services);
        Quorlan::Framework::ServiceLocator::Instance().LoadServices(std::move(services));
    }
    template <class Interface>
    static Interface& Service() {
        return Quorlan::Framework::ServiceLocator::Instance().GetService<Interface>();
    }

    static void ConfigureBackend(const std::string& adapter,
                                 std::vector<Quorlan::Velmora::GameBackendModuleType> modules = {}) {
        using namespace Quorlan::Velmora::GameBackendServiceConsts;
        Quorlan::Framework::ContextBuilder::Create()
            .BeginContext(Context::NAME)
            .PutData(Context::KEY__USED_ADAPTER, adapter, true)
            .PutData(Context::KEY__ENABLED_MODULES, std::move(modules), true);
    }
};
