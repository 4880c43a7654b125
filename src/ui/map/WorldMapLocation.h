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
    bool ShouldBeVisible() const { return IsUnlocked(); }
    /// The name as it is written here.
    std::string LevelName() const { return TextToggler_LevelName ? TextToggler_LevelName->GetText() : ""; }

    /// After the level's stars, or what is open, have changed.
    void UpdateElementVisibility();
    void HideInProgressText();
    void AddNewlyCompletedParticles();

    void OnClick();
    /// Taps reach it through its button.
    void On_GameObject_Tapped() override {}
    void On_GameObject_DoubleTapped() override {}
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
    void UpdateDeadState();
    void TryAddDeathParticles(std::int32_t deadLevel);

    Engine::Handle<Engine::SceneObject> m_challengeIconLocator;
    Engine::Handle<Engine::SceneObject> MainIcon;
    Engine::Handle<Localization_TextObjectToggler> TextToggler_LevelName;
    Engine::Handle<Localization_TextObjectToggler> TextToggler_InProgressIndicator;
    Engine::Handle<Engine::SceneObject> BigHomeStar;
    Engine::Handle<Engine::Label> BigHomeStar_StarCount;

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
