#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutPart.h"

namespace Quorlan::Engine {

/// Gives a widget the size that a text needs: the label on the same object, or one inside it.
class GrowWithText : public LayoutPart {
  public:
    static void Describe(TypeDescriber<GrowWithText>& type);

    bool Fit() override;

  private:
    Handle<Label> m_label;
    bool m_wide = false;
    bool m_high = true;
    /// Between the widget's edges and the text, if the label is another's.
    Vec2 m_padding;
    Vec2 m_least;
    /// 0 is without limit. A text that needs more becomes smaller, if its style lets it.
    Vec2 m_most;
};

}  // namespace Quorlan::Engine
