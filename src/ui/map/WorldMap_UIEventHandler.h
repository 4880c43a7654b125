#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "foundation/Singleton.h"
#include "ui/map/Component_NGUI_LevelInfoPanel.h"
#include "ui/map/WorldMapLocation.h"

namespace Quorlan::Velmora {

struct QLCloudSaveMismatch;

/// What surrounds the world map. Features hang their buttons and screens into the template
/// "WorldMapInterface", as into that of the levels.
class WorldMap_UIEventHandler : public Singleton<WorldMap_UIEventHandler> {
  public:
    static void Describe(Engine::TypeDescriber<WorldMap_UIEventHandler>& type);

    Engine::Handle<Component_NGUI_LevelInfoPanel> LevelInfoPanelScript;
    Engine::Handle<WorldMapLocation> Location_Home;
    /// The camp's place, which is hidden while the camp is closed.
    Engine::Handle<Engine::SceneObject> CampLevelMarker;
    Engine::Handle<Engine::SceneObject> CampLevelArrow;
    /// Where a new player begins.
    Engine::Handle<WorldMapLocation> ZudorLevel;
    Engine::Handle<Engine::SceneObject> ZudorLevelArrow;
    /// Effects of a refill show there.
    Engine::Handle<Engine::SceneObject> ChaliceObj;

    /// After all that is saved was read again.
    void UpdateUI() { UpdateStarCount(); }
    /// Points at the button that leads to the camp.
    void ToggleCampLevelButtonArrow(bool on) { CampUIButtonArrow->SetActive(on); }
    bool IsCampLevelButtonArrowOn() const { return CampUIButtonArrow->IsActive(); }

    // --- buttons ---
    void Event_StarCountPressed();
    void CampButtonClicked();
    void SettingsButtonClicked();
    void CloudButtonClicked();

    // --- screens that others open; nothing while the map isn't there ---
    /// Whoever has left the map meanwhile sees it at his next visit.
    static void ShowCloudSaveFoundDialog(const QLCloudSaveMismatch& mismatch);
    static void ShowCloudSaveUploadChoiceDialog(const QLCloudSaveMismatch& mismatch);
    static void ShowCRMCodeRedeemPopup();
    static void ShowEditCampPopup();

    // --- for developers; without effect for anybody else ---
    void SkipToLastLevelButtonClicked();
    void DeleteSavesButtonClicked();
    void UnlockAllLevelsButtonClicked();

    void OnStart() override;

  private:
    void UpdateStarCount();

    Engine::Handle<Engine::SceneObject> CampUIButtonArrow;
    /// In its place comes the mastery, where the whole camp sleeps at once.
    Engine::Handle<Engine::SceneObject> OldStarCountContainer;
    Engine::Handle<Engine::Label> Label_StarCount;
};

}  // namespace Quorlan::Velmora
