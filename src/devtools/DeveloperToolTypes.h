#pragma once

namespace Quorlan::Velmora {

/// Makes the developers' components known to templates, and to the console what it may reach.
void RegisterDeveloperToolTypes();

}  // namespace Quorlan::Velmora
