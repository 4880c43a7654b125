#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Quorlan::Velmora {

/// The save files of one folder. Each is written beside the old one first, which it then replaces; after a
/// crash in between, the file beside is what counts.
///
/// A name is a file's name without folder and extension. Names also come from downloaded saves, so one that
/// would lead out of the folder is refused.
class QLLocalSaveManager {
  public:
    static constexpr const char* EXTENSION = "txt";
    static constexpr const char* SUFFIX_TEMP = "_TEMP";
    /// A file that could not be understood, kept for whoever can.
    static constexpr const char* SUFFIX_BACKUP = "_BACKUP";

    struct SaveFile {
        std::string name;
        /// None when it could not be read.
        std::optional<std::string> bytes;
    };

    /// A folder's name below the root of all saves; empty for the root itself.
    explicit QLLocalSaveManager(std::string i_saveDirectory) : saveDirectory(std::move(i_saveDirectory)) {}

    bool Save(const std::string& bytes, const std::string& name);
    std::optional<std::string> Load(const std::string& name);
    std::vector<SaveFile> LoadAll() const;
    bool Has(const std::string& name) const;
    void Delete(const std::string& name);
    void DeleteAll();
    /// Never the root.
    bool DeleteFolder(bool recursive);

    /// Takes a broken file out of the way, so that no later save destroys what may still be in it.
    bool SetAside(const std::string& name);

    std::string GetSavePath() const;
    std::string GetFilePath(const std::string& name) const;
    std::string GetTempPath(const std::string& name) const;

  private:
    std::string saveDirectory;
};

}  // namespace Quorlan::Velmora
