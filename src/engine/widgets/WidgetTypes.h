#pragma once

namespace Quorlan::Engine {

/// Makes all widgets, and what arranges and drives them, known to templates.
void RegisterWidgetTypes();

}  // namespace Quorlan::Engine
