#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

class LevelData;
class WorldMapLocation;

/// A star that is earned or not.
class Component_MapStarPair : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_MapStarPair>& type) {
        type.Required("Star_Unfilled", &Component_MapStarPair::Star_Unfilled);
        type.Required("Star_Filled", &Component_MapStarPair::Star_Filled);
    }

    void SetStarFill(bool isFilled) {
        Star_Filled->SetActive(isFilled);
        Star_Unfilled->SetActive(!isFilled);
    }
    /// In the world.
    float Width() const;

  private:
    Engine::Handle<Engine::SceneObject> Star_Unfilled;
    Engine::Handle<Engine::SceneObject> Star_Filled;
};

/// The row of stars below a place on the world map. It shows the stars that were there when the map opened.
class Component_MapStarSet : public Engine::Component {
  public:
    static constexpr Engine::Vec3 kWorldMapV2StarPairScale{2, 2, 1};

    void UpdateVisibility();

    void OnStart() override { TryInitialize(); }

  private:
    void TryInitialize();
    /// Null, with a report, when the row hangs under none.
    const WorldMapLocation* FindLocation() const;
    static std::int32_t CountDisplayStars(const LevelData& level);
    void CreateStars(std::int32_t count, std::int32_t filled);
    void LayOut(float locationScale) const;

    std::vector<Engine::Handle<Component_MapStarPair>> m_starPairs;
    bool m_initialized = false;
};

/// How many stars a camp has earned; below its place on the map.
class CampMapStarTally : public Engine::Component {
  public:
    void OnStart() override;
};

}  // namespace Quorlan::Velmora
