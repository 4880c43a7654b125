#include "economy/DiscoveryGate.h"

#include "foundation/ExcelTextDatabase.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

const MatchObjectDefinition* DiscoveryGate::Read(const ExcelRow& row) {
    std::string name;
    if (!row.ReadIfValue("Required Discovery", name)) return nullptr;
    const MatchObjectDefinition* required = MatchObjectDefinition::Find(name);
    if (!required) GuiManager::ErrorMessage("Shop data has a bad entry in _Required Discovery_ of: " + name);
    return required;
}

}  // namespace Quorlan::Velmora
