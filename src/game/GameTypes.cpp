#include "game/GameTypes.h"

#include "engine/scene/ComponentType.h"
#include "fx/AudioManager.h"
#include "fx/Component_PlayingAudio.h"
#include "fx/MusicManager.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterGameTypes() {
    ComponentType::Register<AudioManager>("AudioManager");
    ComponentType::Register<Component_PlayingAudio>("Component_PlayingAudio");
    ComponentType::Register<MusicManager>("MusicManager");
}

}  // namespace Quorlan::Velmora
