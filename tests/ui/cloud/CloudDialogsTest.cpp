#include <filesystem>
#include <map>

#include "creatures/Monster.h"
#include "economy/Currencies.h"
#include "engine/core/Time.h"
#include "engine/widgets/InterfaceInput.h"
#include "engine/widgets/Label.h"
#include "foundation/PrefabDB.h"
#include "objects/DrawnObject.h"
#include "save/QLCloudSaveManager.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveLoad.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"
#include "text/ScriptTerms.h"
#include "ui/cloud/Modal_CloudSaveFound.h"
#include "ui/cloud/Modal_CloudSaveSettings.h"
#include "ui/map/WorldMap_UIEventHandler.h"

namespace Quorlan::Velmora {
namespace {

/// Two devices, one after the other, and one copy in the cloud.
class CloudDialogsTest : public WholeGameTest {
  protected:
    using Files = std::map<std::string, std::string>;
    static constexpr const char* k_campID = "Level_Home";

    CloudDialogsTest() { hasCloud = true; }

    static void Tap(const char* object) {
        const auto place = Engine::InterfaceInput::FindTapPlace(object);
        ASSERT_EQ(place.problem, "");
        Engine::Input::Press(1, place.position);
        Run(1);
        Engine::Input::Release(1, place.position);
        constexpr int k_fades = 40;
        Run(k_fades);
    }
    static void GoToWorldMap() {
        Game::Instance->Request_LoadWorldMap();
        constexpr int k_load = 200;
        Run(k_load);
        ASSERT_TRUE(Game::InWorld());
    }
    static void Connect() {
        Tap("Cloud Copy");
        Tap("Connect");
    }
    static Files Saved() {
        Files files;
        for (const auto& file : QLSaveLoad::Local().LoadAll()) files[file.name] = file.bytes.value_or("?");
        return files;
    }
    /// Everything but the cloud is gone.
    void StartOnANewDevice() {
        Restart();
        for (const auto& entry : std::filesystem::directory_iterator(Path(""))) {
            if (entry.path().filename() != "cloud.json") std::filesystem::remove_all(entry.path());
        }
        Start(k_levelID);
        GoToWorldMap();
    }
};

TEST_F(CloudDialogsTest, WhatThePlayerOwnsComesBackFromTheCloud) {
    Start(k_levelID);
    GoToWorldMap();
    const std::int32_t gems = Currencies::GetCurrencyAmount(CurrencyID::Premium);
    Connect();
    Start();
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium),
              gems + Modal_CloudSaveSettings::k_firstTimeConnectGemBonus)
        << "killed before he had read of it";

    // The game is killed once before it sends what it has saved.
    Start(k_campID);
    const std::size_t dragons = Monster::Monsters.size();
    ASSERT_TRUE(DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("Dragon_Crimson_1_Root"), {}));
    Currencies::SetCurrencyAmount(CurrencyID::Emblems, 77, true);
    SaveSet::SaveNow(false);
    Start();
    SaveSet::SaveNow();
    const Files mine = Saved();

    StartOnANewDevice();
    EXPECT_NE(Currencies::GetCurrencyAmount(CurrencyID::Emblems), 77);
    Connect();
    Tap("Load");
    Tap("Green");
    EXPECT_FALSE(QLSaveLoad::cloudManager->isActive());
    Tap("Green");
    EXPECT_TRUE(QLSaveLoad::cloudManager->isActive());
    const Files theirs = Saved();
    for (const auto& [name, bytes] : mine)
        EXPECT_TRUE(theirs.contains(name) && theirs.at(name) == bytes) << name;
    EXPECT_EQ(theirs.size(), mine.size());
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Emblems), 77);
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium), gems + 25);

    Start(k_campID);
    EXPECT_EQ(Monster::Monsters.size(), dragons + 1);
}

TEST_F(CloudDialogsTest, WhoDoesNotConnectYetSaysSo) {
    Start(k_levelID);
    GoToWorldMap();
    Tap("Cloud Copy");
    Tap("Later");
    EXPECT_FALSE(InterfaceParts::IsShowing<Modal_CloudSaveSettings>());
    EXPECT_FALSE(QLSaveLoad::cloudManager->isActive());
}

