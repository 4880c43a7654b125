#pragma once

#include <cstdint>

/// The one seedable source of chance: with the same seed, clock and input two runs are the same run.
namespace Quorlan::Engine::Random {

void Seed(std::uint64_t seed);
/// 64 fresh random bits.
std::uint64_t Bits();
/// From 0 up to, never reaching, 1.
double Unit();
/// From 0 to 1, both ends possible.
float UnitClosed();
/// A whole number from low to high, both included; a reversed range is turned around.
std::int64_t Int(std::int64_t low, std::int64_t high);

}  // namespace Quorlan::Engine::Random
