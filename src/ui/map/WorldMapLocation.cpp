#include "ui/map/WorldMapLocation.h"

#include <algorithm>

#include "analytics/FireBaseManager.h"
#include "devtools/ConsoleCommands.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/PressScale.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "foundation/VelmoraAppConfig.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "objects/motion/Tween.h"
#include "ui/map/Component_MapStarSet.h"
#include "ui/map/GameObjectTouchScale.h"
#include "ui/map/WorldMapManager.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

/// How often the challenge was won; the last one is for all stages.
constexpr const char* k_trophies[] = {
    PrefabDB::kPrefabName_ChallengeTrophy_NoWins, PrefabDB::kPrefabName_ChallengeTrophy_1_Win,
    PrefabDB::kPrefabName_ChallengeTrophy_2_Wins, PrefabDB::kPrefabName_ChallengeTrophy_ChallengeMastered};
constexpr const char* k_trophiesOfLargerMap[] = {
    PrefabDB::kPrefabName_Worldv2_ChallengeTrophy_NoWins, PrefabDB::kPrefabName_Worldv2_ChallengeTrophy_1_Win,
    PrefabDB::kPrefabName_Worldv2_ChallengeTrophy_2_Wins,
    PrefabDB::kPrefabName_Worldv2_ChallengeTrophy_ChallengeMastered};
constexpr std::int32_t k_challengeStages = 3;

bool IsWonForGood(const LevelData& challenge) {
    return VelmoraAppConfig::CHALLENGE_LEVEL_VERSION_2_ACTIVE() ? challenge.TimesWon >= k_challengeStages
                                                                : challenge.EverCompleted();
}

const char* TrophyOf(const LevelData& challenge) {
    const auto& trophies = Game::WorldMapV2() ? k_trophiesOfLargerMap : k_trophies;
    if (IsWonForGood(challenge)) return trophies[k_challengeStages];
    return trophies[std::clamp(challenge.TimesWon, 0, k_challengeStages)];
}

}  // namespace

void WorldMapLocation::Describe(Engine::TypeDescriber<WorldMapLocation>& type) {
    type.Field("m_levelID", &WorldMapLocation::m_levelID);
    type.Field("m_challengeLevelID", &WorldMapLocation::m_challengeLevelID);
    type.Field("m_challengeIconLocator", &WorldMapLocation::m_challengeIconLocator);
    type.Field("MainIcon", &WorldMapLocation::MainIcon);
    type.Field("TextToggler_LevelName", &WorldMapLocation::TextToggler_LevelName);
    type.Field("TextToggler_InProgressIndicator", &WorldMapLocation::TextToggler_InProgressIndicator);
    type.Field("NextMark", &WorldMapLocation::NextMark);
    type.Field("WonMark", &WorldMapLocation::WonMark);
    type.Field("BigHomeStar", &WorldMapLocation::BigHomeStar);
    type.Field("BigHomeStar_StarCount", &WorldMapLocation::BigHomeStar_StarCount);
    type.Field("Sprite_NotComplete", &WorldMapLocation::Sprite_NotComplete);
    type.Field("Sprite_Complete", &WorldMapLocation::Sprite_Complete);
    type.Field("Sprite_NodeDecor", &WorldMapLocation::Sprite_NodeDecor);
    type.Field("Locator_InProgressText", &WorldMapLocation::Locator_InProgressText);
    type.Method("OnClick", &WorldMapLocation::OnClick);
}

bool WorldMapLocation::Init() {
    if (!Init_LevelIDs()) {
        Object().Destroy();
        return false;
    }
    Init_ImmuneToDeath();
    m_originalPosition = Object().Position();
    m_originalScale = Object().LocalScale();
    m_starSet = Object().GetComponentBelow<Component_MapStarSet>(Engine::Search::InactiveToo);
    m_touchScaler = Object().GetComponentBelow<GameObjectTouchScale>(Engine::Search::InactiveToo);
    Init_InProgressText();
    Init_Name();
    UpdateBigHomeStar();
    SetupChallengeLevel();
    UpdateElementVisibility();
    if (!ShouldBeVisible()) Object().SetActive(false);
    return true;
}

