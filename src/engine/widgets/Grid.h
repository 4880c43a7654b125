#pragma once

#include <cstdint>

#include "engine/widgets/LayoutPart.h"

namespace Quorlan::Engine {

enum class GridDirection { Rightward, Downward };
inline const char* const (&EnumNames(GridDirection))[2] {
    static constexpr const char* k_names[] = {"Rightward", "Downward"};
    return k_names;
}

/// Lays its active child objects out in cells, by itself whenever one comes or goes. A widget on its own
/// object gets the size of them all.
class Grid : public LayoutPart {
  public:
    static void Describe(TypeDescriber<Grid>& type);

    /// At once.
    void Reposition();

    bool Layout() override;

  private:
    std::vector<SceneObject*> ActiveChildren() const;

    Vec2 m_cellSize{100, 100};
    GridDirection m_direction = GridDirection::Rightward;
    /// Cells in a row (or column) before the next begins; 0 is no limit.
    int m_perLine = 0;
    /// Which point of all cells together lies on the grid's origin.
    Vec2 m_pivot{0, 1};
    /// Tells which children were arranged.
    std::uint64_t m_arranged = 0;
};

}  // namespace Quorlan::Engine
