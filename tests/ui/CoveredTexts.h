#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

/// Of all that shows below the object: the texts that lie behind a picture or a panel, or in another text,
/// each with what covers it.
std::vector<std::string> CoveredTexts(const Engine::SceneObject& screen);
/// The same of texts that touch the frame they stand in: that of a button, a panel or a plate.
std::vector<std::string> TextsThatTouchTheirFrame(const Engine::SceneObject& screen);

}  // namespace Quorlan::Velmora
