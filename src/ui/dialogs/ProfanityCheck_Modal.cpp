/*
 * Tells the player that a name is not allowed, in a one-button dialog that repeats the entered
 * name, passed through Escaped, above the explanation.
 */
#include "text/ProfanityCheck.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void ProfanityCheck::ShowNameNotAllowedModal(const std::string& input) {
    using namespace ScriptLocalization;
    GuiManager::ShowModal_1Button(Script::Dialog_ProfaneName_Header(),
                                  TextFormat::Escaped(input) + "\n\n" + Script::Dialog_ProfaneName_Body(),
                                  Script::Button_Okay(), true, nullptr);
}

}  // namespace Quorlan::Velmora
