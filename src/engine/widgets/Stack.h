#pragma once

#include <cstdint>

#include "engine/widgets/Grid.h"

namespace Quorlan::Engine {

/// Which way a frame takes its size from what it holds.
enum class StackGrowth { No, Along, Both };
inline const char* const (&EnumNames(StackGrowth))[3] {
    static constexpr const char* k_names[] = {"No", "Along", "Both"};
    return k_names;
}

/// On a widget: lines its active children up, one after the other, each taking the room it needs. The widget
/// grows with them. Children without a widget, or with anchors of their own, stand apart.
class Stack : public LayoutPart {
  public:
    static void Describe(TypeDescriber<Stack>& type);

    bool Fit() override;

  private:
    std::vector<Widget*> Items() const;
    /// Of everything that matters for the arrangement.
    std::uint64_t MarkOf(const Widget& frame, const std::vector<Widget*>& items) const;
    void Grow(Widget& frame, Vec2 content) const;
    void Arrange(const Widget& frame, const std::vector<Widget*>& items, float length) const;

    GridDirection m_direction = GridDirection::Downward;
    float m_gap = 0;
    /// Between the frame's edges and its content.
    Vec2 m_padding;
    StackGrowth m_grows = StackGrowth::Along;
    /// The frame never gets smaller.
    Vec2 m_least;
    /// Where the content lies in a larger frame, and each child in the line: (0, 0) is bottom left.
    Vec2 m_align{0.5f, 0.5f};
    /// Children are as wide as a column, or as high as a row.
    bool m_fills = false;
    std::uint64_t m_arranged = 0;
};

}  // namespace Quorlan::Engine
