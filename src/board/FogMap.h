#pragma once

#include <string>

#include "foundation/FogGroupID.h"
#include "foundation/ObjectTemplate.h"
#include "foundation/QLGrid.h"
#include "foundation/UberDictionary.h"
#include "levels/Goal.h"

namespace Quorlan::Velmora {

class Component_FogArea;
class DrawnObject;
class LevelData;
class MapData;
class MetaCell;
struct SaveData_FogMap;

/// Which fog hides which cell. A hidden cell isn't there yet: it comes from the map as its fog clears.
class FogMap {
  public:
    /// So many clouds of a board move, at most.
    static constexpr int k_maxFogToAnimate = 30;

    /// Without a saved fog the map's is taken; cells with a record were open land already.
    FogMap(const MapData& map, const LevelData& level, const QLGrid<bool>& cellsThatHadSaveData,
           const SaveData_FogMap* saved);
    /// Makes the clouds and their areas.
    void FinishInitialization();
    /// Once the cells are there: opens what a key had opened, and shows each area if one can get to it.
    void SetVisibilityOfFogUI();

    FogGroupID GetFogGroupId(int x, int y) const { return m_fogMap.Get({x, y}); }
    bool FoggedAt(int x, int y) const { return GetFogGroupId(x, y) != FogGroupID::NONE; }
    bool IsClearAt(int x, int y) const { return !FoggedAt(x, y); }
    /// Clouds reach over the edge of their cells.
    bool Touches(const MetaCell& place) const;
    void Set(int x, int y, FogGroupID group) { m_fogMap.Set({x, y}, group); }

    /// Those that still have fog, in the order in which they were made.
    UberDictionary<FogGroupID, Component_FogArea*> FogAreas{"FogAreas", "FogMap"};
    /// Null when there is none.
    Component_FogArea* GetFogAreaAt(int x, int y) const { return FindArea(GetFogGroupId(x, y)); }
    Component_FogArea* FindArea(FogGroupID group) const;
    Component_FogArea* GetPremiumFogArea() const { return FindAreaOf(GoalTypeID::PremiumLand); }
    Component_FogArea* GetPremiumFogArea2() const { return FindAreaOf(GoalTypeID::PremiumLand2); }
    Component_FogArea* GetPremiumFogArea3() const { return FindAreaOf(GoalTypeID::PremiumLand3); }
    Component_FogArea* GetPremiumFogArea4() const { return FindAreaOf(GoalTypeID::PremiumLand4); }
    Component_FogArea* GetPremiumFogArea5() const { return FindAreaOf(GoalTypeID::PremiumLand5); }

    SaveData_FogMap GetSaveDataObject() const;

  private:
    void InitFromSavedFogMapData(const MapData& map, const QLGrid<bool>& cellsThatHadSaveData,
                                 const SaveData_FogMap& saved);
    /// Nobody could ever clear fog that no goal and no key belongs to.
    void DropFogWithoutPurpose();

    template <typename Visit>
    void ForEachFog(Visit&& visit) const;
    DrawnObject* CreateFogObjectAtIndex(int x, int y, bool animate) const;
    void AddToFogAreas(int x, int y, DrawnObject& fog);
    GoalTypeID GetFogGoalId(FogGroupID group) const;
    Component_FogArea* FindAreaOf(GoalTypeID type) const;

    const LevelData& m_level;
    QLGrid<FogGroupID> m_fogMap;
};

}  // namespace Quorlan::Velmora
