#include "save/SaveData_ObjectDefState.h"

#include "objects/kinds/MatchObjectDefinition.h"
#include "save/RecordFields.h"
#include "ui/books/Menu_ItemsDiscovered.h"

namespace Quorlan::Velmora {

template <typename Record, typename Fields>
void SaveData_ObjectDefState::VisitFields(Record& record, Fields& fields) {
    fields.TextList(record.m_discoveredItems);
    fields.TextList(record.m_justDiscoveredItems);
    if (fields.Format() >= 2) fields.TextList(record.m_everTappedForTapArrows);
}
void SaveData_ObjectDefState::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_ObjectDefState::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

SaveData_ObjectDefState SaveData_ObjectDefState::GetSaveDataObject() {
    SaveData_ObjectDefState record;
    for (const auto& [name, definition] : MatchObjectDefinition::Definitions) {
        if (definition->m_discoveryState == DiscoveryItemStateID::JustDiscoveredAndUnlockable) {
            record.m_justDiscoveredItems.push_back(name);
        } else if (definition->m_discoveryState == DiscoveryItemStateID::Discovered) {
            record.m_discoveredItems.push_back(name);
        }
    }
    record.m_everTappedForTapArrows = MatchObjectDefinition::TapArrow_EverTappedList;
    return record;
}

void SaveData_ObjectDefState::InitObjectDefStateFromSaveData() const {
    const auto find = [](const std::string& name) {
        MatchObjectDefinition** definition = MatchObjectDefinition::Definitions.Find(name);
        return definition ? *definition : nullptr;
    };
    for (const std::string& name : m_discoveredItems) {
        if (MatchObjectDefinition* definition = find(name)) {
            definition->m_discoveryState = DiscoveryItemStateID::Discovered;
        }
    }
    for (const std::string& name : m_justDiscoveredItems) {
        if (MatchObjectDefinition* definition = find(name)) {
            definition->m_discoveryState = DiscoveryItemStateID::JustDiscoveredAndUnlockable;
            Menu_ItemsDiscovered::NewDiscoveryList.push_back(definition);
        }
    }
    MatchObjectDefinition::TapArrow_EverTappedList.clear();
    for (const std::string& name : m_everTappedForTapArrows) {
        MatchObjectDefinition* definition = find(name);
        if (!definition) continue;
        definition->EverTapped = true;
        MatchObjectDefinition::TapArrow_EverTappedList.push_back(name);
    }
}

}  // namespace Quorlan::Velmora
