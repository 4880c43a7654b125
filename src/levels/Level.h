#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"
#include "foundation/Timer.h"
#include "foundation/Tuning.h"

namespace Quorlan::Velmora {

class ILevelDisplay;
class LevelData;
class SaveData_HomeStats;
class SaveData_Level;

enum class LevelStateID : std::int32_t { NONE, Playing, Complete, Defeat, Resetting };

/// The level or camp that is being played, from its loading to the next scene change.
class Level : public LevelTuning {
  public:
    Level(std::string levelID, const LevelData& data) : m_id(std::move(levelID)), m_data(&data) {}
    /// Builds the level in the present scene and makes it the game's current one. Null, with a report, when
    /// its map is missing or broken.
    static Level* Load(const std::string& levelID);
    static std::string GetLevelResourceName(const std::string& levelName) { return "Levels/" + levelName; }
    static bool IsHomeLevel(std::string_view levelID);

    /// Set by the screen as it comes, and cleared as it goes.
    static inline ILevelDisplay* Display = nullptr;

    const std::string& ID() const { return m_id; }
    const LevelData& Data() const { return *m_data; }
    bool IsHomeLevel() const { return IsHomeLevel(m_id); }

    // --- its file: Level_Saving.cpp ---
    /// Once a home area was entered.
    static inline bool UnlockedAnyCamps = false;
    SaveData_Level GetSaveDataObject() const;
    /// Camps only.
    SaveData_HomeStats GetHomeStatsSaveDataObject() const;
    static bool HasSaveFile(const std::string& levelID);
    /// The map may have changed since the level was saved.
    static bool IsSaveFileMapVersionCurrent(const std::string& levelID);
    static void DeleteSaveFileAndBackup(const std::string& levelID);
    /// The rewards chosen after the win are on their way to the camp.
    bool RewardsSavedToFile = false;
    /// It was won, perhaps on an earlier visit.
    bool LevelComplete = false;

    void LoadComplete_StartPlaying();
    /// Once a frame, while the game is in the level.
    void Update();

    LevelStateID State() const { return m_state; }
    /// Only a level that is being played can be completed.
    void SetState(LevelStateID state);
    /// Won or lost.
    bool IsOver() const { return m_state == LevelStateID::Complete || m_state == LevelStateID::Defeat; }
    /// The board stands still while a dialog is open.
    bool ShouldSimulateLevel() const { return ActivePausers.empty(); }

    /// Never below 0. Bonus points are heard as they are counted.
    void UpdatePointsCount(std::int32_t delta, bool bonus = false);
    void StartMusic();

    std::int32_t Points = 0;
    /// Open dialogs; each adds and removes itself.
    std::vector<Engine::Handle<Engine::Component>> ActivePausers;
    /// Things that are created before that were there when the player came.
    bool LoadComplete = false;
    /// Seconds of play; the second of this visit only.
    float PlayerTime() const { return m_playerTime; }
    float SessionDuration() const { return m_sessionDuration; }

  private:
    void LoadSaveFileIntoMemoryIfExists() const;
    void TellOfWin() const;
    /// What the board itself doesn't restore.
    void InitWithSaveFileData();
    void BuildBoard(const std::string& mapName);
    /// Land that the player's camp has beyond its own map.
    std::vector<std::string> AddOnMaps() const;
    static void AdditivelyLoadLand(const std::string& mapName);

    std::string m_id;
    const LevelData* m_data;
    LevelStateID m_state = LevelStateID::NONE;
    float m_playerTime = 0;
    float m_sessionDuration = 0;
    bool m_startedMusic = false;
};

}  // namespace Quorlan::Velmora
