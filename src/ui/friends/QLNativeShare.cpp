#include "ui/friends/QLNativeShare.h"

#include "engine/native/NativeServices.h"
#include "text/ScriptTerms.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void QLNativeShare::Share(const std::string& text) {
    Engine::Native::ShareSheet& sheet = *Engine::Native::TheServices().share;
    sheet.Share("", text);
    if (sheet.IsThere()) return;
    GuiManager::ShowModal_1Button(ScriptLocalization::Get("Interface/Share_Title"),
                                  ScriptLocalization::Get("Interface/Share_OnClipboard"),
                                  ScriptLocalization::Script::Button_Okay(), true, nullptr);
}

}  // namespace Quorlan::Velmora
