#include "game/GameTypes.h"

#include "engine/scene/ComponentType.h"
#include "foundation/EditorComponentDisabler.h"
#include "foundation/GameObjectContainer.h"
#include "foundation/Globals.h"
#include "foundation/TimedObjectDestructor.h"
#include "fx/AudioManager.h"
#include "fx/Component_PlayingAudio.h"
#include "fx/MusicManager.h"
#include "game/QLStartupLogging.h"
#include "text/Localization_ObjectHiderShower.h"
#include "text/Localization_TextObjectToggler.h"
#include "text/LocalizedLabel.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterGameTypes() {
    ComponentType::Register<AudioManager>("AudioManager");
    ComponentType::Register<Component_PlayingAudio>("Component_PlayingAudio");
    ComponentType::Register<EditorComponentDisabler>("EditorComponentDisabler");
    ComponentType::Register<GameObjectContainer>("GameObjectContainer");
    ComponentType::Register<Globals>("Globals");
    ComponentType::Register<Localization_ObjectHiderShower>("Localization_ObjectHiderShower");
    ComponentType::Register<Localization_TextObjectToggler>("Localization_TextObjectToggler");
    ComponentType::Register<LocalizedLabel>("LocalizedLabel");
    ComponentType::Register<MusicManager>("MusicManager");
    ComponentType::Register<TimedObjectDestructor>("TimedObjectDestructor");
    ComponentType::Register<QLStartupLoggingUI>("QLStartupLoggingUI");
}

}  // namespace Quorlan::Velmora
