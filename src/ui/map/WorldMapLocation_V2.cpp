#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "foundation/PrefabDB.h"
#include "foundation/VelmoraAppConfig.h"
#include "levels/LevelData.h"
#include "ui/map/WorldMapLocation.h"

namespace Quorlan::Velmora {

void WorldMapLocation::InitForWorldMapV2() {
    if (!Sprite_NotComplete || !Sprite_Complete) {
        Engine::DeveloperErrors::Report(
            "Found a level node in World Map v2 that doesn't have both of the Sprite Not Complete and Sprite "
            "Complete node art references set: " +
            ActiveLevelID());
        return;
    }
    const char* mark = ShowNodeArt();
    UseLockedScale(!IsUnlocked() && !IsCamp());
    if (mark && !IsSecret()) ShowNextLevelMark(mark);
    // Some places look the same before and after.
    if (Sprite_NotComplete == Sprite_Complete) Sprite_Complete->SetActive(true);
}

const char* WorldMapLocation::ShowNodeArt() const {
    const bool isNext = IsUnlocked() && !ActiveLevelData().EverCompleted();
    if (VelmoraAppConfig::CHALLENGE_LEVELS_ENABLED() && m_challengeLevelData && m_challengeIconLocator) {
        Sprite_NotComplete->SetActive(false);
        Sprite_Complete->SetActive(false);
        if (Sprite_NodeDecor) Sprite_NodeDecor->SetActive(false);
        return isNext ? PrefabDB::kPrefabName_v2Node_NextNodeFX_Challenge : nullptr;
    }
    if (IsCamp()) {
        ToggleLockedState(!IsUnlocked());
        return nullptr;
    }
    ToggleLockedState(!ActiveLevelData().EverCompleted());
    if (!isNext) return nullptr;
    const bool isOfEnemies = Sprite_NotComplete->Name() == "Node - Dazurev";
    return isOfEnemies ? PrefabDB::kPrefabName_v2Node_NextNodeFX_Dazurev
                       : PrefabDB::kPrefabName_v2Node_NextNodeFX_Normal;
}

void WorldMapLocation::ToggleLockedState(bool isLocked) const {
    if (Sprite_NotComplete) Sprite_NotComplete->SetActive(isLocked);
    if (Sprite_Complete) Sprite_Complete->SetActive(!isLocked);
}

void WorldMapLocation::UseLockedScale(bool isLocked) {
    constexpr float k_lockedLevelScaleFactor = 0.66f;
    Object().SetLocalScale(m_originalScale * (isLocked ? k_lockedLevelScaleFactor : 1));
    if (TextToggler_LevelName) TextToggler_LevelName->Object().SetActive(!isLocked && !IsSecret());
}

void WorldMapLocation::ShowNextLevelMark(const char* mark) {
    if (m_v2NextNodeVFX) return;
    m_v2NextNodeVFX = Engine::Templates::CreateChild(mark, Object());
    if (m_v2NextNodeVFX) m_v2NextNodeVFX->SetLocalPosition({0.038f, 0.059f, 0.05f});
}

}  // namespace Quorlan::Velmora
