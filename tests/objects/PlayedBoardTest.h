#pragma once

#include <algorithm>
#include <map>
#include <optional>
#include <string>

#include "board/Component_FilledWithDeath.h"
#include "creatures/Monster.h"
#include "engine/core/Random.h"
#include "engine/core/StaticState.h"
#include "tests/game/Finger.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {

/// A finger plays on a small board, and nothing is left to chance: each frame draws the same.
class PlayedBoardTest : public BoardObjectTest {
  protected:
    static constexpr float k_frame = 1 / 60.0f;

    /// Nothing is left of one that was there before.
    void BeginBoard(int width, int height) {
        Engine::World::Clear();
        Engine::StaticState::Reset(Engine::StaticState::Lifetime::Scene);
        level.LoadComplete = false;
        for (const char* part : {"AudioManagerP", "FloatingTextManager"}) Engine::Templates::Create(part);
        MakeBoard(width, height);
        finger.emplace(&PassInput);
    }

    static void Wait(int frames = 1, float seconds = k_frame) {
        for (; frames > 0; --frames) {
            Engine::Random::Seed(1);
            Finger::Frames(1, seconds);
        }
    }
    static void Pass(float seconds, float frame) { Wait(static_cast<int>(seconds / frame), frame); }
    static void WaitUntilAllLiesStill(float frame = k_frame) {
        // What comes of a merge is in no list for a moment.
        constexpr int k_toBeSure = 20;
        for (int still = 0; still < k_toBeSure; ++still) {
            Wait(1, frame);
            const bool isAnyLandWaking = std::ranges::any_of(Board::Instance()->DeadCells, IsWaking);
            if (isAnyLandWaking || !std::ranges::all_of(Things(), IsStill)) still = 0;
        }
    }

    /// A finger that takes so long for the way, and so long until it lets go.
    static void Touch(Engine::Vec2 from, Engine::Vec2 to, float seconds, float rest, float frame) {
        Engine::Input::Press(1, from);
        Wait(1, frame);
        for (float time = frame; time < seconds; time += frame) {
            Engine::Input::Move(1, Engine::Lerp(from, to, time / seconds));
            Wait(1, frame);
        }
        Engine::Input::Move(1, to);
        Pass(rest, frame);
        Engine::Input::Release(1, to);
        Wait(1, frame);
    }

    static DrawnObject::List Things() { return DrawnObject::GetAllDrawnObjects(); }
    static std::map<std::string, int> CountAll() {
        std::map<std::string, int> counts;
        for (const DrawnObject* thing : Things()) ++counts[thing->Definition->PrefabName];
        return counts;
    }

    std::optional<Finger> finger;

  private:
    static bool IsStill(const DrawnObject* thing) {
        const auto* dragon = dynamic_cast<const Monster*>(thing);
        return thing->Idle() && (!dragon || dragon->MonsterState() == MonsterStateID::Idle);
    }
    static bool IsWaking(const Cell* cell) { return !cell->DeathComponent()->NeedsMoreHealing(); }
    static void PassInput() {
        const Engine::Vec2 middle = Board::Instance()->Bounds().center.XY();
        CameraManager::Instance()->Object().SetPosition(Engine::Vec3(middle, -10));
        Engine::Random::Seed(1);
        InputManager::LateUpdate_PlayingState();
        if (Game::CurrentLevel->State() == LevelStateID::Playing) Game::CurrentLevel->Update();
    }
};

}  // namespace Quorlan::Velmora
