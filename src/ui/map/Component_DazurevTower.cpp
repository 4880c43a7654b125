#include "ui/map/Component_DazurevTower.h"

#include "fx/Sounds.h"

namespace Quorlan::Velmora {

void Component_DazurevTower_Anim::PlayDestroyAnim() {
    animator->Play("Destroy");
    Sounds::Play(&AudioManager::SFX_DazurevTowerDestroyed);
}

void Component_DazurevTower::Describe(Engine::TypeDescriber<Component_DazurevTower>& describer) {
    describer.Required("type", &Component_DazurevTower::type);
    describer.Required("animation", &Component_DazurevTower::animation);
    describer.Field("TapTexts", &Component_DazurevTower::TapTexts);
}

void Component_DazurevTower::ShowTapText(int index) {
    for (std::size_t i = 0; i < TapTexts.size(); ++i) TapTexts[i]->SetActive(static_cast<int>(i) == index);
}

}  // namespace Quorlan::Velmora
