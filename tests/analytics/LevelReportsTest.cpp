#include <cstdlib>

#include "analytics/LevelUtils.h"
#include "economy/Currencies.h"
#include "engine/native/NativeServices.h"
#include "levels/Level.h"
#include "save/SaveData_Events.h"
#include "tests/framework/analytics/AnalyticsServer.h"
#include "tests/start/WholeGameTest.h"
#include "ui/events/Component_NGUI_ModalLiveEvent_EventOver.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

std::vector<std::string> s_steps;

class CloudOfReports : public Engine::Native::CloudAnalytics {
    void Log(const std::string& event, const std::string&, const std::string&) override {
        s_steps.push_back(event);
    }
};

/// A build that names a server of its own.
class LevelReportsTest : public WholeGameTest {
  protected:
    LevelReportsTest() {
        s_steps.clear();
        Engine::Native::TheServices().cloudAnalytics = std::make_unique<CloudOfReports>();
        Engine::Files::WriteAtomically(Path("settings"), "{\"AnalyticsAddress\":\"" + server.Url() + "\"}");
        setenv("VELMORA_SETTINGS", Path("settings").c_str(), 1);
    }
    ~LevelReportsTest() override {
        unsetenv("VELMORA_SETTINGS");
        Engine::Native::TheServices() = {};
    }
    /// The next event of this name, as it arrived.
    std::string Receive(const std::string& name) {
        for (int frame = 0; frame < 3000; ++frame) {
            for (const std::string& event : server.Take()) {
                if (event.find("\"ev\":\"" + name + "\"") != std::string::npos) return event;
            }
            Run(1);
            usleep(1000);
        }
        return "";
    }

    AnalyticsServer server;
};

TEST_F(LevelReportsTest, AVisitIsToldFromTheFirstScreenToTheWayOut) {
    Start(k_levelID);
    EXPECT_THAT(s_steps, ElementsAre("First_LoadingScene", "Open_App"));
    EXPECT_THAT(Receive("start"),
                HasSubstr(R"("p":{"type":"newg","level":"Level_Start_1","level_index":"0",)"));
    LevelUtils::Stats().movesCount = 2;
    Game::CurrentLevel->Points = 77;
    Game::Instance->Request_LoadWorldMap();
    EXPECT_THAT(Receive("endgame"), AllOf(HasSubstr(R"("p":{"type":"leave","level":"Level_Start_1",)"),
                                          HasSubstr(R"("score":"77","merge_count":"0","moves_count":"2",)")));
}

TEST_F(LevelReportsTest, WhatAnEventSellsIsToldUnderItsName) {
    Start("Level_Home");
    Currencies::Credit(CurrencyID::Premium, 100);
    SaveData_Event ended;
    ended.m_eventName = "Old";
    ended.m_eventProgress = 120;
    ended.m_rewardIds = {"Dreamflower_1", "Dreamflower_2"};
    ended.m_rewardProgressThresholds = {100, 150};
    auto* offer = InterfaceParts::Find<Component_NGUI_ModalLiveEvent_EventOver>();
    offer->Open(ended);
    offer->OnPurchaseClicked();
    EXPECT_THAT(Receive("econ_spend"),
                HasSubstr(R"("p":{"currency":"gem","type":"final_item","level":"Old","amount":"5",)"));
}

}  // namespace
}  // namespace Quorlan::Velmora
