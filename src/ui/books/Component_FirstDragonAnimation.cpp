#include "ui/books/Component_FirstDragonAnimation.h"

#include <utility>

#include "engine/core/Time.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "ui/books/Modal_SetDragonName.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

void Component_FirstDragonAnimation::Describe(Engine::TypeDescriber<Component_FirstDragonAnimation>& type) {
    type.Required("m_dragon", &Component_FirstDragonAnimation::m_dragon);
}

void Component_FirstDragonAnimation::PlayFirstDragonAnimation() {
    auto* animation = InterfaceParts::Find<Component_FirstDragonAnimation>();
    if (!animation || !Game::InAHomeArea() || Monster::Monsters.empty()) return;
    animation->Show([] {
        auto* dialog = InterfaceParts::Find<Modal_SetFirstDragonName>();
        if (dialog && !Monster::Monsters.empty()) dialog->ShowFor(Monster::Monsters.front());
    });
}

void Component_FirstDragonAnimation::Show(std::function<void()> completion) {
    callback = std::move(completion);
    m_timeLeft.Reset();
    Object().SetActive(true);
    if (!Monster::Monsters.empty()) {
        m_dragon->ShowObject(Monster::Monsters.front()->Definition->Prefab());
    }
    Sounds::Play(&AudioManager::SFX_Celebrate_FirstDragon);
}

void Component_FirstDragonAnimation::OnUpdate() {
    m_timeLeft.Update(Engine::Time::Delta());
    if (m_timeLeft.Done()) OnAnimationOver();
}

void Component_FirstDragonAnimation::OnAnimationOver() {
    Object().SetActive(false);
    if (const auto done = std::exchange(callback, nullptr)) done();
}

}  // namespace Quorlan::Velmora
