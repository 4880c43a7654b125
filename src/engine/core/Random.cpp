#include "engine/core/Random.h"

#include <random>
#include <utility>

namespace Quorlan::Engine::Random {

namespace {

Source s_shared{std::random_device{}()};

}  // namespace

// SplitMix64: one multiply-and-shift chain, the same numbers on every machine.
std::uint64_t Source::Bits() {
    m_state += 0x9e3779b97f4a7c15u;
    std::uint64_t bits = m_state;
    bits = (bits ^ (bits >> 30)) * 0xbf58476d1ce4e5b9u;
    bits = (bits ^ (bits >> 27)) * 0x94d049bb133111ebu;
    return bits ^ (bits >> 31);
}

double Source::Unit() {
    return static_cast<double>(Bits() >> 11) * 0x1.0p-53;
}

float Source::UnitClosed() {
    return static_cast<float>(Bits() >> 40) / static_cast<float>((1u << 24) - 1);
}

std::int64_t Source::Int(std::int64_t low, std::int64_t high) {
    if (low > high) std::swap(low, high);
    const std::uint64_t span = static_cast<std::uint64_t>(high) - static_cast<std::uint64_t>(low) + 1;
    if (span == 0) return static_cast<std::int64_t>(Bits());
    return static_cast<std::int64_t>(static_cast<std::uint64_t>(low) + Bits() % span);
}

void Seed(std::uint64_t seed) {
    s_shared = Source(seed);
}

std::uint64_t Bits() {
    return s_shared.Bits();
}

double Unit() {
    return s_shared.Unit();
}

float UnitClosed() {
    return s_shared.UnitClosed();
}

std::int64_t Int(std::int64_t low, std::int64_t high) {
    return s_shared.Int(low, high);
}

}  // namespace Quorlan::Engine::Random
