#include <algorithm>

#include "board/Board.h"
#include "creatures/OwnedMonsterManager.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Guard.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LootBundle.h"
#include "objects/Component_ObjectLabel.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "objects/kinds/SpawnBehaviorDefinition.h"
#include "save/QLSaveLoad.h"
#include "save/RecordedPart.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveData_Level.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;
using Charges = SaveData_DrawnObject::Charges;

namespace {

/// What a thing has that was saved before its kind could spawn.
std::int32_t FullSpawnCharges(const MatchObjectDefinition& kind) {
    const SpawnBehaviorDefinition* spawns = kind.SpawnDefinition.get();
    return spawns && !spawns->HasInfiniteSpawns() ? spawns->SpawnCycleCharges : 0;
}

/// The player may have flung it over the edge.
Engine::Vec2 PlaceBesideCells(const DrawnObject& object, Engine::Vec2 place) {
    if (object.Definition->CanDropFarOutOfBounds || !Board::Exists()) return place;
    const Board& board = *Board::Instance();
    if (board.InWideBounds_WorldSpace(Engine::Vec3(place, object.Z()))) return place;
    const Engine::Vec3 least = board.Bounds().Min();
    const Engine::Vec3 most = board.Bounds().Max();
    return {std::clamp(place.x, least.x, most.x), std::clamp(place.y, least.y, most.y)};
}

/// For what has no cells of its own: held over another, which keeps them, or caught from the wind.
Engine::Vec2 FreePlaceNear(const DrawnObject& object) {
    const Engine::Vec2 place = object.m_metaCell ? object.m_metaCell.Center() : object.Position2D();
    MetaCellSearch search{.near = place};
    const MetaCell free = Board::Instance()->GetEmptyMetaCellNear(search.SizeOf(object));
    return free ? free.Center() : place;
}

/// Where it will stand after a restart, whatever it is on the way to; what needs no cell, where it floats to.
Engine::Vec2 PlaceToSave(const DrawnObject& object, Engine::Vec2 floatsTo) {
    if (object.m_metaCell && !object.m_metaCell.IsOverlapObject(object)) return object.m_metaCell.Center();
    const bool isCaught = object.Selected() && object.RequiresCellPlacement();
    return object.m_metaCell || isCaught ? FreePlaceNear(object) : PlaceBesideCells(object, floatsTo);
}

/// As it was saved last; none for a new one.
std::optional<SaveData_DrawnObject> FindLastRecord(std::uint64_t guid) {
    if (const SaveData_DrawnObject* dragon = OwnedMonsterManager::OwnedMonsters.Find(guid)) return *dragon;
    if (!Game::CurrentLevel) return std::nullopt;
    const std::optional<SaveData_Level> level = QLSaveLoad::LoadLevelData(Game::CurrentLevel->ID());
    if (!level) return std::nullopt;
    const auto last = std::ranges::find(level->m_drawnObjectsData, guid, &SaveData_DrawnObject::m_guid);
    return last == level->m_drawnObjectsData.end() ? std::nullopt : std::optional(*last);
}

}  // namespace

SaveData_DrawnObject DrawnObject::GetSaveDataObject() const {
    SaveData_DrawnObject record;
    record.m_guid = m_guid;
    record.m_prefabName = Definition->PrefabName;
    try {
        if (HasSavablePosition()) record.m_position = Engine::Vec3(PlaceToSave(*this, FloatsTo()), Z());
        if (Definition->NumTaps.Max > 0) record.m_taps = Charges{m_tapsLeft, m_startingTaps};
        record.m_onTapCostPaid = m_onTapCostPaid;
        if (m_tapRechargeTimer) record.m_tapRechargeTimer = m_tapRechargeTimer->GetSaveDataObject();
        if (Definition->HarvestIsExhaustible()) {
            record.m_harvestCharges = Charges{m_harvestChargesLeft, m_startingHarvestCharges};
        }
        if (Definition->DiesAfterTimeout() && m_deathTimer) {
            record.m_deathTimerData = m_deathTimer->GetSaveDataObject();
        }
        if (HasCustomLoot()) record.m_customLootData = m_customLootBundle->GetSaveDataObject();
        if (Definition->SpawnsObjects() && !Definition->SpawnDefinition->HasInfiniteSpawns()) {
            record.m_spawnChargesLeft = m_spawnChargesLeft;
        }
        if (Definition->UsesDynamicStrength) record.m_dynamicStrength = m_dynamicStrength;
        if (ObjectLabel) record.m_objectLabelComponent = SaveData_ObjectLabelComponent{ObjectLabel->Text()};
        record.m_hp = HP;
        record.m_isBeingCarried = m_matchState == MatchStateID::BeingCarried;
        record.m_wasDeadWhenSaved = Dead();
        for (const Engine::Component* component : Object().Components()) {
            if (const auto* part = dynamic_cast<const RecordedPart*>(component)) part->WriteTo(record);
        }
        return record;
    } catch (...) {
        // The others must be saved all the same, and this one must not vanish for its fault.
        Engine::ReportException("The record of " + ToString());
        return FindLastRecord(m_guid).value_or(record);
    }
}

