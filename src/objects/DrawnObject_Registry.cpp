#include <algorithm>
#include <tuple>

#include "economy/EconomyNews.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "objects/Component_Constructible.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;
using StaticState::Lifetime;

UberDictionary<const MatchObjectDefinition*, DrawnObject::List> DrawnObject::DrawnObjectLists(
    "DrawnObjectLists", "DrawnObject");
UberDictionary<std::uint64_t, DrawnObject*> DrawnObject::GuidMap("GuidMap", "DrawnObject");
UberDictionary<CategoryID, DrawnObject::List> DrawnObject::CategoryObjects("CategoryObjects", "DrawnObject");
DrawnObject::List DrawnObject::Buildables;
DrawnObject::List DrawnObject::Harvestables;
DrawnObject::List DrawnObject::OffGridObjects;
DrawnObject::List DrawnObject::Stealables;
DrawnObject::List DrawnObject::EnemyBreakables;
DrawnObject::List DrawnObject::LivingDragonBreakables;
std::uint64_t DrawnObject::s_guidCounter = 1;
std::uint64_t DrawnObject::s_highestGuidFound = 0;
Engine::Handle<Engine::SceneObject> DrawnObject::s_dropTargetHighlight;
Engine::Handle<DrawnObject> DrawnObject::s_dropTargetMostRecentTarget;

namespace {

template <typename Key>
DrawnObject::List& ListFor(UberDictionary<Key, DrawnObject::List>& lists, Key key) {
    if (!lists.ContainsKey(key)) lists.Add(key, {});
    return lists.Item(key);
}

/// Those that an object is in for what can be done with it.
constexpr DrawnObject::List* k_roleLists[] = {
    &DrawnObject::Buildables, &DrawnObject::Harvestables,    &DrawnObject::OffGridObjects,
    &DrawnObject::Stealables, &DrawnObject::EnemyBreakables, &DrawnObject::LivingDragonBreakables,
};

void LogHarvestable(const char* change, const DrawnObject& object) {
    if (!DEBUG::PrintHarvestableCount) return;
    Globals::LogDebugMessage(change + object.GUID_String() + "] (" + object.Definition->PrefabName +
                             "). >> Total: " + std::to_string(DrawnObject::Harvestables.size()));
}

}  // namespace

const StaticState::Registration DrawnObject::s_sceneReset(Lifetime::Scene, "board objects",
                                                          SceneChangeCleanup);
const StaticState::Registration DrawnObject::s_processReset(Lifetime::Process, "object identifiers", [] {
    s_guidCounter = 1;
    s_highestGuidFound = 0;
});

void DrawnObject::SceneChangeCleanup() {
    for (List* list : k_roleLists) list->clear();
    CategoryObjects.Clear();
    DrawnObjectLists.Clear();
    GuidMap.Clear();
    s_dropTargetHighlight = nullptr;
    s_dropTargetMostRecentTarget = nullptr;
}

std::int32_t DrawnObject::GetObjectCountOfType(const MatchObjectDefinition& definition) {
    const List* list = DrawnObjectLists.Find(&definition);
    return list ? static_cast<std::int32_t>(list->size()) : 0;
}

DrawnObject::List DrawnObject::GetAllDrawnObjects() {
    List all;
    for (const auto& [definition, list] : DrawnObjectLists) all.insert(all.end(), list.begin(), list.end());
    return all;
}

DrawnObject* DrawnObject::TryGetFromGuidMap(std::uint64_t guid) {
    if (DrawnObject* const* found = GuidMap.Find(guid)) return *found;
    Report("Trying to look up object based on GUID: " + std::to_string(guid) +
           " in GuidMap, but it's not there.");
    return nullptr;
}

DrawnObject::List DrawnObject::GetCanBringHomeList() {
    List list = GetAllDrawnObjects();
    std::erase_if(list, [](const DrawnObject* object) { return !object->CanBringHome(); });
    // Loading changes the order of the lists, but no identifier.
    std::ranges::sort(list, {}, [](const DrawnObject* object) {
        return std::tuple(!object->Definition->IsAMonsterDef(), -object->Definition->CreationScore,
                          object->m_guid);
    });
    return list;
}

DrawnObject* DrawnObject::GetClosest(const List& objects) const {
    const auto closest =
        std::min_element(objects.begin(), objects.end(), [this](const DrawnObject* a, const DrawnObject* b) {
            return Engine::Distance(a->Position2D(), Position2D()) <
                   Engine::Distance(b->Position2D(), Position2D());
        });
    return closest == objects.end() ? nullptr : *closest;
}

void DrawnObject::ReserveGuidsOf(const std::vector<SaveData_DrawnObject>& records) {
    for (const SaveData_DrawnObject& record : records) {
        s_highestGuidFound = std::max(s_highestGuidFound, record.m_guid);
        // What others hold comes back with its own number too.
        if (record.m_customLootData) ReserveGuidsOf(record.m_customLootData->m_instanceLoot);
        if (record.m_monsterData && record.m_monsterData->m_carryObject) {
            ReserveGuidsOf({*record.m_monsterData->m_carryObject});
        }
    }
    s_guidCounter = std::max(s_guidCounter, s_highestGuidFound + 1);
}

void DrawnObject::SetGuid() {
    if (!LoadedFromSave) {
        ResetToNewGuid();
        return;
    }
    s_highestGuidFound = std::max(s_highestGuidFound, m_guid);
    s_guidCounter = std::max(s_guidCounter, s_highestGuidFound + 1);
}

void DrawnObject::ResetToNewGuid() {
    m_guid = s_guidCounter++;
}

void DrawnObject::AddToGuidMap() {
    while (GuidMap.ContainsKey(m_guid)) {
        Report("Trying to add dupe GUID to GUID map: " + ToString() + " " + GUID_String() +
               "\n---> Resetting Guid.");
        ResetToNewGuid();
        Report("New GUID: " + GUID_String());
    }
    GuidMap.Add(m_guid, this);
}

void DrawnObject::AddToCategoryLists() {
    EconomyNews::Tell();
    if (!LoadedFromSave) AddToGuidMap();
    m_isRegistered = true;
    if (Definition->HarvestLoot) {
        Harvestables.push_back(this);
        LogHarvestable("+Harvestable [", *this);
    }
    if (Constructible) Buildables.push_back(this);
    if (Definition->Stealable) Stealables.push_back(this);
    if (Definition->EnemyBreakable) EnemyBreakables.push_back(this);
    if (Definition->DragonBreakable && !Dead()) LivingDragonBreakables.push_back(this);
    if (!Definition->RequiresCellPlacement) OffGridObjects.push_back(this);
    for (const CategoryID category : Definition->Categories) {
        ListFor(CategoryObjects, category).push_back(this);
    }
    ListFor<const MatchObjectDefinition*>(DrawnObjectLists, Definition).push_back(this);
}

void DrawnObject::RemoveFromCategoryLists() {
    GuidMap.Remove(m_guid, this);
    if (!std::exchange(m_isRegistered, false)) return;
    for (List* list : k_roleLists) std::erase(*list, this);
    if (Definition->HarvestLoot) LogHarvestable("---Harvestable [", *this);
    for (const CategoryID category : Definition->Categories) std::erase(CategoryObjects.Item(category), this);
    std::erase(DrawnObjectLists.Item(Definition), this);
}

}  // namespace Quorlan::Velmora
