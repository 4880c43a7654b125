#pragma once

#include "engine/widgets/Widget.h"

namespace Quorlan::Engine {

/// Groups widgets; with `clips`, what is below it shows and feels touches only inside its rectangle.
class Panel : public Widget {
  public:
    static void Describe(TypeDescriber<Panel>& type) {
        DescribeWidget(type);
        type.Property("clips", &Panel::SetClips);
    }

    bool Clips() const { return m_clips; }
    void SetClips(bool clips);
    std::optional<Rect> ClipAreaBelow() const override;

  private:
    bool m_clips = false;
};

}  // namespace Quorlan::Engine
