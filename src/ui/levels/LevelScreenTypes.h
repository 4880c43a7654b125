#pragma once

namespace Quorlan::Velmora {

/// Makes the screens of a level's end, of challenges and of leaving a level known to templates.
void RegisterLevelScreenTypes();

}  // namespace Quorlan::Velmora
