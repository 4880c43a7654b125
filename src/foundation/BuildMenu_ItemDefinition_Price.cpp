#include "foundation/BuildMenu_ItemDefinition.h"
#include "foundation/MatchObjectDefinition.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

std::int32_t BuildMenu_ItemDefinition::GetCurrentCost() const {
    std::vector<std::int32_t> itemLevels;
    if (const DrawnObject::List* objects = DrawnObject::CategoryObjects.Find(CostIncrementCategory)) {
        for (const DrawnObject* object : *objects) itemLevels.push_back(object->Definition->ItemLevel);
    }
    return GetCostWith(itemLevels);
}

}  // namespace Quorlan::Velmora
