#pragma once

#include <string>

namespace Quorlan::Velmora::QLNativeShare {

/// Hands the text to whatever the player sends messages with. Where the platform offers nothing of that kind,
/// it goes to the clipboard, and the player is told.
void Share(const std::string& text);

}  // namespace Quorlan::Velmora::QLNativeShare