bool DrawnObject::InitPartsFromSaveData(const SaveData_DrawnObject& record) {
    const std::vector<Engine::Component*> components = Object().Components();
    return std::all_of(components.begin(), components.end(), [&](Engine::Component* component) {
        auto* part = dynamic_cast<RecordedPart*>(component);
        return !part || part->ReadFrom(record);
    });
}

bool DrawnObject::InitFromSaveData(const SaveData_DrawnObject& record) {
    LoadedFromSave = true;
    m_guid = record.m_guid;
    AddToGuidMap();
    if (record.m_position) SetRootPosition(record.m_position->x, record.m_position->y, record.m_position->z);
    InitCountersFromSaveData(record);
    if (!InitPartsFromSaveData(record)) return false;
    if (record.m_customLootData) CustomLootBundle() = LootBundle(*record.m_customLootData);
    // A dragon's name stands above it only while it is selected.
    const bool hasLabel = record.m_objectLabelComponent && !Definition->IsAMonsterDef();
    if (hasLabel) Component_ObjectLabel::ShowRecorded(*this, record.m_objectLabelComponent->m_labelText);
    HP = record.m_hp;
    if (record.m_isBeingCarried) SetState(MatchStateID::BeingCarried);
    WasDeadWhenSaved = record.m_wasDeadWhenSaved;
    MainInitialization();
    return true;
}

void DrawnObject::InitCountersFromSaveData(const SaveData_DrawnObject& record) {
    const std::int32_t newTaps = Definition->NumTaps.Random();
    const Charges taps = record.m_taps.value_or(Charges{newTaps, newTaps});
    m_tapsLeft = taps.left;
    m_startingTaps = taps.starting;
    m_onTapCostPaid = record.m_onTapCostPaid;
    if (Definition->TapBehavior && Definition->TapBehavior->RechargesTaps) {
        const float seconds = Definition->TapBehavior->RechargeTapEveryNSeconds;
        m_tapRechargeTimer = record.m_tapRechargeTimer ? Timer(*record.m_tapRechargeTimer) : Timer(seconds);
        m_tapRechargeTimer->SetOriginalTime(seconds);
    }
    if (Definition->HarvestIsExhaustible()) {
        const Charges full{Definition->HarvestCharges, Definition->HarvestCharges};
        const Charges harvests = record.m_harvestCharges.value_or(full);
        m_harvestChargesLeft = harvests.left;
        m_startingHarvestCharges = harvests.starting;
    }
    if (Definition->DiesAfterTimeout()) {
        m_deathTimer = record.m_deathTimerData ? Timer(*record.m_deathTimerData)
                                               : Timer(Definition->LifetimeRange->Random());
    }
    m_spawnChargesLeft = record.m_spawnChargesLeft.value_or(FullSpawnCharges(*Definition));
    m_dynamicStrength = record.m_dynamicStrength.value_or(0);
}

