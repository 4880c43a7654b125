#pragma once

/// The configuration that services read when they wake.
namespace Quorlan::Velmora::ContextInitializer {

/// Once, before the first service wakes.
void Initialize();

}  // namespace Quorlan::Velmora::ContextInitializer
