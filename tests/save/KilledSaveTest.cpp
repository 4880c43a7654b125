/*
 * Kills the game part way through its saves and checks that the next start finds a state that
 * holds together. Each round puts a kept copy of the data folder back, runs the deed inside
 * KilledProcess and then loads the files through a newly made save manager. Either the kill moves
 * along the file operations until a run gets through whole, or the frame of the last save varies.
 * The deeds leave the parent's own game untouched, so rounds start alike.
 */
#include <algorithm>
#include <filesystem>
#include <map>
#include <set>

#include "backend/LocalBackend.h"
#include "backend/QLServices.h"
#include "board/Board.h"
#include "creatures/DragonMerging.h"
#include "creatures/Monster.h"
#include "economy/Currencies.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Files.h"
#include "engine/core/Time.h"
#include "foundation/PrefabDB.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "objects/DrawnObject.h"
#include "save/QLCloudSaveManager.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveDirectory.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Level.h"
#include "save/SaveData_OwnedMonsters.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveData_Tutorial.h"
#include "save/SaveSet.h"
#include "tests/KilledProcess.h"
#include "tests/start/WholeGameTest.h"
#include "ui/map/WorldMapManager.h"

namespace Quorlan::Velmora {
namespace {

namespace fs = std::filesystem;

/// The data folder as it was, to begin anew from.
class KeptFolder {
  public:
    // The callers pass Path(""), whose trailing separator parent_path() takes off; otherwise
    // "-kept" would name a folder inside the one being copied. A path without that separator would
    // stand for its parent instead.
    explicit KeptFolder(const fs::path& folder)
        : m_folder(folder.parent_path()), m_copy(m_folder.string() + "-kept") {
        fs::copy(m_folder, m_copy, fs::copy_options::recursive);
    }
    ~KeptFolder() { fs::remove_all(m_copy); }
    // Empties the folder first, because a killed run may leave files that the kept state never
    // had, and because this copy throws on a file that already exists.
    void PutBack() const {
        for (const auto& entry : fs::directory_iterator(m_folder)) fs::remove_all(entry);
        fs::copy(m_copy, m_folder, fs::copy_options::recursive);
    }

  private:
    fs::path m_folder;
    fs::path m_copy;
};

class KilledSaveTest : public WholeGameTest {
  protected:
    struct Moment {
        std::int32_t coins = 0;
        std::size_t things = 0;
        bool operator==(const Moment&) const = default;
    };

    // Drops the old manager with whatever it held in memory, so that loading depends on the files
    // alone. ResumeSet comes before the first load, as at a start.
    static void OpenAnew() {
        QLSaveLoad::localManager = std::make_unique<QLLocalSaveManager>("");
        QLSaveLoad::localManager->ResumeSet();
    }
    /// What a game that starts now would find.
    static Moment Saved() {
        OpenAnew();
        const auto player = QLSaveLoad::LoadPlayerData();
        const auto level = QLSaveLoad::LoadLevelData(k_levelID);
        // A lost player or level gives 0 coins and 0 things, which equals neither the 50 coins
        // before nor the 7 after, so it fails the test too.
        if (!player || !level) return {};
        // A board newer than the player's file would hold a guid that the saved counter has not
        // reached, and the counter could give it out a second time.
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

    const KeptFolder kept(Path(""));
    int numSaved = 0;
    // Each round allows one more file operation. The loop ends by the return below, once the deed
    // gets through whole, or by a failed ASSERT.
    for (int operations = 0;; ++operations) {
        SCOPED_TRACE("file operation " + std::to_string(operations));
        kept.PutBack();
        const bool isWhole = KilledProcess::Run(operations, BuySomething);
        // The next start may be cut short as well.
        KilledProcess::Run(operations / 2, [] { Saved(); });
        const Moment found = Saved();
        ASSERT_TRUE(found == before || found == after)
            << found.coins << " coins, " << found.things << " things";
        // Counts the rounds that end in the new state, the whole one included. More than 5
        // therefore means that at least five killed runs still led to it.
        numSaved += found == after;
        if (!isWhole) continue;
        EXPECT_EQ(found, after);
        EXPECT_GT(operations, 8) << "the operations don't come by here";
        EXPECT_GT(numSaved, 5);
        return;
    }
}

/// Value on its way from one side to the other, and a save in whichever frame is the last.
class KilledOnTheWayTest : public KilledSaveTest {
  protected:
    using Belongings = std::multiset<std::string>;
    static constexpr const char* k_campID = "Level_Home";
    static constexpr const char* k_dragon = "Dragon_Crimson_1_Root";
    static constexpr const char* k_carried = "Fruit_Grapes";