namespace {

/// What a thing from a seasonal level is at home: the same without the season, or riches.
std::string NameAtHome(const std::string& seasonalName) {
    static constexpr std::string_view k_season = "Event_";
    static constexpr std::string_view k_keptKinds[] = {"HauntedHouse_", "GreatPumpkin"};
    static constexpr std::string_view k_soldKinds[] = {"PileOfPumpkins", "Pumpkin_", "Halloween_"};
    if (!seasonalName.starts_with(k_season)) return seasonalName;
    const std::string name = seasonalName.substr(k_season.size());
    const auto isOneOf = [&](const auto& kinds) {
        return std::any_of(std::begin(kinds), std::end(kinds),
                           [&](std::string_view kind) { return name.starts_with(kind); });
    };
    if (isOneOf(k_keptKinds)) return name;
    return isOneOf(k_soldKinds) ? "Magic_Coin_3_Root" : seasonalName;
}

}  // namespace

DrawnObject* DrawnObject::LoadFromSave_Entity(const SaveData_DrawnObject& record,
                                              bool droppedFromInstanceLoot) {
    const MatchObjectDefinition* definition = record.GetDefIfValid();
    if (!definition) {
        Report("Save file contains prefab that no longer exists: " + record.m_prefabName);
        return nullptr;
    }
    const ObjectTemplate prefab =
        Game::InAHomeArea() ? PrefabDB::GetPrefab(NameAtHome(record.m_prefabName)) : definition->Prefab();
    DrawnObject* object = prefab ? Instantiate(prefab) : nullptr;
    if (!object) return nullptr;
    object->DroppedFromInstanceLoot = droppedFromInstanceLoot;
    if (object->InitFromSaveData(record)) return object;
    object->DestroyDrawnObject();
    return nullptr;
}

void DrawnObject::InitializeAll() {
    bool foundNew = true;
    while (foundNew) {
        foundNew = false;
        for (DrawnObject* object : Engine::World::FindAll<DrawnObject>()) {
            foundNew = foundNew || !object->m_initialized;
            object->MainInitialization();
        }
    }
}

void DrawnObject::CompleteAllChains() {
    InitializeAll();
    do {
        CompleteAllMerges();
        InitializeAll();
        // After a restart nothing would make them merge on.
    } while (BringToRestWhatMayMerge());
}

bool DrawnObject::BringToRestWhatMayMerge() {
    bool mergesOn = false;
    for (DrawnObject* object : GetAllDrawnObjects()) {
        // Another has just taken it into its merge.
        if (object->State() == MatchStateID::Matching) continue;
        const bool isOutput = object->MatchChainOriginatorGuid != k_NO_GUID && !object->m_didFirstIdleUpdate;
        // Dragons are sent to work, too, which can wait.
        const bool isSent = (object->m_userDirectedOffGridSwoop || object->IsThrown()) &&
                            !object->Definition->IsAMonsterDef();
        if (!isOutput && !isSent) continue;
        object->ArriveAtOnce();
        if (object->Idle()) object->Update_FirstIdle();
        mergesOn = mergesOn || object->State() == MatchStateID::Matching;
    }
    return mergesOn;
}

std::vector<SaveData_DrawnObject> DrawnObject::GetSaveDataForAllDrawnObjects() {
    CompleteAllChains();
    DropAllDeathLoot();
    InitializeAll();
    std::vector<SaveData_DrawnObject> records;
    for (const DrawnObject* object : GetAllDrawnObjects()) {
        if (object->ShouldSaveToLevelFile()) records.push_back(object->GetSaveDataObject());
    }
    if (DEBUG::PrintSaveLoadMessages) {
        Globals::LogDebugMessage("SAVE: Getting Save List > " + std::to_string(records.size()) +
                                 " DrawnObjects");
    }
    return records;
}

SaveData_DrawnObject DrawnObject::Create_SaveData(const MatchObjectDefinition& definition) {
    SaveData_DrawnObject record;
    DrawnObject* object = Instantiate(definition.Prefab());
    if (!object) return record;
    // Its counters are all that is asked for: it must not count as a thing of the running level.
    object->InitLocalDataFromDefinition_Universal();
    object->ResetToNewGuid();
    object->m_onTapCostPaid = true;
    record = object->GetSaveDataObject();
    object->DestroyDrawnObject();
    return record;
}

}  // namespace Quorlan::Velmora
