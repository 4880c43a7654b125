#include <filesystem>

#include "backend/GameBackend.h"
#include "backend/PersistencyModule.h"
#include "framework/storage/IPersistencyService.h"
#include "game/QLServices.h"
#include "save/QLCloudSaveManager.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveDirectory.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Tutorial.h"
#include "tests/backend/ServiceTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::HasSubstr;

class CloudSaveTest : public ServiceTest {
  protected:
    CloudSaveTest() {
        QLServices::Init();
        QLSaveLoad::localManager = std::make_unique<QLLocalSaveManager>(QLSaveDirectory::current());
        QLSaveLoad::cloudManager = std::make_unique<QLCloudSaveManager>();
    }
    ~CloudSaveTest() override {
        QLSaveLoad::localManager = nullptr;
        QLSaveLoad::cloudManager = nullptr;
    }

    static QLCloudSaveManager& Cloud() { return *QLSaveLoad::cloudManager; }
    static void SaveTip(const char* tip) {
        SaveData_Tutorial tutorial;
        tutorial.m_tipsShownBefore = {tip};
        QLSaveLoad::SaveTutorial(tutorial);
    }
    static std::string Stored() {
        std::string stored;
        GameBackend::PersistencyModule()->GetData(
            QLCloudHandler::SAVE_DATA_KEY,
            [&](auto&, const RemoteText& value) { stored = value.value_or(""); }, [](auto&) {});
        return stored;
    }
};

TEST_F(CloudSaveTest, FilesAreOnlySentWhileThePlayerWantsIt) {
    SaveTip("a");
    EXPECT_EQ(Stored(), "");
    EXPECT_TRUE(Cloud().pendingData.empty());

    Cloud().SetActive(true);
    SaveTip("b");
    EXPECT_THAT(Stored(), HasSubstr(R"("Tutorial":"AQAAAA)"));
    EXPECT_TRUE(Cloud().pendingData.empty());
    EXPECT_TRUE(Cloud().lastSuccessfullSync);
}

TEST_F(CloudSaveTest, WhatCouldNotBeSentWaitsOverARestart) {
    Cloud().SetActive(true);
    Cloud().isSyncing = true;
    SaveTip("a");
    Cloud().OnApplicationPause();
    QLSaveLoad::cloudManager = std::make_unique<QLCloudSaveManager>();
    bool isReady = false;
    Cloud().Initialize([&isReady] { isReady = true; });
    EXPECT_TRUE(isReady);
    EXPECT_TRUE(Cloud().pendingData.contains("Tutorial"));
}

TEST_F(CloudSaveTest, ACopyFromTheCloudTakesThePlaceOfAllFilesOrOfNone) {
    SaveTip("mine");
    const std::string mine = QLSaveLoad::localManager->GetSavePath();
    EXPECT_FALSE(QLSaveLoad::ReplaceSave(R"({"Tutorial": "AQAAAAAAAAA=", "../evil": "AQAA"})"));
    EXPECT_FALSE(QLSaveLoad::ReplaceSave(R"({"Tutorial": "no base64!"})"));
    EXPECT_EQ(QLSaveLoad::LoadTutorial()->m_tipsShownBefore.at(0), "mine");

    EXPECT_TRUE(QLSaveLoad::ReplaceSave(R"({"Tutorial": "AQAAAAAAAAA=", "gone": null})"));
    EXPECT_TRUE(QLSaveLoad::LoadTutorial()->m_tipsShownBefore.empty());
    EXPECT_EQ(QLSaveLoad::localManager->GetSavePath(),
              QLSaveDirectory::GetFullPath(QLSaveDirectory::current()));
    EXPECT_FALSE(std::filesystem::exists(mine + "/Tutorial.txt"));
}

TEST_F(CloudSaveTest, EarlyVersionsStoredFullPathsOfFolders) {
    QLServices::GetDB().SetString(QLSaveDirectory::SAVE_CURRENT_FOLDER_KEY, "/old/home/save_7");
    QLSaveDirectory::FixPersistedSaveDirectoryFullPaths();
    EXPECT_EQ(QLSaveDirectory::current(), "save_7");
    QLSaveDirectory::Change("/elsewhere/save_5/");
    EXPECT_EQ(QLSaveDirectory::current(), "save_5");
    EXPECT_EQ(QLSaveDirectory::previous(), QLSaveDirectory::GetFullPath("save_7"));
}

TEST_F(CloudSaveTest, OnlyAPlayerWhomTheBackendLostIsDisconnected) {
    const auto answer = [](const std::string& type) {
        return GameBackendServiceException("x", R"({"result": {"type": ")" + type + R"("}})");
    };
    EXPECT_TRUE(QLCloudHandler::ShouldDeactivatePlayer(answer("ERROR_PLAYER_NOT_FOUND")));
    EXPECT_FALSE(QLCloudHandler::ShouldDeactivatePlayer(answer("ERROR_USER_DATA_NOT_FOUND")));
    for (const char* raw : {"", "no json", "[]", R"({"result": 5})"}) {
        EXPECT_FALSE(QLCloudHandler::ShouldDeactivatePlayer(GameBackendServiceException("x", raw))) << raw;
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
