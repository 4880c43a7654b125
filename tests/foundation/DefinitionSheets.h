/*
 * Writes the text of a data sheet from a few named cells, so that a test states only what matters
 * to it. SheetText first completes the list of columns from the rows, then writes the count, the
 * headers and the rows, with the cells in the order of the headers. Its lines end in bare line
 * feeds; ProvideSheet in GameTest turns them into the endings of shipped sheets.
 */
#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <vector>

namespace Quorlan::Velmora {

/// A row of a test's sheet by column; all other columns are empty.
using SheetRow = std::map<std::string, std::string>;

/// The columns that every sheet of board objects has.
inline const std::vector<std::string> k_objectColumns{"Prefab",
                                                      "iLvl",
                                                      "Can Drag",
                                                      "Can Select",
                                                      "Strength",
                                                      "Saves",
                                                      "Visible Level",
                                                      "On Selected: Game Tip",
                                                      "Sort Order",
                                                      "Key - Name",
                                                      "Key - Name - Plural",
                                                      "Key - Chain",
                                                      "Hide Selection Info and Highlight",
                                                      "Creation Score",
                                                      "Chain Order",
                                                      "Prediscovered?",
                                                      "On Tap: Create",
                                                      "On Tap: Creation Count",
                                                      "On Tap: Use Loot Orb",
                                                      "OT: Bonus List",
                                                      "On Tap: Die",
                                                      "On Tap: Custom Script",
                                                      "On Tap: Particles",
                                                      "On Tap: Audio",
                                                      "On Tap: Recharge Every N Seconds",
                                                      "On Tap: Num Taps",
                                                      "Rarity",
                                                      "Disc Reward Level",
                                                      "SFX Unique Appear",
                                                      "On Created: Custom Function",
                                                      "On Destroyed: Custom Function",
                                                      "HP",
                                                      "Destroyed SFX"};

/// A sheet as the build writes it, with these columns and all that its rows fill.
inline std::string SheetText(std::vector<std::string> columns, const std::vector<SheetRow>& rows) {
    // Completes the columns before anything is written, because the count and every row depend on
    // them. New ones go to the end, in alphabetical order within a row since the map is sorted:
    // {"Cost"} and a row with Tag and Prefab give Cost, Prefab, Tag. The list is a copy, so the
    // caller's stays as it was.
    for (const SheetRow& row : rows) {
        for (const auto& [column, cell] : row) {
            if (std::find(columns.begin(), columns.end(), column) == columns.end()) columns.push_back(column);
        }
    }
    std::string text = "Num Columns: " + std::to_string(columns.size()) + "\n";
    for (const std::string& column : columns) text += column + "\n";
    for (const SheetRow& row : rows) {
        // Each row carries the number 1, so a row number in an error message doesn't tell which
        // row of the test is meant.
        text += "ROW:1\n";
        for (const std::string& column : columns) {
            const auto cell = row.find(column);
            // A column that the row leaves out becomes one empty cell, while a cell given as "" is
            // written as "d:" with nothing after it. With the columns Prefab and Cost, a row with
            // only Prefab "Hut" gives "ROW:1", "d:Hut", "e:1". The text must be a single line, as
            // a line feed would start a new cell.
            text += cell == row.end() ? "e:1\n" : "d:" + cell->second + "\n";
        }
    }
    return text;
}

}  // namespace Quorlan::Velmora
