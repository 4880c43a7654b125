#include "ui/friends/FriendAnswers.h"

#include "text/ScriptTerms.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void FriendAnswers::ShowError() {
    GuiManager::ShowModal_1Button("", Script::Friend_Generic_Error(), Script::Button_Okay(), true, nullptr);
}

}  // namespace Quorlan::Velmora