    KilledOnTheWayTest() { Monster::Cheat_AllAutonomyOn = false; }
    ~KilledOnTheWayTest() override { Monster::Cheat_AllAutonomyOn = true; }

    // Names each possession with a string: both purses with their amounts, the dragons, what they
    // carry, the levels that have a save and the fruit lying in them. A multiset keeps equal names
    // apart, so among three dragons of one kind a lost or doubled one still shows.
    static Belongings Find() {
        OpenAnew();
        const auto player = QLSaveLoad::LoadPlayerData();
        const auto dragons = QLSaveLoad::LoadMonsters();
        if (!player || !dragons) return {};
        Belongings all{std::to_string(player->m_emblems) + " coins",
                       std::to_string(player->m_energy) + " chalices"};
        for (const auto& [id, dragon] : dragons->OwnedMonsters) {
            all.insert(dragon.m_prefabName);
            if (dragon.m_monsterData->m_carryObject)
                all.insert(dragon.m_monsterData->m_carryObject->m_prefabName);
        }
        for (const char* levelID : {k_campID, k_levelID}) {
            const auto level = QLSaveLoad::LoadLevelData(levelID);
            if (!level) continue;
            all.insert(levelID);
            for (const SaveData_DrawnObject& thing : level->m_drawnObjectsData) {
                if (thing.m_prefabName == k_carried) all.insert(k_carried);
            }
        }
        return all;
    }
    /// The next start must find all as it was before the deed, or as it became.
    template <class Deed>
    void SaveInEachOf(int frames, Deed deed) const {
        SaveSet::SaveNow();
        const Belongings before = Find();
        const KeptFolder kept(Path(""));
        const auto findAfter = [&](int frame) {
            kept.PutBack();
            constexpr int k_never = -1;
            // File operations have no limit here, so the last save gets through; what varies is
            // how many frames pass between the deed and that save.
            KilledProcess::Run(k_never, [&] {
                deed();
                Run(frame);
                SaveSet::SaveNow();
            });
            return Find();
        };
        const Belongings after = findAfter(frames);
        EXPECT_NE(after, before);
        // Tries five frames spread evenly: for 40 they are 0, 8, 16, 24 and 32. With fewer than 5
        // frames the step would be 0 and the loop endless.
        for (int frame = 0; frame < frames; frame += frames / 5) {
            const Belongings found = findAfter(frame);
            EXPECT_TRUE(found == before || found == after)
                << "in frame " << frame << ": " << testing::PrintToString(found) << "\ninstead of "
                << testing::PrintToString(before) << "\nor " << testing::PrintToString(after);
        }
    }
    static Monster& Hatch() {
        auto& dragon = dynamic_cast<Monster&>(
            *DrawnObject::CreateAtPointAndSwoopToFreeCell(k_dragon, Board::Instance()->Bounds().center.XY()));
        Run(60);
        return dragon;
    }
};

TEST_F(KilledOnTheWayTest, ADragonIsThereOrItsPriceOrWhatItBecame) {
    Start(k_campID);
    Game::TutorialOn = false;
    for (Monster* dragon : Monster::List(Monster::Monsters)) dragon->DestroyDrawnObject();
    Monster& dragon = Hatch();
    Hatch();
    Hatch();
    Run(200);
    dragon.CarryAndDrop(*DrawnObject::Create(k_carried));
    dragon.SetDynamicSellValue(5);
    constexpr int k_untilItIsGone = 40;
    SaveInEachOf(k_untilItIsGone, [&dragon] { dragon.TrySell(true, true); });
    // The dragon sold above is still here, since the sale took place in the killed process alone.
    SaveInEachOf(k_untilItIsGone, [&dragon] { DragonMerging::Merge(DragonMerging::FindGroup(&dragon)); });
}

TEST_F(KilledOnTheWayTest, ALevelIsPaidByWhoIsInIt) {
    Start();
    ASSERT_TRUE(Game::InWorld());
    const auto enter = [] {
        WorldMapManager::TryEnterLevelAndChargeProperEnergyCost(k_levelID, false, nullptr, nullptr);
    };
    SaveInEachOf(5, enter);

    const std::int32_t before = Currencies::GetCurrencyAmount(CurrencyID::Energy);
    LevelDataManager::GetLevelData(k_levelID)->EnergyCost = 3;
    // Now the deed runs in the test's own process, so the charge of 3 shows in memory before a
    // frame has run, and the failed load must return it.
    enter();
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Energy), before - 3);
    // A level that doesn't load sends him back.
    Game::Instance->m_nextLevelID = "Level_ThatIsNot";
    Run(60);
    EXPECT_TRUE(Game::InWorld());
    EXPECT_FALSE(Engine::DeveloperErrors::Take().empty());
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Energy), before);
}

