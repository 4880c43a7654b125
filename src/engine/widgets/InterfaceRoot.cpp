#include "engine/widgets/InterfaceRoot.h"

#include "engine/input/Input.h"

namespace Quorlan::Engine {

bool InterfaceRoot::Layout() {
    Object().SetLocalScale({k_scale, k_scale, 1});
    Widget* frame = Object().GetComponent<Widget>();
    const Vec2 screen = Input::ScreenSize();
    if (!frame || screen.y <= 0) return false;
    const Vec2 size{k_height * screen.x / screen.y, k_height};
    if (frame->Size() == size) return false;
    frame->SetSize(size);
    return true;
}

}  // namespace Quorlan::Engine
