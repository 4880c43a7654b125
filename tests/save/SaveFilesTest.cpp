/*
 * Checks which file counts as the save when a finished one, a _TEMP and a _BACKUP may lie side by
 * side, and what is left in the folder afterwards. Tests lay out files with Put, act through
 * m_manager or through QLSaveLoad, whose manager the fixture sets and clears, and then look at the
 * names from Files.
 */
#include <filesystem>

#include "engine/core/Files.h"
#include "save/QLFileHandler.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveDirectory.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Settings.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

class SaveFilesTest : public GameTest {
  protected:
    SaveFilesTest() { QLSaveLoad::localManager = std::make_unique<QLLocalSaveManager>(""); }
    ~SaveFilesTest() override { QLSaveLoad::localManager = nullptr; }

    static void Put(const std::string& fileName, std::string_view content) {
        std::filesystem::create_directories(QLSaveDirectory::root());
        Engine::Files::WriteAtomically(QLSaveDirectory::GetFullPath(fileName), content);
    }
    // The order of a directory listing is unspecified, so tests that expect more than one name
    // must compare without order.
    static std::vector<std::string> Files() {
        std::vector<std::string> names;
        for (const auto& entry : std::filesystem::directory_iterator(QLSaveDirectory::root())) {
            names.push_back(entry.path().filename().string());
        }
        return names;
    }

    QLLocalSaveManager m_manager{""};
};

TEST_F(SaveFilesTest, AfterASaveThereIsOnlyTheNewFile) {
    EXPECT_TRUE(m_manager.Save("one", "X"));
    EXPECT_TRUE(m_manager.Save("two", "X"));
    EXPECT_EQ(m_manager.Load("X"), "two");
    EXPECT_THAT(Files(), ElementsAre("X.txt"));
}

TEST_F(SaveFilesTest, ASaveCutShortBeforeTheRenameIsFoundAgain) {
    Put("X_TEMP.txt", "new");
    EXPECT_TRUE(m_manager.Has("X"));
    EXPECT_EQ(m_manager.Load("X"), "new");
    EXPECT_THAT(Files(), ElementsAre("X.txt"));

    // Here the leftover is older than what is being saved: Save must win over it and leave no
    // Y_TEMP.txt that a later load could take up.
    Put("Y_TEMP.txt", "old");
    EXPECT_TRUE(m_manager.Save("newer", "Y"));
    EXPECT_THAT(Files(), UnorderedElementsAre("X.txt", "Y.txt"));
}

TEST_F(SaveFilesTest, WhereNoFolderCanBeNothingIsSavedAndNothingBreaks) {
    // A plain file now holds the name, so neither a folder called that nor one below it can be
    // created.
    Put("taken", "a file");
    for (const char* folder : {"taken", "taken/below"}) {
        QLLocalSaveManager manager(folder);
        EXPECT_FALSE(manager.Save("bytes", "X"));
        EXPECT_FALSE(manager.Has("X"));
        EXPECT_TRUE(manager.LoadAll().empty());
    }
    EXPECT_TRUE(QLFileHandler::GetAllFiles(QLSaveDirectory::GetFullPath("nowhere")).empty());
}

TEST_F(SaveFilesTest, ListsEachSaveOnceAndNoBackup) {
    // X has both files, and the finished one wins over the half one. Y has only its _TEMP, which
    // counts. Z has only a backup, which is not listed, though DeleteAll removes it too.
    Put("X.txt", "x");
    Put("X_TEMP.txt", "half");
    Put("Y_TEMP.txt", "y");
    Put("Z_BACKUP.txt", "z");
    std::vector<std::string> found;
    for (const auto& file : m_manager.LoadAll()) found.push_back(file.name + "=" + *file.bytes);
    EXPECT_THAT(found, ElementsAre("X=x", "Y=y"));
    m_manager.DeleteAll();
    EXPECT_TRUE(Files().empty());
    EXPECT_FALSE(m_manager.DeleteFolder(true));
}

TEST_F(SaveFilesTest, NamesCannotLeaveTheFolder) {
    EXPECT_FALSE(m_manager.Save("x", "../outside"));
    EXPECT_FALSE(m_manager.Load("../settings"));
    EXPECT_FALSE(std::filesystem::exists(Engine::Files::DataFolder() + "/outside.txt"));
}

TEST_F(SaveFilesTest, ABrokenFileIsKeptAndTheOneBesideItCounts) {
    SaveData_Settings settings;
    settings.m_playerName = "Ilse";
    // A single byte is no settings record, so loading turns to the _TEMP file. That one ends up as
    // _Settings.txt, and the broken one is kept as the backup.
    Put("_Settings.txt", "\5");
    Put("_Settings_TEMP.txt", *QLSaveLoad::Serialize(settings));
    EXPECT_EQ(QLSaveLoad::LoadSettings()->m_playerName, "Ilse");
    EXPECT_THAT(Files(), UnorderedElementsAre("_Settings.txt", "_Settings_BACKUP.txt"));

    Put("_Settings.txt", "no save at all");
    EXPECT_FALSE(QLSaveLoad::LoadSettings());
    QLSaveLoad::SaveSettings(settings);
    EXPECT_EQ(Engine::Files::Read(QLSaveDirectory::GetFullPath("_Settings_BACKUP.txt")), "no save at all");
}

TEST_F(SaveFilesTest, AFileThatCantBeReadIsKeptToo) {
    std::filesystem::create_directories(QLSaveDirectory::root());
    const std::string path = QLSaveDirectory::GetFullPath("_Settings.txt");
    // Reading fails here, whoever asks.
    std::filesystem::create_symlink("/proc/self/mem", path);
    EXPECT_FALSE(Engine::Files::Read(path));
    EXPECT_FALSE(QLSaveLoad::LoadSettings());
    QLSaveLoad::SaveSettings({});
    EXPECT_TRUE(QLSaveLoad::LoadSettings());
    // That the backup is still a link shows the unreadable file was moved as it is, not read and
    // copied.
    EXPECT_TRUE(std::filesystem::is_symlink(QLSaveDirectory::GetFullPath("_Settings_BACKUP.txt")));
}

}  // namespace
}  // namespace Quorlan::Velmora