TEST_F(KilledOnTheWayTest, ACampIsWholeThoughAnOfferRanOutMeanwhile) {
    constexpr const char* k_case = "ProgressionDupe_Case_1x1";
    Start(k_campID);
    DrawnObject::CreateAndSwoopAndSetCustomLootBundle(PrefabDB::GetPrefab(k_case),
                                                      Board::Instance()->Bounds().center.XY(),
                                                      PrefabDB::GetPrefab("Dreamflower_4"));
    Run(1);
    // It comes back after the case.
    DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab(k_carried), {});
    Run(60);
    Game::Instance->Request_LoadWorldMap();
    Run(60);
    Engine::Time::SetWallClock(Engine::Time::Utc() + 2 * 3600);
    Game::Instance->LoadLevel(k_campID);
    const auto findThings = [] {
        OpenAnew();
        Belongings things;
        const std::optional<SaveData_Level> camp = QLSaveLoad::LoadLevelData(k_campID);
        for (const SaveData_DrawnObject& thing : camp->m_drawnObjectsData) things.insert(thing.m_prefabName);
        return things;
    };
    Belongings others = findThings();
    // Erasing by value takes out all equal names and returns their number, so 1 proves there was a
    // single case and leaves the other things to compare with.
    ASSERT_EQ(others.erase(k_case), 1u);
    const KeptFolder kept(Path(""));
    for (int operations = 0, isWhole = false; !isWhole; operations += 2) {
        kept.PutBack();
        // No frame has run since the camp was requested, so each round carries out that load from
        // its beginning.
        isWhole = KilledProcess::Run(operations, [] { Run(5); });
        const Belongings found = findThings();
        // Inside the text that holds all countdowns.
        const std::string countdown = "\\\"" + std::string(k_case);
        const bool hasCountdown =
            Engine::Files::Read(Path("settings.json"))->find(countdown) != std::string::npos;
        EXPECT_TRUE(std::ranges::includes(found, others)) << testing::PrintToString(found);
        // The case may vanish while its countdown is still stored, but it must not remain in the
        // camp once the countdown is gone.
        EXPECT_TRUE(hasCountdown || !found.contains(k_case)) << "the offer would begin anew";
        EXPECT_FALSE(isWhole && found.contains(k_case));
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
        // Asks anew which folder is current, so that the manager follows if the deed has changed
        // it.
        QLSaveLoad::localManager = std::make_unique<QLLocalSaveManager>(QLSaveDirectory::current());
        QLSaveLoad::localManager->ResumeSet();
        QLSaveLoad::cloudManager = std::make_unique<QLCloudSaveManager>();
        Files files;
        for (auto& file : QLSaveLoad::localManager->LoadAll()) files[file.name] = file.bytes;
        return files;
    }
    // Takes the copy in place of the device's game, then deletes what was replaced. Both steps are
    // in one deed, so a kill can fall in either or between them.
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
    // With the cloud off, the next two changes stay on this device. The level deleted here is
    // still in the copy, so the two sets of files differ.
    QLSaveLoad::cloudManager->SetActive(false);
    QLSaveLoad::SaveTutorial({});
    QLSaveLoad::DeleteLevelData(k_levelID);
    const Files mine = Find();
    ASSERT_NE(mine, copy);

    const KeptFolder kept(Path(""));
    for (int operations = 0, isWhole = false; !isWhole; ++operations) {
        SCOPED_TRACE("file operation " + std::to_string(operations));
        kept.PutBack();
        // The managers of the last round belong to its outcome. Find makes new ones on the folder
        // just put back, and the deed works with those.
        Find();
        isWhole = KilledProcess::Run(operations, LoadTheCopy);
        const Files found = Find();
        ASSERT_TRUE(found == mine || found == copy);
        if (isWhole) {
            EXPECT_EQ(found, copy);
            EXPECT_GT(operations, 8) << "the operations don't come by here";
        }
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
