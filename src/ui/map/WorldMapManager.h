#pragma once

#include <string>
#include <vector>

#include "engine/picking/Collider.h"
#include "foundation/Singleton.h"
#include "ui/map/WorldMapLocation.h"
#include "ui/map/WorldMapTowers.h"

namespace Quorlan::Velmora {

class Component_NGUI_UITransition;
class LevelData;
class SaveData_Map_World;
struct QLUserModel;

/// The world map: its places and how they open each other, the player's pawn, and the way into the levels.
class WorldMapManager : public Singleton<WorldMapManager>, public WorldMapTowers {
  public:
    static constexpr float k_newLevelSlideOutAndPawnMoveSeconds = 0.75f;
    static constexpr float k_DOUBLE_CLICK_TIME = 0.6f;
    static constexpr float k_LEVEL_COMPLETION_DELAY = 1.5f;

    static void Describe(Engine::TypeDescriber<WorldMapManager>& type);

    /// The camera stays in here, and never leaves the height of its middle.
    Engine::Bounds bounds() const { return boundsCollider->WorldBounds(); }

    // --- places ---
    /// By its level or its challenge; null for a level that isn't on the map.
    WorldMapLocation* GetLocationForLevelID(const std::string& levelID) const override;
    static bool IsLevelCompleted(const std::string& levelID);
    /// The path leads to the right; secret levels lie beside it. Null while nothing is open.
    WorldMapLocation* GetHighestUnlockedLevel() const { return FindFarthest(true); }
    /// Its last level was won.
    bool HasCompletedLevelPath() const;
    bool IsPawnAtLocation(const WorldMapLocation& location) const;

    // --- choosing one ---
    /// The first tap selects the level; a second one soon after enters it.
    void LevelClicked(const std::string& levelID);
    /// Opens its panel.
    void Select(const std::string& levelID);
    void JumpToHighestUnlockedLevel() override;
    void MovePawnTo(const std::string& levelID);
    void MovePawnTo(float x, float y);
    void MoveCameraTo(const std::string& levelID) override;

    /// False when the player can't enter; he has been told why. The panel hides when an old save had to go,
    /// and with it the place's note of that save. Both may be null.
    static bool TryEnterLevelAndChargeProperEnergyCost(const std::string& levelID,
                                                       bool addCurrentLevelToAndroidStack,
                                                       Component_NGUI_UITransition* uiTransitionerToHide,
                                                       WorldMapLocation* mapLocation);

    /// After its record was restored.
    void OnWorldFinishedLoading();
    static SaveData_Map_World GetSaveDataObject();
    static void InitFromSaveData(const SaveData_Map_World& record);

    /// For developers.
    void DEBUG_SHOW_ALL_LOCATIONS();

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;

  private:
    void StartSequence(const std::string& name, Engine::Task sequence) override {
        StartTask(name, std::move(sequence));
    }
    WorldMapLocation* FindFarthest(bool onlyUnlocked) const;
    void LinkLocations();
    void LetCameraReachBothEnds();
    /// The window may be turned or resized while one looks at it.
    void KeepChosenLevelBesidePanel();
    /// Arrows that lead a new player end where he has been.
    void LevelClicked_HandleSpecialCases(const std::string& levelID);
    static void PlaySelectionSound(const std::string& levelID);
    void ForcePawnToMostRecentLevel();
    void TeleportPawnTo(const std::string& levelID);
    /// No level was entered from the map yet, or one that isn't on it.
    void PlaceLostPawn();
    void PositionMarkerPawnAtMostRecentLevel() { TeleportPawnTo(mostRecentLevelId); }

    // _Friends
    /// Their pictures hang below the places to which they have come.
    void ShowFriends();
    void AddFriendNodes(const std::vector<QLUserModel>& friends);

    // _Reveal
    /// What a win has opened. A map that is left meanwhile shows it on the next visit.
    Engine::Task OnLevelCompleteFirstTime(std::string levelID);
    static void TryShowProgressRewardOrRatingsDialog_AndClearLevelJustWonID();
    /// True when the level has a tip for the map. It waits for questions that the map asks.
    bool CheckForTomeTip(const std::string& levelID);
    /// Whoever closed the game before he had read what follows a win gets it on the next visit.
    void ShowMissedTip();
    static void PrepareLocationChildrenForAppearance(const WorldMapLocation& completedLocation);
    /// Camera and panel stay where they are while a tip speaks, or once the player has chosen a place.
    void TriggerLocationChildrenAppearance(const WorldMapLocation& completedLocation, bool tomeTipActive);
    static void Appear(WorldMapLocation& child, const WorldMapLocation& completedLocation);
    void LeadTo(const WorldMapLocation& child, bool tomeTipActive);

    Engine::Handle<Engine::BoxCollider> boundsCollider;
    Engine::Handle<Engine::SceneObject> markerPawn;
    Engine::Handle<Engine::SceneObject> levelContainer;
    /// The template of a place's friends.
    std::string friendNodePrefab;

    /// In the order of the scene.
    std::vector<Engine::Handle<WorldMapLocation>> worldMapLocations;
    double lastClickTime = 0;
    /// For which the chosen level got its place.
    Engine::Vec2 m_screen;
    /// Entered last from the map; empty for none.
    std::string mostRecentLevelId;
};

}  // namespace Quorlan::Velmora
