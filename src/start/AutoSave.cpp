#include "start/AutoSave.h"

#include <algorithm>

#include "board/ChainMatchInfo.h"
#include "board/MasterObjectMover.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "game/Game.h"
#include "levels/Goal.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "save/QLCloudSaveManager.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveLoad.h"
#include "save/SaveSet.h"
#include "save/SaveTroubles.h"

namespace Quorlan::Velmora {

namespace {

struct State {
    float secondsSinceLast = 0;
    float secondsWaited = 0;
    bool hadFocus = true;
    bool isDue = false;
};
State s_state;

const StaticState::Registration s_resetAutoSave(StaticState::Lifetime::Process, "auto save",
                                                [] { s_state = {}; });

bool IsEnding(const DrawnObject* object) {
    constexpr MatchStates k_ending{MatchStateID::Dying, MatchStateID::SwoopingToOffGridLocation};
    return object->IsThrown() || k_ending.Has(object->State());
}

/// The level is won: its last star may drop a little early, but the win must be safe.
bool IsRewardAwaited() {
    const bool isWon = Game::CurrentLevel && Game::CurrentLevel->LevelComplete;
    return !isWon && std::ranges::any_of(GoalManager::StarGoals(), &Goal::IsRewardOwed);
}

/// Merges, all that comes of them, what floats to one, and rewards still on their way, come to their end in a
/// save.
bool WouldBeSeen() {
    return MasterObjectMover::IsDraggingObject() || ChainMatchInfo::IsAnythingMerging() ||
           IsRewardAwaited() || std::ranges::any_of(DrawnObject::GetAllDrawnObjects(), IsEnding);
}

}  // namespace

void AutoSave::Update() {
    if (Game::InLevelOrHome() || Game::InWorld()) SaveTroubles::Tell();
    // One a frame, so that none takes long.
    QLSaveLoad::Local().PlaceNextFile();
    QLSaveLoad::cloudManager->NoticeSilence();
    s_state.secondsSinceLast += Engine::Time::Delta();
    const bool lostFocus = s_state.hadFocus && !Engine::Input::HasFocus();
    s_state.hadFocus = Engine::Input::HasFocus();
    if (lostFocus || s_state.secondsSinceLast >= k_secondsBetween) s_state.isDue = true;
    if (!s_state.isDue && !SaveSet::IsDue()) return;

    s_state.secondsWaited += Engine::Time::UnscaledDelta();
    if (WouldBeSeen() && s_state.secondsWaited < k_longestWait) return;
    // Before it: one that fails is tried again later, not in each frame.
    s_state = {.hadFocus = s_state.hadFocus};
    // What nobody asked for isn't worth an upload.
    SaveSet::SaveNow(SaveSet::IsDue());
}

}  // namespace Quorlan::Velmora
