#pragma once

namespace Quorlan::Velmora {

/// What the camp and its stores have for nothing.
class FreeThings {
  public:
    /// The first that is there; false when nothing is.
    static bool TakeOne();

  private:
    static bool TakeGems();
    static bool TakeGoldenLand();
    static bool TakeVictoryChest();
    static bool HelpDuze();
};

}  // namespace Quorlan::Velmora
