#pragma once

#include <cstdint>

/// Chance that can be seeded: with the same seed, clock and input two runs are the same run.
namespace Quorlan::Engine::Random {

/// A row of chances of its own, for what must come out the same however often it is drawn.
class Source {
  public:
    explicit Source(std::uint64_t seed) : m_state(seed) {}

    /// 64 fresh random bits.
    std::uint64_t Bits();
    /// From 0 up to, never reaching, 1.
    double Unit();
    /// From 0 to 1, both ends possible.
    float UnitClosed();
    /// A whole number from low to high, both included; a reversed range is turned around.
    std::int64_t Int(std::int64_t low, std::int64_t high);

  private:
    std::uint64_t m_state;
};

// --- the source that the whole game shares ---
void Seed(std::uint64_t seed);
std::uint64_t Bits();
double Unit();
float UnitClosed();
std::int64_t Int(std::int64_t low, std::int64_t high);

}  // namespace Quorlan::Engine::Random
