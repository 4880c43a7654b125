/*
 * Turns game records into bytes and back, and decides which folder of saves is in use. Saving and
 * deleting go through SaveSet, while loading asks SaveSet first and then the local manager, so a
 * record that isn't written yet is already seen. OpenFolder chooses the folder and finishes an
 * interrupted set, and so belongs before the first load. ReplaceSave builds a downloaded game in a
 * new folder and switches over once it is written; DeleteReplacedSave later removes the old one.
 */
#include "save/QLSaveLoad.h"

#include <exception>
#include <nlohmann/json.hpp>
#include <sstream>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/StaticState.h"
#include "foundation/QLJson.h"
#include "framework/Cryptography.h"
#include "save/QLBinaryReader.h"
#include "save/QLBinaryWriter.h"
#include "save/QLCloudSaveManager.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveDirectory.h"
#include "save/SaveData_BringHome.h"
#include "save/SaveData_InnerMetrics.h"
#include "save/SaveData_Level.h"
#include "save/SaveData_Map_World.h"
#include "save/SaveData_ObjectDefState.h"
#include "save/SaveData_OwnedMonsters.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveData_Settings.h"
#include "save/SaveData_Stats.h"
#include "save/SaveData_Tutorial.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"
#include "save/SaveTroubles.h"

namespace Quorlan::Velmora {

std::unique_ptr<QLLocalSaveManager> QLSaveLoad::localManager;
std::unique_ptr<QLCloudSaveManager> QLSaveLoad::cloudManager;

namespace {

// After this reset Local() would start again with a manager for the root, so OpenFolder has to run
// again to find the right folder.
const StaticState::Registration s_resetSaveManagers(StaticState::Lifetime::Process, "save managers", [] {
    QLSaveLoad::localManager = nullptr;
    QLSaveLoad::cloudManager = nullptr;
    SaveLoad::RELOAD_PENDING = SaveLoad::DISABLE_SAVE_FOR_SAVE_DELETION = false;
});

void Log(const std::string& text) {
    Engine::Log::Info("[Save] " + text);
}
void LogError(const std::string& text) {
    Engine::Log::Error("[Save] " + text);
}

}  // namespace

// The reference lasts until OpenFolder, ReplaceSave or the reset above replaces the manager.
// Callers shouldn't keep it.
QLLocalSaveManager& QLSaveLoad::Local() {
    if (!localManager) localManager = std::make_unique<QLLocalSaveManager>("");
    return *localManager;
}

// --- bytes ---

std::optional<std::string> QLSaveLoad::Serialize(const IBinarySerialization& record) {
    // Exceptions of a record end here, and the caller gets nothing rather than the first half of a
    // file.
    try {
        std::ostringstream stream;
        QLBinaryWriter writer(stream);
        record.Write(writer);
        writer.Save();
        return std::move(stream).str();
    } catch (const std::exception& error) {
        LogError(error.what());
        return std::nullopt;
    }
}

// On failure `record` may be partly filled, so it must not be used. Bytes left over after reading
// are no error, which LoadLevelVersion relies on.
bool QLSaveLoad::Deserialize(const std::string& bytes, IBinarySerialization& record) {
    try {
        QLBinaryReader reader(bytes);
        record.Read(reader);
        return true;
    } catch (const std::exception& error) {
        LogError(error.what());
        return false;
    }
}

// --- saving ---

void QLSaveLoad::Save(const Records& records) {
    // All records are serialized before the first is handed to SaveSet. If the third of five
    // fails, the exception leaves none of them queued, and records that belong together don't end
    // up in different states.
    Bytes files;
    for (const auto& [name, record] : records) {
        files[name] = Serialize(*record);
        if (!files[name]) throw std::runtime_error("Failed to serialize " + name);
    }
    for (auto& [name, bytes] : files) SaveSet::Add(name, std::move(bytes));
    SaveSet::SaveSoon();
}

// Unlike the version for several records, this one logs a failure and doesn't throw. Nothing is
// queued for the file then, so its last good state remains.
void QLSaveLoad::Save(const IBinarySerialization& record, const std::string& fileName) {
    if (std::optional<std::string> bytes = Serialize(record))
        SaveSet::Add(fileName, std::move(bytes));
    else
        LogError("Failed to serialize " + fileName);
    SaveSet::SaveSoon();
}

// From here on, a record type is tied to its file name. The loading method for the same file must
// use the same pair, as Deserialize can't tell which type the bytes came from.
void QLSaveLoad::SavePlayerData(const SaveData_PlayerData& record) {
    Save(record, PLAYER);
}
void QLSaveLoad::SaveMonsters(const SaveData_OwnedMonsters& record) {
    Save(record, MONSTERS);
}
void QLSaveLoad::SaveTutorial(const SaveData_Tutorial& record) {
    Save(record, TUTORIAL);
}
void QLSaveLoad::SaveObjectStates(const SaveData_ObjectDefState& record) {
    Save(record, OBJECT_STATES);
}
void QLSaveLoad::SaveMetrics(const SaveData_InnerMetrics& record) {
    Save(record, METRICS);
}
void QLSaveLoad::SaveSettings(const SaveData_Settings& record) {
    Save(record, SETTINGS);
}
void QLSaveLoad::SaveBringHomeData(const SaveData_BringHome& record) {
    Save(record, BRING_HOME);
}
void QLSaveLoad::SaveWorldMap(const SaveData_Map_World& record) {
    Save(record, WORLD_MAP);
}
// Levels have a file per ID, so saving one leaves the others untouched.
void QLSaveLoad::SaveLevelData(const SaveData_Level& record, const std::string& levelID) {
    Save(record, GetLevelFileName(levelID));
}
void QLSaveLoad::SaveLevelStats(const SaveData_LevelStats& record, const std::string& levelID) {
    Save(record, GetLevelStatsFileName(levelID));
}
void QLSaveLoad::SaveHomeStats(const std::string& levelID, const SaveData_HomeStats& record) {
    Save(record, GetCampStatsFileName(levelID));
}

// --- loading ---

template <typename T>
std::optional<T> QLSaveLoad::Load(const std::string& fileName) {
    // Tries the copies of a file one after another. Say both the file and its temp exist and the
    // file is broken: the first turn sets it aside, HasFile still finds the temp, and the second
    // turn loads that. If nothing is left, HasFile ends the loop. Bytes that wait in SaveSet end
    // it at once, because moving a file on disk wouldn't change what GetFile returns, and the loop
    // would never finish.
    while (HasFile(fileName)) {
        const std::optional<std::string> bytes = GetFile(fileName);
        // Made anew on each turn, so nothing from a failed attempt gets into the next.
        T record;
        if (bytes && Deserialize(*bytes, record)) return record;
        LogError("Error while deserializing " + fileName + ".");
        SaveTroubles::NoteBrokenFile();
        // The copy in the cloud may still be whole. Whoever connects again can choose it.
        if (cloudManager && cloudManager->isActive()) cloudManager->Deactivate();
        // What an interrupted save left beside it is the next to try.
        if (SaveSet::Find(fileName) || !Local().SetAside(fileName)) break;
    }
    return std::nullopt;
}

// For this and the following loaders, an empty result can mean a file that doesn't exist or one
// that is broken. In the second case the trouble has been logged and noted by then.
std::optional<SaveData_PlayerData> QLSaveLoad::LoadPlayerData() {
    return Load<SaveData_PlayerData>(PLAYER);
}
std::optional<SaveData_OwnedMonsters> QLSaveLoad::LoadMonsters() {
    return Load<SaveData_OwnedMonsters>(MONSTERS);
}
std::optional<SaveData_Tutorial> QLSaveLoad::LoadTutorial() {
    return Load<SaveData_Tutorial>(TUTORIAL);
}
std::optional<SaveData_ObjectDefState> QLSaveLoad::LoadObjectStates() {
    return Load<SaveData_ObjectDefState>(OBJECT_STATES);
}
std::optional<SaveData_InnerMetrics> QLSaveLoad::LoadMetrics() {
    return Load<SaveData_InnerMetrics>(METRICS);
}
std::optional<SaveData_Settings> QLSaveLoad::LoadSettings() {
    return Load<SaveData_Settings>(SETTINGS);
}
std::optional<SaveData_BringHome> QLSaveLoad::LoadBringHomeData() {
    return Load<SaveData_BringHome>(BRING_HOME);
}
std::optional<SaveData_Map_World> QLSaveLoad::LoadWorldMap() {
    return Load<SaveData_Map_World>(WORLD_MAP);
}
std::optional<SaveData_Level> QLSaveLoad::LoadLevelData(const std::string& levelID) {
    return Load<SaveData_Level>(GetLevelFileName(levelID));
}
// Reads the start of the level's file as a smaller record, without decoding the rest. It goes
// through Load, so a failure here has the same effects as when loading the whole level: the file
// may be set aside.
std::optional<std::int32_t> QLSaveLoad::LoadLevelVersion(const std::string& levelID) {
    const auto head = Load<SaveData_LevelVersion>(GetLevelFileName(levelID));
    if (!head) return std::nullopt;
    return head->version;
}
std::optional<SaveData_LevelStats> QLSaveLoad::LoadLevelStats(const std::string& levelID) {
    return Load<SaveData_LevelStats>(GetLevelStatsFileName(levelID));
}
std::optional<SaveData_HomeStats> QLSaveLoad::LoadHomeStats(const std::string& levelID) {
    return Load<SaveData_HomeStats>(GetCampStatsFileName(levelID));
}
// Tells that there is a file, not that it can be read.
bool QLSaveLoad::HasLevelData(const std::string& levelID) {
    return HasFile(GetLevelFileName(levelID));
}

// There are two kinds of nothing here. A null pointer means SaveSet has no entry, so the local
// manager is asked. A pointer to an empty optional is a deletion that waits, and the old file on
// disk must not show through.
std::optional<std::string> QLSaveLoad::GetFile(const std::string& fileName) {
    if (const std::optional<std::string>* waiting = SaveSet::Find(fileName)) return *waiting;
    return Local().Load(fileName);
}
// Must look in the same places and order as GetFile. Otherwise Load could go on asking for a file
// that GetFile doesn't give.
bool QLSaveLoad::HasFile(const std::string& fileName) {
    if (const std::optional<std::string>* waiting = SaveSet::Find(fileName)) return waiting->has_value();
    return Local().Has(fileName);
}

// A deletion is queued as an entry without bytes. GetFile and HasFile treat the file as gone from
// then on, even if it is still on disk.
void QLSaveLoad::Delete(const std::string& fileName) {
    SaveSet::Add(fileName, std::nullopt);
    SaveSet::SaveSoon();
}

// If the file can't be moved to its backup, DeleteLevelData isn't called and the level stays as it
// is.
void QLSaveLoad::SetLevelDataAside(const std::string& levelID) {
    // Deleting also drops the cloud's copy, so the backup must be there first.
    if (HasLevelData(levelID) && Local().SetAside(GetLevelFileName(levelID))) DeleteLevelData(levelID);
}

// --- replacing ---

namespace {

/// Nothing when the text isn't a set of save files.
std::optional<QLLocalSaveManager::Files> ReadCloudFiles(const std::string& json) {
    // Expects one JSON object with file names as keys and Base64 text as values. Names aren't
    // checked here; SaveFiles refuses the whole set if one is bad.
    const auto texts = QLJson::Deserialize<nlohmann::json>(json);
    if (!texts || !texts->is_object()) {
        LogError("Couldn't deserialize data");
        return std::nullopt;
    }
    QLLocalSaveManager::Files files;
    for (const auto& [name, content] : texts->items()) {
        if (content.is_null()) {
            Log("Received null value for " + name + ". Skipping...");
            continue;
        }
        try {
            // A value that isn't a string throws as well and lands in the same handler. One
            // unreadable file rejects the whole copy, while a null is merely left out.
            files[name] = Framework::Base64::Decode(content.get<std::string>());
        } catch (const std::exception& error) {
            LogError("The content of " + name + " is unreadable: " + error.what());
            return std::nullopt;
        }
    }
    return files;
}

// Needs entries that have bytes, since the optional is dereferenced without a check. Both
// ReadCloudFiles and ReadAll leave out files without them.
template <typename T>
std::optional<T> Decode(const QLLocalSaveManager::Files& files, const std::string& name) {
    const auto found = files.find(name);
    T record;
    if (found != files.end() && QLSaveLoad::Deserialize(*found->second, record)) return record;
    LogError("The copy has no " + name + " that can be read. It doesn't replace the game here.");
    return std::nullopt;
}

// A file that couldn't be read is left out, so to HoldAGame it looks the same as a missing one.
// LoadAll may also finish waiting work and move temps into place.
QLLocalSaveManager::Files ReadAll(QLLocalSaveManager& manager) {
    QLLocalSaveManager::Files files;
    for (QLLocalSaveManager::SaveFile& file : manager.LoadAll()) {
        if (file.bytes) files[file.name] = std::move(file.bytes);
    }
    return files;
}

/// Purses, dragons and the camp. Any other file that is damaged is set aside when it is loaded.
bool HoldAGame(const QLLocalSaveManager::Files& files) {
    const auto player = Decode<SaveData_PlayerData>(files, QLSaveLoad::PLAYER);
    // An empty home ID means there is no camp to check. With an ID set, its level must be readable
    // too, or the copy is turned down.
    return player && Decode<SaveData_OwnedMonsters>(files, QLSaveLoad::MONSTERS) &&
           (player->m_mostRecentHomeID.empty() || Decode<SaveData_Level>(files, player->m_mostRecentHomeID));
}

}  // namespace

// The order protects the game that is here. The download is checked in memory, then written to a
// folder of its own, and the stored folder name changes last. A failure before that leaves the
// current folder and manager as they were.
bool QLSaveLoad::ReplaceSave(const std::string& json) {
    Log("Replacing save");
    std::optional<QLLocalSaveManager::Files> files = ReadCloudFiles(json);
    if (!files || !HoldAGame(*files)) return false;
    const std::string newFolder = QLSaveDirectory::GetNewName();
    auto newManager = std::make_unique<QLLocalSaveManager>(newFolder);
    // Success means the packed set is on disk, not that the single files are in place.
    if (!newManager->SaveFiles(std::move(*files))) {
        LogError("IO fail");
        newManager->DeleteFolder(true);
        return false;
    }
    // If a file gets stuck here, its entry stays in the new manager, which becomes `localManager`
    // below and still gives its bytes. The packed file also remains for ResumeSet.
    newManager->PlaceAllFiles();

    QLSaveDirectory::Change(newFolder);
    Log("Changed save folder from " + QLSaveDirectory::previous().value_or("") + " to " +
        QLSaveDirectory::current() + ".");
    // Whatever waits in SaveSet belongs to the old game. GetFile asks there first, so it would
    // hide the new files, and a later save would write it among them.
    SaveSet::Discard();
    localManager = std::move(newManager);
    SaveLoad::RELOAD_PENDING = true;
    Log("Successfully replaced local save files");
    return true;
}

// A stored folder name is final, even if that folder has no player file. The search below runs
// just when no name is stored and the root has no player file either, as when the settings were
// lost but the saves were not.
void QLSaveLoad::OpenFolder() {
    const auto open = [](const std::string& folder) {
        localManager = std::make_unique<QLLocalSaveManager>(folder);
        // Comes before the question for the player file, as that file may still be inside the
        // unfinished set.
        localManager->ResumeSet();
        return localManager->Has(PLAYER);
    };
    const std::string current = QLSaveDirectory::current();
    if (open(current) || !current.empty()) return;
    for (const std::string& folder : QLSaveDirectory::GetAllNames()) {
        // The folders come newest first, and the first one with a readable game wins. Has is the
        // quick test; HoldAGame then decodes the files that matter.
        if (!open(folder) || !HoldAGame(ReadAll(*localManager))) continue;
        Log("The settings don't know of " + folder + ", but it holds a game.");
        QLSaveDirectory::TakeUp(folder);
        return;
    }
    // The search has left `localManager` at the last folder it tried. This goes back to the root,
    // where a new game then saves.
    open(current);
}

void QLSaveLoad::DeleteReplacedSave() {
    const std::optional<std::string> folder = QLSaveDirectory::previousName();
    // The previous folder can be the current one again, and then its files are in use.
    if (!folder || *folder == QLSaveDirectory::current()) return;
    // A manager of its own, so that `localManager` and its waiting files aren't touched.
    QLLocalSaveManager replaced(*folder);
    replaced.DeleteAll();
    // DeleteFolder refuses the root, so for an empty name deleting the files is all there is to
    // do. Otherwise the entry is forgotten once the folder is gone; if removing it fails, the name
    // stays stored and the next call tries again.
    if (folder->empty() || replaced.DeleteFolder(false)) QLSaveDirectory::DeletePrevious();
}

}  // namespace Quorlan::Velmora
