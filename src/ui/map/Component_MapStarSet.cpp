#include "ui/map/Component_MapStarSet.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/text/TextMesh.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "levels/LevelData.h"
#include "ui/map/WorldMapLocation.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

float Component_MapStarPair::Width() const {
    const auto* star = Star_Unfilled->GetComponent<Engine::SpriteRenderer>();
    return star ? star->WorldBounds().Size().x : 0;
}

const WorldMapLocation* Component_MapStarSet::FindLocation() const {
    if (!Object().Parent()) {
        Report("Component_MapStarSet seems to have no parent! It should be attached to a WorldMapLocation.");
        return nullptr;
    }
    const auto* location = Object().GetComponentAbove<WorldMapLocation>();
    if (!location) Report("Component_MapStarSet could not find WorldMapLocation in parent hierarchy.");
    return location;
}

std::int32_t Component_MapStarSet::CountDisplayStars(const LevelData& level) {
    constexpr std::int32_t k_starsOfChallenges = 3;
    if (level.IsAHomeArea || level.IsSecret) return 0;
    return level.IsChallenge ? k_starsOfChallenges : static_cast<std::int32_t>(level.ActiveStarGoals.size());
}

void Component_MapStarSet::TryInitialize() {
    if (m_initialized) return;
    m_initialized = true;
    const WorldMapLocation* location = FindLocation();
    if (!location || location->IsCamp()) {
        Object().Destroy();
        return;
    }
    const LevelData& level = location->ActiveLevelData();
    CreateStars(CountDisplayStars(level), level.DisplayStars());
    LayOut(location->Object().LocalScale().x);
}

void Component_MapStarSet::CreateStars(std::int32_t count, std::int32_t filled) {
    for (std::int32_t i = 0; i < count; ++i) {
        Engine::SceneObject* star =
            Globals::CreateFromPrefab(Game::WorldMapV2() ? PrefabDB::kPrefabName_WorldMap_StarPair_v2
                                                         : PrefabDB::kPrefabName_WorldMap_StarPair);
        if (!star) return;
        star->SetParentAtOrigin(&Object());
        m_starPairs.emplace_back(star->GetComponent<Component_MapStarPair>());
        m_starPairs.back()->SetStarFill(i < filled);
    }
}

void Component_MapStarSet::LayOut(float locationScale) const {
    if (m_starPairs.empty()) return;
    const float width = m_starPairs.front()->Width();
    float x = width * (1 - static_cast<float>(m_starPairs.size())) / 2;
    for (const auto& star : m_starPairs) {
        star->Object().SetLocalPosition({x / locationScale, 0, star->Object().LocalPosition().z});
        x += width;
    }
}

void Component_MapStarSet::UpdateVisibility() {
    TryInitialize();
    if (m_starPairs.empty()) {
        Object().SetActive(false);
    } else if (Game::WorldMapV2()) {
        const auto& location = *Object().GetComponentAbove<WorldMapLocation>();
        Object().SetActive(location.IsUnlocked());
        for (const auto& star : m_starPairs) star->Object().SetLocalScale(kWorldMapV2StarPairScale);
        LayOut(location.Object().LocalScale().x);
    }
}

void CampMapStarTally::OnStart() {
    const auto* location = Object().GetComponentAbove<WorldMapLocation>();
    if (!location) {
        Report(
            "CampMapStarTally script is on an object that doesn't have any parent with a World Map "
            "Location.");
        return;
    }
    const std::int32_t stars = location->ActiveLevelData().HomeStats.m_starsEarned;
    if (stars < 1) {
        Object().SetActive(false);
        return;
    }
    if (auto* label = Object().GetComponentBelow<Engine::TextMesh>()) {
        label->SetText(std::to_string(stars));
    } else {
        Report("CampMapStarTally needs a text below it that shows the star count.");
    }
}

}  // namespace Quorlan::Velmora
