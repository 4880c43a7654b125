#pragma once

#include <cstdint>

namespace Quorlan::Velmora {

class Level;

enum class GameStateID : std::int32_t {
    GameLoad,
    LoadingLevel,
    LoadingWorldMap,
    LoadingFriendCamp,
    WorldMap,
    InLevel,
    InFriendCamp,
};

/// Where the player is in the game, and the settings that rules everywhere ask for.
class Game {
  public:
    static inline GameStateID GameState = GameStateID::GameLoad;
    /// The running level or camp; null elsewhere.
    static inline Level* CurrentLevel = nullptr;

    static inline bool ChildModeOn = false;
    /// The player's choice; see ScrollLockActive.
    static inline bool ScrollLock_SavedState = true;

    /// Open dialogs on the world map.
    static inline std::int32_t NumModalsShowingOnWorldMap = 0;
    /// Open panels that take the back button themselves.
    static inline std::int32_t NumAndroidBackButtonHandlersShowing = 0;
    /// The developer console's press of the back button; whoever acts on it clears it.
    static inline bool TEST_SimulateAndroidBackButtonPress = false;

    static bool InWorld() { return GameState == GameStateID::WorldMap; }
    static bool IsModalShowingInLevel();
    /// Score puzzles never scroll; the player's choice stands beside that and is left alone.
    static bool ScrollLockActive();
    /// The back button or Escape was released in this frame.
    static bool AndroidBackButtonOrESCPressed();
};

}  // namespace Quorlan::Velmora
