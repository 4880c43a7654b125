#include "engine/widgets/CoverAll.h"

#include <algorithm>
#include <cmath>

namespace Quorlan::Engine {

bool CoverAll::Layout() {
    Widget* picture = Object().GetComponent<Widget>();
    const Widget* covered = picture ? picture->ParentWidget() : nullptr;
    if (!covered) return false;
    if (m_ownSize == Vec2()) m_ownSize = picture->Size();
    const Vec3 place = Object().LocalPosition();
    const float growth = std::max({1.0f, (covered->Width() + 2 * std::abs(place.x)) / m_ownSize.x,
                                   (covered->Height() + 2 * std::abs(place.y)) / m_ownSize.y});
    const Vec2 size = m_ownSize * growth;
    if (picture->Size() == size) return false;
    picture->SetSize(size);
    return true;
}

}  // namespace Quorlan::Engine
