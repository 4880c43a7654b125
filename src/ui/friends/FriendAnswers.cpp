#include "ui/friends/FriendAnswers.h"

#include "text/ScriptTerms.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void FriendAnswers::ShowError(std::function<void()> closed) {
    GuiManager::ShowModal_1Button("", Script::Friend_Generic_Error(), Script::Button_Okay(), true,
                                  std::move(closed));
}

}  // namespace Quorlan::Velmora
