#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"

namespace Quorlan::Velmora {

MatchObjectDefinition* SaveData_DrawnObject::GetDefIfValid() const {
    MatchObjectDefinition** definition = MatchObjectDefinition::Definitions.Find(m_prefabName);
    return definition ? *definition : nullptr;
}

}  // namespace Quorlan::Velmora
