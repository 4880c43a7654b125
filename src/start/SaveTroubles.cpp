#include "save/SaveTroubles.h"

#include "engine/core/StaticState.h"
#include "text/ScriptTerms.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora::SaveTroubles {

namespace {

enum class Telling { NotNeeded, Due, Done };
Telling s_failedSave = Telling::NotNeeded;
Telling s_brokenFile = Telling::NotNeeded;

const StaticState::Registration s_resetSaveTroubles(StaticState::Lifetime::Process, "save troubles",
                                                    [] { s_failedSave = s_brokenFile = Telling::NotNeeded; });

void Note(Telling& trouble) {
    if (trouble == Telling::NotNeeded) trouble = Telling::Due;
}

void TellOnce(Telling& trouble, const std::string& header, const std::string& body) {
    if (trouble != Telling::Due) return;
    trouble = Telling::Done;
    GuiManager::ShowModal_1Button(header, body);
}

}  // namespace

void NoteFailedSave() {
    Note(s_failedSave);
}
void NoteWholeSave() {
    s_failedSave = Telling::NotNeeded;
}
void NoteBrokenFile() {
    Note(s_brokenFile);
}

void Tell() {
    TellOnce(s_brokenFile, Script::Dialog_SaveBroken_Header(), Script::Dialog_SaveBroken_Body());
    TellOnce(s_failedSave, Script::Dialog_SaveFailed_Header(), Script::Dialog_SaveFailed_Body());
}

}  // namespace Quorlan::Velmora::SaveTroubles
