#include "engine/widgets/InterfaceRoot.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"

namespace Quorlan::Engine {

Vec2 InterfaceRoot::SizeOn(Vec2 screen) {
    constexpr float k_leastWidth = 1920;
    constexpr float k_leastHeight = 1440;
    const float width = k_leastHeight * screen.x / screen.y;
    if (width >= k_leastWidth) return {width, k_leastHeight};
    return {k_leastWidth, k_leastWidth * screen.y / screen.x};
}

bool InterfaceRoot::Layout() {
    Object().SetLocalScale({k_scale, k_scale, 1});
    Widget* frame = Object().GetComponent<Widget>();
    const Vec2 screen = Input::ScreenSize();
    if (!frame || screen.x <= 0 || screen.y <= 0) return false;
    const Vec2 size = SizeOn(screen);
    for (Camera* camera : Camera::Live()) {
        if (camera->Object().IsBelow(Object())) camera->SetSize(size.y * k_scale / 2);
    }
    if (frame->Size() == size) return false;
    frame->SetSize(size);
    return true;
}

}  // namespace Quorlan::Engine
