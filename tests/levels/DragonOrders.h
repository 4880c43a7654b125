#pragma once

namespace Quorlan::Velmora {

/// What a player with a plan sends dragons to, while a level is played.
class DragonOrders {
  public:
    /// The most urgent one; false when there is nothing to do, or nobody to do it.
    static bool GiveOne();

  private:
    static bool FightAnImp();
    static bool BreakSomething();
    static bool GatherSomething();
};

}  // namespace Quorlan::Velmora
