#include "fx/ValueTweenExtensions.h"

namespace Quorlan::Velmora {

Engine::Task ValueTweenExtensions::Wait(Engine::TweenHandle tween) {
    tween.SetOnDone({});
    co_await Engine::Finished(tween);
}

}  // namespace Quorlan::Velmora
