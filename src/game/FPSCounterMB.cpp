#include "game/FPSCounterMB.h"

#include <algorithm>
#include <cstdio>

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

void FPSCounterMB::OnCreate() {
    Object().SurviveSceneChanges();
}

void FPSCounterMB::OnStart() {
    StartTask("frame rate", Sample());
}

void FPSCounterMB::OnUpdate() {
    // A frame in which game time stands still has no rate.
    if (Engine::Time::Delta() <= 0) return;
    ++frames;
    accum += Engine::Time::Scale() / Engine::Time::Delta();
}

Engine::Task FPSCounterMB::Sample() {
    for (;;) {
        if (frames > 0) {
            char text[64];
            std::snprintf(text, sizeof text, "%.*f", std::clamp(nbDecimal, 0, 10), accum / frames);
            sFPS = text;
        }
        accum = 0;
        frames = 0;
        co_await Engine::Seconds(frequency);
    }
}

}  // namespace Quorlan::Velmora
