/*
 * Turns the text of a sheet's cell into a pointer to loot or sound, through the global loot lookup
 * or the audio manager. Each reader first asks whether the cell has a value, so defaults set
 * beforehand survive an empty one.
 */
#include "foundation/SheetReferences.h"

#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"
#include "fx/AudioManager.h"

namespace Quorlan::Velmora::SheetReferences {

void ReadLoot(const ExcelRow& row, std::string_view column, LootTable*& loot) {
    if (row.HasValue(column)) loot = Globals::TryGetLoot(row[column].String());
}

void ReadClip(const ExcelRow& row, std::string_view column, const Engine::AudioClip*& clip) {
    if (!row.HasValue(column)) return;
    const AudioManager* sounds = AudioManager::Instance();
    // Without an audio manager a filled cell still overwrites the field, with null.
    clip = sounds ? sounds->GetClipByVariableName(row[column].String()) : nullptr;
}

void ReadSound(const ExcelRow& row, std::string_view column, const Engine::AudioClip*& clip,
               Engine::AudioClips& bundle) {
    if (!row.HasValue(column)) return;
    const std::string& name = row[column].String();
    // The search minds case. Only one of the two targets is written; the other keeps what it held.
    if (name.find("Bundle") == std::string::npos) return ReadClip(row, column, clip);
    const AudioManager* sounds = AudioManager::Instance();
    bundle = sounds ? sounds->GetBundleByVariableName(name) : nullptr;
}

}  // namespace Quorlan::Velmora::SheetReferences
