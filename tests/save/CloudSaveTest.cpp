#include <algorithm>
#include <filesystem>
#include <map>
#include <nlohmann/json.hpp>

#include "backend/AuthenticationModule.h"
#include "backend/GameBackend.h"
#include "backend/GameBackendService.h"
#include "backend/PersistencyModule.h"
#include "backend/QLServices.h"
#include "framework/Cryptography.h"
#include "framework/storage/IPersistencyService.h"
#include "save/QLCloudSaveManager.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveDirectory.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_OwnedMonsters.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveData_Tutorial.h"
#include "save/SaveLoad.h"
#include "tests/backend/ServiceTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using Answers = std::vector<bool>;

/// Answers uploads when the test lets it, or with an error.
class SlowStore : public PersistencyGBSModule {
  public:
    static inline bool s_isSlow = false;
    /// The type of the error, as the backend calls it.
    static inline std::string s_error;
    static inline std::vector<std::function<void()>> s_waiting;

    static void Reset() {
        s_isSlow = false;
        s_error.clear();
        s_waiting.clear();
    }
    static void AnswerAll() {
        while (!s_waiting.empty()) {
            for (const auto& answer : std::exchange(s_waiting, {})) answer();
        }
    }

    void SetData(const std::string& key, const std::string& value, DoneHandler onSuccess,
                 GameBackendErrorHandler onError) override {
        Answer([=, this] { PersistencyGBSModule::SetData(key, value, onSuccess, onError); }, onError);
    }
    void SetDataPartially(const std::string& key, const std::string& value, DoneHandler onSuccess,
                          GameBackendErrorHandler onError) override {
        Answer([=, this] { PersistencyGBSModule::SetDataPartially(key, value, onSuccess, onError); },
               onError);
    }

  private:
    static void Answer(std::function<void()> store, const GameBackendErrorHandler& onError) {
        if (!s_error.empty())
            store = [onError, error = s_error] {
                onError(GameBackendServiceException("x", R"({"result": {"type": ")" + error + R"("}})"));
            };
        if (s_isSlow)
            s_waiting.push_back(std::move(store));
        else
            store();
    }
};

