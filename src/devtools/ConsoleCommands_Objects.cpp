/*
 * Commands that put objects on the board or take them off. Most spawning runs through SpawnKinds,
 * which walks over all definitions and leaves the choice to a filter. SpawnFromList instead takes
 * exact names and skips that filter. The two commands that spawn very much ask first through
 * AskToSpawn, and their work is done only when the dialog calls back.
 */
#include <stdexcept>

#include "board/Board.h"
#include "devtools/ConsoleCommands.h"
#include "devtools/ConsoleValues.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

/// All copies of one kind come before the next kind.
template <class Filter>
void SpawnKinds(int count, const Filter& isWanted) {
    if (!Game::InLevelOrHome() || !Board::Exists()) return;
    const Board& board = *Board::Instance();
    for (const auto& [name, kind] : MatchObjectDefinition::Definitions) {
        // Kinds that may not be spawned directly are left out before the filter is asked, so even
        // a filter that takes everything cannot bring them in.
        if (!kind->CanSpawnDirectly || !isWanted(*kind)) continue;
        for (int i = 0; i < count; ++i)
            DrawnObject::CreateAtPointAndSwoopToFreeCell(name, {board.CenterX(), board.CenterY()});
    }
}

void AskToSpawn(const char* header, const char* body, std::function<void()> spawn) {
    // The work is moved into the dialog and may run long after this returns, so it must not refer
    // to locals of the caller. SpawnKinds checks the place and the board again at that time.
    if (Game::InLevelOrHome()) GuiManager::ShowModal_2Button(header, body, "Do it!", true, std::move(spawn));
}

}  // namespace

void ConsoleCommands::SpawnAllObjects() {
    AskToSpawn("Spawn All?", "Do you really want to spawn ALL OBJECTS?",
               [] { SpawnKinds(1, [](const MatchObjectDefinition&) { return true; }); });
}

void ConsoleCommands::SpawnAllDragons() {
    AskToSpawn("Spawn All Dragons?", "Do you really want to spawn ALL DRAGONS?", [] {
        // Eggs are counted as dragons here, beside the monsters themselves.
        SpawnKinds(1, [](const MatchObjectDefinition& kind) { return kind.IsAMonsterDef() || kind.IsEgg; });
    });
}

void ConsoleCommands::SpawnObjectType(std::string prefabSubstring, int numToSpawn) {
    // The text can be captured by reference because SpawnKinds is done with the filter before it
    // returns.
    SpawnKinds(numToSpawn, [&prefabSubstring](const MatchObjectDefinition& kind) {
        // An empty text is found in every name and so spawns each kind that can be spawned
        // directly.
        return kind.PrefabName.find(prefabSubstring) != std::string::npos;
    });
}

void ConsoleCommands::SpawnFromList(std::string ids, std::string counts) {
    const std::vector<std::string> names = ConsoleValues::Split(ids, ',');
    std::vector<int> numbers;
    for (const std::string& word : ConsoleValues::Split(counts, ',')) {
        // A zero is appended first, and Read fills it in place. One bad count throws before
        // anything has been spawned.
        if (ConsoleValues::Read(word, numbers.emplace_back()) != ConsoleValues::Reading::Done)
            throw std::invalid_argument("SpawnFromList: the count \"" + word + "\" is no number");
    }
    // Names and counts are paired by position: "Dreamflower_1,Life_Essence_1" with "3,5" makes
    // three of the first and five of the second, while "3" alone ends here.
    if (names.size() != numbers.size()) {
        GuiManager::ErrorMessage(
            "Expected 2 arrays: string array of IDs, and int array of counts. They need to match in length. "
            "Lengths were not matching.");
        return;
    }
    if (!Board::Exists()) return;
    for (std::size_t kind = 0; kind < names.size(); ++kind) {
        for (int i = 0; i < numbers[kind]; ++i)
            DrawnObject::CreateAtPointAndSwoopToFreeCell(names[kind], {0, 0});
    }
}

void ConsoleCommands::SpawnFlowers() {
    for (const char* flowers : {"Dreamflower_5", "LifeTree_7", "Elder_Tree_9", "Elder_Tree_10",
                                "Sp_Elder_Tree_7", "Green_Treen_9", "Green_Treen_4", "Green_Treen_5"}) {
        // These are parts of names too, so three are made of each kind that contains the text:
        // "Elder_Tree_9" would also take a kind called "Sp_Elder_Tree_9".
        SpawnObjectType(flowers, 3);
    }
}

void ConsoleCommands::DestroyAllObjects() {
    for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
        // Fog, and the goals over it, belong to the land.
        const bool isFog = object->HasCategory(CategoryID::Clouds) || object->Definition->IsUIKindOfObject;
        // Icons are spared as well, since they are drawn objects that only stand for something in
        // the interface.
        if (!object->IsIcon && !isFog) object->TrySetToSetToDying(DeathReasonID::CheatUsed);
    }
}

}  // namespace Quorlan::Velmora
