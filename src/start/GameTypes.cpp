#include "start/GameTypes.h"

#include "analytics/FireBaseManager.h"
#include "backend/QLHelpshiftDelegate.h"
#include "backend/QLStartupLogging.h"
#include "board/BoardTypes.h"
#include "creatures/CreatureTypes.h"
#include "devtools/DeveloperToolTypes.h"
#include "engine/scene/ComponentType.h"
#include "foundation/EditorComponentDisabler.h"
#include "foundation/GameObjectContainer.h"
#include "foundation/Globals.h"
#include "foundation/TimedObjectDestructor.h"
#include "fx/Accelerometer.h"
#include "fx/AccelerometerParallaxLayer.h"
#include "fx/AudioManager.h"
#include "fx/ChristmasHat.h"
#include "fx/Component_AutoKillTimer.h"
#include "fx/Component_Blinker.h"
#include "fx/Component_Detachable.h"
#include "fx/Component_GameObjBaseAnimTween.h"
#include "fx/Component_ParticleAutoKill.h"
#include "fx/Component_ParticleSortingLayer.h"
#include "fx/Component_PlayingAudio.h"
#include "fx/Component_RandomizedSprite.h"
#include "fx/Component_RenderQueueModifier.h"
#include "fx/Component_SetRenderQueue.h"
#include "fx/Component_ShakeWatcher.h"
#include "fx/CriticalMassRemoval.h"
#include "fx/MusicManager.h"
#include "fx/ParallaxLayer.h"
#include "fx/ParticleManager.h"
#include "fx/SnowGlobeSnowParticle.h"
#include "fx/SnowGlobeSnowSystem.h"
#include "fx/WaterSimple.h"
#include "game/CameraManager.h"
#include "game/Component_MaintainScale.h"
#include "game/Component_SurvivesBetweenScenes.h"
#include "game/Game.h"
#include "game/InputManager.h"
#include "objects/ObjectTypes.h"
#include "objects/motion/Component_BaseAnimTween.h"
#include "objects/motion/Component_ParticleStopDeath.h"
#include "social/camp/CampTypes.h"
#include "start/GameLoader.h"
#include "text/Localization_ObjectHiderShower.h"
#include "text/Localization_TextObjectToggler.h"
#include "text/LocalizedLabel.h"
#include "ui/UITypes.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterGameTypes() {
    RegisterUITypes();
    RegisterBoardTypes();
    RegisterObjectTypes();
    RegisterCreatureTypes();
    RegisterDeveloperToolTypes();
    RegisterFriendCampTypes();
    ComponentType::Register<Accelerometer>("Accelerometer");
    ComponentType::Register<AccelerometerParallaxLayer>("AccelerometerParallaxLayer");
    ComponentType::Register<AudioManager>("AudioManager");
    ComponentType::Register<CameraManager>("CameraManager");
    ComponentType::Register<ChristmasHat>("ChristmasHat");
    ComponentType::Register<Component_AutoKillTimer>("Component_AutoKillTimer");
    ComponentType::Register<Component_BaseAnimTween>("Component_BaseAnimTween");
    ComponentType::Register<Component_Blinker>("Component_Blinker");
    ComponentType::Register<Component_Detachable>("Component_Detachable");
    ComponentType::Register<Component_ParticleAutoKill>("Component_ParticleAutoKill");
    ComponentType::Register<Component_ParticleSortingLayer>("Component_ParticleSortingLayer");
    ComponentType::Register<Component_ParticleStopDeath>("Component_ParticleStopDeath");
    ComponentType::Register<Component_GameObjBaseAnimTween>("Component_GameObjBaseAnimTween");
    ComponentType::Register<Component_MaintainScale>("Component_MaintainScale");
    ComponentType::Register<Component_PlayingAudio>("Component_PlayingAudio");
    ComponentType::Register<Component_RandomizedSprite>("Component_RandomizedSprite");
    ComponentType::Register<Component_RenderQueueModifier>("Component_RenderQueueModifier");
    ComponentType::Register<Component_SetRenderQueue>("Component_SetRenderQueue");
    ComponentType::Register<Component_ShakeWatcher>("Component_ShakeWatcher");
    ComponentType::Register<CriticalMassRemoval>("CriticalMassRemoval");
    ComponentType::Register<EditorComponentDisabler>("EditorComponentDisabler");
    ComponentType::Register<FireBaseManager>("FireBaseManager");
    ComponentType::Register<GameObjectContainer>("GameObjectContainer");
    ComponentType::Register<Game>("Game");
    ComponentType::Register<GameLoader>("GameLoader");
    ComponentType::Register<Component_SurvivesBetweenScenes>("Component_SurvivesBetweenScenes");
    ComponentType::Register<Globals>("Globals");
    ComponentType::Register<InputManager>("InputManager");
    ComponentType::Register<Localization_ObjectHiderShower>("Localization_ObjectHiderShower");
    ComponentType::Register<Localization_TextObjectToggler>("Localization_TextObjectToggler");
    ComponentType::Register<LocalizedLabel>("LocalizedLabel");
    ComponentType::Register<MusicManager>("MusicManager");
    ComponentType::Register<ParallaxLayer>("ParallaxLayer");
    ComponentType::Register<ParticleManager>("ParticleManager");
    ComponentType::Register<QLHelpshiftDelegate>("QLHelpshiftDelegate");
    ComponentType::Register<QLStartupLoggingUI>("QLStartupLoggingUI");
    ComponentType::Register<SnowGlobeSnowParticle>("SnowGlobeSnowParticle");
    ComponentType::Register<SnowGlobeSnowSystem>("SnowGlobeSnowSystem");
    ComponentType::Register<TimedObjectDestructor>("TimedObjectDestructor");
    ComponentType::Register<WaterSimple>("WaterSimple");
}

}  // namespace Quorlan::Velmora
