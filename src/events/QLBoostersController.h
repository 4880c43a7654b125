#pragma once

#include <cstdint>

#include "engine/scene/ComponentType.h"
#include "events/Boosters.h"
#include "foundation/Singleton.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// The boosters of a score puzzle: the player chooses one, and the next tap on the board uses it. The shovel
/// takes away one placed thing, the swapper exchanges two of them, the bomb clears the play area.
class QLBoostersController : public Singleton<QLBoostersController> {
  public:
    static void Describe(Engine::TypeDescriber<QLBoostersController>& type);

    /// Chooses it, or lets it go again. One that the player has none of is offered for sale.
    void ToggleBooster(QLBoosterType booster);
    void DeselectBooster();

    QLBoosterType Selected() const { return m_state; }
    bool IsAnyBoosterSelected() const { return m_state != QLBoosterType::None; }
    bool IsBombSelected() const { return m_state == QLBoosterType::BombSelected; }

    /// A tap on a board object of a score puzzle, other than the generator. True when it was for a booster.
    bool TakesTap(DrawnObject& tapped);
    /// A tap on the generator while things are in the play area.
    void ProcessBoosterBombTap();
    static void DestroyWithImpact(DrawnObject& object);

    // In this run.
    std::int32_t GetShovelsUsed() const { return m_shovelsUsed; }
    std::int32_t GetBombsUsed() const { return m_bombsUsed; }
    std::int32_t GetSwappersUsed() const { return m_swappersUsed; }

  private:
    void ProcessTap(DrawnObject& placed);
    void UseShovel(DrawnObject& placed);
    void UseSwapper(DrawnObject& placed);
    /// Takes it off the player's stock.
    void Spend(std::int32_t& used);
    static void UnselectAllItems();

    QLBoosterType m_state = QLBoosterType::None;
    Engine::Handle<DrawnObject> m_firstSelectionForSwap;
    std::int32_t m_shovelsUsed = 0;
    std::int32_t m_bombsUsed = 0;
    std::int32_t m_swappersUsed = 0;
};

}  // namespace Quorlan::Velmora
