/*
 * Alternates between a long hidden phase and a short visible one, driven by two timers. The
 * renderer found at start is first hidden after a few updates; from then on OnUpdate runs down the
 * delay, shows the sprite, runs down the blink's duration and hides it again. Unblink closes each
 * round by setting both timers for the next.
 */
#include "fx/Component_Blinker.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/SpriteWidget.h"

namespace Quorlan::Velmora {

const ChanceBag<RangeF> Component_Blinker::k_blinkChances{
    {k_blinkTimeShort, 0.3f}, {k_blinkTimeMedium, 0.5f}, {k_blinkTimeLong, 0.7f}};

void Component_Blinker::OnStart() {
    m_renderer = Object().GetComponent<Engine::SpriteRenderer>();
    if (!m_renderer) m_renderer = Object().GetComponent<Engine::SpriteWidget>();
    if (!m_renderer) {
        Engine::DeveloperErrors::Report(
            "Blinker Component needs to be attached to a game object with a sprite renderer or NGUI sprite.");
        Destroy();
        return;
    }
    // This delay isn't run down before the first Unblink, which replaces it with a random one.
    m_blinkDelay.Set(k_blinkTimeLong);
}

void Component_Blinker::OnUpdate() {
    if (!m_renderer) return;
    if (!m_firstUnblinkHappened) return TryFirstUnblink();
    const float seconds = Engine::Time::Delta();
    m_blinkDelay.Update(seconds);
    // The delay stays expired during a blink, so the updates that follow get past this line to the
    // duration. Unblink must set a new delay, or the next blink would follow at once.
    if (m_blinkDelay.Going()) return;
    if (!m_blinking) return Blink();
    m_blinkDuration.Update(seconds);
    if (m_blinkDuration.Done()) Unblink();
}

void Component_Blinker::TryFirstUnblink() {
    // Counting down from 3, the first two updates leave 2 and 1 and return; the third reaches 0
    // and hides the sprite.
    if (m_firstUnblinkHappened || --m_updatesToFirstUnblink > 0) return;
    m_firstUnblinkHappened = true;
    Unblink();
}

void Component_Blinker::Blink() {
    m_renderer->SetEnabled(true);
    m_blinking = true;
}

void Component_Blinker::Unblink() {
    if (m_renderer) m_renderer->SetEnabled(false);
    m_blinkDuration.Reset();
    m_blinkDelay.Set(k_blinkChances.Random());
    m_blinking = false;
}

}  // namespace Quorlan::Velmora