bool WorldMapLocation::Init_LevelIDs() {
    if (m_levelID.empty()) {
        Report(
            m_challengeLevelID.empty()
                ? "There is a level marker that has no level ID set on it. Currently, this is not supported."
                : "There is a level marker that has no regular level ID set for it, but does have a "
                  "Challenge Level ID set. Currently, this is not supported. All challenges must have a "
                  "regular level ID set that they will turn into once the challenge is completed.");
        return false;
    }
    if (!LevelDataManager::HasLevel(m_levelID)) {
        Report("Level Marker has invalid regular level ID: " + m_levelID);
        return false;
    }
    m_regularLevelData = LevelDataManager::GetLevelData(m_levelID);
    if (m_challengeLevelID.empty()) return true;
    if (!LevelDataManager::HasLevel(m_challengeLevelID)) {
        Report("Level Marker has invalid challenge level ID: " + m_challengeLevelID);
        return false;
    }
    m_challengeLevelData = LevelDataManager::GetLevelData(m_challengeLevelID);
    return true;
}

void WorldMapLocation::Init_ImmuneToDeath() {
    const bool isChallenge = VelmoraAppConfig::CHALLENGE_LEVELS_ENABLED() && m_challengeLevelData;
    ImmuneToDeath = !MainIcon || IsCamp() || IsSecret() || isChallenge;
    if (!MainIcon || MainIcon->GetComponent<Engine::SpriteRenderer>()) return;
    Report("WorldMapLocation for level [" + ActiveLevelID() +
           "] has a MainIcon set, but it must be wrong because it has no sprite renderer.");
    ImmuneToDeath = true;
}

void WorldMapLocation::Init_InProgressText() {
    if (IsCamp()) return;
    const bool isInProgress = Level::HasSaveFile(ActiveLevelID());
    if (Game::WorldMapV2() && isInProgress && Locator_InProgressText) {
        const Engine::SceneObject* text = Engine::Templates::CreateChild(
            PrefabDB::kPrefabName_WorldMap_LevelInProgressText, *Locator_InProgressText);
        TextToggler_InProgressIndicator =
            text ? text->GetComponent<Localization_TextObjectToggler>() : nullptr;
    }
    if (!TextToggler_InProgressIndicator) return;
    TextToggler_InProgressIndicator->Object().SetActive(isInProgress);
    if (!isInProgress) return;
    TextToggler_InProgressIndicator->SetText_ByLocKey("Script/Level_InProgressLabel");
    TextToggler_InProgressIndicator->m_pollForLanguageUpdate = true;
}

void WorldMapLocation::Init_Name() {
    if (!TextToggler_LevelName) return;
    const LevelData& level = ActiveLevelData();
    TextToggler_LevelName->SetText_ByLocKey(level.M_LocKey_OnMap(), "", "", level.GetLevelChainNumber());
    TextToggler_LevelName->m_pollForLanguageUpdate = true;
    TextToggler_LevelName->Object().SetActive(!IsSecret());
}

void WorldMapLocation::UpdateBigHomeStar() {
    if (!BigHomeStar) return;
    const std::int32_t stars = ActiveLevelData().HomeStats.m_starsEarned;
    BigHomeStar->SetActive(stars > 0);
    if (BigHomeStar_StarCount) BigHomeStar_StarCount->SetText(std::to_string(stars));
}

void WorldMapLocation::SetupChallengeLevel() {
    if (!VelmoraAppConfig::CHALLENGE_LEVELS_ENABLED() || !m_challengeLevelData || !m_challengeIconLocator)
        return;
    // Nothing gives away a secret one before it is won.
    if (IsSecret() && !m_challengeLevelData->EverCompleted()) return;
    Engine::SceneObject* trophy = Globals::CreateFromPrefab(TrophyOf(*m_challengeLevelData));
    if (!trophy) return;
    trophy->SetParentAtOrigin(m_challengeIconLocator.Get());
    if (Game::WorldMapV2()) return;
    if (MainIcon) MainIcon->SetActive(false);
    if (auto* press = Object().GetComponentBelow<Engine::PressScale>()) press->SetTarget(*trophy);
}

// --- the level that is entered here now ---

LevelData& WorldMapLocation::ActiveLevelData() const {
    const bool isOpen = m_challengeLevelData && VelmoraAppConfig::CHALLENGE_LEVELS_ENABLED() &&
                        !IsWonForGood(*m_challengeLevelData);
    const bool isChallenge =
        isOpen || (m_challengeLevelData && ConsoleCommands::TEST_CHALLENGES_MODE_ENABLED);
    return isChallenge ? *m_challengeLevelData : *m_regularLevelData;
}

const std::string& WorldMapLocation::ActiveLevelID() const {
    return ActiveLevelData().LevelID;
}

bool WorldMapLocation::IsSecret() const {
    return ActiveLevelData().IsSecret;
}

bool WorldMapLocation::IsCamp() const {
    return ActiveLevelData().IsAHomeArea;
}