TEST_F(CloudDialogsTest, ThePlayerKeepsTheGameOnThisDevice) {
    Start(k_levelID);
    GoToWorldMap();
    Connect();
    StartOnANewDevice();
    Currencies::SetCurrencyAmount(CurrencyID::Emblems, 5, true);
    const std::int32_t gems = Currencies::GetCurrencyAmount(CurrencyID::Premium);

    Connect();
    Tap("Keep");
    Tap("Keep");
    EXPECT_FALSE(QLSaveLoad::cloudManager->isActive());
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium), gems);
    for (int time = 0; time < 2; ++time) {
        Connect();
        Tap("Keep");
        Tap("Upload");
        Tap("Green");
        EXPECT_TRUE(QLSaveLoad::cloudManager->isActive());
        EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium),
                  gems + Modal_CloudSaveSettings::k_firstTimeConnectGemBonus)
            << "once";
        while (Engine::InterfaceInput::FindTapPlace("Button").problem.empty()) Tap("Button");
        Tap("Cloud Copy");
        Tap("Disconnect");
        Tap("Button");
    }

    StartOnANewDevice();
    Connect();
    Tap("Load");
    Tap("Green");
    Tap("Green");
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Emblems), 5);
}

TEST_F(CloudDialogsTest, ACopyFoundAfterThePlayerLeftTheMapIsOfferedAtHisNextVisit) {
    Start(k_levelID);
    QLSaveLoad::cloudManager->Activate("", nullptr);
    Start(k_levelID);
    QLSaveLoad::cloudManager->Activate(
        "", [](auto, const auto& mismatch) { WorldMap_UIEventHandler::ShowCloudSaveFoundDialog(*mismatch); });
    Run(60);
    GoToWorldMap();
    Tap("Keep");
    Tap("Keep");
    EXPECT_FALSE(QLSaveLoad::cloudManager->isActive());
}

TEST_F(CloudDialogsTest, TheLastSaveIsToldInItsLargestUnit) {
    Start(k_levelID);
    GoToWorldMap();
    Tap("Cloud Copy");
    const auto* dialog = InterfaceParts::Find<Modal_CloudSaveSettings>();
    const std::string preface = Script::CloudSave_LastSave_Preface() + " ";
    EXPECT_EQ(dialog->GetLastSaveString(), preface);
    const std::pair<int, const char*> cases[] = {{25 * 3600, "1 day ago"},  {47 * 3600, "1 day ago"},
                                                 {48 * 3600, "2 days ago"}, {2 * 3600 + 9, "2 hours ago"},
                                                 {90, "1 minute ago"},      {30, "just now"}};
    for (const auto& [seconds, text] : cases) {
        QLSaveLoad::cloudManager->lastSuccessfullSync =
            QLCloudSaveManager::SyncInfo{Engine::Time::Utc() - seconds, false};
        EXPECT_EQ(dialog->GetLastSaveString(), preface + text);
    }
}

TEST_F(CloudDialogsTest, TheGamesAreComparedWhereTheCopySaysWhatItStandsFor) {
    Start(k_levelID);
    GoToWorldMap();
    auto* dialog = InterfaceParts::Find<Modal_CloudSaveFound>();
    const auto text = [dialog](const char* path) {
        return dialog->Object().FindByPath(path)->GetComponent<Engine::Label>()->Text();
    };
    const std::string most = " " + Script::CloudSave_SaveFound_MostProgress();
    const struct {
        int stars, power;
        const char* mark;
    } cases[] = {{10, 50, "cloud"}, {12, 50, ""}, {13, 61, "local"}, {10, 70, ""}};
    for (const auto& [stars, power, mark] : cases) {
        dialog->Show({{"", stars, power, ""}, QLSaveMetaData{"2026-12-08T09:05:10", 12, 60, ""}, {}});
        EXPECT_EQ(text("Games/Local/Name"),
                  Script::CurrentGame() + (mark == std::string("local") ? most : ""));
        EXPECT_EQ(text("Games/Cloud/Name"), Script::CloudSave() + (mark == std::string("cloud") ? most : ""));
    }
    EXPECT_EQ(text("Games/Cloud/When"), "Saved on 08/12/2026 at 9:05");
    dialog->Show({{"", 1, 1, ""}, std::nullopt, {}});
    for (const char* unknown : {"When", "Stars", "Power"})
        EXPECT_EQ(text((std::string("Games/Cloud/") + unknown).c_str()), "");
    EXPECT_TRUE(dialog->Object().FindByPath("Games/Cloud/Load")->IsActive());

    dialog->Show({{}, QLSaveMetaData{"", 0, 0, "99.10.0"}, {}});
    EXPECT_FALSE(dialog->Object().FindByPath("Games/Cloud/Load")->IsActive());
    EXPECT_THAT(text("Newer"), testing::HasSubstr("99.10.0"));
}

}  // namespace
}  // namespace Quorlan::Velmora
