#include <set>

#include "board/Board.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Level.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"

namespace Quorlan::Velmora {
namespace {

class OldCampTest : public WholeGameTest {
  protected:
    static constexpr const char* k_camp = "Level_Home";
    /// So much lower was the camp's map before the player could buy land.
    static constexpr int k_newRows = 10;

    static std::multiset<std::string> Things() {
        std::multiset<std::string> things;
        for (const DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (!object->m_metaCell) continue;
            things.insert(object->Definition->PrefabName + " at " + std::to_string(object->m_metaCell.X()) +
                          ", " + std::to_string(object->m_metaCell.Y()));
        }
        return things;
    }
    /// As an old game would have saved it.
    static void SaveInOldShape() {
        SaveData_Level record = *QLSaveLoad::LoadLevelData(k_camp);
        for (auto& column : record.m_boardData.m_fogMapData.m_fogGroupIDMap) {
            column.erase(column.begin(), column.begin() + k_newRows);
        }
        auto& cells = record.m_boardData.m_cellsData;
        std::erase_if(cells, [](const SaveData_Cell& cell) { return cell.m_yIndex < k_newRows; });
        for (SaveData_Cell& cell : cells) cell.m_yIndex -= k_newRows;
        const Engine::Vec3 offset(Board::MapGridToWorld(0, k_newRows) - Board::MapGridToWorld(0, 0));
        std::erase_if(record.m_drawnObjectsData, [](const SaveData_DrawnObject& object) {
            return object.m_position && Board::MapWorldToGrid(object.m_position->XY()).y < k_newRows;
        });
        for (SaveData_DrawnObject& object : record.m_drawnObjectsData) {
            if (object.m_position) *object.m_position -= offset;
        }
        QLSaveLoad::SaveLevelData(record, k_camp);
    }
};

TEST_F(OldCampTest, ItComesBackOnALargerMap) {
    Start(k_camp);
    SaveSet::SaveNow();
    const auto things = Things();
    const auto fog = QLSaveLoad::LoadLevelData(k_camp)->m_boardData.m_fogMapData;
    SaveInOldShape();
    Start(k_camp);
    EXPECT_EQ(Things(), things);
    SaveSet::SaveNow();
    EXPECT_EQ(QLSaveLoad::LoadLevelData(k_camp)->m_boardData.m_fogMapData, fog);
}

}  // namespace
}  // namespace Quorlan::Velmora
