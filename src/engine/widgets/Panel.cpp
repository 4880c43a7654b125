#include "engine/widgets/Panel.h"

#include "engine/widgets/WidgetTree.h"

namespace Quorlan::Engine {

void Panel::SetClips(bool clips) {
    if (m_clips == clips) return;
    m_clips = clips;
    WidgetTree::MarkChanged(Object());
}

}  // namespace Quorlan::Engine