bool WorldMapLocation::IsUnlocked() const {
    if (m_regularLevelData->StartsVisible || DEBUG::UnlockAllLevels || m_regularLevelData->EverCompleted() ||
        (m_challengeLevelData && m_challengeLevelData->EverCompleted())) {
        return true;
    }
    if (Game::WorldMapV2()) {
        const WorldMapManager& map = *WorldMapManager::Instance();
        if (m_regularLevelData->IsAHomeArea) return map.isWorldMapV2CampUnlocked();
        if (m_levelID == k_levelBehindStarTowers && !map.AreAllTowersDestroyed("star")) return false;
    }
    return std::ranges::any_of(m_regularLevelData->Parents, &LevelData::EverCompleted);
}

// --- how it looks ---

bool WorldMapLocation::ShouldBeVisible() const {
    return IsUnlocked() || (Game::WorldMapV2() && !IsSecret());
}

void WorldMapLocation::UpdateElementVisibility() {
    if (Game::WorldMapV2()) InitForWorldMapV2();
    UpdateMarks();
    UpdateDeadState();
    if (m_starSet) m_starSet->UpdateVisibility();
}

void WorldMapLocation::UpdateMarks() const {
    const bool hasMarks = !IsCamp() && !IsSecret() && !Game::WorldMapV2();
    const bool isWon = ActiveLevelData().EverCompleted();
    if (NextMark) NextMark->SetActive(hasMarks && !isWon && IsUnlocked());
    if (WonMark) WonMark->SetActive(hasMarks && isWon);
}

void WorldMapLocation::HideInProgressText() {
    if (TextToggler_InProgressIndicator) TextToggler_InProgressIndicator->Object().SetActive(false);
}

bool WorldMapLocation::IsInProgressTextShown() const {
    return TextToggler_InProgressIndicator && TextToggler_InProgressIndicator->Object().IsActive();
}

void WorldMapLocation::UpdateDeadState() {
    if (ImmuneToDeath) return;
    const std::int32_t target =
        Component_FilledWithDeath::NearestDeadLevelBelow(ActiveLevelData().GetMapLocationDeadLevel());
    if (target == (m_death ? m_death->DeadLevelValue() : 0)) return;
    if (m_death) m_death->RemoveAllDeathComponents();
    m_death = nullptr;
    if (target < 1) return;
    Engine::SceneObject* root = DeathRoot();
    if (!root) return;
    m_death = &root->AddComponent<Component_FilledWithDeath>();
    m_death->InitDeadLevel(target, *root, false);
    TryAddDeathParticles(target);
}

Engine::SceneObject* WorldMapLocation::DeathRoot() const {
    return Game::WorldMapV2() ? Sprite_NodeDecor.Get() : MainIcon.Get();
}

void WorldMapLocation::TryAddDeathParticles(std::int32_t deadLevel) {
    const auto grades = static_cast<std::int32_t>(DeadLevelTable::LowToHighDeadLevels.size());
    if (IsSecret() || deadLevel != Component_FilledWithDeath::NearestDeadLevelBelow(grades)) return;
    if (Engine::SceneObject* particles =
            Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_ParticlesDeadLevel, Object().Position())) {
        particles->SetParent(&Object());
    }
}

void WorldMapLocation::AddNewlyCompletedParticles() {
    const Engine::Vec3 nearer = Object().Position() - Engine::Vec3{0, 0, 1};
    const char* burst = Game::WorldMapV2() ? PrefabDB::kPrefabName_ParticlesLevelNewlyCompleted_Mapv2
                                           : PrefabDB::kPrefabName_ParticlesLevelNewlyCompleted;
    if (Engine::SceneObject* particles = Globals::CreateFromPrefabAt(burst, nearer))
        particles->SetParent(&Object());
}

bool WorldMapLocation::MayBeTouched() const {
    const bool isHealing =
        WorldMapManager::Exists() && WorldMapManager::Instance()->IsCampHealing && IsCamp();
    return m_touchScaler && IsUnlocked() && !isHealing;
}

void WorldMapLocation::On_GameObject_Held() {
    if (MayBeTouched()) m_touchScaler->Pressed();
}

void WorldMapLocation::On_GameObject_Hovered() {
    if (MayBeTouched()) m_touchScaler->Hovered();
}

void WorldMapLocation::On_GameObject_Tapped() {
    if (Game::WorldMapV2() && IsUnlocked()) OnClick();
}

void WorldMapLocation::OnClick() {
    if (!WorldMapManager::Exists()) return;
    WorldMapManager::Instance()->LevelClicked(ActiveLevelID());
    if (Level::IsHomeLevel(ActiveLevelID())) FireBaseManager::onEventByEventID("First_MapScene_Left_HomeBtn");
    Tween::PunchScale(Object(), "LevelTapped", 1.5f, 0.3f);
}

}  // namespace Quorlan::Velmora
