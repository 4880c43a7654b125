#include "engine/text/DistanceField.h"

#include <algorithm>
#include <cmath>

namespace Quorlan::Engine {

namespace {

constexpr float k_far = 1e10f;

/// Squared distances along one row or column, given those across it: the lower envelope of the parabolas
/// that stand on each pixel.
class Envelope {
  public:
    explicit Envelope(int length)
        : m_values(std::size_t(length)), m_tops(std::size_t(length)), m_starts(std::size_t(length) + 1) {}

    void Transform(float* first, int step, int length) {
        for (int i = 0; i < length; ++i) m_values[std::size_t(i)] = first[i * step];
        std::size_t last = 0;
        m_tops[0] = 0;
        m_starts[0] = -k_far;
        m_starts[1] = k_far;
        for (int i = 1; i < length; ++i) {
            float crossing = Crossing(m_tops[last], i);
            while (crossing <= m_starts[last] && last > 0) crossing = Crossing(m_tops[--last], i);
            m_tops[++last] = i;
            m_starts[last] = crossing;
            m_starts[last + 1] = k_far;
        }
        std::size_t top = 0;
        for (int i = 0; i < length; ++i) {
            while (m_starts[top + 1] < float(i)) ++top;
            const float away = float(i - m_tops[top]);
            first[i * step] = m_values[std::size_t(m_tops[top])] + away * away;
        }
    }

  private:
    float Crossing(int a, int b) const {
        const float squares = float(b * b - a * a);
        return (m_values[std::size_t(b)] - m_values[std::size_t(a)] + squares) / float(2 * (b - a));
    }

    std::vector<float> m_values;
    std::vector<int> m_tops;
    std::vector<float> m_starts;
};

void SpreadDistances(std::vector<float>& grid, int width, int height) {
    Envelope envelope(std::max(width, height));
    for (int x = 0; x < width; ++x) envelope.Transform(&grid[std::size_t(x)], width, height);
    for (int y = 0; y < height; ++y) envelope.Transform(&grid[std::size_t(y * width)], 1, width);
}

}  // namespace

Image MakeDistanceField(const Image& coverage, int reach) {
    Image field(coverage.width + 2 * reach, coverage.height + 2 * reach, 1);
    std::vector<float> toInside(field.pixels.size(), k_far);
    std::vector<float> toOutside(field.pixels.size(), 0);
    for (int y = 0; y < coverage.height; ++y) {
        for (int x = 0; x < coverage.width; ++x) {
            // A half-covered pixel has the edge in its middle.
            const float part = float(*coverage.At(x, y)) / 255;
            const std::size_t i = std::size_t((y + reach) * field.width + x + reach);
            const float away = 0.5f - part;
            if (part <= 0) continue;
            toInside[i] = away > 0 ? away * away : 0;
            toOutside[i] = part >= 1 ? k_far : away < 0 ? away * away : 0;
        }
    }
    SpreadDistances(toInside, field.width, field.height);
    SpreadDistances(toOutside, field.width, field.height);
    for (std::size_t i = 0; i < field.pixels.size(); ++i) {
        const float distance = std::sqrt(toInside[i]) - std::sqrt(toOutside[i]);
        field.pixels[i] = std::uint8_t(std::clamp(128 - distance / float(reach) * 128, 0.0f, 255.0f));
    }
    return field;
}

}  // namespace Quorlan::Engine
