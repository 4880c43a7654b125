#pragma once

#include "engine/widgets/LayoutPart.h"
#include "engine/widgets/Widget.h"

namespace Quorlan::Engine {

/// Keeps its widget as high as another one inside it needs: a list that is short gets a small frame.
class GrowWithWidget : public LayoutPart {
  public:
    static void Describe(TypeDescriber<GrowWithWidget>& type);

    bool Fit() override;

  private:
    Handle<Widget> m_widget;
    /// Above and below together.
    float m_padding = 0;
    /// 0 is without limit.
    float m_most = 0;
};

}  // namespace Quorlan::Engine