class CloudSaveTest : public ServiceTest {
  protected:
    CloudSaveTest() {
        SlowStore::Reset();
        QLServices::Init();
        QLServices::GetGameBackendService().RemoveModule<PersistencyGBSModule>();
        QLServices::GetGameBackendService().AddModule(GameBackendModuleType{
            typeid(PersistencyGBSModule), [] { return std::make_shared<SlowStore>(); }});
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
    static void SaveGame() {
        QLSaveLoad::SavePlayerData({});
        QLSaveLoad::SaveMonsters({});
    }
    static std::string Stored() {
        std::string stored;
        GameBackend::PersistencyModule()->GetData(
            QLCloudHandler::SAVE_DATA_KEY,
            [&](auto&, const RemoteText& value) { stored = value.value_or(""); }, [](auto&) {});
        return stored;
    }
    static std::string StoredTip() {
        SaveData_Tutorial tutorial;
        const std::string text = nlohmann::json::parse(Stored()).at(QLSaveLoad::TUTORIAL);
        EXPECT_TRUE(QLSaveLoad::Deserialize(Framework::Base64::Decode(text), tutorial));
        return tutorial.m_tipsShownBefore.at(0);
    }
    /// Ready for ReplaceSave: the least that is a game, with more on top.
    static std::string Copy(const nlohmann::json& changes) {
        const auto text = [](const IBinarySerialization& record) {
            return Framework::Base64::Encode(*QLSaveLoad::Serialize(record));
        };
        nlohmann::json copy{{QLSaveLoad::PLAYER, text(SaveData_PlayerData())},
                            {QLSaveLoad::MONSTERS, text(SaveData_OwnedMonsters())}};
        copy.update(changes);
        return copy.dump();
    }
    static QLSaveLoad::CloudCallback Into(Answers& answers) {
        return [&answers](bool succeeded) { answers.push_back(succeeded); };
    }
};

TEST_F(CloudSaveTest, TheCopyFollowsEachFileWhileThePlayerWantsIt) {
    SaveTip("a");
    EXPECT_EQ(Stored(), "");
    EXPECT_TRUE(Cloud().pendingData.empty());

    Cloud().SetActive(true);
    SaveTip("b");
    SaveGame();
    EXPECT_EQ(StoredTip(), "b");
    EXPECT_THAT(Stored(), HasSubstr(QLSaveLoad::PLAYER));
    QLSaveLoad::DeleteTutorial();
    EXPECT_THAT(Stored(), Not(HasSubstr(QLSaveLoad::TUTORIAL)));
    EXPECT_THAT(Stored(), HasSubstr(QLSaveLoad::PLAYER));
    EXPECT_TRUE(Cloud().pendingData.empty());
    EXPECT_TRUE(Cloud().lastSuccessfullSync);
}

TEST_F(CloudSaveTest, WhatIsSavedDuringAnUploadFollowsIt) {
    Cloud().SetActive(true);
    SlowStore::s_isSlow = true;
    SaveTip("first");
    SaveTip("second");
    EXPECT_THAT(Cloud().pendingData, ElementsAre("Tutorial"));
    SlowStore::AnswerAll();
    EXPECT_EQ(StoredTip(), "second");
    EXPECT_TRUE(Cloud().pendingData.empty());
}

TEST_F(CloudSaveTest, WhatCouldNotBeSentWaitsOverARestart) {
    SaveGame();
    Cloud().SetActive(true);
    SlowStore::s_isSlow = true;
    SaveTip("a");
    Cloud().OnApplicationPause();
    EXPECT_TRUE(Cloud().didLastSyncFail());
    QLSaveLoad::cloudManager = std::make_unique<QLCloudSaveManager>();
    bool isReady = false;
    Cloud().Initialize([&isReady] { isReady = true; });
    EXPECT_TRUE(isReady && Cloud().CanSave());
    EXPECT_TRUE(Cloud().pendingData.contains("Tutorial"));
}

TEST_F(CloudSaveTest, AnEmptyDeviceDoesNotWriteOverTheCopy) {
    Cloud().SetActive(true);
    Cloud().Initialize([] {});
    EXPECT_FALSE(Cloud().isActive());
}

TEST_F(CloudSaveTest, ALateSignInBringsTheCopyUpToDate) {
    SaveGame();
    Cloud().SetActive(true);
    for (const bool isSignedIn : {true, false}) {
        // The backend couldn't be asked whether the player still plays on this device.
        QLSaveLoad::cloudManager = std::make_unique<QLCloudSaveManager>();
        if (!isSignedIn) GameBackend::AuthenticationModule()->Awake();
        EXPECT_EQ(Cloud().isReady(), isSignedIn);
        EXPECT_FALSE(Cloud().CanSave());
        EXPECT_TRUE(Cloud().IsOutOfReach());
        const char* tip = isSignedIn ? "a" : "b";
        SaveTip(tip);
        EXPECT_EQ(StoredTip(), tip);
        EXPECT_THAT(Stored(), HasSubstr(QLSaveLoad::PLAYER));
    }
}

TEST_F(CloudSaveTest, AnUploadThatIsNeverAnsweredBlocksNoneAndALateAnswerConfirmsNothing) {
    Cloud().SetActive(true);
    SlowStore::s_isSlow = true;
    SaveTip("lost");
    Step(590, 0.1f);
    Cloud().NoticeSilence();
    EXPECT_TRUE(Cloud().isSyncing);
    Step(20, 0.1f);
    Cloud().NoticeSilence();
    EXPECT_FALSE(Cloud().isSyncing);
    EXPECT_TRUE(Cloud().didLastSyncFail());

    SaveTip("new");
    std::ranges::reverse(SlowStore::s_waiting);
    SlowStore::AnswerAll();
    EXPECT_EQ(StoredTip(), "lost") << "it came last";
    EXPECT_THAT(Cloud().pendingData, ElementsAre("Tutorial"));
    QLSaveLoad::CloudSavePending();
    SlowStore::AnswerAll();
    EXPECT_EQ(StoredTip(), "new");
    EXPECT_TRUE(Cloud().pendingData.empty());
}

TEST_F(CloudSaveTest, EachCallIsAnsweredOnce) {
    Answers answers;
    QLSaveLoad::CloudSave({}, Into(answers));
    QLSaveLoad::CloudSavePending(Into(answers));
    QLSaveLoad::CloudSaveAll(Into(answers));
    EXPECT_THAT(std::exchange(answers, {}), ElementsAre(false, false, false));

    Cloud().SetActive(true);
    QLSaveLoad::CloudSave({{"a", "1"}}, Into(answers));
    QLSaveLoad::CloudSavePending(Into(answers));
    QLSaveLoad::CloudSaveAll(Into(answers));
    EXPECT_THAT(std::exchange(answers, {}), ElementsAre(true, true, true));

    SlowStore::s_isSlow = true;
    QLSaveLoad::CloudSave({{"a", "2"}}, Into(answers));
    QLSaveLoad::CloudSaveAll(Into(answers));
    QLSaveLoad::CloudSave({{"b", "1"}}, Into(answers));
    EXPECT_THAT(answers, ElementsAre(false)) << "it waits for the next upload";
    SlowStore::AnswerAll();
    EXPECT_THAT(answers, ElementsAre(false, true, true));
}

TEST_F(CloudSaveTest, OnlyAPlayerWhomTheBackendLostIsDisconnected) {
    for (const auto& [error, staysOn] :
         {std::pair("ERROR_PLAYER_NOT_FOUND", false), std::pair("ERROR_USER_DATA_NOT_FOUND", true)}) {
        SlowStore::s_error = error;
        Cloud().SetActive(true);
        SaveTip(error);
        EXPECT_EQ(Cloud().isActive(), staysOn) << error;
        EXPECT_TRUE(Cloud().didLastSyncFail());
        EXPECT_THAT(Cloud().pendingData, ElementsAre("Tutorial"));
    }
    for (const char* raw : {"", "no json", "[]", R"({"result": 5})"}) {
        EXPECT_FALSE(QLCloudHandler::ShouldDeactivatePlayer(GameBackendServiceException("x", raw))) << raw;
    }
}

// --- a copy that is there already ---

TEST_F(CloudSaveTest, ACopyWithoutASummaryIsStillACopy) {
    SaveGame();
    QLCloudSaveManager::Result result{};
    std::optional<QLCloudSaveMismatch> mismatch;
    const auto connect = [&] {
        Cloud().Activate("", [&](auto answer, auto found) { result = answer, mismatch = found; });
    };
    connect();
    EXPECT_EQ(result, QLCloudSaveManager::Result::Success);
    EXPECT_THAT(Stored(), HasSubstr(QLSaveLoad::PLAYER)) << "the whole game is sent at once";

    connect();
    EXPECT_EQ(result, QLCloudSaveManager::Result::Fail_Mismatch);
    EXPECT_TRUE(mismatch && mismatch->remoteMetadata);
    for (const char* summary : {"{}", "none"}) {
        GameBackend::PersistencyModule()->SetData(
            QLCloudHandler::SAVE_METADATA_KEY, summary, [] {}, [](auto&) {});
        connect();
        EXPECT_EQ(result, QLCloudSaveManager::Result::Fail_Mismatch);
        EXPECT_TRUE(mismatch && !mismatch->remoteMetadata) << summary;
    }
}

TEST_F(CloudSaveTest, ReplacingTheCopySaysWhetherItWorked) {
    using Action = QLCloudSaveMismatch::Action;
    SaveGame();
    Cloud().SetActive(true);
    SlowStore::s_isSlow = true;
    SaveTip("mine");
    Answers answers;
    Cloud().ResolveMismatch({}, Action::OverrideRemoteWithLocal, Into(answers));
    SlowStore::AnswerAll();
    EXPECT_THAT(std::exchange(answers, {}), ElementsAre(true));
    EXPECT_THAT(Stored(), HasSubstr(QLSaveLoad::PLAYER));

    SlowStore::Reset();
    SlowStore::s_error = "ERROR_BUSY";
    Cloud().ResolveMismatch({}, Action::OverrideRemoteWithLocal, Into(answers));
    EXPECT_THAT(answers, ElementsAre(false));
    EXPECT_FALSE(Cloud().isActive()) << "files of this game would get among those of the other";
}

TEST_F(CloudSaveTest, ACopyFromTheCloudTakesThePlaceOfAllFilesOrOfNone) {
    SaveTip("mine");
    SaveData_PlayerData inCamp;
    inCamp.m_mostRecentHomeID = "Level_Home";
    const std::string inCampText = Framework::Base64::Encode(*QLSaveLoad::Serialize(inCamp));
    for (const std::string& refused :
         {std::string("{}"), std::string("no json"), std::string(100'000, '[') + std::string(100'000, ']'),
          Copy({{"_playerData", nullptr}}), Copy({{"_playerData", "AQAA"}}),
          Copy({{"_ownedMonsters", nullptr}}), Copy({{"_playerData", inCampText}}),
          Copy({{"_playerData", inCampText}, {"Level_Home", "AQAA"}}), Copy({{"../evil", "AQAA"}}),
          Copy({{"a\nb", "AQAA"}}), Copy({{"Tutorial", "no base64!"}})}) {
        EXPECT_FALSE(QLSaveLoad::ReplaceSave(refused)) << refused;
        EXPECT_EQ(QLSaveLoad::LoadTutorial()->m_tipsShownBefore.at(0), "mine");
    }

    const std::string mine = QLSaveLoad::localManager->GetSavePath() + "/Tutorial.txt";
    EXPECT_TRUE(QLSaveLoad::ReplaceSave(Copy({{"Tutorial", "AQAAAAAAAAA="}, {"gone", nullptr}})));
    EXPECT_TRUE(QLSaveLoad::LoadTutorial()->m_tipsShownBefore.empty());
    EXPECT_TRUE(std::filesystem::exists(mine)) << "kept until the game has been loaded from the new files";
    QLSaveLoad::DeleteReplacedSave();
    EXPECT_FALSE(std::filesystem::exists(mine));
    EXPECT_TRUE(QLSaveLoad::LoadPlayerData());
}

TEST_F(CloudSaveTest, NothingOfTheReplacedGameGetsIntoTheCopyLater) {
    SaveGame();
    SaveTip("of the copy");
    Cloud().SetActive(true);
    QLSaveLoad::CloudSaveAll();
    const std::string copy = Stored();
    SlowStore::s_isSlow = true;
    SaveTip("of the old game");
    Cloud().ResolveMismatch({.remoteData = {{QLCloudHandler::SAVE_DATA_KEY, copy}}},
                            QLCloudSaveMismatch::Action::LoadFromRemote, nullptr);
    SaveLoad::RELOAD_PENDING = false;
    SlowStore::AnswerAll();
    EXPECT_EQ(StoredTip(), "of the copy");
}

TEST_F(CloudSaveTest, EarlyVersionsStoredFullPathsOfFolders) {
    QLServices::GetDB().SetString(QLSaveDirectory::SAVE_CURRENT_FOLDER_KEY, "/old/home/save_7");
    QLSaveDirectory::FixPersistedSaveDirectoryFullPaths();
    EXPECT_EQ(QLSaveDirectory::current(), "save_7");
    QLSaveDirectory::Change("/elsewhere/save_5/");
    EXPECT_EQ(QLSaveDirectory::current(), "save_5");
    EXPECT_EQ(QLSaveDirectory::previous(), QLSaveDirectory::GetFullPath("save_7"));
}

}  // namespace
}  // namespace Quorlan::Velmora
