#include "board/BoardTypes.h"

#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FogArea.h"
#include "board/Component_KeyIndicator.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterBoardTypes() {
    ComponentType::Register<Board>("Board");
    ComponentType::Register<Cell>("Cell");
    ComponentType::Register<Component_FogArea>("Component_FogArea");
    ComponentType::Register<Component_KeyIndicator>("Component_KeyIndicator");
}

}  // namespace Quorlan::Velmora
