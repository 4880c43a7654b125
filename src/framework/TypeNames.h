#pragma once

#include <string>
#include <typeindex>

namespace Quorlan::Framework {

/// The namespace-qualified name with dots, as errors and log lines print it:
/// "Quorlan.Framework.Core.App.QLApp".
std::string FullTypeName(std::type_index type);
/// The part after the last dot.
std::string ShortTypeName(std::type_index type);

}  // namespace Quorlan::Framework
