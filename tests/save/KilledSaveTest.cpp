#include <algorithm>
#include <filesystem>

#include "economy/Currencies.h"
#include "objects/DrawnObject.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveDirectory.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Level.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveSet.h"
#include "tests/KilledProcess.h"
#include "tests/game/WholeGameTest.h"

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

}  // namespace
}  // namespace Quorlan::Velmora
