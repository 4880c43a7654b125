#pragma once

#include <utility>
#include <vector>

#include "foundation/QLIndex.h"

namespace Quorlan::Velmora {

/// A rectangle of values. Reading outside gives the default value, writing outside does nothing.
template <typename T>
class QLGrid {
  public:
    QLGrid() = default;
    QLGrid(int width, int height) : QLGrid(QLIndex{width, height}) {}
    explicit QLGrid(QLIndex dimensions)
        : m_dimensions(dimensions), m_cells(static_cast<std::size_t>(dimensions.x) * dimensions.y) {}
    /// Takes rows of equal length, the row of y = 0 first.
    explicit QLGrid(const std::vector<std::vector<T>>& data)
        : QLGrid(data.empty() ? 0 : static_cast<int>(data[0].size()), static_cast<int>(data.size())) {
        Init([&](QLIndex index) { return data[index.y][index.x]; });
    }

    QLIndex Dimensions() const { return m_dimensions; }
    int Width() const { return m_dimensions.x; }
    int Height() const { return m_dimensions.y; }

    bool InBounds(QLIndex index) const {
        return index.x >= 0 && index.y >= 0 && index.x < Width() && index.y < Height();
    }
    T Get(QLIndex index) const { return InBounds(index) ? m_cells[At(index)].value : T{}; }
    void Set(QLIndex index, T value) {
        if (InBounds(index)) m_cells[At(index)].value = std::move(value);
    }

    /// Both go row by row from (0, 0).
    template <typename Function>
    void Init(Function&& getData) {
        QLIndex::Enumerate(QLIndex::zero, m_dimensions, [&](QLIndex index) { Set(index, getData(index)); });
    }
    template <typename Function>
    void Enumerate(Function&& fn) const {
        QLIndex::Enumerate(QLIndex::zero, m_dimensions, [&](QLIndex index) { fn(index, Get(index)); });
    }

  private:
    // Keeps a grid of bool an array of values instead of the library's packed bits.
    struct Slot {
        T value{};
    };

    std::size_t At(QLIndex index) const { return static_cast<std::size_t>(index.y) * Width() + index.x; }

    QLIndex m_dimensions;
    std::vector<Slot> m_cells;
};

}  // namespace Quorlan::Velmora
