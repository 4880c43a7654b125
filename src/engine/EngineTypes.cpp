#include "engine/EngineTypes.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/picking/Collider.h"
#include "engine/picking/PictureCollider.h"
#include "engine/scene/ComponentType.h"
#include "engine/sound/AudioSource.h"
#include "engine/text/TextMesh.h"
#include "engine/tween/Timelines.h"
#include "engine/widgets/WidgetTypes.h"

namespace Quorlan::Engine {

void RegisterEngineTypes() {
    ComponentType::Register<Camera>("Camera");
    ComponentType::Register<SpriteRenderer>("SpriteRenderer");
    ComponentType::Register<TextMesh>("TextMesh");
    ComponentType::Register<AudioSource>("AudioSource");
    ComponentType::Register<BoxCollider>("BoxCollider");
    ComponentType::Register<CircleCollider>("CircleCollider");
    ComponentType::Register<PolygonCollider>("PolygonCollider");
    ComponentType::Register<PictureCollider>("PictureCollider");
    ComponentType::Register<ParticleSystem>("ParticleSystem");
    ComponentType::Register<Timelines>("Timelines");
    RegisterWidgetTypes();
}

}  // namespace Quorlan::Engine
