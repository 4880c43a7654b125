#include <algorithm>
#include <filesystem>
#include <map>

#include "backend/LocalBackend.h"
#include "backend/QLServices.h"
#include "economy/Currencies.h"
#include "foundation/PrefabDB.h"
#include "objects/DrawnObject.h"
#include "save/QLCloudSaveManager.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveDirectory.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Level.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveData_Tutorial.h"
#include "save/SaveSet.h"
#include "tests/KilledProcess.h"
#include "tests/start/WholeGameTest.h"

namespace Quorlan::Velmora {
namespace {

namespace fs = std::filesystem;

class KilledSaveTest : public WholeGameTest {
  protected:
    struct Moment {
        std::int32_t coins = 0;
        std::size_t things = 0;
        bool operator==(const Moment&) const = default;
    };

    /// What a game that starts now would find.
    static Moment Saved() {
        QLSaveLoad::localManager = std::make_unique<QLLocalSaveManager>("");
        QLSaveLoad::localManager->ResumeSet();
        const auto player = QLSaveLoad::LoadPlayerData();
        const auto level = QLSaveLoad::LoadLevelData(k_levelID);
        if (!player || !level) return {};
        for (const SaveData_DrawnObject& thing : level->m_drawnObjectsData)
            EXPECT_LE(thing.m_guid, player->m_guidCounter);
        return {player->m_emblems, level->m_drawnObjectsData.size()};
    }
    static void BuySomething() {
        ASSERT_TRUE(DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("Dreamflower_1"), {}));
        Currencies::SetCurrencyAmount(CurrencyID::Emblems, 7, true);
        SaveSet::SaveNow();
        QLSaveLoad::Local().PlaceAllFiles();
    }
};

TEST_F(KilledSaveTest, PurseAndBoardAreOfOneMomentWhereverASaveIsCutShort) {
    Start(k_levelID);
    Currencies::SetCurrencyAmount(CurrencyID::Emblems, 50, true);
    SaveSet::SaveNow();
    const Moment before = Saved();
    const Moment after{7, before.things + 1};
    ASSERT_EQ(before.coins, 50);

    const std::string folder = QLSaveDirectory::root();
    const std::string kept = Path("kept");
    fs::copy(folder, kept, fs::copy_options::recursive);
    int numSaved = 0;
    for (int operations = 0;; ++operations) {
        SCOPED_TRACE("file operation " + std::to_string(operations));
        fs::remove_all(folder);
        fs::copy(kept, folder, fs::copy_options::recursive);
        const bool isWhole = KilledProcess::Run(operations, BuySomething);
        // The next start may be cut short as well.
        KilledProcess::Run(operations / 2, [] { Saved(); });
        const Moment found = Saved();
        ASSERT_TRUE(found == before || found == after)
            << found.coins << " coins, " << found.things << " things";
        numSaved += found == after;
        if (!isWhole) continue;
        EXPECT_EQ(found, after);
        EXPECT_GT(operations, 8) << "the operations don't come by here";
        EXPECT_GT(numSaved, 5);
        return;
    }
}

/// Only what keeps the files: no game runs.
class KilledReplacementTest : public KilledSaveTest {
  protected:
    using Files = std::map<std::string, std::optional<std::string>>;

    KilledReplacementTest() { hasCloud = true; }

    /// A start, as far as the files notice.
    static Files Find() {
        Restart();
        LocalBackend::HasCloud = true;
        QLServices::Init();
        QLSaveLoad::localManager = std::make_unique<QLLocalSaveManager>(QLSaveDirectory::current());
        QLSaveLoad::localManager->ResumeSet();
        QLSaveLoad::cloudManager = std::make_unique<QLCloudSaveManager>();
        Files files;
        for (auto& file : QLSaveLoad::localManager->LoadAll()) files[file.name] = file.bytes;
        return files;
    }
    static void LoadTheCopy() {
        QLSaveLoad::cloudManager->Activate("", [](auto, const auto& mismatch) {
            QLSaveLoad::cloudManager->ResolveMismatch(*mismatch, QLCloudSaveMismatch::Action::LoadFromRemote,
                                                      nullptr);
        });
        QLSaveLoad::DeleteReplacedSave();
    }
};

TEST_F(KilledReplacementTest, TheGameOnThisDeviceOrTheCopyIsThereWhole) {
    Start(k_levelID);
    BuySomething();
    QLSaveLoad::cloudManager->Activate("", nullptr);
    const Files copy = Find();
    QLSaveLoad::cloudManager->SetActive(false);
    QLSaveLoad::SaveTutorial({});
    QLSaveLoad::DeleteLevelData(k_levelID);
    const Files mine = Find();
    ASSERT_NE(mine, copy);

    const fs::path folder = Path("");
    const fs::path kept = folder.parent_path().string() + "-kept";
    fs::copy(folder, kept, fs::copy_options::recursive);
    for (int operations = 0, isWhole = false; !isWhole; ++operations) {
        SCOPED_TRACE("file operation " + std::to_string(operations));
        for (const auto& entry : fs::directory_iterator(folder)) fs::remove_all(entry);
        fs::copy(kept, folder, fs::copy_options::recursive);
        Find();
        isWhole = KilledProcess::Run(operations, LoadTheCopy);
        const Files found = Find();
        ASSERT_TRUE(found == mine || found == copy);
        if (isWhole) {
            EXPECT_EQ(found, copy);
            EXPECT_GT(operations, 8) << "the operations don't come by here";
        }
    }
    fs::remove_all(kept);
}

}  // namespace
}  // namespace Quorlan::Velmora
