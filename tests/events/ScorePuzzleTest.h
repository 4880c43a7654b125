/*
 * Runs the score puzzle inside the whole game and plays it as a player does, through pointer
 * input. StartRun has to come before the other helpers, because they dereference the board and the
 * event's instances without a check. Drag and Tap turn places on the board into pixels through the
 * camera, send them to the input with frames in between, and then let Settle run the game on until
 * the board rests.
 */
#pragma once

#include <vector>

#include "board/Board.h"
#include "board/Cell.h"
#include "engine/draw/Camera.h"
#include "events/PuzzleEventMagicButton.h"
#include "events/QLBoostersController.h"
#include "events/QLScorePuzzleLevelController.h"
#include "foundation/Globals.h"
#include "game/CameraManager.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/start/WholeGameTest.h"

namespace Quorlan::Velmora {

/// A run of the competition that the game comes with.
class ScorePuzzleTest : public WholeGameTest {
  protected:
    using State = QLScorePuzzleLevelController::PuzzleStateID;
    using Cells = std::vector<Cell*>;

    static void StartRun() {
        season = "ancient_games";
        Start(QLScorePuzzleLevelController::EventLevelID);
        // A failed ASSERT returns from this function alone, not from the test that called it.
        ASSERT_TRUE(QLScorePuzzleLevelController::Exists());
    }

    static QLScorePuzzleLevelController& Puzzle() { return *QLScorePuzzleLevelController::Instance(); }
    static QLBoostersController& Boosters() { return *QLBoostersController::Instance(); }
    static DrawnObject& Generator() {
        return *PuzzleEventMagicButton::Instance()->Object().GetComponent<DrawnObject>();
    }
    // The generator's cell is left out whatever the arguments, so a test that picks from this list
    // can't drag the generator away.
    static Cells CellsWhere(bool isSticky, bool isOccupied) {
        Cells cells;
        for (Cell* cell : Board::Instance()->AllCells) {
            const bool isGenerators = cell->Occupant() == &Generator();
            if (cell->IsSticky == isSticky && cell->Occupied() == isOccupied && !isGenerators)
                cells.push_back(cell);
        }
        return cells;
    }

    // The list must not be empty: with three cells the index lies between 0 and 2, with none there
    // is no index to draw.
    static Cell* Any(const Cells& cells) {
        return cells[static_cast<std::size_t>(
            Globals::RandomInt(0, static_cast<std::int32_t>(cells.size()) - 1))];
    }

    /// As the map lies, the top row first: a digit is a laurel of that step.
    static void Fill(const std::vector<std::string>& rows) {
        for (Cell* cell : Board::Instance()->AllCells) {
            // Y counts upwards but the rows are written downwards: of five rows, YIndex 4 reads
            // rows[0] and YIndex 0 reads rows[4]. The map has to cover each cell's indices.
            const auto row = rows.size() - 1 - static_cast<std::size_t>(cell->YIndex());
            const char step = rows[row][static_cast<std::size_t>(cell->XIndex())];
            if (step < '1' || step > '5') continue;
            MatchObjectDefinition::Find(std::string("Laurel_") + step)->CreateInMetaCell(MetaCell(*cell));
        }
        constexpr int k_untilAllHasAppeared = 60;
        Run(k_untilAllHasAppeared);
    }
    static DrawnObject* At(int x, int y) { return Board::Instance()->GetCell(x, y)->Occupant(); }
    static std::string KindAt(int x, int y) { return At(x, y) ? At(x, y)->Definition->PrefabName : ""; }

    /// As a finger does it.
    static void Drag(const DrawnObject& thing, const Cell& to) {
        const Engine::Vec2 from = thing.Position2D();
        Engine::Input::Press(1, PixelOf(from));
        // From x = 1 to x = 3 the finger is at 1, 2 and 3, with two frames at each place.
        for (const float part : {0.0f, 0.5f, 1.0f}) {
            Engine::Input::Move(1, PixelOf(from + (to.Center() - from) * part));
            Run(2);
        }
        Engine::Input::Release(1, PixelOf(to.Center()));
        Settle();
    }
    static void Tap(const DrawnObject& thing) {
        Engine::Input::Press(1, PixelOf(thing.Position2D()));
        Run(2);
        Engine::Input::Release(1, PixelOf(thing.Position2D()));
        Settle();
    }
    /// Until nothing moves any more.
    static void Settle() {
        // Three frames pass before the board's word counts, since it may still call itself settled
        // just after the input. The limit of 600 ends the wait if it never settles.
        for (int frame = 0; frame < 600 && (frame < 3 || !Puzzle().IsBoardSettled()); ++frame) Run(1);
        Run(1);
    }

  private:
    /// Of what stands there: its foot may be behind another thing.
    static Engine::Vec2 PixelOf(Engine::Vec2 place) {
        constexpr float k_aboveFoot = 0.6f;
        return CameraManager::Camera()->WorldToScreen({place.x, place.y + k_aboveFoot, 0}).XY();
    }
};

}  // namespace Quorlan::Velmora
