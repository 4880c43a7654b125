#pragma once

#include <string_view>

#include "engine/sound/AudioClip.h"

namespace Quorlan::Velmora {

class ExcelRow;
class LootTable;

/// Cells that name something made elsewhere. A column that is missing or not filled leaves the field as it
/// is; an unknown name is reported and gives null.
namespace SheetReferences {

void ReadLoot(const ExcelRow& row, std::string_view column, LootTable*& loot);
/// By the name of the audio manager's field.
void ReadClip(const ExcelRow& row, std::string_view column, const Engine::AudioClip*& clip);
/// A name with "Bundle" in it is a set of clips, any other a single one.
void ReadSound(const ExcelRow& row, std::string_view column, const Engine::AudioClip*& clip,
               Engine::AudioClips& bundle);

}  // namespace SheetReferences

}  // namespace Quorlan::Velmora
