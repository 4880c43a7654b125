#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"
#include "foundation/Timer.h"
#include "foundation/Tuning.h"
#include "levels/LevelDefeat.h"
#include "levels/LevelReset.h"
#include "levels/LevelView.h"
#include "levels/LevelWin.h"

namespace Quorlan::Velmora {

class LevelData;
class MapData;
class Monster;
class SaveData_HomeStats;
class SaveData_Level;

enum class LevelStateID : std::int32_t { NONE, Playing, Complete, Defeat, Resetting };
enum class SpecialStateID : std::int32_t { NONE, ResetIsASuccess };

/// The level or camp that is being played, from its loading to the next scene change. How it ends is told by
/// LevelWin, LevelDefeat and LevelReset.
class Level : public LevelTuning {
  public:
    Level(std::string levelID, LevelData& data) : m_id(std::move(levelID)), m_data(&data) {}
    Level(const Level&) = delete;
    /// Builds the level in the present scene and makes it the game's current one. Null, with a report, when
    /// its map is missing or broken.
    static Level* Load(const std::string& levelID);
    static std::string GetLevelResourceName(const std::string& levelName) { return "Levels/" + levelName; }
    static bool IsHomeLevel(std::string_view levelID);

    /// Set by the screen as it comes, and cleared as it goes.
    static inline ILevelDisplay* Display = nullptr;
    /// Calls the screen, if there is one: `Level::Show(&ILevelDisplay::newHighScore)`.
    template <class Call, class... Arguments>
    static void Show(Call call, Arguments... arguments) {
        if (Display) (Display->*call)(arguments...);
    }

    const std::string& ID() const { return m_id; }
    const LevelData& Data() const { return *m_data; }
    LevelData& Data() { return *m_data; }
    bool IsHomeLevel() const { return IsHomeLevel(m_id); }

    // --- its file: Level_Saving.cpp ---
    /// Once a home area was entered.
    static inline bool UnlockedAnyCamps = false;
    SaveData_Level GetSaveDataObject() const;
    /// Camps only. Their record gets the same.
    SaveData_HomeStats GetHomeStatsSaveDataObject() const;
    static bool HasSaveFile(const std::string& levelID);
    /// The map may have changed since the level was saved. A win doesn't mind.
    static bool IsSaveFileMapVersionCurrent(const std::string& levelID);
    /// It was won, but the player left before he had his rewards.
    static bool IsSavedAsWon(const std::string& levelID);
    /// Dragons that visit it go home.
    static void DeleteSaveFileAndBackup(const std::string& levelID);
    /// What was saved on an old map doesn't fit the new one: the level starts afresh, and the player is told.
    static void DiscardOutdatedSave(const std::string& levelID);
    /// The rewards chosen after the win are on their way to the camp.
    bool RewardsSavedToFile = false;
    /// It was won, perhaps on an earlier visit.
    bool LevelComplete = false;
    /// A level that was won isn't played on.
    bool ReloadIntoLevelAllowed() const { return !RewardsSavedToFile && !LevelComplete; }

    // --- play: Level_Play.cpp ---
    void LoadComplete_StartPlaying();
    /// Once a frame, while the game is in the level.
    void Update();

    LevelStateID State() const { return m_state; }
    /// Only a level that is being played can be won, lost or reset: each of these is final.
    void SetState(LevelStateID state);
    /// The player goes elsewhere. Whoever leaves a defeat has lost; what is lost or reset begins anew.
    void Leave();
    /// A reset may be the end of a round that went well.
    void SetSpecialState(SpecialStateID state) { m_specialStateID = state; }
    SpecialStateID SpecialState() const { return m_specialStateID; }
    /// Until it is won. All that the winning merge makes appears in the same frame, and counts; what wakes in
    /// the celebration doesn't, but for the points that it gives.
    bool EarnsStars() const;
    /// The player has won something for his camp while he stands in it: it comes as soon as he sees the
    /// board.
    void DropNewRewards() { m_hasNewRewards = true; }
    /// Won or lost.
    bool IsOver() const { return m_state == LevelStateID::Complete || m_state == LevelStateID::Defeat; }
    /// Before a question or a shop stops the board: what merges in the air ends at once, as in each save.
    /// True when that was the win.
    bool TryWinByWhatMerges();
    LevelCompleteStateID CompletedState() const { return m_win.State(); }
    LevelDefeatedStateID DefeatedState() const { return m_defeat.State(); }
    /// The player has chosen what to take home, or there was nothing to choose.
    void BringHomeMenuDone() { m_win.BringHomeMenuDone(); }
    /// Those that belong to a camp.
    static std::vector<Monster*> GetVisitingDragons();
    /// Sends them home at once; false when there are none.
    static bool Update_Instant_UnSummonAll();
    /// The board stands still under dialogs, shops and tips.
    bool ShouldSimulateLevel() const;

    /// Never below 0. Bonus points are heard as they are counted.
    void UpdatePointsCount(std::int32_t delta, bool bonus = false);
    /// True when a tip opened; the music then waits until it is read.
    bool ShowLevelStartTipAndStartMusic();
    void TomeTipFinishedShowing() { StartMusic(); }
    void StartMusic();
    static void FadeOutMusic(float seconds);

    std::int32_t Points = 0;
    /// Open dialogs; each adds and removes itself. They belong to the scene, as one may open before its level
    /// is there.
    static inline std::vector<Engine::Handle<Engine::Component>> ActivePausers;
    /// Things that are created before that were there when the player came.
    bool LoadComplete = false;
    /// The fanfare for something new would wear out. None before the first.
    static inline std::optional<Timer> TimeUntilCanReplayDiscoverySound;

    /// Seconds of play; the second of this visit only.
    float PlayerTime() const { return m_playerTime; }
    float SessionDuration() const { return m_sessionDuration; }

  private:
    void BuildBoard(const std::string& mapName);
    /// Land that the player's camp has beyond its own map.
    std::vector<std::string> AddOnMaps() const;
    static void AdditivelyLoadLand(const std::string& mapName);

    // _Saving
    void LoadSaveFileIntoMemoryIfExists() const;
    /// What the board itself doesn't restore.
    void InitWithSaveFileData();
    /// The camp's map grew at the low end of its columns; older saves don't know of that land.
    static void MigrateCampForPremiumLand(SaveData_Level& record, const MapData& map);

    // _Play
    void Complete();
    void Update_Playing();

    // _BringHome
    void BringHomeItems_CheckForAndDrop();

    std::string m_id;
    LevelData* m_data;
    LevelStateID m_state = LevelStateID::NONE;
    SpecialStateID m_specialStateID = SpecialStateID::NONE;
    /// None when it was won on an earlier visit.
    std::optional<std::int64_t> m_winFrame;
    LevelWin m_win{*this};
    LevelDefeat m_defeat{*this};
    LevelReset m_reset{*this};
    LevelView m_view;
    float m_playerTime = 0;
    float m_sessionDuration = 0;
    bool m_startedMusic = false;
    /// Once a visit: a challenge begins only when its tip has been read.
    bool m_hasShownStartTip = false;
    /// Rewards come once all that stands here has had its first frame.
    bool m_checkedForRewards = false;
    bool m_hasNewRewards = false;
};

}  // namespace Quorlan::Velmora
