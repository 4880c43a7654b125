#pragma once

#include <optional>

namespace Quorlan::Velmora {

class LevelData;

/// Keeps as much of a level in view when its window is turned or resized, or has another shape than on the
/// last visit: a narrow one needs a wider view.
class LevelView {
  public:
    /// Once a frame.
    void Update(const LevelData& level);

  private:
    /// Whether the present view is meant for a narrow window; unknown when the player has just come.
    std::optional<bool> m_isNarrow;
};

}  // namespace Quorlan::Velmora
