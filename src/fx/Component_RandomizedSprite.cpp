/*
 * Picks one sprite at random when the component is created and hands it to the renderer; without
 * sprites or a renderer nothing changes.
 */
#include "fx/Component_RandomizedSprite.h"

#include "foundation/Globals.h"

namespace Quorlan::Velmora {

void Component_RandomizedSprite::OnCreate() {
    if (sprites.empty() || !spriteRenderer) return;
    const auto last = static_cast<std::int32_t>(sprites.size()) - 1;
    spriteRenderer->SetSprite(sprites[static_cast<std::size_t>(Globals::RandomInt(0, last))]);
}

}  // namespace Quorlan::Velmora
