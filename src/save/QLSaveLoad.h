#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "save/IBinarySerialization.h"

namespace Quorlan::Velmora {

class Level;
class QLCloudSaveManager;
class QLLocalSaveManager;
class SaveData_BringHome;
class SaveData_HomeStats;
class SaveData_InnerMetrics;
class SaveData_Level;
class SaveData_LevelStats;
class SaveData_Map_World;
class SaveData_ObjectDefState;
class SaveData_OwnedMonsters;
class SaveData_PlayerData;
class SaveData_Settings;
class SaveData_Tutorial;

/// The way in and out for everything that is saved: records by file name.
///
///     QLSaveLoad::SaveSettings(SaveData_Settings::GetSaveDataObject());
///     if (auto settings = QLSaveLoad::LoadSettings()) settings->InitSettingsFromSaveData();
class QLSaveLoad {
  public:
    static constexpr const char* MONSTERS = "_ownedMonsters";
    static constexpr const char* PLAYER = "_playerData";
    static constexpr const char* TUTORIAL = "Tutorial";
    static constexpr const char* OBJECT_STATES = "_ObjectDefState";
    static constexpr const char* METRICS = "_InnerMetrics";
    static constexpr const char* SETTINGS = "_Settings";
    static constexpr const char* HOME_STATS = "_homeStats";
    static constexpr const char* BRING_HOME = "_BringHome";
    static constexpr const char* WORLD_MAP = "_WorldMap";

    /// What is saved wherever the player is, in this order.
    static constexpr std::array essentialFiles = {MONSTERS,      PLAYER,  TUTORIAL,
                                                  OBJECT_STATES, METRICS, SETTINGS};

    /// Over the current save folder.
    static std::unique_ptr<QLLocalSaveManager> localManager;
    /// Gets every file that was written; null while there is no backend.
    static std::unique_ptr<QLCloudSaveManager> cloudManager;

    using Record = std::shared_ptr<const IBinarySerialization>;
    /// By file name.
    using Records = std::vector<std::pair<std::string, Record>>;

    /// The one above; before the game has chosen a folder, that is the root of all saves.
    static QLLocalSaveManager& Local();

    // --- saving: each joins the save set (save/SaveSet.h), so that all comes to the disk as one moment ---
    /// All of them or, with a std::runtime_error, none: the purse alone would be of another moment than the
    /// board.
    static void Save(const Records& records);
    /// One that can't be written is logged and left out.
    static void Save(const IBinarySerialization& record, const std::string& fileName);
    static void SaveEssentials();
    /// The essential files from the live game, for callers that save more along with them.
    static Records GetEssentialSaveObjects();

    /// With its statistics and the essential files.
    static void SaveLevel(const Level& level);
    static void SaveCamp(const Level& campLevel);

    static void SavePlayerData(const SaveData_PlayerData& record);
    static void SaveMonsters(const SaveData_OwnedMonsters& record);
    static void SaveTutorial(const SaveData_Tutorial& record);
    static void SaveObjectStates(const SaveData_ObjectDefState& record);
    static void SaveMetrics(const SaveData_InnerMetrics& record);
    static void SaveSettings(const SaveData_Settings& record);
    static void SaveBringHomeData(const SaveData_BringHome& record);
    static void SaveWorldMap(const SaveData_Map_World& record);
    static void SaveLevelData(const SaveData_Level& record, const std::string& levelID);
    static void SaveLevelStats(const SaveData_LevelStats& record, const std::string& levelID);
    static void SaveHomeStats(const std::string& levelID, const SaveData_HomeStats& record);

    // --- loading: nothing when there is no such file, or none that can be understood. That one is kept ---
    static std::optional<SaveData_PlayerData> LoadPlayerData();
    static std::optional<SaveData_OwnedMonsters> LoadMonsters();
    static std::optional<SaveData_Tutorial> LoadTutorial();
    static std::optional<SaveData_ObjectDefState> LoadObjectStates();
    static std::optional<SaveData_InnerMetrics> LoadMetrics();
    static std::optional<SaveData_Settings> LoadSettings();
    static std::optional<SaveData_BringHome> LoadBringHomeData();
    static std::optional<SaveData_Map_World> LoadWorldMap();
    static std::optional<SaveData_Level> LoadLevelData(const std::string& levelID);
    /// The version of the map that the level was saved with.
    static std::optional<std::int32_t> LoadLevelVersion(const std::string& levelID);
    static std::optional<SaveData_LevelStats> LoadLevelStats(const std::string& levelID);
    static std::optional<SaveData_HomeStats> LoadHomeStats(const std::string& levelID);
    static bool HasLevelData(const std::string& levelID);

    static void Delete(const std::string& fileName);
    static void DeleteLevelData(const std::string& levelID) { Delete(GetLevelFileName(levelID)); }
    /// The next visit begins anew, but the file is kept: the fault may lie in the game.
    static void SetLevelDataAside(const std::string& levelID);
    static void DeleteBringHomeData() { Delete(BRING_HOME); }
    static void DeleteTutorial() { Delete(TUTORIAL); }

    static std::string GetLevelFileName(const std::string& levelID) { return levelID; }
    static std::string GetLevelStatsFileName(const std::string& levelID) { return levelID + "_stats"; }
    static std::string GetCampStatsFileName(const std::string& levelID) { return levelID + HOME_STATS; }

    /// Nothing, and the reason in the log, when the record can't be written.
    static std::optional<std::string> Serialize(const IBinarySerialization& record);
    /// False, and the reason in the log, when the bytes are no such record; it is then half read.
    static bool Deserialize(const std::string& bytes, IBinarySerialization& record);

    // --- the copy in the cloud: QLSaveLoad_Cloud.cpp. Each answers once, also when no upload can begin ---
    using CloudCallback = std::function<void(bool succeeded)>;
    /// By file name; none for a file that was deleted.
    using Bytes = std::map<std::string, std::optional<std::string>>;
    /// Also sends what is still waiting from earlier.
    static void CloudSave(Bytes files, CloudCallback callback = nullptr);
    /// Whatever was there. After an upload that is under way.
    static void CloudSaveAll(CloudCallback callback = nullptr);
    static void CloudSavePending(CloudCallback callback = nullptr);

    /// Puts other files, as JSON text of names and Base64, in place of all that are there. Unless they make a
    /// game and every one of them could be written, all stays as it was.
    static bool ReplaceSave(const std::string& json);
    /// After the game has been loaded from the new ones. Until then the old files are kept.
    static void DeleteReplacedSave();
    /// Opens the current folder, and finishes the last save in it. The newest game that there is takes the
    /// place of an empty root: which folder it lies in is told by the settings alone, and they may be lost.
    static void OpenFolder();

  private:
    static void CloudSaveAllNow(const CloudCallback& callback);
    static Bytes GetCloudPendingData(const Bytes& except);
    /// From the save set, or else from the folder.
    static std::optional<std::string> GetFile(const std::string& fileName);
    static bool HasFile(const std::string& fileName);

    template <typename T>
    static std::optional<T> Load(const std::string& fileName);
};

}  // namespace Quorlan::Velmora
