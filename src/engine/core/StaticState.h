#pragma once

#include <functional>

/// State that outlives an object belongs to a lifetime and says here how it is emptied.
namespace Quorlan::Engine::StaticState {

enum class Lifetime {
    Scene,    // until the next scene
    Player,   // until another save is loaded
    Process,  // until the program ends; tests reset it between cases
};

/// `reset` runs whenever the lifetime, or a longer one, ends: in order of registration.
void Register(Lifetime lifetime, const char* name, std::function<void()> reset);
/// Ends a lifetime: its own state is reset, and that of every shorter one first.
void Reset(Lifetime lifetime);
/// Ends one lifetime while the shorter ones go on: another player comes, and the scene still stands.
void ResetOnly(Lifetime lifetime);

/// For use as a static next to the state: `const StaticState::Registration s_resetWhatItHolds(...);`
struct Registration {
    Registration(Lifetime lifetime, const char* name, std::function<void()> reset) {
        Register(lifetime, name, std::move(reset));
    }
};

}  // namespace Quorlan::Engine::StaticState

/// The game's files call it that, too.
namespace Quorlan {
namespace StaticState = Engine::StaticState;
}
