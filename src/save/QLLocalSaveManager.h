#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Quorlan::Velmora {

/// The save files of one folder.
///
/// Files that belong together are saved as a set: all of them go into one file first, which is the moment of
/// saving. Then each goes to its own place, and the set's file is removed. After a crash in between, the next
/// start does the rest. Each file by itself is written beside the old one, which it then replaces.
///
/// A name is a file's name without folder and extension. Names also come from downloaded saves, so one that
/// would lead out of the folder is refused.
class QLLocalSaveManager {
  public:
    static constexpr const char* EXTENSION = "txt";
    static constexpr const char* SUFFIX_TEMP = "_TEMP";
    /// A file that could not be understood, kept for whoever can.
    static constexpr const char* SUFFIX_BACKUP = "_BACKUP";

    /// Holds a set until each of its files is in its place. No name that a save file can have.
    static constexpr const char* SET_FILE = "SaveSet.pending";

    /// Bytes by name; none for a file that is to be deleted.
    using Files = std::map<std::string, std::optional<std::string>>;
    struct SaveFile {
        std::string name;
        /// None when it could not be read.
        std::optional<std::string> bytes;
    };

    /// A folder's name below the root of all saves; empty for the root itself.
    explicit QLLocalSaveManager(std::string i_saveDirectory) : saveDirectory(std::move(i_saveDirectory)) {}

    /// All of them or, when this is false, none. Loading gives them from now on.
    bool SaveFiles(Files files);
    /// Brings one more file of the set to its place. False when there is none left, or it can't be written.
    bool PlaceNextFile();
    void PlaceAllFiles();
    /// Takes up what a game that was killed left to be done.
    void ResumeSet();

    bool Save(const std::string& bytes, const std::string& name);
    std::optional<std::string> Load(const std::string& name);
    std::vector<SaveFile> LoadAll();
    bool Has(const std::string& name) const;
    void Delete(const std::string& name);
    void DeleteAll();
    /// Never the root.
    bool DeleteFolder(bool recursive);

    /// Takes a file that can't be read or understood out of the way, so that no later save destroys what may
    /// still be in it.
    bool SetAside(const std::string& name);

    std::string GetSavePath() const;
    std::string GetFilePath(const std::string& name) const;
    std::string GetTempPath(const std::string& name) const;

  private:
    static bool IsRefused(const std::string& name);
    static bool SetFileAside(const std::string& path, const std::string& backup);
    void CreateSaveFolder() const;
    bool SaveFileOnly(const std::string& bytes, const std::string& name);
    bool DeleteFileOnly(const std::string& name);

    // --- the set: QLLocalSaveManager_Set.cpp ---
    std::string GetSetPath() const;
    bool PlaceFile(const std::string& bytes, const std::string& name);

    std::string saveDirectory;
    /// What isn't in its place yet.
    Files m_set;
    /// The last one could not be written: no use to try that in every frame.
    bool m_isStuck = false;
};

}  // namespace Quorlan::Velmora
