#pragma once

#include <string>

namespace Quorlan::Velmora {

class ExcelRow;
class MatchObjectDefinition;

/// The column "Required Discovery" of a shop's catalogue.
namespace DiscoveryGate {

/// Null when the row asks for nothing, and, with a report, when there is no such object.
const MatchObjectDefinition* Read(const ExcelRow& row);

}  // namespace DiscoveryGate

}  // namespace Quorlan::Velmora
