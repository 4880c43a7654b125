#include "levels/LevelSky.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "levels/LevelData.h"

namespace Quorlan::Velmora {

void LevelSky::Show(const std::string& spriteName) {
    Engine::SceneObject* sky = Engine::World::FindObject("Sky");
    if (sky && !spriteName.empty()) sky->GetComponent<Engine::SpriteRenderer>()->SetSpriteName(spriteName);
}

void LevelSky::ShowOfRegion(const LevelData& level) {
    const std::string& prefix = level.LevelLootPrefix;
    // An event brings its own.
    if (level.IsEventLevel() || prefix.empty()) return;
    const std::string sprite = "Sky_" + prefix.substr(0, prefix.find_last_not_of('_') + 1);
    if (Engine::Sprite::Exists(sprite)) Show(sprite);
}

}  // namespace Quorlan::Velmora
