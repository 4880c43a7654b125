#pragma once

#include <string_view>

#include "engine/text/TextLayout.h"

namespace Quorlan::Engine {

/// Looks of text that have a name, from styles.json in the "fonts" folder: "Title", "Body", "Caption".
/// Templates name one, `"style": "Title"`, or say what differs from it, `"style": {"like": "Title", "size":
/// 50}`.
namespace TextStyles {

/// None of this name gives none.
const TextStyle* Find(std::string_view name);

}  // namespace TextStyles

}  // namespace Quorlan::Engine
