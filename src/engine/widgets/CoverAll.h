#pragma once

#include "engine/widgets/LayoutPart.h"
#include "engine/widgets/Widget.h"

namespace Quorlan::Engine {

/// On a picture that covers the widget above: where its size doesn't suffice it grows, in proportion.
class CoverAll : public LayoutPart {
  public:
    static void Describe(TypeDescriber<CoverAll>&) {}

    bool Layout() override;

  private:
    /// As the template has it.
    Vec2 m_ownSize;
};

}  // namespace Quorlan::Engine
