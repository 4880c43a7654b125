#pragma once

#include <string>
#include <vector>

#include "board/Component_FilledWithDeath.h"
#include "engine/scene/ComponentType.h"
#include "game/IGameObjectInputListener.h"
#include "text/Localization_TextObjectToggler.h"

namespace Quorlan::Engine {
class Label;
}

namespace Quorlan::Velmora {

class Component_MapStarSet;
class GameObjectTouchScale;
class LevelData;

/// A place on the world map: a camp, or a level, before which a challenge may stand until it is mastered.
class WorldMapLocation : public Engine::Component, public IGameObjectInputListener {
  public:
    static void Describe(Engine::TypeDescriber<WorldMapLocation>& type);

    /// Of the larger map.
    static constexpr const char* k_levelBehindStarTowers = "Level_Grasslands_8";

    /// Once, by the map. False when it names no level there is; that is reported, and the place goes.
    bool Init();

    std::string m_levelID;
    /// Empty without a challenge.
    std::string m_challengeLevelID;
    /// The places of the levels that a win here opens.
    std::vector<Engine::Handle<WorldMapLocation>> m_unlocks;
    /// In the world; it may slide there from elsewhere.
    Engine::Vec3 m_originalPosition;

    // --- the level that is entered here now ---
    LevelData& ActiveLevelData() const;
    const std::string& ActiveLevelID() const;
    bool IsSecret() const;
    bool IsCamp() const;

    const LevelData& RegularLevelData() const { return *m_regularLevelData; }
    /// The player may enter it.
    bool IsUnlocked() const;
    bool ShouldBeVisible() const;
    /// The name as it is written here.
    std::string LevelName() const { return TextToggler_LevelName ? TextToggler_LevelName->GetText() : ""; }

    /// After the level's stars, or what is open, have changed.
    void UpdateElementVisibility();
    void HideInProgressText();
    bool IsInProgressTextShown() const;
    void AddNewlyCompletedParticles();

    // --- on the larger map: _V2 ---
    /// It draws what isn't won yet in another way, and what is closed smaller.
    void InitForWorldMapV2();
    void ToggleLockedState(bool isLocked) const;

    void OnClick();
    /// Only on the larger map; elsewhere taps reach it through its button.
    void On_GameObject_Tapped() override;
    void On_GameObject_DoubleTapped() override { On_GameObject_Tapped(); }
    void On_GameObject_Released() override {}
    void On_GameObject_Held() override;
    void On_GameObject_Hovered() override;

  private:
    bool Init_LevelIDs();
    void Init_ImmuneToDeath();
    void Init_InProgressText();
    void Init_Name();
    void UpdateBigHomeStar();
    void SetupChallengeLevel();
    void UpdateMarks() const;
    void UpdateDeadState();
    void TryAddDeathParticles(std::int32_t deadLevel);
    /// What goes grey; null for nothing.
    Engine::SceneObject* DeathRoot() const;
    bool MayBeTouched() const;

    // _V2
    /// Gives the mark of a level that can be won next, or null.
    const char* ShowNodeArt() const;
    void UseLockedScale(bool isLocked);
    void ShowNextLevelMark(const char* mark);

    Engine::Handle<Engine::SceneObject> m_challengeIconLocator;
    Engine::Handle<Engine::SceneObject> MainIcon;
    Engine::Handle<Localization_TextObjectToggler> TextToggler_LevelName;
    Engine::Handle<Localization_TextObjectToggler> TextToggler_InProgressIndicator;
    /// The eye goes first to what can be won next.
    Engine::Handle<Engine::SceneObject> NextMark;
    Engine::Handle<Engine::SceneObject> WonMark;
    Engine::Handle<Engine::SceneObject> BigHomeStar;
    Engine::Handle<Engine::Label> BigHomeStar_StarCount;

    Engine::Handle<Engine::SceneObject> Sprite_NotComplete;
    Engine::Handle<Engine::SceneObject> Sprite_Complete;
    Engine::Handle<Engine::SceneObject> Sprite_NodeDecor;
    Engine::Handle<Engine::SceneObject> Locator_InProgressText;
    Engine::Handle<Engine::SceneObject> m_v2NextNodeVFX;
    Engine::Vec3 m_originalScale;

    LevelData* m_regularLevelData = nullptr;
    LevelData* m_challengeLevelData = nullptr;
    Engine::Handle<Component_MapStarSet> m_starSet;
    Engine::Handle<GameObjectTouchScale> m_touchScaler;
    /// It never goes grey.
    bool ImmuneToDeath = false;
    /// While it is grey.
    Engine::Handle<Component_FilledWithDeath> m_death;
};

}  // namespace Quorlan::Velmora
