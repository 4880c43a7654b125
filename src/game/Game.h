#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/ComponentType.h"
#include "foundation/QLPlayer.h"

namespace Quorlan::Engine {
class Camera;
}

namespace Quorlan::Velmora {

class Level;
class QLFriendCamp;
struct QLUserModel;

enum class GameStateID : std::int32_t {
    GameLoad,
    LoadingLevel,
    LoadingWorldMap,
    LoadingFriendCamp,
    WorldMap,
    InLevel,
    InFriendCamp,
};

/// The engine's scenes, by their own names.
enum class SceneID : std::int32_t {
    GAME_LOADER,
    SCENE_SWITCH,  // on the way from one to the next
    Scene_Level,
    Scene_WorldMap,
    Scene_Camp,
};

/// The one object that lives as long as the program: it loads everything, takes the player from scene to
/// scene and runs each frame's work in the right order. Rules everywhere ask it where the player is.
class Game : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Game>& type);

    static inline Engine::Handle<Game> Instance;
    static inline GameStateID GameState = GameStateID::GameLoad;
    /// The running level or camp; null elsewhere.
    static inline Level* CurrentLevel = nullptr;
    /// From the request of another scene until its clean-up.
    static inline bool IsChangingScenes = false;
    static inline bool IsShuttingDown = false;
    static inline bool PausedByPlayer = false;
    static inline QLPlayer player;

    // --- the player's settings ---
    static inline bool TutorialOn = true;
    static inline bool ChildModeOn = false;
    /// Some objects ask for a second tap before they act.
    static inline bool TapConfirmSettingOn = false;
    /// Dragons act on their own in the camp.
    static inline bool CampAutonomyOn = true;
    static inline bool CampMergeRequiresOverlapToInitiate = false;
    static inline bool CampAllowChainReactions = true;
    /// The player's choice; see ScrollLockActive.
    static inline bool ScrollLock_SavedState = true;

    /// Open dialogs on the world map.
    static inline std::int32_t NumModalsShowingOnWorldMap = 0;
    /// Open panels that take the back button themselves.
    static inline std::int32_t NumAndroidBackButtonHandlersShowing = 0;
    /// The developer console's press of the back button; whoever acts on it clears it.
    static inline bool TEST_SimulateAndroidBackButtonPress = false;

    static constexpr float k_chanceForBonusPointsOnMatch = 0.05f;
    static constexpr float k_chanceIncreasePerChainDepth = 0.25f;
    static constexpr float k_additionalMultiplierPerChainDepthForCreationPoints = 0.8f;

    // --- where the player is ---
    static bool InAHomeArea();
    static bool InAwayLevel();
    static bool InLevelOrHome() { return InAHomeArea() || InAwayLevel(); }
    static bool InAChallengeArea();
    static bool InAnEventArea();
    static bool InAnEventArea_Type1_ResourceCollection();
    static bool InAnEventArea_Type2_ScorePuzzle();
    static bool InWorld() { return GameState == GameStateID::WorldMap; }
    static bool ShouldSaveInLevel();
    static bool IsModalShowingInLevel();
    /// The larger world map is switched on.
    static bool WorldMapV2();
    /// Score puzzles never scroll; the player's choice stands beside that and is left alone.
    static bool ScrollLockActive();
    static bool IsCampUnlocked();
    /// The board stands still in this frame.
    static bool IsSimulationPaused();
    /// The back button or Escape was released in this frame.
    static bool AndroidBackButtonOrESCPressed();

    // --- from scene to scene; while one is on its way, no other can be requested ---
    void LoadLevel(const std::string& levelID);
    /// Ends the current level or camp first.
    void Request_LoadWorldMap();
    void Request_LoadWorldMap(bool saveState);
    void Request_LoadHome(bool fallbackToWorld);
    /// To look at. The way home is Request_LoadHome.
    void LoadFriendCamp(const QLUserModel& user, std::shared_ptr<const QLFriendCamp> camp);

    // --- saving: Game_Saving.cpp ---
    /// As the player leaves the scene, or the game; levels count how often that happens. Whoever just moved
    /// something of value calls SaveSet::SaveNow instead.
    void SaveCurrentSceneAndPlayerData();
    /// The running scene and the player's own files. While scenes change, only the latter.
    void JoinSaveSet();
    void TrySaveLevel_OrResetCompletedLevel();
    /// Never a camp.
    void DeleteCurrentLevelNow();
    /// After other files have taken the place of all saves. Ends on the world map.
    void ReloadFromSave();

    /// Where he was and what he was asked, as for a new player.
    void ForgetPlayer();

    static void LevelCompleted();
    static void Defeated();
    /// Asks the player whether he wants to leave the game.
    void Quit();
    /// Saves all, and ends the program after this frame.
    void AndroidQuitConfirmed();

    // --- what the game asks and tells on its own: Game_Prompts.cpp ---
    /// Learns which version is live.
    void UpdateRemoteApplicationSettings();
    static bool LiveAppVersionIsGreaterThanCurrentVersion();
    /// Now or, while scenes change, as soon as the player sees a level, camp or the map: dialogs would not
    /// outlive the change.
    static void WhenPlaying(std::function<void()> action);
    /// True when it was time to ask.
    bool TryShowRatingDialog();
    void ShowPreRateDialog();
    void TryAskForNotificationPermission();

    /// Assigned in the scene; draws effects above the interface.
    Engine::Handle<Engine::Camera> UIVFX_Camera;
    SceneID m_currentScene = SceneID::GAME_LOADER;
    SceneID m_previousScene = SceneID::GAME_LOADER;
    bool m_gameDataStartedLoading = false;
    bool m_gameDataLoaded = false;
    std::string m_nextLevelID;
    /// Where the player was when the game was saved last; the loader goes there.
    std::string GamePreviouslyExitedOnLevelID;
    /// The camp entered last.
    std::string m_mostRecentHomeID;
    std::string m_mostRecentLevelID;
    /// For the world map, which shows what the win opened; it clears both.
    std::string m_levelJustWon;
    std::string m_levelIDJustCompletedForFirstTime;
    /// The level is over: it begins anew next time.
    bool DeleteCurrentLevel = false;

    bool ShowingObjectInfoBar = true;
    bool NotificationPermissionPromptShown_1 = false;
    bool NotificationPermissionPromptShown_2 = false;

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnSceneLoaded() override;
    void OnPause(bool paused) override;
    void OnQuit() override;

  private:
    void UpdateState();
    void startLoading();
    Engine::Task LoadData();
    bool InitializeNextScript(std::int32_t& scriptNumber);

    void InitSaving();
    /// Each time the backend has answered whether it knows the player.
    void OnCloudReady();
    void TryBringCloudUpToDate();
    bool IsSceneToBeSaved(SceneID scene) const;
    void SaveWorldMap() const;
    void RestoreWorldMap();

    /// The player leaves it on his own.
    static void EndCurrentLevel();
    void PreSceneChange(bool saveState);
    void LoadEngineScene(SceneID scene, const std::string& loadText);
    void SceneChangeCleanup();
    void FinishLoadingLevel();
    void FinishLoadingWorldMap();
    void FinishLoadingFriendCamp();
    void RunShutdownTasks();
    static void ListenToRatingFailures();
    /// Once a run, when a scene is ready to be played: one that fails to load would take it away again.
    void TryShowNewVersionDialog();
    /// Once a run, too: what they bring is saved with a scene.
    void TryCollectGifts();

    bool hasShownUpdateMessage = false;
    bool m_hasAskedForGifts = false;

    /// Shows the camp that is on its way, once its scene is there.
    std::function<void()> m_showFriendCamp;

    /// Still to be read as the new scene comes up.
    std::string m_loadText;

    std::int32_t m_lastLoadLabelShown = 0;
};

}  // namespace Quorlan::Velmora
