/*
 * Makes several file changes count as one save. SaveFiles packs all of them into a single file and
 * remembers them in `m_set`; PlaceNextFile then carries out one entry per call, so the work can be
 * spread out, and removes the packed file after the last. ResumeSet reads a packed file left by an
 * earlier run and has to come before anything is loaded, or older files would be seen.
 */
#include <filesystem>
#include <sstream>
#include <stdexcept>

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "save/QLBinaryReader.h"
#include "save/QLBinaryWriter.h"
#include "save/QLFileHandler.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveDirectory.h"
#include "save/SaveTroubles.h"

namespace Quorlan::Velmora {

namespace {

constexpr std::int32_t k_format = 1;

// Layout: format, count, then per entry the name, a flag and, if the flag is true, the bytes.
// Unpack must read in exactly this order; a change to one needs the same change in the other and a
// new `k_format`.
std::string Pack(const QLLocalSaveManager::Files& files) {
    std::ostringstream stream;
    QLBinaryWriter writer(stream);
    writer.Write(k_format);
    writer.Write(static_cast<std::int32_t>(files.size()));
    for (const auto& [name, bytes] : files) {
        writer.Write(name);
        writer.Write(bytes.has_value());
        if (bytes) writer.Write(*bytes);
    }
    return std::move(stream).str();
}

QLLocalSaveManager::Files Unpack(std::string packed) {
    QLBinaryReader reader(std::move(packed));
    if (reader.Read<std::int32_t>() != k_format) throw std::runtime_error("It has an unknown format");
    QLLocalSaveManager::Files files;
    for (auto left = reader.Read<std::int32_t>(); left > 0; --left) {
        // Looking up the name creates an entry without bytes. If the flag is false it stays so,
        // which means a deletion.
        std::optional<std::string>& bytes = files[reader.Read<std::string>()];
        if (reader.Read<bool>()) bytes = reader.Read<std::string>();
    }
    return files;
}

}  // namespace

std::string QLLocalSaveManager::GetSetPath() const {
    return QLSaveDirectory::CombinePaths(GetSavePath(), SET_FILE);
}

// One bad name refuses the whole set before anything is written. In the merge, names already in
// `files` keep their new bytes; just those missing there are taken from `m_set`.
bool QLLocalSaveManager::SaveFiles(Files files) {
    for (const auto& [name, bytes] : files) {
        if (IsRefused(name)) return false;
    }
    // What waits from the last set moves into this one's file, which replaces that one's.
    files.merge(Files(m_set));
    CreateSaveFolder();
    // `m_set` changes after the write has succeeded. On failure the earlier set stays valid, in
    // memory and on disk.
    if (!QLFileHandler::WriteForGood(GetSetPath(), Pack(files))) return false;
    m_set = std::move(files);
    m_isStuck = false;
    return true;
}

bool QLLocalSaveManager::PlaceFile(const std::string& bytes, const std::string& name) {
    // Most haven't changed since the last save, and reading is much quicker than writing.
    const bool isThere =
        QLFileHandler::Exists(GetFilePath(name)) && !QLFileHandler::Exists(GetTempPath(name));
    // A temp left beside the file rules out the shortcut, so SaveFileOnly runs and clears it up.
    return (isThere && QLFileHandler::Read(GetFilePath(name)) == bytes) || SaveFileOnly(bytes, name);
}

bool QLLocalSaveManager::PlaceNextFile() {
    if (m_set.empty() || m_isStuck) return false;
    // Both names refer into the map's first entry and are invalid once it is erased below.
    const auto& [name, bytes] = *m_set.begin();
    m_isStuck = bytes ? !PlaceFile(*bytes, name) : !DeleteFileOnly(name);
    // The entry stays in `m_set`, so Load goes on giving its bytes, and the packed file stays for
    // the next start.
    if (m_isStuck) return false;
    m_set.erase(m_set.begin());
    // The packed file may go once the folder's changes are synced. If that fails it remains, and
    // ResumeSet repeats the placing, where unchanged files cost just a read.
    if (m_set.empty() && Engine::Files::SyncFolder(GetSavePath())) QLFileHandler::Delete(GetSetPath());
    return !m_set.empty();
}

void QLLocalSaveManager::PlaceAllFiles() {
    // Gives a stuck entry one new try per call. If it fails again, the loop ends instead of
    // spinning.
    m_isStuck = false;
    while (PlaceNextFile()) {
    }
}

void QLLocalSaveManager::ResumeSet() {
    if (!QLFileHandler::Exists(GetSetPath())) return;
    Engine::Log::Info("[Local Save] The last save was cut short. Finishing it.");
    try {
        const std::optional<std::string> packed = QLFileHandler::Read(GetSetPath());
        if (!packed) throw std::runtime_error("It can't be read");
        m_set = Unpack(*packed);
        PlaceAllFiles();
    } catch (const std::exception& error) {
        Engine::Log::Error("[Local Save] " + GetSetPath() + ": " + error.what());
        // Moved away, or the next start would stumble over the same broken set. The single files
        // keep the state they have.
        SetFileAside(GetSetPath(), GetSetPath() + SUFFIX_BACKUP);
        SaveTroubles::NoteBrokenFile();
    }
}

}  // namespace Quorlan::Velmora
