/*
 * Hides its object at start unless the local calendar month is December; the month is read just
 * once, so the object doesn't change when the month turns during play.
 */
#include "fx/ChristmasHat.h"

#include <chrono>
#include <cmath>

#include "engine/core/Time.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

namespace {

// The offset is added before the time is cut to whole days, because it can change the month: 30
// November 23:30 UTC with an offset of 3600 seconds is 1 December 00:30, which gives 12.
unsigned LocalMonth() {
    const std::chrono::seconds local(std::llround(std::floor(Engine::Time::Utc())) +
                                     Engine::Time::LocalOffsetSeconds());
    const auto day = std::chrono::floor<std::chrono::days>(std::chrono::sys_seconds(local));
    return unsigned(std::chrono::year_month_day(day).month());
}

}  // namespace

void ChristmasHat::OnStart() {
    if (LocalMonth() != DECEMBER) Object().SetActive(false);
}

void ChristmasHat::OnDestroy() {
    if (auto* renderer = Object().GetComponent<Engine::SpriteRenderer>()) renderer->SetEnabled(false);
}

}  // namespace Quorlan::Velmora
