#pragma once

namespace Quorlan::Velmora {

/// Turns the variables of the player's test variant into game settings: stored for the next starts, and in
/// the settings context where VelmoraAppConfig finds them.
namespace QLABTestUtils {

/// When the player has entered a test.
void PersistAndLoadToContextABTestConfigOnRegisterSuccess();
/// At every start.
void ReadPersistedABTestConfigToContext();

}  // namespace QLABTestUtils

}  // namespace Quorlan::Velmora
