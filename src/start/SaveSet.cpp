#include "save/SaveSet.h"

#include <utility>

#include "engine/core/Guard.h"
#include "engine/core/StaticState.h"
#include "game/Game.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveLoad.h"
#include "save/SaveLoad.h"
#include "save/SaveTroubles.h"

namespace Quorlan::Velmora {

bool SaveSet::s_isDue = false;

namespace {

QLSaveLoad::Bytes s_files;

const StaticState::Registration s_resetSaveSet(StaticState::Lifetime::Process, "save set", SaveSet::Discard);

bool s_isGathering = false;

struct Gathering {
    Gathering() { s_isGathering = true; }
    ~Gathering() { s_isGathering = false; }
};

/// Whether there are frames to come in which the game saves what is due.
bool CanWait() {
    return Game::Instance && Game::Instance->m_gameDataLoaded && !Game::IsShuttingDown;
}

}  // namespace

void SaveSet::Add(const std::string& fileName, std::optional<std::string> bytes) {
    s_files[fileName] = std::move(bytes);
}

const std::optional<std::string>* SaveSet::Find(const std::string& fileName) {
    const auto found = s_files.find(fileName);
    return found == s_files.end() ? nullptr : &found->second;
}

void SaveSet::Discard() {
    s_files.clear();
    s_isDue = false;
}

void SaveSet::SaveSoon() {
    if (CanWait())
        s_isDue = true;
    else
        Write(true);
}

bool SaveSet::SaveNow(bool upload) {
    // A save ends merges. Should what they give ask for a save, this one has it already.
    if (s_isGathering) return true;
    try {
        const Gathering gathering;
        if (Game::Instance) Game::Instance->JoinSaveSet();
    } catch (...) {
        // Some of it alone would mix two moments: all waits for the next time.
        Engine::ReportException("Saving");
        s_isDue = false;
        SaveTroubles::NoteFailedSave();
        return false;
    }
    const bool isSaved = Write(upload);
    if (isSaved) SaveTroubles::NoteWholeSave();
    return isSaved;
}

bool SaveSet::Write(bool upload) {
    if (SaveLoad::RELOAD_PENDING) Discard();
    s_isDue = false;
    if (s_files.empty()) return true;
    if (!QLSaveLoad::Local().SaveFiles(s_files)) {
        SaveTroubles::NoteFailedSave();
        return false;
    }
    QLSaveLoad::Bytes saved = std::exchange(s_files, {});
    if (!CanWait()) QLSaveLoad::Local().PlaceAllFiles();
    if (upload) QLSaveLoad::CloudSave(std::move(saved));
    return true;
}

}  // namespace Quorlan::Velmora
